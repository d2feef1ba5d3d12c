/*
 * Controls are built from short templates or by code, and the sizes and places they end up with
 * are compared with numbers worked out by hand. Places turns what lies in a parent into text
 * measured from its lower left corner, so that pivots don't blur the comparison. Much of the rest
 * is about when a layout is done again: which changes move children, and which leave alone what
 * code has placed. Results are often read right after a change, without a frame in between.
 */
#include "../object/TemplateTest.h"
#include "engine/controls/Canvas.h"
#include "engine/controls/Containers.h"
#include "engine/controls/Text.h"
#include "engine/object/Parse.h"

using namespace engine;

namespace {

class LayoutTest : public TemplateTest {
  protected:
    // The lower left corner and the size of each named child, seen from the lower left corner of the one around it.
    static std::string Places(Object* parent) {
        std::string text;
        Rect around = parent->AsPanel()->Area();
        for (auto* child : parent->Children()) {
            if (!child->IsActive()) continue;
            Rect area = child->AsPanel()->Area();
            // An area is given in the child's own coordinates, so Local takes its corner into
            // those of the parent before the parent's corner is taken off. This works whatever the
            // pivots are.
            Vec2 corner = child->Local() * Vec2{area.x, area.y} - Vec2{around.x, around.y};
            text += ToText(corner) + " " + ToText(area.Size()) + ", ";
        }
        return text;
    }
    static Vec2 SizeOf(Object* object, const char* name) { return object->Find(name)->AsPanel()->Size(); }
};

TEST_F(LayoutTest, ContainersPlaceTheirChildren) {
    // Padding goes left, top, right, bottom: 1 + 30 + 3 = 34 wide and 2 + 20 + 4 = 26 high. The
    // first child, 10 wide, is centred in the 30, at 1 + 10 = 11, and sits on the bottom padding
    // of 4. Rows run from the left and columns from the top, though places count from below. A
    // grid of 9 columns with two children is only two cells wide.
    struct {
        // Spare room is shared by grow: of 100, 40 are taken and 60 left, so grow 1 gets 20 and
        // grow 2 gets 40, giving 30 and 70. Without grow the children are centred, starting at 60
        // / 2 = 30. Along a stretched anchor the size is added to the parent's: -20 in 100 gives
        // 80. An own place counts from the parent's centre: 50 wide at x = 1 in a row of 10 begins
        // at 5 + 1 - 25 = -19.
        const char *text, *size, *places;
    } cases[] = {
        // As large as the content
        {"<Panel padding='1 2 3 4'><Panel size='10 20'/><Panel size='30 5'/></Panel>", "34 26",
         "11 4 10 20, 1 11.5 30 5, "},
        {"<Row gap='5'><Panel size='10 20'/><Panel size='30 10'/></Row>", "45 20", "0 0 10 20, 15 5 30 10, "},
        {"<Column gap='5'><Panel size='10 20'/><Panel size='30 10'/></Column>", "30 35", "10 15 10 20, 0 0 30 10, "},
        {"<Grid columns='2' gap='1 2'><Panel size='10'/><Panel size='20'/><Panel size='20'/></Grid>", "41 42",
         "5 27 10 10, 21 22 20 20, 0 0 20 20, "},
        {"<Grid columns='9' cell='30 40'><Panel size='10'/><Panel size='10'/></Grid>", "60 40",
         "10 15 10 10, 40 15 10 10, "},
        {"<Row/>", "0 0", ""},
        // Room that is left
        {"<Row size='100 20'><Panel size='10'/><Panel size='30 10'/></Row>", "100 20", "30 5 10 10, 40 5 30 10, "},
        {"<Row size='100 20' align='End'><Panel size='10'/><Panel size='30 10'/></Row>", "100 20",
         "60 5 10 10, 70 5 30 10, "},
        {"<Row size='100 20'><Panel size='10' grow='1'/><Panel size='30 10' grow='2' fill='Y'/></Row>", "100 20",
         "0 5 30 10, 30 0 70 20, "},
        {"<Column size='20 100' align='Start'><Panel size='10'/><Panel size='10' grow='1'/></Column>", "20 100",
         "0 90 10 10, 0 0 10 90, "},
        {"<Column size='20 100'><Panel size='10' fill='X'/></Column>", "20 100", "0 45 20 10, "},
        {"<Panel size='20 100'><Panel size='10' fill='Both'/></Panel>", "20 100", "0 0 20 100, "},
        // Anchors
        {"<Panel size='100'><Panel size='10' anchor='left top'/><Panel size='10' anchor='right' at='-5 5'/></Panel>",
         "100 100", "-5 95 10 10, 90 50 10 10, "},
        {"<Panel size='100'><Panel size='10' anchor='left top' pivot='0 1'/><Panel anchor='all'/></Panel>", "100 100",
         "0 90 10 10, 0 0 100 100, "},
        {"<Panel size='100'><Panel size='-20 30' anchor='wide bottom' pivot='0.5 0'/></Panel>", "100 100",
         "10 0 80 30, "},
        {"<Panel size='100' pivot='0 1'><Panel size='10'/><Panel size='10' anchor='top'/></Panel>", "100 100",
         "45 45 10 10, 45 95 10 10, "},
        // What doesn't show takes no room; what has a place of its own takes none either
        {"<Row gap='5'><Panel size='10'/><Panel size='50' active='false'/><Panel size='10'/></Row>", "25 10",
         "0 0 10 10, 15 0 10 10, "},
        {"<Row><Panel size='10'/><Panel size='50' at='1 2'/></Row>", "10 10", "0 0 10 10, -19 -18 50 50, "},
    };
    for (auto& [text, size, places] : cases) {
        Object* made = Build(text);
        EXPECT_EQ(ToText(made->AsPanel()->Size()), size) << text;
        EXPECT_EQ(Places(made), places) << text;
    }
}

TEST_F(LayoutTest, ANewTextMovesItsNeighbours) {
    // The row is once as large as its content and once of a fixed size. In the second case the row
    // itself doesn't change, yet the neighbour has to move.
    for (auto size : {"0", "500 50"}) {
        Object* made = Build("<Panel><Row align='Start' size='" + std::string(size) +
                             "'><Text text='a' name='text'/><Panel size='10' name='next'/></Row></Panel>");
        Text* text = made->GetBelow<Text>();
        auto gap = [&] {
            // From the right edge of the text to the left edge of the panel, which is 5 from its
            // centre. It is 0 as long as they touch.
            return made->Find("next")->Position().x - 5 - (text->object->Position().x + text->Size().x / 2);
        };
        float before = text->Size().x;
        EXPECT_NEAR(gap(), 0, 1e-3);
        text->SetText("a longer text");
        EXPECT_GT(text->Size().x, before * 2);
        EXPECT_NEAR(gap(), 0, 1e-3) << size;
        text->SetText("");
        // An empty text takes no width, so the neighbour moves up to where the text begins.
        EXPECT_EQ(text->Size().x, 0);
        EXPECT_NEAR(gap(), 0, 1e-3) << size;
    }
}

TEST_F(LayoutTest, AWrappedTextMakesTheRowsAroundItHigher) {
    Object* made = Build(R"xml(
        <Column size="300 0">
          <Row fill="X"><Panel size="100"/><Text grow="1" wrap="true" text="one two three four five six seven eight nine"/></Row>
          <Panel size="10" name="below"/>
        </Column>)xml");
    Vec2 text = made->GetBelow<Text>()->Size();
    // The row fills the 300 and the panel takes 100, which leaves 200. The height depends on this
    // width, so the width must be settled before the rows and the column can know how high they
    // are.
    EXPECT_NEAR(text.x, 200, 1e-3);
    EXPECT_GT(text.y, 100);
    EXPECT_FLOAT_EQ(made->AsPanel()->Size().y, text.y + 10);
}

TEST_F(LayoutTest, ALongTextStaysInItsRoom) {
    for (auto around : {"<Panel size='200 0'>", "<Column size='200 0'>", "<Grid cell='200 40'>"}) {
        // Makes the closing tag out of the opening one: the name stands between '<' and the first
        // space, so "<Panel size='200 0'>" gives "</Panel>".
        std::string end = "</" + std::string(around + 1, std::string(around).find(' ') - 1) + ">";
        Object* made = Build(around + std::string("<Text text='one two three four'/>") + end);
        EXPECT_FLOAT_EQ(made->GetBelow<Text>()->Size().x, 200) << around;
        // The letters are checked as well as the control, which could be 200 wide while its text
        // sticks out.
        EXPECT_LE(made->GetBelow<Text>()->Letters().width, 200) << around;
    }
    // Where it has a place of its own, its lines break at the width of what is around it.
    Text* free = Build("<Panel size='200'><Text wrap='true' at='0 0' text='one two three four five'/></Panel>")
                     ->GetBelow<Text>();
    EXPECT_LE(free->Size().x, 200);
    EXPECT_GT(free->Size().y, 60);
}

TEST_F(LayoutTest, APanelLeavesWhatCodeHasPutSomewhereThere) {
    Object* panel = Build("<Panel><Panel size='10'/><Panel size='10' pivot='0 0'/></Panel>");
    Object* moved = panel->Children()[0];
    moved->SetPosition({30, 40});
    Build("<Panel size='50'/>", panel);
    panel->AsPanel()->SetSize({80, 80});
    // The parent's centre is now at (40, 40). The moved child keeps (30, 40) from there, so its
    // centre is at (70, 80) and its corner at (65, 75). The others are centred, the one with its
    // pivot in the corner too.
    EXPECT_EQ(Places(panel), "65 75 10 10, 35 35 10 10, 15 15 50 50, ");
    moved->AsPanel()->SetSize({20, 20});
    // Its own new size must not send it back to the centre either.
    EXPECT_EQ(moved->Position(), Vec3(30, 40));
}

TEST_F(LayoutTest, WhatCodeHasMovedStaysUntilItsRowChanges) {
    Object* row = Build("<Row size='100 10'><Panel size='10'/><Panel size='10'/></Row>");
    Object *first = row->Children()[0], *second = row->Children()[1];
    first->SetPosition({3, 4});
    // Colour and alpha don't change the room a control takes, so neither they nor a passing frame
    // may lay out the row again.
    second->AsPanel()->colour = {};
    row->AsPanel()->alpha = 0.5f;
    Run(0.1f);
    EXPECT_EQ(first->Position(), Vec3(3, 4));
    // Two children of 10 around the centre of the row stand at -5 and 5.
    EXPECT_EQ(second->Position(), Vec3(5, 0));
    struct {
        const char* what;
        std::function<void()> change;
    } changes[] = {{"added", [&] { Build("<Panel size='10'/>", row); }},
                   {"hidden", [&] { second->SetActive(false); }},
                   {"shown", [&] { second->SetActive(true); }},
                   {"resized", [&] { second->AsPanel()->SetSize({20, 10}); }},
                   {"reordered", [&] { second->SetIndex(0); }},
                   {"room", [&] { row->AsPanel()->SetSize({200, 20}); }},
                   {"removed", [&] { Destroy(second), Run(0.02f); }}};
    for (auto& [what, change] : changes) {
        // Put out of place again each time, so that each change has to bring it back by itself.
        first->SetPosition({3, 4});
        change();
        // Just y is compared, since the right x differs from change to change while y is 0 in each
        // case.
        EXPECT_EQ(first->Position().y, 0) << what;
    }
}

TEST_F(LayoutTest, AChildFollowsItsAnchorFromWhereverItIs) {
    Object* made = Build(R"xml(
        <Panel size="100" pivot="0 0">
          <Panel name="corner" size="10" anchor="right top"/>
          <Panel name="flowing" size="10"/>
          <Panel name="wide" anchor="wide" size="-20 10"/>
        </Panel>)xml");
    Object* corner = made->Find("corner");
    // From its anchor at (100, 100) it goes to (93, 101). That distance of (-7, 1) is what must
    // last: when the anchor moves to (200, 300), the child has to be at (193, 301).
    corner->SetPosition(corner->Position() + Vec3(-7, 1));
    made->AsPanel()->SetSize({200, 300});
    EXPECT_EQ(corner->Position(), Vec3(193, 301));
    EXPECT_EQ(corner->AsPanel()->AnchoredPosition(), Vec2(-7, 1));
    EXPECT_EQ(Places(made), "188 296 10 10, 95 145 10 10, 10 145 180 10, ");

    Panel* wide = made->Find("wide")->AsPanel();
    // The edges seen from their anchors: 20 less than the parent's width leaves 10 on either side,
    // positive on the left and negative on the right.
    EXPECT_EQ(wide->OffsetMin().x, 10);
    EXPECT_EQ(wide->OffsetMax().x, -10);
    // Another pivot moves nothing, now or later.
    wide->SetPivot({0, 0});
    // The places of the children are measured from the parent's pivot, so they have to be shifted
    // along with it to stay where they are seen.
    made->AsPanel()->SetPivot({0.5f, 1});
    EXPECT_EQ(Places(made), "188 296 10 10, 95 145 10 10, 10 145 180 10, ");
    made->AsPanel()->SetSize({100, 100});
    EXPECT_EQ(Places(made), "88 96 10 10, 45 45 10 10, 10 45 80 10, ");
    // A change of its own doesn't move it either.
    made->Find("flowing")->AsPanel()->SetSize({20, 20});
    // It grows around its centre at (50, 50), from a corner at 45 to one at 40.
    EXPECT_EQ(Places(made), "88 96 10 10, 40 40 20 20, 10 45 80 10, ");
}

TEST_F(LayoutTest, ControlsThatCodeMakesAreLaidOutToo) {
    Object* row = Build("<Row><Panel size='10'/></Row>");
    Object* made = Object::Make("made", row);
    // An object without a panel takes no room in the row.
    EXPECT_EQ(row->AsPanel()->Size(), Vec2(10, 10));
    Object::Make("inner", made)->Add<Panel>()->SetSize({5, 5});
    // With the column, the object becomes a control, although its child was there before. It wraps
    // the 5 x 5 child, and the row grows to 10 + 5 = 15.
    made->Add<Column>();
    EXPECT_EQ(row->AsPanel()->Size(), Vec2(15, 10));
    // The row reaches from -7.5 to 7.5. After the 10 of the first child, the centre of the new one
    // is at 2.5 + 2.5 = 5.
    EXPECT_EQ(made->Position().x, 5);
}

TEST_F(LayoutTest, TheCanvasFollowsTheWindow) {
    Object* canvas = Build("<Canvas><Panel anchor='all' name='all'/></Canvas>");
    struct {
        Vec2 window, canvas;
    } cases[] = {{{1080, 1920}, {1080, 1920}}, {{540, 1170}, {1080, 2340}}, {{1536, 2048}, {1440, 1920}}};
    for (auto& [window, expected] : cases) {
        Engine::Instance().windowSize = window;
        // The canvas takes up the new window size during a step.
        Run(0.02f);
        EXPECT_NEAR(SizeOf(canvas, "all").x, expected.x, 0.01f);
        EXPECT_NEAR(SizeOf(canvas, "all").y, expected.y, 0.01f);
    }
}

}  // namespace
