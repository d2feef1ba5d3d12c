// How a fight begins and ends, and the buttons that go with it.

#include "BattleHud.h"
#include "BattleScene.h"
#include "StaticData/StaticHero.h"
#include "StaticData/StaticSkill.h"
#include "actions/Battles.h"
#include "actions/Salvage.h"
#include "battle/BattleManager.h"
#include "battle/parts/ShipComponents.h"
#include "battle/ship/BattleCrewObjectData.h"
#include "battle/ship/BattleShipObjectData.h"
#include "battle/ship/BattleTurretObjectData.h"
#include "core/AudioManager.h"
#include "core/Dialogs.h"
#include "core/GameSettings.h"
#include "core/Routes.h"
#include "engine/animation/Tween.h"
#include "engine/object/Object.h"
#include "model/RunningManager.h"
#include "model/UserModel.h"
#include "rules/BattleData.h"
#include "rules/Unlock.h"
#include "ui/DialogManager.h"
#include "ui/TransitionScene.h"

using enum AttributeType;

// First comes what can fail, then the battle figures for ship, guns and crew, then the change of
// the screen. Units hear of the start only when their figures are in place, and the HUD comes
// after that. EndFight and LeaveFight together take the screen back.
void BattleScene::StartFight(const BattleChapterData& chosen) {
    auto& session = BattleManager::Instance();
    // A reference into the session, so both assignments to it replace the session's own record.
    auto& fight = session.mCurBattleChapterData;
    fight = chosen;
    auto& ship = *session.mBattleShipObjectData;
    session.mIsSalvage = false;
    ShowSalvageTime(0);
    session.mBossData = nullptr;
    // If this throws, the camera, scenery, music and main dialog are still those of the voyage.
    session.StartFight();  // throws when nobody would come
    // She may be in the middle of being rebuilt.
    if (std::exchange(mIsChangeShipMod, false)) RefreshShip();
    session.StopShipAllAct();
    // What that has finished building already counts.
    fight = GameFunction::GetBattleData(fight.levelID, fight.battleType);
    SetFightCameraMsg();

    ship.InitByInfo(fight.shipAttributes);
    // The figures may name a slot that has no turret on the ship; such a gun is passed over.
    for (auto& [slot, gun] : fight.gunDataInfos)
        if (auto* turret = session.GetTurretDataBySlot(slot)) {
            turret->InitByGunBattleData(gun);
            // The component is set up from the turret, so the turret must have its battle figures
            // first.
            turret->mShipTurretComponent->Init(*turret);
            turret->mShipTurretComponent->ShowBulletMsg(true);
        }
    std::vector<BattleCrewObjectData*> aces;
    for (auto& [uid, hero] : fight.heroDataInfos) {
        auto* sailor = session.GetCrewDataByUid(uid);
        // A hero in the figures who is not aboard is left out.
        if (!sailor) continue;
        sailor->InitByHeroBattleData(hero);
        auto* row = StaticDataInterface::Hero->GetData(hero.heroID);
        auto* skill = row ? StaticDataInterface::Skill->GetSkillByID(row->Skill1) : nullptr;
        // Without a skill row or an ace skill the sailor still fights with the figures just set,
        // but is not handed to the HUD as an ace.
        if (!skill || !sailor->mAceSkill) continue;
        // The reductions are fractions: a FrontCD of 10 with a reduction of 0.2 gives 10 * (1 -
        // 0.2) = 8.
        sailor->mAceSkill->mAwakeColdTime = float(skill->FrontCD) * (1 - sailor->Ability(StartCoolDownReduce));
        sailor->mAceSkill->mCooldownValue = float(skill->CD) * (1 - sailor->Ability(CoolDownReduce));
        sailor->mAceSkill->ResetAwakeColdTime(0);
        aces.push_back(sailor);
    }
    // EndFight sets this back to 1, or the voyage would go on at double speed.
    session.mBattleTimeRate = session.mIsFastFight ? 2 : 1;
    ship.StartEnter();
    // Ended again by EndFight, or at once by the developers' "Fight" button.
    session.StartWaitFightStart();
    mSeaSceneObject->SetActive(false);
    ShowFightEdges(true);
    // Only the views are hidden. The fleet's units remain, and EndFight shows them again.
    ShowFleet(false);
    Decorate();
    session.ForEachUnit([](BattleUnitObjectData& unit) { unit.TriggerEvent(EventTriggerBaseType::BattleStart); });
    mHud->StartFight(aces);
    ApiHelper::Announce(Constant::MSG_NOTIFY_HIDE_MAIN_DIALOG);
    AudioManager::Instance().PlayBgMusic("Sound/BattleBgm.mp3", true, 0.5f);
    session.FinishBattleStart();
}

void BattleScene::EnterFight(BattleChapterData fight) {
    // The work is done in the callback, when the caller's record may be gone; so the fight is
    // taken by value and moved into the lambda.
    TransitionScene::Instance().DoMaskOut(On(this,
                                             [this, fight = std::move(fight)] {
                                                 // A fight still on is wound up first, so that
                                                 // StartFight begins from the state of sailing.
                                                 if (!BattleManager::Instance().mIsSail) LeaveFight();
                                                 StartFight(fight);
                                                 // Comes last: if StartFight throws, the dialogs stay
                                                 // open.
                                                 DialogManager::Instance().DestroyAllDialog();
                                             }),
                                          nullptr);
}

