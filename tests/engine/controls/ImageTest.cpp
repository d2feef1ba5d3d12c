/*
 * An image filled in a circle is drawn into a painter that draws nothing and adds up areas
 * instead. For several shares the total and the part right of the middle are compared, which shows
 * how much is filled and that it starts at the top and goes clockwise.
 */
#include "engine/controls/Image.h"

#include "engine/draw/Painter.h"
#include "engine/object/TemplateTest.h"

using namespace engine;

namespace {

// Adds up the triangles, whole and right of the middle.
struct AreaPainter : Painter {
    float area = 0, right = 0;
    void Triangles(const std::vector<Corner>& corners, const Matrix&, const Picture*) override {
        for (size_t i = 0; i < corners.size(); i += 3) {
            Vec2 a = corners[i].at, b = corners[i + 1].at - a, c = corners[i + 2].at - a;
            float size = std::abs(b.x * c.y - b.y * c.x) / 2;
            area += size;
            float middle = a.x + (b.x + c.x) / 3;
            // The middle is the triangle's centre of gravity. One that lies on the middle line is
            // counted half to the right.
            right += std::abs(middle) < 0.01f ? size / 2 : middle > 0 ? size : 0;
            for (int j = 0; j < 3; ++j) {  // the picture isn't distorted
                // The picture of 10 x 20 is shown at twice its size around the origin, with y
                // turned over: its corner (0, 0) lands at (-10, 20), its centre (5, 10) at (0, 0).
                Vec2 at = corners[i + j].at, from = corners[i + j].onPicture;
                EXPECT_NEAR(at.x, from.x * 2 - 10, 0.01f);
                EXPECT_NEAR(at.y, 20 - from.y * 2, 0.01f);
            }
        }
    }
    void Draw(const Picture&, Rect, Rect place, const Matrix&, Colour) override { area += place.width * place.height; }
    void Fill(Rect, const Matrix&, Colour) override {}
    void Draw(const TextBlock&, Vec2, const Matrix&, float) override {}
    void BeginClip(Rect, const Matrix&) override {}
    void EndClip() override {}
};

class ImageTest : public TemplateTest {};

TEST_F(ImageTest, FillsInACircleFromTheTop) {
    TestPackage package{{}, {"ui/plate"}};  // 10 x 20
    auto* image = Build("<Image image='ui/plate' size='20 40' fillFrom='Radial'/>")->Get<Image>();
    Layout::Settle();
    // The whole is 20 * 40 = 800, so an eighth is 100. A full image comes through Draw, which adds
    // to area but not to right, hence the 0 in the last case.
    struct {
        float share, area, right;
    } cases[] = {{0, 0, 0}, {0.125f, 100, 100}, {0.25f, 200, 200}, {0.5f, 400, 400}, {0.75f, 600, 400}, {1, 800, 0}};
    for (auto& [share, area, right] : cases) {
        image->fillAmount = share;
        AreaPainter painter;
        image->Draw(painter, Matrix(), 1);
        EXPECT_NEAR(painter.area, area, 0.1f) << share;
        EXPECT_NEAR(painter.right, right, 0.1f) << share;
    }
}

}  // namespace
