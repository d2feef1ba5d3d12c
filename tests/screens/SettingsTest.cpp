// The settings, the letter to the makers, the question for a rating, and what a player is told before the login.

#include <filesystem>
#include <regex>
#include <thread>

#include "GameTest.h"
#include "WebServer.h"
#include "core/AudioManager.h"
#include "core/Constant.h"
#include "core/Dialogs.h"
#include "core/GameSettings.h"
#include "core/MessageManager.h"
#include "core/PlayerPrefsEx.h"
#include "core/Routes.h"
#include "engine/controls/Text.h"
#include "engine/input/Input.h"
#include "model/RunningManager.h"
#include "model/UserModel.h"
#include "screens/rewards/InvitationRewardDialog.h"
#include "ui/DialogManager.h"

namespace {

class SettingsTest : public GameTest {
  protected:
    // What the home screen says, one text to a line. Times are left out, and what sailors chat.
    static void AddTexts(const Object& object, std::string& texts) {
        // What is switched off is left out with everything below it, as the player doesn't see it.
        if (!object.IsActive() || object.name == "mTextTalk") return;
        // One time in a text drops the whole text, not just its digits. The children are still
        // visited.
        if (auto* text = object.Get<Text>())
            if (!std::regex_search(text->GetText(), std::regex(":[0-9]")))
                texts += object.Path() + ": " + text->GetText() + "\n";
        for (auto* child : object.Children()) AddTexts(*child, texts);
    }
    static std::string HomeTexts() {
        std::string texts;
        AddTexts(Engine::Instance().Scene(), texts);
        return texts;
    }
};

TEST_F(SettingsTest, ShowTheShipAndKeepTheSwitchesHoweverTheyAreLeft) {
    EnterGame();
    // The values are fractions and the dialog shows them as percentages, each with its own number
    // of decimals: 0.125 becomes 12.50% and 0.3 becomes +30.0%.
    auto& ship = RunningManager::Instance().mShipFinialAttribute;
    ship[AttributeType::AvoidInjury] = 0.125f;
    ship[AttributeType::GunDamage] = 0.3f;
    Press("setting");
    Run(0.5f);
    std::string texts;
    AddTexts(*Game::Find("SettingDialog"), texts);
    for (auto* value : {": 12.50%", ": +30.0%"}) EXPECT_NE(texts.find(value), texts.npos) << value;
    EXPECT_EQ(TextAt("SettingDialog/mUserID").size(), 16);
    std::string id = TextAt("SettingDialog/mUserID");

    // The first tap turns the music off and must leave the sound as it is. Nothing is saved by
    // hand before the game starts anew, so the tap itself has to store the choice.
    Press("SettingDialog/musicChoose");
    EXPECT_FALSE(IsShown("SettingDialog/obj_mMusicChoose"));
    EXPECT_TRUE(IsShown("SettingDialog/obj_mSoundChoose"));
    EnterGame();  // the phone has ended the game meanwhile
    EXPECT_FALSE(AudioManager::Instance().BgmEnable());
    EXPECT_TRUE(AudioManager::Instance().mSoundEnable);
    Press("setting");
    Run(0.5f);
    EXPECT_FALSE(IsShown("SettingDialog/obj_mMusicChoose"));
    EXPECT_EQ(TextAt("SettingDialog/mUserID"), id);
}

TEST_F(SettingsTest, AnotherLanguageIsEverywhereAtOnce) {
    EnterGame();
    auto& player = UserModel::Writable();
    // Gives the home screen much to say, so that more texts could be left behind in the old
    // language.
    player.mUnlockChapterID = 3;
    player.mUnlcokLevelID = 100302;
    player.mProps["Gold"] = 123'456;
    player.AddGiftPushInfo("ThreeDayGift1");  // today's offer has been seen
    player.UpdateProps("Wood", 54'321);
    // The game is started anew next and reads what was stored, so the changes have to be written
    // first.
    MessageManager::Instance().EmitMessage(Constant::MSG_SAVE_DATA);
    auto enter = [&] {
        EnterGame();
        DialogManager::Instance().DestroyAllDialog();  // an island may have come up
        Run(0.5f);
    };
    // The first texts are compared in a game that already started with this progress.
    enter();
    for (auto* choice : {"zh", "en"}) {
        Press("setting");
        Run(0.5f);
        Press("SettingDialog/language");
        Run(0.5f);
        Press(std::string("ChangeLanguageDialog/") + choice);
        Run(0.5f);
        EXPECT_EQ(TextAt("SettingDialog/mCurLanguage"), choice == std::string("zh") ? "繁體中文" : "English");
        Press("SettingDialog/close");
        Run(1);
        // The screen as it stands after the change is compared with the one a fresh start builds.
        // Any text that wasn't renewed at the change shows up as a difference.
        std::string changed = HomeTexts();
        enter();
        EXPECT_EQ(changed, HomeTexts());
    }
}

TEST_F(SettingsTest, ADeletedSaveIsGoneForGood) {
    EnterGame();
    // An amount that a new player doesn't have, so the last line can tell whether the old save has
    // come back.
    UserModel::Writable().UpdateProps("Gold", 777'000);
    MessageManager::Instance().EmitMessage(Constant::MSG_NOTIFY_UPLOAD_REMOTE_DATA);
    Press("setting");
    Run(0.5f);
    // Cancel is tried first: it must not end the game, and the same button must still work
    // afterwards.
    Press("SettingDialog/deleteRemoteData");
    Press("PopComponent/cancel");
    EXPECT_FALSE(Engine::Instance().HasQuit());
    Press("SettingDialog/deleteRemoteData");
    Press("PopComponent/ok");
    EXPECT_TRUE(Engine::Instance().HasQuit());
    // The game has to be gone before the folder is looked at, since it could still write something
    // as it ends.
    game.reset();
    EXPECT_TRUE(std::filesystem::is_empty(folder.path));
    Start();
    Run(0.5f);
    EXPECT_TRUE(IsShown("LoginDialog/guest"));
    EnterGame();
    EXPECT_LT(UserModel::Instance().PropCount("Gold"), 777'000);
}

TEST_F(SettingsTest, ALetterStaysUntilTheServerHasIt) {
    language = "zh";
    EnterGame();
    // One answer for each request, in this order: an error, a refusal with code 3, a yes with the
    // code as text and a yes with it as a number. The first three go to the first letter, the last
    // to the second letter.
    WebServer server({"500", R"({"code": 3})", R"({"code": "0"})", R"({"code": 0})"});
    auto& settings = GameSettings::Instance();
    settings.HttpUrl = server.url;
    Open(Constant::AppraiseDialog);
    auto write = [&](const std::string& text) {
        Press("AppraiseDialog/mInput");
        Input::Instance().Type(text);
        Run(0.1f);
    };
    // The answer comes in real time while Run moves only the game's time, so each round does both.
    // It gives up after 200 rounds, about two seconds of sleep. True means that the dialog has
    // closed, which is how it shows success.
    auto send = [&] {
        Press("AppraiseDialog/commit");
        for (int i = 0; i < 200 && IsShown("LoadingCricleComponent/rootNode"); ++i) {
            std::this_thread::sleep_for(std::chrono::milliseconds(10));
            Run(0.02f);
        }
        Run(0.5f);
        return !IsShown("AppraiseDialog");
    };
    EXPECT_FALSE(send());  // nothing is written
    write(std::string(201, 'a'));
    EXPECT_EQ(TextAt("AppraiseDialog/mLength"), "201/200");
    // With the network on, only the length can hold the letter back, and the server must not have
    // heard of it.
    settings.NetEnable = true;
    EXPECT_FALSE(send());
    EXPECT_TRUE(server.Requests().empty());
    // Takes one letter away, so 201 becomes 200, the longest that is allowed. Now only the missing
    // network is in the way.
    write("\b");
    settings.NetEnable = false;
    EXPECT_FALSE(send());
    settings.NetEnable = true;
    ExpectError("HTTP 500");
    // The answers 500 and code 3 are used up here. The text must still be there after both, so
    // that the player needn't write it again.
    for (int refusals = 0; refusals < 2; ++refusals) {
        EXPECT_FALSE(send());
        EXPECT_EQ(TextAt("AppraiseDialog/mLength"), "200/200");
    }
    EXPECT_TRUE(send());
    ASSERT_EQ(server.Requests().size(), 3);
    auto request = server.Requests().back();
    EXPECT_TRUE(request.starts_with("POST /player/commitIssue "));
    EXPECT_NE(request.find("\"content\":\"" + std::string(200, 'a') + "\""), request.npos);
    EXPECT_NE(request.find("\"chapterId\":100101"), request.npos) << request;

    Open(Constant::AppraiseDialog);
    // Holds the same sentence in simplified and in traditional characters, as the font must have
    // both.
    write("昨晚突然闪退，麻烦检查！昨晚突然閃退，麻煩檢查！");
    EXPECT_EQ(CountInLog("the font has no character"), 0);
    // The second letter is held back until some time has passed, and a minute of game time is
    // enough.
    EXPECT_FALSE(send());  // so soon
    Run(60);
    EXPECT_TRUE(send());
}

TEST_F(SettingsTest, ARatingIsAskedForUntilItIsGiven) {
    EnterGame();
    GameSettings::Instance().FIVE_START_ENABLED = true;
    auto& player = UserModel::Instance();
    Open(Constant::FiveStarAppraiseDialog);
    EXPECT_FALSE(IsShown("FiveStarAppraiseDialog/roast"));  // nobody would get the letter
    // Going on marks the question as shown but not as answered, so it can come again. Only the
    // five stars complete it.
    Press("FiveStarAppraiseDialog/next");
    EXPECT_TRUE(player.mIsShowFiveStar);
    EXPECT_FALSE(player.mIsCompleteFiveStar);
    Run(0.5f);
    Open(Constant::FiveStarAppraiseDialog);
    Press("FiveStarAppraiseDialog/five");
    EXPECT_TRUE(player.mIsCompleteFiveStar);
}

TEST_F(SettingsTest, TheFirstLoginAsksForAYesToTheDocuments) {
    auto start = [&] {
        Start();
        // Set after Start and before the tap, because the tap on guest is what brings up the
        // question.
        GameSettings::Instance().SHOW_PERSONALPRIVACY = true;
        Run(0.5f);
        Press("LoginDialog/guest");
        Run(0.5f);
    };
    start();
    Press("PrivacyDialog/Agree");  // without the tick
    Run(0.5f);
    EXPECT_TRUE(IsShown("PrivacyDialog"));
    // Closing without a yes leaves the player at the login, where the next tap asks again.
    Press("PrivacyDialog/Close");
    Run(0.5f);
    EXPECT_FALSE(IsShown("PrivacyDialog"));
    Press("LoginDialog/guest");
    Run(0.5f);
    Press("PrivacyDialog/Select");
    Press("PrivacyDialog/Agree");
    Run(0.5f);
    EXPECT_FALSE(IsShown("LoginDialog"));
    Run(2);
    Press("ageTip");
    Run(0.5f);
    Press("SuitableAgeDialog/ok");

    // Forgets how the player logged in but not the yes, so the login needs a tap again and the
    // documents don't come back.
    PlayerPrefsEx::DeleteKey(Constant::KEY_LAST_LOGIN_TYPE);
    start();
    EXPECT_FALSE(IsShown("PrivacyDialog"));
    EXPECT_FALSE(IsShown("LoginDialog"));
}

TEST_F(SettingsTest, FriendsPayOnce) {
    EnterGame();
    auto& player = UserModel::Instance();
    Open(Constant::InvitationRewardDialog);
    EXPECT_FALSE(IsShown("InvitationRewardDialog/take"));
    // Two friends are enough for the first reward and one short of the second, so exactly one can
    // be taken.
    Engine::Instance().Kept().GetBelow<InvitationRewardDialog>()->Init(2);  // of the 3 for the second reward
    Run(0.1f);
    int64_t diamonds = player.PropCount("Diamond");
    // The second tap must not pay again: one reward brings 50 diamonds.
    PressTwice("InvitationRewardDialog/take");
    Run(1);
    Press("ShowRewardPropsDialog/ok");
    Run(0.5f);
    EXPECT_EQ(player.PropCount("Diamond"), diamonds + 50);
    EXPECT_FALSE(IsShown("InvitationRewardDialog/take"));
}

}  // namespace
