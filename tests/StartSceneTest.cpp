#include "StartScene.h"

#include <filesystem>

#include "GameTest.h"
#include "TestPackage.h"
#include "core/helpers/SerializeHelper.h"
#include "engine/controls/Text.h"

namespace {

class StartSceneTest : public GameTest {};

TEST_F(StartSceneTest, EveryStartLeadsThroughTheStartSceneButThatOfASample) {
    TestPackage package{{{"Scene/StartScene.scene", "<Scene/>"}}};
    static constexpr struct {
        const char *opened, *then;
    } cases[] = {{"", "StartScene"}, {"MainScene", "StartScene"}, {"SeaDemo", "SeaDemo"}, {"demo2", "demo2"}};
    for (auto& [opened, then] : cases) {
        Engine::Instance().sceneName = opened;
        StartScene::Initialize();
        EXPECT_EQ(Engine::Instance().sceneName, then);
    }
}

TEST_F(StartSceneTest, APlayerWhoseSaveIsDamagedIsToldBeforeTheLogin) {
    static constexpr struct {
        const char *device, *words;
    } cases[] = {{"en", "The old file has been kept"}, {"zh", "舊存檔檔案已保留"}};
    for (auto& [device, words] : cases) {
        language = device;
        game.reset();
        SerializeHelper::WriteFile(folder.path + "/save.db", "nonsense");
        ExpectError("the save file: ");
        Start();
        Run(2);
        ASSERT_TRUE(IsShown("PopComponent/content"));
        EXPECT_FALSE(IsShown("LoginDialog"));
        auto text = Game::Find("PopComponent/content")->Get<Text>()->GetText();
        EXPECT_NE(text.find(words), text.npos) << text;
        std::string kept = folder.path + "/" + text.substr(text.find('\n') + 1);
        EXPECT_EQ(SerializeHelper::ReadFile(kept), "nonsense") << kept;

        Press("PopComponent/ok");
        Run(0.5f);
        EXPECT_FALSE(IsShown("PopComponent/content"));
        EXPECT_TRUE(IsShown("LoginDialog/guest"));
    }
    Start();
    Run(0.5f);
    EXPECT_FALSE(IsShown("PopComponent/content"));
}

}  // namespace
