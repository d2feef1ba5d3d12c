/*
 * Checks the geometry of a radar chart: where its corners lie, which piece of its picture it shows
 * and how its outline is widened. Charts are built from small templates, without the game. Corners
 * are counted from the right, a quarter turn leads upwards, and a ratio of 1 reaches the edge of
 * the control. Drawing is tested by handing Draw a painter that only collects triangles.
 */
#include "ui/RadarChart.h"

#include "engine/draw/Painter.h"
#include "engine/object/TemplateTest.h"

namespace {

class RadarChartTest : public TemplateTest {};

void ExpectNear(Vec2 a, Vec2 b) {
    EXPECT_NEAR(a.x, b.x, 0.001f);
    EXPECT_NEAR(a.y, b.y, 0.001f);
}

TEST_F(RadarChartTest, EachValueHasItsCorner) {
    auto* chart = Build("<RadarChart m_SideCount='6' m_RatioList='0.5;0.4;0.3;0.5;0.7;1'/>")->Get<RadarChart>();
    EXPECT_EQ(chart->Size(), (Vec2{200, 200}));
    // The control is 200 wide, so a ratio of 1 is 100 long and 0.5 gives 50. The fourth of six
    // corners lies half a turn on, hence -50.
    ExpectNear(chart->Corners()[0], {50, 0});
    ExpectNear(chart->Corners()[3], {-50, 0});
    int changes = 0;
    chart->OnRatioValueChanged = Always([&] { ++changes; });
    chart->SetRatioList({0, 0.2f});                              // the others stay
    chart->SetRatioList({0, 0.2f, 0.3f, 0.25f, 0.7f, 1, 9, 9});  // too many
    EXPECT_EQ(changes, 2);
    EXPECT_EQ(chart->GetRatioList(), (std::vector<float>{0, 0.2f, 0.3f, 0.25f, 0.7f, 1}));
    // A ratio of 0 is drawn at full length, though GetRatioList still returns the 0.
    ExpectNear(chart->Corners()[0], {100, 0});  // nothing counts as the whole
    ExpectNear(chart->Corners()[3], {-25, 0});
    chart->SetPivot({0, 0});
    // With the pivot in the lower left the centre moves to (100, 100), and 0.25 to the left of it
    // gives 75.
    ExpectNear(chart->Corners()[3], {75, 100});
}

TEST_F(RadarChartTest, TheSampleFillsIt) {
    auto* chart = Build("<Panel><RadarChart id='chart' m_SideCount='6'/><RadarChartCtrl radarChart='#chart'/></Panel>")
                      ->GetBelow<RadarChart>();
    Run(0.1f);
    EXPECT_EQ(chart->GetRatioList(), (std::vector<float>{0.5f, 0.4f, 0.3f, 0.5f, 0.7f, 1}));
}

struct TrianglePainter : Painter {
    std::vector<Corner> corners;
    void Draw(const Picture&, Rect, Rect, const Matrix&, Colour) override {}
    void Fill(Rect, const Matrix&, Colour) override {}
    void Draw(const TextBlock&, Vec2, const Matrix&, float) override {}
    void Triangles(const std::vector<Corner>& more, const Matrix&, const Picture* picture) override {
        // Keeps the triangles of the latest call that has a picture; those without one are of no
        // interest here.
        if (picture) corners = more;
    }
    void BeginClip(Rect, const Matrix&) override {}
    void EndClip() override {}
};

TEST_F(RadarChartTest, IsCutOutOfItsPicture) {
    TestPackage package{{}, {"ui/plate"}};  // 10 x 20
    auto* chart = Build("<RadarChart m_Sprite='ui/plate' m_SideCount='4' m_RatioList='1;0.5;1;1' pivot='0 0'/>")
                      ->Get<RadarChart>();
    TrianglePainter painter;
    chart->Draw(painter, {}, 1);
    // Four sides make four triangles of three corners each, beginning with the centre at (5, 10).
    // On the picture y grows downwards, so half the way up is 10 - 5 = 5.
    ASSERT_EQ(painter.corners.size(), 12u);
    ExpectNear(painter.corners[0].onPicture, {5, 10});
    ExpectNear(painter.corners[1].onPicture, {10, 10});
    ExpectNear(painter.corners[2].onPicture, {5, 5});  // up, half the way
}

TEST_F(RadarChartTest, HasAtLeastThreeCorners) {
    static constexpr struct {
        // The number of sides is held between 3 and 65000.
        int wanted, drawn;
    } cases[] = {{2, 3}, {-7, 3}, {5, 5}, {70000, 65000}};
    for (auto& one : cases) {
        auto* chart = Build("<RadarChart m_SideCount='" + std::to_string(one.wanted) + "'/>")->Get<RadarChart>();
        EXPECT_EQ(int(chart->Corners().size()), one.drawn);
    }
}

// Moves each corner so that the edges, not the corners, lie 5 further out: (10, 10) becomes (15,
// 15), about 7.07 away. Where corners coincide or form a needle, that distance could grow without
// limit or become NaN; the bound of 200 fails for both.
TEST_F(RadarChartTest, TheOutlineHasTheSameWidthEverywhere) {
    // The corner in the middle of an edge has two parallel neighbours.
    auto square = RadarChart::Outline({{10, 0}, {10, 10}, {-10, 10}, {-10, -10}, {10, -10}}, 5);
    std::vector<Vec2> expected{{15, 0}, {15, 15}, {-15, 15}, {-15, -15}, {15, -15}};
    for (size_t i = 0; i < expected.size(); ++i) ExpectNear(square[i], expected[i]);
    // Two corners in one place, and a needle: still on the screen.
    for (auto& shape : {std::vector<Vec2>{{0, 0}, {0, 0}, {10, 10}}, std::vector<Vec2>{{0, 0}, {100, 0}, {0, 0.01f}}})
        for (Vec2 corner : RadarChart::Outline(shape, 5)) EXPECT_LT(corner.Length(), 200);
}

}  // namespace
