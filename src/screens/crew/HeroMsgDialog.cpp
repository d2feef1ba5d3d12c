// Tells all about a sailor, aboard or not.

#include "HeroAttributes.h"
#include "HeroLook.h"
#include "HeroStarLines.h"
#include "StaticData/StaticHero.h"
#include "engine/controls/Text.h"
#include "engine/object/Object.h"
#include "engine/object/Register.h"
#include "model/HeroBaseInfo.h"
#include "ui/BaseDialog.h"

// Takes the sailor from the heroBaseInfo parameter and not from the player's crew, which is why it
// can also show one who is not aboard. The hero id picks the static row for all parts; the level
// comes from the parameter.
class HeroMsgDialog : public BaseDialog {
  public:
    void Started() override;

    FIELDS(mHeroLook, mLvTxt, mHeroAttributes, mStarLines)

  private:
    Ref<HeroLook> mHeroLook;
    Ref<Text> mLvTxt;
    Ref<HeroAttributes> mHeroAttributes;
    Ref<HeroStarLines> mStarLines;
};
COMPONENT(HeroMsgDialog)

void HeroMsgDialog::Started() {
    auto hero = GetParameter("heroBaseInfo").Get<std::shared_ptr<HeroBaseInfo>>();
    auto* row = StaticDataInterface::Hero->GetData(hero->heroID);
    // All parts below need the row, so an unknown id is only logged and nothing is filled in.
    if (!row) return LogError("不存在的" + hero->heroID);
    mHeroLook->Show(*row);
    mLvTxt->SetText(fmt::format("Lv.{}", hero->level));
    mHeroAttributes->Show(*row, hero->level);
    mStarLines->Show(*row);
}
