// The hunt: a minute in a clearing, with a cannon. The finger pulls back to aim and lets go to fire; there is a shot
// whenever the energy lasts. Now and then a frenzy fires by itself and costs nothing, or a rush brings more animals.

#include "CommonEvent.h"
#include "LSBZ_Animals.h"
#include "LSBZ_SpawnPoint.h"
#include "Shots.h"
#include "StaticData/StaticMiniGameAnimalCatch.h"
#include "StaticData/StaticTranslationText.h"
#include "core/AudioManager.h"
#include "core/Dialogs.h"
#include "core/Utils/Parse.h"
#include "core/Utils/Time.h"
#include "core/helpers/RandomHelper.h"
#include "engine/animation/Rig.h"
#include "engine/animation/Tween.h"
#include "engine/controls/Slider.h"
#include "engine/controls/Text.h"
#include "engine/draw/Camera.h"
#include "engine/input/Input.h"
#include "engine/object/Prefab.h"
#include "engine/object/Register.h"
#include "engine/time/Clock.h"
#include "minigames/MiniGames.h"
#include "rules/Goods.h"
#include "rules/Numbers.h"
#include "ui/DialogManager.h"

// A frenzy or a rush. It begins when so many seconds are left as the next entry says; the last entry holds to the end.
class HuntPhase : public Component {
  public:
    // `schedule` lists seconds left, parted by ';'. Tick looks at one entry at a time, so they
    // must run from the greatest to the smallest.
    void Init(const std::string& schedule, const std::string& keepTime) {
        mSchedule = Utils::ParseIntStrings(schedule, ';');
        mKeepTime = Utils::FloatParseByString(keepTime);
        mSlider->SetRange(0, mKeepTime);
        SetActive(false);
    }
    bool IsOn() const { return mLeft > 0; }
    void Tick(int64_t timeLeft) {
        // With "40;20" and a keep time of 5, the first phase begins at 40 seconds left and moves
        // mNext to the second entry. That one begins at 20 and is never passed, so from then on a
        // new phase starts at the first tick after the previous one has run out.
        if (IsOn() || mNext >= mSchedule.size() || mSchedule[mNext] < timeLeft) return;
        if (mNext + 1 < mSchedule.size()) ++mNext;
        mLeft = mKeepTime;
        DialogManager::Instance().ShowTip(mExplanation);
        SetActive(true);
        object->SetScale(0);
        Tween::Scale(object, 1, 0.3f).SetEase(Ease::OutBack);
        mFlash->SetActive(true);
        mFlash->AsPanel()->alpha = 0;
        // The flash takes one second in all: 0.3 to appear, 0.4 to hold and 0.3 to fade.
        Tween::Sequence()
            .Append(Tween::Fade(mFlash, 1, 0.3f))
            .Interval(0.4f)
            .Append(Tween::Fade(mFlash, 0, 0.3f))
            .SetTarget(mFlash);
    }
    void Run(float seconds) {
        // This also runs between phases, so mLeft sinks below zero. Tick assigns it afresh instead
        // of adding to it, so the next phase still has its full length.
        mLeft -= seconds;
        mSlider->SetValue(mLeft);
        SetActive(IsOn());
    }
    FIELDS(mExplanation, mSlider, mFlash)

  private:
    std::vector<int32_t> mSchedule;
    size_t mNext = 0;
    float mKeepTime = 0, mLeft = 0;
    std::string mExplanation;
    Ref<Slider> mSlider;
    Ref<Object> mFlash;
};
COMPONENT(HuntPhase)

class LSBZ_GameManager : public CustomBehaviour, public PointerTarget {
  public:
    void Started() override;
    void Update() override;

    void StartGame();
    void ButtonClick();  // out
    void Rules();

    bool TakesDrags() const override { return true; }
    void PointerDown(const PointerEvent& event) override;
    void Drag(const PointerEvent& event) override;
    void PointerUp(const PointerEvent& event) override;

    FIELDS(m_GunSpeed, m_MinAttackTime, m_GlassSpeed, m_MinX, m_MaxX, m_MinY, m_MaxY, m_GameGo, m_GameStart, mHud,
           m_AnimalSpawnPoint, m_Boss, m_CannonPos, m_BallPos, m_Cannon, m_GlassStartPosition, m_Trajectory, mDots,
           m_BallPrefab, m_BommPrefab, m_EnergySlider, m_GameTimeText, m_Goods, m_BossSlider, mBossHpText, mCrazy,
           mRush, mHint)
    HANDLERS(StartGame, ButtonClick, Rules)

