#pragma once
// A polygon with one corner for each value: the greater the value, the farther out the corner.

#include "Prelude.h"
#include "engine/assets/Asset.h"
#include "engine/controls/Panel.h"

class RadarChart : public Panel {
  public:
    Action<> OnRatioValueChanged;

    int SideCount() const;  // at least a triangle
    // The parts of the radius; a value of 0 or none at all counts as the whole. Values beyond the corners are ignored,
    // and corners without a new value keep theirs.
    const std::vector<float>& GetRatioList() const { return m_RatioList; }
    void SetRatioList(const std::vector<float>& ratioList);
    // Counter-clockwise from the right, in the chart's own space.
    std::vector<Vec2> Corners() const;
    // The corners of a band of that width around a polygon.
    static std::vector<Vec2> Outline(const std::vector<Vec2>& corners, float width);

    void Created() override;
    void Draw(Painter& painter, const Matrix& toWindow, float alpha) override;

    FIELDS(m_Sprite, m_Radius, m_SideCount, m_ShowInner, m_ShowOutline, m_OutlineWidth, m_OutlineColour, m_RatioList)

  private:
    std::shared_ptr<const Picture> m_Sprite;  // lies over the whole circle; the polygon is cut out of it
    float m_Radius = 100;
    int m_SideCount = 3;
    bool m_ShowInner = true, m_ShowOutline = false;
    float m_OutlineWidth = 5;
    Colour m_OutlineColour{255, 0, 0, 255};
    std::vector<float> m_RatioList;
};
