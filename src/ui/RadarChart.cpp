/*
 * Draws a polygon whose corners lie nearer to or farther from the centre according to a list of
 * ratios. Corners turns the ratios into points, Outline pushes those outwards, and Draw makes
 * triangles of both for the area and its border. The points are worked out anew at each drawing,
 * so a changed ratio needs no other update of the shape. RadarChartCtrl at the end hands a chart
 * fixed ratios.
 */
#include "RadarChart.h"

#include <algorithm>
#include <cmath>

#include "engine/draw/Painter.h"
#include "engine/object/Register.h"

COMPONENT(RadarChart)

void RadarChart::Created() {
    SetSize({m_Radius * 2, m_Radius * 2});
    // Corners without a ratio get 1, the full radius. This also sets how many values SetRatioList
    // can take, as that never lengthens the list.
    if (m_RatioList.size() < size_t(SideCount())) m_RatioList.resize(SideCount(), 1);
}

// Fewer than three corners enclose no area, so a count of 0 gives a triangle.
int RadarChart::SideCount() const { return std::clamp(m_SideCount, 3, 65000); }

void RadarChart::SetRatioList(const std::vector<float>& ratioList) {
    // The shorter list decides: of six values for five ratios the last is dropped, and two values
    // leave the other three as they were.
    std::copy_n(ratioList.begin(), std::min(ratioList.size(), m_RatioList.size()), m_RatioList.begin());
    OnRatioValueChanged();
}

std::vector<Vec2> RadarChart::Corners() const {
    int count = SideCount();
    // Points are relative to the pivot. In the middle it gives (0, 0); at (0, 0) with a radius of
    // 100 the centre is (100, 100).
    Vec2 centre = (Vec2{0.5f, 0.5f} - Pivot()) * (m_Radius * 2);
    std::vector<Vec2> corners;
    for (int i = 0; i < count; ++i) {
        // A ratio of 0 counts as not set and is drawn at the full radius, like a missing one.
        float ratio = size_t(i) < m_RatioList.size() && m_RatioList[i] != 0 ? m_RatioList[i] : 1;
        // Corner 0 points to the right and the others follow counter-clockwise; with four they
        // stand at 0, 90, 180 and 270 degrees. Outline relies on this direction.
        float angle = float(i) * 6.2831853f / float(count);
        corners.push_back(centre + Vec2{std::cos(angle), std::sin(angle)} * (m_Radius * ratio));
    }
    return corners;
}

std::vector<Vec2> RadarChart::Outline(const std::vector<Vec2>& corners, float width) {
    size_t count = corners.size();
    // To the right of an edge is outside.
    auto normal = [&](size_t from) {
        Vec2 way = corners[(from + 1) % count] - corners[from % count];
        float length = way.Length();
        // An edge going straight up, (0, 1), gives (1, 0). Two corners in one place have no
        // direction, and the zero vector avoids dividing by their distance.
        return length > 0 ? Vec2{way.y / length, -way.x / length} : Vec2();
    };
    std::vector<Vec2> outer;
    for (size_t i = 0; i < count; ++i) {
        // Adding count before taking 1 keeps the unsigned index from wrapping at corner 0;
        // normal() brings it back into range.
        Vec2 before = normal(i + count - 1), after = normal(i);
        // Where both edges meet once they are pushed out. At a sharp tip that is far away: there it is cut short.
        float bend = std::max(1 + before.x * after.x + before.y * after.y, 0.1f);
        // At a right angle with normals (1, 0) and (0, 1) bend is 1, and the corner moves by
        // (width, width). On a straight line bend is 2, and it moves by just the width.
        outer.push_back(corners[i] + (before + after) * (width / bend));
    }
    return outer;
}

void RadarChart::Draw(Painter& painter, const Matrix& toWindow, float alphaAround) {
    Panel::Draw(painter, toWindow, alphaAround);
    auto corners = Corners();
    size_t count = corners.size();
    std::vector<Painter::Corner> inner, band;
    if (m_ShowInner) {
        Vec2 centre = (Vec2{0.5f, 0.5f} - Pivot()) * (m_Radius * 2);
        Vec2 picture = m_Sprite ? m_Sprite->size : Vec2();
        auto corner = [&](Vec2 at) {
            // From -0.5 to 0.5 across the full circle, so the picture spans the whole radius and
            // smaller ratios cut it off instead of shrinking it. Below, y is turned over because
            // the picture's rows run downwards.
            Vec2 part = (at - centre) * (0.5f / m_Radius);
            return Painter::Corner{at, colour.Faded(alphaAround), picture * Vec2{0.5f + part.x, 0.5f - part.y}};
        };
        // A fan of triangles around the centre; the remainder joins the last corner to the first.
        for (size_t i = 0; i < count; ++i)
            inner.insert(inner.end(), {corner(centre), corner(corners[i]), corner(corners[(i + 1) % count])});
    }
    if (m_ShowOutline) {
        auto outer = Outline(corners, m_OutlineWidth);
        Colour tint = m_OutlineColour.Faded(alphaAround);
        for (size_t i = 0; i < count; ++i) {
            size_t next = (i + 1) % count;
            // Each edge of the border is a four-sided piece, cut into two triangles along the line
            // from corners[i] to outer[next].
            for (Vec2 at : {corners[i], outer[i], outer[next], corners[i], corners[next], outer[next]})
                band.push_back({at, tint});
        }
    }
    // The border comes second and so lies over the filled area.
    painter.Triangles(inner, toWindow, m_Sprite.get());
    painter.Triangles(band, toWindow);
}

// Fills a chart with sample values.
class RadarChartCtrl : public Component {
  public:
    void Started() override { radarChart->SetRatioList({0.5f, 0.4f, 0.3f, 0.5f, 0.7f, 1}); }
    FIELDS(radarChart)

  private:
    Ref<RadarChart> radarChart;
};
COMPONENT(RadarChartCtrl)
