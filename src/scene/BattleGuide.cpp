// The sea's part in the lessons: what their steps do out here, by name.

#include "BattleHud.h"
#include "BattleScene.h"
#include "actions/Answers.h"
#include "actions/Battles.h"
#include "battle/BattleManager.h"
#include "core/Routes.h"
#include "engine/object/Object.h"
#include "engine/object/Register.h"
#include "model/UserModel.h"
#include "ui/DialogManager.h"

// Turns the named steps of a lesson into changes of the running fight. Starting a step mostly
// raises a flag in BattleManager that other code can look at, and ending the step lowers it again.
// A few steps act at once instead, on the scene, the HUD or the dialogs, and have nothing to take
// back. Names that aren't known here are logged and otherwise ignored.
class BattleGuide : public Component {
  public:
    void StartGuideEvent(const std::string& guideID);
    void EndGuideEvent(const std::string& guideID);
    HANDLERS(StartGuideEvent, EndGuideEvent)
};
COMPONENT(BattleGuide)

namespace {
constexpr Vec2 kFloater{0, 4.7f};  // above the mast
constexpr char kFloatingGood[] = "10001";
}  // namespace

void BattleGuide::StartGuideEvent(const std::string& guideID) {
    LogInfo("StartGuideEvent guideID === " + guideID);
    auto& session = BattleManager::Instance();
    if (guideID == "NeedClickFloater") {
        // The flag is up before the floater exists, so the lesson is already waiting when there is
        // something to tap.
        session.mIsGuideNeedClickFloater = true;
        BattleScene::Instance().CreateGoldUnit(kFloater, kFloatingGood);
    } else if (guideID == "WaitCatch") {
        session.mIsGuideWaitCatch = true;
    } else if (guideID == "NeedClickFastBuild") {
        session.mIsGuideNeedClickFastBuild = true;
    } else if (guideID == "NeedClickBuilding") {
        session.mIsGuideNeedClickBuilding = true;
    } else if (guideID == "GuideWaitBattleMove") {
        session.mIsGuideBattleMove = true;
    } else if (guideID == "NeedClickSuperSkill") {
        session.mIsGuideNeedClickSuperSkill = true;
    } else if (guideID == "FirstBattleGuide") {
        // This lasts only for the current fight: BattleHud decides about the button anew in
        // InitBattleUi at the next start.
        BattleScene::Instance().object->GetBelow<BattleHud>()->mObjectBattleExit->SetActive(false);
    } else if (guideID == "StartCabinGuide") {
        ApiHelper::Announce(Constant::MSG_NOTIFY_CLOSE_NEWDISCOVER_DIALOG);
    } else if (guideID == "WantClickFleet" && UserModel::Instance().mChapterState == ChapterState::WaitEnd) {
        // Happens only while the chapter waits for its end; in any other state the step does
        // nothing. The fight's state is ended first, then the main dialog is announced, and the
        // open dialogs are destroyed last.
        ApiHelper::EndBattleState();
        ApiHelper::Announce(Constant::MSG_NOTIFY_SHOW_MAIN_DIALOG);
        DialogManager::Instance().DestroyAllDialog();
    }
}

void BattleGuide::EndGuideEvent(const std::string& guideID) {
    LogInfo("EndGuideEvent guideID === " + guideID);
    auto& session = BattleManager::Instance();
    // A lesson can also end without the tap that it waited for.
    if (guideID == "NeedClickFloater") session.mIsGuideNeedClickFloater = false;
    // Lowering a flag that is already down does no harm. GuideWaitBattleMove, for one, is usually
    // lowered earlier, by the end of the drag in BattlePositionControllComponent.
    if (guideID == "WaitCatch") session.mIsGuideWaitCatch = false;
    if (guideID == "NeedClickFastBuild") session.mIsGuideNeedClickFastBuild = false;
    if (guideID == "NeedClickBuilding") session.mIsGuideNeedClickBuilding = false;
    if (guideID == "GuideWaitBattleMove") session.mIsGuideBattleMove = false;
    if (guideID == "NeedClickSuperSkill") session.mIsGuideNeedClickSuperSkill = false;
}
