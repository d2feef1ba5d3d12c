// The two pieces that all screens with tasks share.

#include "ui/TaskRow.h"

#include "GameTest.h"
#include "engine/object/Prefab.h"
#include "ui/PointRewards.h"

namespace {

struct TaskRowTest : GameTest {
    TaskRowTest() { EnterGame(); }
    template <class T>
    static T* Make(const char* path) {
        // The prefab is hung below the game's Feedback object, so EnterGame must have run.
        return Instantiate(LoadAsset<Prefab>(path), Game::Find("Feedback"))->Get<T>();
    }
    const GoodsInfo gold{GoodsType::Props, "Gold", 500};
};

TEST_F(TaskRowTest, EachStateOffersWhatCanBeDone) {
    auto* row = Make<TaskRow>("Common/TaskRow.prefab");
    std::string done;
    row->Init(Always([&] { done += "go "; }), Always([&] { done += "take "; }));
    // Progress is 3 of 3 in each state, so the status alone decides which button is there; a
    // received task has neither.
    for (auto status : {TaskStatus::Pending, TaskStatus::Completed, TaskStatus::Received}) {
        row->Show("Beat 3 enemies", {gold}, 3, 3, status);
        Run(0.1f);
        for (std::string button : {"TaskRow/go", "TaskRow/take"})
            if (IsShown(button)) Press(button);
    }
    EXPECT_EQ(done, "go take ");
}

TEST_F(TaskRowTest, OnlyAChestThatIsEarnedAndNotYetTakenOpens) {
    auto* points = Make<PointRewards>("Common/PointRewards.prefab");
    std::vector<int> taken;
    points->Init(Always([&](int chest) { taken.push_back(chest); }));
    // With 50 points the first chest is earned but taken, the second just reached and the third
    // out of reach, which leaves index 1 to be opened.
    points->Show(50, {{20, gold, true}, {50, gold}, {100, gold}});
    Run(0.1f);
    Press("PointRewards/take");
    EXPECT_EQ(taken, std::vector<int>{1});
    // Both chests are taken now, so there is nothing to press.
    points->Show(50, {{20, gold, true}, {50, gold, true}});
    EXPECT_FALSE(IsShown("PointRewards/take"));
}

}  // namespace
