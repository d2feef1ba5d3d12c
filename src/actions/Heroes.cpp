/*
 * Brings sailors into the crew, puts them on deck and raises or resets them. A heroTypeID names a
 * kind of sailor, a heroID that kind at one star, and a heroUID one sailor in the player's record;
 * most mistakes here come from mixing them up. Level and star rises check everything before
 * CostProps takes the price, then change the record, announce it, report to the tasks and answer.
 * HeroCanUpLevel and HeroCanUpStar ask about the same conditions without taking anything or
 * telling the player.
 */
#include "Heroes.h"

#include "Cabins.h"
#include "Goods.h"
#include "StaticData/HeroJobType.h"
#include "StaticData/StaticHero.h"
#include "StaticData/StaticHeroCard.h"
#include "StaticData/StaticHeroUpLevel.h"
#include "StaticData/StaticShipData.h"
#include "StaticData/StaticTranslationText.h"
#include "core/Goods.h"
#include "core/Routes.h"
#include "core/Utils/Parse.h"
#include "core/helpers/Counts.h"
#include "model/UserModel.h"
#include "platform/DataAnalyticsManager.h"
#include "rules/Goods.h"
#include "rules/Heroes.h"
#include "rules/Tasks.h"

using namespace StaticDataInterface;

namespace ApiHelper {

// --- Newcomers

GoodsList AddMyHero(const std::string& heroTypeID) {
    // Joins at the lowest star of the kind and at level 1.
    auto* row = Hero->GetMinStarDataByHeroID(heroTypeID);
    return row ? AddMyHero(HeroBaseInfo{0, row->ID, 1}) : GoodsList{};
}

GoodsList AddMyHero(const HeroBaseInfo& hero) {
    auto* row = Hero->GetData(hero.heroID);
    if (!row) return {};
    // Has to be asked before the sailor is added, or he would be found aboard and turned into a
    // card.
    bool isNew = !GameFunction::IsAlreadyHasHero(row->HeroTypeID);
    DataAnalyticsManager::HeroGet(row->HeroTypeID, isNew, PropChannelType::None);
    // The card is a prop whose id is the kind itself. It is one card whatever star or level the
    // newcomer had.
    if (!isNew) return UpdateProps(row->HeroTypeID, 1);

    auto& player = UserModel::Writable();
    int64_t uid = player.AddMyHero(hero);
    CheckAutoOnWarHero(uid);
    for (auto task : {TaskType::HeroStarCount, TaskType::HeroAllStarCount}) GameFunction::ExecTaskEvent(task, 0);
    // A copy, taken after he may have got his place on deck. Later changes to the record don't
    // reach it.
    auto joined = std::make_shared<MyHeroInfo>(player.mMyHeroInfos.at(uid));
    return {{GoodsType::Hero, row->HeroTypeID, 1, {{"heroInfo", joined}}}};
}

void CheckAutoOnWarHero(int64_t heroUID) {
    auto& player = UserModel::Instance();
    auto* deck = player.mShipBuildInfos.Find(ShipBuildType::Deck);
    auto* stage = ShipData->GetShipData(player.mShipStage);
    // The ship's stage sets the number of places: with a SailorCount of 4 and four sailors on
    // deck, nothing happens.
    if (!deck || !stage || int(deck->heroUIDs.size()) >= stage->SailorCount) return;
    // Any uid that isn't in the record, not just -1, is replaced by the first sailor without a
    // place.
    if (!player.mMyHeroInfos.contains(heroUID)) {
        auto idle = GameFunction::GetHeroNotOnShipBuild();
        if (idle.empty()) return;
        heroUID = idle.front();
    }
    ShipBuildOnWarHero(ShipBuildType::Deck, heroUID);
    Announce(Constant::MSG_NOTIFY_CHANGE_SHIP_CREW,
             Parameters{{"CurUid", heroUID}, {"ChangeUid", heroUID}, {"HeroJobType", HeroJobType::None}});
}

// --- Growth

bool HeroCanUpLevel(const HeroBaseInfo& hero) {
    // The null check must come first, since the later conditions read this row.
    auto* level = HeroUpLevel->GetData(hero.level);
    return level && hero.level < HeroUpLevel->GetMaxLv() &&
           UserModel::Instance().mUnlockChapterID >= level->UnlcokChapterID &&
           PropsCostIsEnough(*HeroUpLevel->GetCostPropIds(hero.level), *HeroUpLevel->GetCostPropCounts(hero.level),
                             false);
}

bool HeroCanUpStar(const HeroBaseInfo& hero) {
    // At the highest star there is no next row, and the cost lists are then not touched.
    return Hero->GetNextHeroData(hero.heroID) &&
           PropsCostIsEnough(*Hero->GetCostPropIds(hero.heroID), *Hero->GetCostPropCounts(hero.heroID), false);
}

void ChangeHeroIsNotNew(int64_t heroUID) { UserModel::Writable().ChangeHeroIsNotNew(heroUID); }

void UpLevelHero(int64_t heroUID, const Callback& callBack) {
    auto& player = UserModel::Writable();
    auto* hero = player.mMyHeroInfos.Find(heroUID);
    if (!hero) return Refuse(callBack, "不存在的英雄UID");
    if (hero->level >= HeroUpLevel->GetMaxLv()) return Refuse(callBack, "达到最大等级");
    auto* row = Hero->GetData(hero->heroID);
    if (!row) return Refuse(callBack, Translated("不存在的英雄ID") + hero->heroID);
    // The row of the level he has now holds the price of the next: rising from 7 to 8 is paid from
    // row 7.
    auto* level = HeroUpLevel->GetData(hero->level);
    if (!level) return Refuse(callBack, Translated("不存在的英雄等级数据{0}", {{"0", hero->level}}));
    if (player.mUnlockChapterID < level->UnlcokChapterID) return Refuse(callBack, "已达最大等级上限");
    // Comes after all the checks, so no refusal can follow once the goods are gone.
    if (!CostProps(level->UseGoodsIDs, level->UseGoodsCounts, PropChannelType::None)) return Refuse(callBack);

    player.UpLevelHero(heroUID, 1);
    Announce(Constant::MSG_NOTIFY_REFRESH_SHIP_INFO);
    GameFunction::ExecTaskEvent(TaskType::HeroLevelUpOnce);
    GameFunction::ExecTaskEvent(TaskType::HeroIDUpLevelID);
    callBack(0);
    DataAnalyticsManager::HeroUpgrade(row->HeroTypeID, hero->level);
}

void UpStarHero(int64_t heroUID, const GoodsCallback& callBack) {
    auto& player = UserModel::Writable();
    auto* hero = player.mMyHeroInfos.Find(heroUID);
    if (!hero) return Refuse(callBack, "不存在的英雄UID");
    auto* row = Hero->GetData(hero->heroID);
    if (!row) return Refuse(callBack, Translated("不存在的英雄ID") + hero->heroID);
    // The star chain ends where NextID leads to no row. The row of the old star stays in use below
    // for the price and the kind.
    auto* next = Hero->GetData(row->NextID);
    if (!next) return Refuse(callBack, "已达最大星级");
    if (!CostProps(row->UsePropIDs, row->UsePropCounts, PropChannelType::None)) return Refuse(callBack);

    // Must come before the question whether the kind has its highest star, so that the star just
    // gained counts.
    player.UpStarHero(heroUID, next->ID);
    // His cards have nothing left to raise: they also count as badges.
    GoodsList received;
    // Counted after the payment, so cards spent on this star bring no badges. With 12 cards left
    // at 5 badges each, the player gets 60. Below the highest star the answer stays an empty list.
    int64_t cards = player.PropCount(row->HeroTypeID);
    if (cards > 0 && GameFunction::HeroIsMaxStar(row->HeroTypeID))
        received = UpdateProps(Constant::HeroBadge_ID,
                               Counts::Times(cards, HeroCard->GetHeroBadgeCountByHeroTypeID(row->HeroTypeID)),
                               PropChannelType::UpStarHero);
    Announce(Constant::MSG_NOTIFY_REFRESH_SHIP_INFO);
    for (auto task :
         {TaskType::HeroStarUpOnce, TaskType::HeroStarCount, TaskType::HeroAllStarCount, TaskType::HeroIDUpStarID})
        GameFunction::ExecTaskEvent(task);
    callBack(0, received);
    DataAnalyticsManager::HeroUpgradeStar(row->HeroTypeID, next->Star);
}

void ReBronMyhero(int64_t heroUID, const GoodsCallback& callBack) {
    auto& player = UserModel::Writable();
    auto* hero = player.mMyHeroInfos.Find(heroUID);
    if (!hero) return Refuse(callBack);
    GoodsList refund;
    // All levels cost the same kind of prop.
    for (auto* level : HeroUpLevel->GetHeroDataByBeforeLevel(hero->level)) {
        // The first level sets the kind of prop with a count of 0, and each level then adds its
        // price: 100, 150 and 200 become one entry of 450. With no levels to pay back, the list
        // stays empty.
        if (refund.empty()) refund = {{GoodsType::Props, level->UseGoodsIDs, 0}};
        refund[0].count = Counts::Plus(refund[0].count, Utils::LongParseByString(level->UseGoodsCounts));
    }
    // No grant: a privilege that adds to grants would make a profit of it.
    for (auto& goods : refund) player.UpdateProps(goods.ID, goods.count);
    // Only now, because the refund was worked out from the level he had.
    player.ReBronMyhero(heroUID);
    // The refund went straight into the record and not through a grant, so the news of it is given
    // here.
    Announce(Constant::MSG_UPDATE_PROPS);
    Announce(Constant::MSG_NOTIFY_REFRESH_SHIP_INFO);
    callBack(0, refund);
}

}  // namespace ApiHelper
