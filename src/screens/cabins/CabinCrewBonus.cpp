/*
 * Fills the panel that tells what the crew adds to a house: a title with the job's name, then one
 * row for each effect. The labels come from one translated text split at semicolons, the values
 * from the rules for that cabin. Without a job for the cabin's level the panel stays as it was.
 */
#include "CabinCrewBonus.h"

#include "StaticData/StaticJob.h"
#include "StaticData/StaticShipBuild.h"
#include "StaticData/StaticTranslationText.h"
#include "core/Utils/Parse.h"
#include "core/Utils/Text.h"
#include "core/Utils/Time.h"
#include "engine/controls/Text.h"
#include "engine/object/Object.h"
#include "engine/object/Register.h"
#include "model/UserModel.h"
#include "rules/Cabins.h"

COMPONENT(CabinCrewBonus)

using namespace StaticDataInterface;

void CabinCrewBonus::Show(ShipBuildType type) {
    auto* cabin = UserModel::Instance().mShipBuildInfos.Find(type);
    auto* row = ShipBuild->GetShipBuildData(type, cabin ? cabin->buildLevel : 0);
    auto* job = row ? Job->GetJobData(row->Job) : nullptr;
    if (!job) return;
    mPTitleTxt->SetText(Translated("{job}增益", {{"job", Translated(job->JobName)}}));
    auto labels = Utils::ParseStrings(Translated(job->NeedAttrDes), ';');
    for (size_t i = 0; i < mPAttrTxts.size(); ++i) {
        // Labels sit at the odd positions. Of four parts, row 0 takes part 1 and row 1 takes part
        // 3, while row 2 would need part 5 and is hidden.
        bool isUsed = i * 2 + 1 < labels.size();
        mPAttrTxts[i]->object->Parent()->SetActive(isUsed);
        if (!isUsed) continue;
        mPAttrLabelTxts[i]->SetText(Utils::Replace(labels[i * 2 + 1], ":", ""));
        // The first row is a share of the output, so 0.25 reads "+25%"; later rows show the time
        // saved.
        if (i == 0) {
            mPAttrTxts[i]->SetText(
                fmt::format("+{}%", ToInt(100 * GameFunction::GetCabinCollectionOutPutAddition(type))));
        } else {
            int64_t saved = ToLong(GameFunction::GetCabinCollectionNeedTimeAddtion(type));
            // The minus sign appears only when time is really saved, so zero stands without one.
            mPAttrTxts[i]->SetText((saved > 0 ? "-" : "") + Utils::GetTimeHMS(saved));
        }
    }
}
