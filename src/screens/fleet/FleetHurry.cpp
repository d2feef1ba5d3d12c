/*
 * Lets the player shorten a ship's work with items. Hurry wraps the caller's two functions, one
 * that reads the seconds left and one that spends, into the parameters of a common dialog.
 * FleetHurryButton shows the price beside what the player holds, and stays locked for a moment
 * after it appears.
 */
#include "FleetHurry.h"

#include "StaticData/StaticTranslationText.h"
#include "battle/BattleManager.h"
#include "core/Dialogs.h"
#include "core/Utils/Time.h"
#include "engine/controls/Button.h"
#include "engine/controls/Text.h"
#include "engine/object/Object.h"
#include "engine/object/Register.h"
#include "engine/time/Clock.h"
#include "rules/Fleet.h"
#include "rules/Numbers.h"
#include "ui/DialogManager.h"

COMPONENT(FleetHurryButton)

void Hurry(int slotId, std::function<int64_t(const FleetSlotInfo&)> secondsLeft,
           std::function<void(int64_t, const Callback&)> spend) {
    // Finds the ship by her id at each call, so the answer follows her current record; a ship that
    // is gone counts as finished.
    auto left = [slotId, secondsLeft = std::move(secondsLeft)] {
        auto* ship = GameFunction::GetFleetSlot(slotId);
        return ship ? secondsLeft(*ship) : 0;
    };
    if (left() <= 0) return;
    Action<int64_t> chosen = Always([spend = std::move(spend)](int64_t count) {
        if (count <= 0) return;
        spend(count, Always([](int error) {
                  if (!error) ApiHelper::Tip("加速成功");
              }));
    });
    DialogManager::Instance().CreateDialog(
        Constant::CommonAccelerateDialog,
        {{"CommonAccelerateDialogMaxCost", BattleManager::GetNeedFleetAccelerateItemNum(left())},
         {"isOver", std::function<bool()>([left] { return left() <= 0; })},
         {"callback", chosen}});
}

std::string FleetTime(const FleetSlotInfo& ship, int64_t seconds) {
    return GameFunction::IsFleetShipAtWork(ship) ? Utils::GetTimeShort(seconds) : Translated("需要船员");
}

void FleetHurryButton::Created() { object->Get<Button>()->SetStyle(looks); }

void FleetHurryButton::FrameTick() {
    // Enabled sets the wait to half a second; the button can be pressed once that has run down to
    // 0.
    mWait -= Clock::Instance().FrameTime();
    object->Get<Button>()->interactable = mWait <= 0;
}

void FleetHurryButton::Show(int64_t seconds) {
    int64_t need = BattleManager::GetNeedFleetAccelerateItemNum(seconds);
    int64_t held = BattleManager::Instance().GetFleetAccelerateItemNum();
    std::string needText = std::to_string(need), heldText = GameFunction::GetScienceNumber(held);
    mTextCost->SetText(isNeedFirst ? needText + "/" + heldText : heldText + "/" + needText);
    // Holding exactly what is needed is enough for the normal style.
    mTextCost->SetStyle(held >= need ? "number" : "short-bright");
}
