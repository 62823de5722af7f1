// What only the finished library has: its entry point, around that of the runtime.
#include <windows.h>

extern "C" BOOL WINAPI DllMainCRTStartup(HINSTANCE hInstance, DWORD nReason, void* pProcessEnds);

// ---- thread-local indexes

// The static runtime takes some at each load and never gives them back: after a thousand loads Windows has no more.
// No guarded statics here: those would want an index themselves.
namespace {

constexpr LONG kMostIndexes = 64;
DWORD g_indexes[kMostIndexes];
LONG g_nIndexes = 0;

DWORD WINAPI TakeIndex()
{
    const auto tlsAlloc = reinterpret_cast<DWORD(WINAPI*)()>(reinterpret_cast<void*>(GetProcAddress(GetModuleHandleW(L"kernel32.dll"), "TlsAlloc")));
    const DWORD index = tlsAlloc();
    const LONG place = index == TLS_OUT_OF_INDEXES ? kMostIndexes : InterlockedIncrement(&g_nIndexes) - 1;
    if (place < kMostIndexes) g_indexes[place] = index;
    return index;
}

void FreeIndexes()
{
    for (LONG n = 0; n < g_nIndexes && n < kMostIndexes; ++n) TlsFree(g_indexes[n]);
    g_nIndexes = 0;
}

} // namespace

// The runtime calls this in place of the import.
#ifdef _WIN64
extern "C" DWORD(WINAPI* importedTlsAlloc)() asm("__imp_TlsAlloc");
#else
extern "C" DWORD(WINAPI* importedTlsAlloc)() asm("__imp__TlsAlloc@0");
#endif
DWORD(WINAPI* importedTlsAlloc)() = TakeIndex;

// ---- unwind tables

#ifdef _WIN64
static void RegisterUnwindTables() {}
static void DropUnwindTables() {}
#else
// In a host that has this DLL loaded the start-up code hands our tables to it, while our exceptions are
// unwound here: without tables of their own the first one would end the host.
extern "C" void __register_frame_info(const void* pTables, void* pObject);
extern "C" void* __deregister_frame_info(const void* pTables);

static const char g_tables[] __attribute__((section(".eh_frame"), aligned(4))) = {}; // their start: this file is linked first
alignas(8) static char g_object[64];
static bool g_bRegistered = false;

static void RegisterUnwindTables()
{
    g_bRegistered = GetModuleHandleW(L"libgcc_s_dw2-1.dll") != nullptr;
    if (g_bRegistered) __register_frame_info(g_tables, g_object);
}

static void DropUnwindTables()
{
    if (g_bRegistered) __deregister_frame_info(g_tables);
    g_bRegistered = false;
}
#endif

// ---- exceptions without memory

// The runtime keeps some memory for them, and never gives it back by itself.
namespace __gnu_cxx {
void __freeres();
}

// That memory is behind a lock, which needs memory too when it is first used: a host that has none left would see our
// exceptions throw others without end. So the lock is used now, by a failure of our own.
#ifdef _WIN64
static void PrepareExceptions() {}
#else
extern "C" void* (*importedMalloc)(size_t) asm("__imp__malloc");
static void* (*g_malloc)(size_t);

static void* FailOnce(size_t)
{
    importedMalloc = g_malloc;
    return nullptr;
}

// Never part of the entry point: that begins before the runtime can check its stack.
__attribute__((noinline)) static void PrepareExceptions()
{
    DWORD access;
    VirtualProtect(&importedMalloc, sizeof importedMalloc, PAGE_READWRITE, &access);
    g_malloc = importedMalloc;
    importedMalloc = FailOnce;
    try {
        throw 0;
    } catch (int) {
    }
}
#endif

extern "C" BOOL WINAPI LibraryEntryPoint(HINSTANCE hInstance, DWORD nReason, void* pProcessEnds)
{
    if (nReason == DLL_PROCESS_ATTACH) RegisterUnwindTables();
    const BOOL done = DllMainCRTStartup(hInstance, nReason, pProcessEnds);
    if (nReason == DLL_PROCESS_ATTACH && done) PrepareExceptions();
    const bool unloaded = nReason == DLL_PROCESS_DETACH && !pProcessEnds;
    if (unloaded || (nReason == DLL_PROCESS_ATTACH && !done)) {
        __gnu_cxx::__freeres();
        DropUnwindTables();
        FreeIndexes();
    }
    return done;
}
