// The way into an event that is played on the sea itself: salvaging for a while.

#include "SailEventDialog.h"
#include "battle/BattleManager.h"
#include "core/Constant.h"
#include "core/GameSettings.h"
#include "core/Routes.h"
#include "core/SceneHelper.h"
#include "engine/object/Object.h"
#include "engine/object/Register.h"
#include "rules/SailRoute.h"

// The event's type decides what StartEvent does: salvaging begins in the running scene, the two
// small games load a scene of their own, and other types just close the dialog.
class SailEventEntryDialog : public SailEventDialog {
  public:
    void Started() override;
    void StartEvent();
    void GMFastSalvage();

    FIELDS(mGM)
    HANDLERS(StartEvent, GMFastSalvage)

  private:
    SailRouteEventType Kind() const {
        // With no event the kind is None, so no branch of StartEvent applies.
        return Event() ? SailRouteEventType(Event()->EventTypeId) : SailRouteEventType::None;
    }
    Ref<Object> mGM;
};
COMPONENT(SailEventEntryDialog)

void SailEventEntryDialog::Started() {
    // The base fills the window and calls Refresh.
    SailEventDialog::Started();
    mGM->SetActive(GameSettings::Instance().GM_TOOL_ENBALE && Kind() == SailRouteEventType::DriftingGroup);
}

void SailEventEntryDialog::StartEvent() {
    // A second press while the dialog is closing must not start the event again.
    if (GetDestroy()) return;
    auto kind = Kind();
    Close();
    if (kind == SailRouteEventType::DriftingGroup) {
        // The event is marked before the announcement, so those who hear it already find it
        // salvaged.
        if (auto* here = GameFunction::GetCurrentSailEvent()) here->isSalvaged = true;
        BattleManager::Instance().StartSalvage();
        ApiHelper::Announce(Constant::MSG_NOTIFY_REFRESH_TOCONTINUESAIL);
    }
    if (kind == SailRouteEventType::CatchAnimal) SceneHelper::Instance().LoadSceneAsync(Constant::CatchMiniGameScene);
    if (kind == SailRouteEventType::CutGrass) SceneHelper::Instance().LoadSceneAsync(Constant::SpiritPlantScene);
}

void SailEventEntryDialog::GMFastSalvage() {
    // A reference to the manager's own flag, so the switch outlasts this dialog and a second press
    // turns it back.
    bool& isFast = BattleManager::Instance().mIsGmFastSalvage;
    isFast = !isFast;
    ApiHelper::Tip(isFast ? "开启GM快速打捞" : "关闭GM快速打捞");
}
