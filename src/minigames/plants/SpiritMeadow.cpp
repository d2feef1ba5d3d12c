/*
 * Lays out a field of tiles as plain data and lends pooled objects to the part around the player.
 * Init must succeed first: it sets the tile size by which positions are divided, lets Grow fill
 * mTiles and shows the surroundings of the start. From then on PlayerCallBack refreshes what shows
 * as the player moves. Cut takes shown things out of the same tiles and hands them to the caller,
 * and ShowCut plays the effect for a place.
 */
#include "SpiritMeadow.h"

#include <cmath>

#include "core/Utils/Parse.h"
#include "core/helpers/RandomHelper.h"
#include "engine/animation/Rig.h"
#include "engine/draw/Sprite.h"
#include "engine/object/Prefab.h"
#include "engine/object/Register.h"

COMPONENT(SpiritMeadow)

// How a plant or a tool shows: glowing, as a picture or as one of the living plants.
class SpiritPlantItem : public Component {
  public:
    // spineIndex counts from 1. With three living plants, 2 shows mSpineObjs[1], while 0 or 4
    // falls back to the picture. Each object is switched on every call, because a pooled item
    // still shows what it was before.
    void InitGrassData(std::shared_ptr<const Picture> picture, int spineIndex) {
        bool isAlive = spineIndex > 0 && size_t(spineIndex) <= mSpineObjs.size();
        mSprite->image = std::move(picture);
        mSprite->SetActive(!isAlive);
        for (size_t i = 0; i < mSpineObjs.size(); ++i) mSpineObjs[i]->SetActive(isAlive && i + 1 == size_t(spineIndex));
    }
    FIELDS(mSprite, mSpineObjs)

  private:
    Ref<Sprite> mSprite;
    std::vector<Ref<Object>> mSpineObjs;
};
COMPONENT(SpiritPlantItem)

namespace {

// A tile takes no more than this, however many places the ground's object has.
constexpr size_t kGrassCountByMapItem = 15;
constexpr float kHalfThing = 0.5f;  // what grows is so wide to either side of its place
constexpr float kPropInFront = 3;

std::shared_ptr<const Picture> PictureOf(const std::string& name) {
    return FindPicture("Scene/SpiritPlantScene/Image/" + name);
}

}  // namespace

// The field is centred on the origin: with 5 columns of side 2, column 0 lies at -4, column 2 at 0
// and column 4 at 4.
Vec2 SpiritMeadow::PlaceOf(int column, int row) const {
    return {(float(column) - float(mMapWidth - 1) / 2) * mBlockSideLength,
            (float(row) - float(mMapHeight - 1) / 2) * mBlockSideLength};
}
// The inverse of PlaceOf, rounded to the nearest tile. Nothing is clamped, so a point off the
// field gives -1 or less, or the width or more; callers must check the range.
int SpiritMeadow::ColumnAt(float x) const { return int(std::nearbyint((x - PlaceOf(0, 0).x) / mBlockSideLength)); }
int SpiritMeadow::RowAt(float y) const { return int(std::nearbyint((y - PlaceOf(0, 0).y) / mBlockSideLength)); }
// With an even count this is the tile after the centre: of 4 columns, column 2. Grow leaves the
// same tile empty, so both must choose alike.
Vec2 SpiritMeadow::Start() const { return PlaceOf(mMapWidth / 2, mMapHeight / 2); }

bool SpiritMeadow::Init(const Static_MiniGameSpiritPlant_t& rules) {
    auto size = Utils::ParseIntStrings(rules.MapSize, ';');
    if (size.size() < 2 || size[0] < 1 || size[1] < 1) return false;
    mMapWidth = size[0];
    mMapHeight = size[1];
    mBlockSideLength = mMap->image->size.x / 100;
    // Halved here and again in NeighborPlants: a BaseView of 12 ends as a range of 3.
    mView = rules.BaseView / 2;
    Grow(rules);
    // The start tile is empty in any case, so a field of 1 by 1 fails here.
    if (std::ranges::all_of(mTiles, &Tile::empty)) return false;
    ShowBounds();
    NeighborPlants(Start());
    return true;
}

// One entry for each single plant or tool: an id with a count of 3 gives three entries.
std::vector<GrassData> SpiritMeadow::Specials(const Static_MiniGameSpiritPlant_t& rules) const {
    auto& plants = *StaticDataInterface::MiniGameSpiritGrass;
    auto& props = *StaticDataInterface::MiniGameSpiritPlantProp;
    std::vector<GrassData> specials;
    for (auto& [id, count] : plants.GetAllSpiritCount(rules.SpiritPlantCount))
        specials.insert(specials.end(), size_t(count), {.grass = plants.GetSpiritPlantGrassData(id)});
    for (auto& [id, count] : props.GetAllPropCounts(rules.PropCount))
        specials.insert(specials.end(), size_t(count), {.prop = props.GetSpiritPlantPropData(id)});
    return specials;
}

void SpiritMeadow::Grow(const Static_MiniGameSpiritPlant_t& rules) {
    mTiles.assign(size_t(mMapWidth * mMapHeight), {});
    std::vector<int> order;  // of the tiles; one special thing goes to each
    for (int i = 0; i < int(mTiles.size()); ++i)
        if (i != mMapHeight / 2 * mMapWidth + mMapWidth / 2) order.push_back(i);
    // Since tiles are shuffled and each takes at most one special thing, no two share a tile. A
    // field of 5 by 5 has room for 24; further ones are left out.
    order = RandomHelper::RandomSortList(order);
    auto specials = Specials(rules);
    for (size_t i = 0; i < order.size(); ++i) {
        Tile& tile = mTiles[size_t(order[i])];
        Vec2 middle = PlaceOf(order[i] % mMapWidth, order[i] / mMapWidth);
        // Shuffling the places too keeps the special thing, which goes in first, from lying in the
        // same spot of every tile.
        for (auto* slot : RandomHelper::RandomSortList(mMap->object->Children())) {
            if (tile.size() == kGrassCountByMapItem) break;
            GrassData data;
            if (tile.empty() && i < specials.size())
                data = specials[i];
            else
                data.grass = StaticDataInterface::MiniGameSpiritGrass->GetRandomGrassData();
            data.place = middle + Vec2(slot->Position());
            if (data.grass || data.prop) tile.push_back(data);
        }
    }
}

