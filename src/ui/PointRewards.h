#pragma once
// Points that fill a bar, and a chest wherever enough of them pay something. A chest that can be opened shines; a tap
// on one that is still closed explains what is in it. content/Common/PointRewards.prefab is what it looks like.

#include "Prelude.h"
#include "engine/object/Component.h"
#include "model/GoodsInfo.h"
#include "rules/Goods.h"

namespace engine {
class Prefab;
class Slider;
class Text;
}  // namespace engine
class PointChest;

struct PointReward {
    int64_t points = 0;  // needed
    GoodsInfo goods;
    bool isTaken = false;
};

// A row of any table of chests.
template <class Row>
PointReward ChestOf(const Row& row, bool isTaken) {
    auto goods = GameFunction::GetGoodsInfo(row.RewardType, row.RewardId, row.RewardNum);
    return {row.RequirePoint, goods.empty() ? GoodsInfo{} : goods[0], isTaken};
}

class PointRewards : public Component {
  public:
    // What opening a chest does; it gets the chest's number.
    void Init(Action<int> take) { mTake = std::move(take); }
    // In the order of the points they need.
    void Show(int64_t points, const std::vector<PointReward>& rewards);

    FIELDS(mScoreTxt, mFillImg, mChest)

  private:
    Ref<Text> mScoreTxt;
    Ref<Slider> mFillImg;
    std::shared_ptr<const Prefab> mChest;
    std::vector<Ref<PointChest>> mChests;
    Action<int> mTake;
};
