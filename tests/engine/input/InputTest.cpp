/*
 * Plays fingers on trees built from XML and checks which objects they reach and what these are
 * told. Press(), Move() and Release() take effect with the next frame, so a test lets time pass
 * with Run() or Heard() before it looks. Listeners write what they are told into one shared
 * string, which shows the order across objects; the tests of buttons collect clicks instead.
 * Several tables depend on exact spans of time between taps, so a changed Run() can change what is
 * expected after it.
 */
#include "engine/input/Input.h"

#include "../object/TemplateTest.h"
#include "engine/animation/Tween.h"
#include "engine/controls/Button.h"
#include "engine/controls/Panel.h"
#include "engine/controls/ScrollView.h"
#include "engine/draw/Camera.h"
#include "engine/draw/View.h"
#include "engine/input/Reach.h"

using namespace engine;

namespace {

// Shared by all listeners, and emptied by the fixture and by each call of Heard().
std::string gHeard;

// Can stand as a tag in the XML, where it makes a panel that reports its events.
class Listener : public Component, public PointerTarget {
  public:
    // Where this is false, a drag that starts here goes to a parent that takes it, or to nobody.
    bool drags = false;
    FIELDS(drags)

    void PointerDown(const PointerEvent& event) override { Note("down", event); }
    void PointerUp(const PointerEvent& event) override { Note("up", event); }
    void PointerClick(const PointerEvent& event) override { Note("click", event); }
    void PointerEnter(const PointerEvent& event) override { Note("enter", event); }
    void PointerExit(const PointerEvent& event) override { Note("exit", event); }
    bool TakesDrags() const override { return drags; }
    void DragBegin(const PointerEvent& event) override { Note("begin", event); }
    void Drag(const PointerEvent& event) override { Note("drag", event); }
    void DragEnd(const PointerEvent& event) override { Note("end", event); }

