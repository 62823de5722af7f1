#pragma once

class CArchive;
class CObject;

// What is known of a class at run time. Stored data never name a class: the numbers here are for
// hosts and tests that look at an object.
struct CRuntimeClass {
    const char* pszName;
    int nSize;
    int nSchema;
    const CRuntimeClass* pBase;
    CObject* (*pCreate)(); // null for a class that is not made by name

    bool IsDerivedFrom(const CRuntimeClass& other) const
    {
        for (const CRuntimeClass* p = this; p; p = p->pBase)
            if (p == &other) return true;
        return false;
    }
};

class CObject {
public:
    static const CRuntimeClass classCObject;

    virtual ~CObject() = default;
    virtual const CRuntimeClass& GetRuntimeClass() const { return classCObject; }

    bool IsKindOf(const CRuntimeClass& other) const { return GetRuntimeClass().IsDerivedFrom(other); }
};

inline const CRuntimeClass CObject::classCObject{"CObject", sizeof(CObject), 0, nullptr, nullptr};
