/*
 * Drives a slider by calls and by finger and checks its value and what it reports. Each test
 * builds a canvas whose slider sits inside a listener, so the handler named in the changed
 * attribute is found there and writes down what it hears. Touches take effect when the engine
 * steps a frame.
 */
#include "engine/controls/Slider.h"

#include "TestPackage.h"
#include "engine/object/Register.h"
#include "engine/object/TemplateTest.h"

using namespace engine;

namespace {

class SliderListener : public Component {
  public:
    void Read(float value) { values.push_back(value); }
    void Count(int step) { steps += step; }
    std::vector<float> values;
    int steps = 0;
    HANDLERS(Read, Count)
};
COMPONENT(SliderListener)

class SliderTest : public TemplateTest {
  protected:
    // 660 x 60 in the middle of the screen: the knob goes from 240 to 840 pixels.
    Slider* Make(const std::string& attributes) {
        Object* canvas =
            Build("<Canvas><SliderListener><Slider size='660 60' " + attributes + "/></SliderListener></Canvas>");
        meter = canvas->GetBelow<SliderListener>();
        Run(0.1f);
        return canvas->GetBelow<Slider>();
    }
    static void Frame() { Engine::Instance().Step(1 / 60.f); }
    Ref<SliderListener> meter;
};

TEST_F(SliderTest, TheValueStaysInsideItsRange) {
    // The order of a template's attributes is no matter.
    Slider* slider = Make("value='30' max='50' changed='Read'");
    EXPECT_EQ(slider->Value(), 30);
    // A value is brought into the range before it is compared: 70 becomes 50, so the 50 after it
    // is silent. A narrower range pulls 20.25 down to 10 and reports it, while the 30 from the
    // template is not reported.
    slider->SetValue(70);
    slider->SetValue(50);  // no change
    slider->SetValue(-3);
    slider->SetValue(20.25f);
    slider->SetRange(0, 10);
    slider->SetRange(0, 0);  // nothing to choose from
    EXPECT_EQ(slider->Value(), 0);
    EXPECT_EQ(meter->values, (std::vector<float>{50, 0, 20.25f, 10, 0}));
}

TEST_F(SliderTest, AnEventMayHaveSeveralListenersAndAFixedArgument) {
    Slider* slider = Make("changed='Count(3)'");
    slider->changed.Add(On(meter.get(), [this](float value) { meter->Read(value * 2); }));
    slider->SetValue(0.5f);
    EXPECT_EQ(meter->steps, 3);
    EXPECT_EQ(meter->values, std::vector<float>(1, 1.f));
}

TEST_F(SliderTest, FollowsTheFingerUnlessItOnlyShows) {
    TestPackage package({}, {"ui/knob"});
    for (bool moves : {true, false}) {
        Slider* slider = Make(moves ? "max='10' knob='ui/knob'" : "max='10'");
        auto& input = Input::Instance();
        // The knob's way is 600 pixels long, so 540 gives (540 - 240) / 600 = 0.5, or 5 of 10, and
        // 720 gives 8. At 2000 the finger is past the end and the value stops at 10.
        input.Press(1, {540, 995});  // a little below the bar counts as well
        Frame();
        EXPECT_EQ(slider->Value(), moves ? 5 : 0);
        input.Move(1, {720, 1400});
        Frame();
        EXPECT_FLOAT_EQ(slider->Value(), moves ? 8 : 0);
        input.Move(1, {2000, 960});
        Frame();
        input.Release(1, {2000, 960});
        Frame();
        EXPECT_EQ(slider->Value(), moves ? 10 : 0);
        Destroy(slider->object->Parent()->Parent());
        Frame();
    }
}

}  // namespace
