/*
 * Each refresh reads the crew and the static tables anew and keeps nothing of its own between
 * calls. The place leads to its default ship build row, that row to a job, and the job's two
 * semicolon lists give abilities and labels, which are matched by index and written into the text
 * slots.
 */
#include "CabinMsgPanel.h"

#include "CrewDuty.h"
#include "StaticData/StaticJob.h"
#include "StaticData/StaticShipBuild.h"
#include "StaticData/StaticTranslationText.h"
#include "core/Utils/Parse.h"
#include "core/Utils/Time.h"
#include "engine/controls/Text.h"
#include "engine/object/Object.h"
#include "engine/object/Register.h"
#include "rules/Cabins.h"
#include "rules/Heroes.h"

COMPONENT(CabinMsgPanel)

using namespace GameFunction;

namespace {

// In a cabin only the first ability raises the yield; the others save time.
std::string Effect(ShipBuildType place, JobNeedAttrType ability, bool isFirst) {
    if (place == ShipBuildType::Deck || isFirst)
        return fmt::format("+{}%", ToInt(100 * GetAOnWarCabinHeroEffectAttribute(place, ability)));
    int64_t saved = ToLong(GetCabinCollectionNeedTimeAddtion(place));
    // The minus is added only for a real saving, so that zero does not read as "-0".
    return (saved > 0 ? "-" : "") + Utils::GetTimeShort(saved);
}

}  // namespace

void CabinMsgPanel::Refresh(ShipBuildType place) {
    bool isDeck = place == ShipBuildType::Deck;
    // The deck is counted against the seats of the present ship stage, a cabin against the most it
    // can ever have.
    mOnWarTxt->SetText(fmt::format("{}/{}", GetShipBuildOnWarHeroUIDs(place).size(),
                                   isDeck ? CrewDuty::Seats(place) : CrewDuty::MostSeats(place)));
    auto* cabin = StaticDataInterface::ShipBuild->GetDefaultShipBuildData(place);
    auto* job = cabin ? StaticDataInterface::Job->GetJobData(cabin->Job) : nullptr;
    auto abilities = Utils::ParseIntStrings(job ? job->NeedAttrType : "", ';');
    auto labels = Utils::ParseStrings(Translated(job ? job->NeedAttrDes : ""), ';');
    for (size_t i = 0; i < mAttrTxts.size(); ++i) {
        // Labels come in pairs: ability 1 takes labels 2 and 3. A slot that lacks its ability or
        // either label is hidden before anything is indexed.
        bool isUsed = i < abilities.size() && i * 2 + 1 < labels.size();
        mAttrTxts[i]->SetActive(isUsed);
        if (!isUsed) continue;
        auto ability = JobNeedAttrType(abilities[i]);
        mAttrTxts[i]->SetText(fmt::format("{} {}\n{} {}", labels[i * 2],
                                          ToInt(GetAOnWarCanbinHeroAttribute(place, ability)), labels[i * 2 + 1],
                                          Effect(place, ability, i == 0)));
    }
}
