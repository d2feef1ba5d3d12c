#pragma once
// Panels that place their children beside each other, below each other, or in rows of equal cells.

#include "Panel.h"

namespace engine {

class Row : public Panel {
  public:
    float gap = 0;
    FIELDS(gap)

  protected:
    Vec2 Measure(float width) override;
    void Arrange() override;

  private:
    // What each child gets in a row of that width (0: any).
    std::vector<Vec2> Sizes(const std::vector<Panel*>& children, float width);
    Vec2 Sum(const std::vector<Vec2>& sizes) const;
};

class Column : public Panel {
  public:
    float gap = 0;
    FIELDS(gap)

  protected:
    Vec2 Measure(float width) override;
    void Arrange() override;
};

class Grid : public Panel {
  public:
    int columns = 1;
    Vec2 gap;
    Vec2 cell;  // 0: as large as the largest child
    FIELDS(columns, gap, cell)

  protected:
    Vec2 Measure(float width) override;
    void Arrange() override;

  private:
    Vec2 Cell(const std::vector<Panel*>& children);
};

}  // namespace engine
