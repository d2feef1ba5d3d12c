/*
 * Keeps the fight's display in step with BattleManager and turns taps on its buttons into changes
 * there. StartFight resets what was remembered of the last fight, ShowBattleUi slides the panels
 * in, BattleUpdate then reads the session on each call, and HideBattleUi slides them out. The
 * remembered values (wave, armour, damage state, trailing bars) exist so that an animation starts
 * only when something has changed. Panels are switched off when their tween ends, so whatever
 * shows one again must kill that tween first.
 */
#include "BattleHud.h"

#include <algorithm>
#include <cmath>

#include "StaticData/StaticEnemy.h"
#include "StaticData/StaticLevel.h"
#include "StaticData/StaticShipData.h"
#include "StaticData/StaticTranslationText.h"
#include "battle/BattleManager.h"
#include "battle/ship/BattleCrewObjectData.h"
#include "battle/ship/BattleShipObjectData.h"
#include "core/Dialogs.h"
#include "core/GameSettings.h"
#include "core/Utils/Time.h"
#include "engine/animation/Tween.h"
#include "engine/object/Object.h"
#include "engine/object/Prefab.h"
#include "engine/object/Register.h"
#include "engine/time/Clock.h"
#include "model/RunningManager.h"
#include "model/UserModel.h"
#include "platform/DataAnalyticsManager.h"
#include "rules/BattleData.h"
#include "rules/Unlock.h"
#include "ui/DialogManager.h"
#include "ui/PopComponent.h"
#include "ui/UnityHelper.h"

COMPONENT(BattleHud)

using enum AttributeType;

namespace {

constexpr float kSlide = 600, kSlideTime = 1;
constexpr float kTrailTime = 2;  // from one end of the bar to the other
constexpr float kBossWarning = 2.6f;
constexpr float kSkillWidth = 178;
constexpr float kLowHp = 0.3f;
constexpr int kFirstFightLesson = 112;  // nobody flees from it
constexpr char kFlee[] = "逃离战斗会按照战败处理，是否继续？";
constexpr char kSkipWeak[] = "当前战力较低，没有您的指挥很可能会输掉比赛，是否继续跳过？";
constexpr int kTipsFrom = 100200, kTipsUntil = 100600;  // while the player learns to use skills

std::string OutOf(int64_t value, int64_t most) { return fmt::format("{}/{}", std::max<int64_t>(value, 0), most); }
// A maximum of 0 gives an empty bar instead of a division by zero.
float Share(float value, float most) { return most > 0 ? std::clamp(value / most, 0.f, 1.f) : 0; }

// Killing first lets a second pop start again from 1.8, and also stops a shrinking that would hide
// the part at its end.
void Pop(TweenTarget part) {
    Tween::KillAll(part);
    part.object->SetScale(1.8f);
    Tween::Scale(part, 1, 0.5f).SetEase(Ease::OutBack);
}

}  // namespace

// Moves by at most a fixed step, up or down, and never past the value. With most 1000 and a frame
// of 0.02 s the step is 10: from 800 towards 500 it shows 790, a share of 0.79. A time of 0 leaves
// it where it is.
float BattleHud::Trail::Follow(float value, float most, float time) {
    float step = most / kTrailTime * time;
    shown += std::clamp(value - shown, -step, step);
    return Share(shown, most);
}

void BattleHud::Started() {
    for (auto panel : {mObjectBattleUpUi, mObjectBattleDownUi, mBossDataObject, mObjectSalvageTime, mObjectChapterName})
        panel->SetActive(false);
}

// Asks with false throughout, so that drawing the locks brings up no toast or offer; OnClick asks
// again with true when a locked button is tapped.
void BattleHud::InitBattleUi() {
    mBattleAutoLockObject->SetActive(!GameFunction::IsUnlockFunctionAutoFight(false));
    mBattleSpeedLockObject->SetActive(!GameFunction::IsUnlockFunctionMultSpeed(false));
    mBattleSkip->SetActive(BattleManager::Instance().mCurBattleChapterData.battleType == BattleType::LevelId);
    mBattleSkipUnlock->SetActive(!GameFunction::IsSkipBattle(false));
    // Counts as the lesson until group 112 is among the finished ones, unless lessons are switched
    // off altogether. Until then the exit stays hidden even if the feature is open.
    bool isLesson = !GameSettings::Instance().GAME_GUIDE_OFF &&
                    !std::ranges::count(UserModel::Instance().mFinishedGuideGroupList, kFirstFightLesson);
    mObjectBattleExit->SetActive(GameFunction::IsUnlockFunctionBattleExit(false) && !isLesson);
}