void SpiritMeadow::ShowBounds() {
    float s = mBlockSideLength;
    Vec2 half = HalfSize();
    auto lay = [](Sprite& sprite, Vec2 at, int columns, int rows) {
        sprite.object->SetPosition(Vec3(at, sprite.object->Position().z));
        sprite.repeat = {float(columns), float(rows)};
    };
    // The ground is laid from the middle of its upper left tile, unlike the strips, which start
    // from a corner.
    lay(*mMap, PlaceOf(0, mMapHeight - 1), mMapWidth, mMapHeight);
    // The others from their upper outer corner on.
    lay(*mTopBound, {-half.x, half.y + s}, mMapWidth, 1);
    lay(*mBottomBound, {-half.x, -half.y}, mMapWidth, 1);
    lay(*mLeftBound, {-half.x - s, half.y}, 1, mMapHeight);
    lay(*mRightBound, {half.x + s, half.y}, 1, mMapHeight);
    // As far as the widest and the longest screens see from the edge.
    lay(*mForest, {-half.x - 2 * s, half.y + 4 * s}, mMapWidth + 4, mMapHeight + 8);
}

void SpiritMeadow::PlayerCallBack(Vec2 playerPosition) {
    Vec2 way = playerPosition - mTempPosition;
    // Each axis counts alone, from where the tiles were last filled. Waiting for a whole tile
    // spares a pass over the field on every call.
    if (std::max(std::abs(way.x), std::abs(way.y)) >= mBlockSideLength) NeighborPlants(playerPosition);
}

void SpiritMeadow::NeighborPlants(Vec2 playerPosition) {
    mTempPosition = playerPosition;
    int column = ColumnAt(playerPosition.x), row = RowAt(playerPosition.y), range = mView / 2;
    // With a range of 3 and the player in column 5, columns 4 to 7 are near, and rows up to 4
    // away.
    auto isNear = [&](int x, int y) {
        return x >= column - range + 2 && x < column + range && std::abs(y - row) <= range + 1;
    };
    // What is left behind goes first, so that the others can take its objects.
    for (bool shows : {false, true})
        for (int y = 0; y < mMapHeight; ++y)
            for (int x = 0; x < mMapWidth; ++x)
                if (isNear(x, y) == shows)
                    for (auto& data : At(x, y)) shows ? Show(data) : Hide(data);
}

void SpiritMeadow::Show(GrassData& data) {
    // A tile that stays near keeps its objects, so repeated calls take nothing more from the pool.
    if (data.grassObj) return;
    bool isGrass = data.grass && !data.IsPlant();
    Object* thing = mPool.Take(isGrass ? mGrassPrefab : mSpiritPlantPrefab, object);
    // Depth follows y; a tool at y 2 gets 2 - 3 = -1.
    thing->SetPosition(Vec3(data.place, data.prop ? data.place.y - kPropInFront : data.place.y));
    auto picture = PictureOf(data.prop ? data.prop->Res : data.grass->Res);
    if (isGrass)
        thing->GetBelow<Sprite>()->image = picture;
    else
        thing->Get<SpiritPlantItem>()->InitGrassData(picture, data.prop ? 0 : data.grass->SpineIndex);
    data.grassObj = thing;
}

void SpiritMeadow::Hide(GrassData& data) {
    if (data.grassObj) mPool.Put(data.grassObj.get());
    data.grassObj = nullptr;
}

std::vector<GrassData> SpiritMeadow::Cut(Vec2 centre, float reach) {
    // Places are points, so the circle is widened by half a thing: a reach of 1 takes whatever is
    // placed within 1.5.
    reach += kHalfThing;
    std::vector<GrassData> cut;
    int firstRow = std::max(0, RowAt(centre.y - reach)), lastRow = std::min(mMapHeight - 1, RowAt(centre.y + reach));
    int first = std::max(0, ColumnAt(centre.x - reach)), last = std::min(mMapWidth - 1, ColumnAt(centre.x + reach));
    for (int row = firstRow; row <= lastRow; ++row)
        for (int column = first; column <= last; ++column)
            std::erase_if(At(column, row), [&](GrassData& data) {
                // Things without an object stay, even inside the circle.
                if (!data.grassObj || (data.place - centre).Length() > reach) return false;
                // Hidden before it is copied, so the caller's copy holds no object that the pool
                // may lend out again.
                Hide(data);
                cut.push_back(data);
                return true;
            });
    return cut;
}

void SpiritMeadow::ShowCut(Vec2 place) {
    for (int i = 0; i < 2; ++i) {
        Ref<Object> effect = mPool.Take(mGrassSk, object);
        effect->SetPosition({place.x, place.y + RandomHelper::RandomRange(-0.1f, 0.1f), place.y - kPropInFront});
        // Each effect goes back to the pool when its clip ends.
        effect->GetBelow<Rig>()->Play(0, "animation", false, On(this, [this, effect] { mPool.Put(effect.get()); }));
    }
}
