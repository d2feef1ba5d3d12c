// How many transports may be away at a time, and the islands of each sea.

#include "StaticData/StaticDispatchLand.h"
#include "StaticData/StaticDispatchSea.h"
#include "StaticData/StaticTranslationText.h"
#include "Voyages.h"
#include "core/Dialogs.h"
#include "core/MessageManager.h"
#include "core/Routes.h"
#include "core/Utils/Time.h"
#include "engine/controls/Button.h"
#include "engine/controls/Image.h"
#include "engine/controls/Slider.h"
#include "engine/controls/Text.h"
#include "engine/object/Object.h"
#include "engine/object/Register.h"
#include "model/UserModel.h"
#include "rules/Fleet.h"
#include "rules/Goods.h"
#include "ui/BaseDialog.h"
#include "ui/DialogManager.h"
#include "ui/GoodsItem.h"
#include "ui/RowList.h"
#include "ui/Tabs.h"
#include "ui/UnityHelper.h"

using namespace StaticDataInterface;

// A voyage under way, or a place for one.
class FleetDispatchQueueItem : public Component {
  public:
    // Expects a voyage that is under way; the two calls below are for an entry without one.
    void Init(const FleetDispatchInfo& voyage);
    void SetFreeState() { ShowOnly(mObjectFree); }
    void SetLockState() { ShowOnly(mObjectLock); }
    FIELDS(mObjectDispatch, mObjectLock, mObjectFree, mImageIcon, mTextLandName, mImageDispatchValue, mTextDispatchNum)

  private:
    // Exactly one of the three looks is on afterwards, so an entry can change from any state to
    // any other without being reset.
    void ShowOnly(const Ref<Object>& shown) {
        for (auto& object : {mObjectDispatch, mObjectLock, mObjectFree}) object->SetActive(object == shown);
    }

    Ref<Object> mObjectDispatch, mObjectLock, mObjectFree;
    Ref<Image> mImageIcon;
    Ref<Text> mTextLandName;
    Ref<Slider> mImageDispatchValue;
    Ref<Text> mTextDispatchNum;
};
COMPONENT(FleetDispatchQueueItem)

class FleetDispatchTaskItem : public Component {
  public:
    void Show(const Static_DispatchLand_t* land);
    void Select();
    FIELDS(mImageIcon, mTextTime, mTextName, mGoodsItemList)
    HANDLERS(Select)

  private:
    Ref<Image> mImageIcon;
    Ref<Text> mTextTime, mTextName;
    std::vector<Ref<GoodsItem>> mGoodsItemList;
    // The table's own row, set by Show. Select reads through it, so the row must be shown first.
    const Static_DispatchLand_t* mStaticData = nullptr;
};
COMPONENT(FleetDispatchTaskItem)

class FleetDispatchQueueTaskDialog : public BaseDialog {
  public:
    void Started() override;
    void ChangeSea(int step);
    FIELDS(mTabs, mTextQueue, mFleetDispatchQueueItemList, mTextSeaName, mTaskLeft, mTaskRight, mTasks)
    HANDLERS(ChangeSea)

  private:
    void Refresh();

    Ref<TabWightItems> mTabs;
    Ref<Text> mTextQueue;
    std::vector<Ref<FleetDispatchQueueItem>> mFleetDispatchQueueItemList;
    Ref<Text> mTextSeaName;
    Ref<Object> mTaskLeft, mTaskRight;
    RowList<FleetDispatchTaskItem> mTasks;
    // Whose islands are listed. ChangeSea moves it only to seas that are in the table.
    int mCurSelectDispatchSea = 1;
};
COMPONENT(FleetDispatchQueueTaskDialog)

void FleetDispatchQueueItem::Init(const FleetDispatchInfo& voyage) {
    ShowOnly(mObjectDispatch);
    // Two steps: the place on the map gives the island's ID, and the ID gives its row. If either
    // is missing, the name is empty and the picture hidden, while the bar and the time still show
    // the voyage.
    auto* id = Voyages::FindLand(voyage.islandPositionID);
    auto* land = id ? DispatchLand->GetDispatchLand(*id) : nullptr;
    mImageIcon->SetActive(land != nullptr);
    mTextLandName->SetText(land ? Translated(land->Name) : "");
    if (land) UnityHelper::UpdateSprite("Common/ImageRes/DispatchPoint/" + land->Icon + ".png", mImageIcon);
    // Gets the time left and the whole time; the text below shows only what is left.
    mImageDispatchValue->SetValue(Voyages::Progress(voyage.dispatchTime, voyage.dispatchTotalTime));
    mTextDispatchNum->SetText(Utils::GetTimeMS(voyage.dispatchTime));
}

