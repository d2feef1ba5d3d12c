/*
 * Follows the game from its start to the login, and on into play, with saves that are good,
 * damaged, locked or cannot be written. The tests that tamper with the save do so in the fixture's
 * folder while no game is running, then call Start and read the dialogs that come up. Announced
 * errors are compared only when the fixture is destroyed, so ExpectError may come before or after
 * the error itself.
 */
#include "StartScene.h"

#include <filesystem>

#include "FullDisk.h"
#include "GameTest.h"
#include "TestPackage.h"
#include "core/Constant.h"
#include "core/GameSettings.h"
#include "core/PlayerPrefsEx.h"
#include "core/helpers/SerializeHelper.h"
#include "engine/controls/Text.h"
#include "model/UserModel.h"

namespace {

class StartSceneTest : public GameTest {};

TEST_F(StartSceneTest, EveryStartLeadsThroughTheStartSceneButThatOfASample) {
    TestPackage package{
        {{"Scene/StartScene.scene", "<Scene/>"}, {"Scene/MyFight.scene", "<Scene><RunningManager/></Scene>"}}};
    PlayerPrefsEx::SetFolder(folder.path);
    static constexpr struct {
        const char *opened, *then;
    } cases[] = {{"", "StartScene"}, {"MainScene", "StartScene"}, {"SeaDemo", "SeaDemo"}, {"demo2", "demo2"}};
    for (auto& [opened, then] : cases) {
        Engine::Instance().sceneName = opened;
        StartScene::Initialize();
        EXPECT_EQ(Engine::Instance().sceneName, then);
    }
    // Unlike the names above, this scene is really loaded before Initialize runs, and it stays.
    Engine::Instance().LoadScene("Scene/MyFight.scene");
    StartScene::Initialize();
    EXPECT_EQ(Engine::Instance().sceneName, "MyFight");
}

TEST_F(StartSceneTest, TheGamesRegistrationCanBeReadAtEachStart) {
    // Both rounds use one folder: the guest who logs in during the first is the known player of
    // the second.
    for (bool isKnown : {false, true}) {
        Start();
        GameSettings::Instance().ICPShow = true;
        Run(1);
        EXPECT_EQ(IsShown("LoginDialog/guest"), !isKnown);
        EXPECT_TRUE(IsShown("mICPNumber"));
        if (!isKnown) Press("LoginDialog/guest");
        Run(2);
        EXPECT_TRUE(IsShown("enterGame"));
        EXPECT_TRUE(IsShown("mICPNumber"));
    }
}

TEST_F(StartSceneTest, APlayerWhoseSaveIsDamagedIsToldBeforeTheLogin) {
    static constexpr struct {
        const char *device, *words;
    } cases[] = {{"en", "The old file has been kept"}, {"zh", "舊存檔檔案已保留"}};
    for (auto& [device, words] : cases) {
        language = device;
        // The old game has to end first, or what it still writes could replace the nonsense.
        game.reset();
        SerializeHelper::WriteFile(folder.path + "/save.db", "nonsense");
        std::filesystem::remove(folder.path + "/save.db.copy");  // nothing is left, not even the language
        ExpectError("the save file: ");
        Start();
        Run(2);
        ASSERT_TRUE(IsShown("PopComponent/content"));
        EXPECT_FALSE(IsShown("LoginDialog"));
        auto text = Game::Find("PopComponent/content")->Get<Text>()->GetText();
        EXPECT_NE(text.find(words), text.npos) << text;
        // The dialog gives the kept file's name after its first line break, relative to the save
        // folder.
        std::string kept = folder.path + "/" + text.substr(text.find('\n') + 1);
        EXPECT_EQ(SerializeHelper::ReadFile(kept), "nonsense") << kept;

        Press("PopComponent/ok");
        Run(0.5f);
        EXPECT_FALSE(IsShown("PopComponent/content"));
        EXPECT_TRUE(IsShown("LoginDialog/guest"));
    }
    // One more start in the same folder: the damage has been told and is not told again.
    Start();
    Run(0.5f);
    EXPECT_FALSE(IsShown("PopComponent/content"));
}

TEST_F(StartSceneTest, APlayerWhoseRecordSurvivedTheDamageIsToldSo) {
    PlayerPrefsEx::SetFolder(folder.path);
    PlayerPrefsEx::SetObject(Constant::KEY_USER_SAVE_DATA, UserModel());
    PlayerPrefsEx::SetString("other", "right text");
    PlayerPrefsEx::MergeLog();
    EndSingletons();
    std::string file = folder.path + "/save.db", bytes = SerializeHelper::ReadFile(file);
    // Five letters replace five, so the file keeps its length and only the sum of this one entry
    // is wrong.
    bytes.replace(bytes.find("right text"), 5, "wrong");
    SerializeHelper::WriteFile(file, bytes);
    ExpectError("the sum of other is wrong");
    Start();
    Run(1);
    EXPECT_TRUE(Game::Find("PopComponent/content")->Get<Text>()->GetText().starts_with("The save was damaged, but"));
}

TEST_F(StartSceneTest, ASaveThatCannotBeOpenedHoldsTheStart) {
    // Presses ok while the cause still lasts and expects the same question again, so the start
    // cannot be pushed past it.
    auto expectQuestion = [&](const std::string& words) {
        Start();
        Run(1);
        Press("PopComponent/ok");
        Run(1);
        EXPECT_EQ(Engine::Instance().sceneName, "SaveTrouble");
        auto text = Game::Find("PopComponent/content")->Get<Text>()->GetText();
        EXPECT_NE(text.find(words), text.npos) << text;
    };
    auto expectStart = [&] {
        Press("PopComponent/ok");
        Run(1);
        EXPECT_TRUE(IsShown("LoginDialog/guest"));
        EXPECT_FALSE(IsShown("PopComponent/content"));
    };
    {
        // Lives only in this block: the disk must have room again before expectStart presses ok.
        FullDisk full;
        expectQuestion("free space");
    }
    expectStart();
    // The running game holds the save file, so it has to go before otherGame can open it.
    game.reset();
    {
        Store otherGame(folder.path + "/save.db");
        otherGame.Open();
        expectQuestion("already running");
    }
    expectStart();
    // Two causes, each met at the start and again when ok is pressed, make four errors.
    for (int i = 0; i < 4; ++i) ExpectError("the save file: ");
}

TEST_F(StartSceneTest, AFullDiskIsToldInPlayAndLosesNothing) {
    EnterGame();
    {
        FullDisk full;
        PlayerPrefsEx::SetInt("new", 7);
        Run(61);
        ASSERT_TRUE(IsShown("PopComponent/content"));
        Press("PopComponent/ok");      // it asks again
        Press("PopComponent/cancel");  // the player goes on
        bool reminded = false;
        // Covers 62.5 s in steps of half a second. The tip may be gone again by the end, so it is
        // looked for after each step and remembered.
        for (int i = 0; i < 125; ++i) {
            Run(0.5f);
            reminded |= IsShown("TextTip");
            EXPECT_FALSE(IsShown("PopComponent/content"));
        }
        EXPECT_TRUE(reminded);
        for (int i = 0; i < 2; ++i) ExpectError("the save file: ");
    }
    // The disk has room again, and the game gets time to save before it is closed. The value is
    // then read by a separate Store, so it must have reached the file.
    Run(62);
    game.reset();
    EXPECT_EQ(Store(folder.path + "/save.db").Get("new"), Stored(7));
}

}  // namespace
