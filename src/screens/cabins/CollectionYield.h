#pragma once
// What a collectible brings in one run, in a minute, and how long a run takes.

#include "engine/object/Component.h"
#include "model/GoodsInfo.h"

namespace engine {
class Image;
class Text;
}  // namespace engine

class CollectionYield : public Component {
  public:
    void Show(const std::vector<GoodsInfo>& goods, int64_t seconds);

    FIELDS(mTimeTxt, mRowObjs, mPropImgs, mPropTxts, mMinPropTxts)

  private:
    Ref<Text> mTimeTxt;
    std::vector<Ref<Object>> mRowObjs;  // one for each kind of goods
    std::vector<Ref<Image>> mPropImgs;
    std::vector<Ref<Text>> mPropTxts, mMinPropTxts;
};
