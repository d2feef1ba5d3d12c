// What the ship's parts give beyond their own effects: the suits, and a bonus for the levels of all of them.

#include "StaticData/StaticShipPart.h"
#include "StaticData/StaticShipPartSampleLevel.h"
#include "StaticData/StaticShipPartSuit.h"
#include "StaticData/StaticTranslationText.h"
#include "core/Utils/Parse.h"
#include "engine/animation/Tween.h"
#include "engine/controls/Image.h"
#include "engine/controls/Text.h"
#include "engine/object/Object.h"
#include "engine/object/Prefab.h"
#include "engine/object/Register.h"
#include "model/UserModel.h"
#include "rules/Power.h"
#include "ui/BaseDialog.h"
#include "ui/GoodsItem.h"
#include "ui/UnityHelper.h"

// A suit, and which of its parts the player has.
class ShipShowItem : public Component {
  public:
    void Init(const Static_ShipPartSuit_t& suit);
    FIELDS(mShipIcon, mShipNameTxt, mSuiPianCountTxt, mEffectTxt, mShipPartShowItems, mLockObjs)

  private:
    Ref<Image> mShipIcon;
    Ref<Text> mShipNameTxt, mSuiPianCountTxt, mEffectTxt;
    std::vector<Ref<GoodsItem>> mShipPartShowItems;
    // Goes with mShipPartShowItems by position and must be at least as long as the places that are
    // filled, or at() throws.
    std::vector<Ref<Object>> mLockObjs;
};
COMPONENT(ShipShowItem)

class AllShipPartDialog : public BaseDialog {
  public:
    void Started() override;
    FIELDS(mShipShowItemObj, mContentTran, mEffectCountTxts)

  private:
    std::shared_ptr<const Prefab> mShipShowItemObj;
    Ref<Object> mContentTran;
    std::vector<Ref<Text>> mEffectCountTxts;  // the bonus for hull and guns
};
COMPONENT(AllShipPartDialog)

class ShipPartEffectDialog : public BaseDialog {
  public:
    void Started() override;
    FIELDS(mShipIcon, mDesTxt)

  private:
    Ref<Image> mShipIcon;
    Ref<Text> mDesTxt;
};
COMPONENT(ShipPartEffectDialog)

using namespace StaticDataInterface;

namespace {

// With the step that the ship has reached marked, if she wears the suit.
std::string Describe(const Static_ShipPartSuit_t& suit) {
    // Null when no suit is worn. Then, as for a suit other than the worn one, the plain
    // description is enough.
    auto worn = GameFunction::GetShipPartSuitData();
    if (!worn || worn->suitID != suit.SuitID) return Translated(suit.Des);
    // The suit's attribute stands in the table as text holding a number, which is the key under
    // which the worn suit's gain is found. Without an entry the gain counts as 0.
    auto* gain = worn->attributes.Find(AttributeType(Utils::IntParseByString(suit.AttributeType)));
    return ShipPartSuit->GetShipPartSuitDataDes(suit.SuitID, gain ? *gain : 0);
}

}  // namespace

void AllShipPartDialog::Started() {
    // One sequence for all rows: each takes 0.25 s to grow and starts when the one before it is
    // done, so the third starts after 0.5 s.
    auto rows = Tween::Sequence().SetTarget(this);
    for (auto* suit : ShipPartSuit->GetAllData()) {
        auto* row = Instantiate(mShipShowItemObj, mContentTran.get())->Get<ShipShowItem>();
        row->Init(*suit);
        // Starts at nothing, or the row would stand there in full size until its turn in the
        // sequence comes.
        row->object->SetScale(0);
        rows.Append(Tween::Scale(row, 1, 0.25f));
    }
    // The bonus goes by the levels of all parts together. Its values are shares in one string,
    // split at ';': "0.05;0.125" fills the texts with "+5%" and "+12.5%". Without a row, or with
    // too few values, the remaining texts show "+0%".
    auto* bonus = ShipPartSampleLevel->GetLevelData(GameFunction::GetShipPartAllLevel());
    auto values = Utils::ParseFloatStrings(bonus ? bonus->AttributeValue : "", ';');
    for (size_t i = 0; i < mEffectCountTxts.size(); ++i)
        mEffectCountTxts[i]->SetText(fmt::format("+{:.3g}%", i < values.size() ? values[i] * 100 : 0));
}

void ShipShowItem::Init(const Static_ShipPartSuit_t& suit) {
    mShipNameTxt->SetText(Translated(suit.Name));
    mEffectTxt->SetText(Describe(suit));
    UnityHelper::UpdateSprite("Common/ImageRes/ShipParts/" + suit.Icon + ".png", mShipIcon);
    auto parts = ShipPart->GetOneSuitDatas(suit.SuitID);
    int owned = 0;
    // Bounded by both lists: parts beyond the places are left out, and places beyond the parts
    // keep the look they have in the prefab.
    for (size_t i = 0; i < std::min(parts.size(), mShipPartShowItems.size()); ++i) {
        auto* part = UserModel::Instance().mNewShipPartInfos.Find(parts[i]->PartID);
        // An entry alone isn't enough: a part with quality level 0 is still shown locked and isn't
        // counted.
        bool isOwned = part && part->qualityLevel > 0;
        owned += isOwned;
        mLockObjs.at(i)->SetActive(!isOwned);
        mShipPartShowItems[i]->Init(GoodsInfo{GoodsType::ShipPart, parts[i]->PartID, 1}, true);
        // The item is given a count of 1 that would tell the player nothing here.
        mShipPartShowItems[i]->PropHideCount();
    }
    // The 3 is fixed text, not the size of the suit, so suits with another number of parts need a
    // change here too.
    mSuiPianCountTxt->SetText(fmt::format("{}/3", owned));
}

void ShipPartEffectDialog::Started() {
    auto worn = GameFunction::GetShipPartSuitData();
    auto* suit = worn ? ShipPartSuit->ShipPartSuitData(worn->suitID) : nullptr;
    // With no suit worn, or one that the table lacks, picture and text stay untouched.
    if (!suit) return;
    UnityHelper::UpdateSprite("Common/ImageRes/ShipParts/" + suit->Icon + ".png", mShipIcon);
    mDesTxt->SetText(Describe(*suit));
}