  private:
    static constexpr int kNoFinger = -1;

    void Tick();
    void OnDrag(const PointerEvent& event);
    void OnDragEnd();
    void StopAiming();
    void ShowState();
    void GameOver();

    const Static_MiniGameAnimalCatch_t* m_AnimalCatchData = nullptr;
    // Both are false before the start. StartGame sets the first; GameOver clears it and sets the
    // second, which is never cleared again.
    bool mIsPlaying = false, mIsOver = false;
    int64_t m_GameTime = 0;
    int m_BommTime = 0;
    double mSecond = 0;  // of the current one
    float mEnergy = 0;
    float m_GunSpeed = 0.4f, m_MinAttackTime = 0.25f;  // seconds between two shots; from the first phase on
    float m_GunTime = 0;                               // since the last shot
    int mFinger = kNoFinger;                           // the one that aims
    Vec2 m_Dorce;                                      // where the shell will burst

    float m_GlassSpeed = 0.03f;  // units of the sea for each of the screen that the finger pulls back
    float m_MinX = -4, m_MaxX = 4, m_MinY = -4, m_MaxY = 5;  // where bombs come up
    Ref<Object> m_GameGo;                                    // all that moves
    Ref<Object> m_GameStart, mHud, m_CannonPos, m_BallPos, m_GlassStartPosition, m_Trajectory, mHint;
    std::vector<Ref<Object>> mDots;  // from the muzzle to the aim
    Ref<LSBZ_SpawnPoint> m_AnimalSpawnPoint;
    Ref<Catch_Boss> m_Boss;
    Ref<Rig> m_Cannon;
    std::shared_ptr<const Prefab> m_BallPrefab, m_BommPrefab;
    Ref<Slider> m_EnergySlider, m_BossSlider;
    Ref<Text> m_GameTimeText, m_Goods, mBossHpText;
    Ref<HuntPhase> mCrazy, mRush;
};
COMPONENT(LSBZ_GameManager)

namespace {

// The same field on every screen.
constexpr float kHalfWidth = 5.4f, kHalfHeight = 7.1f;
constexpr float kRushCreateTime = 1;
// Turn for each unit of sideways aim, and its limit. At the edge of the field, 5.4 units give
// 43.2, still within 50.
constexpr float kBarrelTurn = -8, kMostTurn = 50;
constexpr char kRules[] =
    "按住拖动调整火炮瞄准方位，松开后发射炮弹，炮弹在目标位置爆炸，对附近动物造成伤害，击败动物可获得大量的食物，击败神"
    "秘生物可获得珍兽奖励。在有限的时间内尽量多的获取奖励吧";

}  // namespace

void LSBZ_GameManager::Started() {
    m_AnimalCatchData = StaticDataInterface::StaticMiniGameAnimalCatch_t->GetCatchAnimalData(1);
    if (!m_AnimalCatchData) {
        LogError("the hunt has no rules");
        return MiniGames::Leave();
    }
    m_GameTime = m_AnimalCatchData->Time;
    // The cannon starts loaded, so the first shot needn't wait for the interval.
    m_GunTime = m_GunSpeed;
    // Counted in whole seconds by Tick, which reads the same value again after each bomb.
    m_BommTime = Utils::IntParseByString(m_AnimalCatchData->Buf0);
    mEnergy = float(m_AnimalCatchData->MaxEnergy);
    m_EnergySlider->SetRange(0, mEnergy);
    mCrazy->Init(m_AnimalCatchData->Buf1, m_AnimalCatchData->Buf1KeepTime);
    mRush->Init(m_AnimalCatchData->Buf2, m_AnimalCatchData->Buf2KeepTime);
    auto* boss = StaticDataInterface::StaticMiniGameAnimalCatchAnimalt->GetBossData();
    // The maximum is also the measure for the result in GameOver. Without a boss row it is 1, so
    // the range isn't empty.
    m_BossSlider->SetRange(0, boss ? float(boss->Hp) : 1);
    m_BossSlider->SetValue(m_BossSlider->Max());
    CommonEvent::AddBackKeyListenner(On(this, [this] { ButtonClick(); }), object);
}

void LSBZ_GameManager::StartGame() {
    // The exit can be confirmed before the start, so a hunt that is already over must not begin
    // here.
    if (mIsPlaying || mIsOver) return;
    mIsPlaying = true;
    m_GameStart->SetActive(false);
    mHud->SetActive(true);
}

void LSBZ_GameManager::Rules() {
    DialogManager::Instance().CreateDialog(Constant::MiniGameExplainDialog, {{"des", std::string(kRules)}});
}

