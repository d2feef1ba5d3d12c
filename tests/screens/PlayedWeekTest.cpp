// A week in the second sea, from the last save of the played hour. What takes hours, like fights and an hour aboard, is
// put into the record; whatever belongs to the screens of every day is tapped.

#include "DiligentPlayer.h"
#include "StaticData/StaticTask.h"
#include "core/AudioManager.h"
#include "core/Goods.h"
#include "core/MessageManager.h"
#include "core/Routes.h"
#include "engine/controls/Image.h"
#include "engine/controls/ScrollView.h"
#include "engine/controls/Text.h"
#include "engine/input/Input.h"
#include "engine/input/Reach.h"
#include "engine/object/Object.h"
#include "model/RunningManager.h"

namespace {

// Plays seven days through the screens and checks that the main screen's red dots come and go with
// what there is to collect. A table pairs buttons of the main screen with the dialogs they open,
// and both collecting and the dot check walk it. Each day first writes progress straight into the
// player's record, then buys and trades, then empties the dialogs, and last expects that no dot is
// left. That order matters, since purchases and finished tasks can leave something more to take.
// Then the clock moves on to the next day, and after the last one the test looks at the results of
// the week.
struct Door {
    const char *button, *dialog;
    const char* activity = nullptr;  // it is there only while this runs
};
constexpr Door kDoors[] = {{"SignInBtn", "SignInDialog"},
                           {"SevenChallengeBtn", "SevenDayTaskDialog"},
                           {"BattlePass", "BattlePassDialog"},
                           {"Online", "OnlineRewardDialog", Constant::Active_Online},
                           {"ThreeDayReward", "ThreeDayDialog"},
                           {"Privilege", "NewPrivacyDialog"},
                           {"AdsAssistanceDialog", "AdsAssistanceDialog"},
                           {"RecruitActivity", "RecruitActivityDialog", Constant::Active_HeroScore}};

constexpr Vec2 kBesideDrawer{20, 900};

class PlayedWeek : public DiligentPlayer {
  protected:
    void SpendHours();
    void Collect();
    void Shop();
    void ChangeSettings();
    void GoToFestival();
    void ExpectNoDots();

    bool Open(const std::string& button);
    bool HasDot(const std::string& button);
    // A negative result means that the activity isn't running; zero already counts as running.
    static bool IsOn(const char* activity) { return RunningManager::Instance().IsDuringLimitActive(activity) >= 0; }

    int mTraded = 0;  // sailors for tickets