void BattleScene::ShowBattleUi() { mHud->ShowBattleUi(); }
void BattleScene::HideBattleUi() { mHud->HideBattleUi(); }

void BattleScene::ShowBossData() {
    mHud->ShowBossData();
    StartShake(0.8f, 0.12f);
}

void BattleScene::ShowBossEnd(Vec2 pos) {
    mHud->HideBossData();
    ShowEffect("BossEnd", pos);
    StartShake(1.6f, 0.22f);
}

// The last enemy is gone, and everybody on deck cheers, also behind the result.
void BattleScene::ShowVictory() {
    mHud->HideBattleUi();
    Cheer();
}

void BattleScene::Cheer() {
    ShowEffect("FightWon", {});
    // Looks up the crew at each cheer, so a sailor who came or went in between does no harm.
    auto cheer = On(this, [] {
        for (auto* sailor : BattleManager::Instance().GetAll<BattleCrewObjectData>())
            if (sailor->mBattleBaseObjectUnit) sailor->mBattleBaseObjectUnit->SetCommonTrigger("Victory");
    });
    // Cheers at 0, 1 and 2 seconds. The sequence has the scene's object as its target, which ties
    // it to the scene.
    Tween::Sequence().Call(cheer).Interval(1).Call(cheer).Interval(1).Call(cheer).SetTarget(object);
}

// Takes back the HUD, the bullet displays, the hidden fleet, the time rate and the music. Scenery,
// the edges of the water and the ship's rebirth are left to LeaveFight, which calls this.
void BattleScene::EndFight() {
    auto& session = BattleManager::Instance();
    mHud->HideBattleUi();
    for (auto* turret : session.GetTurretData()) turret->mShipTurretComponent->ShowBulletMsg(false);
    ShowFleet(true);
    session.mBattleTimeRate = 1;
    session.EndWaitFightStart();
    ApiHelper::Announce(Constant::MSG_NOTIFY_SHOW_MAIN_DIALOG);
    PlaySailMusic();
}

void BattleScene::PlaySailMusic() {
    constexpr char kMusic[] = "Sound/SailBgm.mp3";
    auto& audio = AudioManager::Instance();
    if (audio.BgMusic() != kMusic) audio.PlayBgMusic(kMusic, true, 0.5f);
}

// The ship is reborn and the session put back to sailing before EndFight restores the screen.
// Decorate runs at the end, as it does after the change of scene in StartFight.
void BattleScene::LeaveFight() {
    auto& session = BattleManager::Instance();
    mSeaSceneObject->SetActive(true);
    ShowFightEdges(false);
    session.mBattleShipObjectData->ReBirth();
    session.SailStart();
    EndFight();
    session.StopShipAllAct();
    session.ResetAllTurretAngle();
    Decorate();
}

void BattleScene::OnClick(const std::string& name) {
    auto& dialogs = DialogManager::Instance();
    if (name == "Floater") {
        if (!GameFunction::IsUnlockFunctionAutomaticSalvage(true)) return;
        // The tip tells what is about to happen, so it is chosen from the old setting, before the
        // switch: if salvage is on now, the text is the one for turning it off.
        dialogs.AddTipDialog(UserModel::Instance().mIsAutoSalvage ? "关闭自动打捞" : "开启自动打捞");
        ApiHelper::ChangeAutoSalvage();
    } else if (name == "Fleet") {
        ToggleFleetMode();
    } else if (name == "FleetLevel") {
        dialogs.CreateDialog(Constant::FleetLevelDialog);
    } else if (name == "Dispatch") {
        dialogs.CreateDialog(Constant::ListOfFleetsDialog);
    } else if (GameSettings::Instance().GM_TOOL_ENBALE) {
        GMClick(name);
    }
}

// Names are tried in turn, and one that matches nothing has no effect. For the ship's parts a
// final "2" picks look 102 and anything else 101, so "ShipMid2" puts look 102 on ShipBody.
void BattleScene::GMClick(const std::string& name) {
    if (name == "Reset") return RunningManager::Instance().AddSailRoutEvent(3);
    if (name == "Fight")  // without waiting for anybody
        return ApiHelper::StartBattle(UserModel::Instance().mUnlcokLevelID,
                                      On(this, [this](int error, const BattleChapterData& fight) {
                                          // On an error the voyage simply goes on, since nothing
                                          // in the scene has changed yet.
                                          if (error) return;
                                          StartFight(fight);
                                          // StartFight has just begun this wait, so it can only be
                                          // cut short afterwards.
                                          BattleManager::Instance().EndWaitFightStart();
                                          ShowBattleUi();
                                      }));
    // How the ship looks with another part: "ShipMid2"
    for (auto [place, part] :
         {std::pair("ShipFront", ShipPartType::ShipHead), std::pair("ShipMid", ShipPartType::ShipBody),
          std::pair("ShipBack", ShipPartType::ShipTail)})
        if (name.starts_with(place)) RefreshShipAttachment(part, name.ends_with("2") ? 102 : 101);
}

void BattleScene::ShowSalvageTime(float seconds) { mHud->ShowSalvageTime(seconds); }
