#pragma once
// The cell that shows a sailor's skill. A tap explains it, or what becomes of it with the next star.

#include "Prelude.h"
#include "engine/object/Component.h"

namespace engine {
class Image;
class Text;
}  // namespace engine

class SkillUiItem : public Component {
  public:
    // A sailor has two skills: index 0 is used in fights, the other one always works.
    void Init(const std::string& skillID, bool isLock, int index, bool isClick);
    void SetCanUpSkill(bool isCanUp, const std::string& nextSkillID);
    void SetCanUseSkill(bool isCanUse);
    void ButtonClick();

    FIELDS(mSkillIconImg, mLabelTxt, mLockObj, mNoCanUseObj, mCanUpSkillObj)
    HANDLERS(ButtonClick)

  private:
    Ref<Image> mSkillIconImg;
    Ref<Text> mLabelTxt;
    Ref<Object> mLockObj, mNoCanUseObj, mCanUpSkillObj;
    std::string mCurSkillID, mNextSkillID;
    bool mIsClick = false;
};
