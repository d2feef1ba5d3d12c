// The ship that finds islands: how long until she can search again.

#include "FleetDispatchDialog.h"
#include "FleetJobButtons.h"
#include "Voyages.h"
#include "engine/controls/Slider.h"
#include "engine/controls/Text.h"
#include "engine/object/Register.h"

// Shows the wait as a share and a percentage, and passes both actions on to the map dialog, which
// does the searching.
class FleetScoutPanel : public FleetPanel {
  public:
    FIELDS(Base<FleetPanel>, mMap, mImageReconnaissanceTime, mTextReconnaissanceValue, mJob)
    OPTIONAL(mMap)

  private:
    void Refresh() override;
    void Begin() override { mMap->Reconnaissance(); }
    void Skip() override { mMap->SkipReconnaissance(); }

    // Optional for loading, yet Begin and Skip use it unchecked, so a prefab that offers those
    // buttons needs it.
    Ref<FleetDispatchDialog> mMap;  // lies behind the window
    Ref<Slider> mImageReconnaissanceTime;
    Ref<Text> mTextReconnaissanceValue;
    Ref<FleetJobButtons> mJob;
};
COMPONENT(FleetScoutPanel)

void FleetScoutPanel::Refresh() {
    // A stored search counts as ready whatever the countdown says: the bar is then full and the
    // text 100%.
    bool isReady = Ship().produceCount > 0;
    float share = isReady ? 1 : Voyages::Progress(Ship().produceDownTime, Ship().produceTotalTime);
    mImageReconnaissanceTime->SetValue(share);
    mTextReconnaissanceValue->SetText(fmt::format("{}%", ToInt(share * 100)));
    if (isReady)
        mJob->ShowIdle(GameFunction::GetFleetProduceCD(Ship().slotId));
    else
        mJob->ShowRunning(Ship(), Ship().produceDownTime);
}
