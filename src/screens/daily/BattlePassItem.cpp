/*
 * Draws one chapter of the pass and lets its goods be taken. The row hands its goods to two sets
 * of cells, free and paid, and each cell works out its own state from the player's progress and
 * the pass. After a reward is taken, the cell asks the row above it to show itself again, so the
 * other cells and the row's mark follow. Show must come before Refresh, which repeats it with the
 * stored row.
 */
#include "BattlePassItem.h"

#include "StaticData/StaticBattlePass.h"
#include "StaticData/StaticChapter.h"
#include "StaticData/StaticTranslationText.h"
#include "actions/Gifts.h"
#include "actions/Goods.h"
#include "engine/controls/Image.h"
#include "engine/controls/Text.h"
#include "engine/object/Register.h"
#include "model/UserModel.h"
#include "rules/Gifts.h"
#include "rules/Goods.h"
#include "ui/GoodsItem.h"
#include "ui/UnityHelper.h"

COMPONENT(BattlePassGoodsItem)
COMPONENT(BattlePassItem)

void BattlePassGoodsItem::Show(int chapterID, const GoodsInfo& goods, bool isFree, bool isLight) {
    mChapterID = chapterID;
    mIsFree = isFree;
    mGoodsItem->Init(goods, false);
    mGoodsItem->Light(isLight);
    using enum State;
    // The first match wins, so a chapter not yet won shows as locked even without the pass, and
    // Claimed is what remains. With mUnlockChapterID at 5, chapter 4 is open and chapter 5 is not.
    mState = chapterID >= UserModel::Instance().mUnlockChapterID                     ? NotUnlocked
             : !isFree && !GameFunction::IsBuyBattlePassReward()                     ? NotPurchased
             : GameFunction::IsCanReceivedBattlePassReward(chapterID, isFree, false) ? AvailableForCollection
                                                                                     : Claimed;
    mAvailableImage->SetActive(mState == AvailableForCollection);
    mClaimedImage->SetActive(mState == Claimed);
    mNotUnlockedImage->SetActive(mState == NotUnlocked);
    mNotPurchasedImage->SetActive(mState == NotPurchased);
}

void BattlePassGoodsItem::ButtonClick() {
    // The request names chapter and side, not a single good, so the whole row is redrawn.
    if (IsAvailable())
        return ApiHelper::ReciveBattlePassReward(
            mChapterID, mIsFree,
            GameFunction::ShowReceived(On(this, [this] { object->GetAbove<BattlePassItem>()->Refresh(); })));
    // The tip does not end the tap: the good is explained as well.
    if (mState == State::NotPurchased) ApiHelper::Tip("请购买至尊战令");
    mGoodsItem->ButtonClick();
}

void BattlePassItem::Show(const Static_BattlePass_t* row) {
    mRow = row;
    auto* chapter = StaticDataInterface::Chapter->GetChapter(row->Chapter);
    mUnClockText->SetText(fmt::format("{}. {}", row->Chapter, chapter ? Translated(chapter->Name) : ""));

    bool isAvailable = false;
    // The number of cells is fixed: spare cells are hidden, and goods beyond them are not shown.
    // Lights "1;0;1" light the first and third good; a missing entry means no light.
    auto show = [&](auto& cells, const GoodsList& columns, bool isFree, std::string_view lights) {
        auto goods = GameFunction::PreviewGoods(columns);
        auto sparkles = Split(lights, ';');
        for (size_t i = 0; i < cells.size(); ++i) {
            cells[i]->SetActive(i < goods.size());
            // A hidden cell may still hold the state of an earlier row, so it must not count
            // towards isAvailable.
            if (i >= goods.size()) continue;
            cells[i]->Show(row->Chapter, goods[i], isFree, i < sparkles.size() && sparkles[i] != "0");
            isAvailable |= cells[i]->IsAvailable();
        }
    };
    show(mFreeGoodsItems, ApiHelper::GoodsOf(row->FreeRewardTypes, row->FreeRewardIDs, row->FreeRewardsCount), true,
         "");
    show(mVipGoodsItems, ApiHelper::GoodsOf(row->VipRewardTypes, row->VipRewardIDs, row->VipRewardsCount), false,
         row->VipRewardSparkle);
    mAvailableObj->SetActive(isAvailable);

    // At both ends of the list the line ends in a round.
    auto& rows = StaticDataInterface::BattlePass->Rows();
    // Compares pointers, so the row must come from this same table.
    bool isFirst = row == rows.front(), isLast = row == rows.back();
    auto picture = [](bool isEnd) {
        return fmt::format("Dialog/BattlePassDialog/Res/img_zl_jindutiao{}.png", isEnd ? 2 : 3);
    };
    mUpLineImage->SetActive(!isFirst);
    mDownLineImage->SetActive(!isLast);
    UnityHelper::UpdateSprite(picture(isLast), mUpLineImage);
    // The last row uses the round end on its upper line, turned by half; the first row has it on
    // its lower line.
    mUpLineImage->object->SetTurn(isLast ? 180 : 0);
    UnityHelper::UpdateSprite(picture(isFirst), mDownLineImage);
    int reached = UserModel::Instance().mUnlockChapterID;
    // With 5 reached, chapter 4 has its upper half and middle lit but not its lower half (5 < 5
    // fails). The lower half tests the next chapter, so it agrees with the upper half of the row
    // below.
    mUpLightImage->SetActive(row->Chapter < reached && !isFirst);
    mMiddleLineImage->SetActive(row->Chapter < reached);
    mDownLightImage->SetActive(row->Chapter + 1 < reached && !isLast);
}
