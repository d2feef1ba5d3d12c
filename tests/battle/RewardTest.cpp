/*
 * Throws rewards into the sea and follows mIsActive to see when the ship takes them, when they
 * wait to be called and when they run out of time.
 */
#include "OpenSeaTest.h"
#include "battle/effect/BattleEffectRewardData.h"

namespace {

class RewardTest : public OpenSeaTest {
  protected:
    template <class T>
    static std::shared_ptr<T> Throw(Vec2 from) {
        auto reward = Session().New<T>(BattleObjectCampType::NONE);
        reward->StartAnim(from);
        return reward;
    }
    // How long it is there, up to ten seconds.
    static float Lasts(const BattleObjectPtr& reward) {
        float time = 0;
        for (; reward->mIsActive && time < 10; time += 0.1f) Run(0.1f);
        return time;
    }
};

TEST_F(RewardTest, LiesInTheSeaAndComesToTheShip) {
    std::vector<BattleObjectPtr> rewards = {Throw<BattleEffectRewardData>({4, 4}),
                                            Throw<BattleEffectMysticalTreasureData>({4, 4}),
                                            Throw<BattleEffectBoxData>({4, 4})};
    Run(1);
    for (auto& reward : rewards) EXPECT_TRUE(reward->mIsActive);
    Run(1.5f);
    for (auto& reward : rewards) EXPECT_FALSE(reward->mIsActive);
}

TEST_F(RewardTest, SomeWaitToBeCalled) {
    auto reward = Throw<BattleEffectRewardData>({4, 4});
    auto exp = Throw<BattleEffectExpData>({6, 6});
    auto farExp = Throw<BattleEffectExpData>({6, 6});
    // farExp goes without the flag, so RecoverAllReward must fetch the other two and leave it
    // where it is, although it lies at the same spot as exp.
    reward->mIsNeedReturn = exp->mIsNeedReturn = true;
    Run(5);
    EXPECT_TRUE(reward->mIsActive && exp->mIsActive);
    Session().RecoverAllReward();
    Run(2);
    EXPECT_FALSE(reward->mIsActive || exp->mIsActive);
    EXPECT_TRUE(farExp->mIsActive);
}

TEST_F(RewardTest, FoodIsEatenWhereItLands) {
    auto food = Session().New<BattleEffectFoodData>(BattleObjectCampType::NONE);
    food->FlyTo({0, 0}, {3, 4});
    Run(5);
    EXPECT_TRUE(food->mIsActive);
    EXPECT_EQ(Vec2(food->mPos), Vec2(3, 4));
    // Landing alone doesn't end it; it stays until somebody sets this flag.
    food->mIsEat = true;
    Run(0.1f);
    EXPECT_FALSE(food->mIsActive);
}

TEST_F(RewardTest, ItemsLieWhereTheyAre) {
    auto item = [](Vec2 pos) {
        auto made = Session().New<BattleEffectItemData>(BattleObjectCampType::NONE);
        made->mPos = Vec3(pos);
        made->mCanExistTime = 3;
        return made;
    };
    // Out at (4, 4) it lasts its full mCanExistTime of 3 seconds, while at (1, 1), close to the
    // ship, it is gone almost at once.
    EXPECT_NEAR(Lasts(item({4, 4})), 3, 0.2f);
    EXPECT_NEAR(Lasts(item({1, 1})), 0.1f, 0.1f);
}

}  // namespace