void BattleHud::OnClick(const std::string& name) {
    auto& session = BattleManager::Instance();
    auto& dialogs = DialogManager::Instance();
    // They still slide out when the fight is won.
    if ((name == "Flee" || name == "skipBattle") && UserModel::Instance().mFightResult.isWin) return;
    if (name == "Flee") {
        // Nothing ends before the player agrees. Fleeing passes true to GameFinish, as does
        // skipping against the odds; a skip with enough power passes false.
        dialogs.AddPopDialog(Translated(kFlee), Always([] { BattleManager::Instance().GameFinish(true); }),
                             Always([] {}));
    } else if (name == "Auto") {
        if (GameFunction::IsUnlockFunctionAutoFight(true)) session.mIsAutoFight = !session.mIsAutoFight;
    } else if (name == "Speed") {
        if (!GameFunction::IsUnlockFunctionMultSpeed(true)) return;
        session.mIsFastFight = !session.mIsFastFight;
        session.mBattleTimeRate = session.mIsFastFight ? 2 : 1;
    } else if (name == "skipBattle") {
        if (!GameFunction::IsSkipBattle(true)) return;
        auto* level = StaticDataInterface::Level->GetChapter(session.mCurBattleChapterData.levelID);
        // Equal power is enough: 1000 against a target of 1000 finishes at once, 999 asks first. A
        // level without a row also leads to the question.
        if (level && RunningManager::Instance().CurFightPower() >= float(level->TargetAttributeScore))
            return session.GameFinish(false);
        dialogs.AddPopDialog(Translated(kSkipWeak), Always([] { BattleManager::Instance().GameFinish(true); }),
                             Always([] {}));
    } else if (!GameSettings::Instance().GM_TOOL_ENBALE) {
        // Everything below is for developers, so the names further down are reached only with the
        // tools switched on.
        return;
    } else if (name == "GmSkip") {
        session.GameFinish(false);
    } else if (name == "GmPaint") {  // a clear view for pictures; the button still works
        float& alpha = object->AsPanel()->alpha;
        alpha = alpha > 0 ? 0.f : 1.f;
    } else if (name == "Dps") {
        dialogs.CreateDialog(Constant::NewListDialog, {{"IsDps", true}});
    } else if (name == "Test") {
        DataAnalyticsManager::OnRewardVideoShowEnd("123", AdCloseType::LOAD_FAILED, 0);
    }
}

void BattleHud::StartFight(const std::vector<BattleCrewObjectData*>& aces) {
    auto& session = BattleManager::Instance();
    InitBattleUi();
    mBossDataObject->SetActive(false);
    // With 0 remembered, the first wave pops as soon as UpdatePlayer sees it, and a ship without
    // armour starts no animation.
    mShownWave = mShownArmor = 0;
    mArmorObject->SetActive(false);
    // Starts the trail at the present health. Otherwise it would crawl there from wherever the
    // last fight left it.
    mHpTrail.shown = session.mBattleShipObjectData->Ability(Hp);
    for (size_t i = 0; i < mBattleSuperSkillComponentList.size(); ++i) {
        auto& control = *mBattleSuperSkillComponentList[i];
        // The index is checked before aces[i] is read. Controls without a sailor are hidden, and
        // sailors beyond the number of controls get none.
        bool isUsed = i < aces.size() && GameFunction::IsUnlockFunctionBattleSkill(false);
        control.object->SetActive(isUsed);
        if (isUsed) control.Init(*aces[i]);
    }
    // Few sailors have larger pictures, and so have all of them on a wide screen.
    float room = object->AsPanel()->Size().x - 20, needed = kSkillWidth * float(std::max<size_t>(aces.size(), 1));
    // On a panel 1080 wide there is room for 1060. Three sailors need 534 and get the upper limit
    // of 1.3, five need 890 and get about 1.19, six need 1068 and stay at 1. Counting at least one
    // sailor avoids dividing by zero. The list must hold at least one control, as its parent is
    // what is scaled.
    mBattleSuperSkillComponentList[0]->object->Parent()->SetScale(std::clamp(room / needed, 1.f, 1.3f));
    auto* ship = StaticDataInterface::ShipData->GetShipData(UserModel::Instance().mShipStage);
    if (ship) mTextPlayerShipName->SetText(Translated(ship->Name));
    auto* level = session.CurrentLevel();
    mObjectChapterName->SetActive(level && level->ChapterType == 1);
    if (level) mTextChapterName->SetText(Translated(level->Name));
}

