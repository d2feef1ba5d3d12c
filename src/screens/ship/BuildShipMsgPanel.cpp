/*
 * Shows the facility chosen on deck: its values beside those of the next level, the price or what
 * stands in its way, and the button that starts the work. Init keeps the facility and a callback;
 * RefreshUI then redraws everything from the player's data and the tables, so it can be repeated
 * at any time after Init. UpLv starts the work and, on success, updates this panel, the cards and
 * the owner in turn.
 */
#include "BuildShipMsgPanel.h"

#include <cmath>

#include "BuildGate.h"
#include "StaticData/StaticTranslationText.h"
#include "actions/Cabins.h"
#include "core/GameSettings.h"
#include "core/Routes.h"
#include "core/Utils/Text.h"
#include "engine/controls/Button.h"
#include "engine/controls/Image.h"
#include "engine/controls/Text.h"
#include "engine/object/Object.h"
#include "engine/object/Register.h"
#include "model/UserModel.h"
#include "rules/Ship.h"
#include "ui/UnityHelper.h"

COMPONENT(BuildShipMsgPanel)

using namespace StaticDataInterface;
using enum AttributeType;

namespace {

// What facilities on deck give, by the attribute's part; "" for what has no effect yet.
const char* AttributeLabel(int part) {
    // Tested before the lookup, because this attribute has a label too and would otherwise be
    // shown while it does nothing.
    if (AttributeType(part) == RudderClickAddEnergyAdd && !GameFunction::IsHelmTurned()) return "";
    // Holds the keys for translation, so the caller has to pass a label through Translated.
    // Several attributes may share one label.
    static const std::unordered_map<AttributeType, const char*> labels = {
        {MaxHpAdd, "船体耐久"},
        {MaxHpPct, "船体耐久"},
        {OnceRewardByGoldBase, "金币收入"},
        {SailIncomeBase, "发现的金币"},
        {RudderClickAddEnergyAdd, "每次掌舵"},
        {SalvageGainBase, "打捞收获"},
        {SalvageGainAdd, "打捞收获"},
        {CarryGunPowerAdd, "每次装药"},
        {CrewMembersIncreaseTheChargingValueOfCookingAdd, "掌勺力气"},
        {FoodProductionAdd, "小鱼的食物"},
        {FishTimeAdd, "垂钓时间"},
        {AvoidInjuryBase, "减少受伤"},
        {ShipCapacityAdd, "载货量"},
        {CrewToIncreaseTheDecompositionTableValueAdd, "分拣力气"},
        {RecoveHPAdd, "每次修补"},
        {SkillDamageBase, "技能伤害"}};
    auto label = labels.find(AttributeType(part));
    return label == labels.end() ? "" : label->second;
}

std::string Gain(float value) {
    // The tables hold shares and plain amounts alike, told apart by the fraction: 0.15 becomes
    // "+15%" and 20 becomes "+20". Rounding keeps a share such as 0.29, which a float can't hold
    // exactly, from losing a point when it is cut to an integer.
    bool isShare = value != std::floor(value);
    return isShare ? fmt::format("{:+d}%", ToInt(std::round(value * 100))) : fmt::format("{:+d}", ToInt(value));
}

}  // namespace

void BuildShipMsgPanel::Init(ShipBuildType shipBuildType, Action<> begun) {
    mShipBuildType = shipBuildType;
    // Runs after work has been started successfully, not on each tap.
    mUpLvCallBack = std::move(begun);
    RefreshUI();
}

