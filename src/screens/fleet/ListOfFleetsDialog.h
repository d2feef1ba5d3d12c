#pragma once
// All ships of the fleet side by side, and what the chosen one brings and costs.

#include "ListOfFleetsItem.h"
#include "ui/BaseDialog.h"
#include "ui/RowList.h"

class FleetInformationItem;

class ListOfFleetsDialog : public BaseDialog {
  public:
    void Started() override;
    void Update() override;
    void Close() override;
    void Choose(int slotId);
    void StartGuideEvent(const std::string& guideID);
    void EndGuideEvent(const std::string& guideID);

    FIELDS(mShips, mFleetInformationItem, mBuildCount)
    HANDLERS(StartGuideEvent, EndGuideEvent)

  private:
    int Wanted() const;

    RowList<ListOfFleetsItem> mShips;
    Ref<FleetInformationItem> mFleetInformationItem;
    Ref<Text> mBuildCount;  // ships that are worked on, and how many can be
    std::vector<FleetPlace> mPlaces;
};
