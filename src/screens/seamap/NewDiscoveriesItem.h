#pragma once
// A card that unfolds: something new, and what it is good for.

#include "Prelude.h"
#include "engine/object/Component.h"
#include "model/GoodsInfo.h"

namespace engine {
class Text;
}
class GoodsItem;

class NewDiscoveriesItem : public Component {
  public:
    void Init(const GoodsInfo& prop);
    FIELDS(mGoodsItem, m_GoodsName, m_Description, mRoot)

  private:
    engine::Task<> PlayAnim();

    Ref<GoodsItem> mGoodsItem;
    Ref<Text> m_GoodsName, m_Description;
    Ref<Object> mRoot;
};
