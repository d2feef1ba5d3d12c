/*
 * Two fields on a canvas are tapped and typed into through Input, as a player would do it. A tap
 * decides which field gets the keyboard, and typed text then goes to that field until Enter, a tap
 * elsewhere or hiding it ends the writing. Tap and Type both run the engine for a moment, so their
 * effect can be checked right after.
 */
#include "engine/controls/InputField.h"

#include "engine/object/TemplateTest.h"

using namespace engine;

namespace {

class InputFieldTest : public TemplateTest {
  protected:
    InputFieldTest() {
        // The styles come first because the template below names the frame they define.
        SetFiles({{"styles.xml", R"(<Styles><Frame name="plain"/><Style name="hint"/></Styles>)"}});
        Object* canvas = Build(R"(<Canvas>
            <InputField name="name" frame="plain" size="400 80" at="0 200" limit="4" hint="Your name"/>
            <InputField name="note" frame="plain" size="400 80" at="0 -200"/>
        </Canvas>)");
        name = canvas->Find("name")->Get<InputField>();
        note = canvas->Find("note")->Get<InputField>();
        Run(0.1f);
    }
    static void Tap(Vec2 pixel) {
        Input::Instance().Press(1, pixel);
        Input::Instance().Release(1, pixel);
        Run(0.1f);
    }
    static void Type(const std::string& text) {
        Input::Instance().Type(text);
        Run(0.1f);
    }
    // Relies on the hint being the first child of the field.
    bool HintShows() const { return name->object->Children().front()->IsActive(); }

    Ref<InputField> name, note;
};

TEST_F(InputFieldTest, CountsAndTakesBackWholeCharacters) {
    // The cases build on one another, so their order matters. The limit counts characters, not
    // bytes: after "ab" two of the three typed next still fit, though they take five bytes.
    static constexpr struct {
        const char *typed, *text;
    } cases[] = {
        {"abcdef", "abcd"},       // four fit
        {"\b\b", "ab"},           //
        {"船é船", "ab船é"},       // of two and three bytes
        {"\b\b\bx", "ax"},        //
        {"\b\b\b\b", ""},         // more than there are
        {"🚢a", "🚢a"},           // of four
        {"\b\b船长\n?", "船长"},  // Enter ends it, what follows is lost
        {"more", "船长"},         //
    };
    // Pixels count downwards from the top: the field 200 above the centre at 960 is at 760, the
    // other at 1160.
    Tap({540, 760});
    EXPECT_TRUE(name->IsWriting());
    for (auto& one : cases) {
        Type(one.typed);
        EXPECT_EQ(name->GetText(), one.text) << one.typed;
        // The hint shows exactly while the text is empty, even if the field is being written in.
        EXPECT_EQ(HintShows(), *one.text == 0);
    }
    EXPECT_FALSE(name->IsWriting());
}

TEST_F(InputFieldTest, TheKeyboardIsWithTheFieldThatWasTappedLast) {
    std::string heard;
    note->changed.Add(Always([&](const std::string& text) { heard += text + ","; }));
    Type("nobody listens");
    Tap({540, 760});
    Type("a");
    Tap({540, 1160});
    EXPECT_FALSE(name->IsWriting());
    Type("b");
    Type("\b");
    Type("\b");  // changes nothing
    Tap({10, 10});
    EXPECT_FALSE(note->IsWriting());
    Type("c");
    EXPECT_EQ(name->GetText(), "a");
    // One report for "b" and one for the empty text after deleting it. The second backspace finds
    // nothing to delete and reports nothing.
    EXPECT_EQ(heard, "b,,");

    // What is hidden isn't written in.
    Tap({540, 1160});
    note->SetActive(false);
    EXPECT_FALSE(note->IsWriting());
}

}  // namespace
