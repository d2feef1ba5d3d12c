// The small widgets, by touch.

#include "TestPackage.h"
#include "core/MessageManager.h"
#include "core/PlayerPrefsEx.h"
#include "core/Routes.h"
#include "engine/controls/Image.h"
#include "engine/controls/ScrollView.h"
#include "engine/controls/Text.h"
#include "engine/object/Register.h"
#include "engine/object/TemplateTest.h"
#include "platform/PlatformHelper.h"
#include "ui/AnimatorHelper.h"
#include "ui/ButtonLongPress.h"
#include "ui/DialogManager.h"
#include "ui/FrameAnimationComponent.h"
#include "ui/IDragableScrollViewItem.h"
#include "ui/JoystickController.h"
#include "ui/NumberComponent.h"
#include "ui/Tabs.h"

namespace {

// Notes what it is told.
class WidgetsListener : public Component {
  public:
    void Note(std::string what) { text += what + " "; }
    void Stick(Vec2 where) { stick = where; }
    std::string text;
    // A joystick reports values from -1 to 1, so 9 means that nothing has been reported yet.
    Vec2 stick{9, 9};
    HANDLERS(Note, Stick)
};
COMPONENT(WidgetsListener)

class WidgetsTest : public TemplateTest {
  protected:
    // In the middle of a screen of 1080 x 1920; a unit is a pixel.
    void Show(const std::string& what) {
        // The listener is put around the content, so that handlers named in a template reach its
        // methods. Each call replaces canvas and diary but does not destroy the old canvas.
        canvas = Build("<Canvas><WidgetsListener>" + what + "</WidgetsListener></Canvas>");
        diary = canvas->GetBelow<WidgetsListener>();
        Run(0.05f);
    }
    // Each of these passes on one change of a finger and then steps one frame, so no two changes
    // fall into the same frame. Places are window pixels, with y going down.
    static void Down(Vec2 pixel, int finger = 1) { Input::Instance().Press(finger, pixel), Frame(); }
    static void Move(Vec2 pixel, int finger = 1) { Input::Instance().Move(finger, pixel), Frame(); }
    static void Up(Vec2 pixel, int finger = 1) { Input::Instance().Release(finger, pixel), Frame(); }
    static void Frame() { Engine::Instance().Step(1 / 60.f); }

