// What pays every day: the calendar, the seven-day challenge, time aboard, and the pass.

#include "GameTest.h"
#include "StaticData/StaticPreFunctionReward.h"
#include "core/Constant.h"
#include "core/MessageManager.h"
#include "engine/controls/Text.h"
#include "engine/object/Object.h"
#include "engine/time/Clock.h"
#include "model/RunningManager.h"
#include "model/UserModel.h"
#include "rules/Gifts.h"
#include "ui/DialogManager.h"

namespace {

constexpr int64_t kDay = 86'400'000;

struct DailyTest : GameTest {
    static UserModel& Player() { return UserModel::Instance(); }
    DailyTest() {
        isDrawn = std::getenv("DAILY_PICTURES");
        Clock::SetNow(1'760'000'000'000);
        EnterGame();
        Player().mUnlockChapterID = 2;
        Player().mUnlcokLevelID = 100203;
        MessageManager::Instance().EmitMessage(Constant::MSG_NOTIFY_PASS_LEVEL);
        Run(1.1f);
    }
    void Open(const char* button) {
        // No story on board gets in the way.
        Player().mTrainEventInfos.clear();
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
        Run(0.7f);
        EXPECT_TRUE(isTappedTwice || IsShown("ShowRewardPropsDialog"));
        for (int i = 0; i < 10 && IsShown("ShowRewardPropsDialog"); ++i) {
            Press(IsShown("SturdyCrewDialog/Close") ? "SturdyCrewDialog/Close" : "ShowRewardPropsDialog/ok");
            Run(0.7f);
        }
        Run(0.5f);
    }
    static void NextDay() {
        Clock::SetNow(Clock::Now() + kDay);
        Run(2.2f);
    }
    static bool HasDot(const std::string& button) { return IsShown(button + "/mRedTip"); }
};

TEST_F(DailyTest, EachDayGivesItsGiftOnceAndTheSecondWeekRepeats) {
    for (int day = 1; day <= 15; ++day) {
        SCOPED_TRACE(day);
        EXPECT_TRUE(HasDot("SignInBtn"));
        // The first nights pass with the window open.
        if (!IsShown("SignInDialog")) Open("SignInBtn");
        if (day == 3 || day == 14) Look(day == 3 ? "sign-in" : "sign-in-14");
        std::string cell = fmt::format("SignInDialog/{}", day == 15 ? 8 : day);
        EXPECT_TRUE(IsShown(cell + "/mLightFrame"));
        EXPECT_FALSE(IsShown(cell + "/mGetSignObj"));
        Press(cell);
        TakeAll();
        EXPECT_EQ(Player().mSignInDayIndex, day + 1);
        EXPECT_TRUE(IsShown(cell + "/mGetSignObj"));
        EXPECT_FALSE(IsShown("SignInDialog/mLightFrame"));
        EXPECT_FALSE(HasDot("SignInBtn"));
        if (day > 3) Press("SignInDialog/close");
        NextDay();
    }
}

TEST_F(DailyTest, AnotherDaysGiftExplainsItself) {
    Open("SignInBtn");
    Open("SignInDialog/5");
    EXPECT_TRUE(IsShown("PropMsgDialog"));
    EXPECT_EQ(Player().mSignInDayIndex, 1);
}

TEST_F(DailyTest, TheChallengePaysTasksAndChestsUntilNothingWaits) {
    NextDay();
    for (auto* id : {"Task_1_101", "Task_1_102", "Task_1_201", "Task_1_701"})
        Player().mAllChallengeTaskInfos.at(id) = {id, 100, TaskStatus::Completed};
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
    for (int day : {2, 1, 1}) {
        Press(fmt::format("SevenDayTaskDialog/{}", day));
        Run(0.1f);
        PressTwice("SevenDayTaskDialog/TaskRow/take");
        TakeAll(true);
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
    Press("SevenDayTaskDialog/TaskRow/go");
    Run(0.7f);
    EXPECT_FALSE(IsShown("SevenDayTaskDialog"));
}

TEST_F(DailyTest, TimeAboardPaysAtTheFullMinute) {
    RunningManager::Instance().FunctionActiveIsOpen = true;
    Player().InitActiveInfo();
    for (auto* row : StaticDataInterface::PreFunctionReward->GetAllData())
        Player().mPreFunctionRewardIDs.push_back(row->Id);  // it lies in the same drawer
    Run(1.1f);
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
    Run(1.1f);
    EXPECT_FALSE(HasDot("More"));
    Player().mGoFishingTaskInfos["any"].taskStatus = TaskStatus::Completed;
    Run(1.1f);
    EXPECT_FALSE(HasDot("More")) << "nobody can go there now";
    NextDay();
    EXPECT_EQ(Player().mReceiveActiveDayOnLineTaskReward.size(), 0u);
}

TEST_F(DailyTest, ThePassPaysForWonChaptersAndMoreOnceBought) {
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
    Press("BattlePassDialog/rewardAll");
    TakeAll();
    EXPECT_FALSE(GameFunction::IsHaveAvailableForCollection());
    EXPECT_FALSE(HasDot("BattlePass"));

    PressTwice("BattlePassDialog/buyVip");
    TakeAll(true);
    EXPECT_TRUE(GameFunction::IsBuyBattlePassReward());
    EXPECT_FALSE(IsShown("BattlePassDialog/buyVip"));
    EXPECT_TRUE(HasDot("BattlePass"));
    Look("pass-bought");
    Press("BattlePassDialog/rewardAll");
    TakeAll();
    EXPECT_TRUE(Player().mBattlePassRewardInfos.at(3).payReward);
    EXPECT_FALSE(HasDot("BattlePass"));
}

}  // namespace
