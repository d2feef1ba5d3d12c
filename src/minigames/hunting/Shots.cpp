/*
 * Carries a shot from the muzzle to its damage. A shell flies along an arc, bursts at its end,
 * hurts the animals around it and lights the bombs there. A lit bomb plays its warning first and
 * then hurts animals in its own circle. Each object destroys itself when its burst animation ends.
 */
#include "Shots.h"

#include <cmath>

#include "LSBZ_Animals.h"
#include "core/AudioManager.h"
#include "engine/animation/Rig.h"
#include "engine/animation/Tween.h"
#include "engine/contacts/Collider.h"
#include "engine/object/Register.h"

COMPONENT(LSBZ_CannonBall)
COMPONENT(LSBZ_Bomm)

namespace {

constexpr int kDots = 16;        // of the arc
constexpr float kNearest = -20;  // in front of all animals

void HurtAnimals(Vec2 place, float radius, float hurt) {
    for (auto& hit : Collider::InCircle(place, radius))
        if (auto* animal = hit->object->GetAbove<LSBZ_Animals>()) animal->AnimalHurt(hurt);
}

}  // namespace

void LSBZ_CannonBall::Init(Vec2 endPosition, Vec2 startPosition, float hurt, float bombHurt) {
    object->SetPosition(Vec3(startPosition, kNearest));
    std::vector<Vec3> path;
    float length = 0;
    for (int i = 1; i <= kDots; ++i) {
        float part = float(i) / kDots;
        Vec3 dot(startPosition + (endPosition - startPosition) * part, kNearest);
        // Half a sine wave lifts the path: nothing at the ends, the full m_ShellHight in the
        // middle.
        dot.y += std::sin(part * 3.14159265f) * m_ShellHight;
        // The length is summed along the arc, so near and far shots fly equally fast: at a speed
        // of 14, a path of 7 takes half a second.
        length += (dot - (path.empty() ? Vec3(startPosition, kNearest) : path.back())).Length();
        path.push_back(dot);
    }
    Tween::MoveAlong(object, path, length / m_ShellSpeed).OnComplete(On(this, [=, this] { Burst(hurt, bombHurt); }));
}

void LSBZ_CannonBall::Burst(float hurt, float bombHurt) {
    AudioManager::Instance().PlaySound("Sound/explosion.mp3", true, 1);
    m_Skeleton->Play(0, "baozha", false, On(this, [this] { Destroy(object); }));
    Vec2 place = object->WorldPosition();
    HurtAnimals(place, m_ExplosionRadius, hurt);
    for (auto& hit : Collider::InCircle(place, m_ExplosionRadius))
        if (auto* bomb = hit->object->GetAbove<LSBZ_Bomm>()) bomb->LightBomm(bombHurt);
}

void LSBZ_Bomm::Started() {
    m_SkeleAnimation->Play(0, "chuxian", false, On(this, [this] { m_SkeleAnimation->Play(0, "idle", true); }));
}

void LSBZ_Bomm::LightBomm(float hurt) {
    // Switched off at the first light, since the object itself stays through the warning and the
    // burst.
    m_Collider->on = false;
    m_SkeleAnimation->Play(0, "baozha_qianyao", false, On(this, [=, this] { Burst(hurt); }));
}

void LSBZ_Bomm::Burst(float hurt) {
    AudioManager::Instance().PlaySound("Sound/explosion.mp3", true, 1);
    m_SkeleAnimation->Play(0, "baozha", false, On(this, [this] { Destroy(object); }));
    // Only animals are looked for, so one bomb doesn't light another.
    HurtAnimals(object->WorldPosition(), m_ExplosionRadius, hurt);
}