    TestPackage package{{{"GameSetingsObjectAndroid.xml", "<GameSettings SYNC_LOAD_RES='true'/>"},
                         {"Dialog/WidgetsTestDialog.prefab", "<WidgetsTestDialog mHideLowerDialog='true'/>"},
                         {"figures/sign/rig.json", R"({"slots": [], "clips": {"wave": {"length": 1, "slots": {}}}})"}},
                        {"ui/plate", "ui/a", "ui/b", "ui/c", "ui/d"}};
    Ref<Object> canvas;
    Ref<WidgetsListener> diary;
};

TEST_F(WidgetsTest, ATapIsNoLongPress) {
    Show(
        "<ScrollView size='400 400'><Column>"
        "<ButtonLongPress frame='ui/plate' size='300 300' holdTime='0.5' onClick='Note(click)' onLongPress='Note(long)'"
        " onUpPress='Note(up)' onExitEvent='Note(exit)'/><Panel size='300 2000'/></Column></ScrollView>");
    constexpr Vec2 middle{540, 900};
    static const struct {
        // The hold time is 0.5 seconds, so 0.3 is a tap and 0.7 a long press. The release is told
        // as up after a long press and as click after a tap; dragging the finger away gives exit
        // and takes the click away.
        float held;
        Vec2 moved;
        const char* heard;
    } cases[] = {
        {0.3f, {}, "click "},        //
        {0.7f, {}, "long up "},      //
        {0.2f, {0, -200}, "exit "},  // it scrolls the list
        {0.2f, {600, 0}, "exit "},   // let go elsewhere
        {0.7f, {600, 0}, "long exit up "},
    };
    for (auto& one : cases) {
        diary->text.clear();
        Down(middle);
        Run(one.held);
        if (one.moved != Vec2()) Move(middle + one.moved);
        Up(middle + one.moved);
        Run(1);  // nothing comes later
        std::string heard = diary->text;
        EXPECT_EQ(heard, one.heard) << one.held << " " << one.moved.x << " " << one.moved.y;
        // The upward drag has scrolled the button away, so the list goes back to its top, and the
        // pointer leaves the button before the next case.
        canvas->GetBelow<ScrollView>()->SetNormalisedPosition({0, 1});
        Move({5, 5});
    }
}

TEST_F(WidgetsTest, TheJoystickStaysWithinItsRim) {
    static const struct {
        const char* attributes;
        // The background is 200 wide, so 100 pixels mean 1. A longer way is first cut to length 1,
        // so that {300, 400} gives 0.6 and 0.8, and the axis is dropped after that: {300, -400} on
        // axis 2 leaves 0.8, not 1.
        Vec2 moved, value;
    } cases[] = {
        {"", {50, 0}, {0.5f, 0}},
        {"", {0, -300}, {0, 1}},  // pixels go down
        {"", {300, 400}, {0.6f, -0.8f}},
        {"activatedAxis='1'", {0, -50}, {0, 0}},
        {"activatedAxis='1'", {30, -40}, {0.3f, 0}},
        {"activatedAxis='2'", {300, -400}, {0, 0.8f}},
        {"dynamic='false'", {50, 0}, {0.5f, 0}},
    };
    for (auto& one : cases) {
        SCOPED_TRACE(testing::Message() << one.attributes << " " << one.moved.x << " " << one.moved.y);
        Show(std::string("<JoystickController frame='ui/plate' size='600 600' OnValueChanged='Stick' ") +
             one.attributes +
             "><Panel bind='backGround' size='200 200'><Panel bind='handle' frame='ui/plate' size='80 80' at='0 0'/>"
             "<Panel name='arrow' components='DirectionArrow'/></Panel></JoystickController>");
        auto* joystick = canvas->GetBelow<JoystickController>();
        Object* arrow = canvas->Find("arrow");

        EXPECT_EQ(diary->stick, Vec2());
        // A dynamic joystick is touched 100 pixels right of and above the middle, a fixed one in
        // the middle, where it stands.
        Vec2 start = joystick->DynamicJoystick() ? Vec2{640, 860} : Vec2{540, 960};
        Down(start);
        EXPECT_TRUE(joystick->IsDraging());
        // A dynamic one has jumped there.
        Vec2 jumped = (start - Vec2{540, 960}) * Vec2{1, -1};
        // Positions go up where pixels go down, hence the turned sign: {640, 860} becomes {100,
        // 100}.
        EXPECT_EQ(Vec2(joystick->GetHandle()->Parent()->Position()), jumped);
        EXPECT_FALSE(arrow->IsActive());
        Move(start + one.moved, 2);  // another finger
        Move(start + one.moved);
        Frame();
        EXPECT_NEAR(diary->stick.x, one.value.x, 0.001f);
        EXPECT_NEAR(diary->stick.y, one.value.y, 0.001f);
        EXPECT_EQ(arrow->IsActive(), one.value != Vec2());
        Up(start + one.moved);
        Frame();
        EXPECT_EQ(diary->stick, Vec2());
        EXPECT_FALSE(joystick->IsDraging());
        EXPECT_FALSE(arrow->IsActive());
        EXPECT_EQ(Vec2(joystick->GetHandle()->Parent()->Position()), Vec2());
        // The next joystick lies in the same place, so the old one must be gone before it is
        // pressed.
        Destroy(canvas.get());
        Frame();
    }
}

TEST_F(WidgetsTest, AnItemLeavesItsListUpwardsAndScrollsItSideways) {
    // While it is dragged the item hangs below air, which fills the canvas, and no longer below
    // its slot in the list.
    Show(R"(<Panel id="air" anchor="all"/><ScrollView horizontal="true" vertical="false" size="600 200"><Row>
            <Panel name="slot" size="200 200"><IDragableScrollViewItem size="150 150" frame="ui/plate" DragParent="#air"/></Panel>
            <Panel size="2000 200"/></Row></ScrollView>)");
    Object* item = canvas->GetBelow<IDragableScrollViewItem>()->object;
    Object* slot = canvas->Find("slot");
    auto* list = canvas->GetBelow<ScrollView>();
    // This is the middle of the slot: the list is 600 wide around 540, so its first 200 pixels run
    // from 240 to 440.
    constexpr Vec2 start{340, 960};

    Down(start);
    // The first move decides. Mostly upwards it lifts the item out, which then follows the finger:
    // {700, 500} is 160 right of and 460 above the middle at {540, 960}.
    Move(start + Vec2{10, -60});
    Move({700, 500});
    EXPECT_EQ(item->Parent()->name, "air");
    EXPECT_EQ(Vec2(item->WorldPosition()), (Vec2{160, 460}));
    Up({700, 500});
    EXPECT_EQ(item->Parent(), slot);
    EXPECT_EQ(Vec2(item->Position()), Vec2());
    EXPECT_EQ(list->NormalisedPosition().x, 0);

    Down(start);
    // Mostly sideways the drag belongs to the list, and the long way down that follows does not
    // change that.
    Move(start + Vec2{-30, 20});
    Move(start + Vec2{-130, 300});
    EXPECT_EQ(item->Parent(), slot);
    EXPECT_GT(list->NormalisedPosition().x, 0.05f);
    Up(start + Vec2{-130, 300});
    float left = list->NormalisedPosition().x;
    Run(0.2f);
    EXPECT_GT(list->NormalisedPosition().x, left);  // and it glides on
}

TEST_F(WidgetsTest, NumbersCountToTheirGoalWithoutPassingIt) {
    Show("<Text components='NumberComponent'/>");
    auto* number = canvas->GetBelow<NumberComponent>();
    auto* text = canvas->GetBelow<Text>();
    auto shown = [&] {
        int value = -1;
        ParseText(text->GetText(), value);
        return value;
    };
    int last = 0;
    for (int goal : {2000, 500, -3}) {
        number->SetNumber(goal);
        int steps = 0;
        // The value in last runs on from goal to goal, so each count starts where the one before
        // ended. 900 frames are the limit for a count that does not arrive.
        for (int i = 0; i < 900 && last != goal; ++i, ++steps) {
            Frame();
            int now = shown();
            // The number may stand still for a frame, but not turn back or pass the goal.
            EXPECT_TRUE(goal > last ? now >= last && now <= goal : now <= last && now >= goal) << last << " " << now;
            last = now;
        }
        EXPECT_EQ(text->GetText(), std::to_string(goal));
        EXPECT_GT(steps, 10);
    }
    // A float can't tell this number from its neighbours.
    number->SetNumber(123456789);
    // One huge step must end exactly at the goal. The nearest float is 123456792, so the final
    // value can't come out of float arithmetic.
    Engine::Instance().Step(1e7f);
    EXPECT_EQ(text->GetText(), "123456789");
    number->ForceSetNumber(12);
    EXPECT_EQ(text->GetText(), "12");
}

TEST_F(WidgetsTest, PicturesFollowEachOtherInTime) {
    static const struct {
        const char* attributes;
        // By default a picture lasts 0.1 seconds, and a first step of 0.05 puts each look in the
        // middle of one. The fifth look, at 0.45, is past the four pictures: without a loop the
        // first one is back and stays.
        std::vector<float> steps;
        std::string shown;
    } cases[] = {
        {"loop='false'", {0.05f, 0.1f, 0.1f, 0.1f, 0.1f, 0.1f}, "abcdaa"},
        {"", {0.05f, 0.1f, 0.1f, 0.1f, 0.1f, 0.1f}, "abcdab"},
        {"timeSclae='2'", {0.025f, 0.05f, 0.05f}, "abc"},
        {"", {0.25f, 0.1f}, "cd"},              // a long frame skips some
        {"loop='false'", {0.95f, 0.1f}, "aa"},  // but not the end
        {"intervalTime='0'", {0.5f}, "a"},
    };
    for (auto& one : cases) {
        SCOPED_TRACE(one.attributes);
        auto* image = Build(std::string("<Image components='FrameAnimationComponent' defaultName='x' ") +
                            one.attributes + "><animations name='x' sprites='ui/a;ui/b;ui/c;ui/d'/></Image>")
                          ->Get<Image>();
        std::string shown;
        for (float step : one.steps) {
            Engine::Instance().Step(step);
            shown += image->GetPicture()->path[3];
        }
        EXPECT_EQ(shown, one.shown);
        auto* animation = image->object->Get<FrameAnimationComponent>();
        animation->Play("x", true);
        // Frames count from zero, so 2 is the third picture; it stays although a loop was running.
        animation->StopAndSetFrame(2);
        Run(1);
        EXPECT_EQ(image->GetPicture()->path, "ui/c");
    }
}

TEST_F(WidgetsTest, PanelsKeepClearOfANotch) {
    static constexpr struct {
        // atStart holds while the panel is built, later from then on. With mDelayCheck a notch
        // that turns up afterwards is noticed within 1.1 seconds; without it the panel keeps the
        // whole area. In the last case the notch is there throughout, and the margins are still 20
        // and 100, not twice that.
        bool atStart, later, delayCheck;
        Vec2 min, max;
    } cases[] = {{false, false, true, {}, {}},
                 {false, true, false, {}, {}},
                 {false, true, true, {0, 20}, {0, -100}},
                 {true, true, true, {0, 20}, {0, -100}}};
    for (auto& one : cases) {
        PlatformHelper::SetNotch(one.atStart);
        Show(std::string("<SafeAreaFitter name='fitted' anchor='all' mDelayCheck='") +
             (one.delayCheck ? "true" : "false") + "'/>");
        PlatformHelper::SetNotch(one.later);
        Run(1.1f);
        Panel& panel = *canvas->Find("fitted")->AsPanel();
        EXPECT_EQ(panel.OffsetMin(), one.min);
        EXPECT_EQ(panel.OffsetMax(), one.max);
        Destroy(canvas.get());
        Frame();
    }
}

TEST_F(WidgetsTest, WhatHasShakenIsBackInItsPlace) {
    Show("<Panel name='thing' components='ShakeComponent' at='30 40' shakeAmount='10' isVertical='false'/>");
    Object* thing = canvas->Find("thing");
    // The second round shows that a shake leaves no offset behind for the next.
    for (int shake = 0; shake < 2; ++shake) {
        MessageManager::Instance().EmitMessage(Constant::MSG_SHAKE_SCREEN);
        float farthest = 0;
        // 17 frames are about 0.28 seconds. isVertical is off, so y must stand still while x
        // strays by at most shakeAmount.
        for (int i = 0; i < 17; ++i) {
            Frame();
            Vec2 place = thing->Position();
            EXPECT_EQ(place.y, 40);
            farthest = std::max(farthest, std::abs(place.x - 30));
        }
        EXPECT_GT(farthest, 1);
        EXPECT_LE(farthest, 10);
        Run(0.1f);
        EXPECT_EQ(Vec2(thing->Position()), (Vec2{30, 40}));
    }
}

TEST_F(WidgetsTest, OneTabIsChosen) {
    TempFolder folder;
    PlayerPrefsEx::SetFolder(folder.path);
    Build("<AudioManager><AudioSource bind='mBgmAudioSource'/></AudioManager>");
    std::string tabs;
    // The same bind names in four panels give the controller four tabs, in this order.
    for (int i = 0; i < 4; ++i) tabs += "<Panel bind='mButtonBgs'><Image bind='mButtonTexts'/></Panel>";
    // Without a surface for the others only the chosen one has any.
    Show(
        "<TabWidgetController mSelectSprites='ui/plate' mTextNormalSprites='ui/a;ui/a;ui/a;ui/a'"
        " mTextSelectSprites='ui/b;ui/b;ui/b;ui/b'>" +
        tabs + "</TabWidgetController>");
    auto* control = canvas->GetBelow<TabWidgetController>();
    int chosen = -1;
    control->Init(Always([&](int index) { chosen = index; }));
    control->RefreshButton(2);
    EXPECT_EQ(chosen, 2);
    // Tabs 0 and 3 are turned off, and the choice of 2 stays.
    control->SetActiveTabs({1, 2});
    auto& shown = control->object->Children();
    for (size_t i = 0; i < 4; ++i) {
        EXPECT_EQ(shown[i]->AsPanel()->colour.a, i == 2 ? 255 : 0);
        EXPECT_EQ(shown[i]->GetBelow<Image>()->GetPicture()->path, i == 2 ? "ui/b" : "ui/a");
        EXPECT_EQ(shown[i]->IsActive(), i == 1 || i == 2);
    }
}

TEST_F(WidgetsTest, AClipTellsHowFarItIs) {
    auto* animator = Build("<Rig rig='figures/sign' components='AnimatorHelper'/>")->Get<AnimatorHelper>();
    std::string heard;
    // The callbacks run after the string passed in is gone, so what is copied; heard is shared by
    // them all.
    auto note = [&](const std::string& what) { return Always([&heard, what] { heard += what; }); };
    static constexpr struct {
        float seconds;
        const char* heard;
    } cases[] = {{0.4f, ""}, {0.2f, "half "}, {0.3f, "half "}, {0.2f, "half end "}};
    // The clip lasts 1 second, so half is told between 0.4 and 0.6 and the end between 0.9 and
    // 1.1, each once.
    animator->PlayProgress("wave", 0.5f, note("half "), note("end "));
    for (auto& one : cases) {
        Run(one.seconds);
        EXPECT_EQ(heard, one.heard);
    }
    // Paused it waits; replaced by another clip it never ends.
    heard.clear();
    animator->Play("wave", note("first "));
    animator->Pause();
    // This is twice the length of the clip, so an end that came despite the pause would be heard.
    Run(2);
    EXPECT_EQ(heard, "");
    animator->GoOnPlay();
    Run(0.5f);
    animator->Play("wave", note("second "));
    Run(2);
    EXPECT_EQ(heard, "second ");
}

class WidgetsTestDialog : public BaseDialog {};
// Makes the name known to templates; the prefab in the package above is built from it.
COMPONENT(WidgetsTestDialog)

TEST_F(WidgetsTest, WhatACoveringDialogHidesStaysForAMoment) {
    Build("<ResourceManager/>");
    Build(
        "<LoadingCricleComponent><Panel bind='rootNode' active='false'><Panel><Panel bind='cricle'/></Panel></Panel>"
        "</LoadingCricleComponent>");
    Show("<Object name='hidden' components='HideRender'/><DialogManager/>");
    constexpr char dialog[] = "Dialog/WidgetsTestDialog.prefab";
    auto& dialogs = DialogManager::Instance();
    float& alpha = canvas->Find("hidden")->shade.alpha;
    // Hiding sets in somewhere between 0.3 and 0.8 seconds after the dialog opens. A dialog closed
    // before that must not hide anything later either, which the second after closing checks.
    for (float open : {0.3f, 0.8f}) {
        dialogs.CreateDialog(dialog);
        Run(open);
        EXPECT_EQ(alpha, open < 0.5f ? 1 : 0);
        dialogs.DestroyDialog(dialog);
        Run(1);
        EXPECT_EQ(alpha, 1);
    }
}

}  // namespace
