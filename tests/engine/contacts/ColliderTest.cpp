/*
 * Colliders are placed by hand and asked directly for touch and nearest points, or watched while
 * the engine steps. Reports of coming and going arrive during a step; Listen writes them into the
 * diary, and Frame runs one step and hands over what was written. A test can thus compare the
 * reports of a single frame with a short text.
 */
#include "engine/contacts/Collider.h"

#include "EngineTest.h"
#include "engine/Engine.h"
#include "engine/animation/Tween.h"
#include "engine/object/Object.h"

using namespace engine;

namespace {

class ColliderTest : public EngineTest {
  protected:
    static Collider* Make(const std::string& name, Vec2 at, Vec2 size, bool round = false, float turn = 0) {
        Object* object = Object::Make(name);
        object->SetPosition(at);
        object->SetTurn(turn);
        auto* collider = object->Add<Collider>();
        collider->size = size;
        collider->round = round;
        return collider;
    }
    void Listen(Collider& collider) {
        collider.entered.Add(On(&collider, [this](Collider* other) { diary += "+" + other->object->name + " "; }));
        collider.left.Add(On(&collider, [this](Collider* other) { diary += "-" + other->object->name + " "; }));
    }
    std::string Frame() {
        Engine::Instance().Step(1 / 60.f);
        // Taking the text out leaves the diary empty, so a report can't show up in two frames.
        return std::exchange(diary, "");
    }
    std::string diary;
};

TEST_F(ColliderTest, ShapesTouch) {
    // For a circle the width is the diameter. The turned box reaches 1.41 to each side: at 2.3 its
    // corner is at 0.89, inside the edge at 1. At (1.9, 1.9) its flat side faces the corner, 1.27
    // from its centre but only 1 deep, so they miss. The circles have radius 1 and are 1.13 and
    // 0.85 from the corner.
    struct Case {
        const char* what;
        Vec2 at, size;
        bool round;
        float turn;
        bool touches;
    };
    // Against a box that is 2 wide and high, in the origin.
    for (auto& [what, at, size, round, turn, touches] : std::initializer_list<Case>{
             {"box beside it", {2.1f, 0}, {2, 2}, false, 0, false},
             {"box that reaches in", {1.9f, 0}, {2, 2}, false, 0, true},
             {"box turned onto its corner", {2.3f, 0}, {2, 2}, false, 45, true},
             {"turned box past the corner", {1.9f, 1.9f}, {2, 2}, false, 45, false},
             {"circle past the corner", {1.8f, 1.8f}, {2, 0}, true, 0, false},
             {"circle at the corner", {1.6f, 1.6f}, {2, 0}, true, 0, true},
             {"circle inside", {0.1f, 0}, {0.2f, 0}, true, 0, true},
         }) {
        auto* box = Make("box", {}, {2, 2});
        auto* other = Make("other", at, size, round, turn);
        // Asked from both sides, since the answer must not depend on which shape is the one
        // asking.
        EXPECT_EQ(box->Touches(*other), touches) << what;
        EXPECT_EQ(other->Touches(*box), touches) << what;
        Destroy(box->object), Destroy(other->object);
    }
}

TEST_F(ColliderTest, GrowsWithItsObjectAndKnowsItsNearestPoint) {
    auto* box = Make("box", {1, 0}, {2, 2});
    box->object->SetScale(2);
    // Scale 2 makes the box 4 wide around x = 1, from -1 to 3. A point outside is pulled to the
    // edge, a point inside stays where it is.
    EXPECT_EQ(box->Nearest({5, 1}), Vec2(3, 1));
    EXPECT_EQ(box->Nearest({2, 1}), Vec2(2, 1));
    auto* circle = Make("circle", {0, 0}, {2, 0}, true);
    EXPECT_EQ(circle->Nearest({3, 0}), Vec2(1, 0));
}

TEST_F(ColliderTest, TellsWhoComesAndGoesOnce) {
    auto* hook = Make("hook", {}, {1, 1});
    auto* fish = Make("fish", {5, 0}, {1, 1});
    Listen(*hook);
    EXPECT_EQ(Frame(), "");
    fish->object->SetPosition({0.5f, 0});
    EXPECT_EQ(Frame(), "+fish ");
    EXPECT_EQ(Frame(), "");
    // Switching off counts as leaving, and so does destroying below, where the name of the fish
    // must still be readable in the report.
    fish->on = false;
    EXPECT_EQ(Frame(), "-fish ");
    fish->on = true;
    EXPECT_EQ(Frame(), "+fish ");
    Destroy(fish->object);
    EXPECT_EQ(Frame(), "-fish ");
}

TEST_F(ColliderTest, MayEndInItsOwnReport) {
    auto* bullet = Make("bullet", {}, {1, 1});
    Make("first", {}, {1, 1});
    Make("second", {}, {1, 1});
    bullet->entered.Add(On(bullet, [this, bullet](Collider* other) {
        diary += other->object->name;
        // The bullet lies on both others. Once it has ended itself in the first report, the second
        // must not come, and the search at the end finds the other two alone.
        bullet->on = false;
        Destroy(bullet->object);
    }));
    EXPECT_EQ(Frame(), "first");
    EXPECT_EQ(Frame(), "");
    EXPECT_EQ(Collider::InCircle({}, 1).size(), 2u);
}

TEST_F(ColliderTest, NothingMovesInWhatStandsStill) {
    auto* game = Object::Make("game");
    auto* fish = Make("fish", {5, 0}, {1, 1});
    fish->object->SetParent(game);
    auto* hook = Make("hook", {}, {1, 1});
    hook->object->SetParent(game);
    Listen(*hook);
    Tween::MoveX(fish, 0, 0.1f);
    Frame();
    game->SetStill(true);
    float place = fish->object->Position().x;
    // Ten frames are 0.17 seconds, more than the 0.1 the tween takes. Without the standstill the
    // fish would have reached the hook and been reported.
    for (int i = 0; i < 10; ++i) EXPECT_EQ(Frame(), "");
    EXPECT_EQ(fish->object->Position().x, place);
    EXPECT_TRUE(fish->object->IsActiveInTree());
    game->SetStill(false);
    for (int i = 0; i < 10; ++i) Frame();
    EXPECT_EQ(fish->object->Position().x, 0);
}

}  // namespace
