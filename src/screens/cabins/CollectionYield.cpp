/*
 * Shows the goods of one run with their amounts, the rate per minute and the length of the run.
 * The four row lists run in parallel: one index picks the row, picture, amount and rate for one
 * kind of goods, so they need equal lengths.
 */
#include "CollectionYield.h"

#include "StaticData/StaticProp.h"
#include "StaticData/StaticTranslationText.h"
#include "core/Utils/Time.h"
#include "engine/controls/Image.h"
#include "engine/controls/Text.h"
#include "engine/object/Object.h"
#include "engine/object/Register.h"
#include "rules/Numbers.h"
#include "ui/UnityHelper.h"

COMPONENT(CollectionYield)

namespace {

std::string PerMinute(float amount) {
    auto whole = ToLong(amount);
    // 2.5 keeps its decimal, while 3.0 and amounts above 10000 are written as whole numbers by
    // GetScienceNumber.
    bool isWhole = amount == float(whole) || amount > 10000;
    return fmt::format("({}{})", isWhole ? GameFunction::GetScienceNumber(whole) : fmt::format("{:.1f}", amount),
                       Translated("/分钟"));
}

}  // namespace

void CollectionYield::Show(const std::vector<GoodsInfo>& goods, int64_t seconds) {
    mTimeTxt->SetText(Utils::GetTimeHMS(seconds));
    for (size_t i = 0; i < mRowObjs.size(); ++i) {
        auto* prop = i < goods.size() ? StaticDataInterface::Props->GetProps(goods[i].ID) : nullptr;
        // A row without goods, or whose goods are not in the table, is hidden.
        mRowObjs[i]->SetActive(prop);
        if (!prop) continue;
        UnityHelper::UpdateSprite("Common/ImageRes/PropIcons/" + prop->SmallIcon + ".png", mPropImgs[i]);
        mPropTxts[i]->SetText(GameFunction::GetScienceNumber(goods[i].count));
        // 30 goods in 600 seconds make 3 a minute; a run of no length shows 0 instead of dividing
        // by zero.
        mMinPropTxts[i]->SetText(PerMinute(seconds > 0 ? float(goods[i].count) * 60 / float(seconds) : 0));
    }
}
