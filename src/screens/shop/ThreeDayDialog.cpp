// Two offers, each with a sailor and goods for three days. They are collected day by day.

#include "OfferLook.h"
#include "StaticData/StaticConfig.h"
#include "StaticData/StaticHero.h"
#include "StaticData/StaticPayShop.h"
#include "StaticData/StaticSkill.h"
#include "StaticData/StaticThreeDayGift.h"
#include "StaticData/StaticTranslationText.h"
#include "actions/Gifts.h"
#include "actions/Shop.h"
#include "core/Dialogs.h"
#include "core/MessageManager.h"
#include "core/Routes.h"
#include "core/Utils/Time.h"
#include "engine/controls/Image.h"
#include "engine/controls/Text.h"
#include "engine/object/Object.h"
#include "engine/object/Register.h"
#include "model/HeroBaseInfo.h"
#include "model/UserModel.h"
#include "rules/Gifts.h"
#include "rules/Goods.h"
#include "ui/BaseDialog.h"
#include "ui/DialogManager.h"
#include "ui/GoodsItem.h"
#include "ui/HeroUISkeletonCtr.h"
#include "ui/UnityHelper.h"

using StaticDataInterface::PayShop;

namespace {

// The sailor who comes with the offer, with one star, two and so on.
std::vector<const Static_Hero_t*> SailorOf(const Static_PayShop_t& offer) {
    // Types and ids are parallel lists, so the position of the first Hero type also picks its id.
    // Without a hero the position is the length of the types, and for lists of equal length the
    // check below then returns an empty list.
    size_t at = std::ranges::find(offer.RewardTypes, int(GoodsType::Hero)) - offer.RewardTypes.begin();
    if (at >= offer.RewardIds.size()) return {};
    return StaticDataInterface::Hero->GetDataByHeroID(offer.RewardIds[at]);
}

}  // namespace

// --- One day

class ThreeDayRewardItem : public Component {
  public:
    void Show(const std::string& giftID, int day, bool canTake, bool isTaken);
    FIELDS(mTextRewardDay, mGoodsItemList, mObjectRewardCanGet, mObjectRewardAlreadyGet)

  private:
    Ref<Text> mTextRewardDay;
    std::vector<Ref<GoodsItem>> mGoodsItemList;
    Ref<Object> mObjectRewardCanGet, mObjectRewardAlreadyGet;
};
COMPONENT(ThreeDayRewardItem)

void ThreeDayRewardItem::Show(const std::string& giftID, int day, bool canTake, bool isTaken) {
    mTextRewardDay->SetText(Translated("第{day}天", {{"day", day}}));
    auto* row = StaticDataInterface::ThreeDayGift->GetThreeDayGift(giftID, day);
    // An unknown day is only logged. The item is still drawn, with an empty goods list and both
    // marks set as usual.
    if (!row) LogError(fmt::format("不存在的三日豪礼{}-{}", giftID, day));
    ShowGoods(mGoodsItemList, row ? GameFunction::GetGoodsInfo(row->GoodsType, row->GoodsID, row->GoodsCount)
                                  : std::vector<GoodsInfo>());
    mObjectRewardCanGet->SetActive(canTake);
    mObjectRewardAlreadyGet->SetActive(isTaken);
}

// --- One offer

class ThreeDayStateItem : public CustomBehaviour {
  public:
    void Init(const std::string& giftID);
    void Refresh();
    // Both tell the dialog what has changed.
    void Buy() { ApiHelper::PurchaseShopGoods(mGiftId, GameFunction::ShowReceived()); }
    // Sends the offer's id and no day. Refresh shows mObjectGet only while something is due.
    void Get() { ApiHelper::ThreeDayGiftSignIn(mGiftId, GameFunction::ShowReceived()); }
    void Detail();

    FIELDS(mLook, mHeroUISkeletonCtr, mImageQuality, mImageSkillIcon, mTextSkillDes, mThreeDayRewardItemList,
           mObjectBuy, mObjectGet, mTextRest, mTextLeftTime)
    HANDLERS(Buy, Get, Detail)

