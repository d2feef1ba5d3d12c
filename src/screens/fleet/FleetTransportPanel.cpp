// A ship that fetches goods from the islands of the map.

#include "FleetDispatchDialog.h"
#include "FleetHurry.h"
#include "FleetJobButtons.h"
#include "StaticData/StaticDispatchLand.h"
#include "StaticData/StaticTranslationText.h"
#include "Voyages.h"
#include "actions/Fleet.h"
#include "actions/Tasks.h"
#include "battle/BattleManager.h"
#include "engine/controls/Image.h"
#include "engine/controls/Slider.h"
#include "engine/controls/Text.h"
#include "engine/object/Register.h"
#include "screens/guide/GuideManager.h"
#include "ui/GoodsItem.h"
#include "ui/UnityHelper.h"

class FleetTransportPanel : public FleetPanel {
  public:
    // The flag is only ever added to here: once "FirstDispatch" has come, other events leave it
    // set until Begin uses it up.
    void GuideEvent(const std::string& event) override { mIsFirstDispatch |= event == "FirstDispatch"; }
    FIELDS(Base<FleetPanel>, mMap, mImageDispatchIslandIcon, mTextIslandName, mImageDispatchValue, mGoodsItemList,
           mObjectFastReconnaissance, mImageFastReconnaissanceValueNum, mTextReconnaissanceNum, mJob)
    OPTIONAL(mMap)
    HANDLERS(FastReconnaissance)

  private:
    void Refresh() override;
    void ShowIsland(const Static_DispatchLand_t* land);
    void FastReconnaissance();
    void Begin() override;
    void Skip() override;
    void Collect() override { Voyages::End(Ship().slotId); }

    Ref<FleetDispatchDialog> mMap;  // lies behind the window
    Ref<Image> mImageDispatchIslandIcon;
    Ref<Text> mTextIslandName;
    Ref<Slider> mImageDispatchValue;
    std::vector<Ref<GoodsItem>> mGoodsItemList;
    Ref<Object> mObjectFastReconnaissance;
    Ref<Slider> mImageFastReconnaissanceValueNum;  // until the scout is ready
    Ref<Text> mTextReconnaissanceNum;
    Ref<FleetJobButtons> mJob;
    // The LevelId last drawn. ShowIsland uses 0 for no island, so starting at -1 makes the first
    // call draw even when nothing is selected.
    int mShownIsland = -1;
    bool mIsFirstDispatch = false;  // the next one is a lesson's, and short
};
COMPONENT(FleetTransportPanel)

static constexpr int kFirstVoyageLesson = 304;

void FleetTransportPanel::Refresh() {
    auto& voyage = Ship().dispatchInfo;
    // The goal of a voyage under way wins over the island selected in the window. FindLand may
    // find nothing. Then 0 is looked up, and land may be null from here on.
    auto* id = Voyages::FindLand(voyage ? voyage->islandPositionID : Window().mCurSelectIsland);
    auto* land = StaticDataInterface::DispatchLand->GetDispatchLand(id ? *id : 0);
    ShowIsland(land);
    mImageDispatchValue->SetActive(voyage.has_value());
    if (!voyage) {
        // Without an island -1 takes the place of the time, as in the trade panel.
        mJob->ShowIdle(land ? GameFunction::GetFleetDispatchTime(Ship().slotId, *land) : -1);
        // The lesson is started only when the player could follow it: the ship is idle, she is at
        // work in the sense of IsFleetShipAtWork, and FreePlace isn't negative, which is how it
        // reports that no place is left.
        if (GuideManager::Exists() && GameFunction::IsFleetShipAtWork(Ship()) && Voyages::FreePlace() >= 0)
            GuideManager::Instance().TriggerCommand(GuideCommand::EnterTransportDialog);
    } else {
        mImageDispatchValue->SetValue(Voyages::Progress(voyage->dispatchTime, voyage->dispatchTotalTime));
        if (voyage->dispatchStatus == FleetShipStatus::Complete)
            mJob->ShowFinished();
        else
            mJob->ShowRunning(Ship(), voyage->dispatchTime);
    }

    auto* scout = BattleManager::Instance().GetReconnaissanceShipInfo();
    mObjectFastReconnaissance->SetActive(scout && scout->level > 0);
    // All that follows reads the scout, so without one the bar and the label stay as they were,
    // behind an object that is hidden anyway.
    if (!scout) return;
    // One result in store is enough to be ready. The bar is then full, whatever the time for the
    // next one says.
    bool isReady = scout->produceCount > 0;
    mImageFastReconnaissanceValueNum->SetValue(
        isReady ? 1 : Voyages::Progress(scout->produceDownTime, scout->produceTotalTime));
    // The button says what it does, also where time stands still.
    bool isWaiting = !isReady && GameFunction::IsFleetShipAtWork(*scout);
    // Three cases: the time left while she is working towards a result, "scout" when one is in
    // store, and "speed up" when there is none and she isn't at work.
    mTextReconnaissanceNum->SetText(isWaiting ? FleetTime(*scout, scout->produceDownTime)
                                              : Translated(isReady ? "侦察" : "加速"));
}

