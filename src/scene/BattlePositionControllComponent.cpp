/*
 * Moves a unit freely under the pointer and settles it on the grid when it is let go. The unit's
 * data is changed first and its view, if it has one, is then told to follow.
 */
#include "BattlePositionControllComponent.h"

#include "battle/BattleManager.h"
#include "battle/object/BattleBaseObjectUnit.h"
#include "engine/draw/Camera.h"
#include "engine/object/Register.h"
#include "screens/guide/GuideManager.h"

COMPONENT(BattlePositionControllComponent)

void BattlePositionControllComponent::Drag(const PointerEvent& event) {
    if (!mCanControll || !mBattleUnitObjectData) return;
    Vec2 pos = Camera::Instance().WorldPoint(event.position);
    LogInfo(fmt::format("BattlePositionControllComponent pos = {}|{}", pos.x, pos.y));
    mBattleUnitObjectData->SetPosWithOutZ(pos);
    if (auto& view = mBattleUnitObjectData->mBattleBaseObjectUnit) view->UpdatePos();
}

void BattlePositionControllComponent::DragEnd(const PointerEvent&) {
    if (!mCanControll || !mBattleUnitObjectData) return;
    auto& session = BattleManager::Instance();
    // Reading and clearing the flag in one step finishes the lesson's command only once, however
    // many drags follow.
    if (std::exchange(session.mIsGuideBattleMove, false))
        GuideManager::Instance().FinishedCommand(GuideCommand::WaitBattleMove);
    auto& unit = *mBattleUnitObjectData;
    // A negative column means that no place was found here, so the unit goes back to its formation
    // position; otherwise it snaps to the place found.
    if (session.GetFormationBasePos(unit).x < 0)
        unit.ResetFormationWorldPos();
    else
        unit.SetPosWithOutZ(session.GetFormationPos(unit));
    if (unit.mBattleBaseObjectUnit) unit.mBattleBaseObjectUnit->UpdatePos();
}
