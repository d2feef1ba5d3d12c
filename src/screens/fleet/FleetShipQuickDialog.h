#pragma once
// The window of a ship of the fleet: what all of them share, around the panels for her kind of work.

#include "model/FleetInfo.h"
#include "ui/BaseDialog.h"

namespace engine {
class Text;
}  // namespace engine
class FleetPanel;
class FleetShipHead;

class FleetShipQuickDialog : public BaseDialog {
  public:
    void Started() override;
    void Update() override;
    void Close() override;

    // Shows everything anew.
    void Init();
    // Goes over to another ship.
    void ChangeFleetSlotInfo(const std::shared_ptr<FleetSlotInfo>& ship);
    // An island of the map was tapped. Unless this ship can sail there herself, the next free transport takes it.
    void SelectIsland(int place);
    int mCurSelectIsland = -1;  // its place on the map; -1: none

    FIELDS(Base<BaseDialog>, mTextName, mWindow, mHead, mPanels, mShipsObj, mTotalObj)
    HANDLERS(ChangeShip, ChangeSkin, TotalMsg, StartGuideEvent, EndGuideEvent)

  private:
    void ChangeShip();
    void ChangeSkin();
    void TotalMsg();
    void StartGuideEvent(const std::string& guideID);
    void EndGuideEvent(const std::string& guideID) { StartGuideEvent(guideID); }

    Ref<Text> mTextName;
    Ref<Object> mWindow;
    Ref<FleetShipHead> mHead;
    std::vector<Ref<FleetPanel>> mPanels;
    Ref<Object> mShipsObj, mTotalObj;  // buttons that show once there is something behind them
    std::shared_ptr<FleetSlotInfo> mFleetSlotInfo;
};
