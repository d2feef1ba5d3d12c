/*
 * Shows the state of one box and what is in it. Refresh reads the player's record again on each
 * call, so the owner has to call it regularly for the countdown to move; ShopDialog does so once a
 * second.
 */
#include "ShopAdsBox.h"

#include "StaticData/StaticConfig.h"
#include "StaticData/StaticProp.h"
#include "StaticData/StaticTranslationText.h"
#include "core/Utils/Time.h"
#include "engine/controls/Button.h"
#include "engine/controls/Image.h"
#include "engine/controls/Text.h"
#include "engine/object/Object.h"
#include "engine/object/Register.h"
#include "model/UserModel.h"
#include "rules/Numbers.h"
#include "ui/UnityHelper.h"

COMPONENT(ShopAdsBox)

void ShopAdsBox::Refresh() {
    // No record means that none of the day's times is used. With 3 allowed and 5 used, 0 are left
    // rather than -2.
    auto* box = UserModel::Instance().mShopBoxInfos.Find(type);
    // Who pays for more opens it more often.
    int left = std::max(StaticDataInterface::Configs->GetIntDataById(mTimesConfig) - (box ? box->times : 0), 0);
    // With no times left there is no countdown, just a grey button.
    bool isFilling = box && left > 0 && box->downTime > 0;
    mTimes->SetText(Translated("剩余{count}次", {{"count", left}}));
    mButton->SetStyle(left > 0 && !isFilling ? "blue" : "grey");
    mButtonIcon->SetActive(!isFilling);
    mDownTime->object->Parent()->SetActive(isFilling);
    if (isFilling) mDownTime->SetText(Utils::GetTimeMS(box->downTime));
}

void ShopAdsBox::ShowReward(const std::string& propID, int64_t count) {
    auto* prop = StaticDataInterface::Props->GetProps(propID);
    if (!prop) return;
    UnityHelper::UpdateSprite("Common/ImageRes/PropIcons/" + prop->BigIcon + ".png", mRewardIcon);
    mRewardCount->SetText(GameFunction::GetScienceNumber(count));
}
