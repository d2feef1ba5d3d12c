// An island, what it has to give, and which of the collected ships would go there.

#include "FleetShipItem.h"
#include "StaticData/StaticDispatchLand.h"
#include "StaticData/StaticTranslationText.h"
#include "actions/Answers.h"
#include "engine/controls/Image.h"
#include "engine/controls/Text.h"
#include "engine/object/Register.h"
#include "model/UserModel.h"
#include "rules/Fleet.h"
#include "rules/Goods.h"
#include "ui/BaseDialog.h"
#include "ui/DialogWindow.h"
#include "ui/GoodsItem.h"
#include "ui/RowList.h"
#include "ui/UnityHelper.h"

// The choice lives in mCurSelectShipId, in the order of the taps. Select changes it, and Refresh
// draws the score, the count, the places and the list from it, so none of them can disagree.
class FleetDispatchMsgDialog : public BaseDialog {
  public:
    void Started() override;
    FIELDS(mWindow, mImageIcon, mGoodsItemList, mTextCurSorce, mTextNeedShipNum, mFleetShipItemList, mShips)

  private:
    void Select(const std::string& shipId);
    void Refresh();

    Ref<DialogWindow> mWindow;
    Ref<Image> mImageIcon;
    std::vector<Ref<GoodsItem>> mGoodsItemList;
    Ref<Text> mTextCurSorce, mTextNeedShipNum;
    std::vector<Ref<FleetShipItem>> mFleetShipItemList;  // a place for each ship that can go
    RowList<FleetShipItem> mShips;
    std::vector<std::string> mCurSelectShipId;
};
COMPONENT(FleetDispatchMsgDialog)

namespace {

// An empty ID makes an empty cell without a score, which is how a free place is drawn. The cell
// comes without a mark or an action; Refresh adds those for the list only.
FleetShipCell CellOf(const std::string& ship) {
    return {ship, ship.empty() ? "" : std::to_string(GameFunction::GetFleetShipScore(ship)), "", false, nullptr};
}

}  // namespace

void FleetDispatchMsgDialog::Started() {
    auto land = GetParameter("Land").Get<Static_DispatchLand_t>({});
    mWindow->SetTitle(Translated(land.Name));
    UnityHelper::UpdateSprite("Common/ImageRes/DispatchPoint/" + land.Icon + ".png", mImageIcon);
    ShowGoods(mGoodsItemList, GameFunction::GetGoodsInfo(land.RewardTypes, land.RewardIDs, land.RewardCounts));
    // Set before Refresh, which fills the list for the first time.
    mShips.highest = 860;
    Refresh();
}

void FleetDispatchMsgDialog::Select(const std::string& shipId) {
    // A tap works as a switch: erase returns how many it removed, and 0 means that the ship was
    // not chosen yet. With three places and A, B, C chosen, a tap on B leaves A, C. A tap on D
    // while all three are taken only gives the hint.
    if (std::erase(mCurSelectShipId, shipId) == 0) {
        if (mCurSelectShipId.size() >= mFleetShipItemList.size()) return ApiHelper::Tip("已达船只派遣上限");
        mCurSelectShipId.push_back(shipId);
    }
    Refresh();
}

void FleetDispatchMsgDialog::Refresh() {
    mTextCurSorce->SetText(std::to_string(GameFunction::GetFleetShipScore(mCurSelectShipId)));
    mTextNeedShipNum->SetText(fmt::format("{} / {}", mCurSelectShipId.size(), mFleetShipItemList.size()));
    // Every place is drawn, also those beyond the choice, so a ship that was taken out does not
    // stay visible. After A, B, C became A, C, the second place shows C and the third is empty.
    for (size_t i = 0; i < mFleetShipItemList.size(); ++i)
        mFleetShipItemList[i]->Show(CellOf(i < mCurSelectShipId.size() ? mCurSelectShipId[i] : ""));
    std::vector<FleetShipCell> ships;
    for (auto& [id, slot] : UserModel::Instance().mFleetSlotInfos) {
        // Only slots that hold a collected ship can send one.
        if (slot.fleetShipID.empty()) continue;
        auto& cell = ships.emplace_back(CellOf(slot.fleetShipID));
        cell.isChosen = std::ranges::find(mCurSelectShipId, cell.id) != mCurSelectShipId.end();
        cell.choose = On(this, [this](const std::string& id) { Select(id); });
    }
    mShips.Show(std::move(ships));
}
