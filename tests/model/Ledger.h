#pragma once
// A player's own books. What they pay and earn is written down as the tables say it and as the game shows it to them,
// and must agree with what the record holds. A coin too much is found as well as a lost one.

#include <map>

#include "StaticData/StaticProp.h"
#include "core/Goods.h"
#include "core/Utils/Parse.h"
#include "model/GoodsInfo.h"
#include "model/UserModel.h"

using Amounts = std::map<std::string, int64_t>;

// Two columns of a table row, a price: "Gold;Wood" and "400;150".
inline Amounts Price(std::string_view ids, std::string_view counts) {
    Amounts price;
    auto names = Split(ids, ';'), numbers = Split(counts, ';');
    for (size_t i = 0; i < names.size(); ++i) price[std::string(names[i])] += Utils::LongParseByString(numbers.at(i));
    return price;
}

// What an action is to cost and to bring.
struct Deal {
    Amounts price = {};
    Amounts reward = {};
    // It also brings what the tables don't name: drawn goods, or what the income of the ship is worth. Then the player
    // believes what they are shown.
    bool isOpen = true;
};

// Three columns, a reward. Crates and hourglasses turn into something else when they are granted.
inline Deal Reward(std::string_view types, std::string_view ids, std::string_view counts) {
    Deal deal{.isOpen = false};
    auto kinds = Split(types, ';');
    size_t i = 0;
    for (auto& name : Split(ids, ';')) {
        auto* prop = kinds.at(i) == "1" ? StaticDataInterface::Props->GetProps(name) : nullptr;
        auto type = prop ? PropType(prop->Type) : PropType::None;
        bool isCounted = type == PropType::Prop || type == PropType::Ticket || type == PropType::HeroSuiPian ||
                         type == PropType::TreasureSuiPian || type == PropType::ResearchMaterials;
        if (isCounted)
            deal.reward[std::string(name)] += Utils::LongParseByString(Split(counts, ';').at(i));
        else
            deal.isOpen = true;
        ++i;
    }
    return deal;
}

class Ledger {
  public:
    void Open() { mGranted = Held(); }

    void Book(const Deal& deal, const std::vector<GoodsInfo>& received) {
        for (auto& [name, count] : deal.price) mSpent[name] += count;
        for (auto& [name, count] : deal.reward) mGranted[name] += count, mEarned[name] += count;
        if (!deal.isOpen) return;
        for (auto& goods : received)
            if (!deal.reward.contains(NameOf(goods))) {
                int64_t count = goods.type == GoodsType::Props ? goods.count : 1;
                mGranted[NameOf(goods)] += count, mEarned[NameOf(goods)] += count;
            }
    }

    // The compass recovers, and the points of an activity end with it. Nothing else comes or goes by itself.
    void TimePasses() {
        Amounts held = Held();
        int64_t recovered = held[kCompass] - Due(kCompass);
        if (recovered > 0) mGranted[kCompass] += recovered;
        for (auto* points : {Constant::ChallengeTaskRewardPoint, Constant::OnlineTimePoint,
                             Constant::GoFishingTaskPoint, Constant::FishingRod, Constant::GachaPoints})
            if (held[points] == 0) mSpent[points] += Due(points);
    }

    // "Gold 90 instead of 100", "" when every count agrees.
    std::string Faults() {
        std::string faults;
        Amounts held = Held();
        for (auto& [name, count] : mGranted) held.try_emplace(name, 0);
        for (auto& [name, count] : held)
            if (count != Due(name) || count < 0) faults += fmt::format("{} {} instead of {}; ", name, count, Due(name));
        return faults;
    }
    // The record keeps the sums of all grants as well.
    std::string FaultsOfTotals() {
        std::string faults;
        for (auto& [name, total] : UserModel::Instance().mTotalProps)
            if (total != mEarned[name]) faults += fmt::format("{} {} instead of {}; ", name, total, mEarned[name]);
        return faults;
    }

    int64_t Spent(const std::string& name) { return mSpent[name]; }

  private:
    static constexpr const char* kCompass = Constant::ShipCompassTicket;

    // Everything in the record that is counted.
    static Amounts Held() {
        auto& player = UserModel::Instance();
        Amounts held(player.mProps.begin(), player.mProps.end());
        for (auto& [cargo, count] : player.mDealGoodsIDs) held[cargo] += count;
        held[kCompass] = player.mShipCompassTimes;
        held["sailors"] = int64_t(player.mMyHeroInfos.size());
        held["collectibles"] = int64_t(player.mCollectInfos.size());
        held["finds"] = int64_t(player.mSalvageGoodsIDs.size());
        return held;
    }
    static std::string NameOf(const GoodsInfo& goods) {
        switch (goods.type) {
            case GoodsType::Hero:
                return "sailors";
            case GoodsType::Collection:
                return "collectibles";
            case GoodsType::Salvage:
                return "finds";
            default:
                return goods.ID;
        }
    }
    int64_t Due(const std::string& name) { return mGranted[name] - mSpent[name]; }

    Amounts mGranted, mSpent;
    Amounts mEarned;  // without what a new player starts with
};
