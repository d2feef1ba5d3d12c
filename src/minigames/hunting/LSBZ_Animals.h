#pragma once
// What is hunted: animals run in, stand for a moment at a place of their choice and run off. The mysterious one stays.
// They stand in the field at (x, y, y), so that the nearer ones cover the others.

#include "Prelude.h"
#include "StaticData/StaticMiniGameAnimalCatchAnimalt.h"
#include "engine/object/Component.h"

namespace engine {
class Collider;
class Rig;
}  // namespace engine

class LSBZ_Animals : public Component {
  public:
    // `paid` gets the goods of its death.
    void Init(const Static_MiniGameAnimalCatchAnimal_t& row, Action<int64_t> paid);
    void AnimalHurt(float damage);
    // What it is worth, once. At the end of its death, or before if the game ends first.
    void Pay(bool isSeen = true);
    bool IsDead() const { return mIsDead; }
    float Blood() const { return m_Blood; }

    void FrameTick() override;

    FIELDS(m_AnimationCtrl, m_Collider, m_MinX, m_MaxX, m_MinY, m_MaxY)

  protected:
    virtual void Arrived();
    // After a hit that it has survived.
    virtual void Recovered();
    void Move();
    void SetRandomTargetPosition();
    void GoTo(Vec2 target);
    bool IsAtTarget() const;

    Ref<Rig> m_AnimationCtrl;
    bool mIsWaiting = false;  // at its target

  private:
    void DeparturePosition();

    Ref<Collider> m_Collider;
    float m_MinX = -4, m_MaxX = 4, m_MinY = -4, m_MaxY = 5;  // where it stops
    Vec2 m_TargetPosition;
    float m_MoveSpeed = 0, m_Blood = 0;
    bool mIsDead = false, mIsLeaving = false, mIsPaid = false;
    const Static_MiniGameAnimalCatchAnimal_t* m_AnimalData = nullptr;
    Action<int64_t> m_GoodsFunction;
};

class Catch_Boss : public LSBZ_Animals {
  public:
    void Started() override;
    void FrameTick() override;

    FIELDS(m_StayTime)

  private:
    void Arrived() override;
    void Recovered() override;

    float m_StayTime = 2;  // seconds between two walks
    float mStayed = 0;
};
