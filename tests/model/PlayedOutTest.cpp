// The captain plays until nothing is left of the story's tasks and of a whole round of the seven-day challenge. What
// stops them there would stop every player.

#include "Captain.h"
#include "StaticData/StaticTask.h"

namespace {

// What is left of the challenge of this week, " Task_1_702 SevenDay5".
std::string LeftOfChallenge() {
    auto& player = UserModel::Instance();
    std::string left;
    for (auto& [id, task] : player.mAllChallengeTaskInfos)
        if (task.taskStatus != TaskStatus::Received) left += " " + id;
    for (auto& [id, isTaken] : player.mChallengeTaskRoundRewards)
        if (!isTaken) left += " " + id;
    return left;
}

// They have their ship promoted only when the story asks for it.
class ObedientCaptain : public Captain {
  protected:
    bool WantsNextShip() const override {
        auto* task = StaticDataInterface::Task->GetTask(User().mMainTaskID);
        return !task || TaskType(task->TaskType) == TaskType::ShipStage;
    }
};

TEST_F(ObedientCaptain, ClaimsEveryMainTaskAndAWholeChallenge) {
    constexpr int mostDays = 14;
    std::string left = "nothing done yet";
    for (int day = 1; day <= mostDays && !(left.empty() && User().mMainTaskID.empty()); ++day) {
        Morning();
        for (int minute = 0; minute < 60; ++minute) SpendMinute();
        // The story outlasts the challenge, and another one begins.
        if (!left.empty()) left = LeftOfChallenge();
        Sleep(23 * 3600);
    }
    EXPECT_EQ(User().mMainTaskID, "");
    EXPECT_EQ(left, "");
    EXPECT_EQ(mFaults, "");
    EXPECT_GT(User().mChallengeTaskRoundIndex, 1);
}

}  // namespace