void LSBZ_GameManager::ButtonClick() {
    if (mIsOver) return;
    // Leaving takes the same way as running out of time, so what was gathered is still settled and
    // shown.
    DialogManager::Instance().AddPopDialog(Translated("是否确定退出？"), On(this, [this] { GameOver(); }),
                                           Always([] {}));
}

// Each frame refills the energy, fires during a frenzy, runs down the phases and refreshes the
// display; whole seconds go to Tick. While the game is covered all of this stands still, the
// countdown included.
void LSBZ_GameManager::Update() {
    bool rests = MiniGames::IsCovered();
    m_GameGo->SetStill(rests || mIsOver);
    // The finger is forgotten, so letting go of it later doesn't fire a shot.
    if (rests) StopAiming();
    if (rests || !mIsPlaying) return;
    float seconds = Clock::Instance().FrameTime();
    float most = float(m_AnimalCatchData->MaxEnergy);
    // A frenzy fills the energy in every frame, which is why its shots cost nothing. Otherwise it
    // grows with time up to the maximum.
    mEnergy = mCrazy->IsOn() ? most : std::min(most, mEnergy + m_AnimalCatchData->ReceiveEnergy * seconds);
    m_GunTime += seconds;
    if (mCrazy->IsOn() || mRush->IsOn()) m_GunSpeed = m_MinAttackTime;
    // This is called in every frame while a finger aims; the interval check in OnDragEnd spaces
    // the shots, by default 0.25 seconds apart. It comes after the refill above, so that each shot
    // finds full energy.
    if (mCrazy->IsOn() && mFinger != kNoFinger) OnDragEnd();
    mCrazy->Run(seconds);
    mRush->Run(seconds);
    // Set in every frame, so the usual interval comes back by itself when the rush ends.
    m_AnimalSpawnPoint->m_CreateTime =
        mRush->IsOn() ? kRushCreateTime : Utils::FloatParseByString(m_AnimalCatchData->AnimalCreateTime);
    ShowState();
    if ((mSecond += seconds) < 1) return;
    // The rest is kept, so the countdown doesn't drift: 1.02 leaves 0.02. After a long frame of
    // 2.5 seconds, the 1.5 left over are caught up one tick per frame.
    mSecond -= 1;
    Tick();
}

void LSBZ_GameManager::ShowState() {
    m_EnergySlider->SetValue(mEnergy);
    m_Goods->SetText(GameFunction::GetScienceNumber(m_AnimalSpawnPoint->m_GoodsCount));
    m_GameTimeText->SetText(Utils::GetTimeMS(m_GameTime));
    if (m_Boss) m_BossSlider->SetValue(m_Boss->Blood());  // the bar outlives it
    // Rounded up, so that a boss with 0.4 blood left shows 1 and not 0.
    mBossHpText->SetText(fmt::format("{} / {}", std::ceil(m_BossSlider->Value()), m_BossSlider->Max()));
}

void LSBZ_GameManager::Tick() {
    // Lowered first, so with a Time of 60 the phases are first asked with 59.
    --m_GameTime;
    mCrazy->Tick(m_GameTime);
    mRush->Tick(m_GameTime);
    // With a Buf0 of 5, the count reaches zero at every fifth tick and a bomb comes up.
    if (--m_BommTime <= 0) {
        m_BommTime = Utils::IntParseByString(m_AnimalCatchData->Buf0);
        Vec2 place{RandomHelper::RandomRange(m_MinX, m_MaxX), RandomHelper::RandomRange(m_MinY, m_MaxY)};
        Instantiate(m_BommPrefab, m_GameGo.get())->SetPosition({place.x, place.y, place.y});
    }
    if (m_GameTime <= 0) GameOver();
}

// --- Aiming and firing

void LSBZ_GameManager::PointerDown(const PointerEvent& event) {
    // One finger aims at a time; others are ignored until it is released or aiming is stopped.
    if (!mIsPlaying || mIsOver || mFinger != kNoFinger) return;
    mFinger = event.id;
    mHint->SetActive(false);
    // The aim is worked out at once, so a tap without any drag has a target too.
    OnDrag(event);
}

void LSBZ_GameManager::Drag(const PointerEvent& event) {
    if (event.id == mFinger) OnDrag(event);
}

void LSBZ_GameManager::PointerUp(const PointerEvent& event) {
    if (event.id != mFinger) return;
    // The point of release counts, even if no drag event reported it before.
    OnDrag(event);
    // During a frenzy Update already fires, so letting go adds no shot.
    if (!mCrazy->IsOn()) OnDragEnd();
    StopAiming();
}

