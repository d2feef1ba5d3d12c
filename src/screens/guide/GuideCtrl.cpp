// The lessons of one screen. They can begin while it is there.

#include "GuideManager.h"
#include "engine/object/Register.h"

class GuideCtrl : public CustomBehaviour {
  public:
    void Created() override { GuideManager::AddGuideListenner(mGuideList); }
    void Destroyed() override { GuideManager::RemoveGuideListenner(mGuideList); }
    FIELDS(mGuideList)

  private:
    GuideList mGuideList;
};
COMPONENT(GuideCtrl)
RECORD(GuideItem)
