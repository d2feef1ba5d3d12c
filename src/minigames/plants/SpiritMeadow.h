#pragma once
// The meadow of the harvest: a field of tiles full of grass, with a few plants and tools hidden in it. Only what grows
// around the player has an object; the rest is data. Nothing grows back.

#include "Prelude.h"
#include "StaticData/StaticMiniGameSpiritGrass.h"
#include "StaticData/StaticMiniGameSpiritPlant.h"
#include "StaticData/StaticMiniGameSpiritPlantProp.h"
#include "core/ScenePool.h"
#include "engine/object/Component.h"
#include "engine/object/Object.h"

namespace engine {
class Sprite;
}

// One thing that grows, or lies, in a place of its tile: of one of the two tables.
struct GrassData {
    const Static_MiniGameSpiritPlantGrass_t* grass = nullptr;
    const Static_MiniGameSpiritPlantProp_t* prop = nullptr;
    Vec2 place;
    Ref<Object> grassObj;  // while it is near the player

    bool IsPlant() const { return grass && grass->GrassType == 1; }
};

class SpiritMeadow : public Component {
  public:
    // False when nothing would grow there.
    bool Init(const Static_MiniGameSpiritPlant_t& rules);
    Vec2 HalfSize() const { return Vec2{float(mMapWidth), float(mMapHeight)} * (mBlockSideLength / 2); }
    // In the middle of the tile that stays empty.
    Vec2 Start() const;
    // Fills the tiles around the player once they have moved by a tile, and empties those behind.
    void PlayerCallBack(Vec2 playerPosition);
    // Takes out whatever stands in this circle.
    std::vector<GrassData> Cut(Vec2 centre, float reach);
    // Grass flies.
    void ShowCut(Vec2 place);

    FIELDS(mMap, mTopBound, mBottomBound, mLeftBound, mRightBound, mForest, mGrassPrefab, mSpiritPlantPrefab, mGrassSk)

  private:
    using Tile = std::vector<GrassData>;
    Vec2 PlaceOf(int column, int row) const;  // the middle of a tile
    int ColumnAt(float x) const;
    int RowAt(float y) const;
    Tile& At(int column, int row) { return mTiles[size_t(row * mMapWidth + column)]; }
    std::vector<GrassData> Specials(const Static_MiniGameSpiritPlant_t& rules) const;
    void Grow(const Static_MiniGameSpiritPlant_t& rules);
    void ShowBounds();
    void NeighborPlants(Vec2 playerPosition);
    void Show(GrassData& data);
    void Hide(GrassData& data);

    int mMapWidth = 0, mMapHeight = 0, mView = 0;
    float mBlockSideLength = 0;
    std::vector<Tile> mTiles;
    Vec2 mTempPosition;  // of the player when the tiles were filled
    ScenePool mPool;

    Ref<Sprite> mMap;  // the ground; its children are the places of every tile
    Ref<Sprite> mTopBound, mBottomBound, mLeftBound, mRightBound, mForest;
    std::shared_ptr<const Prefab> mGrassPrefab, mSpiritPlantPrefab, mGrassSk;
};