void FleetTransportPanel::ShowIsland(const Static_DispatchLand_t* land) {
    int id = land ? land->LevelId : 0;
    // Refresh calls this each time it runs, so an island that is already drawn is skipped, and
    // with it the goods and the picture.
    if (id == mShownIsland) return;
    mShownIsland = id;
    // Hidden without an island, because the picture is replaced only when there is one and would
    // otherwise stay that of the last.
    mImageDispatchIslandIcon->SetActive(land != nullptr);
    mTextIslandName->SetText(Translated(land ? land->Name : "请选择岛屿"));
    ShowGoods(mGoodsItemList,
              land ? GameFunction::GetGoodsInfo(land->RewardTypes, land->RewardIDs, land->RewardCounts) : GoodsList());
    if (land)
        UnityHelper::UpdateSprite("Common/ImageRes/DispatchPoint/" + land->Icon + ".png", mImageDispatchIslandIcon);
}

void FleetTransportPanel::FastReconnaissance() {
    auto* scout = BattleManager::Instance().GetReconnaissanceShipInfo();
    // The same test as isReady in Refresh, so the tap fits the label: it scouts with a result in
    // store, and hurries the scout without one.
    scout->produceCount > 0 ? mMap->Reconnaissance() : mMap->SkipReconnaissance();
}

void FleetTransportPanel::Begin() {
    int island = Window().mCurSelectIsland;
    auto* scout = BattleManager::Instance().GetReconnaissanceShipInfo();
    // A negative island means that none is selected. The tip then tells apart having no place left
    // to send her to and simply not having chosen.
    if (island < 0 || !scout) return ApiHelper::Tip(Voyages::FreePlace() < 0 ? "没有可以派遣的岛屿了" : "请选择岛屿");
    // Read and cleared in one step before the request goes out, so only one dispatch is marked as
    // the first, whether or not it succeeds.
    bool isFirst = std::exchange(mIsFirstDispatch, false);
    ApiHelper::FleetStartDispatch(Ship().slotId, scout->slotId, island, isFirst, Begun("派遣成功"));
    // Holds only if the voyage is already entered on the ship when the call above returns.
    if (Ship().dispatchInfo) ApiHelper::AddFinishedGuideGroupID(kFirstVoyageLesson);  // it would be about the next one
}

void FleetTransportPanel::Skip() {
    // Works like Skip in the trade panel: the time left is read from the ship handed in, 0 without
    // a voyage, and the request keeps only the slot.
    Hurry(
        Ship().slotId, [](auto& ship) { return ship.dispatchInfo ? ship.dispatchInfo->dispatchTime : 0; },
        [id = Ship().slotId](int64_t count, const Callback& answer) {
            ApiHelper::FleetSkipDispatchDownTime(id, count, answer);
        });
}
