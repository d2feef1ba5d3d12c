/*
 * Plays the grass cutting game with a single held touch and checks its pay, its end and the limits
 * of movement. The fixture sails to the event, Begin() starts it and puts the finger down, Steer()
 * slides that finger round its anchor, and LetGo() lifts it. Seen() and Gatherer() read positions
 * from the scene, so a test closes the loop itself: look, steer, run a moment. Steer() moves touch
 * 1, hence it needs a Hold() before it.
 */
#include "MiniGameTest.h"
#include "StaticData/ShipBuildType.h"
#include "StaticData/StaticMiniGameSpiritGrass.h"
#include "engine/controls/Text.h"
#include "engine/draw/Camera.h"
#include "engine/object/Object.h"
#include "model/UserModel.h"
#include "rules/Goods.h"

namespace {

// Steers with one thumb, towards whatever glows on the screen.
class HarvestTest : public MiniGameTest {
  protected:
    HarvestTest() { Visit(SailRouteEventType::CutGrass); }

    static constexpr Vec2 kThumb{540, 1660};
    static void Hold() { Input::Instance().Press(1, kThumb), Run(1 / 60.f); }
    static void Steer(Vec2 way) {
        // The finger goes 100 pixels from kThumb whatever the distance: {3, 4} has length 5,
        // becomes {60, 80} and puts it at {600, 1580}. Pixels count downwards, so y is turned
        // round. The floor of 0.01 keeps a zero way from dividing by zero.
        way = way * (100 / std::max(0.01f, way.Length()));
        Input::Instance().Move(1, kThumb + Vec2(way.x, -way.y));
    }
    static void LetGo() { Input::Instance().Release(1, kThumb), Run(1 / 60.f); }
    void Begin() {
        Press("start");
        Run(2);
        Hold();
    }
    static Vec2 Gatherer() { return Game::Find("mPlayerSk")->WorldPosition(); }
    // The nearest thing that glows there; far away when there is none.
    static Vec2 Seen() {
        // x = 1000 marks that nothing glows, and the test compares goal.x with it. As a distant
        // start it also loses to what is on the screen.
        Vec2 nearest{1000, 0}, own = Gatherer();
        for (auto* thing : Game::Find("mMeadow")->Children()) {
            if (!thing->IsActive() || !thing->Find("mSprite")) continue;
            Vec2 place = thing->WorldPosition(), pixel = Camera::Instance().ToWindow() * place;
            if (!Rect{0, 0, 1080, 1920}.Contains(pixel)) continue;
            if ((place - own).Length() < (nearest - own).Length()) nearest = place;
        }
        return nearest;
    }
    static int64_t Wood() { return UserModel::Instance().PropCount("Wood"); }
};

TEST_F(HarvestTest, WhoFollowsTheGlowBringsHomeWoodAndTheLargeChest) {
    int64_t before = Wood();
    size_t collection = UserModel::Instance().mCollectInfos.size();
    Begin();
    // Round the meadow, half way to its edge.
    static constexpr Vec2 kRound[] = {{18, 22}, {-18, 22}, {-18, -22}, {18, -22}};
    size_t corner = 0;
    std::ptrdiff_t numbers = 0;  // that rise at once
    while (!IsShown("MiniGameClearDialog")) {
        Vec2 goal = Seen();
        if (goal.x == 1000) goal = kRound[corner % 4];
        // Coming within 2 units of the corner counts even during a chase, so the round goes on
        // from there afterwards.
        if ((kRound[corner % 4] - Gatherer()).Length() < 2) ++corner;
        Steer(goal - Gatherer());
        Run(0.1f);
        numbers = std::max(numbers, std::ranges::count_if(Game::Find("ShowRewardComponent")->Children(), [](auto* one) {
                               return one->name == "mRewardNumberPrefab" && one->IsActive();
                           }));
    }
    EXPECT_LT(numbers, 8);  // of dozens that are cut
    LetGo();
    // The wood is in the stock before the chest is claimed; the last check finds the same sum
    // after two presses.
    int64_t gathered = Wood() - before;
    EXPECT_GT(gathered, 100);
    EXPECT_EQ(TextAt("mWoodTxt"), std::to_string(gathered));
    EXPECT_TRUE(IsShown("MiniGameClearDialog/mBaoXiang"));
    PressTwice("MiniGameClearDialog/OneReward");
    Run(3);
    EXPECT_EQ(UserModel::Instance().mCollectInfos.size(), collection + 1);
    EXPECT_EQ(Wood() - before, gathered);
}

TEST_F(HarvestTest, GrassPaysMoreOnAShipThatEarnsMore) {
    // Adds the first reward of each plant of kind 2. The weights are left out, so this compares
    // pay, not chances.
    auto wood = [] {
        int64_t sum = 0;
        auto& table = *StaticDataInterface::MiniGameSpiritGrass;
        for (auto& [id, weight] : table.GetSpiritPlantTypeData(2))
            sum +=
                GameFunction::GetGoodsInfo(GoodsType::Props, table.GetSpiritPlantGrassData(id)->RewardIDs, 10)[0].count;
        return sum;
    };
    int64_t before = wood();
    UserModel::Writable().mShipBuildInfos[ShipBuildType::Woodshed].buildLevel = 5;
    EXPECT_GT(wood(), 3 * before);
}

TEST_F(HarvestTest, ItGoesOnUnderAQuestionAndRunsOut) {
    Begin();
    Steer({1, 0});
    Run(1);
    Vec2 place = Gatherer();
    Engine::Instance().BackKeyUp();
    // The finger is still down, so going on to the right shows that the question doesn't stop the
    // game.
    Run(1);
    EXPECT_GT(Gatherer().x, place.x + 4);
    LetGo();
    Run(60);
    ASSERT_TRUE(IsShown("MiniGameClearDialog"));
    EXPECT_FALSE(IsShown("PopComponent/ok")) << "nothing is left to be asked";
    EXPECT_FALSE(IsShown("MiniGameClearDialog/mBaoXiang"));
    EXPECT_FALSE(IsShown("MiniGameClearDialog/mNothing"));
    Press("MiniGameClearDialog/OneReward");
    Run(1);
    Press("ShowRewardPropsDialog/ok");
    Run(4);
    EXPECT_TRUE(IsShown("MainDialog"));
    EXPECT_FALSE(Route().isArrived);
}

TEST_F(HarvestTest, LeavingWhileTheSicklesCrossEndsIt) {
    Press("start");
    Press("leave");
    Press("PopComponent/ok");
    Run(3);
    ASSERT_TRUE(IsShown("MiniGameClearDialog"));
    PressTwice("MiniGameClearDialog/OneReward");
    Run(4);
    EXPECT_TRUE(IsShown("MainDialog"));
    EXPECT_FALSE(Route().isArrived);
}

TEST_F(HarvestTest, TheGathererStopsAtTheEdgeAndInTheBackground) {
    Begin();
    Steer({1, 0});
    Run(7);
    Vec2 edge = Gatherer();
    EXPECT_NEAR(edge.x, 40, 0.2f);
    Steer({1, 1});
    Run(1);
    // A slanting push against the edge doesn't slide along it, while one straight up does.
    EXPECT_NEAR(Gatherer().y, edge.y, 0.2f);
    Steer({0, 1});
    Run(1);
    EXPECT_GT(Gatherer().y, edge.y + 4);
    Engine::Instance().FocusChanged(false);
    Engine::Instance().FocusChanged(true);
    Vec2 place = Gatherer();
    Run(1);
    // Losing the focus drops the held touch, so the place stays exactly equal until a new Hold().
    EXPECT_EQ(Gatherer(), place);
    Hold();  // another touch counts
    Steer({0, -1});
    Run(1);
    EXPECT_LT(Gatherer().y, place.y - 4);
}

}  // namespace