  private:
    // Position and finger are left out, so the tests compare just who heard what, and in which
    // order.
    void Note(const char* what, const PointerEvent&) { gHeard += object->name + " " + what + ", "; }
};
COMPONENT(Listener)

// On a window of half the size: a canvas unit is half a pixel, and the canvas' middle is at (270, 480).
class InputTest : public TemplateTest {
  protected:
    InputTest() {
        // A panel without a style lets the finger through, as "unseen" shows in the first test, so
        // whatever is to be met gets this one.
        SetFiles({{"styles.xml", "<Styles><Frame name='plain'/><Style name='seen' frame='plain'/></Styles>"}});
        Engine::Instance().windowSize = {540, 960};
        gHeard.clear();
    }
    static std::string Heard() {
        // One frame delivers what was pressed, moved or released since the last one. Tests also
        // call this first to drop what building the tree caused.
        Engine::Instance().Step(1 / 60.f);
        return std::exchange(gHeard, "");
    }
    static std::string HitAt(Vec2 pixel) {
        Object* hit = Input::HitAt(pixel);
        return hit ? hit->name : "";
    }
    Input& input = Input::Instance();
};

TEST_F(InputTest, TheTopmostThatShowsIsHit) {
    Object* sea = Build(R"xml(
        <Object>
          <Object components="Camera"/>
          <Canvas name="far" inSea="true" z="5" size="400"><Panel name="farBoard" style="seen" anchor="all"/></Canvas>
          <Canvas name="near" inSea="true" size="200" at="0 1"><Panel name="nearBoard" style="seen" anchor="all"/></Canvas>
        </Object>)xml");
    Build("<Canvas order='2'><Panel name='above' style='seen' size='40' at='0 300'/></Canvas>");
    Object* canvas = Build(R"xml(
        <Canvas name="canvas">
          <Panel name="below" style="seen" size="200" at="-300 0"/>
          <Panel name="first" style="seen" size="200" at="-300 0">
            <Panel name="outside" style="seen" size="40" at="0 200"/>
            <Panel name="unseen" size="100"/>
            <Panel name="untouched" style="seen" size="100" touch="false"/>
          </Panel>
          <Panel name="clips" clip="true" size="100" at="300 0"><Panel name="inside" style="seen" size="400"/></Panel>
          <Panel name="turned" style="seen" size="200 20" at="0 300" turn="90" scale="2 1"/>
          <Panel name="hidden" active="false"><Panel style="seen" size="5000"/></Panel>
          <Panel name="popsUpLater" style="seen" size="200" scale="0"><Panel style="seen" size="100"/></Panel>
          <Panel name="fadesInLater" style="seen" size="200" alpha="0"><Panel style="seen" size="100"/></Panel>
        </Canvas>)xml");
    // "turned" is 400 long after scaling and stands upright around y 300, so it reaches from 100
    // to 500 and 10 to each side: 490 meets it, x 30 does not. "inside" is 400 wide but cut off by
    // its parent at x 350.
    struct {
        Vec2 at;  // in canvas units, y up
        const char* hit;
    } cases[] = {{{-300, 0}, "first"}, {{-201, 99}, "first"}, {{-190, 0}, "farBoard"}, {{-300, 200}, "outside"},
                 {{300, 0}, "inside"}, {{349, 49}, "inside"}, {{351, 0}, ""},          {{0, 300}, "above"},
                 {{0, 490}, "turned"}, {{30, 300}, ""},       {{0, 60}, "nearBoard"},  {{0, -100}, "farBoard"}};
    Run(0.02f);
    for (auto& [at, hit] : cases) EXPECT_EQ(HitAt({270 + at.x / 2, 480 - at.y / 2}), hit) << at.x << " " << at.y;
    EXPECT_EQ(Input::PixelOf(*canvas->Find("first")), Vec2(120, 480));
    EXPECT_EQ(HitAt(Input::PixelOf(*sea->Find("nearBoard"))), "nearBoard");

    // A cover blocks what is beneath, and only while it is there.
    Object* cover = Build("<Panel name='cover' style='seen' colour='#00000000' anchor='all'/>", canvas);
    // A clear colour still blocks, whereas alpha 0 on the panel lets the finger through, as
    // "fadesInLater" does above.
    EXPECT_EQ(HitAt({120, 480}), "cover");
    cover->SetActive(false);
    EXPECT_EQ(HitAt({120, 480}), "first");

    // A finger reaches no farther than the screen.
    Object* slides = canvas->Find("first");
    EXPECT_TRUE(IsReachable(*slides));
    // The middle is now at pixel -20. The right edge would still be on the screen, but that is not
    // enough to be reachable.
    slides->SetPosition({-580, 0});
    Run(0.02f);
    EXPECT_FALSE(IsReachable(*slides));
}

TEST_F(InputTest, PressesClicksAndDragsFindTheirTargets) {
    Build(R"xml(
        <Canvas>
          <Listener name="list" drags="true" style="seen" size="400">
            <Listener name="item" style="seen" size="100"><Panel name="icon" style="seen" size="50"/></Listener>
          </Listener>
          <Listener name="other" style="seen" size="100" at="400 0"/>
        </Canvas>)xml");
    // In pixels: "list" is a spot on the list beside the item, and "away" lies above everything.
    Vec2 item{270, 480}, list{350, 480}, other{470, 480}, away{270, 100};
    Heard();

    input.Press(1, item);
    input.Release(1, item);
    EXPECT_EQ(Heard(), "item enter, item down, item up, item click, ");
    // A finger trembles.
    input.Press(1, item);
    // These are about 7 pixels and still a click, while the 10 further down begin a drag.
    input.Move(1, item + Vec2{5, 5});
    input.Release(1, item);
    // No second "enter", because the pointer has stayed over the item since the last release.
    EXPECT_EQ(Heard(), "item down, item up, item click, ");
    // The drag belongs to the list; the item hears that its press is over.
    input.Press(1, item);
    input.Move(1, item + Vec2{0, 10});
    input.Move(1, item + Vec2{0, 11});
    input.Release(1, item);
    // The move that begins the drag is also told as a drag, so two moves give two of them.
    EXPECT_EQ(Heard(), "item down, item up, list begin, list drag, list drag, list end, ");
    // Nobody wants to be dragged: a release elsewhere is no click.
    input.Press(1, other);
    input.Move(1, away);
    input.Release(1, away);
    // The first exit belongs to the item, where the pointer was last. The pressed object hears the
    // release even when the finger has left it.
    EXPECT_EQ(Heard(), "item exit, other enter, other down, other exit, other up, ");
    input.Press(1, list);
    input.Move(1, other);
    input.Release(1, other);
    // Here the pressed object is also the dragged one, so its "up" waits until the drag has ended.
    EXPECT_EQ(Heard(), "list enter, list down, list exit, other enter, list begin, list drag, list end, list up, ");
}

TEST_F(InputTest, ASmallButtonIsAlsoMeantByAFingerBesideIt) {
    Object* canvas = Build(R"xml(
        <Canvas>
          <Button name="big" style="seen" size="200" at="400 500"/>
          <Button name="backdrop" style="seen" size="1080 200" at="0 0"/>
          <Button name="left" style="seen" size="50" at="-400 500"/>
          <Button name="right" style="seen" size="50" at="-320 500"/>
          <Button name="off" interactable="false" style="seen" size="50" at="-260 500"/>
          <Button name="bar" style="seen" size="300 50" at="0 300"/>
          <Button name="tall" style="seen" size="60 300" pivot="0.5 0" at="-200 150"/>
          <Button name="onBackdrop" style="seen" size="50" at="-300 0"/>
          <Button name="covered" style="seen" size="50" at="200 0"/>
          <Panel style="seen" size="300 200" at="300 0"><Button name="close" style="seen" size="50" at="100 0"/></Panel>
          <ScrollView name="list" size="400 300" at="0 -400">
            <Column gap="0">
              <Panel style="seen" size="400 300"><Button name="item" style="seen" size="50"/></Panel>
              <Panel style="seen" size="400 300"/>
            </Column>
          </ScrollView>
          <Button name="belowList" style="seen" size="50" at="0 -580"/>
        </Canvas>)xml");
    std::string clicked;
    for (auto* button : canvas->GetAllBelow<Button>())
        button->click = On(button, [&, button] { clicked += button->object->name; });
    Run(0.5f);  // until they have been seen
    // In each direction a button counts as at least 100 units, 50 from its middle: "left" takes a
    // tap 49 above its middle but not 51. The bar is 300 wide already and gains only in height, so
    // 20 beyond its right end is a miss.
    struct {
        Vec2 down;  // in canvas units, y up
        const char* clicked;
        Vec2 slips{};  // until it is let go
    } cases[] = {
        {{-400, 549}, "left"},
        {{-449, 451}, "left"},
        {{-400, 551}, ""},
        {{-362, 500}, "left"},           // between two the nearer one
        {{-362, 500}, "left", {4, 0}},   // and it stays that one when the finger trembles
        {{-290, 500}, "right"},          // what can't be used doesn't take it
        {{-260, 500}, ""},               // nor gives away its own
        {{-400, 500}, "left", {0, 49}},  // a release is judged alike
        {{-400, 549}, "left", {0, -49}},
        {{-400, 549}, "", {0, 35}},
        {{-400, 549}, "", {80, -49}},
        {{290, 500}, ""},  // a large one has to be met
        {{140, 340}, "bar"},
        {{148, 340}, "bar"},  // also while it gives way
        {{-155, 448}, "tall"},
        {{170, 300}, ""},
        {{-300, 50}, "backdrop"},
        {{200, 45}, ""},  // a window covers it
        {{400, 45}, "close"},
        {{0, -355}, "item"},
        {{0, -355}, "", {0, 90}},  // this drags the list
        {{0, -535}, "belowList"},
    };
    for (auto& [down, wanted, slips] : cases) {
        clicked.clear();
        // Offsets are halved and y turned round, so a slip of 90 units is 45 pixels upward, enough
        // to drag the list. The slip of 49 on "left" is longer than a tremble as well, but nothing
        // there takes drags, so it stays a click.
        Vec2 from{270 + down.x / 2, 480 - down.y / 2}, to{from.x + slips.x / 2, from.y - slips.y / 2};
        input.Press(1, from);
        Run(0.1f);
        input.Move(1, to);
        input.Release(1, to);
        Run(0.1f);
        EXPECT_EQ(clicked, wanted) << down.x << " " << down.y;
    }
    // From there, too, the list goes with the finger.
    input.Press(1, {270, 480 + 267});
    for (float y : {240.f, 200.f}) input.Move(1, {270, 480 + y});
    Run(0.02f);
    // The finger climbs 67 pixels, or 134 units, and the list has 300 to scroll, so it leaves its
    // start well behind.
    EXPECT_LT(canvas->GetBelow<ScrollView>()->NormalisedPosition().y, 0.9f);
}

TEST_F(InputTest, OneFingerIsEnoughWhenTheGameSaysSo) {
    Build(R"xml(
        <Canvas>
          <Listener name="a" style="seen" size="100" at="-200 0"/>
          <Listener name="b" style="seen" size="100" at="200 0"/>
        </Canvas>)xml");
    Vec2 a{170, 480}, b{370, 480};
    Heard();
    for (bool multiTouch : {true, false}) {
        input.multiTouch = multiTouch;
        input.Press(1, a);
        input.Press(2, b);
        EXPECT_EQ(input.Touches(), 0u);  // told with the next frame
        std::string heard = Heard();
        EXPECT_EQ(input.Touches(), multiTouch ? 2u : 1u);
        // The second finger is let go first, so its events have to be ignored while the first is
        // still down.
        input.Move(2, b + Vec2{1, 1});
        input.Release(2, b);
        input.Release(1, a);
        heard += Heard();
        // The space keeps the match to the name of the listener, as each note begins with the name
        // and a space.
        EXPECT_EQ(heard.find("b ") != std::string::npos, multiTouch) << heard;
        EXPECT_NE(heard.find("a click"), std::string::npos) << heard;
        // Before the next round a pointer moves to the corner, where no listener is, and the frame
        // drops what that causes.
        input.Move(0, {1, 1});
        Heard();
    }
}

TEST_F(InputTest, AfterAPauseOnlyTheSameQuickButtonTakesTaps) {
    Object* canvas = Build(R"xml(
        <Canvas>
          <Button name="pay" style="seen" size="100" at="-200 0"/>
          <Button name="raise" quick="true" style="seen" size="100" at="200 0"/>
        </Canvas>)xml");
    std::string heard;
    for (auto* button : canvas->GetAllBelow<Button>())
        button->click = On(button, [&, button] {
            heard += button->object->name + " ";
            // Each click starts a pause, so the taps after it show what gets through.
            input.Pause();
        });
    auto tap = [&](float x) {
        input.Press(1, {x, 480});
        input.Release(1, {x, 480});
        Run(0.1f);
    };
    Run(0.1f);
    tap(170);
    // "pay" is not quick, so its second tap is lost although it is in the same place.
    tap(170);
    tap(370);  // something new under the finger, quick or not
    Run(0.2f);
    // Half a second after "pay" the first of these is taken; the others follow within 0.1 seconds
    // and count because the button is quick.
    for (int i = 0; i < 3; ++i) tap(370);
    tap(170);
    EXPECT_EQ(heard, "pay raise raise raise ");

    // Whoever taps on in one place hasn't looked yet; who goes elsewhere has.
    Run(1);
    heard.clear();
    // The taps are 0.22 seconds apart. Each one starts the wait again, so only the first counts.
    for (int i = 0; i < 3; ++i) {
        tap(170);
        Run(0.12f);
    }
    Run(0.3f);
    // About 0.5 seconds without a tap are enough in the same place; the tap elsewhere below needs
    // just 0.32.
    tap(170);
    Run(0.22f);
    tap(370);
    EXPECT_EQ(heard, "pay pay raise ");

    // On a slow phone it counts from the picture that shows what has changed.
    Run(1);
    heard.clear();
    tap(170);
    Run(0.1f);
    // The wait starts again here. The next tap comes 0.4 seconds after the click but 0.2 after the
    // picture and is lost; the one after it, at 0.4, counts.
    input.Shown();
    Run(0.2f);
    tap(370);
    Run(0.1f);
    tap(370);
    EXPECT_EQ(heard, "pay raise ");
}

TEST_F(InputTest, AButtonThatComesUpUnderTheFingerRestsUntilItWasSeen) {
    Object* canvas = Build(R"xml(
        <Canvas>
          <Button name="next" style="seen" size="100"/>
          <Button name="buy" active="false" style="seen" size="100"/>
          <Button name="shoot" atOnce="true" active="false" style="seen" size="100"/>
        </Canvas>)xml");
    std::string heard;
    for (auto* button : canvas->GetAllBelow<Button>())
        button->click = On(button, [&, button] { heard = button->object->name; });
    auto tap = [&] {
        heard.clear();
        input.Press(1, {270, 480});
        input.Release(1, {270, 480});
        Run(0.02f);
        return heard;
    };
    struct {
        // "buy" and "shoot" lie exactly where "next" is, so a hurried second tap would meet them.
        const char* comes;
        // After a recent tap 0.3 seconds of being seen are too few and 0.5 enough. With the last
        // tap 1.8 seconds back, 0.1 will do, and a button with atOnce needs no time at all.
        float after, seen;  // seconds since the last tap there, and until the next one
        const char* heard;
    } cases[] = {{"buy", 0, 0.3f, ""},
                 {"buy", 0, 0.5f, "buy"},
                 {"buy", 0.9f, 0.3f, ""},
                 {"buy", 1.8f, 0.1f, "buy"},
                 {"shoot", 0, 0, "shoot"}};
    for (auto& [comes, after, seen, expected] : cases) {
        // Longer than the longest wait in the table, so the taps of one case don't reach into the
        // next.
        Run(2);
        EXPECT_EQ(tap(), "next");
        Run(after);
        canvas->Find(comes)->SetActive(true);
        Run(seen);
        EXPECT_EQ(tap(), expected) << comes << " after " << after << ", seen for " << seen;
        canvas->Find(comes)->SetActive(false);
    }
    // On a slow phone it counts from the picture that shows it.
    Run(2);
    input.Shown();
    tap();
    canvas->Find("buy")->SetActive(true);
    Run(0.25f);
    input.Shown();
    Run(0.3f);
    // It has been active for 0.55 seconds, which was enough above, but shown for just 0.3.
    EXPECT_EQ(tap(), "");
    canvas->Find("buy")->SetActive(false);
    // What is shown anew was there before.
    Run(2);
    tap();
    // Off and on again without a frame in between doesn't count as coming up, so the tap works at
    // once.
    for (bool isActive : {false, true}) canvas->Find("next")->SetActive(isActive);
    EXPECT_EQ(tap(), "next");
}

TEST_F(InputTest, ATargetMayVanishUnderTheFinger) {
    Object* canvas = Build("<Canvas><Listener name='a' style='seen' size='100'/></Canvas>");
    // Hiding comes first, because a destroyed object could not be used for a second round.
    for (bool destroyed : {false, true}) {
        Heard();
        input.Press(1, {270, 480});
        // The press has to be delivered before the target goes, or there would be nothing to break
        // off.
        Heard();
        destroyed ? Destroy(canvas->Find("a")) : canvas->Find("a")->SetActive(false);
        Heard();
        input.Move(1, {300, 480});
        input.Release(1, {270, 480});
        EXPECT_EQ(Heard().find("click"), std::string::npos);
        // The finger counts as lifted even though its target was not there to hear of it.
        EXPECT_FALSE(input.IsDown());
        if (!destroyed) canvas->Find("a")->SetActive(true);
    }
}

TEST_F(InputTest, AButtonGivesWayAndComesBackAsItWas) {
    Object* canvas = Build("<Canvas><Button name='b' style='seen' size='100' scale='2' colour='#808080'/></Canvas>");
    Button* button = canvas->GetBelow<Button>();
    int clicks = 0;
    button->click = On(button, [&] { ++clicks; });
    auto press = [&](bool release) {
        input.Press(1, {270, 480});
        Run(0.1f);
        if (release) input.Release(1, {270, 480});
        Run(0.05f);
    };
    // A window pixel is two canvas units, so twice the matrix entry gives the scale as written in
    // the XML.
    auto shownScale = [&] { return View::ToWindow(*button->object).a * 2; };
    auto expectAtRest = [&](const char* when) {
        Run(0.5f);
        // Compared exactly: the button has to return to the scale it had at rest, not close to it.
        EXPECT_EQ(shownScale(), 2) << when;
        EXPECT_EQ(button->object->AsPanel()->colour, (Colour{128, 128, 128})) << when;
    };
    Run(0.1f);
    press(false);
    EXPECT_LT(shownScale(), 2);
    EXPECT_LT(button->object->AsPanel()->colour.r, 128);
    input.Release(1, {270, 480});
    expectAtRest("pressed");
    press(true);
    // This press comes 0.05 seconds after the last release, while the button is on its way back.
    // That half-way scale must not be taken for the one at rest.
    press(true);
    expectAtRest("pressed again before it was back");
    EXPECT_EQ(clicks, 3);
    // The button ends at pixel 320. Once it shrinks the finger is beside it, and the release still
    // has to count.
    Vec2 edge{319, 480};
    input.Press(1, edge);
    Run(0.1f);
    input.Release(1, edge);
    Run(0.05f);
    EXPECT_EQ(clicks, 4);

    press(false);
    button->SetActive(false);
    Run(0.1f);
    // The release comes while the button is hidden: it adds no click, and the button must not stay
    // small when it is shown again.
    input.Release(1, {270, 480});
    Run(0.1f);
    button->SetActive(true);
    expectAtRest("hidden while pressed");
    button->interactable = false;
    press(true);
    expectAtRest("not to be pressed");
    EXPECT_EQ(clicks, 4);
}

TEST_F(InputTest, APressHoldsNoButtonBackOnItsWay) {
    Object* button = Build("<Canvas><Button name='b' style='seen' size='400'/></Canvas>")->Find("b");
    // Old movements are ended first, so two of them don't pull at the same position or scale.
    auto send = [&](float x, float scale) {
        Tween::KillAll(button);
        Tween::MoveX(button, x, 0.3f);
        Tween::Scale(button, scale, 0.3f);
    };
    button->Get<Button>()->click = On(button, [&] { send(-50, 3); });
    Vec2 middle{270, 480}, away{270, 10};
    // The movement takes 0.3 seconds and the press comes after 0.1, so 0.05 ends on the way and
    // 0.5 after the arrival.
    for (float held : {0.05f, 0.5f})  // let go on the way, or only there
        for (bool isClick : {false, true}) {
            button->SetScale(0.5f);
            send(50, 2);
            Run(0.1f);
            input.Press(1, middle);
            Run(held);
            // "away" is 470 pixels above the middle, beyond the button even at its largest, so
            // that release is no click.
            input.Release(1, isClick ? middle : away);
            Run(0.5f);
            Matrix toWindow = View::ToWindow(*button);
            // A click sends the button on to -50, which is pixel 270 - 25 = 245. Without one it
            // has to reach 50, pixel 295, as if it had not been pressed.
            EXPECT_EQ(toWindow * Vec2(), Vec2(isClick ? 245 : 295, 480)) << held;
            // Both the press and the movement change the scale, so this shows that the press has
            // left the movement's goal in place.
            EXPECT_EQ(toWindow.a * 2, isClick ? 3 : 2) << held;
        }
}

}  // namespace
