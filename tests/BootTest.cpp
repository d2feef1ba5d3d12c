/*
 * Tests the way from the start to the main scene: a first login, a second start, a double entry
 * and the choice of language. The tests drive the game through the fixture and then look at what
 * shows, at the log or at the game's own state.
 */
#include "GameTest.h"
#include "StartScene.h"
#include "core/PlayerPrefsEx.h"
#include "core/TextLanguage.h"
#include "model/RunningManager.h"
#include "platform/DataAnalyticsManager.h"

using TQ::Settings::LANGUAGE;

namespace {

class BootTest : public GameTest {};

TEST_F(BootTest, ANewPlayerLogsInAndSetsSail) {
    EnterGame();
    EXPECT_EQ(RunningManager::Instance().CurScene, "MainScene");
    EXPECT_TRUE(IsShown("ship-front"));
    EXPECT_FALSE(IsShown("mRootNode"));  // the loading screen is gone
    EXPECT_FALSE(IsShown("TransitionScene/mCurAnim"));
    using enum DataGameInitSetp;
    // The comma after the number keeps step 1 from also matching 10.
    for (auto step : {SDKInit, Login, LoadStaticData, FinsihedLoadRes, LoadSaveData, InitUserData, EnterMain})
        EXPECT_EQ(CountInLog(fmt::format("\"initid\":{},", int(step))), 1) << int(step);
}

TEST_F(BootTest, AKnownPlayerIsNotAskedAgain) {
    EnterGame();
    Start();
    Run(2);
    EXPECT_TRUE(IsShown("enterGame"));
}

TEST_F(BootTest, EnteringTwiceEntersOnce) {
    LogIn();
    StartScene::Instance().EntryGame();
    // No frame runs between the two calls, so the second comes while the first is still under way.
    StartScene::Instance().EntryGame();
    Run(3);
    EXPECT_EQ(CountInLog("场景加载成功"), 1);
}

TEST_F(BootTest, TheLanguageIsTheSavedOneElseTheDevices) {
    static constexpr struct {
        const char *saved, *device;
        LANGUAGE expected;
    } cases[] = {{"", "zh_CN", LANGUAGE::TW}, {"", "zh", LANGUAGE::TW},        {"", "ja", LANGUAGE::EN},
                 {"EN", "zh", LANGUAGE::EN},  {"Klingon", "zh", LANGUAGE::TW}, {"CN", "en", LANGUAGE::CN}};
    // A saved "CN" wins over an English device, while the unknown "Klingon" falls back to the
    // device's language.
    for (auto& [saved, device, expected] : cases) {
        // The previous game ends before the setting is written, and the next Start reads it.
        game.reset();
        PlayerPrefsEx::SetFolder(folder.path);
        PlayerPrefsEx::SetString("KEY_VERSION_LANGUARE", saved);
        language = device;
        Start();
        EXPECT_EQ(TextLanguage::Instance().language, expected) << saved << " " << device;
    }
}

}  // namespace
