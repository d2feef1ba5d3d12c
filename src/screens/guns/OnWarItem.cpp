// The seat of a gunner, as the template gives it to one of the crew.

#include "StaticData/StaticShipData.h"
#include "StaticData/StaticTranslationText.h"
#include "actions/Answers.h"
#include "core/MessageManager.h"
#include "core/Routes.h"
#include "engine/object/Register.h"
#include "model/UserModel.h"
#include "ui/HeroSeat.h"

// The template supplies mGunnerUID through FIELDS. The hero is looked up by it on every update, so
// a changed level is picked up without storing the hero here.
class OnWarItem : public HeroSeat {
  public:
    void Created() override;
    void ButtonClick();

    FIELDS(mGunnerUID)
    HANDLERS(ButtonClick)

  private:
    void UpdateInfo() { ShowSeat(mGunnerUID != 0, UserModel::Instance().mMyHeroInfos.Find(mGunnerUID)); }

    int64_t mGunnerUID = -1;  // 0: locked
};
COMPONENT(OnWarItem)

void OnWarItem::Created() {
    MessageManager::Hear(this, {Constant::MSG_NOTIFY_UPHEROLV}, [this] { UpdateInfo(); });
    // The message tells only of later changes, so the first drawing has to be done here.
    UpdateInfo();
}

void OnWarItem::ButtonClick() {
    auto* next = StaticDataInterface::ShipData->GetShipData(UserModel::Instance().mShipStage + 1);
    // Only a locked seat answers a tap, by naming the next ship stage. At the last stage there is
    // no next row and so no tip.
    if (mGunnerUID == 0 && next)
        ApiHelper::Tip(Translated("船只类型达到{shipData}解锁", {{"shipData", Translated(next->Name)}}));
}
