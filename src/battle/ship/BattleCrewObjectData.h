#pragma once
// A sailor on deck: takes the next job whenever there is one, and otherwise strolls, rests and talks. In a fight they
// have a skill of their own, which costs the ship's spirit.

#include "battle/unit/BattleUnitObjectData.h"

class BattleSuperSkillComponent;

class BattleCrewObjectData : public BattleUnitObjectData {
  public:
    BattleCrewObjectData() { mBattleUnitType = BattleUnitType::CREW, mIsInvincible = true; }
    void InitAttribute() override;
    float GetMoveSpeed() override;
    void StartSuperSkill(TriggerData parameters) override;
    // Drops whatever they do.
    void EndAct();

    // --- Walking, in a straight line. Places are those of the world.
    void WalkTo(Vec2 worldPlace, bool isReloadMove = false);
    bool IsWalking() const { return mLineMoveMsg.has_value(); }
    void FaceTo(float worldX);
    // What they carry: a number of the figure's slot "wupin".
    void Carry(int item);
    // After a job they take the next one at once, but wait a moment before they idle.
    void WaitAfterJob();

    Ref<BattleSuperSkillComponent> mBattleSuperSkillComponent;

  protected:
    void UpdateAI(float time) override;
    virtual void UpdateBaseAI(float time);
    // Has nothing to do, and has waited long enough.
    bool IsAtLeisure(float time);
    void StartIdling();

    Vec2 mDeckMin = {-1.4f, -0.3f}, mDeckMax = {1.4f, 1};  // where they stroll
    float mTalkIntervalTimer = 0;

  private:
    enum class CrewActionType { Nothing, Saunter, Rest, Talk };

    void StartRest();
    void StartSaunter();
    void StartTalk();
    void UpdateMoveByLineMsg(float time);
    void UpdateIdle(float time);
    bool MayTalk() const;  // not long after the last one, and not during a lesson
    void Say(std::vector<std::string> texts);

    CrewActionType mCurCrewActionType = CrewActionType::Nothing;
    std::optional<Vec2> mLineMoveMsg;  // seen from the deck
    bool mIsReloadMove = false;
    float mWaitTimer = 2, mActionTimer = 0;
    bool mIsAlreadyRest = false;
};
