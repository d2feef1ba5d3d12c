// What a ship of the fleet wears, and what all skins of the player add.

#include "FleetSkinLook.h"
#include "StaticData/StaticFleetBuild.h"
#include "StaticData/StaticFleetSkin.h"
#include "StaticData/StaticFleetSkinUpLevel.h"
#include "StaticData/StaticShipAttribute.h"
#include "StaticData/StaticTranslationText.h"
#include "actions/FleetSkins.h"
#include "engine/controls/Image.h"
#include "engine/controls/Text.h"
#include "engine/input/Input.h"
#include "engine/object/Object.h"
#include "engine/object/Register.h"
#include "model/UserModel.h"
#include "rules/Fleet.h"
#include "rules/Numbers.h"
#include "ui/BaseDialog.h"
#include "ui/DialogManager.h"
#include "ui/RowList.h"
#include "ui/UnityHelper.h"

using namespace StaticDataInterface;

// What one item needs to draw itself. The skin has to be set, since Show reads it unchecked;
// Refresh fills it from the table's rows.
struct FleetSkinCell {
    const Static_FleetSkin_t* skin = nullptr;
    int bodyType = 1;
    bool isWorn = false;
};

// Shows a skin whether the player owns it or not. It keeps no data of its own beyond the id in its
// object's name.
class FleetSkinItem : public Component {
  public:
    void Show(const FleetSkinCell& cell);
    void ButtonClick();
    FIELDS(mSelect, mLook, mAddName, mAddNum, mDes)
    HANDLERS(ButtonClick)

  private:
    Ref<Object> mSelect;
    Ref<FleetSkinLook> mLook;
    Ref<Text> mAddName, mAddNum;
    Ref<Text> mDes;  // how many ships wear it, and how many can
};
COMPONENT(FleetSkinItem)

class FleetSkinDialog : public BaseDialog {
  public:
    void Started() override;
    void Wear(const std::string& id);
    FIELDS(mFleetIcon, mFleetName, mFleetType, mAddDeses, mSkins)

  private:
    void Refresh();

    Ref<Image> mFleetIcon;
    Ref<Text> mFleetName, mFleetType;
    std::vector<Ref<Text>> mAddDeses;
    RowList<FleetSkinItem> mSkins;
    // The slot of the ship, not her record: row and worn skin are looked up again by it at each
    // refresh.
    int mShipID = 0;
};
COMPONENT(FleetSkinDialog)

// --- A skin

void FleetSkinItem::Show(const FleetSkinCell& cell) {
    auto& skin = *cell.skin;
    // ButtonClick passes this name on as the id, so nothing else may rename the object.
    object->name = skin.ID;
    mSelect->SetActive(cell.isWorn);
    mLook->Show(skin, cell.bodyType);
    auto* owned = UserModel::Instance().mFleetSkinInfo.Find(skin.ID);
    // Only the first attribute is named; a skin without any falls back to the default type.
    auto type = skin.AttributeTypes.empty() ? AttributeType() : AttributeType(skin.AttributeTypes[0]);
    auto* attribute = ShipAttribute->GetShipAttribute(type);
    mAddName->SetText(attribute ? Translated(attribute->Des) : "");
    // A skin that isn't owned is shown with its bonus at level 0.
    mAddNum->SetText(fmt::format("+{:.4g}%", GameFunction::GetSkinAddAttribute(skin.ID, owned ? owned->level : 0)));
    auto* level = owned ? FleetSkinUpLevel->GetFleetSkinLevel(owned->level) : nullptr;
    // How many ships may wear it depends on the level of the owned skin, so the line stays empty
    // for one that isn't owned.
    mDes->SetText(level ? Translated("可配置:{worn}/{most}", {{"worn", GameFunction::GetFleetSkinWearCount(skin.ID)},
                                                              {"most", level->EquipCount}})
                        : "");
}

void FleetSkinItem::ButtonClick() { object->GetAbove<FleetSkinDialog>()->Wear(object->name); }

// --- The window

void FleetSkinDialog::Started() {
    mShipID = GetParameter("FleetID").Get<int>(0);
    auto* row = GameFunction::GetFleetSlotRow(mShipID);
    if (!row) {
        LogError(fmt::format("不存在的FleetID：{}", mShipID));
        // Leaves before Refresh, which reads the row unchecked.
        return void(DialogManager::Instance().DestroyDialog(this));
    }
    mFleetName->SetText(Translated(row->Name));
    mFleetType->SetText(Translated(row->BodyType == 1 ? "小型船" : row->BodyType == 2 ? "中型船" : "大型船"));
    // In the order of the texts in mAddDeses; the loop stops at the shorter of the two.
    constexpr AttributeType totals[] = {AttributeType::GunDamageBase, AttributeType::MaxHpFinalPct,
                                        AttributeType::SkillDamageBase};
    for (size_t i = 0; i < std::min(std::size(totals), mAddDeses.size()); ++i) {
        float sum = 0;
        // Adds up the owned skins whose first attribute is the one asked for, worn or not: 1.5 and
        // 2 give "+3.5%". As wearing plays no part in the choice, this is done once here and not
        // in Refresh.
        for (auto& [id, owned] : UserModel::Instance().mFleetSkinInfo) {
            auto* skin = FleetSkin->GetFleetSkin(id);
            if (skin && !skin->AttributeTypes.empty() && skin->AttributeTypes[0] == int(totals[i]))
                sum += GameFunction::GetSkinAddAttribute(id);
        }
        mAddDeses[i]->SetText(fmt::format("+{:.4g}%", sum));
    }
    Refresh();
}

void FleetSkinDialog::Refresh() {
    auto& row = *GameFunction::GetFleetSlotRow(mShipID);
    const std::string& worn = GameFunction::GetFleetSlot(mShipID)->skinID;
    auto* skin = FleetSkin->GetFleetSkin(worn);
    // A worn skin brings its own icon for the ship's body type; without one the ship's usual icon
    // is used.
    UnityHelper::UpdateSprite(
        "Common/ImageRes/" + (skin ? "ShipSkinIcon/" + GetSkinIcon(*skin, row.BodyType) : "ShipIcon/" + row.BigIcon) +
            ".png",
        mFleetIcon);
    std::vector<FleetSkinCell> skins;
    // Lists all skins of the table, so that locked ones can be seen too; Wear turns those away.
    for (auto* one : FleetSkin->Rows()) skins.push_back({one, row.BodyType, one->ID == worn});
    mSkins.Show(std::move(skins));
}

// The worn one is taken off.
void FleetSkinDialog::Wear(const std::string& id) {
    if (!UserModel::Instance().mFleetSkinInfo.contains(id)) return ApiHelper::Tip("未解锁");
    // A copy, because taking the skin off may change the record, and the comparison below needs
    // the old id.
    std::string worn = GameFunction::GetFleetSlot(mShipID)->skinID;
    if (!worn.empty()) ApiHelper::WearOffFleetSkin(mShipID);
    // With A worn, a tap on A only takes it off, while a tap on B takes A off and puts B on. With
    // nothing worn, B is simply put on.
    if (id != worn) ApiHelper::WearFleetSkin(id, mShipID);
    Input::Instance().Pause();  // another tap there takes it off again
    Refresh();
}
