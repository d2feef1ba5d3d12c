/*
 * Carries out taps on the things of the sea and draws their progress. A bubble passes its tap to
 * the callback its owner has set, so that must be set before it can be tapped. A tapped floater
 * looks for a free hook of the salvage gun and hands itself over, and the salvage line is laid
 * anew between two points on each call.
 */
#include "SeaComponents.h"

#include "battle/BattleManager.h"
#include "battle/effect/BattleEffectGoldData.h"
#include "battle/ship/BattleBuildingSalvageGunObjectData.h"
#include "core/Utils/Time.h"
#include "engine/input/Input.h"
#include "engine/object/Object.h"
#include "engine/object/Register.h"
#include "screens/guide/GuideManager.h"
#include "ui/UnityHelper.h"

COMPONENT(ShipEventComponent)
COMPONENT(ShipFastEventComponent)
COMPONENT(UnitCanvasComponent)
COMPONENT(GoldComponent)
COMPONENT(ShipSalvageComponent)

void ShipEventComponent::Show(float done, float time, float duration) {
    // The fill runs from 0.045 with nothing done to 0.955 when finished.
    mImageEventValueNum->fillAmount = done * 0.91f + 0.045f;  // the picture's ends are its rim
    if (!mImageEventTimeNum) return;
    mImageEventTimeNum->object->SetActive(duration > 0);
    if (duration <= 0) return;
    mImageEventTimeNum->fillAmount = time / duration;
    mTextEventTIme->SetText(Utils::GetTimeMS(int64_t(duration - time)));
}

void ShipEventComponent::OnClick() {
    mIsTapped = true;
    mClickCallBack();
}

void ShipEventComponent::Disabled() {
    // The flag is cleared as it is read, so being disabled without a tap before it pauses nothing.
    if (std::exchange(mIsTapped, false)) Input::Instance().PauseHere();
}

void ShipFastEventComponent::ChangeImageIcon(const std::string& path) {
    if (mImageName == path) return;
    mImageName = path;
    UnityHelper::UpdateSprite(path, mImageIcon, true);
}

void GoldComponent::Click() {
    auto& session = BattleManager::Instance();
    if (std::exchange(session.mIsGuideNeedClickFloater, false))
        GuideManager::Instance().FinishedCommand(GuideCommand::WaitClickFaloter);
    Select();
}

bool GoldComponent::Select() {
    auto floater = mBattleEffectGoldData.lock();
    auto* gun = dynamic_cast<BattleBuildingSalvageGunObjectData*>(
        BattleManager::Instance().GetBuildingDataByType(ShipBuildType::SalvageGun));
    // Without a salvage gun the cast gives null, and so does this.
    auto* hook = gun ? gun->GetFreeSalvageData() : nullptr;
    if (!floater || floater->mIsSelect || !hook) return false;
    // Marked at once, so a second tap can't take up another hook.
    floater->mIsSelect = true;
    mSelectObject->SetActive(true);
    gun->WantToFloater(floater, *hook);
    return true;
}

void ShipSalvageComponent::UpdateByPos(Vec2 startPos, Vec2 endPos) {
    float angle = std::atan2(endPos.y - startPos.y, endPos.x - startPos.x) * 57.29578f;
    auto& line = *mLineSpriteRenderer;
    line.object->SetTurn(angle);
    // From (0, 0) to (3, 4) the line turns by about 53 degrees and is scaled to 5.
    line.object->SetScale({(endPos - startPos).Length(), line.object->Scale().y, 1});
    auto& hook = *mHookSpriteRenderer->object;
    hook.SetTurn(angle);
    hook.SetWorldPosition({endPos.x, endPos.y, hook.WorldPosition().z});
}
