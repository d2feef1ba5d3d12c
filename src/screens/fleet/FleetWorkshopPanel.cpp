// The workshop: recipes above, and below the places in which one thing after the other is made.

#include "FleetHurry.h"
#include "FleetPanel.h"
#include "StaticData/StaticFleetMaker.h"
#include "StaticData/StaticTranslationText.h"
#include "actions/Fleet.h"
#include "core/Utils/Time.h"
#include "engine/controls/Text.h"
#include "engine/object/Register.h"
#include "model/UserModel.h"
#include "rules/Numbers.h"
#include "ui/GoodsItem.h"
#include "ui/RowList.h"

// One place of the queue. Collecting moves the later ones up.
class ProductItem : public Component {
  public:
    // The index counts from 0, as the orders do, and is what Tapped gets back. Only the object's
    // name counts from 1, so index 0 is "place1".
    void Init(int index, bool isUnlock) {
        mIndex = index;
        mIsUnlock = isUnlock;
        object->name = fmt::format("place{}", index + 1);
    }
    void Refresh(const FleetFactoryFormulaInfo* order, bool isAtWork);
    FIELDS(mGoodsItem, mObjectAdd, mImageLock, mObjectProductTimeBack, mTextProductTime, mImageFinish, mTextState)
    HANDLERS(ButtonClick)

  private:
    void ButtonClick();

    Ref<GoodsItem> mGoodsItem;
    Ref<Object> mObjectAdd, mImageLock, mObjectProductTimeBack;
    Ref<Text> mTextProductTime;
    Ref<Object> mImageFinish;
    Ref<Text> mTextState;  // what the place waits for
    int mIndex = -1;
    bool mIsUnlock = true;
    // Compared in Refresh, so that the item is set up again only when the recipe in this place
    // changes.
    std::string mShown;  // the recipe
};
COMPONENT(ProductItem)

struct Recipe {
    const Static_FleetMaker_t* row;
    bool isLocked;
};

class ProductSelectItem : public Component {
  public:
    void Show(Recipe recipe);
    void FrameTick() override;
    void ButtonClick();
    FIELDS(mGoodsItemMake, mGoodsItemNeedList, mTextName, mTextNeedTimeValue, mTextHaveNum, mObjectSelect, mObjectLock)
    HANDLERS(ButtonClick)

  private:
    Ref<GoodsItem> mGoodsItemMake;
    std::vector<Ref<GoodsItem>> mGoodsItemNeedList;
    Ref<Text> mTextName, mTextNeedTimeValue, mTextHaveNum;
    Ref<Object> mObjectSelect, mObjectLock;
    std::string mId;
    // Kept from Show so that FrameTick can compare them with the stock without reading the recipe
    // again.
    std::vector<GoodsInfo> mNeeds;
};
COMPONENT(ProductSelectItem)

class FleetWorkshopPanel : public FleetPanel {
  public:
    int64_t TimeOf(const std::string& id) const { return GameFunction::GetFleetFactoryFormulaTime(Ship().slotId, id); }
    void MakeProduct(const std::string& id) { ApiHelper::FleetShipStarMake(Ship().slotId, id, Begun("进行生产")); }
    void Tapped(int place);
    FIELDS(Base<FleetPanel>, mProductItemList, mProducts)

  private:
    void Init() override;
    void Refresh() override;

    std::vector<Ref<ProductItem>> mProductItemList;
    RowList<ProductSelectItem> mProducts;
};
COMPONENT(FleetWorkshopPanel)

// --- A place

void ProductItem::Refresh(const FleetFactoryFormulaInfo* order, bool isAtWork) {
    auto status = order ? order->makeStatue : TaskStatus::None;
    // A pending order has a running time only while the ship is at work. Otherwise its clock is
    // hidden and the text says what is missing.
    bool isMade = status == TaskStatus::Completed, isTimed = status == TaskStatus::Pending && isAtWork;
    auto* recipe = order ? StaticDataInterface::FleetMaker->GetFleetMaker(order->formulaID) : nullptr;
    std::string shown = recipe ? recipe->FormulasID : "";
    if (recipe && shown != mShown) mGoodsItem->InitProp(recipe->FormulasProp, recipe->FormulasPropNum, false);
    // An empty place stores an empty string, so the same recipe coming back later is set up
    // afresh.
    mShown = shown;
    mGoodsItem->SetActive(recipe);
    // An order hides both the plus and the lock, so these two tell apart only the empty places.
    mObjectAdd->SetActive(!order && mIsUnlock);
    mImageLock->SetActive(!order && !mIsUnlock);
    mImageFinish->SetActive(isMade);
    mObjectProductTimeBack->SetActive(isTimed);
    mTextState->SetActive(!isTimed);
    // The first case that holds wins: made, then empty (open or locked), then waiting its turn,
    // then lacking crew. While the clock runs the text is set as well, but hidden by the line
    // above.
    mTextState->SetText(Translated(isMade     ? "已完成"
                                   : !order   ? mIsUnlock ? "开始" : "未解锁"
                                   : isAtWork ? "等待中"
                                              : "需要船员"));
    if (order) mTextProductTime->SetText(Utils::GetTimeShort(order->downTime));
}

