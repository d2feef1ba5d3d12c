#pragma once
// A grid over the battlefield, and the way through it. Cells may be barred.

#include <bitset>
#include <vector>

#include "engine/object/Geometry.h"

struct Mapnode {
    int x = 0, y = 0;
    bool operator==(const Mapnode&) const = default;
};

class MapMsg {
  public:
    static engine::Vec2 GetWorldPosByMapNodePos(Mapnode node);  // its middle
    static Mapnode GetMapNodePosByWorldPos(engine::Vec2 pos);
    void Ban(Mapnode node);
    // The shortest way, without its start; straight on or aslant. It may begin and end in barred cells. Empty when
    // there is none.
    std::vector<Mapnode> FindRoad(Mapnode start, Mapnode end) const;

  private:
    static constexpr int kCells = 80;  // each way
    static bool IsInside(Mapnode node);
    static int Index(Mapnode node) { return node.y * kCells + node.x; }

    std::bitset<kCells * kCells> mBanned;
};