  private:
    // There is one countdown in UserModel, so both offers show the same time.
    void ShowTime() { mTextLeftTime->SetText(Utils::GetTimeHMS(UserModel::Instance().mThreeDayGiftDownTime)); }
    void ShowSailor(const Static_PayShop_t& offer);

    Ref<OfferLook> mLook;
    Ref<HeroUISkeletonCtr> mHeroUISkeletonCtr;
    Ref<Image> mImageQuality, mImageSkillIcon;
    Ref<Text> mTextSkillDes;
    // The position is the day: Refresh counts from 1 while it walks this list.
    std::vector<Ref<ThreeDayRewardItem>> mThreeDayRewardItemList;
    Ref<Object> mObjectBuy, mObjectGet;
    Ref<Text> mTextRest;  // there is nothing to collect today, or any more
    Ref<Text> mTextLeftTime;
    std::string mGiftId;
};
COMPONENT(ThreeDayStateItem)

void ThreeDayStateItem::Init(const std::string& giftID) {
    // Stored first, because Refresh and the button handlers take the id from here.
    mGiftId = giftID;
    if (auto* offer = PayShop->GetPayShop(mGiftId)) {
        mLook->Show(*offer);
        ShowSailor(*offer);
    } else {
        LogError("不存在的三日豪礼" + mGiftId);
    }
    // Shown once directly, so that the text doesn't have to wait for the timer.
    ShowTime();
    Every(1, [this] { ShowTime(); });
    Refresh();
}

void ThreeDayStateItem::ShowSailor(const Static_PayShop_t& offer) {
    // Set before the sailor is looked up, so an offer without one still gets its description.
    mTextSkillDes->SetText(Translated(offer.Describe));
    auto sailor = SailorOf(offer);
    if (sailor.empty()) return;
    mHeroUISkeletonCtr->Init(sailor[0]->SpineIndex);
    UnityHelper::UpdateSprite(
        fmt::format("Common/ImageRes/QualityImages/img_tongyong_pinzhizi{}.png", sailor[0]->Quality), mImageQuality);
    // The comparison serves as an index: with two or more rows it is 1, the sailor with two stars,
    // and with a single row it is 0. The figure and the quality above come from row 0.
    if (auto* skill = StaticDataInterface::Skill->GetSkillByID(sailor[sailor.size() > 1]->Skill1))
        UnityHelper::UpdateSprite("Common/ImageRes/Skill/" + skill->SkillIcon + ".png", mImageSkillIcon);
}

void ThreeDayStateItem::Refresh() {
    bool isBought = GameFunction::IsBuyThreeDayGift(mGiftId), isDue = GameFunction::IsThreeDayGiftDue(mGiftId);
    auto* state = isBought ? UserModel::Instance().mThreeDayGiftInfos.Find(mGiftId) : nullptr;
    // Without a purchase or a record the next day is 1, so no day counts as taken.
    int next = state ? state->dayIndex : 1;
    for (int day = 1; auto& item : mThreeDayRewardItemList) {
        // If next is 2 and the gift is due, day 1 is marked as taken, day 2 can be taken and day 3
        // has no mark. If it isn't due, day 2 has no mark either. With next at 4 all three are
        // taken.
        item->Show(mGiftId, day, isDue && day == next, day < next);
        ++day;
    }
    mObjectBuy->SetActive(!isBought);
    mObjectGet->SetActive(isDue);
    // The remaining case: bought, but nothing is due.
    mTextRest->SetActive(isBought && !isDue);
    // After the third day next is 4, which tells the end of the offer from a mere wait until
    // tomorrow.
    mTextRest->SetText(Translated(next > 3 ? "三日豪礼已结束" : "今日已领取"));
}

void ThreeDayStateItem::Detail() {
    // Looked up again, because Init keeps only the id. With no offer or no sailor the click does
    // nothing.
    auto* offer = PayShop->GetPayShop(mGiftId);
    auto sailor = offer ? SailorOf(*offer) : std::vector<const Static_Hero_t*>();
    if (sailor.empty()) return;
    DialogManager::Instance().CreateDialog(
        Constant::HeroMsgDialog, {{"heroBaseInfo", std::make_shared<HeroBaseInfo>(HeroBaseInfo{0, sailor[0]->ID, 1})}});
}

// --- Its tab

