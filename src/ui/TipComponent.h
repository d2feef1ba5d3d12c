#pragma once
// Short notes: toasts that rise and vanish without covering each other, and a single tip in the middle.

#include <optional>
#include <vector>

#include "Prelude.h"
#include "engine/animation/Tween.h"
#include "engine/object/Component.h"

class TipComponent : public Component, public SingleComponent<TipComponent> {
  public:
    void Created() override;
    // Notes keep out of that light (in units of the screen, seen from its middle); {} is none.
    void MakeWay(Rect light);
    void AddTip(const std::string& content);
    void ShowTip(const std::string& content);
    void FrameTick() override;

    FIELDS(mTipPrefab, mTip)

  private:
    void SetTipOffPosition();
    void RemoveTip();

    std::optional<float> mPlace;  // seen from the upper edge
    Ref<Object> mTipPrefab;       // the toast that others are made like; it stays where it is and marks the place
    Ref<Object> mTip;             // the same for the tip in the middle
    std::vector<Ref<Object>> mTipPrefabObjects;  // the oldest first
    std::vector<Tween> mTipSeqs;
    std::vector<Ref<Object>> mTips;
};
