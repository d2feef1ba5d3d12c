#pragma once
// For tests of what templates build. They have a package of their own, and short templates stand in the test itself.

#include <fstream>

#include "EngineTest.h"
#include "TempFolder.h"
#include "engine/object/Prefab.h"
#include "engine/object/Register.h"

class TemplateTest : public EngineTest {
  protected:
    TemplateTest() { SetFiles({{"styles.xml", "<Styles/>"}}); }

    void SetFiles(const std::vector<std::pair<std::string, std::string>>& files) {
        std::ofstream index(mFolder.path + "/index.txt");
        for (auto& [path, text] : files) {
            index << "file\t" << path << '\n';
            std::ofstream(mFolder.path + "/" + path) << text;
        }
        index.close();
        engine::SetContentFolder(mFolder.path);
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
    TempFolder mFolder;
};
