#pragma once

#include <windows.h>

#include <new>

// Failures that the library throws, by value. Memory failures are std::bad_alloc.
struct CException {
    virtual ~CException() = default;
};

struct CArchiveException : CException {
    enum Cause { endOfFile, badData } cause;
    explicit CArchiveException(Cause c) : cause(c) {}
};

struct CFileException : CException {
    DWORD nError; // GetLastError
    explicit CFileException(DWORD error) : nError(error) {}
};

struct CInternetException : CException {
    DWORD nError;
    explicit CInternetException(DWORD error) : nError(error) {}
};

struct CInvalidArgException : CException {};
