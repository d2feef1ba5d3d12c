/*
 * Fills the head of a cabin window from the player's cabin and the static tables. Show looks up
 * the row for the cabin's level, then passes the job to ShowJob, a seat number to each visible
 * crew item and the type to the bonus panel. It also stores the type, which OnWarHeroBtnCallBack
 * needs later when a crew item reports a tap.
 */
#include "CabinHead.h"

#include "CabinBuildOnWarItem.h"
#include "CabinCrewBonus.h"
#include "StaticData/StaticJob.h"
#include "StaticData/StaticShipBuild.h"
#include "StaticData/StaticTranslationText.h"
#include "core/Dialogs.h"
#include "core/Utils/Parse.h"
#include "engine/controls/Text.h"
#include "engine/object/Object.h"
#include "engine/object/Register.h"
#include "model/UserModel.h"
#include "rules/EntryType.h"
#include "ui/DialogManager.h"

COMPONENT(CabinHead)

using namespace StaticDataInterface;

namespace {

// "(手艺、智力)"
std::string GetJobNeedAttrText(const std::vector<int>& abilities) {
    std::string text;
    for (int ability : abilities) {
        constexpr const char* names[] = {"", "炮术", "手艺", "智慧"};
        // The empty name at index 0 lets ability numbers index the array directly. Numbers outside
        // 1 to 3 are skipped before the lookup, so {2, 3} gives "(手艺、智慧)" and an empty list gives
        // "()".
        if (ability < 1 || ability > 3) continue;
        text += (text.empty() ? "" : Translated("、")) + Translated(names[ability]);
    }
    return "(" + text + ")";
}

}  // namespace

void CabinHead::Show(ShipBuildType type) {
    mShipBuildType = type;
    auto* cabin = UserModel::Instance().mShipBuildInfos.Find(type);
    int level = cabin ? cabin->buildLevel : 0;
    auto* row = ShipBuild->GetShipBuildData(type, level);
    // If the table has no row for this level, the row of the highest level lends its name, job and
    // page type. The label below still shows the real level, which is 0 for a cabin the player
    // does not have.
    if (!row) row = ShipBuild->GetShipBuildData(type, ShipBuild->GetShipBuildMaxLevel(type));
    if (!row) return;
    mNameTxt->SetText(Translated(row->Name));
    mLvTxt->SetText(fmt::format("Lv.{}", level));
    ShowJob(row->Job);
    int seats = ShipBuild->GetMaxOnWarHeroCount(type);
    for (int i = 0; i < int(mCabinBuildOnWarItems.size()); ++i) {
        // Items beyond the cabin's seats are hidden and not initialised. Seats count from 1, hence
        // i + 1.
        mCabinBuildOnWarItems[i]->SetActive(i < seats);
        if (i < seats)
            mCabinBuildOnWarItems[i]->Init(i + 1, type, On(this, [this](int64_t uid) { OnWarHeroBtnCallBack(uid); }));
    }
    bool isHouse = row->BuildPageType == int(BuildPageType::Cabin);
    mCrewBonus->SetActive(isHouse);
    if (isHouse) mCrewBonus->Show(type);
}

void CabinHead::ShowJob(int jobID) {
    auto* job = Job->GetJobData(jobID);
    if (!job) return;
    mJobNameTxt->SetText(Translated(job->JobName));
    mJobNeedAttrTxt->SetText(GetJobNeedAttrText(Utils::ParseIntStrings(job->NeedAttrType, ';')));
}

void CabinHead::OnWarHeroBtnCallBack(int64_t heroUid) {
    DialogManager::Instance().CreateDialog(
        Constant::MyHerosDialog, {{"shipBuildType", mShipBuildType}, {"heroUid", heroUid}, {"Type", EntryType::Cabin}});
}
