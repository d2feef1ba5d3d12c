#pragma once
// Leads new players through their first steps.

#include "core/CustomBehaviour.h"
#include "engine/object/Object.h"

// What a step may wait for, to begin or to end.
enum class GuideCommand {
    None,
    WaitBattleMove,
    WaitClickFastBuild,
    WaitClickFaloter,
    WaitClickSuperSkill,
    ShowSeaMap,
    ChangeGun,
    ChapterFinish,
    WaitAutoOpenAccelerateDialog,
    EnterReconnaissanceDialog,
    EnterFactoryDialog,
    EnterDevelopmentDialog,
    EnterTradeDialog,
    EnterRecruitDialog
};
ENUM_NAMES(GuideCommand, None, WaitBattleMove, WaitClickFastBuild, WaitClickFaloter, WaitClickSuperSkill, ShowSeaMap,
           ChangeGun, ChapterFinish, WaitAutoOpenAccelerateDialog, EnterReconnaissanceDialog, EnterFactoryDialog,
           EnterDevelopmentDialog, EnterTradeDialog, EnterRecruitDialog)

class GuideManager : public CustomBehaviour, public SingleComponent<GuideManager> {
  public:
    // While it does, nothing but the step at hand can be touched.
    bool IsGuiding() const { return mOperationMask && mOperationMask->IsActive(); }
    // Something has happened that a step may wait for.
    void TriggerCommand(GuideCommand command);
    // The player has done what the step at hand waited for.
    void FinishedCommand(GuideCommand command);

    FIELDS(mOperationMask)

  private:
    Ref<Object> mOperationMask;  // keeps touches away from everything else
};
