// Reveals a technology of the fleet that has just reached a new level.

#include "StaticData/StaticFleetTech.h"
#include "StaticData/StaticTranslationText.h"
#include "core/Utils/Parse.h"
#include "engine/controls/Image.h"
#include "engine/controls/Text.h"
#include "engine/object/Register.h"
#include "ui/BaseDialog.h"
#include "ui/UnityHelper.h"

class DevelopmentShowDialog : public BaseDialog {
  public:
    void Started() override;
    // The callback runs while the dialog and its parameters still exist, and only then does the
    // base class close it.
    void Close() override {
        GetParameter("callback").Get<Action<>>({})();
        BaseDialog::Close();
    }
    FIELDS(mCollectionIcon, mCollectionName, mCycleDes, mPreLevel, mCurLevel, mPreCycle, mCurCycle)

  private:
    Ref<Image> mCollectionIcon;
    Ref<Text> mCollectionName, mCycleDes;
    Ref<Text> mPreLevel, mCurLevel, mPreCycle, mCurCycle;
};
COMPONENT(DevelopmentShowDialog)

void DevelopmentShowDialog::Started() {
    auto id = GetParameter("developmentID").Get<std::string>("");
    int level = GetParameter("developmentLevel").Get<int>(0);
    // Fills one side of the comparison, so that the old and the new level are looked up and
    // formatted in the same way.
    auto show = [&](int shown, Text& levelText, Text& bonusText) {
        auto* row = StaticDataInterface::FleetTech->GetFleetTech(id, shown);
        levelText.SetText(fmt::format("Lv.{}", shown));
        // A level without a row counts as a bonus of 0, which lets the previous side be filled
        // even if the table has nothing for level 0.
        float bonus = row ? Utils::FloatParseByString(row->AttributeValue) : 0;
        // The table holds a fraction. Rounding at 10000 keeps two decimals of the percentage:
        // 0.12346 becomes 1235, then 12.35, and shows as "12.35%". The format drops trailing
        // zeros, so 0.05 shows as "5%".
        bonusText.SetText(fmt::format("{:g}%", std::round(bonus * 10000) / 100));
    };
    // Level 0 or below is no reached level, and it is also what a missing parameter gives, so it
    // is refused without a lookup.
    auto* row = level > 0 ? StaticDataInterface::FleetTech->GetFleetTech(id, level) : nullptr;
    if (!row) return LogError(fmt::format("不存在的{}或{}", id, level));
    UnityHelper::UpdateSprite("Common/ImageRes/Skill/" + row->TechIcon + ".png", mCollectionIcon);
    mCollectionName->SetText(Translated(row->TechName));
    mCycleDes->SetText(Translated(row->BonusDes));
    show(level - 1, *mPreLevel, *mPreCycle);
    show(level, *mCurLevel, *mCurCycle);
}
