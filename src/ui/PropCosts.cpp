/*
 * Fills one line for each prop of a price and tells whether the player can pay it all. Show
 * remembers its arguments, so that a change of the player's props can repeat it without the
 * caller. That repeat waits a frame in ShowAgain, and mIsOld keeps several messages in that time
 * from starting more than one.
 */
#include "PropCosts.h"

#include "BaseDialog.h"
#include "StaticData/StaticProp.h"
#include "UnityHelper.h"
#include "actions/Goods.h"
#include "core/MessageManager.h"
#include "core/Routes.h"
#include "engine/controls/Image.h"
#include "engine/controls/Text.h"
#include "engine/object/Object.h"
#include "engine/object/Register.h"
#include "rules/Numbers.h"
#include "rules/Ship.h"

COMPONENT(PropCosts)

void PropCosts::Created() {
    MessageManager::Hear(this, {Constant::MSG_UPDATE_PROPS}, [this] {
        // Sets the flag and looks at its old value in one step: only the first message finds it
        // false and starts the wait.
        if (!std::exchange(mIsOld, true)) ShowAgain();
    });
}

// Whoever has just paid doesn't see the price turn red: by the next frame the window shows another one, or is closing.
Task<> PropCosts::ShowAgain() {
    co_await NextFrame();
    // Cleared before the early way out below, so that later messages can start a new round either
    // way.
    mIsOld = false;
    // Without a dialog above it the price is still refreshed; only one that is being destroyed
    // stops it.
    auto* dialog = object->GetAbove<BaseDialog>();
    if (!dialog || !dialog->GetDestroy()) Show(mPropsIDs, mCounts, mIsShipWork);
}

bool PropCosts::Show(const std::vector<std::string>& propsIDs, const std::vector<int64_t>& counts, bool isShipWork) {
    // ShowAgain passes these members themselves, so they are then assigned to themselves, which
    // leaves a vector as it was.
    mPropsIDs = propsIDs;
    mCounts = counts;
    mIsShipWork = isShipWork;
    bool isAllOwned = true;
    for (size_t i = 0; i < mPropCosumeTxts.size(); ++i) {
        // A line needs both an id and a count: three ids with two counts use two lines, and the
        // others are hidden.
        bool isUsed = i < std::min(propsIDs.size(), counts.size());
        mPropCosumeTxts[i]->object->Parent()->SetActive(isUsed);
        if (!isUsed) continue;
        auto* prop = StaticDataInterface::Props->GetProps(propsIDs[i]);
        // An unknown id ends the filling here, and the price counts as one that can't be paid.
        if (!prop) {
            LogError(fmt::format("Props表中不存在{}", propsIDs[i]));
            return false;
        }
        // Work on the ship has its own test. For the rest the cost is passed as a change, so a
        // price of 5 goes in as -5.
        bool isOwned = isShipWork ? GameFunction::ShipWorkIsPayable({prop->Id}, {counts[i]})
                                  : ApiHelper::PropsIsEnough(prop->Id, -counts[i], false);
        isAllOwned &= isOwned;
        mPropCosumeTxts[i]->SetStyle(isOwned ? "number" : "short-bright");
        mPropCosumeTxts[i]->SetText(GameFunction::GetScienceNumber(counts[i]));
        UnityHelper::UpdateSprite("Common/ImageRes/PropIcons/" + prop->SmallIcon + ".png", mPropCosumeImgs[i]);
    }
    return isAllOwned;
}
