/*
 * Checks that RisingTexts switches a text off when its time is up and shows the next one with the
 * same object, still the sea's single child.
 */
#include "core/RisingTexts.h"

#include "engine/object/TemplateTest.h"

namespace {

struct RisingTextsTest : TemplateTest {};

TEST_F(RisingTextsTest, TheSecondTakesTheFirstOnesObjectAndLooksAlike) {
    RisingTexts texts;
    auto look = Parse(R"(<Canvas inSea="true"><Panel/></Canvas>)");
    Object* sea = Object::Make("sea");
    Vec3 scale, inside;
    for (bool isFirst : {true, false}) {
        texts.Show({1, 2, 3}, "", look, 0.8f, sea);
        Run(0.3f);
        ASSERT_EQ(sea->Children().size(), 1u);
        Object& text = *sea->Children()[0];
        EXPECT_TRUE(text.IsActive());
        // The scales of the first round are the measure for the second; scaling a reused object
        // once more would show here.
        if (isFirst) scale = text.Scale(), inside = text.Children()[0]->Scale();
        EXPECT_EQ(text.Scale(), scale);
        EXPECT_EQ(text.Children()[0]->Scale(), inside);
        Run(1);
        EXPECT_FALSE(text.IsActive());
    }
}

}  // namespace
