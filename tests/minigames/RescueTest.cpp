/*
 * Rows boats through a strait between moving rocks and checks what the result pays, how it ends
 * and that a question stops it. The constructor goes as far as the started game, Rocks() reads how
 * far the pairs are apart, and Row() taps with two fingers. The tests loop over these until
 * IsOver(), and then SailOn() closes the result and sees that it pays nothing further.
 */
#include "GameTest.h"
#include "engine/controls/Panel.h"
#include "engine/controls/Text.h"
#include "engine/input/Input.h"
#include "engine/object/Object.h"
#include "model/SailRouteInfo.h"
#include "model/UserModel.h"
#include "rules/SailRoute.h"

namespace {

// Rows when the rocks are apart, as the game says.
class RescueTest : public GameTest {
  protected:
    RescueTest() {
        EnterGame();
        SailTo(SailRouteEventType::RescueBoat);
        Run(4);
        Press("JiuYuanXiaoChuan/start");
    }
    // From the middle to the right rock, from the far pair to the near one.
    static std::vector<float> Rocks() {
        std::vector<float> places;
        // A child with another name, or without mObject2, adds no number, so the index counts
        // pairs and not children.
        for (auto* child : Game::Find("JiuYuanXiaoChuan/mGame")->Children())
            if (auto* rock = child->name == "mObstaclesList" ? child->Find("mObject2") : nullptr)
                places.push_back(rock->Position().x);
        return places;
    }
    // Taps wherever on the water.
    static void Row() {
        Vec2 place = Input::PixelOf(*Game::Find("JiuYuanXiaoChuan/water"));
        Input::Instance().Press(0, place);
        Input::Instance().Press(1, place);
        Run(0.1f);
        Input::Instance().Release(0, place);
        Input::Instance().Release(1, place);
    }
    static std::string TimeLeft() { return Game::Find("JiuYuanXiaoChuan/mDownTime")->Get<Text>()->GetText(); }
    static bool IsOver() { return IsShown("JYXCBoatGameOverDialog"); }
    // The boats and the gifts of the result, as it shows them.
    static int Sum(const std::string& name) {
        int sum = 0;
        // The comparison gives 1 or 0 as the start of substr: "x25" is read from its second
        // character as 25, "7" from its first as 7.
        for (auto* text : Game::Find("JYXCBoatGameOverDialog")->GetAllBelow<Text>())
            if (text->object->name == name) sum += std::stoi(text->GetText().substr(text->GetText()[0] == 'x'));
        return sum;
    }
    static int64_t Wealth() {
        int64_t sum = 0;
        for (auto* id : {"Gold", "Wood", "Food", "Diamond"}) sum += UserModel::Instance().PropCount(id);
        return sum;
    }
    void SailOn() {
        Run(1);
        // Read after the result has been up for a second, with its gifts already in the stock; two
        // presses must add nothing.
        int64_t before = Wealth();
        PressTwice("JYXCBoatGameOverDialog/sail");
        Run(2);
        EXPECT_FALSE(IsOver());
        EXPECT_FALSE(IsShown("JiuYuanXiaoChuan"));
        EXPECT_EQ(Wealth(), before);
        EXPECT_FALSE(Route().isArrived);
    }
};

TEST_F(RescueTest, WhoFollowsTheAdviceBringsMostBoatsHomeAndEachBringsAGift) {
    UserModel::Writable().mProps["VipResourceUp"] = 1;  // a privilege adds to it
    int64_t before = 0;                                 // the ship earns something meanwhile, too
    for (float time = 0; time < 60 && !IsOver(); time += 0.1f) {
        // Taken anew in each round, so that what the ship earned before the last one doesn't count
        // as a gift.
        before = Wealth();
        // All pairs have to be more than 250 from the middle, as the closest one decides.
        bool isOpen = std::ranges::min(Rocks()) > 250;
        Run(0.1f);  // the finger is a moment late
        if (isOpen) Row();
    }
    ASSERT_TRUE(IsOver());
    Run(1);
    EXPECT_GE(Sum("mRescued"), 10);  // three at most are lost
    EXPECT_GT(Sum("mRewards"), 0);
    EXPECT_EQ(Wealth() - before, Sum("mRewards"));
    SailOn();
}

TEST_F(RescueTest, WithoutLivesItIsOver) {
    // Rows just when the near pair is under 230 from the middle, to lose the boats.
    for (float time = 0; time < 40 && !IsOver(); time += 0.2f)
        if (Rocks()[2] < 230)
            Row();
        else
            Run(0.1f);
    ASSERT_TRUE(IsOver());
    EXPECT_NE(TimeLeft(), "00:00");
    SailOn();
}

TEST_F(RescueTest, TheStraitWaitsForAnAnswer) {
    Run(1);
    Row();
    Run(0.3f);
    Engine::Instance().BackKeyUp();
    Run(0.2f);
    auto rocks = Rocks();
    auto time = TimeLeft();
    Run(2);
    EXPECT_EQ(Rocks(), rocks);
    EXPECT_EQ(TimeLeft(), time);
    Press("PopComponent/cancel");
    Run(2);
    EXPECT_NE(Rocks(), rocks);
    EXPECT_NE(TimeLeft(), time);
    PressTwice("JiuYuanXiaoChuan/back");
    Run(0.5f);
    Press("PopComponent/ok");
    Run(2);
    ASSERT_TRUE(IsOver());
    SailOn();
}

}  // namespace
