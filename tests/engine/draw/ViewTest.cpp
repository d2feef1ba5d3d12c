/*
 * Draws small trees of objects with a painter that records and paints nothing, then compares what
 * reached it. View hands over each picture with its final alpha in the tint and its blend in the
 * painter's shade. The lists are compared whole, so the number and order of the pictures count as
 * well.
 */
#include "engine/draw/View.h"

#include "engine/animation/Tween.h"
#include "engine/draw/Painter.h"
#include "engine/object/TemplateTest.h"

using namespace engine;

namespace {

struct AlphaPainter : Painter {
    std::vector<int> drawn;
    std::vector<float> blends;
    void Draw(const Picture&, Rect, Rect, const Matrix&, Colour tint) override {
        drawn.push_back(tint.a);
        // The shade belongs to the painter and changes between pictures, so it is noted during the
        // call.
        blends.push_back(shade.blend);
    }
    void Fill(Rect, const Matrix&, Colour) override {}
    void Draw(const TextBlock&, Vec2, const Matrix&, float) override {}
    void Triangles(const std::vector<Corner>&, const Matrix&, const Picture*) override {}
    void BeginClip(Rect, const Matrix&) override {}
    void EndClip() override {}
};

class ViewTest : public TemplateTest {};

// On the screen, in the sea, and on a board that hangs in the sea.
TEST_F(ViewTest, WhatLiesInAFadedObjectIsFadedToo) {
    TestPackage package{{}, {"ui/plate"}};
    Build("<Camera size='5'/>");
    for (auto* around : {"Canvas", "Object", "Canvas inSea='true'"}) {
        SCOPED_TRACE(around);
        // The closing tag needs the name without attributes; where there is no space, substr takes
        // the whole string.
        std::string open = around, name = open.substr(0, open.find(' '));
        Ref<Object> tree = Build("<Panel alpha='0.4'><" + open + R"(>
            <Panel alpha="0.5"><Sprite image="ui/plate"/><Panel alpha="0"><Sprite image="ui/plate"/></Panel></Panel>
            </)" + name + "></Panel>");
        Run(0.1f);
        AlphaPainter painter;
        View::Instance().Draw(painter);
        // A canvas of the screen stands for itself.
        EXPECT_EQ(painter.drawn, std::vector<int>{open == "Canvas" ? 128 : 51});
        // The tree has to be gone before the next round, or its picture would be drawn too.
        Destroy(tree.get());
        Run(0.1f);
    }
}

TEST_F(ViewTest, AShadeIsThatOfEverythingBelow) {
    TestPackage package{{}, {"ui/plate"}};
    Build("<Camera size='5'/>");
    Object* unit = Build(R"xml(
        <Object>
          <Sprite image="ui/plate"/>
          <Object name="part"><Sprite image="ui/plate"/></Object>
          <Canvas inSea="true"><Image image="ui/plate"/></Canvas>
        </Object>)xml");
    Build("<Sprite image='ui/plate'/>");
    auto draw = [] {
        AlphaPainter painter;
        View::Instance().Draw(painter);
        return std::pair(painter.drawn, painter.blends);
    };
    unit->shade = {{}, 0.5f, 0.4f};
    EXPECT_EQ(draw(), std::pair(std::vector{102, 102, 102, 255}, std::vector{0.5f, 0.5f, 0.5f, 0.f}));
    unit->Find("part")->shade = {{0, 0, 255, 255}, 1, 0.5f};
    // Alphas multiply on the way down, 0.4 * 0.5 * 255 being 51, while the part shows its own full
    // blend. The sprite outside the unit keeps 255 and 0.
    EXPECT_EQ(draw(), std::pair(std::vector{102, 51, 102, 255}, std::vector{0.5f, 1.f, 0.5f, 0.f}));
    Tween::Fade(unit, 0, 0.5f);
    Run(0.6f);
    EXPECT_EQ(draw().first, std::vector{255});
}

}  // namespace
