#pragma once
// The button of a sailor's skill. A tap lets the skill find its own target; dragged onto the sea, it goes where the
// finger lets go.

#include "core/CustomBehaviour.h"
#include "engine/controls/Image.h"
#include "engine/controls/Text.h"
#include "engine/input/Input.h"

class BattleCrewObjectData;

class BattleSuperSkillComponent : public CustomBehaviour, public PointerTarget {
  public:
    void Init(BattleCrewObjectData& crew);
    void BattleUpdate();
    void AutoSkill();
    // A tap would do something.
    bool IsReady() const;

    void PointerClick(const PointerEvent&) override { AutoSkill(); }
    bool TakesDrags() const override { return true; }
    void Drag(const PointerEvent& event) override;
    void DragEnd(const PointerEvent& event) override;

    Ref<Image> mImageBack, mImageHead, mImageCoolDown;
    Ref<Object> mImageCanUse;
    Ref<Text> mTextCoolDown;
    FIELDS(mImageBack, mImageHead, mImageCoolDown, mImageCanUse, mTextCoolDown)

  private:
    // Nothing while it has to wait for somebody to hit.
    static std::optional<Vec2> FindTarget(const BattleCrewObjectData& crew);
    void Use(Vec2 target);
    bool mIsMove = false;
    std::weak_ptr<BattleCrewObjectData> mBattleUnitObjectData;
};
