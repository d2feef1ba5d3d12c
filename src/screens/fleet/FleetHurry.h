#pragma once
// Whatever a ship of the fleet is busy with, hourglasses shorten it: one for each minute that has begun.

#include "Prelude.h"
#include "actions/Answers.h"
#include "engine/object/Component.h"
#include "model/FleetInfo.h"

namespace engine {
class Text;
}

// Asks how many the player wants to spend, at most as many as her seconds left take, and spends them. When none are
// left any more, the question goes by itself:
//   Hurry(id, [](auto& ship) { return ship.tradeInfo ? ship.tradeInfo->downTime : 0; },
//         [id](int64_t count, const Callback& answer) { ApiHelper::FleetSkipTradeTime(id, count, answer); });
void Hurry(int slotId, std::function<int64_t(const FleetSlotInfo&)> secondsLeft,
           std::function<void(int64_t, const Callback&)> spend);

// The time in the player's words; a ship that waits for a sailor says so.
std::string FleetTime(const FleetSlotInfo& ship, int64_t seconds);

// The button, content/Common/Fleet/HurryButton.prefab: what it takes and what the player has.
class FleetHurryButton : public Component {
  public:
    void Created() override;
    void Enabled() override { mWait = 0.5f; }
    void FrameTick() override;
    void Show(int64_t seconds);
    FIELDS(mTextCost, isNeedFirst, looks)

  private:
    float mWait = 0;             // it appears where a job was begun, and a double tap there doesn't mean it
    std::string looks = "gold";  // "green" where it is the thing to do
    Ref<Text> mTextCost;
    bool isNeedFirst = false;  // "3/2", otherwise "2/3"
};
