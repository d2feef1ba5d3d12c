/*
 * Works out what sailors are worth, where they serve and what a draw brings, from the static
 * tables and the player's records in UserModel. The ability values feed the job gains, the power
 * and the fit for a cabin. Draws first drop what the player's chapter has not unlocked and then
 * mostly go by weights. UserModel is only read: the counters behind the hero box stay as they are,
 * so the next draw depends on the caller moving them on. The one thing changed is the hero type
 * preset in RunningManager, which is used up by a draw.
 */
#include "rules/Heroes.h"

#include <limits>

#include "StaticData/StaticConfig.h"
#include "StaticData/StaticDrawCard.h"
#include "StaticData/StaticDrawCardList.h"
#include "StaticData/StaticHero.h"
#include "StaticData/StaticHeroCard.h"
#include "StaticData/StaticJob.h"
#include "StaticData/StaticProp.h"
#include "StaticData/StaticSeaMap.h"
#include "StaticData/StaticShipBuild.h"
#include "StaticData/StaticSkill.h"
#include "StaticData/StaticTranslationText.h"
#include "core/Utils/Parse.h"
#include "model/RunningManager.h"
#include "model/UserModel.h"
#include "rules/Cabins.h"
#include "rules/Fleet.h"
#include "rules/Goods.h"

namespace {

using namespace StaticDataInterface;

// By a start value and what each level adds, two columns of the table.
float Ability(std::string_view heroID, int level, float Static_Hero_t::* start, float Static_Hero_t::* step) {
    // Level 1 is the bare start value: a start of 10 and a step of 2 give 18 at level 5. The
    // columns come as member pointers, so one formula serves all three abilities. An unknown
    // sailor has 0.
    auto* row = Hero->GetData(heroID);
    return row ? row->*start + row->*step * float(level - 1) : 0;
}

int SkillPoint(const std::string& skillID) {
    auto* skill = Skill->GetSkillByID(skillID);
    return skill ? skill->SkillPoint : 0;
}

// The list must not be empty. The item leaves the caller's list, which is what keeps repeated
// calls from taking the same entry twice.
std::string TakeRandom(std::vector<std::string>& list) {
    auto taken = list.begin() + RandomHelper::RandomRange(0, int(list.size()));
    std::string item = std::move(*taken);
    list.erase(taken);
    return item;
}

// Whether anybody of that quality can come yet.
bool HasHeroCard(int quality) {
    return HeroCard->FirstWhere([&](auto& row) {
        return row.HeroQuality == quality && row.UnlockChapter <= UserModel::Instance().mUnlockChapterID;
    });
}

// Call it only when HasHeroCard holds for this quality, because the card is used without a check.
// GetDrawCardHeroID asks that directly for promised qualities and through GetDrawCards for
// weighted ones.
GoodsInfo RandomHeroCard(int quality) {
    auto* card = HeroCard->GetRandomHeroCardDataByQuality(quality, UserModel::Instance().mUnlockChapterID);
    return {GoodsType::Hero, card->HeroTypeID};
}

// Only the first of the row's goods counts. A missing row gives empty goods, so a draw without a
// result can be passed straight in.
GoodsInfo FirstReward(const Static_DrawCard_t* row) {
    if (!row) return {};
    auto goods = GameFunction::GetGoodsInfo(row->RewardTypes, row->RewardIDs, row->RewardCounts);
    return goods.empty() ? GoodsInfo() : goods[0];
}

// A second one would be nothing.
bool IsOwnedFleetShip(const Static_DrawCard_t& row) {
    auto* prop = Props->GetProps(FirstReward(&row).ID);
    return prop && prop->Type == int(PropType::FleetShip) && GameFunction::IsUnlockFleetShip(prop->Parameter);
}

}  // namespace

