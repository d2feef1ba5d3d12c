#pragma once
// A sailor's seat: taken, free or locked.

#include "Prelude.h"
#include "engine/object/Component.h"

struct HeroBaseInfo;
class GoodsItem;

class HeroSeat : public Component {
  public:
    FIELDS(mGoodItem, mChangeSignObj, mEmptySignObj, mLockSignObj)

  protected:
    void ShowSeat(bool isOpen, const HeroBaseInfo* hero);  // null: nobody sits there

    Ref<Object> mChangeSignObj, mEmptySignObj, mLockSignObj;  // one of them shows

  private:
    Ref<GoodsItem> mGoodItem;
};
