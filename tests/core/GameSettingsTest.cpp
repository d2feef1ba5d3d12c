/*
 * Checks where the game's settings come from and what follows from them: the settings file that is
 * read, the assets marked for preloading, the table folder of a test group, and the frame-rate
 * display and save wiping of a developer build. The settings and the test group are shared
 * instances that a test alters in place. The first three tests need no running game; the last two
 * call Start() because they look at objects on the screen.
 */
#include "core/GameSettings.h"

#include "GameTest.h"
#include "TestPackage.h"
#include "core/ABTestManager.h"
#include "core/PlayerPrefsEx.h"
#include "core/ResourcesSettings.h"
#include "engine/controls/Text.h"

namespace {

class GameSettingsTest : public EngineTest {};

TEST_F(GameSettingsTest, ComeFromThePlatformsFileElseFromTheCommonOne) {
    static constexpr struct {
        const char* file;
        int frame, warnings;
    } cases[] = {{"GameSetingsObjectAndroid.xml", 30, 0}, {"GameSettingsObject.xml", 30, 1}, {"other.xml", 60, 1}};
    for (auto& [file, frame, warnings] : cases) {
        // Ends the instance of the previous case; otherwise Instance() would hand back the
        // settings already read, and the new package would go unused.
        EndSingletons();
        TestPackage package{{{file, R"(<GameSettings GAME_FRAME="30"/>)"}}};
        if (file == std::string("other.xml")) ExpectError("游戏设置文件不存在");
        auto& settings = GameSettings::Instance();
        EXPECT_EQ(settings.GAME_FRAME, frame) << file;
        bool isFound = frame == 30;  // else it may be a player's game
        // This line and the next pin both flags: "and" and "or" can both equal isFound only if
        // each flag does. The file names neither flag, so finding one gives both on and finding
        // none gives both off.
        EXPECT_EQ(settings.GM_TOOL_ENBALE && settings.DEBUGGER_ENALE, isFound) << file;
        EXPECT_EQ(settings.GM_TOOL_ENBALE || settings.DEBUGGER_ENALE, isFound) << file;
        EXPECT_EQ(CountInLog("使用默认配置文件"), warnings) << file;
    }
}

TEST_F(GameSettingsTest, OnlyWhatIsLabelledIsPreloaded) {
    TestPackage package{{{"ResourcesSettingsObject.xml", R"(<ResourcesSettings>
        <mResourcesList key="b" value="Preload"/><mResourcesList key="a" value="None"/>
        <mResourcesList key="c" value="Preload"/></ResourcesSettings>)"}}};
    EXPECT_EQ(ResourcesSettings::Instance().GetPreloadList(), (std::vector<std::string>{"b", "c"}));
}

TEST_F(GameSettingsTest, TheTestGroupDecidesTheFolderOfTheTables) {
    auto& manager = ABTestManager::Instance();
    // Groups -1, 0 and 6 get the common folder, so a number on either side of the test groups
    // still leads to tables.
    static constexpr struct {
        int group;
        const char* folder;
    } cases[] = {{-1, "CSV"}, {0, "CSV"}, {1, "CSV_Test_1"}, {3, "CSV_Test_3"}, {5, "CSV_Test_5"}, {6, "CSV"}};
    for (auto& [group, folder] : cases) {
        manager.Init(ABTestGroup(group));
        EXPECT_EQ(manager.GetStaticDataPath(), folder);
    }
    // SetTestGroup leaves the folder at CSV until ABTestEnable is set, whereas Init above took its
    // group without that flag.
    manager.SetTestGroup(ABTestGroup::Test_2);
    EXPECT_EQ(manager.GetStaticDataPath(), "CSV");
    GameSettings::Instance().ABTestEnable = true;
    manager.SetTestGroup(ABTestGroup::Test_2);
    EXPECT_EQ(manager.GetStaticDataPath(), "CSV_Test_2");
}

class DeveloperBuildTest : public GameTest {};

TEST_F(DeveloperBuildTest, ShowsTheFrameRateWhenAsked) {
    Start();
    Run(1);
    EXPECT_FALSE(IsShown("DebugInfo/mFps"));
    GameSettings::Instance().SHOW_FPS = true;
    GameSettings::Instance().Init();
    Run(1);
    ASSERT_TRUE(IsShown("DebugInfo/mFps"));
    EXPECT_EQ(Game::Find("DebugInfo/mFps")->Get<Text>()->GetText(), "FPS: 60.00");
}

TEST_F(DeveloperBuildTest, WipesItsSavesAfterTheSetTimeAndSaysSo) {
    static constexpr int64_t kHour = 3600000;
    // With a limit of 24 hours, exactly 24 hours away keeps the saves and 25 wipes them. A limit
    // of -1 turns wiping off, even after 99 hours.
    static constexpr struct {
        int clearTime, hoursAway;
        bool wiped;
        const char* notice;
    } cases[] = {{-1, 99, false, "不可作为上线版本!!!</color>"},
                 {24, 23, false, "(24小时<color=red>定时清档</color>)"},
                 {24, 24, false, "(24小时<color=red>定时清档</color>)"},
                 {24, 25, true, "存档已被清除"}};
    Start();
    Run(0.5f);
    auto& settings = GameSettings::Instance();
    settings.GM_TOOL_ENBALE = true;
    for (auto& one : cases) {
        SCOPED_TRACE(one.hoursAway);
        PlayerPrefsEx::SetInt("gold", 1);
        std::string last = std::to_string(Clock::Now() - one.hoursAway * kHour);
        PlayerPrefsEx::SetString("GM_TOOL_Last_Login_Time", last);
        settings.GM_TOOL_CLEAR_TIME = one.clearTime;
        settings.Init();
        EXPECT_EQ(PlayerPrefsEx::HasKey("gold"), !one.wiped);
        // With wiping on, the login time is renewed whether or not anything was wiped. It has to
        // be there after a wipe too, so it must be written once the saves are cleared.
        std::string now = one.clearTime > 0 ? std::to_string(Clock::Now()) : last;
        EXPECT_EQ(PlayerPrefsEx::GetString("GM_TOOL_Last_Login_Time", ""), now);
        ASSERT_TRUE(IsShown("PopComponent/content"));
        auto text = Game::Find("PopComponent/content")->Get<Text>()->GetText();
        EXPECT_NE(text.find(one.notice), text.npos) << text;
    }
}

}  // namespace
