#include "engine/draw/View.h"

#include "engine/draw/Painter.h"
#include "engine/object/TemplateTest.h"

using namespace engine;

namespace {

struct AlphaPainter : Painter {
    std::vector<int> drawn;
    void Draw(const Picture&, Rect, Rect, const Matrix&, Colour tint) override { drawn.push_back(tint.a); }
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
        std::string open = around, name = open.substr(0, open.find(' '));
        Ref<Object> tree = Build("<Panel alpha='0.4'><" + open + R"(>
            <Panel alpha="0.5"><Sprite image="ui/plate"/><Panel alpha="0"><Sprite image="ui/plate"/></Panel></Panel>
            </)" + name + "></Panel>");
        Run(0.1f);
        AlphaPainter painter;
        View::Instance().Draw(painter);
        // A canvas of the screen stands for itself.
        EXPECT_EQ(painter.drawn, std::vector<int>{open == "Canvas" ? 128 : 51});
        Destroy(tree.get());
        Run(0.1f);
    }
}

}  // namespace
