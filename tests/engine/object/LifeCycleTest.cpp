/*
 * Follows components through their life, from created to destroyed, by letting a Diarist write
 * each callback into one shared diary that the tests compare as text. Make builds an object
 * outside the scene, Enter puts it in, Frame steps the engine once, and Diary takes out what was
 * written since. Through react a test can act in the middle of a callback: switch objects off,
 * destroy them, make new ones, throw or leave the game. Later tests use the same tools for
 * references, panels, input and places in the tree.
 */
#include <functional>

#include "EngineTest.h"
#include "engine/controls/Panel.h"
#include "engine/input/Input.h"
#include "engine/object/Register.h"

using namespace engine;

namespace {

// Writes down what happens to it, and does what the test wants in that moment.
class Diarist : public Component {
  public:
    // One text for all Diarists, so that the order between objects shows and not just the order
    // within each.
    static inline std::string diary;
    static inline std::function<void(Diarist&, const std::string& event)> react;
    static inline bool ticksToo;

    void Created() override { Note("created"); }
    void Enabled() override { Note("enabled"); }
    void Started() override { Note("started"); }
    void FrameTick() override {
        if (ticksToo) Note("tick");
    }
    void Disabled() override { Note("disabled"); }
    void Destroyed() override { Note("destroyed"); }

