/*
 * Fills the panel that describes a cabin at its present level and, if there is one, at the next.
 * Below the description stands either the reason why the cabin cannot be raised yet or the price.
 * UpLv sends the request and, on success, announces it, which makes the open cabin windows redraw
 * themselves.
 */
#include "CabinBuildNoProductionSpecialItem.h"

#include "StaticData/StaticJob.h"
#include "StaticData/StaticShipBuild.h"
#include "StaticData/StaticTranslationText.h"
#include "actions/Cabins.h"
#include "core/Routes.h"
#include "core/Utils/Parse.h"
#include "engine/controls/Button.h"
#include "engine/controls/Image.h"
#include "engine/controls/Text.h"
#include "engine/object/Object.h"
#include "engine/object/Register.h"
#include "model/UserModel.h"
#include "rules/Cabins.h"
#include "screens/ship/BuildGate.h"
#include "ui/PropCosts.h"
#include "ui/UnityHelper.h"

COMPONENT(CabinBuildNoProductionSpecialItem)

using namespace StaticDataInterface;

namespace {

// Only the first attribute of the job counts: 0.25 gives +25%, a negative value brings its own
// minus sign, and a job without needs gives +0%.
std::string CrewBonus(ShipBuildType type, int jobID) {
    auto* job = Job->GetJobData(jobID);
    auto needs = Utils::ParseIntStrings(job ? job->NeedAttrType : "", ';');
    float bonus = needs.empty() ? 0 : GameFunction::GetAOnWarCabinHeroEffectAttribute(type, JobNeedAttrType(needs[0]));
    return fmt::format("{}{}% ({})", bonus < 0 ? "" : "+", ToInt(100 * bonus), Translated("船员增益"));
}

}  // namespace

void CabinBuildNoProductionSpecialItem::Init(ShipBuildType shipBuildType) {
    mShipBuildType = shipBuildType;
    auto* cabin = UserModel::Instance().mShipBuildInfos.Find(shipBuildType);
    int level = cabin ? cabin->buildLevel : 0;
    // Level 0 has to have a row too, as it describes a cabin not yet built. Without a row the
    // panel keeps what it showed before.
    auto* row = ShipBuild->GetShipBuildData(shipBuildType, level);
    if (!row) return;
    UnityHelper::UpdateSprite(
        fmt::format("Common/ImageRes/CabinShipBuild/{}_tubiao{}.png", row->Icon, level > 0 ? "" : "_hui"), mBuildIcon);
    mCurLvTxt->SetText(fmt::format("Lv.{}", level));
    mNpAttrLabelDesTxt->SetText(Translated(row->Des));
    bool isHouse = row->BuildPageType == int(BuildPageType::Cabin);
    mNpAttrTxt->SetActive(!isHouse);
    mNpAttrTxt->SetText(CrewBonus(shipBuildType, row->Job));

    // Null at the highest level; the button then reads as fully raised, and both gate and price
    // stay hidden.
    auto* next = ShipBuild->GetShipBuildData(shipBuildType, level + 1);
    mNextObj->SetActive(next && !isHouse);  // houses say the same at each level
    if (next) {
        mNpNextLvTxt->SetText(fmt::format("Lv.{}", next->Level));
        mNpNextLvRemainTxt->SetText(Translated(next->Des));
    }
    std::string gate = next ? BuildGate(shipBuildType) : "";
    mLockLvRemainTxt->SetActive(!gate.empty());
    mLockLvRemainTxt->SetText(gate);
    mCosts->SetActive(next && gate.empty());
    // The price is taken from the present level's row, not the next one's. It is filled in only
    // when nothing else bars the way, and its answer colours the button.
    bool isOwned = next && gate.empty() && mCosts->Show(row->UseGoodsIDs, row->UseGoodsCounts, true);
    mUpLvBtn->SetStyle(isOwned ? "green" : "grey");
    mUpLvLabelTxt->SetText(Translated(!next ? "已满级" : level > 0 ? "升级" : "建造"));
}

void CabinBuildNoProductionSpecialItem::UpLv() {
    // An error ends here without a tip or message, so nothing is redrawn.
    ApiHelper::StartUpLevelShipBuild(mShipBuildType, Always([](int error) {
                                         if (error) return;
                                         ApiHelper::Tip("升级成功");
                                         ApiHelper::Announce(Constant::MSG_NOTIFY_UP_LV_CABINSHIPBUILD);
                                     }));
}