void ProductItem::ButtonClick() {
    if (!mIsUnlock) return ApiHelper::Tip("未解锁");
    object->GetAbove<FleetWorkshopPanel>()->Tapped(mIndex);
}

// --- A recipe

void ProductSelectItem::Show(Recipe recipe) {
    auto& row = *recipe.row;
    // The ID is what the entry later asks the panel with, both for the time and to start making
    // it.
    mId = object->name = row.FormulasID;
    mGoodsItemMake->InitProp(row.FormulasProp, row.FormulasPropNum, true);
    mNeeds = GameFunction::GetGoodsInfo(row.UseGoodsIDs, row.UseGoodsCounts);
    ShowGoods(mGoodsItemNeedList, mNeeds);
    mTextName->SetText(Translated(row.FormulasName));
    mTextHaveNum->SetText(GameFunction::GetScienceNumber(UserModel::Instance().PropCount(row.FormulasProp)));
    mObjectSelect->SetActive(!recipe.isLocked);
    mObjectLock->SetActive(recipe.isLocked);
    // Has to come last, as it reads the mId and mNeeds set above.
    FrameTick();
}

void ProductSelectItem::FrameTick() {
    mTextNeedTimeValue->SetText(Utils::GetTimeShort(object->GetAbove<FleetWorkshopPanel>()->TimeOf(mId)));
    // Stock can change while the list is open, so the colours are checked on each tick. The number
    // held in mTextHaveNum is written by Show alone.
    for (size_t i = 0; i < std::min(mNeeds.size(), mGoodsItemNeedList.size()); ++i)
        mGoodsItemNeedList[i]->mPropCountTxt->SetStyle(
            UserModel::Instance().PropCount(mNeeds[i].ID) >= mNeeds[i].count ? "number" : "short-bright");
}

void ProductSelectItem::ButtonClick() { object->GetAbove<FleetWorkshopPanel>()->MakeProduct(mId); }

// --- The ship

void FleetWorkshopPanel::Init() {
    int slot = Ship().slotId;
    // With a count of 2, the places at index 0 and 1 are open and the later ones locked.
    for (size_t i = 0; i < mProductItemList.size(); ++i)
        mProductItemList[i]->Init(int(i), int(i) < GameFunction::GetFleetFactoryFormulaCount(slot));
    std::vector<Recipe> recipes;
    // Used for both lists, which differ only in the flag. An ID without a row is logged and left
    // out, because ProductSelectItem::Show reads the row unchecked.
    auto add = [&](const std::vector<std::string>& ids, bool isLocked) {
        for (auto& id : ids)
            if (auto* row = StaticDataInterface::FleetMaker->GetFleetMaker(id))
                recipes.push_back({row, isLocked});
            else
                LogError("不存在的配方Id:" + id);
    };
    // The open recipes are added first, so they stand above the locked ones.
    add(GameFunction::GetFleetFactoryUnlockFormulaList(slot), false);
    add(GameFunction::GetFleetFactoryLockFormulaList(slot), true);
    mProducts.highest = 710;
    mProducts.Show(std::move(recipes));
}

// Orders fill the places from the front: with two orders, places 0 and 1 get theirs and the others
// null. The pointer reaches into the ship's list, so a place may read it during the call but must
// not keep it.
void FleetWorkshopPanel::Refresh() {
    auto& orders = Ship().factoryFormulaList;
    for (size_t i = 0; i < mProductItemList.size(); ++i)
        mProductItemList[i]->Refresh(i < orders.size() ? &orders[i] : nullptr, GameFunction::IsFleetShipAtWork(Ship()));
}

void FleetWorkshopPanel::Tapped(int place) {
    auto& orders = Ship().factoryFormulaList;
    int slot = Ship().slotId;
    // A place behind the last order is empty. There is nothing to collect or hurry, so the player
    // is sent to the recipes.
    if (place >= int(orders.size())) return ApiHelper::Tip("选择一个配方");
    auto& order = orders[place];
    // A finished order is collected and a pending one can be hurried. With another status the tap
    // does nothing.
    if (order.makeStatue == TaskStatus::Completed)
        ApiHelper::FleetShipReceiveMakeReward(slot, place, Collected("制作完成"));
    else if (order.makeStatue == TaskStatus::Pending)
        Hurry(
            slot,
            [place](auto& ship) {
                // The place is checked again here, and not just when it is tapped: collecting
                // moves later orders up, so the list may have become shorter. A place that is gone
                // has 0 left.
                auto& orders = ship.factoryFormulaList;
                return place < int(orders.size()) ? orders[place].downTime : 0;
            },
            [=](int64_t count, const Callback& answer) {
                ApiHelper::FleetMakeSkipDownTime(slot, place, count, answer);
            });
}
