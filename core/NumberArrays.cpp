#include "core/NumberArrays.h"

#include "classlib/Archive.h"

namespace {

template <class T> CObject* Create()
{
    return new T;
}

} // namespace

const CRuntimeClass NCFloatArray::classNCFloatArray{"NCFloatArray", sizeof(NCFloatArray), 0, &classCObject, Create<NCFloatArray>};
const CRuntimeClass NCDoubleArray::classNCDoubleArray{"NCDoubleArray", sizeof(NCDoubleArray), 0, &classCObject, Create<NCDoubleArray>};
const CRuntimeClass NCUIntArray::classNCUIntArray{"NCUIntArray", sizeof(NCUIntArray), 0, &classCObject, Create<NCUIntArray>};

template <class T> void CNumberArray<T>::Store(CArchive& archive) const
{
    archive << DWORD(GetSize());
    archive.Write(Data(), std::size_t(GetSize()) * sizeof(T));
}

template <class T> void CNumberArray<T>::Load(CArchive& archive, int nCountWidth)
{
    const int count = int(archive.ReadCount(nCountWidth, sizeof(T)));
    SetSize(count);
    const int kept = std::min(count, GetSize());
    archive.Read(Data(), std::size_t(kept) * sizeof(T));
    for (int n = kept; n < count; ++n) { // an adopted buffer was too short: read past the rest
        T unused;
        archive.Read(&unused, sizeof unused);
    }
}

template class CNumberArray<float>;
template class CNumberArray<double>;
template class CNumberArray<unsigned>;

void NCFloatArray::Serialize(CArchive& archive)
{
    archive.IsStoring() ? Store(archive) : Load(archive, archive.GetVersion() < 3000 ? 2 : 4);
}

void NCDoubleArray::Serialize(CArchive& archive)
{
    archive.IsStoring() ? Store(archive) : Load(archive, archive.GetVersion() < 3000 ? 2 : 4);
}

void NCUIntArray::Serialize(CArchive& archive)
{
    archive.IsStoring() ? Store(archive) : Load(archive, 4);
}
