// Prints where a test crashed and ends the process with 99: Wine's own handling sometimes reports
// a crash as success.
#include <windows.h>

#include <dbghelp.h>

#include <csignal>
#include <cstdio>

namespace {

LONG CALLBACK Report(EXCEPTION_POINTERS* info)
{
    const HANDLE process = GetCurrentProcess();
    std::printf("crash %08lx at %p\n", info->ExceptionRecord->ExceptionCode, info->ExceptionRecord->ExceptionAddress);
    SymSetOptions(SYMOPT_LOAD_LINES | SYMOPT_UNDNAME);
    SymInitialize(process, nullptr, TRUE);
    CONTEXT context = *info->ContextRecord;
    STACKFRAME64 frame{};
#ifdef _WIN64
    const DWORD machine = IMAGE_FILE_MACHINE_AMD64;
    frame.AddrPC.Offset = context.Rip;
    frame.AddrFrame.Offset = context.Rbp;
    frame.AddrStack.Offset = context.Rsp;
#else
    const DWORD machine = IMAGE_FILE_MACHINE_I386;
    frame.AddrPC.Offset = context.Eip;
    frame.AddrFrame.Offset = context.Ebp;
    frame.AddrStack.Offset = context.Esp;
#endif
    frame.AddrPC.Mode = frame.AddrFrame.Mode = frame.AddrStack.Mode = AddrModeFlat;
    for (int depth = 0; depth < 40; ++depth) {
        if (!StackWalk64(machine, process, GetCurrentThread(), &frame, &context, nullptr,
                         SymFunctionTableAccess64, SymGetModuleBase64, nullptr))
            break;
        alignas(SYMBOL_INFO) char buffer[sizeof(SYMBOL_INFO) + 512];
        auto* symbol = reinterpret_cast<SYMBOL_INFO*>(buffer);
        symbol->SizeOfStruct = sizeof(SYMBOL_INFO);
        symbol->MaxNameLen = 511;
        DWORD64 offset = 0;
        DWORD column = 0;
        IMAGEHLP_LINE64 line{};
        line.SizeOfStruct = sizeof line;
        const bool named = SymFromAddr(process, frame.AddrPC.Offset, &offset, symbol);
        const bool placed = SymGetLineFromAddr64(process, frame.AddrPC.Offset, &column, &line);
        if (named || placed)
            std::printf("  %s %s:%lu\n", named ? symbol->Name : "?", placed ? line.FileName : "?", placed ? line.LineNumber : 0);
    }
    std::fflush(stdout);
    TerminateProcess(process, 99);
    return EXCEPTION_EXECUTE_HANDLER;
}

const bool g_installed = [] {
    SetUnhandledExceptionFilter(Report);
    std::signal(SIGABRT, [](int) { RaiseException(0xE0000001, 0, 0, nullptr); });
    return true;
}();

} // namespace
