/*
 * Gathers the headers of the table holders and hands the tables, one after the other, to a
 * function of the caller's choice. EachTable dereferences each holder, so the caller gets the
 * table itself, in its own type. Nothing is stored and no list is built at run time: the calls are
 * laid out by the compiler. A table that is included but not named in the list is passed over
 * without any message. Code that needs a single table does better to include that table's header
 * alone, since this one brings in all of them.
 */
#pragma once
// Every table's holder, for what concerns them all: reading them, and judging their content. A new one is
// included here, and named at the end of EachTable.

#include "StaticActivityShop.h"
#include "StaticAdsAssistance.h"
#include "StaticAdsCount.h"
#include "StaticBattlePass.h"
#include "StaticChapter.h"
#include "StaticChapterProgressReward.h"
#include "StaticChapterWave.h"
#include "StaticCollectibles.h"
#include "StaticConfig.h"
#include "StaticDispatchLand.h"
#include "StaticDispatchSea.h"
#include "StaticDrawCard.h"
#include "StaticDrawCardList.h"
#include "StaticDrift.h"
#include "StaticDungeon.h"
#include "StaticDungeonType.h"
#include "StaticEnemy.h"
#include "StaticEvent.h"
#include "StaticFishTaskPointReward.h"
#include "StaticFishing.h"
#include "StaticFleetBuild.h"
#include "StaticFleetLayer.h"
#include "StaticFleetLevel.h"
#include "StaticFleetMaker.h"
#include "StaticFleetOverwatchLevel.h"
#include "StaticFleetShip.h"
#include "StaticFleetSkin.h"
#include "StaticFleetSkinUpLevel.h"
#include "StaticFleetSlotLevel.h"
#include "StaticFleetTech.h"
#include "StaticFleetTrade.h"
#include "StaticGetFunction.h"
#include "StaticGift.h"
#include "StaticGuide.h"
#include "StaticGunAptitudeScore.h"
#include "StaticGunCardPool.h"
#include "StaticGunTechnology.h"
#include "StaticGunType.h"
#include "StaticGunUpLevel.h"
#include "StaticHero.h"
#include "StaticHeroCard.h"
#include "StaticHeroQuality.h"
#include "StaticHeroStarAttribute.h"
#include "StaticHeroUpLevel.h"
#include "StaticHuangJinKuangGong.h"
#include "StaticHuangJinKuangGongSundries.h"
#include "StaticJob.h"
#include "StaticLevel.h"
#include "StaticLimitActive.h"
#include "StaticLogistics.h"
#include "StaticMantisEvent.h"
#include "StaticMarket.h"
#include "StaticMiniGameAnimalCatch.h"
#include "StaticMiniGameAnimalCatchAnimalt.h"
#include "StaticMiniGameSanXian.h"
#include "StaticMiniGameSpiritGrass.h"
#include "StaticMiniGameSpiritPlant.h"
#include "StaticMiniGameSpiritPlantProp.h"
#include "StaticOnlinePointTaskReward.h"
#include "StaticPayShop.h"
#include "StaticPreFunctionReward.h"
#include "StaticProp.h"
#include "StaticPuzzle.h"
#include "StaticSailEvent.h"
#include "StaticSailEventGroup.h"
#include "StaticSailEventLevel.h"
#include "StaticSeaMap.h"
#include "StaticSevenDayTaskReward.h"
#include "StaticShareReward.h"
#include "StaticShipAttribute.h"
#include "StaticShipBuild.h"
#include "StaticShipCompassList.h"
#include "StaticShipData.h"
#include "StaticShipPart.h"
#include "StaticShipPartSampleLevel.h"
#include "StaticShipPartSuit.h"
#include "StaticShipPartUpLevel.h"
#include "StaticShop.h"
#include "StaticSignIn.h"
#include "StaticSkill.h"
#include "StaticTask.h"
#include "StaticThreeDayGift.h"
#include "StaticTips.h"
#include "StaticTrade.h"
#include "StaticTranslationText.h"
#include "StaticTreasure.h"
#include "StaticTreasureUpLevel.h"
#include "StaticUnlock.h"

namespace StaticDataInterface {

// Calls with one holder after the other: EachTable([](auto& table) { table.Init(); })
template <class F>
void EachTable(F&& call) {
    // The fold over the comma runs the calls from left to right, each finished before the next
    // begins: call(*Configs), then call(*Guide), and so on. The tables differ in type, so the
    // function has to accept them all, as a lambda with auto& does. It is one and the same object
    // throughout, so a counter inside it adds up over the tables. An exception ends the round, and
    // the tables after it aren't reached.
    auto each = [&](auto&... holders) { (call(*holders), ...); };
    // The order of the names is the order of the calls. In a round that reads the tables, Hero
    // comes before HeroUpLevel, and one table can count only on those named before it. Nothing
    // checks for null, so each holder must be set by the time of the call. A name may differ from
    // that of its header, and some keep the prefix, such as StaticMiniGameAnimalCatchAnimalt.
    each(Configs, Guide, Props, SignIn, Task, Unlock, SevenDayTaskReward, Hero, HeroUpLevel, Treasure, TreasureUpLevel,
         Chapter, ChapterWave, Shop, HeroCard, SeaMap, HeroStarAttribute, ShipAttribute, ShipData, Drift, Enemy,
         ShipBuild, GunUpLevel, GunType, Market, Gift, Trade, HeroQuality, Job, Skill, Level, SailEvent, Event,
         MiniGameSanXian, SailEventGroup, HuangJinKuangGong, HuangJinKuangGongeSundries, MantisEvent, DrawCard,
         DrawCardList, SailEventLevel, Puzzle, Logistics, Collectibles, MiniGameSpiritPlant, MiniGameSpiritGrass,
         MiniGameSpiritPlantProp, GunTechnology, StaticMiniGameAnimalCatch_t, StaticMiniGameAnimalCatchAnimalt,
         AdsAssistance, Dungeon, DungeonType, GunCardPool, GunAptitudeScore, ShipPart, ShipPartSuit, ShipCompassList,
         ChapterProgressReward, PreFunctionReward, ShipPartUpLevel, ShipPartSampleLevel, OnlinePointTaskReward,
         LimitActive, FishTaskPointReward, Fishing, GetFunction, Tips, TranslationText, ThreeDayGift, PayShop,
         BattlePass, ShareReward, FleetLevel, FleetShip, DispatchSea, DispatchLand, FleetSlotLevel, FleetBuild,
         FleetMaker, FleetLayer, FleetTech, FleetTrade, FleetSupervisorLevel, AdsCount, FleetSkin, FleetSkinUpLevel,
         ActivityShop);
}

}  // namespace StaticDataInterface
