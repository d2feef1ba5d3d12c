#pragma once
// The sea map behind the window of scouts and transports: the islands that were found, and every transport on her way.
// A tap on an island chooses it, one on a ship in her berth goes over to her.

#include "FleetPanel.h"

namespace engine {
class Rig;
}
class FleetDispatchPointItem;
class FleetDispatchRouteItem;

class FleetDispatchDialog : public FleetPanel {
  public:
    void Started() override;
    void GuideEvent(const std::string& event) override;
    // What both kinds of ships can do here: send the scout for new islands, or have her ready sooner.
    void Reconnaissance();
    void SkipReconnaissance();
    void ButtonClick();  // the fleet's level
    void SelectGuidePos();

    FIELDS(Base<FleetPanel>, mFleetDispatchPointItemList, mFleetDispatchRouteItemList, mRoads, mSkeletonGraphic,
           mImageGuidePos)
    HANDLERS(ButtonClick, SelectGuidePos)

  private:
    void Refresh() override;
    void StartReconnaissance(const OrderedMap<int, int>& islands);

    std::vector<Ref<FleetDispatchPointItem>> mFleetDispatchPointItemList;  // by place
    std::vector<Ref<FleetDispatchRouteItem>> mFleetDispatchRouteItemList;  // a berth for each transport
    Ref<Object> mRoads;
    Ref<Rig> mSkeletonGraphic;   // lanterns
    Ref<Object> mImageGuidePos;  // lies over the island that a lesson means
    int mGuideIsland = -1;
};
