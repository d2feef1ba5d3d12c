#pragma once
// For tests of what templates build. They have a package of their own, and short templates are in the test itself.

#include <memory>

#include "EngineTest.h"
#include "TestPackage.h"
#include "engine/object/Prefab.h"
#include "engine/object/Register.h"

class TemplateTest : public EngineTest {
  protected:
    void SetFiles(std::map<std::string, std::string> files) {
        mPackage = std::make_unique<TestPackage>(std::move(files));
    }

    // Messages call the text "test": its second line is "test:2".
    static std::shared_ptr<const engine::Prefab> Parse(std::string text) {
        auto prefab = std::make_shared<engine::Prefab>();
        prefab->file = engine::ParseElements("test", std::move(text));
        prefab->root = engine::RootOf(*prefab->file);
        return prefab;
    }
    static engine::Object* Build(std::string text, engine::Object* parent = nullptr) {
        return engine::Instantiate(Parse(std::move(text)), parent);
    }

  private:
    std::unique_ptr<TestPackage> mPackage = std::make_unique<TestPackage>(std::map<std::string, std::string>());
};
