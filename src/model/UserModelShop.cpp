// Sign-in, the rating question, the shop, gifts, one-off rewards and the counters of advertisements.

#include "StaticData/StaticPayShop.h"
#include "core/Constant.h"
#include "model/UserModel.h"
#include "rules/Goods.h"

// --- Sign-in and one-off questions

void UserModel::SignIn() {
    mIsSignIn = true;
    Add(mSignInDayIndex, 1);
    AddDayData(Constant::KEY_SIGN_IN);
}

void UserModel::OpenFiveStar() { Change(mIsCompleteFiveStar) = true; }

void UserModel::ShowFiveStar() {
    mIsShowFiveStar = true;
    AddDayData(Constant::KEY_SHOW_FIVE_STAR);
}

void UserModel::CreateShortcut() { Change(mIsCreateShortcut) = true; }

void UserModel::ReceiveSideBarReward() {
    mIsReciveSideBarReward = true;
    AddDayData(Constant::KEY_SIDE_BAR_REWARD);
}

// --- Shop and gifts

void UserModel::PurchaseShopGoods(const std::string& shopGoodsId) {
    auto* offer = StaticDataInterface::PayShop->GetPayShop(shopGoodsId);
    if (!offer) return;
    // Once bought, the goods are no longer a pushed offer: MoveGiftPushes has nothing left to
    // count down, and a later AddGiftPushInfo starts with a new entry and a full limit.
    mGiftPushInfos.erase(shopGoodsId);
    // The 2 is a value of GiftType, not a number of days.
    constexpr int kThreeDays = 2;
    if (offer->GiftType == kThreeDays) BuyThreeDayGift(shopGoodsId);
    // The lookup makes the record at the first purchase, so the id has to be written into it as
    // well.
    auto& bought = mPurchaseGoodsInfos[shopGoodsId];
    bought.goodsID = shopGoodsId;
    Add(bought.buyTimes, 1);
}

void UserModel::FirstBuyShopGoods(const std::string& shopGoodsID) { AddOnce(mShopFirtstBuyGoodsIDs, shopGoodsID); }

// Buying again replaces the whole record, so dayIndex is back at 1 and isSigin at false.
void UserModel::BuyThreeDayGift(const std::string& giftID) { Change(mThreeDayGiftInfos)[giftID] = {giftID, 1, false}; }

// A gift bought with dayIndex 1 stands at 2 after the first receipt. One that isn't in the list
// changes nothing and records no day data.
void UserModel::ReceiveThreeDayGift(const std::string& giftID) {
    auto* gift = mThreeDayGiftInfos.Find(giftID);
    if (!gift) return;
    Add(gift->dayIndex, 1);
    gift->isSigin = true;
    AddDayData(Constant::KEY_THREE_DAY_GIFT_SIGN);
}

void UserModel::ReceiveVipDayReward(const std::string& giftID) {
    AddOnce(mVipDayGifts, giftID);
    AddDayData(Constant::KEY_VIP_DAY_REWARD);
}

void UserModel::AddGiftPushInfo(const std::string& giftID) {
    auto* offer = StaticDataInterface::PayShop->GetPayShop(giftID);
    if (!offer) return;
    // The game makes offers by itself.
    Age([&] {
        auto* gift = mGiftPushInfos.Find(giftID);
        if (!gift) {
            gift = &mGiftPushInfos[giftID];
            gift->giftID = giftID;
            // Minutes become seconds: a LimitDownTime of 30 gives 1800. It is set with the entry
            // alone, so pushing the gift again doesn't prolong the offer.
            gift->limitTime = int64_t(offer->LimitDownTime) * 60;
            gift->rewardInfos =
                GameFunction::GetGoodsInfo(offer->ExtraRewardTypes, offer->ExtraRewardIds, offer->ExtraRewardCounts);
        }
        Add(gift->pushTimes, 1);
        // Unlike the limit, the cool time starts afresh with every push.
        gift->coolTime = offer->PushCD;
        AddDayData(Constant::KEY_GIFT_PUST_TIMES);
    });
}

// Both rewards of a chapter share one record; a call sets one flag and leaves the other as it was.
void UserModel::ReceiveBattlePassReward(int chapterID, bool isFree) {
    auto& rewards = Change(mBattlePassRewardInfos)[chapterID];
    rewards.chapterID = chapterID;
    (isFree ? rewards.freeReward : rewards.payReward) = true;
}

void UserModel::BuyDailyAdResource(int times) {
    Add(mDailyAdResourcreBuyTimes, times);
    AddDayData(Constant::KEY_DAYILY_AD_RESOURCE_TIMES);
}

void UserModel::ReceiveShareInviteReward(int rewardID) { AddOnce(mShareInviteRewardIDs, rewardID); }
void UserModel::ReceivePreFunctionReward(int functionID) { AddOnce(mPreFunctionRewardIDs, functionID); }
void UserModel::ReceiveChapterReward(int processRewardID) { AddOnce(mChapterProcessRewardIDs, processRewardID); }
// From 0, UpdateOffLineTime gathers time again up to its maximum.
void UserModel::ReceiveOffLineReward() { Change(mOffLineRewardTime) = 0; }

// --- Advertisements

void UserModel::AddAdsTotalTimes() { Add(mAdsTotalTimes, 1); }

void UserModel::AddDayAdsTimes(int times) {
    Add(mDayAdsTimes, times);
    AddDayData(Constant::KEY_DAY_ADS_TIMES);
}

void UserModel::UpdateFunctionDayAdTimes(int adsKey, int addTimes) {
    Add(mFunctionDayAds[adsKey], addTimes);
    AddDayData(Constant::KEY_FUNCTION_DAY_ADS_TIMES);
}

void UserModel::AddAdsAssistanceTimes() { Add(mAdsAsstanceTimes, 1); }
// Keeps the id of the reward taken last, not a number of times.
void UserModel::ReceiveAdsAssistanceReward(int adsID) { Change(mReceiveAdsAsstanceTimes) = adsID; }