void FleetDispatchTaskItem::Show(const Static_DispatchLand_t* land) {
    mStaticData = land;
    mTextName->SetText(Translated(land->Name));
    // The whole time that the island's row gives, not a countdown as in the queue above.
    mTextTime->SetText(Utils::GetTimeMS(land->Time));
    ShowGoods(mGoodsItemList, GameFunction::GetGoodsInfo(land->RewardTypes, land->RewardIDs, land->RewardCounts));
    UnityHelper::UpdateSprite("Common/ImageRes/DispatchPoint/" + land->Icon + ".png", mImageIcon);
}

void FleetDispatchTaskItem::Select() {
    // Hands over a copy of the row. The other window reads it under the same key and as the same
    // type, so both sides must change together.
    DialogManager::Instance().CreateDialog(Constant::FleetDispatchMsgDialog, {{"Land", *mStaticData}});
}

void FleetDispatchQueueTaskDialog::Started() {
    // The list is drawn on opening, on this message and when the sea changes. Nothing here ticks,
    // so the times are those of the last drawing.
    MessageManager::Hear(this, {Constant::MSG_NOTIFY_REFRESH_FLEET_DISPATCH_QUEUE_TASK}, [this] { Refresh(); });
    // Without parameters the window opens with sea 1 and Type 1. Only Type 2 passes true to the
    // tabs. The sea must be set before Refresh reads it.
    mCurSelectDispatchSea = GetParameter("Sea").Get<int>(1);
    mTabs->RefreshButton(GetParameter("Type").Get<int>(1) == 2);
    Refresh();
}

void FleetDispatchQueueTaskDialog::ChangeSea(int step) {
    // The table sets the limits: with seas 1 to 3, a step of 1 from sea 3 finds no row for 4, and
    // nothing changes.
    if (!DispatchSea->GetDispatchSea(mCurSelectDispatchSea + step)) return;
    mCurSelectDispatchSea += step;
    Refresh();
}

void FleetDispatchQueueTaskDialog::Refresh() {
    int most = GameFunction::GetMaxDispatchCount();
    mTextQueue->SetText(fmt::format("{}/{}", GameFunction::GetCurDispatchCount(), most));
    size_t used = 0;
    // Voyages fill the entries from the front without gaps, whatever slots their ships have. Once
    // all entries are used the rest are not drawn, though the count above comes from the rules and
    // not from this loop.
    for (auto& [id, slot] : UserModel::Instance().mFleetSlotInfos)
        if (slot.dispatchInfo && used < mFleetDispatchQueueItemList.size())
            mFleetDispatchQueueItemList[used++]->Init(*slot.dispatchInfo);
    // The entries after the voyages are free as long as their index is below the limit, and locked
    // from there on. With five entries, a limit of 3 and one voyage, entry 0 shows the voyage, 1
    // and 2 are free, and 3 and 4 are locked. The cast keeps the comparison with most between
    // signed numbers.
    for (size_t i = used; i < mFleetDispatchQueueItemList.size(); ++i)
        int(i) < most ? mFleetDispatchQueueItemList[i]->SetFreeState() : mFleetDispatchQueueItemList[i]->SetLockState();

    auto* sea = DispatchSea->GetDispatchSea(mCurSelectDispatchSea);
    // The first sea comes from whoever opened the window, so it may have no row; the name is then
    // left empty.
    mTextSeaName->SetText(sea ? Translated(sea->Name) : "");
    // The same question that ChangeSea asks, so an arrow shows only where a step would lead
    // somewhere.
    mTaskLeft->SetActive(DispatchSea->GetDispatchSea(mCurSelectDispatchSea - 1) != nullptr);
    mTaskRight->SetActive(DispatchSea->GetDispatchSea(mCurSelectDispatchSea + 1) != nullptr);
    mTasks.Show(DispatchLand->GetDispatchLandBySea(mCurSelectDispatchSea));
}