namespace GameFunction {

float GetHeroGunnery(std::string_view heroID, int heroLv) {
    return Ability(heroID, heroLv, &Static_Hero_t::Gunnery, &Static_Hero_t::GunneryUp);
}

float GetHeroCraft(std::string_view heroID, int heroLv) {
    return Ability(heroID, heroLv, &Static_Hero_t::Craft, &Static_Hero_t::CraftUp);
}

float GetHeroIntelligence(std::string_view heroID, int heroLv) {
    return Ability(heroID, heroLv, &Static_Hero_t::Wisdom, &Static_Hero_t::WisdomUp);
}

float GetHeroBaseAttribute(std::string_view heroID, int heroLv, JobNeedAttrType jobType) {
    switch (jobType) {
        case JobNeedAttrType::Gun:
            return GetHeroGunnery(heroID, heroLv);
        case JobNeedAttrType::Craft:
            return GetHeroCraft(heroID, heroLv);
        case JobNeedAttrType::Intelligence:
            return GetHeroIntelligence(heroID, heroLv);
        // AverageValue ends here too and gives 0; GetHeroEffectAttribute handles it before
        // calling.
        default:
            return 0;
    }
}

float GetHeroEffectAttribute(std::string_view heroID, int heroLv, HeroJobType jobType, JobNeedAttrType needJbType) {
    auto* job = Job->GetJobData(jobType);
    if (!job) return 0;
    auto needs = Utils::ParseIntStrings(job->NeedAttrType, ';');
    auto gains = Utils::ParseFloatStrings(job->Gain, ';');
    // The needs and gains are parallel columns: with "1;3" and "0.5;0.2", asking for 3 finds
    // position 1 and the gain 0.2. A need that is not listed lands on needs.size(), and the next
    // line turns that, or a missing gain, into 0.
    size_t at = std::ranges::find(needs, int(needJbType)) - needs.begin();
    if (at >= std::min(needs.size(), gains.size())) return 0;
    // AverageValue takes the sum of the three and does not divide it: 10, 20 and 30 with a gain of
    // 0.5 bring 30.
    float ability =
        needJbType == JobNeedAttrType::AverageValue
            ? GetHeroGunnery(heroID, heroLv) + GetHeroCraft(heroID, heroLv) + GetHeroIntelligence(heroID, heroLv)
            : GetHeroBaseAttribute(heroID, heroLv, needJbType);
    return gains[at] * ability;
}

float GetHeroPower(std::string_view heroID, int lv) {
    auto* row = Hero->GetData(heroID);
    if (!row) return 0;
    // Only the abilities grow with the level. Skill points are the same at each level, and a skill
    // without a row adds 0.
    return GetHeroGunnery(heroID, lv) + GetHeroCraft(heroID, lv) + GetHeroIntelligence(heroID, lv) +
           float(SkillPoint(row->Skill1) + SkillPoint(row->Skill2));
}

float GetHeroPower(const HeroBaseInfo& hero) { return GetHeroPower(hero.heroID, hero.level); }

std::string GetHeroAttackSpeedDes(int attackSpeed) {
    struct Label {
        const char *colour, *word;
    };
    static constexpr Label labels[] = {{"#ffde45", "极快"}, {"#ff5656", "很快"}, {"#edaa4c", "稍快"},
                                       {"#e958ff", "一般"}, {"#53c0ff", "稍慢"}, {"#89d16d", "很慢"},
                                       {"#e8e9e9", "极慢"}};
    // Speeds 1 to 6 have their own label; anything else takes entry 0, which keeps the index
    // inside the table.
    auto& label = labels[attackSpeed >= 1 && attackSpeed <= 6 ? attackSpeed : 0];
    return fmt::format("<color={}>{}</color>", label.colour, Translated(label.word));
}

Colour GetJobTypeColor32(HeroJobType job) {
    switch (job) {
        case HeroJobType::Breeder:
        case HeroJobType::FleetWorkShip:
        case HeroJobType::FleetDevelop:
            return {0xff, 0x86, 0x7f};
        case HeroJobType::Planter:
        case HeroJobType::FleetReconnaissanceShip:
        case HeroJobType::FleetFactory:
            return {0x52, 0xef, 0x8d};
        case HeroJobType::Docent:
        case HeroJobType::FleetTransport:
            return {0xff, 0xe5, 0x54};
        case HeroJobType::Boatman:
        case HeroJobType::Carpentry:
        case HeroJobType::WarehouseManagement:
        case HeroJobType::StaffOfficer:
            return {0xf0, 0x8e, 0xff};
        case HeroJobType::DeckMan:
            return {0x80, 0xcc, 0xff};
        default:
            return {};
    }
}

bool HeroIsOnShipBuild(int64_t uid) { return HeroOnShipBuildType(uid) != ShipBuildType::None; }

std::vector<int64_t> GetHeroNotOnShipBuild() {
    std::vector<int64_t> uids;
    for (auto& [uid, hero] : UserModel::Instance().mMyHeroInfos)
        if (!HeroIsOnShipBuild(uid)) uids.push_back(uid);
    return uids;
}

ShipBuildType HeroOnShipBuildType(int64_t uid) {
    auto& player = UserModel::Instance();
    // Cabins are searched before the fleet, so a sailor recorded in both is reported in the cabin.
    for (auto& [type, cabin] : player.mShipBuildInfos)
        if (std::ranges::find(cabin.heroUIDs, uid) != cabin.heroUIDs.end()) return type;
    bool inFleet = std::ranges::any_of(player.mFleetSlotInfos, [&](auto& slot) { return slot.second.heroUId == uid; });
    return inFleet ? ShipBuildType::Fleet : ShipBuildType::None;
}

std::vector<int64_t> GetShipBuildOnWarHeroUIDs(ShipBuildType buildType) {
    auto* cabin = UserModel::Instance().mShipBuildInfos.Find(buildType);
    // Hands out a copy: changing it moves nobody. A cabin the player does not have gives an empty
    // list.
    return cabin ? cabin->heroUIDs : std::vector<int64_t>();
}

int HeroSkillIsAbountShipBuild(int64_t uid, ShipBuildType buildType) {
    auto* owned = UserModel::Instance().mMyHeroInfos.Find(uid);
    auto* hero = owned ? Hero->GetData(owned->heroID) : nullptr;
    auto* skill = hero ? Skill->GetSkillByID(hero->Skill2) : nullptr;
    auto* cabin = GetCabinRow(buildType);
    using Limits = std::numeric_limits<int>;
    // Only the second skill is compared with the cabin's job. The two extremes put every match
    // ahead of everybody else, and any missing row counts as no match.
    return skill && cabin && skill->Career == cabin->Job ? Limits::max() : Limits::min();
}

float HeroAttrIsAboutShipBuild(int64_t uid, ShipBuildType buildType) {
    auto* hero = UserModel::Instance().mMyHeroInfos.Find(uid);
    auto* cabin = GetCabinRow(buildType);
    auto* job = cabin ? Job->GetJobData(cabin->Job) : nullptr;
    // The lowest float instead of 0 ranks a sailor who cannot be rated below one whose ability is
    // 0. The check for an empty column also protects the [0] below.
    if (!hero || !job || job->NeedAttrType.empty()) return std::numeric_limits<float>::lowest();
    // Only the first ability the job names decides: "2;3" rates by 2.
    auto need = JobNeedAttrType(Utils::ParseIntStrings(job->NeedAttrType, ';')[0]);
    return GetHeroBaseAttribute(hero->heroID, hero->level, need);
}

bool HeroIsMaxStar(std::string_view heroTypeID) {
    // Stays 1 when the player has nobody of this type, so a type whose highest star is 1 counts as
    // maxed even then. That is why IsHeroComplete asks for ownership as well.
    int star = 1;
    for (auto& [uid, hero] : UserModel::Instance().mMyHeroInfos) {
        auto* row = Hero->GetData(hero.heroID);
        if (!row || row->HeroTypeID != heroTypeID) continue;
        star = row->Star;
        break;
    }
    return star >= Hero->GetHeroMaxStarByHeroTypeID(heroTypeID);
}

bool IsHeroComplete(std::string_view heroTypeID) { return IsAlreadyHasHero(heroTypeID) && HeroIsMaxStar(heroTypeID); }

std::string GetHeroOfferName(const Static_Hero_t& row) {
    if (!IsHeroComplete(row.HeroTypeID)) return Translated(row.Name);
    return Translated("{count}枚徽章", {{"count", HeroCard->GetHeroBadgeCountByHeroTypeID(row.HeroTypeID)}});
}

std::vector<std::string> GetHeroIDOnMyHerosByQuality(int quality, int count) {
    std::vector<std::string> all, drawn;
    for (auto& [uid, hero] : UserModel::Instance().mMyHeroInfos) {
        auto* row = Hero->GetData(hero.heroID);
        // Sailors without a card, or whose card costs no badges, are left out.
        auto* card = row && row->Quality == quality ? HeroCard->GetHeroCardDataByHeroType(row->HeroTypeID) : nullptr;
        if (card && card->CostHeroBadgeCount > 0) all.push_back(row->HeroTypeID);
    }
    if (count == -1) return all;
    while (int(drawn.size()) < count && !all.empty()) drawn.push_back(TakeRandom(all));
    return drawn;
}

std::vector<std::string> GetHeroBadgeShopInfos() {
    auto pool = Configs->GetStringArrayDataById("HeroBadgePool");
    size_t size = pool.size();
    // With fewer sailors than places in the offer, the configured pool is returned as it stands.
    if (UserModel::Instance().mMyHeroInfos.size() < size) return pool;

    std::vector<std::pair<int, int>> qualities;
    for (auto& [quality, count] : DrawCard->GetAllHeroDatas()) qualities.emplace_back(quality, count);
    std::ranges::sort(qualities);
    std::vector<std::string> offer;
    int due = 0;  // what one quality lacks the next ones make up for
    for (auto& [quality, count] : qualities) {
        // If quality 1 is due one sailor and has none to give, and quality 2 is due two, then
        // three are taken from quality 2.
        due += count;
        auto known = GetHeroIDOnMyHerosByQuality(quality, -1);
        // Complete sailors are left out here and can only come back through the pool below.
        std::erase_if(known, IsHeroComplete);
        for (; due > 0 && !known.empty(); --due) offer.push_back(TakeRandom(known));
    }
    // Removes what is already offered, so that filling up from the pool adds no second copy.
    std::erase_if(pool, [&](auto& id) { return std::ranges::find(offer, id) != offer.end(); });
    pool = RandomHelper::RandomSortList(pool);
    // False sorts before true, so incomplete sailors come first. The sort has to be stable to keep
    // the shuffled order within both halves.
    std::ranges::stable_sort(pool, {}, IsHeroComplete);
    for (auto& id : pool)
        if (offer.size() < size) offer.push_back(id);
    return offer;
}

std::string GetHeroDropIDOnShopBox() {
    int chapter = UserModel::Instance().mUnlockChapterID;
    auto* card = RandomHelper::RandomItem(HeroCard->Where([&](auto& row) { return row.UnlockChapter <= chapter; }));
    return card ? card->DropID : "";
}

int GetSeaMapDropIDScore() {
    int score = 0;
    for (auto& id : UserModel::Instance().mSeaMapDropIDs)
        if (auto* row = SeaMap->GetSeaMapData(id)) score += row->AddScore;
    return score;
}

static std::string DrawSeaMap(const std::vector<std::string>& except) {
    auto& player = UserModel::Instance();
    int score = GetSeaMapDropIDScore();
    auto maps = SeaMap->Where([&](auto& row) {
        // Maps already collected open further ones through their AddScore: a map with an
        // UnlockScore of 30 stays out until the collected ones add up to 30.
        return row.UnlockChapter <= player.mUnlockChapterID && row.UnlockScore <= score &&
               std::ranges::find(except, row.DropID) == except.end();
    });
    std::vector<int> weights;
    for (auto* map : maps) {
        // Owned maps stay in the draw but use PropWeight instead. The weights must be in the same
        // order as the maps, as they are matched by position.
        bool owned = std::ranges::find(player.mSeaMapDropIDs, map->DropID) != player.mSeaMapDropIDs.end();
        weights.push_back(owned ? map->PropWeight : map->SeaMapWeight);
    }
    auto* drawn = RandomHelper::RandomItemByWeights(maps, weights);
    return drawn ? drawn->DropID : "";
}

std::string GetSeaMapDropIDOnShopBox() { return DrawSeaMap({}); }

std::vector<std::string> DrawSeaMaps(size_t count) {
    std::vector<std::string> drawn;
    while (drawn.size() < count) {
        std::string map = DrawSeaMap(drawn);
        // Once all maps that can come are drawn, repeats fill the rest: with 3 to draw from and 5
        // wanted, the last two are repeats. If nothing can come at all, "" is added, so the loop
        // still ends with count entries.
        drawn.push_back(map.empty() ? GetSeaMapDropIDOnShopBox() : map);
    }
    return drawn;
}

std::vector<const Static_DrawCard_t*> GetDrawCards(int group) {
    return DrawCard->Where([&](auto& row) {
        // Type has two uses: kGoods marks a row of goods, and any other value is a quality of
        // sailors. Qualities without an unlocked card are dropped here, which the later
        // RandomHeroCard relies on.
        return row.Group == group && row.AppearStartChapterID <= UserModel::Instance().mUnlockChapterID &&
               (row.Type == StaticDrawCard::kGoods ? !IsOwnedFleetShip(row) : HasHeroCard(row.Type));
    });
}

GoodsInfo GetDrawCardHeroID(ShopDrowBoxType drawType) {
    auto& player = UserModel::Instance();
    std::string& chosen = RunningManager::Instance().GMShopHeroBoxNextHeroTypeID;
    // The preset type beats everything else. It is a reference into RunningManager, so the
    // exchange clears it there and it serves one draw only.
    if (!chosen.empty()) return {GoodsType::Hero, std::exchange(chosen, "")};

    bool fleet = drawType == ShopDrowBoxType::Fleet;
    int group = fleet ? 2 : 1;
    // A fixed list comes next, read at the player's current index. While it has an entry there,
    // promises and weights play no part. A reward that is neither a sailor nor a prop stands for a
    // random row of the group's props.
    if (auto* fixed = DrawCardList->GetDrawCardListHeroID(player.mDrawCardListHeroIndex, group)) {
        if (fixed->RewardType == int(GoodsType::Hero)) return {GoodsType::Hero, fixed->RewardID};
        if (fixed->RewardType == int(GoodsType::Props)) return {GoodsType::Props, fixed->RewardID, fixed->RewardCount};
        return FirstReward(DrawCard->GetRandomPropList(player.mUnlockChapterID, group));
    }

    // Fleet draws always get 0 here, and so does a quality without a counter.
    auto drawsWithout = [&](int quality) {
        auto* times = fleet ? nullptr : player.mDrawCardHeroTimes.Find(quality);
        return times ? *times : 0;
    };
    if (!fleet) {
        auto promised = DrawCard->GetFloorDatas();
        std::ranges::stable_sort(promised, {}, &Static_DrawCard_t::Type);  // the best quality first
        // The + 1 counts the draw being made: with Floors at 10 and a counter of 9, this draw
        // keeps the promise. A quality with no unlocked card is passed over, and the next promise
        // gets its turn.
        for (auto* row : promised)
            if (drawsWithout(row->Type) + 1 >= row->Floors && HasHeroCard(row->Type)) return RandomHeroCard(row->Type);
    }

    auto rows = GetDrawCards(group);
    std::vector<int> weights;
    // Past IncrementalPrefaceNum, each further draw adds to the weight: with a weight of 100, a
    // threshold of 5 and a step of 20, a counter of 8 gives 100 + 3 * 20 = 160. Up to 5 it stays
    // 100.
    for (auto* row : rows)
        weights.push_back(row->Weight + std::max(0, drawsWithout(row->Type) - row->IncrementalPrefaceNum) *
                                            row->IncrementalProbability);
    auto* drawn = RandomHelper::RandomItemByWeights(rows, weights);
    // The null test has to come first, since Type is read right after it; FirstReward then turns
    // null into empty goods.
    return !drawn || drawn->Type == StaticDrawCard::kGoods ? FirstReward(drawn) : RandomHeroCard(drawn->Type);
}

}  // namespace GameFunction