void LSBZ_GameManager::StopAiming() {
    // Only the finger and the marks are cleared. m_Dorce keeps the last aim until the next OnDrag.
    mFinger = kNoFinger;
    m_Trajectory->SetActive(false);
    for (auto& dot : mDots) dot->SetActive(false);
}

// Like a slingshot: the farther back, the farther away.
void LSBZ_GameManager::OnDrag(const PointerEvent& event) {
    // The minus turns the pull round: with 0.03, a finger at (-100, -100) from the start position
    // aims at (3, 3). At -200 the 6 units sideways are cut to 5.4, so shells stay within the
    // field.
    Vec2 aim = event.In(*m_GlassStartPosition) * -m_GlassSpeed;
    m_Dorce = {std::clamp(aim.x, -kHalfWidth, kHalfWidth), std::clamp(aim.y, -kHalfHeight, kHalfHeight)};
    m_CannonPos->SetTurn(std::clamp(kBarrelTurn * m_Dorce.x, -kMostTurn, kMostTurn));
    m_Trajectory->SetActive(true);
    m_Trajectory->SetPosition(Vec3(m_Dorce, m_Trajectory->Position().z));
    Vec2 muzzle = m_BallPos->WorldPosition();
    for (size_t i = 0; i < mDots.size(); ++i) {
        mDots[i]->SetActive(true);
        // The dots divide the line evenly and leave both ends free: four of them stand at 1/5,
        // 2/5, 3/5 and 4/5 of the way.
        Vec2 place = muzzle + (m_Dorce - muzzle) * (float(i + 1) / float(mDots.size() + 1));
        mDots[i]->SetPosition(Vec3(place, mDots[i]->Position().z));
    }
}

void LSBZ_GameManager::OnDragEnd() {
    // A shot that comes too early or lacks energy is dropped, not kept for later.
    if (m_GunTime < m_GunSpeed || mEnergy < m_AnimalCatchData->UseEnergy) return;
    m_GunTime = 0;
    mEnergy -= m_AnimalCatchData->UseEnergy;
    AudioManager::Instance().PlaySound("Sound/cannon.mp3", true, 1);
    m_Cannon->Play(0, "attack", false, On(this, [this] { m_Cannon->Play(0, "idle", true); }));
    // The shell becomes a child of m_GameGo, so it stands still with everything else when the game
    // is covered.
    Instantiate(m_BallPrefab, m_GameGo.get())
        ->Get<LSBZ_CannonBall>()
        ->Init(m_Dorce, m_BallPos->WorldPosition(), m_AnimalCatchData->BulletHurt, m_AnimalCatchData->BufHurt);
}

// --- The end

void LSBZ_GameManager::GameOver() {
    // Time running out and a confirmed exit both lead here; only the first has an effect.
    if (std::exchange(mIsOver, true)) return;
    mIsPlaying = false;
    StopAiming();
    // Who is dying counts.
    for (auto* animal : m_GameGo->GetAllBelow<LSBZ_Animals>())
        if (animal->IsDead()) animal->Pay(false);
    // This must follow the payments, so that the last goods are in the text, and precede the level
    // below, which reads the boss bar.
    ShowState();
    mHud->SetActive(false);
    mCrazy->SetActive(false);
    mRush->SetActive(false);
    auto terms = Utils::ParseStrings(m_AnimalCatchData->RewardTerms, ';');
    float half = terms.empty() ? 0 : Utils::FloatParseByString(terms[0]);
    // Read from the bar and not from the boss, which may already be destroyed.
    float blood = m_BossSlider->Value();
    // With a first term of 0.5 and a maximum of 200, a dead boss gives 2, one with 100 or less
    // gives 1 and one with more gives 0.
    int level = blood <= 0 ? 2 : blood <= half * m_BossSlider->Max() ? 1 : 0;
    auto& animals = *StaticDataInterface::StaticMiniGameAnimalCatchAnimalt;
    auto ids = animals.GetAnimalAllId();
    GoodsList gathered;
    if (!ids.empty())  // all animals pay the same
        gathered = GameFunction::GetGoodsInfo(GoodsType::Props, animals.GetAnimalData(ids[0])->RewardIDs, 1);
    // The goods were asked for with a count of 1 just to learn their kind; the real total replaces
    // it.
    for (auto& goods : gathered) goods.count = m_AnimalSpawnPoint->m_GoodsCount;
    MiniGames::ShowEnd(gathered, level, CollectType::RareAnimals);
}