void BattleHud::ShowBattleUi() {
    mObjectChapterName->SetActive(false);
    auto slideIn = [](Ref<Object>& panel, float from) {
        panel->SetActive(true);
        // If the panel is still sliding out, the end of that tween would switch it off again.
        Tween::KillAll(panel);
        panel->AsPanel()->SetAnchoredPosition({0, from});
        Tween::MoveAnchored(panel, {}, kSlideTime);
    };
    slideIn(mObjectBattleUpUi, kSlide);
    slideIn(mObjectBattleDownUi, -kSlide);
}

void BattleHud::HideBattleUi() {
    // An answer given after the fight would call GameFinish once more, so open questions are
    // withdrawn.
    for (auto* question : {kFlee, kSkipWeak}) PopComponent::Instance().TakeBack(Translated(question));
    mObjectChapterName->SetActive(false);
    if (BattleManager::Instance().mBattleShipObjectData->mIsDead) return;  // her empty bar stays until it is covered
    auto slideOut = [this](Ref<Object>& panel, float to) {
        Tween::KillAll(panel);
        // The lambda keeps its own copy of the reference, because it runs long after slideOut has
        // returned.
        Tween::MoveAnchored(panel, {0, to}, kSlideTime).OnComplete(On(this, [panel] { panel->SetActive(false); }));
    };
    slideOut(mObjectBattleUpUi, kSlide);
    slideOut(mObjectBattleDownUi, -kSlide);
    mBossDataObject->SetActive(false);
}

void BattleHud::BattleUpdate(float time) {
    auto& session = BattleManager::Instance();
    if (session.mIsSail || !session.mBattleShipObjectData) return;
    // The bars follow in real time, however fast the fight goes.
    float real = time > 0 ? Clock::Instance().FrameTime() : 0;
    UpdatePlayer(real);
    for (auto& control : mBattleSuperSkillComponentList)
        if (control->object->IsActive()) control->BattleUpdate();
    if (session.mBossData) UpdateBossData(real);
}

void BattleHud::UpdatePlayer(float time) {
    auto& session = BattleManager::Instance();
    auto& ship = *session.mBattleShipObjectData;
    // As the settings tell it; a ship with half a point left still swims.
    float most = std::floor(ship.Ability(MaxHp)), hp = std::min(std::ceil(ship.Ability(Hp)), most);
    // The numbers are rounded apart: a maximum of 100.7 reads 100, and health of 0.4 reads 1. Only
    // death shows 0, and then the trail drops at once too, since HideBattleUi leaves this bar on
    // the screen.
    if (ship.mIsDead) hp = mHpTrail.shown = 0;
    mTextWaveNum->SetText(OutOf(session.mCurWave, session.mMaxWave));
    // The exchange stores the new wave and returns the old one, so the number pops once for each
    // change and not in every frame.
    if (std::exchange(mShownWave, session.mCurWave) != session.mCurWave) Pop(mTextWaveNum);
    mPlayerHp->SetValue(Share(hp, most));
    mPlayerHpTrail->SetValue(mHpTrail.Follow(hp, most, time));
    mTextPlayerHp->SetText(OutOf(ToLong(hp), ToLong(most)));
    // The timer runs round in 0.2 s. At 30% health or less the bar is invisible for the first half
    // of that, so it blinks five times a second; the trail behind it stays.
    mHpPaintTimer = std::fmod(mHpPaintTimer + time, 0.2f);
    mPlayerHp->alpha = hp <= kLowHp * most && mHpPaintTimer < 0.1f ? 0.f : 1.f;
    UpdateArmor(int(ship.Ability(CurArmor)));
    int level = UserModel::Instance().mUnlcokLevelID;
    // The hint needs both: a level in the learning range and at least one visible skill that is
    // ready.
    mSuperSkillTipsObject->SetActive(level >= kTipsFrom && level <= kTipsUntil &&
                                     std::ranges::any_of(mBattleSuperSkillComponentList, [](auto& control) {
                                         return control->object->IsActive() && control->IsReady();
                                     }));
    mBattleAutoObject->SetActive(session.mIsAutoFight);
    mBattleSpeedObject2->SetActive(session.mIsFastFight);
}

