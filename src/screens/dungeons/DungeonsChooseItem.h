#pragma once
// A kind of trials with its picture and how far the player is. A tap opens its list, unless it is still locked.

#include "Prelude.h"
#include "StaticData/StaticDungeon.h"
#include "engine/object/Component.h"

namespace engine {
class Image;
class Text;
}  // namespace engine

class DungeonsChooseItem : public Component {
  public:
    void Enabled() override;  // also once the list above it has closed
    void Started() override;
    void ButtonClick();
    void GMADDCOUNTCLICK();

    FIELDS(mDungeonsType, mBgImg, mTitleImg, mNameTxt, mTypeSpecial1Obj, mTypeSpecial1Txt, mTypeSpecial2Obj,
           mTypeSpecial2Txt, mLockSignObj, mLockRemainTxt, mRedTip)
    OPTIONAL(mRedTip)
    HANDLERS(ButtonClick, GMADDCOUNTCLICK)

  private:
    void ShowEntries();

    DungeonsType mDungeonsType = DungeonsType::None;
    Ref<Image> mBgImg, mTitleImg;
    Ref<Text> mNameTxt;
    Ref<Object> mTypeSpecial1Obj, mTypeSpecial2Obj;
    Ref<Text> mTypeSpecial1Txt, mTypeSpecial2Txt;  // entries left today; stages reached in all
    Ref<Object> mLockSignObj;
    Ref<Text> mLockRemainTxt;
    Ref<Object> mRedTip;
};
