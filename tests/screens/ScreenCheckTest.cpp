/*
 * Builds small screens from markup and compares what FindFaults tells of them with what is
 * expected. A case without a fault demands that nothing at all is found, while the others only
 * demand that their words occur, whatever else is told. The language is shared by the whole
 * program, so the test sets it before the checks that depend on it.
 */
#include "ScreenCheck.h"

#include "WordFault.h"
#include "core/TextLanguage.h"
#include "engine/object/TemplateTest.h"

namespace {

class ScreenCheckTest : public TemplateTest {
  protected:
    // Everything wrong on a screen of 1080 x 1920.
    static std::string Faults(const std::string& what) {
        Object* canvas = Build("<Canvas>" + what + "</Canvas>");
        // Time has to pass before the look, so that the screen is laid out, and again after
        // Destroy, before the next one is built.
        Run(0.05f);
        std::string all;
        for (auto& fault : FindFaults(*canvas)) all += fault + "; ";
        Destroy(canvas);
        Run(0.05f);
        return all;
    }

    // The one picture that the cases use. A panel framed with it draws a surface that can hold or
    // hide something.
    TestPackage package{{}, {"ui/plate"}};
};

TEST_F(ScreenCheckTest, FindsWhatAPlayerWouldSee) {
    TextLanguage::Instance().language = TQ::Settings::LANGUAGE::EN;
    // Places count from the middle, so the right edge is at 540, and a button at 600 is out of
    // reach. The button of 30 passes although fingers land 48 from its middle, as nothing else
    // lies there to take the tap. The one of 60 loses them to the large button around it.
    const struct {
        const char *screen, *fault;
    } cases[] = {
        {"<Text text='Set sail' size='200 40'/>", ""},
        {"<Text text='Set sail for the far end of the sea' size='90 40'/>", "too large"},
        {"<Text text='Set sail' at='530 0'/>", "is cut"},
        {"<Panel size='200 200' clip='true'><Text text='Set sail' at='100 0'/></Panel>", "is cut"},
        {"<ScrollView size='200 200'><Column><Panel size='9 185'/><Text text='Set sail'/></Column></ScrollView>", ""},
        {"<Panel frame='ui/plate' size='60 40'><Text text='Set sail' at='0 0'/></Panel>", "leaves its box"},
        {"<Text text='one' at='0 0'/><Text text='two' at='9 9'/>", "lies over"},
        {"<Text text='one' at='0 0'/><Text text='two' at='0 40'/>", ""},
        {"<Text text='one' at='0 0'/><Panel frame='ui/plate' size='200 200'><Text text='two'/></Panel>", ""},
        {"<Text text='one' at='0 0'/><Panel frame='ui/plate' size='40 40' at='30 0'/>", "half under"},
        {"<Text text='Set sail for the far end of the sea' size='345 40'/>", "tiny"},
        {"<Image size='40 40'/>", "no picture"},
        {"<Button size='90 90' at='0 0'/><Panel frame='ui/plate' size='80 80' at='0 0'/>", "can't be tapped"},
        {"<Button size='90 90' at='0 0'/><Panel frame='ui/plate' size='80 80' at='0 0' touch='false'/>", ""},
        {"<Button size='90 90' at='600 0'/>", "out of reach"},
        {"<Button size='30 30' at='0 0'/>", ""},
        {"<Button size='400 400' at='0 0'/><Button size='60 60' at='150 0'/>", "hard to hit"},
        {"<Text text='One {0} left'/>", "has a gap"},
        {"<Text text='nan%'/>", "has a gap"},
        {"<Text text='HeroBadge'/>", "is a key"},
        {"<Text text='出航'/>", "another language"},
    };
    for (auto& one : cases) {
        std::string found = Faults(one.screen);
        if (*one.fault)
            EXPECT_NE(found.find(one.fault), found.npos) << one.screen << ": " << found;
        else
            EXPECT_EQ(found, "") << one.screen;
    }
    // Now it is the other way round: English words are foreign and Chinese ones aren't. The colour
    // tag and the short Lv.3 must not count as English.
    TextLanguage::Instance().language = TQ::Settings::LANGUAGE::TW;
    EXPECT_NE(WordFault("Set sail"), "");
    EXPECT_EQ(WordFault("<color=#ff0000>Lv.3</color> 出航"), "");
}

}  // namespace
