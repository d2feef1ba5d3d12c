/*
 * Turns entries of type, ID and count into the goods that they stand for, and opens the dialogs
 * that show goods. The GetGoodsInfo overloads all lead to the one for a single good, which sends
 * props through ExpandProp. There packs of time become amounts, by the income of the cabins or by
 * the chapter, and invitations become sailors. This code only reads UserModel and books nothing.
 * Since invitations are drawn anew at each call, expand once and use that one result for both
 * granting and showing.
 */
#include "rules/Goods.h"

#include "StaticData/AttributeType.h"
#include "StaticData/StaticChapter.h"
#include "StaticData/StaticHero.h"
#include "StaticData/StaticProp.h"
#include "StaticData/StaticShipBuild.h"
#include "core/Dialogs.h"
#include "core/Goods.h"
#include "core/Utils/Parse.h"
#include "core/helpers/Counts.h"
#include "model/UserModel.h"
#include "ui/DialogManager.h"

namespace {

using StaticDataInterface::Chapter, StaticDataInterface::Hero, StaticDataInterface::Props,
    StaticDataInterface::ShipBuild;

// Of this quality: first those whom the player doesn't have yet. Nobody comes twice before everybody has come.
std::vector<GoodsInfo> RandomHeroes(int quality, const std::vector<std::string>& excluded, int64_t count) {
    // The filter runs once, and all stays unchanged so that rest can be refilled from it. If
    // nobody fits, the loop below doesn't start and the list stays empty.
    auto all =
        Hero->Where([&](auto& row) { return row.Quality == quality && !std::ranges::count(excluded, row.HeroTypeID); });
    std::vector<GoodsInfo> heroes;
    // rest holds who is still to come in this round. Of A, B and C with A owned and a count of 5,
    // B and C come first in random order, then A. A new round then begins, again with B and C,
    // because the draws aren't booked in UserModel meanwhile.
    for (auto rest = all; !all.empty() && int64_t(heroes.size()) < count;) {
        if (rest.empty()) rest = all;
        auto missing = rest;
        std::erase_if(missing, [](auto* row) { return GameFunction::IsAlreadyHasHero(row->HeroTypeID); });
        auto* hero = RandomHelper::RandomItem(missing.empty() ? rest : missing);
        heroes.push_back({GoodsType::Hero, hero->HeroTypeID, 1});
        // Taken out by type ID, so that rows sharing it leave together.
        std::erase_if(rest, [=](auto* row) { return row->HeroTypeID == hero->HeroTypeID; });
    }
    return heroes;
}

// What a cabin's level adds to the income of gold (1), wood (2) or food (3), by the part of the attribute.
float Income(const Static_ShipBuild_t& row, int pType, int part) {
    // Any pType other than 2 and 3 counts as gold.
    AttributeType reward = pType == 3   ? AttributeType::OnceRewardByFood
                           : pType == 2 ? AttributeType::OnceRewardByWood
                                        : AttributeType::OnceRewardByGold;
    // An attribute's number is its kind times 100 plus the part, where part 1 is the amount and
    // part 3 the percentage. A kind numbered 12 would have its percentage at 1203. The value
    // stands at the same position in AttributeValues.
    size_t at = std::ranges::find(row.AttributeTypes, int(reward) * 100 + part) - row.AttributeTypes.begin();
    return at < row.AttributeValues.size() ? row.AttributeValues[at] : 0;
}

float SumOfCabins(int pType, int part) {
    float sum = 0;
    for (auto& [type, cabin] : UserModel::Instance().mShipBuildInfos)
        if (auto* row = ShipBuild->GetShipBuildData(type, cabin.buildLevel)) sum += Income(*row, pType, part);
    return sum;
}

// Of the first cabin that brings any, as new as it can be.
float FirstIncome(int pType) {
    // The first in the order of the table counts, not the one that brings most.
    for (auto& row : ShipBuild->GetAllDatas())
        if (row.Level == 1 && Income(row, pType, 1) > 0) return Income(row, pType, 1);
    return 0;
}

std::vector<GoodsInfo> ExpandProp(std::string_view id, int64_t count) {
    auto* prop = Props->GetProps(id);
    if (!prop) {
        LogError(fmt::format("不存在的道具id{}", id));
        return {};
    }
    auto* chapter = Chapter->Find(UserModel::Instance().mUnlockChapterID);
    // When the unlocked chapter has no row, the last chapter sets the amounts.
    if (!chapter) chapter = Chapter->GetLastChapter();
    // The same column is a length of time for the packs and a quality for RandomHero, so only the
    // switch below gives it its meaning.
    float time = Utils::FloatParseByString(prop->Parameter);
    int64_t wholeTime = Utils::IntParseByString(prop->Parameter);
    // Before there is an income, a pack of it isn't empty.
    auto income = [&](int pType) {
        // A pack of 2 with an income of 150, taken 3 times, gives 900. Without cabins that bring
        // anything, a first income of 10 makes it 60.
        return ToLong(time * std::max(GameFunction::GetOnceReward(pType), FirstIncome(pType)) * float(count));
    };
    // Multiplied as whole numbers, because a float can't hold every whole number above 16,777,216.
    auto wholeCount = [&](int64_t unit) { return Counts::Times(Counts::Times(count, wholeTime), unit); };

    switch (PropType(prop->Type)) {
        case PropType::TimeGold:
            return {{GoodsType::Props, Constant::Gold_ID, income(1)}};
        case PropType::TimeWood:
            return {{GoodsType::Props, Constant::Wood_ID, income(2)}};
        case PropType::TimeFood:
            return {{GoodsType::Props, Constant::Food_ID, income(3)}};
        case PropType::TimeDiamond:
            if (!chapter) return {};
            return {
                {GoodsType::Props, Constant::Diamond_ID, ToLong(time * float(chapter->TimeDiamond) * float(count))}};
        case PropType::TimeTechnology:
            if (!chapter) return {};
            return {{GoodsType::Props, Constant::TechnologyPoint, wholeCount(chapter->TimeTechnologyPoint)}};
        case PropType::TimePinion:
            if (!chapter) return {};
            return {{GoodsType::Props, Constant::Pinion, wholeCount(chapter->TimePinion)}};
        case PropType::RandomHero:
            // Parameter2 lists the sailors whom this invitation never brings. Each one drawn is an
            // entry of its own with a count of 1.
            return RandomHeroes(int(wholeTime), Utils::ParseStrings(prop->Parameter2, ';'), count);
        default:
            return {{GoodsType::Props, std::string(id), count}};
    }
}

}  // namespace

