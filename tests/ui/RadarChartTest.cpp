#include "ui/RadarChart.h"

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
    ExpectNear(chart->Corners()[0], {50, 0});
    ExpectNear(chart->Corners()[3], {-50, 0});
    int changes = 0;
    chart->OnRatioValueChanged = Always([&] { ++changes; });
    chart->SetRatioList({0, 0.2f});                              // the others stay
    chart->SetRatioList({0, 0.2f, 0.3f, 0.25f, 0.7f, 1, 9, 9});  // too many
    EXPECT_EQ(changes, 2);
    EXPECT_EQ(chart->GetRatioList(), (std::vector<float>{0, 0.2f, 0.3f, 0.25f, 0.7f, 1}));
    ExpectNear(chart->Corners()[0], {100, 0});  // nothing counts as the whole
    ExpectNear(chart->Corners()[3], {-25, 0});
    chart->SetPivot({0, 0});
    ExpectNear(chart->Corners()[3], {75, 100});
}

TEST_F(RadarChartTest, TheSampleFillsIt) {
    auto* chart = Build("<Panel><RadarChart id='chart' m_SideCount='6'/><RadarChartCtrl radarChart='#chart'/></Panel>")
                      ->GetBelow<RadarChart>();
    Run(0.1f);
    EXPECT_EQ(chart->GetRatioList(), (std::vector<float>{0.5f, 0.4f, 0.3f, 0.5f, 0.7f, 1}));
}

TEST_F(RadarChartTest, HasAtLeastThreeCorners) {
    static constexpr struct { int wanted, drawn; } cases[] = {{2, 3}, {-7, 3}, {5, 5}, {70000, 65000}};
    for (auto& one : cases) {
        auto* chart = Build("<RadarChart m_SideCount='" + std::to_string(one.wanted) + "'/>")->Get<RadarChart>();
        EXPECT_EQ(int(chart->Corners().size()), one.drawn);
    }
}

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
