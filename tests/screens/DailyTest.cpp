// What pays every day: the calendar, the seven-day challenge, time aboard, the pass, gifts, and privileges.

#include <filesystem>

#include "GameTest.h"
#include "StaticData/StaticFleetBuild.h"
#include "StaticData/StaticGetFunction.h"
#include "StaticData/StaticPayShop.h"
#include "StaticData/StaticPreFunctionReward.h"
#include "actions/Ads.h"
#include "actions/Battles.h"
#include "battle/BattleManager.h"
#include "core/Dialogs.h"
#include "core/Goods.h"
#include "core/MessageManager.h"
#include "core/Routes.h"
#include "engine/Engine.h"
#include "engine/controls/ScrollView.h"
#include "engine/controls/Text.h"
#include "engine/object/Object.h"
#include "engine/time/Clock.h"
#include "model/RunningManager.h"
#include "model/UserModel.h"
#include "rules/Gifts.h"
#include "rules/Goods.h"
#include "rules/Tasks.h"
#include "scene/BattleScene.h"
#include "screens/privileges/PrivilegeItem.h"
#include "ui/DialogManager.h"

namespace {

// In milliseconds, the unit that Clock::SetNow() is given here: 24 × 60 × 60 × 1000.
constexpr int64_t kDay = 86'400'000;

// Holds a game that is already entered, at a fixed moment, so that a change of day comes only when
// a test asks for it. The tests write the player's fields directly and then let the game run a
// little, because dots and windows are looked at only after they had time to follow.
struct DailyTest : GameTest {
    DailyTest() {
        // A set variable is enough, whatever its value: the pointer is turned into a bool. Look()
        // later reads the same variable as a folder.
        isDrawn = std::getenv("DAILY_PICTURES");
        // The clock is set before the game is entered, so that what the first start records about
        // "today" already belongs to this moment.
        Clock::SetNow(1'760'000'000'000);
        EnterGame();
        Player().mUnlockChapterID = 2;
        Player().mUnlcokLevelID = 100203;
        // The two fields above were written past the game's own rules, so the news of a passed
        // level is sent by hand, and the run after it gives listeners time to react.
        MessageManager::Instance().EmitMessage(Constant::MSG_NOTIFY_PASS_LEVEL);
        Run(1.1f);
    }
    // Of what else its dot tells.
    static void EmptyDrawer() {
        // Puts the id of each row into the player's list, so that a later check of the dot on
        // "More" depends on the subject of the test and not on these rewards.
        for (auto* row : StaticDataInterface::PreFunctionReward->GetAllData())
            Player().mPreFunctionRewardIDs.push_back(row->Id);
    }
    // Hides the Open() of GameTest, which takes a dialog and its parameters; a test that wants
    // that one has to write GameTest::Open(). This one presses a button as a player would and
    // waits for what appears.
    void Open(const char* button) {
        // No story on board gets in the way.
        Player().mTrainEventInfos.clear();
        // A story that is already on screen would cover the button, so it is removed and gets half
        // a second to go before the press.
        if (IsShown("EventDialog")) DialogManager::Instance().DestroyDialog(Constant::EventDialog);
        Run(0.5f);
        Press(button);
        Run(0.7f);
    }
    // With DAILY_PICTURES=/tmp/daily it is saved there.
    void Look(const char* name) {
        if (isDrawn) game->SavePicture(fmt::format("{}/{}.png", std::getenv("DAILY_PICTURES"), name));
    }
    // A second tap has closed it at once.
    void TakeAll(bool isTappedTwice = false) {
        // Waits for the reward to come up, then confirms windows until none is left, since one
        // reward may bring several in a row. The limit of ten ends the loop if a window refuses to
        // close; the checks that follow then fail instead of the test hanging.
        Run(0.7f);
        // After PressTwice() the second tap may already have landed on the reward window, so its
        // absence is no error in that case.
        EXPECT_TRUE(isTappedTwice || IsShown("ShowRewardPropsDialog"));
        for (int i = 0; i < 10 && IsShown("ShowRewardPropsDialog"); ++i) {
            // While the sailor's window is up it is closed first; the reward window is confirmed
            // in a later round.
            Press(IsShown("SturdyCrewDialog/Close") ? "SturdyCrewDialog/Close" : "ShowRewardPropsDialog/ok");
            Run(0.7f);
        }
        Run(0.5f);
    }
    // Moves the clock by exactly one day, so the time of day stays the same, and then runs long
    // enough for the game to notice it. Nothing is closed or reopened, which lets tests see how
    // open windows take the change.
    static void NextDay() {
        Clock::SetNow(Clock::Now() + kDay);
        Run(2.2f);
    }
    static bool HasDot(const std::string& button) { return IsShown(button + "/mRedTip"); }
};

TEST_F(DailyTest, EachDayGivesItsGiftOnceAndTheSecondWeekRepeats) {
    // Fifteen days are two full weeks and one more: days 1 to 14 use their own cells, and day 15
    // shows where the calendar goes on.
    for (int day = 1; day <= 15; ++day) {
        SCOPED_TRACE(day);
        EXPECT_TRUE(HasDot("SignInBtn"));
        // The first nights pass with the window open.
        if (!IsShown("SignInDialog")) Open("SignInBtn");
        if (day == 3 || day == 14) Look(day == 3 ? "sign-in" : "sign-in-14");
        // Day 15 is shown in cell 8 again, so the second week is the one that repeats, not the
        // first. Day 14 still uses cell 14.
        std::string cell = fmt::format("SignInDialog/{}", day == 15 ? 8 : day);
        EXPECT_TRUE(IsShown(cell + "/mLightFrame"));
        EXPECT_FALSE(IsShown(cell + "/mGetSignObj"));
        if (day == 15) {
            // Cell 14 is the last of the repeated week. With cell 8 standing for day 15, cell 14
            // stands for day 21.
            EXPECT_EQ(TextAt("SignInDialog/14/mDayTxt"), "Comes aboard on day 21");
        }
        Press(cell);
        TakeAll();
        // The index names the next day to be collected, so it is already one ahead as soon as
        // today's gift is taken.
        EXPECT_EQ(Player().mSignInDayIndex, day + 1);
        EXPECT_TRUE(IsShown(cell + "/mGetSignObj"));
        EXPECT_FALSE(IsShown("SignInDialog/mLightFrame"));
        EXPECT_FALSE(HasDot("SignInBtn"));
        // After days 1, 2 and 3 the window stays open, so days 2, 3 and 4 begin under it. From day
        // 4 on it is closed each evening and opened again by its button.
        if (day > 3) Press("SignInDialog/close");
        NextDay();
    }
}

// Reads the visible texts of a window in the evening, after midnight, and after reopening it. The
// second must differ from the first, and the third must equal the second: a window that stayed
// open has to say the same as a fresh one.
TEST_F(DailyTest, AWindowThatIsOpenAtMidnightShowsTheNewDay) {
    Player().mUnlcokLevelID = 100301;
    const std::pair<const char*, Parameters> windows[] = {
        {Constant::ExChangeHeroDialog, {}},
        {Constant::ShopDialog, {}},
        {Constant::ShopDialog, {{"IsGift", true}}},
        {Constant::DungeonsChooseDialog, {}},
        {Constant::DungeonsBossDialog, {}},
        {Constant::DungeonsWaveDialog, {}},
        {Constant::CompassAdDialog, {}},
        {Constant::CommonAdGetRewardDialog, {}},
        {Constant::GetFunctionDialog, {{"getPropType", GetPropType::Gold}}}};
    for (auto& [window, parameters] : windows) {
        SCOPED_TRACE(window);
        // Gathers the texts anew at each call, hidden ones left out, since they may hold old
        // content. The name is the last part of the dialog's path, without extension. The window
        // must exist, because the result of Find() is used unchecked.
        auto texts = [name = std::filesystem::path(window).stem().string()] {
            std::string all;
            for (auto* text : Game::Find(name)->GetAllBelow<Text>())
                if (text->object->IsActiveInTree()) all += text->GetText() + '\n';
            return all;
        };
        // Uses up some of the daily allowances first. With untouched counters the evening would
        // look just like the morning, and the comparison below would prove nothing. It is repeated
        // for each window, because the night before has reset them.
        Player().mPurchaseGoodsInfos[Constant::FreeGift].buyTimes = 1;
        Player().UpdateFunctionDayAdTimes(int(FunctionDayAdsType::Shop_Diamond), 9);
        for (auto& [type, trials] : Player().mDungeonInfos) trials.entryTimes = 2;
        Player().AddShipCompassCountByAd(0);
        Player().UpdateSeaMapAdCount(1);
        Player().BuyDailyAdResource(1);
        GameTest::Open(window, parameters);
        std::string evening = texts();
        NextDay();
        std::string morning = texts();
        EXPECT_NE(morning, evening);
        // The window has to be gone before it is opened again, or the last comparison would read
        // the old one. ShopDialog also comes twice in the list, with different parameters.
        DialogManager::Instance().DestroyAllDialog();
        Run(0.7f);
        GameTest::Open(window, parameters);
        EXPECT_EQ(texts(), morning);
        DialogManager::Instance().DestroyAllDialog();
        Run(0.7f);
    }
}

TEST_F(DailyTest, AnotherDaysGiftExplainsItself) {
    Open("SignInBtn");
    // The press on the gift of day 5 goes through Open() for its waiting time; on day 1 it must
    // explain the gift and leave the index where it was.
    Open("SignInDialog/5");
    EXPECT_TRUE(IsShown("PropMsgDialog"));
    EXPECT_EQ(Player().mSignInDayIndex, 1);
}

TEST_F(DailyTest, TheChallengePaysTasksAndChestsUntilNothingWaits) {
    // The second day has to be open, because one of the tasks completed below belongs to it.
    NextDay();
    // Two tasks of day 1, one of day 2 and one of day 7. The last is completed although its day is
    // still locked, to show that it raises no dot. at() throws on an unknown id, so the tasks must
    // have been created by now.
    for (auto* id : {"Task_1_101", "Task_1_102", "Task_1_201", "Task_1_701"})
        Player().mAllChallengeTaskInfos.at(id) = {id, 100, TaskStatus::Completed};
    // The tasks were set directly, so a change of goods is made and announced by hand to have the
    // dots worked out again.
    Player().UpdateProps("Gold", 1);
    MessageManager::Instance().EmitMessage(Constant::MSG_UPDATE_PROPS);
    Run(1.1f);
    EXPECT_TRUE(HasDot("SevenChallengeBtn"));
    Open("SevenChallengeBtn");
    Look("seven-day");
    EXPECT_TRUE(IsShown("SevenDayTaskDialog/1/dot"));
    EXPECT_FALSE(IsShown("SevenDayTaskDialog/7/dot")) << "it can't be opened yet";
    Press("SevenDayTaskDialog/7");
    EXPECT_TRUE(IsShown("TipComponent"));
    auto* list = Game::Find("SevenDayTaskDialog")->GetBelow<ScrollView>();
    // Position 0 is the bottom of the list and 1 its top, so the list is scrolled down here and
    // must be back at 1 after a day is chosen.
    list->SetNormalisedPosition({0, 0});
    Press("SevenDayTaskDialog/1");
    EXPECT_EQ(list->NormalisedPosition().y, 1) << "another day begins at its top";
    // Day 2 has one completed task and day 1 has two, hence one visit and then two. The three
    // rewards together give the 30 points checked below.
    for (int day : {2, 1, 1}) {
        Press(fmt::format("SevenDayTaskDialog/{}", day));
        Run(0.1f);
        std::string first = TextAt("SevenDayTaskDialog/TaskRow/mDesTxt");
        // The second tap must not collect again. If it did, the points would come to more than 30.
        PressTwice("SevenDayTaskDialog/TaskRow/take");
        TakeAll(true);
        // The row that was just paid must not jump away while the window is open, or the next tap
        // would hit a different task.
        EXPECT_EQ(TextAt("SevenDayTaskDialog/TaskRow/mDesTxt"), first) << "it stays under the finger";
    }
    EXPECT_EQ(Player().PropCount(Constant::ChallengeTaskRewardPoint), 30);
    EXPECT_FALSE(IsShown("SevenDayTaskDialog/dot"));
    EXPECT_TRUE(HasDot("SevenChallengeBtn")) << "there is a chest";
    PressTwice("SevenDayTaskDialog/mPoints/take");
    TakeAll(true);
    EXPECT_TRUE(Player().mChallengeTaskRoundRewards.at("SevenDay1"));
    EXPECT_FALSE(HasDot("SevenChallengeBtn"));

    NextDay();
    EXPECT_FALSE(IsShown("SevenDayTaskDialog/3/mLockObj")) << "a new day opens under the open window";
    EXPECT_FALSE(IsShown("SevenDayTaskDialog/TaskRow/take"));
    // The events are reported while the window is open on a day with nothing to take; six of them
    // complete the task in the shown row.
    for (int fish = 0; fish < 6; ++fish) GameFunction::ExecTaskEvent(TaskType::CollectFishCount);
    Run(1.1f);
    EXPECT_TRUE(IsShown("SevenDayTaskDialog/TaskRow/take")) << "the crew has caught them meanwhile";
    Press("SevenDayTaskDialog/TaskRow/go");
    Run(0.7f);
    EXPECT_FALSE(IsShown("SevenDayTaskDialog"));
}

TEST_F(DailyTest, TimeAboardPaysAtTheFullMinute) {
    RunningManager::Instance().FunctionActiveIsOpen = true;
    Player().InitActiveInfo();
    EmptyDrawer();
    Run(1.1f);
    // Counted in seconds, three short of the 900 of a quarter of an hour. The run below takes 1.1
    // and the two openings 1.2 each, so 897 + 3.5 has passed the mark by the time rewards are
    // taken.
    Player().mActiveDayOnLineTime = 15 * 60 - 3;
    Run(1.1f);
    Open("More");
    EXPECT_TRUE(HasDot("More"));
    Open("Online");
    Look("online");
    Press("OnlineRewardDialog/TaskRow/take");
    TakeAll();
    EXPECT_TRUE(IsShown("OnlineRewardDialog/TaskRow/take")) << "the quarter of an hour is full by now";
    Press("OnlineRewardDialog/TaskRow/take");
    TakeAll();
    for (int chest = 0; chest < 2; ++chest) {
        Press("OnlineRewardDialog/mPoints/take");
        TakeAll();
    }
    EXPECT_FALSE(IsShown("OnlineRewardDialog/take"));
    Press("OnlineRewardDialog/close");
    // The dot is given a second to go out; it may do so only when tasks and chests are all
    // collected.
    Run(1.1f);
    EXPECT_FALSE(HasDot("More"));

    // It ends while the window is open.
    Open("More");
    Open("Online");
    // Forgetting the collected chests makes them payable again, since the points of the tasks are
    // still there. With the time back at zero, what is left to take is the chests.
    Player().mReceiveActiveDayOnLinePointReward.clear();
    Player().mActiveDayOnLineTime = 0;
    Run(1.1f);
    EXPECT_TRUE(IsShown("OnlineRewardDialog/mPoints/take"));
    // Puts the start three days back, so that the activity is over while its window is still open;
    // the chest must vanish without reopening.
    Player().mActiveStartTimestampNow = Clock::Now() - 3 * kDay;
    Run(2.1f);
    EXPECT_FALSE(IsShown("OnlineRewardDialog/mPoints/take"));
    Press("OnlineRewardDialog/close");
    Player().mActiveStartTimestampNow = Clock::Now();
    // The entry is created by the brackets under a made-up id. A completed task of an activity
    // that can't be reached must not light the drawer's dot.
    Player().mGoFishingTaskInfos["any"].taskStatus = TaskStatus::Completed;
    Run(1.1f);
    EXPECT_FALSE(HasDot("More")) << "nobody can go there now";
    NextDay();
    EXPECT_EQ(Player().mReceiveActiveDayOnLineTaskReward.size(), 0u);
}

TEST_F(DailyTest, TheBackKeyShutsTheDrawerBeforeItAsks) {
    Open("More");
    EXPECT_TRUE(IsShown("More/Panel/Grid"));
    // The value is what is expected of each press: the first one shuts the drawer and asks
    // nothing, the second finds nothing left to shut and brings up the question.
    for (bool asks : {false, true}) {
        Engine::Instance().BackKeyUp();
        Run(0.1f);
        EXPECT_FALSE(IsShown("More/Panel/Grid"));
        EXPECT_EQ(IsShown("PopComponent/cancel"), asks);
    }
}

TEST_F(DailyTest, ThePassPaysForWonChaptersAndMoreOnceBought) {
    // With chapter 4 unlocked, three chapters are won, so the rewards up to number 3 can be
    // collected.
    Player().mUnlockChapterID = 4;
    MessageManager::Instance().EmitMessage(Constant::MSG_NOTIFY_PASS_LEVEL);
    Run(1.1f);
    EXPECT_TRUE(HasDot("BattlePass"));
    Open("BattlePass");
    Press("BattlePassDialog/mFreeGoodsItems");
    TakeAll();
    Look("pass");
    EXPECT_TRUE(Player().mBattlePassRewardInfos.at(1).freeReward);
    EXPECT_TRUE(IsShown("BattlePassDialog/mNotPurchasedImage"));
    // One reward was taken singly above; the button for all must cope with that and collect the
    // rest.
    Press("BattlePassDialog/rewardAll");
    TakeAll();
    EXPECT_FALSE(GameFunction::IsHaveAvailableForCollection());
    EXPECT_FALSE(HasDot("BattlePass"));

    PressTwice("BattlePassDialog/buyVip");
    TakeAll(true);
    EXPECT_TRUE(GameFunction::IsBuyBattlePassReward());
    EXPECT_FALSE(IsShown("BattlePassDialog/buyVip"));
    // Buying opens the paid row for the same won chapters, so there is something to collect again
    // although the free row is empty.
    EXPECT_TRUE(HasDot("BattlePass"));
    Look("pass-bought");
    Press("BattlePassDialog/rewardAll");
    TakeAll();
    EXPECT_TRUE(Player().mBattlePassRewardInfos.at(3).payReward);
    EXPECT_FALSE(HasDot("BattlePass"));
}

TEST_F(DailyTest, AGiftForThreeDaysIsCollectedOnThreeDays) {
    EmptyDrawer();
    Open("More");
    Open("ThreeDayReward");
    Look("three-days");
    Press("ThreeDayDialog/tab2");
    // Tapped twice, yet bought once: the count below must be 1. The sailor comes with the purchase
    // itself, not with the three daily parts.
    PressTwice("ThreeDayDialog/buy");
    TakeAll(true);
    EXPECT_TRUE(GameFunction::IsAlreadyHasHero("Hero1023"));
    EXPECT_EQ(Player().mPurchaseGoodsInfos.at("ThreeDayGift2").buyTimes, 1);
    // The two gifts are independent: the other page can still be bought, while the page left
    // behind keeps its mark.
    Press("ThreeDayDialog/tab1");
    EXPECT_TRUE(IsShown("ThreeDayDialog/buy"));
    EXPECT_TRUE(IsShown("ThreeDayDialog/tab2/mRed"));
    Press("ThreeDayDialog/tab2");
    // The index starts at 1 with the purchase and moves on with each collected part, to 2, 3 and
    // 4. At 4 nothing is left, so the day after the loop offers nothing.
    for (int day = 1; day <= 3; ++day) {
        SCOPED_TRACE(day);
        Run(1.1f);
        EXPECT_TRUE(HasDot("More"));
        if (day == 2) Look("three-days-bought");
        PressTwice("ThreeDayDialog/get");
        TakeAll(true);
        Run(1.1f);
        EXPECT_EQ(Player().mThreeDayGiftInfos.at("ThreeDayGift2").dayIndex, day + 1);
        EXPECT_FALSE(IsShown("ThreeDayDialog/get"));
        EXPECT_FALSE(HasDot("More"));
        NextDay();
    }
    EXPECT_FALSE(IsShown("ThreeDayDialog/get"));
}

TEST_F(DailyTest, APushedGiftOpensOnItsPage) {
    // Opened directly with the parameters of a pushed gift. The window has to select the page of
    // that gift by itself and to note that the gift was pushed.
    DialogManager::Instance().CreateDialog(Constant::ThreeDayDialog,
                                           {{"isNotifyPushGift", true}, {"giftID", std::string("ThreeDayGift2")}});
    Run(0.7f);
    EXPECT_TRUE(IsShown("ThreeDayDialog/tab2/mObjectSelect"));
    EXPECT_TRUE(Player().mGiftPushInfos.contains("ThreeDayGift2"));
    Press("ThreeDayDialog/detail");
    Run(0.7f);
    EXPECT_TRUE(IsShown("HeroMsgDialog"));
}

TEST_F(DailyTest, APrivilegeIsBoughtOnceAndPaysEveryDay) {
    Open("More");
    Open("Privilege");
    Look("privileges");
    for (auto* tier : {"NewPrivacyDialog/Diamond", "NewPrivacyDialog/Resource_Diamond"})
        EXPECT_TRUE(IsShown(tier)) << tier;
    // Measured just before the purchase, so that the sums below don't depend on what a new player
    // owns.
    int64_t diamonds = Player().PropCount(Constant::Diamond_ID);
    PressTwice("NewPrivacyDialog/Diamond/buy");
    TakeAll(true);
    // The 300 are paid at once and only once, in spite of the double tap. Each day then adds 80,
    // which makes 300 + 80 × 2 = 460 after the second day.
    EXPECT_EQ(Player().PropCount(Constant::Diamond_ID), diamonds + 300);
    EXPECT_FALSE(IsShown("NewPrivacyDialog/Resource_Diamond")) << "it would be paid twice";
    EmptyDrawer();
    for (int day = 1; day <= 2; ++day) {
        SCOPED_TRACE(day);
        Run(1.1f);
        EXPECT_TRUE(HasDot("More"));
        Look("privileges-bought");
        PressTwice("NewPrivacyDialog/Diamond/receive");
        TakeAll(true);
        EXPECT_EQ(Player().PropCount(Constant::Diamond_ID), diamonds + 300 + 80 * day);
        EXPECT_TRUE(IsShown("NewPrivacyDialog/Diamond/mReceived"));
        EXPECT_FALSE(IsShown("NewPrivacyDialog/Diamond/receive"));
        Run(1.1f);
        EXPECT_FALSE(HasDot("More"));
        NextDay();
    }
}

TEST_F(DailyTest, WatchedAdvertisementsPayStepByStep) {
    // Seven views reach the steps at 3 and 5 but not the next one at 10, hence "Videos to go: 3"
    // below.
    Player().mAdsAsstanceTimes = 7;
    Open("More");
    Open("AdsAssistanceDialog");
    Look("support");
    for (int step : {3, 5}) {
        Press("AdsAssistanceDialog/take");
        TakeAll();
        EXPECT_EQ(Player().mReceiveAdsAsstanceTimes, step);
    }
    EXPECT_FALSE(IsShown("AdsAssistanceDialog/take"));
    EXPECT_EQ(Game::Find("AdsAssistanceDialog/mGetProps/mTimes")->Get<Text>()->GetText(), "Videos to go: 3");
    Look("support-early");
    // The count is set high and one more view is reported through the game's own call, which also
    // brings the open window up to date. Three more steps can then be taken, and they are the
    // last.
    Player().mAdsAsstanceTimes = 34;
    ApiHelper::AddAdsAssistanceTimes();
    for (int i = 0; i < 3; ++i) {
        Press("AdsAssistanceDialog/take");
        TakeAll();
    }
    EXPECT_FALSE(IsShown("AdsAssistanceDialog/mGetProps")) << "there is nothing more";

    Press("AdsAssistanceDialog/privilege");
    Run(0.7f);
    Look("pairs");
    Press("PrivilegeDialog/buy");
    TakeAll();
    Look("pairs-bought");
    Press("PrivilegeDialog/get");
    TakeAll();
    EXPECT_FALSE(IsShown("PrivilegeDialog/get"));
    EXPECT_TRUE(GameFunction::IsBuyVip("AdsVip3")) << "it is part of the pair";
}

TEST_F(DailyTest, APairIsOfferedToWhoOwnsNeitherHalf) {
    Open("More");
    Open("AdsAssistanceDialog");
    // The cases build on each other: the purchases stay with the same player, so their order
    // matters. The number of offered pairs falls from 2 to 1 to 0, and at 0 the button leads to
    // the other window. Owning a pair brings it back for its daily goods.
    const struct {
        const char *bought, *window;
        int pairs;
    } cases[] = {{"VipGroup2Day", "PrivilegeDialog", 2},
                 {"AdsVip1", "PrivilegeDialog", 1},
                 {"AdsVip4", "NewPrivacyDialog", 0},
                 {"VipGroup2", "PrivilegeDialog", 1}};  // its owner finds their daily goods there
    for (auto& [bought, window, pairs] : cases) {
        SCOPED_TRACE(bought);
        Player().PurchaseShopGoods(bought);
        Press("AdsAssistanceDialog/privilege");
        Run(0.7f);
        Look(fmt::format("pairs-{}", bought).c_str());
        // Ends the test if the wrong window came, because the lines below use it without asking.
        ASSERT_TRUE(IsShown(window));
        if (pairs > 0) {
            auto items = Game::Find("PrivilegeDialog")->GetAllBelow<PrivilegeItem>();
            // Items that are switched off are found too, so only the active ones are counted.
            EXPECT_EQ(std::ranges::count_if(items, [](auto* item) { return item->object->IsActive(); }), pairs);
        }
        Press(std::string(window) + "/close");
        Run(0.7f);
    }
}

TEST_F(DailyTest, SignsLeadToThePrivilegeThatHelps) {
    const struct {
        const char* dialog;
        Parameters parameters;
        const char* privilege;
    } signs[] = {{Constant::OffLineDialog, {}, "AdsVip3"},
                 {Constant::GetFunctionDialog, {{"getPropType", GetPropType::Gold}}, "AdsVip4"},
                 {Constant::ListOfFleetsDialog, {}, "AdsVip5"}};
    // Gives the player a fleet with slots to build, so that the list of fleets has a reason to
    // show its sign.
    Player().mFleetLevel = 1;
    Player().UpdateFleetSlot();
    for (auto& sign : signs) {
        SCOPED_TRACE(sign.privilege);
        DialogManager::Instance().CreateDialog(sign.dialog, sign.parameters);
        Run(1.5f);
        Look(fmt::format("sign-{}", sign.privilege).c_str());
        Press("sign");
        Run(0.7f);
        Look(fmt::format("offer-{}", sign.privilege).c_str());
        // The offer must close by itself after the purchase, and the sign beneath it must turn
        // active without the dialog being reopened.
        PressTwice("NewVipPushDialog/buy");
        TakeAll(true);
        EXPECT_TRUE(GameFunction::IsBuyVip(sign.privilege));
        EXPECT_FALSE(IsShown("NewVipPushDialog"));
        EXPECT_TRUE(IsShown("sign/mActiveRoot"));
        DialogManager::Instance().DestroyAllDialog();
        Run(0.5f);
    }

    // Takes the privileges away again, so that the missing sign below is due to the built fleet
    // and not to AdsVip5 being owned.
    Player().mPurchaseGoodsInfos.clear();
    // Where a slot has several rows, the last one read sets its level.
    for (auto* row : StaticDataInterface::FleetBuild->Rows()) Player().mFleetSlotInfos[row->SlotId].level = row->Level;
    DialogManager::Instance().CreateDialog(Constant::ListOfFleetsDialog);
    Run(1.5f);
    EXPECT_FALSE(IsShown("sign")) << "the whole fleet is built";
}

TEST_F(DailyTest, AFightWaitsForTheOfferAndIsFasterAtOnce) {
    ApiHelper::StartBattle(
        100203, Always([](int, const BattleChapterData& fight) { BattleScene::Instance().EnterFight(fight); }));
    Run(5);
    auto& session = BattleManager::Instance();
    // Checked at once, because outside a fight the expectations on the time scale would mean
    // nothing.
    ASSERT_FALSE(session.mIsSail);
    Press("Speed");
    Run(0.7f);
    Look("offer-in-fight");
    // The fight stands still under the offer and also under the reward that follows it. It goes on
    // at scale 1 only when both are gone.
    EXPECT_EQ(session.TimeScale(), 0);
    Press("NewVipPushDialog/buy");
    Run(0.7f);
    Look("offer-bought-in-fight");
    EXPECT_EQ(session.TimeScale(), 0) << "the player reads what they have received";
    TakeAll();
    EXPECT_FALSE(IsShown("NewVipPushDialog"));
    EXPECT_EQ(session.TimeScale(), 1);
    // The same button that opened the offer now switches the speed, since the privilege is owned.
    Press("Speed");
    Press("Auto");
    EXPECT_TRUE(session.mIsFastFight);
    EXPECT_TRUE(session.mIsAutoFight);
}

TEST_F(DailyTest, TheFestivalTurnsPointsIntoTicketsAndTicketsIntoASailor) {
    RunningManager::Instance().FunctionActiveIsOpen = true;
    Player().InitActiveInfo();
    // The activity begins with the next day, so the dot is expected only after this.
    NextDay();
    EmptyDrawer();
    Player().mAdsAsstanceTimes = 0;
    Run(1.1f);
    EXPECT_TRUE(HasDot("More")) << "it has begun";
    // Enough for the three tasks of the first round. Collecting the last of them moves on to round
    // 2, whose tasks these points don't complete.
    Player().AddActiveHeroTaskPoint(110);
    Run(1.1f);
    Open("More");
    EXPECT_TRUE(HasDot("RecruitActivity"));
    Open("RecruitActivity");
    Look("festival");
    const std::string window = "RecruitActivityDialog/";
    // Looks the text up at each call, so it follows the window as it changes.
    auto text = [&](const char* name) { return Game::Find(window + name)->Get<Text>()->GetText(); };
    EXPECT_EQ(text("mRound"), "Round 1 of 3");
    for (int task = 0; task < 3; ++task) {
        PressTwice(window + "take");
        TakeAll(true);
    }
    EXPECT_EQ(text("mRound"), "Round 2 of 3");
    EXPECT_FALSE(IsShown(window + "take"));
    EXPECT_FALSE(HasDot("More"));
    EXPECT_EQ(Player().PropCount(Constant::OrangeHeroVoucher_ID), 5);

    Press(window + "2");
    Run(0.1f);
    Look("festival-store");
    // An exact amount, so that the price can be checked. Five tickets from the tasks, four bought
    // here and the free one make the ten expected below.
    Player().mProps["Diamond"] = 500;
    for (int ticket = 0; ticket < 4; ++ticket) {
        Press(window + "Festival1/buy");
        TakeAll();
    }
    EXPECT_EQ(Player().PropCount("Diamond"),
              500 - 4 * StaticDataInterface::PayShop->GetPayShop("Festival1")->SellPrice);
    Press(window + "Festival3/buy");
    TakeAll();
    EXPECT_EQ(text("Festival3/mTimesTxt"), "0/1");
    Press(window + "Festival3/buy");  // sold out
    Run(0.7f);
    EXPECT_EQ(Player().PropCount(Constant::OrangeHeroVoucher_ID), 10);
    NextDay();
    EXPECT_EQ(text("Festival3/mTimesTxt"), "1/1") << "something free every day";

    Press(window + "1");
    Run(0.1f);
    Look("festival-exchange");
    EXPECT_FALSE(IsShown(window + "mUp"));
    EXPECT_TRUE(IsShown(window + "mDown"));
    // Costs all ten tickets, which is why the second press can only bring a tip.
    Press(window + "RecruitActityExchangeItem/buy");
    TakeAll();
    EXPECT_TRUE(GameFunction::IsAlreadyHasHero("Hero1005"));
    EXPECT_EQ(Player().PropCount(Constant::OrangeHeroVoucher_ID), 0);
    Press(window + "RecruitActityExchangeItem/buy");
    EXPECT_TRUE(IsShown("TipComponent"));
    // Gives the sailor his last star directly. The page is left and chosen again below so that it
    // is built anew and offers badges in his place.
    for (auto& [uid, sailor] : Player().mMyHeroInfos)
        if (sailor.heroID == "Hero1005_1") sailor.heroID = "Hero1005_3";
    Press(window + "0");
    Press(window + "1");
    EXPECT_EQ(text("RecruitActityExchangeItem/mNameTxt"), "10 badges") << "he has all stars";
    Look("festival-exchange-over");

    // The next one comes, and it ends, while the window is open.
    Press(window + "0");
    Player().AddActiveHeroTaskPoint(200);
    Run(1.1f);
    EXPECT_TRUE(IsShown(window + "take"));
    // A week later the next festival has begun, so the points added above no longer count and
    // nothing can be taken.
    Clock::SetNow(Clock::Now() + 7 * kDay);
    Run(2.1f);
    EXPECT_FALSE(IsShown(window + "take"));
    Player().AddActiveHeroTaskPoint(200);
    Run(1.1f);
    // One millisecond more than six days since the start: the festival has just ended, but the
    // window has had no time to notice. The press on the button that is still there must pay no
    // ticket.
    Player().mActiveStartTimestampNow = Clock::Now() - 6 * kDay - 1;
    Press(window + "take");
    Run(2.1f);
    EXPECT_EQ(text("mOverTxt"), "Finished");
    EXPECT_FALSE(IsShown(window + "take"));
    EXPECT_EQ(Player().PropCount(Constant::OrangeHeroVoucher_ID), 0);
}

}  // namespace
