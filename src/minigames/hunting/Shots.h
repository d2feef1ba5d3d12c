#pragma once
// What bursts in the hunt: shells, and bombs that a shell lights.

#include "Prelude.h"
#include "engine/object/Component.h"

namespace engine {
class Collider;
class Rig;
}  // namespace engine

class LSBZ_CannonBall : public Component {
  public:
    // Flies there in an arc; `hurt` is what it does to an animal, `bombHurt` what a bomb that it lights does.
    void Init(Vec2 endPosition, Vec2 startPosition, float hurt, float bombHurt);

    FIELDS(m_Skeleton, m_ShellSpeed, m_ShellHight, m_ExplosionRadius)

  private:
    void Burst(float hurt, float bombHurt);

    Ref<Rig> m_Skeleton;
    float m_ShellSpeed = 14, m_ShellHight = 1.5f, m_ExplosionRadius = 1.2f;
};

class LSBZ_Bomm : public Component {
  public:
    void Started() override;
    void LightBomm(float hurt);

    FIELDS(m_SkeleAnimation, m_Collider, m_ExplosionRadius)

  private:
    void Burst(float hurt);

    Ref<Rig> m_SkeleAnimation;
    Ref<Collider> m_Collider;
    float m_ExplosionRadius = 2.6f;
};
