/*
 * Checks three helpers: fading out a tree of objects, waiting for a tween, and handing a pointer
 * event to the object below. The first test looks shortly before and shortly after the half second
 * that the fade and the tween take. The second lays two panels over each other and counts the
 * clicks that each receives.
 */
#include "ui/UnityHelper.h"

#include "EngineTest.h"
#include "engine/controls/Canvas.h"
#include "engine/controls/Image.h"
#include "engine/controls/Text.h"
#include "engine/object/Register.h"

namespace {

TEST_F(EngineTest, FadingOutCallsBackForEachFade) {
    Object* window = Object::Make("window");
    auto* back = window->Add<Image>();
    auto* label = Object::Make("label", window)->Add<Text>();
    auto* button = Object::Make("button", window)->Add<Image>();
    auto* icon = Object::Make("icon", button->object)->Add<Image>();
    int calls = 0;
    // The callback is called for each fade and not once for the whole window, so it has to bear
    // repeated calls: four controls give five.
    UnityHelper::SetObjectFadeOut(window, 0.5f, Always([&] { ++calls; }));
    auto faded = UnityHelper::WaitUntilTweenCompeletd(Tween::Scale(window, 2, 0.5f));
    Run(0.4f);
    EXPECT_EQ(calls, 0);
    EXPECT_FALSE(faded.Done());
    Run(0.2f);
    EXPECT_EQ(calls, 5);  // the button is asked to fade by itself and by its parent
    EXPECT_TRUE(faded.Done());
    for (Panel* control : std::initializer_list<Panel*>{back, label, button, icon}) EXPECT_EQ(control->colour.a, 0);
}

struct Clicked : Component, PointerTarget {
    void PointerClick(const PointerEvent&) override { ++clicks; }
    int clicks = 0;
};
COMPONENT(Clicked)

TEST_F(EngineTest, PassesAnEventToWhatLiesBeneath) {
    Object* canvas = Object::Make("canvas");
    canvas->Add<Canvas>();
    auto make = [&](const char* name) {
        Object* object = Object::Make(name, canvas);
        auto* panel = object->Add<Panel>();
        panel->SetSize({100, 100});
        panel->SetFrame(std::make_shared<Frame>());
        return object->Add<Clicked>();
    };
    // Both have the same size and place; upper is made later and lies on top, as the hit below
    // confirms.
    auto *lower = make("lower"), *upper = make("upper");
    PointerEvent event;
    event.position = Input::PixelOf(*upper->object);
    event.hit = Input::HitAt(event.position);
    ASSERT_EQ(event.hit, upper->object);
    UnityHelper::PassEvent(event, &PointerTarget::PointerClick);
    EXPECT_EQ(lower->clicks, 1);
    EXPECT_EQ(upper->clicks, 0);
    lower->object->SetActive(false);
    // With lower off nothing is left beneath, and the event does not come back to upper.
    UnityHelper::PassEvent(event, &PointerTarget::PointerClick);
    EXPECT_EQ(lower->clicks, 1);
    EXPECT_EQ(upper->clicks, 0);
}

}  // namespace
