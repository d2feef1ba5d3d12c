#pragma once
// Makes a record from what its file would say.

#include <gtest/gtest.h>

#include "TestPackage.h"
#include "engine/object/Record.h"

namespace TQ::Combat {

// Counted for all types together: a file that is still held would answer for another of the same name.
inline int gDefined = 0;

template <class T>
std::shared_ptr<const T> Define(const std::string& text) {
    std::string path = "Test" + std::to_string(gDefined++) + ".asset";
    std::map<std::string, std::string> content = {{path, text}};
    TestPackage package(content);
    auto made = engine::LoadAsset<T>(path);
    EXPECT_TRUE(made) << text;
    return made;
}

}  // namespace TQ::Combat
