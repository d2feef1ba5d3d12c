#pragma once
// Makes a record from what its file would say.

#include <gtest/gtest.h>

#include "TestPackage.h"
#include "engine/object/Record.h"

namespace TQ::Combat {

template <class T>
std::shared_ptr<const T> Define(const std::string& text) {
    static int files = 0;
    std::string path = "Test" + std::to_string(files++) + ".asset";
    std::map<std::string, std::string> content = {{path, text}};
    TestPackage package(content);
    auto made = engine::LoadAsset<T>(path);
    EXPECT_TRUE(made) << text;
    return made;
}

}  // namespace TQ::Combat