  private:
    // One tap may bring up several screens in a row, so this goes on until none is left to answer,
    // but for 20 at the most.
    void AnswerAll() {
        for (int i = 0; i < 20 && AnswerScreen(); ++i) Wait(0.1f);
    }
    void Buy(const std::string& offer);
    void TakeAllIn(const std::string& dialog);
};

// --- What the week doesn't tell

void PlayedWeek::SpendHours() {
    auto& player = Player();
    // Only pending tasks up to the current day are finished, and later ones stay as they are. The
    // progress is set to the full number along with the status, so that the two agree.
    for (auto& [id, task] : player.mAllChallengeTaskInfos)
        if (task.taskStatus == TaskStatus::Pending && StaticTask::GetChallengeDay(id) <= player.mChallengeTaskDayIndex)
            task = {id, StaticDataInterface::Task->GetTask(id)->CompleteNumber, TaskStatus::Completed};
    // Set, not added to, so the time doesn't pile up from one day to the next.
    if (IsOn(Constant::Active_Online)) player.mActiveDayOnLineTime = 3600;
    if (IsOn(Constant::Active_HeroScore)) player.AddActiveHeroTaskPoint(60);
    player.mAdsAsstanceTimes += 5;
    // The fields above are written without the game's own steps, so its listeners have to be told
    // by hand.
    for (auto* news :
         {Constant::MSG_UPDATE_PROPS, Constant::MSG_NOTIFY_EXEC_TASK, Constant::MSG_NOTIFY_CHECK_ADS_ASSISTANCE_RED})
        MessageManager::Instance().EmitMessage(news);
    Wait(1.2f);  // dots look once a second
}

// --- What the player taps

// Some of the buttons lie in a drawer, and a tap beside it shuts it.
bool PlayedWeek::Open(const std::string& button) {
    GoHome();
    std::string path = "MainDialog/" + button;
    // The second try comes only if the first finds nothing to tap and the drawer could be opened.
    if (Tap(path) || (Tap("More") && Tap(path))) return true;
    TapAt(kBesideDrawer);
    return false;
}

bool PlayedWeek::HasDot(const std::string& button) {
    GoHome();
    std::string path = "MainDialog/" + button;
    // The drawer is opened only for a button that isn't in sight, and only then shut again below.
    // A button that is nowhere counts as having no dot.
    bool isInDrawer = !IsShown(path) && Tap("More");
    bool hasDot = IsShown(path + "/mRedTip");
    if (isInDrawer) TapAt(kBesideDrawer);
    return hasDot;
}

void PlayedWeek::TakeAllIn(const std::string& dialog) {
    for (int taps = 0; TakeIn(dialog); ++taps) {
        // Ends the loop if a dialog keeps offering something: the 61st success in a row fails the
        // test.
        ASSERT_LT(taps, 60) << "there is always more: " << Situation();
        AnswerAll();
        auto* next = Game::Find(dialog + "/take");
        // What is to be taken next may be scrolled out of reach, and then its list is moved so
        // that the next round can tap it.
        auto* list = next && !IsReachable(*next) ? next->GetAbove<ScrollView>() : nullptr;
        if (list) list->SetNormalisedPosition({0, 0});
    }
    EXPECT_TRUE(DotsIn(dialog).empty()) << dialog << " can't clear its dots";
}

void PlayedWeek::Collect() {
    for (auto& door : kDoors) {
        // The button of an activity that isn't running can't be expected, so its door is passed
        // over.
        if (door.activity && !IsOn(door.activity)) continue;
        ASSERT_TRUE(Open(door.button)) << door.button << " " << Situation();
        ASSERT_TRUE(IsShown(door.dialog)) << Situation();
        TakeAllIn(door.dialog);
    }
    GoHome();
}

void PlayedWeek::Buy(const std::string& offer) {
    EXPECT_TRUE(Tap(offer)) << Situation();
    AnswerAll();
}

void PlayedWeek::Shop() {
    Open("BattlePass");
    Buy("BattlePassDialog/buyVip");
    Open("ThreeDayReward");
    for (auto* page : {"tab1", "tab2"}) {
        Tap(std::string("ThreeDayDialog/") + page);
        Buy("ThreeDayDialog/buy");
    }
    Open("Privilege");
    Buy("NewPrivacyDialog/Diamond/buy");
    GoHome();
}

void PlayedWeek::ChangeSettings() {
    auto& audio = AudioManager::Instance();
    // Kept from before the tap, since the check at the end only asks whether the one tap has
    // switched the music over.
    bool hadMusic = audio.BgmEnable();
    Tap("setting");
    Tap("SettingDialog/musicChoose");
    // English comes last, so the remaining days are played in it.
    for (auto* choice : {"zh", "en"}) {
        Tap("SettingDialog/language");
        Tap(std::string("ChangeLanguageDialog/") + choice);
        EXPECT_EQ(Game::Find("SettingDialog/mCurLanguage")->Get<Text>()->GetText(),
                  choice == std::string("zh") ? "繁體中文" : "English");
    }
    GoHome();
    EXPECT_NE(audio.BgmEnable(), hadMusic);
}

// The free ticket of the day, and a sailor as soon as there are tickets enough.
void PlayedWeek::GoToFestival() {
    Open("RecruitActivity");
    Tap("RecruitActivityDialog/2");
    Buy("RecruitActivityDialog/Festival3/buy");
    Tap("RecruitActivityDialog/1");
    // With 9 tickets the visit ends here; with 10 there is one trade, after which fewer than 10
    // must be left.
    if (Player().PropCount(Constant::OrangeHeroVoucher_ID) < 10) return GoHome();
    Buy("RecruitActivityDialog/RecruitActityExchangeItem/buy");
    EXPECT_LT(Player().PropCount(Constant::OrangeHeroVoucher_ID), 10);
    ++mTraded;
    GoHome();
}

void PlayedWeek::ExpectNoDots() {
    Wait(1.2f);
    // Goes through every door, also those whose activity is over, as a button that is gone shows
    // no dot either.
    for (auto& door : kDoors) EXPECT_FALSE(HasDot(door.button)) << door.button << " still has a dot";
}

TEST_F(PlayedWeek, InTheSecondSea) {
    Continue(7, 5);
    // A fatal failure inside Continue leaves only that function, so the test has to stop by
    // itself.
    if (HasFatalFailure()) return;
    GoHome();
    // Any failure ends the week, but only after the rest of that day has been played.
    for (int day = 1; day <= 7 && !HasFailure(); ++day) {
        SCOPED_TRACE(day);
        Note(fmt::format("day {}", day));
        EXPECT_EQ(IsOn(Constant::Active_Online), day <= 3);
        EXPECT_EQ(IsOn(Constant::Active_HeroScore), day >= 2 && day <= 6);
        EXPECT_TRUE(HasDot("SignInBtn"));
        // Asks for the dot on days 2 and 3 only; on the others either answer will do.
        EXPECT_TRUE(HasDot("ThreeDayReward") || day < 2 || day > 3);
        SpendHours();
        EXPECT_TRUE(HasDot("SevenChallengeBtn"));
        if (day == 1) Shop();
        if (day == 4) ChangeSettings();
        if (IsOn(Constant::Active_HeroScore)) GoToFestival();
        Collect();  // also for the festival's video
        ExpectNoDots();
        // The flag is true on days 2, 4 and 6, so the week goes through both ways of coming back.
        ComeBackAfter(24, day % 2 == 0);
        Wait(1.2f);
    }
    EXPECT_GT(mTraded, 0) << "the festival has brought nobody";
    EXPECT_EQ(Player().mChallengeTaskRoundIndex, 2);
    Open("SignInBtn");
    for (auto* cell : {"SignInDialog/8/mLightFrame", "SignInDialog/14"}) EXPECT_TRUE(IsShown(cell)) << cell;
}

}  // namespace
