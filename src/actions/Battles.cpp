/*
 * Starts and ends the three kinds of fights: chapters, challenges and trials. Each start refuses
 * while a kept result is still to be shown, checks its table row and hands the battle data to the
 * callback. EndBattle, EndBattleChallage and EndDungeon first replace the kept result with an
 * empty one, then grant the goods and answer with them. Only chapter fights move the player's
 * level record on; after a finished chapter, SailToChapterEnd rebuilds the route and
 * EndBattleState pays the chapter's goods.
 */
#include "Battles.h"

#include "Compass.h"
#include "Goods.h"
#include "StaticData/StaticChapter.h"
#include "StaticData/StaticConfig.h"
#include "StaticData/StaticDungeonType.h"
#include "StaticData/StaticLevel.h"
#include "StaticData/StaticTranslationText.h"
#include "battle/BattleManager.h"
#include "core/Routes.h"
#include "core/helpers/Counts.h"
#include "model/RunningManager.h"
#include "model/UserModel.h"
#include "platform/DataAnalyticsManager.h"
#include "rules/BattleData.h"
#include "rules/Gifts.h"
#include "rules/Tasks.h"
#include "rules/Unlock.h"
#include "scene/BattleScene.h"
#include "screens/guide/GuideManager.h"

using namespace StaticDataInterface;

