/*
 * Compares the player's cards with the price in the sailor's row, draws the share as a bar and
 * returns whether the next star can be paid for.
 */
#include "HeroStarCost.h"

#include "StaticData/StaticHero.h"
#include "core/Utils/Parse.h"
#include "engine/controls/Slider.h"
#include "engine/controls/Text.h"
#include "engine/object/Register.h"
#include "model/UserModel.h"

COMPONENT(HeroStarCost)

bool HeroStarCost::Show(const Static_Hero_t& row) {
    bool isLastStar = !StaticDataInterface::Hero->GetNextHeroData(row.ID);
    int64_t owned = UserModel::Instance().PropCount(row.UsePropIDs),
            needed = Utils::LongParseByString(row.UsePropCounts);
    mSuiPianTxt->SetActive(!isLastStar);
    mSuiPianTxt->SetText(fmt::format("{}/{}", owned, needed));
    // Enough cards fill the bar without a division, which also covers a price of zero; 3 of 12
    // give 0.25.
    mFillImg->SetValue(isLastStar || owned >= needed ? 1 : float(owned) / float(needed));
    return !isLastStar && owned >= needed;
}
