/*
 * Plays the gold mine by aiming: a test waits until the swinging line points at what it wants,
 * casts, and waits until the line is wound in again. Ahead works out from the positions on the
 * field what the line would meet, and Await asks for a new field when the wanted thing doesn't
 * turn up. Whether a catch was paid is read from the player's goods, whether it cost a hook from
 * the counter on the screen. Windows opened by a catch have to be accepted before the game goes
 * on.
 */
#include <cmath>

#include "GameTest.h"
#include "engine/contacts/Collider.h"
#include "engine/controls/Panel.h"
#include "engine/controls/Text.h"
#include "engine/input/Input.h"
#include "engine/object/Object.h"
#include "model/SailRouteInfo.h"
#include "model/UserModel.h"
#include "rules/SailRoute.h"

namespace {

// Plays by where the hook points and what lies there.
class GoldMineTest : public GameTest {
  protected:
    GoldMineTest() {
        EnterGame();
        SailTo(SailRouteEventType::HuangJinKuangGong);
        Run(2);
        Press("HuangJinKuangGongDialog/startGame");
        Run(1);
    }
    static Object& Pivot() { return *Game::Find("HuangJinKuangGongDialog/mHangerCtrl"); }
    static float Length() { return Pivot().Find("mLine")->AsPanel()->Size().y; }
    static int Hooks() { return std::stoi(Game::Find("HuangJinKuangGongDialog/mHangerCount")->Get<Text>()->GetText()); }
    // Chests are told from the other things by the size of their picture, so a change of these
    // sizes has to be made here too.
    static bool IsChest(const Object& thing) {
        Vec2 size = thing.AsPanel()->Size();
        return size == Vec2(124, 104) || size == Vec2(150, 130);
    }
    // What the line would meet first, and only if it is sure to.
    static Object* Ahead() {
        float turn = Pivot().Angles().z * float(M_PI) / 180;
        Vec3 from = Pivot().WorldPosition();
        Object* first = nullptr;
        float nearest = 2000;
        for (auto* collider : Game::Find("HuangJinKuangGongDialog/mGame")->GetAllBelow<Collider>()) {
            if (collider->object->name == "mHook") continue;
            Vec3 place = collider->object->WorldPosition();
            float x = place.x - from.x, y = place.y - from.y;
            // Turns the offset into the line's own directions: along is the distance down the
            // line, across the distance beside it. With the pivot at angle 0, something 30 to the
            // right and 500 below gives along 500 and across 30.
            float along = x * std::sin(turn) - y * std::cos(turn), across = x * std::cos(turn) + y * std::sin(turn);
            if (std::abs(across) > 130 || along > nearest) continue;
            // Within 40 a hit counts as sure, beyond 130 the thing is ignored. In between the line
            // might touch it, so the nearest such thing makes the answer null instead of a guess.
            first = std::abs(across) < 40 ? collider->object : nullptr;
            nearest = along;
        }
        return nearest < 2000 ? first : &Pivot();  // the pivot stands for clear water
    }
    // A finger comes down on the water and stays there for a moment.
    static void Cast() {
        Vec2 place = Input::PixelOf(*Game::Find("HuangJinKuangGongDialog/water"));
        Input::Instance().Press(0, place);
        // A second finger on the same spot must not disturb the cast.
        Input::Instance().Press(1, place);
        Run(0.1f);
        EXPECT_GT(Length(), 100);
        Input::Instance().Release(0, place);
        Input::Instance().Release(1, place);
    }
    // Looks at a new field when this one doesn't offer it.
    template <class F>
    void Await(F isSo) {
        for (int i = 0; i < 20 && !WaitFor(isSo, 8); ++i) {
            Press("HuangJinKuangGongDialog/refresh");
            Run(1);
        }
        ASSERT_TRUE(isSo());
    }
    // What has come up is shown, a new curio before anything else.
    void Accept() {
        if (IsShown("CollectionShowDialog")) Press("CollectionShowDialog/ok");
        Run(1);
        PressTwice("ShowRewardPropsDialog/ok");
        Run(1);
    }
    template <class F>
    static bool WaitFor(F isSo, float seconds = 20) {
        // Asks before each single frame, so a condition that holds only for a moment isn't stepped
        // over.
        for (float time = 0; time < seconds; time += 1 / 60.f) {
            if (isSo()) return true;
            EngineTest::Run(1 / 60.f);
        }
        return false;
    }
    // The line is exactly 100 long when wound in, and Cast expects more than that shortly after
    // the press.
    static bool IsHome() { return Length() == 100; }
    static size_t Curios() { return UserModel::Instance().mCollectInfos.size(); }
    // One sum for all a catch can bring here, so a test needn't know which of them it was.
    static int64_t Wealth() { return Owned("Gold") + Owned("Wood") + Owned("Diamond") + int64_t(Curios()); }
};

TEST_F(GoldMineTest, AChestOnTheHookIsWhatThePlayerAimedFor) {
    size_t before = Curios();
    // A cast may bring up no curio when something else gets in the way. Such tries must not cost
    // anything, as exactly one hook is missing at the end.
    for (int i = 0; i < 10 && Curios() == before; ++i) {
        Await([] { return Ahead() && IsChest(*Ahead()); });
        Cast();
        ASSERT_TRUE(WaitFor(IsHome));
        Run(1);
    }
    EXPECT_EQ(Curios(), before + 1);
    EXPECT_EQ(Hooks(), 4);
    ASSERT_TRUE(IsShown("ShowRewardPropsDialog"));
    // The angle is remembered to show that the line stops swinging while the reward is on the
    // screen and starts again after Accept.
    float turn = Pivot().Angles().z;
    Run(1);
    EXPECT_EQ(Pivot().Angles().z, turn);  // it waits until the player has seen it
    Accept();
    EXPECT_NE(Pivot().Angles().z, turn);
}

TEST_F(GoldMineTest, EveryCatchIsPaidAndWithoutHooksNobodyIsAsked) {
    while (Hooks() > 0) {
        int hooks = Hooks();
        int64_t before = Wealth();
        Await([] { return Ahead() && Ahead() != &Pivot(); });
        Cast();
        ASSERT_TRUE(WaitFor(IsHome));
        Run(1);
        if (Hooks() == hooks) continue;  // a fish was quicker
        EXPECT_EQ(Hooks(), hooks - 1);
        EXPECT_GT(Wealth(), before);
        Accept();
    }
    // Without hooks the press must leave the line wound in, and going back then closes the game
    // without a question.
    Press("HuangJinKuangGongDialog/shoot");
    Run(0.5f);
    EXPECT_TRUE(IsHome());
    PressTwice("HuangJinKuangGongDialog/back");
    Run(2);
    EXPECT_FALSE(IsShown("HuangJinKuangGongDialog"));
    EXPECT_FALSE(Route().isArrived);
}

TEST_F(GoldMineTest, WhatHangsOnTheHookIsPaidToWhoeverLeaves) {
    Await([] { return Ahead() && Ahead() != &Pivot(); });
    Cast();
    auto& hook = *Game::Find("HuangJinKuangGongDialog/mCatch");
    ASSERT_TRUE(WaitFor([&] { return !hook.Children().empty(); }));
    // Taken when the catch already hangs on the hook but isn't paid yet, so the rise at the end
    // comes from leaving.
    int64_t before = Wealth();
    Press("HuangJinKuangGongDialog/back");
    Run(0.5f);
    Press("PopComponent/ok");
    Run(2);
    EXPECT_FALSE(IsShown("HuangJinKuangGongDialog"));
    EXPECT_TRUE(IsShown("ShowRewardPropsDialog"));
    EXPECT_GT(Wealth(), before);
}

TEST_F(GoldMineTest, AMissCostsNothingAndWhoeverLeavesEarlyIsAsked) {
    Await([] { return Ahead() == &Pivot(); });
    Cast();
    float begun = Length();
    Run(0.2f);
    float way = Length() - begun;
    EngineTest::Run(0.2f, 1 / 30.f);  // as in a build that asks for fewer frames
    // Equal times must give about equal ways, whether the frames last 1/60 or 1/30 of a second.
    EXPECT_NEAR(Length() - begun, 2 * way, 21);
    Engine::Instance().BackKeyUp();  // in the middle of it
    Run(0.2f);
    float length = Length();
    Run(1);
    // The question stops the line in mid-cast; cancelling lets it finish and come home.
    EXPECT_EQ(Length(), length);
    Press("PopComponent/cancel");
    ASSERT_TRUE(WaitFor(IsHome));
    EXPECT_EQ(Hooks(), 5);
    EXPECT_FALSE(IsShown("ShowRewardPropsDialog"));
    Press("HuangJinKuangGongDialog/explain");
    Run(1);
    Press("MiniGameExplainDialog/Close");
    Run(1);
    PressTwice("HuangJinKuangGongDialog/back");
    Run(0.5f);
    // Hooks are left this time, so leaving has to be confirmed.
    Press("PopComponent/ok");
    Run(2);
    EXPECT_FALSE(IsShown("HuangJinKuangGongDialog"));
    EXPECT_FALSE(Route().isArrived);
}

}  // namespace
