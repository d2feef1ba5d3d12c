#pragma once
// Deep copies: the copy shares nothing with the original.

#include <cstdio>

#include "engine/store/Archive.h"

namespace Clone {

template <class T>
T CloneTest(const T& RealObject) {
    return engine::Copy(RealObject);
}

// Says on the standard output why an object cannot be copied.
template <class T>
T DepthClone(const T& t) {
    std::string text;
    try {
        text = engine::Save(t);
    } catch (const std::exception& failure) {
        std::printf("Failed to serialize. Reason: %s\n", failure.what());
        throw;
    }
    return engine::Load<T>(text);
}

}  // namespace Clone