class ThreeDayPageItem : public Component {
  public:
    void Init(const std::string& giftID);
    void SetSelect(bool isSelected);
    // Uses the same rule as the collect button in ThreeDayStateItem, so the mark and the button
    // agree.
    void Refresh() { mRed->SetActive(GameFunction::IsThreeDayGiftDue(mGiftId)); }
    FIELDS(mObjectSelect, mTextTitle, mRed)

  private:
    Ref<Object> mObjectSelect;
    std::vector<Ref<Text>> mTextTitle;  // while it isn't chosen, and while it is
    Ref<Object> mRed;
    std::string mGiftId;
};
COMPONENT(ThreeDayPageItem)

void ThreeDayPageItem::Init(const std::string& giftID) {
    mGiftId = giftID;
    auto* offer = PayShop->GetPayShop(giftID);
    // Both texts get the same price, since SetSelect shows one of them at a time. An unknown offer
    // leaves them blank.
    for (auto& title : mTextTitle) title->SetText(offer ? OfferLook::Dollars(offer->SellPrice) : "");
    Refresh();
}

void ThreeDayPageItem::SetSelect(bool isSelected) {
    mObjectSelect->SetActive(isSelected);
    // Needs two texts in the list: at() throws if one is missing.
    mTextTitle.at(0)->SetActive(!isSelected);
    mTextTitle.at(1)->SetActive(isSelected);
}

// --- Both offers

class ThreeDayDialog : public BaseDialog {
  public:
    void Started() override;
    void SelectPage(int page);  // from 1

    FIELDS(mThreeDayPageItemList, mThreeDayStateItemList)
    HANDLERS(SelectPage)

  private:
    // The two lists run in parallel: tab i opens state i. The loops count by the tabs, so there
    // must be at least as many states.
    std::vector<Ref<ThreeDayPageItem>> mThreeDayPageItemList;
    std::vector<Ref<ThreeDayStateItem>> mThreeDayStateItemList;
};
COMPONENT(ThreeDayDialog)

void ThreeDayDialog::Started() {
    std::string pushed = GetParameter("giftID").Get<std::string>("");
    auto shown = GameFunction::GetThreeDayGifts();
    int page = 0;
    for (int i = 0; i < int(mThreeDayPageItemList.size()); ++i) {
        // The keys in the table count from 1: ThreeDayGiftId1, ThreeDayGiftId2.
        std::string gift = StaticDataInterface::Configs->GetDataById(fmt::format("ThreeDayGiftId{}", i + 1));
        bool isShown = std::ranges::count(shown, gift) > 0;
        mThreeDayPageItemList[i]->Init(gift);
        // A tab that isn't shown has still been given its id, because the refresh below goes
        // through the whole list.
        mThreeDayPageItemList[i]->SetActive(isShown);
        mThreeDayStateItemList.at(i)->Init(gift);
        // The first visible offer is taken, and a later one replaces it only if it was pushed.
        // With both visible and the second pushed, page becomes 1 and then 2; with the first
        // pushed it stays 1.
        if (isShown && (page == 0 || gift == pushed)) page = i + 1;
    }
    // If no offer is visible, page is still 0, which matches no tab, and SelectPage hides all the
    // states.
    SelectPage(page);
    // Only the presence of the parameter counts, not its value.
    if (!GetParameter("isNotifyPushGift").Empty()) ApiHelper::AddGiftPushInfo(pushed);
    // A new day can make the next goods due, so it refreshes the same things as the message about
    // the red mark. Which tabs are visible is not worked out again.
    MessageManager::Hear(this, {Constant::MSG_NOTIFY_REFRESH_THREEDAY_GIFT_RED, Constant::MSG_NOTIFY_NEW_DAY}, [this] {
        for (auto& page : mThreeDayPageItemList) page->Refresh();
        for (auto& state : mThreeDayStateItemList) state->Refresh();
    });
}

void ThreeDayDialog::SelectPage(int page) {
    // Switching only changes what is visible. The contents were filled in by Started.
    for (int i = 0; i < int(mThreeDayPageItemList.size()); ++i) {
        mThreeDayPageItemList[i]->SetSelect(i + 1 == page);
        mThreeDayStateItemList.at(i)->SetActive(i + 1 == page);
    }
}