namespace ApiHelper {

namespace {

// Gives the analytics calls the session's fight power as a plain integer.
int64_t FightPower() { return ToLong(RunningManager::Instance().CurFightPower()); }

// The goods for a won fight. What floats in the sea can't be handed out.
GoodsList GrantVictory(int levelID, int multiplier, PropChannelType channel) {
    // An unknown level yields an empty list, so the fight still ends normally, only without goods.
    auto* level = Level->GetChapter(levelID);
    if (!level) return {};
    GoodsList received;
    for (auto& goods : GoodsOf(level->FirstRewardTypes, level->FirstRewardIDs, level->FirstRewardCounts))
        if (goods.type != GoodsType::Salvage)
            Append(received, UpdateGoods(goods.type, goods.ID, Counts::Times(goods.count, multiplier), channel));
    return received;
}

// The record has moved on to the next level, and perhaps to the next chapter.
void AnnounceVictory(int levelID, bool isNewChapter) {
    auto& session = RunningManager::Instance();
    Announce(Constant::MSG_NOTIFY_PASS_LEVEL);
    // The test is strict: with 3 configured, the dialog first comes when chapter 4 is unlocked. It
    // relies on the record having moved on already.
    if (isNewChapter && Configs->GetIntDataById("FiveStarOpenChapterID") < UserModel::Instance().mUnlockChapterID)
        session.ShowFiveStarDialog();
    session.UpdateFunctionActiveIsOpen();
    GameFunction::NotifyGiftPush(GiftPushType::Gift_Unlock, {{UnlockFunticonType::Level, std::to_string(levelID)}});
    if (isNewChapter) GameFunction::NotifyGiftPush(GiftPushType::PassChapter);
}

}  // namespace

// --- Chapters

// Each fight waits until the reward of the last one is collected. It would be lost otherwise.
void StartBattle(int levelID, const BattleCallback& callBack) {
    if (BattleManager::Instance().ShowKeptResult()) return Refuse(callBack);
    if (!Level->GetChapter(levelID)) return Refuse(callBack, Translated("不存在的关卡{0}", {{"0", levelID}}));
    if (!GameFunction::IsUnlockLevelID(levelID, true)) return Refuse(callBack);
    // The callback receives the battle data before the start is reported to analytics.
    callBack(0, GameFunction::GetBattleData(levelID, BattleType::LevelId));
    DataAnalyticsManager::StartBattle(levelID, FightPower());
}

void EndBattle(int levelID, bool isWin, int rewardMultiplier, const GoodsCallback& callBack) {
    auto& player = UserModel::Writable();
    player.KeepFightResult({});
    GoodsList received;
    if (isWin) {
        // Remembered before player.EndBattle, which may unlock the next chapter. If 4 has become 5
        // afterwards, AnnounceVictory is told of a new chapter.
        int chapter = player.mUnlockChapterID;
        received = GrantVictory(levelID, rewardMultiplier, PropChannelType::EndBattleState);
        player.EndBattle(true);
        AnnounceVictory(levelID, chapter < player.mUnlockChapterID);
    } else {
        GameFunction::NotifyGiftPush(GiftPushType::BattleLose);
    }
    callBack(0, received);
    // Both task events are raised after a defeat too, and only once the callback has run.
    GameFunction::ExecTaskEvent(TaskType::BattleOnce);
    GameFunction::ExecTaskEvent(TaskType::ChapterID);
    DataAnalyticsManager::EndBattle(levelID, FightPower(), isWin);
}

// Cuts the route at the player's place, puts the chapter's end there and lines up the unfinished
// events behind it. With events A, B, C, D and index 2, A and B stay, the end follows, and then C
// and D are added again.
void SailToChapterEnd() {
    auto& session = RunningManager::Instance();
    auto& route = session.mSailRouteInfo;
    auto& events = route.eventInfos;
    // An index beyond the list is held at its end, where nothing is left ahead.
    auto here = events.begin() + std::min(route.eventIndex, int(events.size()));
    // This must be a copy, since the erase below destroys the originals.
    std::vector ahead(here, events.end());
    events.erase(here, events.end());
    route.isArrived = false;
    session.AddSailRoutEvent(int(SailRouteEventType::ChapterFinish));
    // What the player has seen belongs to the old sea. The rest comes in the new one.
    for (auto& event : ahead)
        if (!event.isReceivedSettlement && event.eventType != SailRouteEventType::ChapterFinish)
            session.AddSailRoutEvent(event.sailEventID);
    BattleManager::Instance().SailStart();
    if (BattleScene::Exists()) BattleScene::Instance().Cheer();
    Announce(Constant::MSG_NOTIFY_HIDE_MAIN_DIALOG);
}

void EndBattleState(const GoodsCallback& callBack) {
    auto& player = UserModel::Writable();
    auto* chapter = Chapter->GetChapter(player.mUnlockChapterID);
    if (!chapter) return;
    player.EndBattleState();
    // The goods come from the row fetched before player.EndBattleState, so they belong to the
    // chapter that was current on entry.
    auto received = UpdateGoods(chapter->UnlockPropTypes, chapter->UnlockPropIDs, chapter->UnlockPropCounts,
                                PropChannelType::EndBattleState);
    GoOnSail();
    if (GuideManager::Exists()) GuideManager::Instance().TriggerCommand(GuideCommand::ChapterFinish);
    // The callback comes last, when the ship is already sailing on and the guide has had its
    // trigger.
    callBack(0, received);
}

// --- Challenges

void StartBattleChallage(int levelID, const BattleCallback& callBack) {
    if (BattleManager::Instance().ShowKeptResult()) return Refuse(callBack);
    if (!Level->GetChapter(levelID)) return Refuse(callBack, Translated("不存在的关卡{0}", {{"0", levelID}}));
    // Follows StartBattle, but without asking IsUnlockLevelID.
    callBack(0, GameFunction::GetBattleData(levelID, BattleType::Challenge));
    DataAnalyticsManager::StartChallageBattle(levelID, FightPower());
}

void EndBattleChallage(int levelID, bool isWin, int rewardMultiplier, const GoodsCallback& callBack) {
    UserModel::Writable().KeepFightResult({});
    // Leaves the chapter record alone. A defeat also answers 0, with an empty list, since the
    // fight itself ended properly.
    callBack(0, isWin ? GrantVictory(levelID, rewardMultiplier, PropChannelType::EndBattleChallage) : GoodsList{});
    GameFunction::ExecTaskEvent(TaskType::BattleOnce);
}

// --- Trials

void StartDungeon(int dungeonID, const BattleCallback& callBack) {
    if (BattleManager::Instance().ShowKeptResult()) return Refuse(callBack);
    auto& player = UserModel::Writable();
    auto* row = Dungeon->GetDungeonData(dungeonID);
    if (!row) return Refuse(callBack, Translated("不存在的副本id：{0}", {{"0", dungeonID}}));
    auto* progress = player.mDungeonInfos.Find(row->Type);
    // Progress is kept by type, not by dungeon. An unlockDiff of 3 admits difficulties up to 3 and
    // refuses 4.
    if (!progress || progress->unlockDiff < row->Difficult) return Refuse(callBack, "该副本难度未解锁");
    if (GameFunction::GetDungeonEntriesLeft(DungeonsType(row->Type)) <= 0)
        return Refuse(callBack, "该副本今日次数已用完");
    // The data is built before the player's record notes the start, and the callback runs after
    // both.
    auto data = GameFunction::GetBattleData(dungeonID, BattleType::Dungeon);
    player.StartDungeon(row->Type);
    callBack(0, data);
}

void AddChallengeDungeonCount(DungeonsType type, const Callback& callBack) {
    UserModel::Writable().AddChallengeDungeon(int(type));
    callBack(0);
}

void EndDungeon(int dungeonID, int rewardStage, const GoodsCallback& callBack) {
    auto& player = UserModel::Writable();
    player.KeepFightResult({});
    auto* row = Dungeon->GetDungeonData(dungeonID);
    if (!row) return Refuse(callBack, Translated("不存在的副本id：{0}", {{"0", dungeonID}}));
    // Waves pay each stage once, damage pays all of them each time.
    auto* progress = player.mDungeonInfos.Find(row->Type);
    bool isOnce = DungeonsType(row->Type) != DungeonsType::DemageType;
    // Read before the updates below, which may change the stored stage. Starting from the new
    // value would skip the stages just earned.
    int stage = isOnce && progress ? progress->waveTimes : 0;
    // With five stages in the row, reaching 4 only updates the stage, while 5 ends the dungeon at
    // this difficulty.
    if (rewardStage < int(Split(row->RewardStage, ';').size()))
        player.UpdateDuneonWaveTimes(row->Type, rewardStage);
    else
        player.EndDungeon(row->Type, row->Difficult);

    auto rewards = GoodsOf(row->RewardTypes, row->RewardIDs, row->RewardCounts);
    GoodsList received;
    // Pays from the first unpaid stage up to the one reached. With 2 paid and 4 reached, the
    // rewards at indexes 2 and 3 are granted; for the damage type it is 0 to 3. The list's size
    // bounds the loop when the row has fewer rewards than stages.
    for (; stage < std::min(rewardStage, int(rewards.size())); ++stage)
        Append(received, UpdateGoods(rewards[stage], PropChannelType::EndDungeon));
    callBack(0, received);
}

void ReceiveDungeonReward(int dungeonID, int multiplier, const GoodsCallback& callBack) {
    auto& player = UserModel::Writable();
    // Three states lie in one lookup: no entry means not yet cleared, true means a reward is
    // waiting, false means it was taken.
    auto* isThere = player.mDungeonRewardInfos.Find(dungeonID);
    if (!isThere) return Refuse(callBack, "请先通关此副本");
    if (!*isThere) return Refuse(callBack, "该奖励已经领取过了");
    // Marked before the grant, so that a repeated call finds the reward taken.
    player.ReceiveDungeonReward(dungeonID);
    auto* row = Dungeon->GetDungeonData(dungeonID);
    callBack(0, row ? UpdateGoods(row->SkipRewardTypes, row->SkipRewardIDs, row->SkipRewardCounts,
                                  PropChannelType::ReceiveDungeonReward, multiplier)
                    : GoodsList{});
}

}  // namespace ApiHelper
