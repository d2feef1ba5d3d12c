/*
 * Keeps dialogs waiting until nothing else claims the player's attention, then opens one per call
 * of OpenDelayDialog. They wait in mDelayDialog, grouped by priority level.
 */
#include "RunningManager.h"
#include "UserModel.h"
#include "battle/BattleManager.h"
#include "core/Constant.h"
#include "core/Dialogs.h"
#include "core/GameSettings.h"
#include "core/helpers/RandomHelper.h"
#include "screens/guide/GuideManager.h"
#include "ui/DialogManager.h"
#include "ui/PopComponent.h"
#include "ui/TransitionScene.h"

// A dialog can wait only once across all levels. A second request is dropped with its parameters,
// even if its level differs.
void RunningManager::AddDelayDialog(const std::string& dialogRes, Parameters parameters, int priorityLevel) {
    for (auto& [level, waiting] : mDelayDialog)
        for (auto& other : waiting)
            if (other.dialogRes == dialogRes) return LogWarning("已经存在相同UI");
    mDelayDialog[priorityLevel].push_back({dialogRes, std::move(parameters)});
}

bool RunningManager::IsIdle() const {
    // Exists is asked before Instance, so the check doesn't depend on singletons that aren't there
    // yet.
    bool isCovered = TransitionScene::Exists() && TransitionScene::Instance().IsShown();
    bool isAsked = PopComponent::Exists() && PopComponent::Instance().IsOpen();
    bool isTaught = GuideManager::Exists() && GuideManager::Instance().GetCurGuideItem();
    return CurScene == Constant::MainScene && !isCovered && !isAsked && !isTaught && !IsShipUpStage &&
           !BattleManager::Instance().mIsSalvage && UserModel::Instance().mChapterState == ChapterState::None &&
           !DialogManager::Instance().IsDialogExist();
}

void RunningManager::OpenDelayDialog() {
    if (mDelayDialog.empty() || !IsIdle()) return;
    auto level = mDelayDialog.begin();
    auto& waiting = level->second;
    // The upper bound is exclusive: three waiting dialogs give an index from 0 to 2.
    auto chosen = waiting.begin() + RandomHelper::RandomRange(0, int(waiting.size()));
    // Taken out before the dialog is created, so the queue is already in order if that call adds
    // to it. Emptied levels are erased, so begin() finds a level with something in it.
    DelayDialogInfo next = std::move(*chosen);
    waiting.erase(chosen);
    if (waiting.empty()) mDelayDialog.erase(level);
    DialogManager::Instance().CreateDialog(next.dialogRes, std::move(next.parameters));
}

void RunningManager::ShowFiveStarDialog() {
    auto& player = UserModel::Instance();
    if (GameSettings::Instance().FIVE_START_ENABLED && !player.mIsCompleteFiveStar && !player.mIsShowFiveStar)
        AddDelayDialog(Constant::FiveStarAppraiseDialog, {}, 0);
}