namespace GameFunction {

std::vector<GoodsInfo> GetGoodsInfo(const std::vector<int>& goodsTypes, const std::vector<std::string>& goodsIDs,
                                    const std::vector<int64_t>& counts) {
    std::vector<GoodsInfo> goods;
    // The shortest list sets the length. One position may yield several goods or none, so the
    // result doesn't line up with the columns.
    for (size_t i = 0; i < std::min({goodsTypes.size(), goodsIDs.size(), counts.size()}); ++i)
        for (auto& info : GetGoodsInfo(GoodsType(goodsTypes[i]), goodsIDs[i], counts[i]))
            goods.push_back(std::move(info));
    return goods;
}

std::vector<GoodsInfo> GetGoodsInfo(std::string_view goodsTypes, std::string_view goodsIDs, std::string_view counts) {
    return GetGoodsInfo(Utils::ParseIntStrings(goodsTypes, ';'), Utils::ParseStrings(goodsIDs, ';'),
                        Utils::ParseLongStrings(counts, ';'));
}

std::vector<GoodsInfo> GetGoodsInfo(std::string_view goodsIDs, std::string_view counts) {
    auto ids = Utils::ParseStrings(goodsIDs, ';');
    // Without a column of types, every ID is taken as a prop.
    return GetGoodsInfo(std::vector<int>(ids.size(), int(GoodsType::Props)), ids, Utils::ParseLongStrings(counts, ';'));
}

std::vector<GoodsInfo> GetGoodsInfo(GoodsType goodsType, std::string_view goodsID, int64_t goodsCount) {
    GoodsInfo info{goodsType, std::string(goodsID), goodsCount};
    switch (goodsType) {
        case GoodsType::Props:
            return ExpandProp(goodsID, goodsCount);
        case GoodsType::Hero: {
            // Goods name a sailor by type ID, while HeroBaseInfo needs the ID of the row, hence
            // this lookup. An unknown type gives no goods at all.
            auto* row = Hero->GetDataByTypeID(goodsID);
            if (!row) return {};
            auto hero = std::make_shared<HeroBaseInfo>();
            hero->heroID = row->ID;
            hero->level = 1;
            // OpenGoodsMsgDialog takes the sailor from this key. Copies of the GoodsInfo share the
            // one object, so changing it through one copy changes it for all.
            info.parameters["heroInfo"] = hero;
            return {info};
        }
        case GoodsType::Treasure:
        case GoodsType::Salvage:
        case GoodsType::Collection:
            return {info};
        default:
            return {};
    }
}

bool IsAlreadyHasHero(std::string_view heroTypeID) {
    return std::ranges::any_of(UserModel::Instance().mMyHeroInfos, [&](auto& owned) {
        // Owned sailors carry only the ID of their row, and the table leads from there to the
        // type. One whose row is gone is passed over.
        auto* row = Hero->GetData(owned.second.heroID);
        return row && row->HeroTypeID == heroTypeID;
    });
}

// The percentages of all cabins are summed before they multiply: an amount of 200 and percentages
// of 0.1 and 0.15 give 250.
float GetOnceReward(int pType) { return GetOnceRewardBaseValue(pType) * (GetOnceRewardPctValue(pType) + 1); }
float GetOnceRewardBaseValue(int pType) { return SumOfCabins(pType, 1); }
float GetOnceRewardPctValue(int pType) { return SumOfCabins(pType, 3); }

std::vector<GoodsInfo> PreviewGoods(const std::vector<GoodsInfo>& columns) {
    std::vector<GoodsInfo> shown;
    for (auto& column : columns) {
        auto goods = GetGoodsInfo(column.type, column.ID, column.count);
        if (goods.empty()) continue;
        // An invitation keeps its own picture. The expansion has just drawn a sailor, but the real
        // grant draws again, so showing this one would promise somebody who may not come.
        bool isSurprise = column.type == GoodsType::Props && goods[0].type == GoodsType::Hero;
        shown.push_back(isSurprise ? column : goods[0]);
    }
    return shown;
}

void OpenRewardDialog(const std::vector<GoodsInfo>& goodsList, const Action<>& callBack) {
    if (goodsList.empty()) return;
    auto& dialogs = DialogManager::Instance();
    // One that is still open is taken away first, so that the new list doesn't lie over the old
    // one.
    if (dialogs.IsDialogExist(Constant::ShowRewardPropsDialog)) dialogs.DestroyDialog(Constant::ShowRewardPropsDialog);
    dialogs.CreateDialog(Constant::ShowRewardPropsDialog, {{"goodlist", goodsList}, {"callback", callBack}});
}

GoodsCallback ShowReceived(const Action<>& then) {
    return Always([then](int error, const GoodsList& received) {
        // After an error neither the dialog nor then follows. Otherwise then runs as soon as the
        // dialog is created, without waiting for it to be closed, and it runs even when the list
        // is empty and no dialog opens.
        if (error) return;
        OpenRewardDialog(received);
        then();
    });
}

void OpenGoodsMsgDialog(const GoodsInfo& goodsInfo) {
    auto& dialogs = DialogManager::Instance();
    // The goods of a sailor must carry heroInfo here, as GetGoodsInfo puts it in for the type
    // Hero.
    if (goodsInfo.type == GoodsType::Hero)
        dialogs.CreateDialog(Constant::HeroMsgDialog, {{"heroBaseInfo", goodsInfo.parameters.at("heroInfo")}});
    else
        dialogs.CreateDialog(Constant::PropMsgDialog, {{"goodsInfo", goodsInfo}});
}

}  // namespace GameFunction
