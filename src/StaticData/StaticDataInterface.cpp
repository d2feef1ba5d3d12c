#include "StaticDataInterface.h"

#include "AllTables.h"

namespace StaticDataInterface {

template <class T>
T& Holder<T>::operator*() const {
    struct Held : Singleton<Held> {
        T holder;
    };
    return Held::Instance().holder;
}

void Init() {
    EachTable([](auto& table) { table.Init(); });
    LogInfo("Common Static Data Init");
}

void ClearCacheData() { Task->ClearCacheData(); }

}  // namespace StaticDataInterface

// Everyone links with these.
template struct StaticDataInterface::Holder<StaticActivityShop>;
template struct StaticDataInterface::Holder<StaticAdsAssistance>;
template struct StaticDataInterface::Holder<StaticAdsCount>;
template struct StaticDataInterface::Holder<StaticBattlePass>;
template struct StaticDataInterface::Holder<StaticChapter>;
template struct StaticDataInterface::Holder<StaticChapterProgressReward>;
template struct StaticDataInterface::Holder<StaticChapterWave>;
template struct StaticDataInterface::Holder<StaticCollectibles>;
template struct StaticDataInterface::Holder<StaticConfig>;
template struct StaticDataInterface::Holder<StaticDispatchLand>;
template struct StaticDataInterface::Holder<StaticDispatchSea>;
template struct StaticDataInterface::Holder<StaticDrawCard>;
template struct StaticDataInterface::Holder<StaticDrawCardList>;
template struct StaticDataInterface::Holder<StaticDrift>;
template struct StaticDataInterface::Holder<StaticDungeon>;
template struct StaticDataInterface::Holder<StaticDungeonType>;
template struct StaticDataInterface::Holder<StaticEnemy>;
template struct StaticDataInterface::Holder<StaticEvent>;
template struct StaticDataInterface::Holder<StaticFishTaskPointReward>;
template struct StaticDataInterface::Holder<StaticFishing>;
template struct StaticDataInterface::Holder<StaticFleetBuild>;
template struct StaticDataInterface::Holder<StaticFleetLayer>;
template struct StaticDataInterface::Holder<StaticFleetLevel>;
template struct StaticDataInterface::Holder<StaticFleetMaker>;
template struct StaticDataInterface::Holder<StaticFleetOverwatchLevel>;
template struct StaticDataInterface::Holder<StaticFleetShip>;
template struct StaticDataInterface::Holder<StaticFleetSkin>;
template struct StaticDataInterface::Holder<StaticFleetSkinUpLevel>;
template struct StaticDataInterface::Holder<StaticFleetSlotLevel>;
template struct StaticDataInterface::Holder<StaticFleetTech>;
template struct StaticDataInterface::Holder<StaticFleetTrade>;
template struct StaticDataInterface::Holder<StaticGetFunction>;
template struct StaticDataInterface::Holder<StaticGift>;
template struct StaticDataInterface::Holder<StaticGuide>;
template struct StaticDataInterface::Holder<StaticGunAptitudeScore>;
template struct StaticDataInterface::Holder<StaticGunCardPool>;
template struct StaticDataInterface::Holder<StaticGunTechnology>;
template struct StaticDataInterface::Holder<StaticGunType>;
template struct StaticDataInterface::Holder<StaticGunUpLevel>;
template struct StaticDataInterface::Holder<StaticHero>;
template struct StaticDataInterface::Holder<StaticHeroCard>;
template struct StaticDataInterface::Holder<StaticHeroQuality>;
template struct StaticDataInterface::Holder<StaticHeroStarAttribute>;
template struct StaticDataInterface::Holder<StaticHeroUpLevel>;
template struct StaticDataInterface::Holder<StaticHuangJinKuangGong>;
template struct StaticDataInterface::Holder<StaticHuangJinKuangGongSundries>;
template struct StaticDataInterface::Holder<StaticJob>;
template struct StaticDataInterface::Holder<StaticLevel>;
template struct StaticDataInterface::Holder<StaticLimitActive>;
template struct StaticDataInterface::Holder<StaticLogistics>;
template struct StaticDataInterface::Holder<StaticMantisEvent>;
template struct StaticDataInterface::Holder<StaticMarket>;
template struct StaticDataInterface::Holder<StaticMiniGameAnimalCatch>;
template struct StaticDataInterface::Holder<StaticMiniGameAnimalCatchAnimalt>;
template struct StaticDataInterface::Holder<StaticMiniGameSanXian>;
template struct StaticDataInterface::Holder<StaticMiniGameSpiritGrass>;
template struct StaticDataInterface::Holder<StaticMiniGameSpiritPlant>;
template struct StaticDataInterface::Holder<StaticMiniGameSpiritPlantProp>;
template struct StaticDataInterface::Holder<StaticOnlinePointTaskReward>;
template struct StaticDataInterface::Holder<StaticPayShop>;
template struct StaticDataInterface::Holder<StaticPreFunctionReward>;
template struct StaticDataInterface::Holder<StaticProp>;
template struct StaticDataInterface::Holder<StaticPuzzle>;
template struct StaticDataInterface::Holder<StaticSailEvent>;
template struct StaticDataInterface::Holder<StaticSailEventGroup>;
template struct StaticDataInterface::Holder<StaticSailEventLevel>;
template struct StaticDataInterface::Holder<StaticSeaMap>;
template struct StaticDataInterface::Holder<StaticSevenDayTaskReward>;
template struct StaticDataInterface::Holder<StaticShareReward>;
template struct StaticDataInterface::Holder<StaticShipAttribute>;
template struct StaticDataInterface::Holder<StaticShipBuild>;
template struct StaticDataInterface::Holder<StaticShipCompassList>;
template struct StaticDataInterface::Holder<StaticShipData>;
template struct StaticDataInterface::Holder<StaticShipPart>;
template struct StaticDataInterface::Holder<StaticShipPartSampleLevel>;
template struct StaticDataInterface::Holder<StaticShipPartSuit>;
template struct StaticDataInterface::Holder<StaticShipPartUpLevel>;
template struct StaticDataInterface::Holder<StaticShop>;
template struct StaticDataInterface::Holder<StaticSignIn>;
template struct StaticDataInterface::Holder<StaticSkill>;
template struct StaticDataInterface::Holder<StaticTask>;
template struct StaticDataInterface::Holder<StaticThreeDayGift>;
template struct StaticDataInterface::Holder<StaticTips>;
template struct StaticDataInterface::Holder<StaticTrade>;
template struct StaticDataInterface::Holder<StaticTranslationText>;
template struct StaticDataInterface::Holder<StaticTreasure>;
template struct StaticDataInterface::Holder<StaticTreasureUpLevel>;
template struct StaticDataInterface::Holder<StaticUnlock>;