void BattleHud::UpdateArmor(int hits) {
    // Called in every update, so an unchanged count must leave here; otherwise the animation would
    // restart each time and never finish.
    if (std::exchange(mShownArmor, hits) == hits) return;
    // Stops a shrinking in progress, whose end would hide an umbrella that has just been renewed.
    // Pop then sets the scale anew.
    Tween::KillAll(mArmorObject);
    if (hits > 0) {
        mArmorObject->SetActive(true);
        mTextArmor->SetText(fmt::format("x{}", hits));
        return Pop(mArmorObject);
    }
    // The last count stays readable while the umbrella shrinks, and only then is it switched off.
    Tween::Scale(mArmorObject, 0, 0.3f).SetEase(Ease::InBack).OnComplete(On(this, [this] {
        mArmorObject->SetActive(false);
    }));
}

// Needs mBossData to be set already. The panel is filled and opened first, so it appears even when
// the warning banner can't be loaded.
void BattleHud::ShowBossData() {
    auto& boss = *BattleManager::Instance().mBossData;
    mTextBossName->SetText(Translated(boss.mUnitName));
    if (auto* row = StaticDataInterface::Enemy->GetEnemy(boss.mUnitId))
        UnityHelper::UpdateSprite("Common/ImageRes/Boss/" + row->Icon + ".png", mImageBossHead);
    mBossTrail.shown = boss.Ability(MaxHp);
    // Any damage state other than 0 will then count as new and play the box animation.
    mBossState = 0;
    mBossDataObject->SetActive(true);
    // HideBossData may still be waiting out its delay for an earlier boss and would close the new
    // panel.
    Tween::KillAll(mBossDataObject);
    mBossDataObject->SetScale(0);
    Tween::Scale(mBossDataObject, 1, 0.4f).SetEase(Ease::OutBack);
    auto banner = LoadAsset<Prefab>("Common/Battle/BossWarning.prefab");
    if (!banner) return;
    Object* warning = Instantiate(banner, object);
    // Read once for both the skeleton and the name, so they stay together even if the player
    // changes the speed meanwhile.
    float pace = BattleManager::Instance().mBattleTimeRate;
    warning->GetBelow<Rig>()->timeScale = pace;
    auto* name = warning->GetBelow<Text>();
    name->SetText(Translated(boss.mUnitName));
    name->object->SetScale(0);
    // The name grows from 0.25 to 0.55 s and shrinks from 2.35 to 2.47 s, after which the whole
    // banner is destroyed. At double speed all of this takes half as long.
    Tween::Sequence()
        .Insert(0.25f, Tween::Scale(name, 1, 0.3f).SetEase(Ease::OutBack))
        .Insert(kBossWarning - 0.25f, Tween::Scale(name, 0, 0.12f))
        .SetTarget(warning)
        .SetTimeScale(pace)
        .OnComplete(On(this, [warning = Ref<Object>(warning)] { Destroy(warning.get()); }));
}

void BattleHud::HideBossData() {
    Tween::KillAll(mBossDataObject);
    // The delay leaves the beaten boss's bar in view for 1.2 s before it shrinks.
    Tween::Scale(mBossDataObject, 0, 0.3f).SetDelay(1.2f).OnComplete(On(this, [this] {
        mBossDataObject->SetActive(false);
    }));
}

void BattleHud::UpdateBossData(float time) {
    auto& session = BattleManager::Instance();
    // In damage mode the same panel shows the damage dealt out of the maximum, with a countdown
    // and a multiplier, in place of the boss's health.
    bool isRace = session.IsDamageMode();
    mObjectTimeNum->SetActive(isRace);
    float value = std::max(session.mBossData->Ability(Hp), 0.f), most = session.mBossData->Ability(MaxHp);
    if (isRace) {
        value = float(session.GetCurDamageNum());
        most = float(session.GetMaxDamageNum());
        mTextTimeNum->SetText(Utils::GetTimeMS(int64_t(session.mBossTimer)));
        int state = session.GetCurDamageState();
        mTextDamageState->SetText(fmt::format("x{}", state));
        if (std::exchange(mBossState, state) != state) mSkeletonAnimatorBox->Play(0, "huode", false);
    }
    mBossHp->SetActive(!isRace);  // damage isn't health: it is counted in gold
    mBossHp->SetValue(Share(value, most));
    // Damage has no trail, so this bar jumps straight to the value; health is followed slowly.
    mBossHpTrail->SetValue(isRace ? Share(value, most) : mBossTrail.Follow(value, most, time));
    mTextBossHp->SetText(OutOf(ToLong(value), ToLong(most)));
}

// Zero or less hides the panel. Fractions are cut off, so 59.9 reads as 59 seconds.
void BattleHud::ShowSalvageTime(float seconds) {
    mObjectSalvageTime->SetActive(seconds > 0);
    mTextSalvageTime->SetText(Utils::GetTimeMS(int64_t(seconds)));
}
