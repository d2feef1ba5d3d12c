// The style guide shows every control in every state, so it is also where a control that looks wrong is found.

#include "GameTest.h"
#include "core/Utils/Text.h"
#include "engine/controls/InputField.h"
#include "screens/ScreenCheck.h"

namespace {

using ControlsDemoTest = GameTest;

// Goes through five pages in two languages and searches each for faults in its texts.
TEST_F(ControlsDemoTest, NoTextIsCutOffCoveredOrUntranslated) {
    Start("ControlsDemo");
    Run(0.5f);
    for (auto [tongue, chinese] : {std::pair("EN", false), std::pair("TW", true)}) {
        Press(tongue);
        for (auto* page : {"tabs/0", "tabs/1", "tabs/2", "tabs/3", "tabs/4"}) {
            SCOPED_TRACE(testing::Message() << tongue << " " << page);
            Press(page);
            Run(0.5f);
            auto& demo = *Game::Find("ControlsDemo");
            auto texts = demo.GetAllBelow<Text>();
            // A page that failed to open would have few texts and could pass the checks below
            // unnoticed.
            EXPECT_GT(texts.size(), 12u);
            // In English no visible text may contain Chinese characters, and in the other language
            // at least one must. Texts on hidden parts do not count.
            EXPECT_EQ(
                std::ranges::any_of(
                    texts,
                    [](auto* text) { return text->object->IsActiveInTree() && Utils::HasChinese(text->GetText()); }),
                chinese);
            // The styles have English names.
            for (auto& fault : FindFaults(demo)) EXPECT_TRUE(fault.ends_with("another language")) << fault;
        }
    }
}

// Operates the controls as a player would and checks the texts that follow from it.
TEST_F(ControlsDemoTest, ItsControlsWork) {
    Start("ControlsDemo");
    Run(0.5f);
    Press("tabs/2");
    auto textOf = [](const std::string& path) { return Game::Find(path)->Get<Text>()->GetText(); };
    EXPECT_EQ(textOf("mValue"), "20");
    Press("mSlider");  // in its middle
    // The press moves the slider from 20 to its middle, which is 25 and reads as 50%.
    EXPECT_EQ(textOf("mValue"), "25");
    EXPECT_EQ(textOf("percentText"), "50%");
    Press("hold");
    EXPECT_TRUE(IsShown("hold/tapped"));
    Press("2000");
    // The number needs time before it shows its final value.
    Run(14);
    EXPECT_EQ(textOf("mNumber"), "2000");
    for (auto* overlay : {"toast", "wait", "cover"}) {
        Press(overlay);
        // Gives an overlay four seconds before the next press.
        Run(4);
    }
    Press("ask");
    Run(0.5f);
    Press("PopComponent/ok");
    Run(0.5f);
    Press("tabs/4");
    // No result is compared here: the widgets just have to be found, pressed and run for five
    // seconds.
    for (auto* widget : {"NextHero", "RunShake", "StartMove", "banner"}) Press(widget);
    Run(5);
}

}  // namespace
