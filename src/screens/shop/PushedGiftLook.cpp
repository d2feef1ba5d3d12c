/*
 * Shows one offer that runs for a limited time and sells it. Show joins the player's record of the
 * offer with its row in the pay shop, settles whether it is a sailor or a gun, and leaves the
 * prices and the other goods to OfferLook. After that ShowTime counts down each second, and
 * announces the refresh message on which the dialogs drop what has ended.
 */
#include "PushedGiftLook.h"

#include "OfferLook.h"
#include "StaticData/StaticGunType.h"
#include "StaticData/StaticHero.h"
#include "StaticData/StaticPayShop.h"
#include "StaticData/StaticProp.h"
#include "StaticData/StaticTranslationText.h"
#include "actions/Shop.h"
#include "core/Routes.h"
#include "core/Utils/Parse.h"
#include "core/Utils/Time.h"
#include "engine/controls/Image.h"
#include "engine/controls/Text.h"
#include "engine/object/Object.h"
#include "engine/object/Register.h"
#include "model/UserModel.h"
#include "rules/Gifts.h"
#include "rules/Goods.h"
#include "screens/guns/GunLook.h"
#include "ui/HeroUISkeletonCtr.h"
#include "ui/UnityHelper.h"

COMPONENT(PushedGiftLook)

void PushedGiftLook::Started() {
    Every(1, [this] { ShowTime(); });
}

bool PushedGiftLook::Show(const std::string& giftID) {
    using namespace StaticDataInterface;
    auto* push = UserModel::Instance().mGiftPushInfos.Find(giftID);
    auto* offer = PayShop->GetPayShop(giftID);
    // Leaves before anything is changed, so after false the members still hold the previous gift,
    // if there was one.
    if (!push || push->limitTime <= 0 || !offer || GameFunction::HasOwnedContent(*offer)) return false;
    mGiftId = giftID;

    // Which sailor it is was drawn when the offer began. A gun is in the first crate.
    bool isHero = !push->rewardInfos.empty();
    auto* crate = isHero || offer->RewardIds.empty() ? nullptr : Props->GetProps(offer->RewardIds[0]);
    mHero = isHero ? StaticDataInterface::Hero->GetDataByTypeID(push->rewardInfos[0].ID) : nullptr;
    mGun = crate ? StaticDataInterface::GunType->GetGunTypeData(crate->Parameter) : nullptr;
    // Aptitude reads mGun, which therefore has to be set before.
    if (mGun) mGunLook->Show(mGun->ID, Aptitude());
    mObjectHero->SetActive(mHero);
    mObjectGun->SetActive(mGun);
    if (mHero) {
        mHeroUISkeletonCtr->Init(mHero->SpineIndex);
        UnityHelper::UpdateSprite(
            fmt::format("Common/ImageRes/QualityImages/img_tongyong_pinzhizi{}.png", mHero->Quality),
            mImageHeroQuality);
    }
    mTextName->SetText(Translated(mHero ? mHero->Name : mGun ? mGun->Name : offer->Name));
    // Without a sailor the first reward is the crate already shown as the gun, so the cells begin
    // with the second.
    mOffer->Show(*offer, isHero ? 0 : 1);
    mTextLeftTime->SetText(Utils::GetTimeHMS(push->limitTime));
    return true;
}

// Needs a gun. "80;120" gives 80.
int PushedGiftLook::Aptitude() const { return Utils::ParseIntStrings(mGun->BaseAptitude, ';').at(0); }

void PushedGiftLook::ShowTime() {
    auto* push = UserModel::Instance().mGiftPushInfos.Find(mGiftId);
    if (push) mTextLeftTime->SetText(Utils::GetTimeHMS(push->limitTime));
    // Repeats each second until the offer is taken away or renewed.
    if (!push || push->limitTime <= 0) ApiHelper::Announce(Constant::MSG_NOTIFY_REFRESH_PREFERENTIAL_GIFT_DIALOG);
}

void PushedGiftLook::Buy() {
    // It ran out a moment ago, and the sailor with it.
    if (mHero && !UserModel::Instance().mGiftPushInfos.contains(mGiftId)) return ApiHelper::Tip("已结束");
    ApiHelper::PurchaseShopGoods(mGiftId, GameFunction::ShowReceived(Always([] {
                                     ApiHelper::Announce(Constant::MSG_NOTIFY_REFRESH_PREFERENTIAL_GIFT_DIALOG);
                                 })));
}
