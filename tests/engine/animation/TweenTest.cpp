/*
 * Plays tweens on one object and reads its position, scale, turn or alpha at chosen moments. A
 * tween runs from the moment it is made and moves on with the engine's steps, so a test makes it,
 * lets time pass with Run and compares. Calls made along the way leave their mark in notes, which
 * shows their order and number. Sequences, loops, early ends and destroyed targets are checked in
 * this way. The tests at the end look at the easing functions alone, without an engine.
 */
#include "engine/animation/Tween.h"

#include "EngineTest.h"
#include "engine/controls/Image.h"
#include "engine/draw/Sprite.h"

using namespace engine;

namespace {

struct TweenTest : EngineTest {
    // In steps of a sixteenth, which add up exactly.
    static void Run(float seconds) {
        for (; seconds > 0; seconds -= 0.0625f) Engine::Instance().Step(0.0625f);
    }
    Action<> Note(std::string text) {
        // The text is copied into the action, since the call comes long after this method has
        // returned. The fixture is captured by pointer and has to outlive the tween.
        return Always([this, text] { notes += text; });
    }

    Object* thing = Object::Make("thing");
    std::string notes;
};

TEST_F(TweenTest, ChangesEachKindOfValueFromWhatItIsToWhatIsAsked) {
    Object* parent = Object::Make("parent");
    parent->SetPosition({100, 0});
    thing->SetParent(parent);
    thing->SetPosition({10, 20, 5});
    auto* image = thing->Add<Image>();
    auto* sprite = Object::Make("sprite")->Add<Sprite>();
    Ref<Image> ref = image;

    struct Case {
        const char* what;
        Tween tween;
        std::function<float()> value;
        float half, end;
    };
    auto x = [&] { return thing->Position().x; };
    auto y = [&] { return thing->Position().y; };
    // Functions, so that each tween is made when its turn comes and starts from where the one
    // before has left the object. For this reason the order of the cases matters: "x alone" finds
    // y at 40 from the first case, and the world position 130 is 30 beside the parent at 100, half
    // way from 10 being 20.
    std::vector<std::function<Case()>> cases = {
        [&] { return Case{"move", Tween::Move(thing, {20, 40, 5}, 1), y, 30, 40}; },
        [&] { return Case{"x", Tween::MoveX(ref, 0, 1), x, 10, 0}; },
        [&] { return Case{"x alone", Tween::MoveX(image, 10, 1), y, 40, 40}; },
        [&] { return Case{"world", Tween::MoveWorld(thing, {130, 0, 0}, 1), x, 20, 30}; },
        [&] { return Case{"world y", Tween::MoveWorldY(thing, 8, 1), y, 4, 8}; },
        [&] { return Case{"scale", Tween::Scale(thing, 3, 1), [&] { return thing->Scale().y; }, 2, 3}; },
        [&] { return Case{"scale x", Tween::ScaleX(thing, 1, 1), [&] { return thing->Scale().x; }, 2, 1}; },
        [&] { return Case{"group", Tween::Fade(thing, 0, 1), [&] { return image->alpha; }, 0.5f, 0}; },
        [&] { return Case{"colour", Tween::FadeColour(thing, 0, 1), [&] { return float(image->colour.a); }, 128, 0}; },
        [&] { return Case{"sprite", Tween::Fade(sprite, 0, 1), [&] { return sprite->object->shade.alpha; }, 0.5f, 0}; },
        [&] { return Case{"fill", Tween::Fill(image, 0, 1), [&] { return image->fillAmount; }, 0.5f, 0}; },
    };
    for (auto& make : cases) {
        Case one = make();
        SCOPED_TRACE(one.what);
        one.tween.SetEase(Ease::Linear);
        Run(0.5f);
        EXPECT_FLOAT_EQ(one.value(), one.half);
        EXPECT_TRUE(one.tween.IsRunning());
        Run(0.5f);
        EXPECT_FLOAT_EQ(one.value(), one.end);
        EXPECT_FALSE(one.tween.IsRunning());
    }
}

TEST_F(TweenTest, TurnsTheShorterWayButWholeRoundsInFull) {
    // From 350 to 10 the shorter way is 20 degrees through 0. From 0 to 360 nothing would change
    // that way, so the round is made in full and is at 180 after half the time. Exactly half a
    // round goes the way its sign says: -90 is the same as 270.
    struct {
        float from, to, half;
    } cases[] = {{350, 10, 0}, {10, 350, 0}, {0, 90, 45}, {0, -180, 270}, {0, 360, 180}, {90, 720, 45}};
    for (auto& one : cases) {
        SCOPED_TRACE(testing::Message() << one.from << " to " << one.to);
        thing->SetTurn(one.from);
        Tween::Turn(thing, one.to, 1).SetEase(Ease::Linear);
        Run(0.5f);
        // The remainder is nearest to 0 and ignores whole rounds, so 360 and 0 count as equal.
        EXPECT_NEAR(std::remainder(thing->Angles().z - one.half, 360.f), 0, 1e-3);
        Run(0.5f);
        EXPECT_NEAR(std::remainder(thing->Angles().z - one.to, 360.f), 0, 1e-3);
    }
}

TEST_F(TweenTest, LoopsRestartTurnBackOrGoOn) {
    // After the delay of 1 the later value is read 1.25 seconds on, a quarter into the second
    // round: 2.5 from the start again, 10 - 2.5 = 7.5 on the way back, or 10 + 2.5 = 12.5 further
    // on. The third round ends at 10, at 10 again, and at 30.
    struct {
        Tween::Loop loop;
        float later, end;
    } cases[] = {{Tween::Restart, 2.5f, 10}, {Tween::Yoyo, 7.5f, 10}, {Tween::Incremental, 12.5f, 30}};
    for (auto& one : cases) {
        thing->SetPosition({0, 0});
        Tween::MoveX(thing, 10, 1).SetEase(Ease::Linear).SetLoops(3, one.loop).SetDelay(1);
        Run(1);
        EXPECT_EQ(thing->Position().x, 0);
        Run(1.25f);
        EXPECT_FLOAT_EQ(thing->Position().x, one.later);
        Run(1.75f);
        EXPECT_FLOAT_EQ(thing->Position().x, one.end);
    }
    auto endless = Tween::TurnBy(thing, 90, 1).SetEase(Ease::Linear).SetLoops(-1, Tween::Incremental);
    // 101 rounds of 90 degrees are 9090, which is 25 full turns and 90.
    Run(101);
    EXPECT_TRUE(endless.IsRunning());
    EXPECT_NEAR(thing->Angles().z, 90, 0.1);
    // An endless tween has no last round, so it completes the one it is in and arrives 90 degrees
    // further.
    endless.Complete();
    EXPECT_NEAR(thing->Angles().z, 180, 0.1);
}

TEST_F(TweenTest, MovesThroughPlacesAtOneSpeed) {
    // The way is 1 + 3 = 4 long and takes 4 seconds. After two of them 1 is used up to the right
    // and 1 upwards. With equal time for each place it would be elsewhere.
    Tween::MoveAlong(thing, {{1, 0}, {1, 3}}, 4);
    Run(2);
    EXPECT_EQ(thing->WorldPosition(), Vec3(1, 1));
    Run(2);
    EXPECT_EQ(thing->WorldPosition(), Vec3(1, 3));
}

TEST_F(TweenTest, ASequencePlaysItsPartsInTime) {
    auto inner = Tween::Sequence().Call(Note("b")).Append(Tween::MoveX(thing, 20, 1).SetEase(Ease::Linear));
    // In the sequence's own time x moves from 0 to 1 and y beside it from 0 to 2. The interval
    // lasts until 3, because it follows the longer of the two, and the inner sequence runs from 3
    // to 4. At double speed the whole takes 2 seconds, so the steps below look at 0.5, 2, 3.5 and
    // 4.
    auto sequence = Tween::Sequence()
                        .Append(Tween::MoveX(thing, 10, 1).SetEase(Ease::Linear).OnComplete(Note("a")))
                        .Join(Tween::MoveY(thing, 4, 2).SetEase(Ease::Linear))
                        .Interval(1)
                        .Append(inner)
                        .Insert(0.5f, Tween::Scale(thing, 5, 0))
                        .Call(Note("c"))
                        .OnComplete(Note("d"))
                        .SetTimeScale(2);
    Run(0.25f);
    EXPECT_EQ(thing->Position(), Vec3(5, 1));
    EXPECT_EQ(thing->Scale().x, 5);
    EXPECT_EQ(notes, "");
    Run(0.75f);
    EXPECT_EQ(thing->Position(), Vec3(10, 4));
    EXPECT_EQ(notes, "a");
    Run(0.75f);
    EXPECT_EQ(thing->Position(), Vec3(15, 4));  // from where it was when this part began
    EXPECT_EQ(notes, "ab");
    EXPECT_TRUE(sequence.IsRunning());
    Run(0.25f);
    EXPECT_EQ(notes, "abcd");
    EXPECT_FALSE(sequence.IsRunning());
}

TEST_F(TweenTest, ASequenceLoopsWithItsCalls) {
    // Each round moves to 10 and then to 20 in half a second each, and is looked at in the middle
    // of the first move. Restart begins at 0 again and is at 5. Yoyo comes back from 20 and is at
    // 15, and this round makes no calls. Incremental begins where the round before ended, so from
    // 20 to 10 it is at 15 as well.
    struct {
        Tween::Loop loop;
        float later;  // a quarter into the second round
        const char* notes;
    } cases[] = {{Tween::Restart, 5, "aeaeae"}, {Tween::Yoyo, 15, "aeae"}, {Tween::Incremental, 15, "aeaeae"}};
    for (auto& one : cases) {
        notes.clear();
        thing->SetPosition({0, 0});
        Tween::Sequence()
            .Call(Note("a"))
            .Append(Tween::MoveX(thing, 10, 0.5f).SetEase(Ease::Linear))
            .Append(Tween::MoveX(thing, 20, 0.5f).SetEase(Ease::Linear))
            .Call(Note("e"))
            .SetLoops(3, one.loop);
        Run(1.25f);
        EXPECT_FLOAT_EQ(thing->Position().x, one.later) << one.loop;
        Run(1.75f);
        EXPECT_FLOAT_EQ(thing->Position().x, 20) << one.loop;
        EXPECT_EQ(notes, one.notes) << one.loop;
    }
    // One long frame makes every call it passes.
    notes.clear();
    Tween::Sequence().Call(Note("a")).Interval(0.5f).Call(Note("e")).SetLoops(4);
    // Four rounds of 0.5 seconds fit into this single step, and their calls must neither be
    // skipped nor change their order.
    Engine::Instance().Step(5);
    EXPECT_EQ(notes, "aeaeaeae");
}

TEST_F(TweenTest, KilledItStopsCompletedItArrives) {
    // Clears the notes and sets the object back, so both parts of the test begin alike.
    auto make = [&] {
        notes.clear();
        thing->SetPosition({0, 0});
        return Tween::Sequence()
            .Append(Tween::MoveX(thing, 8, 1).SetEase(Ease::Linear))
            .Call(Note("call "))
            .OnComplete(Note("completed "))
            .OnEnd(Note("ended"));
    };
    // Killing leaves the object half way at 4 and makes the call for the end, but not the one for
    // completion. Completing afterwards must change nothing.
    auto killed = make();
    Run(0.5f);
    killed.Kill();
    killed.Complete();
    Run(1);
    EXPECT_EQ(thing->Position().x, 4);
    EXPECT_EQ(notes, "ended");

    // Completing moves to the goal at once and makes up for the calls still ahead, then reports
    // completion and the end. Killing afterwards adds no second end.
    auto completed = make();
    completed.Complete();
    EXPECT_EQ(thing->Position().x, 8);
    completed.Kill();
    Run(1);
    EXPECT_EQ(notes, "call completed ended");
}

TEST_F(TweenTest, KillAllLeavesSequencesThatOnlyContainTheTarget) {
    auto alone = Tween::MoveY(thing, 1, 1);
    auto other = Tween::MoveY(Object::Make("other"), 1, 1);
    // Its part moves the object, but the sequence itself has not been given it as target. It
    // therefore survives and brings x to 1.
    Tween::Sequence().Append(Tween::MoveX(thing, 1, 1));
    auto its = Tween::Sequence().Interval(1).SetTarget(thing);
    Tween::KillAll(thing);
    EXPECT_FALSE(alone.IsRunning());
    EXPECT_FALSE(its.IsRunning());
    EXPECT_TRUE(other.IsRunning());
    Run(1);
    EXPECT_EQ(thing->Position().x, 1);
}

TEST_F(TweenTest, EndsSilentlyWithItsTarget) {
    Object* survivor = Object::Make("survivor");
    auto move = Tween::MoveX(thing, 1, 1).OnComplete(Note("move"));
    // It has no target of its own. The action is tied to the object by On, and this is what ends
    // it.
    auto number = Tween::Between(0, 1, 1, On(thing, [this](float) { notes += "."; }));
    auto endless = Tween::Sequence().Append(Tween::MoveX(thing, 1, 1)).Interval(1).SetLoops(-1);
    // The survivor keeps this sequence going, whereas the endless one holds nothing but moves of
    // the destroyed object and ends with it.
    auto mixed = Tween::Sequence().Append(Tween::MoveX(thing, 1, 1)).Join(Tween::MoveX(survivor, 1, 1));
    Run(0.0625f);
    EXPECT_EQ(notes, ".");
    Destroy(thing);
    Run(0.125f);
    for (auto& tween : {move, number, endless}) EXPECT_FALSE(tween.IsRunning());
    EXPECT_TRUE(mixed.IsRunning());
    Run(1);
    EXPECT_EQ(survivor->Position().x, 1);
    EXPECT_EQ(notes, "..");  // the frame in which it was destroyed still had it
}

TEST_F(TweenTest, CallsMayEndAndMakeTweens) {
    // Declared ahead, because the calls hold them by reference and are made before the handles
    // have their value.
    Tween self, next;
    auto start = Always([&] {
        notes += "!";
        self.Kill();
        // Adds many tweens while the tweens are being stepped, so the step must cope with new ones
        // coming in. The last handle is kept to see that KillAll reaches them in the same step.
        for (int i = 0; i < 100; ++i) next = Tween::MoveX(thing, float(i), 1);
    });
    self = Tween::Sequence().Call(start).Call(Note("never")).OnEnd(Note("ended"));
    Tween completing;
    // Completing from within its own call must carry out the rest once and not a second time when
    // the step goes on.
    completing = Tween::Sequence()
                     .Call(Always([&] { completing.Complete(); }))
                     .Call(Note(" once"))
                     .Append(Tween::Sequence().Call(Always([&] { Tween::KillAll(thing); })));
    Run(0.0625f);
    EXPECT_EQ(notes, "!ended once");
    EXPECT_FALSE(next.IsRunning());

    // A call that fails is logged, and everything else goes on.
    ExpectError("oops");
    Tween::Sequence().Call(Always([] { throw std::runtime_error("oops"); })).Call(Note(" on"));
    Run(0.0625f);
    EXPECT_EQ(notes, "!ended once on");
}

TEST_F(TweenTest, ATaskCanWaitForTheEnd) {
    auto tween = Tween::MoveX(thing, 1, 0.5f);
    // The second tween is not kept in a variable; waiting for its end does not need the handle.
    // Being killed counts as an end too, so both tasks finish without arriving.
    auto finished = tween.Finished(), killed = Tween::MoveY(thing, 1, 0.5f).Finished();
    Tween::KillAll(thing);
    Run(0.125f);
    EXPECT_TRUE(finished.Done());
    EXPECT_TRUE(killed.Done());
    auto waits = Tween::MoveX(thing, 1, 0.5f).Finished();
    Run(0.5f);
    // The move has arrived by now, but the waiting task goes on one frame later.
    EXPECT_FALSE(waits.Done());
    Run(0.0625f);
    EXPECT_TRUE(waits.Done());
}

TEST(EaseTest, RunsFromStartToEnd) {
    // For example OutQuad at a quarter is 1 - 0.75² = 0.4375. The Back curves leave the range on
    // purpose: InBack goes below 0 first, and OutBack passes 1 before it settles.
    struct {
        Ease ease;
        float quarter, half;
    } cases[] = {{Ease::Linear, 0.25f, 0.5f},          {Ease::InSine, 0.07612f, 0.29289f},
                 {Ease::OutQuad, 0.4375f, 0.75f},      {Ease::InOutQuad, 0.125f, 0.5f},
                 {Ease::InCubic, 0.015625f, 0.125f},   {Ease::OutCirc, 0.66144f, 0.86603f},
                 {Ease::InBack, -0.06414f, -0.08770f}, {Ease::OutBack, 0.81741f, 1.08770f}};
    for (auto& one : cases) {
        EXPECT_NEAR(Eased(one.ease, 0.25f), one.quarter, 1e-4) << EnumName(one.ease);
        EXPECT_NEAR(Eased(one.ease, 0.5f), one.half, 1e-4) << EnumName(one.ease);
    }
    // Goes through the enum itself, so an ease that is added later is checked at both ends as
    // well.
    for (auto& entry : EnumEntries(Ease())) {
        EXPECT_NEAR(Eased(entry.value, 0), 0, 1e-6) << entry.name;
        EXPECT_NEAR(Eased(entry.value, 1), 1, 1e-6) << entry.name;
    }
}

TEST(EaseTest, ACurvePassesThroughItsPoints) {
    EaseCurve curve;
    // Points are written as time and value, parted by semicolons. A value may lie above 1.
    ASSERT_TRUE(ParseText("0 0;0.5 1.2;1 1", curve));
    EXPECT_FLOAT_EQ(curve.At(0), 0);
    EXPECT_FLOAT_EQ(curve.At(0.5f), 1.2f);
    EXPECT_FLOAT_EQ(curve.At(1), 1);
    // Just before and just after a point the values must nearly agree, so the pieces join without
    // a jump.
    EXPECT_NEAR(curve.At(0.5001f), curve.At(0.4999f), 1e-3);
    // Parsing into the same curve must replace its points: with the old ones still there the value
    // would not lie on the line.
    ASSERT_TRUE(ParseText("0 0;0.3 0.3;1 1", curve));
    EXPECT_NEAR(curve.At(0.7f), 0.7f, 1e-6);  // points on a line give the line
}

}  // namespace
