/*
 * Drives the animals of the hunt: each runs to a random place in the field, stands for one idle
 * animation and runs out at a side of the screen. FrameTick does the moving and calls the virtual
 * Arrived; a hit that leaves blood ends in the virtual Recovered, and Catch_Boss overrides both so
 * that it walks, stays and walks again. Until Init has set m_AnimalData, neither movement nor
 * damage has an effect.
 */
#include "LSBZ_Animals.h"

#include "actions/Goods.h"
#include "core/Utils/Parse.h"
#include "core/helpers/RandomHelper.h"
#include "engine/animation/Rig.h"
#include "engine/contacts/Collider.h"
#include "engine/object/Register.h"
#include "engine/time/Clock.h"
#include "ui/ShowRewardComponent.h"

COMPONENT(LSBZ_Animals)
COMPONENT(Catch_Boss)

namespace {
constexpr float kNear = 0.2f;
// A leaving animal aims for 10 but is destroyed past 9.3, so its removal doesn't depend on
// reaching the target.
constexpr float kAway = 9.3f, kOutside = 10;  // beyond the widest screen
}  // namespace

void LSBZ_Animals::Init(const Static_MiniGameAnimalCatchAnimal_t& row, Action<int64_t> paid) {
    m_AnimalData = &row;
    m_GoodsFunction = std::move(paid);
    m_MoveSpeed = row.Speed;
    m_Blood = float(row.Hp);
    object->SetScale(row.Scale);
    SetRandomTargetPosition();
    Move();
}

void LSBZ_Animals::Move() {
    mIsWaiting = false;
    m_AnimationCtrl->Play(0, "move", true);
}

void LSBZ_Animals::GoTo(Vec2 target) {
    m_TargetPosition = target;
    // All are drawn looking right.
    Vec3 scale = object->Scale();
    bool isLeft = target.x < object->Position().x;
    // The sign is built from the absolute value, so turning twice the same way doesn't flip it
    // back.
    object->SetScale({isLeft ? -std::abs(scale.x) : std::abs(scale.x), scale.y, scale.z});
}

void LSBZ_Animals::SetRandomTargetPosition() {
    GoTo({RandomHelper::RandomRange(m_MinX, m_MaxX), RandomHelper::RandomRange(m_MinY, m_MaxY)});
}

bool LSBZ_Animals::IsAtTarget() const { return (Vec2(object->Position()) - m_TargetPosition).Length() < kNear; }

void LSBZ_Animals::FrameTick() {
    if (!m_AnimalData || mIsDead) return;
    Vec2 place = object->Position(), way = m_TargetPosition - place;
    float step = m_MoveSpeed * Clock::Instance().FrameTime();
    // The last step lands exactly on the target instead of beyond it. This also covers a distance
    // of zero, which would otherwise divide by zero.
    place = way.Length() <= step ? m_TargetPosition : place + way * (step / way.Length());
    object->SetPosition({place.x, place.y, place.y});
    if (mIsLeaving && std::abs(place.x) > kAway) return Destroy(object);
    // mIsWaiting is set before the call, so Arrived runs once for each stop and not in every frame
    // spent there.
    if (!mIsWaiting && !mIsLeaving && IsAtTarget()) {
        mIsWaiting = true;
        Arrived();
    }
}

void LSBZ_Animals::Arrived() {
    m_AnimationCtrl->Play(0, "idle", false, On(this, [this] { DeparturePosition(); }));
}

void LSBZ_Animals::DeparturePosition() {
    mIsLeaving = true;
    GoTo({RandomHelper::RandomRange(0, 2) ? kOutside : -kOutside, RandomHelper::RandomRange(m_MinY, m_MaxY)});
    Move();
}

void LSBZ_Animals::AnimalHurt(float damage) {
    if (mIsDead || !m_AnimalData) return;
    m_Blood -= damage;
    // Exactly zero is death: with 30 blood, a second hit of 15 kills.
    if (m_Blood > 0) {
        m_AnimationCtrl->Play(0, "hurt", false, On(this, [this] { Recovered(); }));
        return;
    }
    mIsDead = true;
    m_Collider->on = false;
    // Pay comes before Destroy because it reads the object's position for the reward number.
    m_AnimationCtrl->Play(0, "dead", false, On(this, [this] {
                              Pay();
                              Destroy(object);
                          }));
}

// Whoever was hit while standing has seen enough.
void LSBZ_Animals::Recovered() { mIsWaiting ? DeparturePosition() : Move(); }

void LSBZ_Animals::Pay(bool isSeen) {
    // The boss has no callback and gets no goods here. For the others the mark is set before
    // paying, so when the game's end has already paid a dying animal, the end of its death
    // animation adds nothing.
    if (!m_GoodsFunction || std::exchange(mIsPaid, true)) return;
    auto received = ApiHelper::UpdateGoods(GoodsType(Utils::IntParseByString(m_AnimalData->RewardType)),
                                           m_AnimalData->RewardIDs, Utils::LongParseByString(m_AnimalData->RewardCount),
                                           PropChannelType::LSBZ_Animals, ShowRewardEffectType::None);
    if (received.empty()) return;
    if (isSeen)
        ShowRewardComponent::Instance().ShowRewardPropNumber(received[0].ID, received[0].count,
                                                             object->WorldPosition());
    m_GoodsFunction(received[0].count);
}

// --- The mysterious one

void Catch_Boss::Started() {
    if (auto* row = StaticDataInterface::StaticMiniGameAnimalCatchAnimalt->GetBossData())
        Init(*row, nullptr);
    else
        SetActive(false);
}

void Catch_Boss::FrameTick() {
    // The base goes first: on arrival it calls Arrived, which resets mStayed before the stay is
    // counted below.
    LSBZ_Animals::FrameTick();
    if (!mIsWaiting || IsDead()) return;
    mStayed += Clock::Instance().FrameTime();
    if (mStayed < m_StayTime) return;
    SetRandomTargetPosition();
    Move();
}

void Catch_Boss::Arrived() {
    mStayed = 0;
    m_AnimationCtrl->Play(0, "idle", true);
}

// No hit keeps it in its place.
void Catch_Boss::Recovered() { m_AnimationCtrl->Play(0, mIsWaiting ? "idle" : "move", true); }