  private:
    // Writes before it reacts, so the entry stands even when the reaction throws.
    void Note(const std::string& event) {
        diary += object->name + " " + event + ", ";
        if (react) react(*this, event);
    }
};
COMPONENT(Diarist)

class LifeCycleTest : public EngineTest {
  protected:
    // These are statics and outlast a test, so each test starts by putting them back. An old
    // reaction would also hold references to locals that are gone.
    LifeCycleTest() {
        Diarist::diary.clear();
        Diarist::react = nullptr;
        Diarist::ticksToo = true;
    }
    static void Frame() { Engine::Instance().Step(1 / 60.f); }
    // The object stays outside the scene unless the parent is in it, which leaves the test to
    // choose when the callbacks begin.
    static Object* Make(const std::string& name, Object* parent = nullptr) {
        Object* object = Object::MakeDetached(name);
        object->Add<Diarist>();
        if (parent) object->SetParent(parent);
        return object;
    }
    static void Enter(Object* object) { object->SetParent(&Engine::Instance().Scene()); }
    // What was written since the last call.
    static std::string Diary() { return std::exchange(Diarist::diary, ""); }
};

TEST_F(LifeCycleTest, FollowsOneOrder) {
    Object* a = Make("a");
    Make("b", a);
    EXPECT_EQ(Diary(), "");
    Enter(a);
    // The whole tree is created before any of it is enabled, so Enabled may rely on components
    // further down.
    EXPECT_EQ(Diary(), "a created, b created, a enabled, b enabled, ");
    Frame();
    EXPECT_EQ(Diary(), "a started, b started, a tick, b tick, ");
    a->SetActive(false);
    Frame();
    EXPECT_EQ(Diary(), "a disabled, b disabled, ");
    a->SetActive(true);
    Frame();
    // Switching off and on again repeats neither created nor started.
    EXPECT_EQ(Diary(), "a enabled, b enabled, a tick, b tick, ");
    Destroy(a);
    EXPECT_EQ(Diary(), "");
    Frame();
    // Destroy only marks the object: both still get this frame's tick. Afterwards the parent has
    // both of its last callbacks before the child has any.
    EXPECT_EQ(Diary(), "a tick, b tick, a disabled, a destroyed, b disabled, b destroyed, ");
    Frame();
    EXPECT_EQ(Diary(), "");
}

TEST_F(LifeCycleTest, WhatIsMadeInactiveBeginsWhenItIsFirstShown) {
    Object* a = Make("a");
    Object* b = Make("b", a);
    b->SetActive(false);
    Enter(a);
    Frame();
    EXPECT_EQ(Diary(), "a created, a enabled, a started, a tick, ");
    Object* never = Make("never", b);
    a->SetActive(false);
    // Its parent is off by now, so b is active in itself but not yet shown, and nothing is
    // created.
    b->SetActive(true);
    Destroy(never);
    Frame();
    EXPECT_EQ(Diary(), "a disabled, ");  // what never was created isn't destroyed either
    a->SetActive(true);
    // What is new gets its created first, and only then is the tree enabled from the top down.
    EXPECT_EQ(Diary(), "b created, a enabled, b enabled, ");
}

TEST_F(LifeCycleTest, ObjectsMayChangeInTheirOwnCallbacks) {
    // Two frames are written down for each case. Switching off in created means that enabled never
    // comes, while destroying there still allows everything up to the end of the frame. Destroying
    // twice gives only one farewell.
    struct {
        const char* event;
        std::function<void(Diarist&)> act;
        const char* expected;  // of two frames
    } cases[] = {
        {"created", [](Diarist& self) { self.SetActive(false); }, "a created, "},
        {"enabled", [](Diarist& self) { self.SetActive(false); }, "a created, a enabled, a disabled, "},
        {"started", [](Diarist& self) { self.SetActive(false); }, "a created, a enabled, a started, a disabled, "},
        {"created", [](Diarist& self) { Destroy(self.object); },
         "a created, a enabled, a started, a tick, a disabled, a destroyed, "},
        {"tick", [](Diarist& self) { Destroy(&self), Destroy(&self); },
         "a created, a enabled, a started, a tick, a disabled, a destroyed, "},
        {"created",
         [](Diarist& self) {
             // Reactions are shared by all Diarists, so without the test for the name each new
             // object would make another, without end.
             if (self.object->name == "a") Enter(Make("new"));
         },
         "a created, new created, new enabled, a enabled, new started, a started, new tick, a tick, new tick, a "
         "tick, "},
        {"started",
         [](Diarist& self) {
             if (self.object->name == "a") Enter(Make("new"));
         },
         "a created, a enabled, a started, new created, new enabled, new started, a tick, new tick, a tick, new "
         "tick, "},
        {"tick",
         [](Diarist& self) {
             // The tick comes again in the second frame, and the check for children keeps it at
             // one new object. That one has its first tick in the second frame.
             if (self.object->Children().empty() && self.object->name == "a") Make("new", self.object);
         },
         "a created, a enabled, a started, a tick, new created, new enabled, new started, a tick, new tick, "},
    };
    for (bool addedAlive : {false, true})
        for (auto& [event, act, expected] : cases) {
            Diarist::react = [&, event = event, &act = act](Diarist& self, const std::string& now) {
                if (now == event) act(self);
            };
            // Components that come onto a living object go the same way.
            Object* a = Object::MakeDetached("a");
            if (addedAlive) Enter(a);
            a->Add<Diarist>();
            if (!addedAlive) Enter(a);
            Frame();
            Frame();
            EXPECT_EQ(Diary(), expected) << event << addedAlive;
            // Has to go before the cleaning up, or the case would act again during the last
            // callbacks. The frame then clears the scene, and the call to Diary throws away what
            // that wrote.
            Diarist::react = nullptr;
            for (auto* object : Engine::Instance().Scene().Children()) Destroy(object);
            Frame();
            Diary();
        }
}

TEST_F(LifeCycleTest, ADestroyedObjectCountsUntilTheEndOfTheFrame) {
    Object* parent = Object::Make("parent");
    Ref<Object> a = Object::Make("a", parent), below = Object::Make("below", a.get());
    Ref<Diarist> component = below->Add<Diarist>();
    Object::Make("b", parent);
    Destroy(a.get());
    EXPECT_TRUE(a && below && component);
    EXPECT_EQ(parent->Children().size(), 2u);
    bool sawItself = false;
    // During its own last callback the component and its object must still be reachable through
    // references.
    Diarist::react = [&](Diarist&, const std::string& event) { sawItself |= event == "destroyed" && component && a; };
    Frame();
    EXPECT_TRUE(sawItself);
    EXPECT_FALSE(a || below || component);
    EXPECT_EQ(parent->Children().size(), 1u);
    EXPECT_THROW(a->SetActive(true), NullReference);
}

TEST_F(LifeCycleTest, LastWordsMayDestroyMore) {
    Object* a = Make("a");
    Ref<Object> friendOfA = Object::Make("friend");
    Enter(a);
    Diarist::react = [&](Diarist&, const std::string& event) {
        if (event == "destroyed") Destroy(friendOfA.get());
    };
    // Only the component goes; the object stays, with no components left.
    Destroy(a->Get<Diarist>());
    Frame();
    // Destroyed from within a last callback, the friend is gone in the same frame and needn't wait
    // for the next.
    EXPECT_FALSE(friendOfA);
    EXPECT_EQ(a->Components().size(), 0u);
}

TEST_F(LifeCycleTest, AnObjectIsNoControlOnceItsPanelIsGone) {
    Object* outer = Object::Make("outer");
    auto* panel = outer->Add<Panel>();
    Object* inner = Object::Make("inner", outer);
    inner->Add<Panel>()->SetSize({100, 50});
    // The outer panel was given no size and takes that of the inner one. Once the inner panel is
    // gone, it falls back to zero.
    EXPECT_EQ(panel->Size(), Vec2(100, 50));
    Destroy(inner->AsPanel());
    Frame();
    EXPECT_EQ(inner->AsPanel(), nullptr);
    EXPECT_EQ(panel->Size(), Vec2());
}

TEST_F(LifeCycleTest, AFailureStaysWhereItIs) {
    Diarist::ticksToo = false;
    for (auto event : {"created", "enabled", "started", "disabled", "destroyed"}) {
        Diarist::react = [&](Diarist& self, const std::string& now) {
            // Only the parent fails, and the child must still get all five callbacks, whichever of
            // them threw.
            if (now == event && self.object->name == "bad") throw std::runtime_error(event);
        };
        ExpectError(event);
        Object* bad = Make("bad");
        Make("good", bad);
        Enter(bad);
        Frame();
        Destroy(bad);
        Frame();
        std::string diary = Diary();
        for (auto each : {"created", "enabled", "started", "disabled", "destroyed"})
            EXPECT_NE(diary.find("good " + std::string(each)), std::string::npos) << event << ": " << diary;
    }
}

TEST_F(LifeCycleTest, AFrameCallThatAlwaysFailsIsToldOnceASecond) {
    Diarist::react = [](Diarist& self, const std::string& event) {
        if (event == "tick") throw std::runtime_error("broken " + self.object->name);
    };
    Enter(Make("a"));
    Enter(Make("b"));
    // Failures are told at the start and after one and two seconds, which makes 3 in 2.5 seconds.
    // Each object has a count of its own, so a doesn't silence b.
    Run(2.5f);
    for (auto name : {"a", "b"}) {
        EXPECT_EQ(CountInLog(std::string("broken ") + name), 3);
        for (int i = 0; i < 3; ++i) ExpectError(std::string("broken ") + name);
    }
}

TEST_F(LifeCycleTest, NothingHappensAfterTheGameWasLeft) {
    Enter(Make("a"));
    Enter(Make("b"));
    Frame();
    Diary();
    // Quits during the tick of a, so b has no tick any more, although it is the same frame.
    Diarist::react = [](Diarist&, const std::string&) { Engine::Instance().Quit(); };
    Frame();
    EXPECT_EQ(Diary(), "a tick, ");

    bool isTouched = false;
    auto& input = Input::Instance();
    input.pressed.Add(Always([&] { isTouched = true; }));
    input.Press(0, {});
    Frame();
    EXPECT_FALSE(isTouched);
    input.Pause();
    Run(1);
    EXPECT_FALSE(input.IsPaused({})) << "who waits for a time would wait for ever";
}

TEST_F(LifeCycleTest, PlacesInTheTree) {
    Object* root = Object::Make("root");
    Object* deep = Object::Make("leaf", Object::Make("x", Object::Make("y", root)));
    Object* near = Object::Make("leaf", Object::Make("z", root));
    // The first leaf lies three levels down under y, the second two levels down under z, and the
    // nearer one wins although y was added first. A path may skip levels, as y/leaf skips x.
    EXPECT_EQ(root->Find("leaf"), near);
    EXPECT_EQ(root->Find("y/leaf"), deep);
    EXPECT_EQ(root->Find("z/x"), nullptr);
    // An object can't move below its own descendant, as the tree would become a ring.
    EXPECT_THROW(root->SetParent(deep), std::logic_error);

    Object* z = near->Parent();
    z->SetPosition({10, 20, 3});
    z->SetScale({2, 2, 1});
    z->SetTurn(90);
    deep->SetPosition({5, 6, 7});
    deep->SetTurn(-10);
    // With true the object keeps its place in the world, so its own values are worked out anew
    // against a parent that is moved, turned and scaled.
    deep->SetParent(z, true);
    EXPECT_NEAR(deep->WorldPosition().x, 5, 1e-4);
    EXPECT_NEAR(deep->WorldPosition().y, 6, 1e-4);
    EXPECT_NEAR(deep->WorldPosition().z, 7, 1e-4);
    // -10 degrees in the world less the parent's 90 is -100, told as 260. The scale of 1 is halved
    // to make up for the parent's 2.
    EXPECT_NEAR(deep->Angles().z, 260, 1e-3);
    EXPECT_NEAR(deep->Scale().x, 0.5f, 1e-4);
    EXPECT_EQ(deep->Index(), 1u);
    deep->SetIndex(0);
    EXPECT_EQ(z->Children(), (std::vector<Object*>{deep, near}));
    deep->SetLast();
    EXPECT_EQ(z->Children(), (std::vector<Object*>{near, deep}));
}

}  // namespace