void BuildShipMsgPanel::RefreshUI() {
    auto* cabin = UserModel::Instance().mShipBuildInfos.Find(mShipBuildType);
    // A facility that isn't aboard is previewed with its first level.
    auto* row = ShipBuild->GetShipBuildData(mShipBuildType, cabin ? cabin->buildLevel : 1);
    if (!row) return LogError(fmt::format("不存在的{}", int(mShipBuildType)));
    // Null at the last level of the table, which the rest of the method takes as fully raised.
    auto* next = ShipBuild->GetShipBuildData(mShipBuildType, row->Level + 1);
    mNameTxt->SetText(Translated(row->Name));
    mBuildLvTxt->SetText(fmt::format("Lv.{}", row->Level));
    mBuildDesTxt->SetText(Utils::Replace(Translated(row->Des), ";", "\n"));
    UnityHelper::UpdateSprite("Common/ImageRes/CabinOutShipBuild/" + row->Icon + ".png", mBuildImg);
    ShowAttributes(*row, next);

    bool isPending = cabin && cabin->buildStatus == TaskStatus::Pending;
    // At the last level there is nothing to hold back, so no reason is asked for.
    std::string gate = next ? BuildGate(mShipBuildType) : "";
    bool isOpen = next && !isPending && gate.empty();
    // One label serves two cases: work under way comes first, and "fully raised" is shown when
    // there is no next level.
    mIsBuildIngObj->SetActive(isPending || !next);
    mIsBuildIngObj->SetText(Translated(isPending ? "船只建造中" : "已满级"));
    mUnlockLvTxt->SetActive(!isPending && !gate.empty());
    mUnlockLvTxt->SetText(gate);
    mCosts->SetActive(isOpen);
    bool isReady =
        isOpen && mCosts->Show(row->UseGoodsIDs, row->UseGoodsCounts, true) && GameFunction::ShipBuildIsCanStartMark();
    mRedObj->SetActive(isReady);
    mUpLvButton->SetActive(!isPending && next);
    mUpLvButton->SetStyle(isReady ? "green" : "grey");
    // Level 0 is something not built yet, so the button says build instead of upgrade.
    mUpLvLabelImg->SetText(Translated(row->Level > 0 ? "升级" : "建造"));
}

void BuildShipMsgPanel::ShowAttributes(const Static_ShipBuild_t& row, const Static_ShipBuild_t* next) {
    // The next level may bring an attribute that this one lacks, so its list is preferred; the
    // present value is then shown as "0".
    auto& types = next ? next->AttributeTypes : row.AttributeTypes;
    for (size_t i = 0; i < mAttributeNames.size(); ++i) {
        const char* label = i < types.size() ? AttributeLabel(types[i]) : "";
        // The parent holds the whole line, so a missing label hides name and values together.
        mAttributeNames[i]->object->Parent()->SetActive(*label);
        if (!*label) continue;
        mAttributeNames[i]->SetText(Translated(label));
        mAttributeValues[i]->SetText(i < row.AttributeValues.size() ? Gain(row.AttributeValues[i]) : "0");
        mNextAttributeValues[i]->object->Parent()->SetActive(next);
        // Here the next level needs a value for each labelled attribute, or at() throws.
        if (next) mNextAttributeValues[i]->SetText(Gain(next->AttributeValues.at(i)));
    }
}

void BuildShipMsgPanel::UpLv() {
    ApiHelper::StartUpLevelShipBuild(mShipBuildType, On(this, [this](int error) {
                                         // On an error the panel stays as it was.
                                         if (error) return;
                                         // Reads the status that the start has just set, so it
                                         // belongs in the answer and not after the call. Then the
                                         // panel, the cards and the owner's totals follow, all
                                         // from the changed data.
                                         ShowWorkBegun(mShipBuildType);
                                         RefreshUI();
                                         ApiHelper::Announce(Constant::MSG_NOTIFY_REFRESH_BUILDITEM_RED);
                                         mUpLvCallBack();
                                     }));
}

void BuildShipMsgPanel::GMButtonClick() {
    if (!GameSettings::Instance().GM_TOOL_ENBALE) return;
    ApiHelper::StartUpLevelShipBuild(mShipBuildType, On(this, [this](int error) {
                                         if (error) return;
                                         // Finishes the work as soon as it has been started,
                                         // without waiting for the crew.
                                         ApiHelper::UpLevelShipBuild(mShipBuildType);
                                         ApiHelper::Tip("GM 升级成功");
                                     }));
}
