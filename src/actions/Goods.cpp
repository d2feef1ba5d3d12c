/*
 * Grants goods and takes prices, and reports what the player really got. UpdateProps checks the
 * balance and hands over to UpdateGoods, which sends props to GrantProps and other kinds to
 * GrantOther. GrantProps resolves the id and GrantProp unwraps it; an invitation or a ship prop
 * leads back into UpdateGoods, so one grant can contain another. Prices take the same way with
 * negative counts, after CostProps has checked the entries. The returned list can differ from the
 * request in ids and counts, so it is the one to show.
 */
#include "Goods.h"

#include "Collectibles.h"
#include "FleetSkins.h"
#include "Guns.h"
#include "Heroes.h"
#include "StaticData/StaticFleetBuild.h"
#include "StaticData/StaticGetFunction.h"
#include "StaticData/StaticHeroCard.h"
#include "StaticData/StaticProp.h"
#include "StaticData/StaticShipPart.h"
#include "StaticData/StaticTranslationText.h"
#include "Treasures.h"
#include "core/Dialogs.h"
#include "core/Goods.h"
#include "core/Routes.h"
#include "core/Utils/Parse.h"
#include "core/helpers/Counts.h"
#include "engine/input/Input.h"
#include "model/RunningManager.h"
#include "model/UserModel.h"
#include "platform/DataAnalyticsManager.h"
#include "rules/Fleet.h"
#include "rules/Gifts.h"
#include "rules/Goods.h"
#include "rules/Guns.h"
#include "rules/Heroes.h"
#include "ui/DialogManager.h"
#include "ui/ShowRewardComponent.h"

using namespace StaticDataInterface;

namespace ApiHelper {

namespace {

// How a prop was asked for. It may turn out to be others: an hour of gold is gold.
struct Request {
    // This is a reference, so a Request must not outlive the string that it was made from.
    const std::string& id;
    PropChannelType channel;
    ShowRewardEffectType effect;
    Vec3 worldPosition;
    bool hasBonus = false;
};

// The player has the ship that makes cogs, or enough of them to build her.
bool CanFetchCogs() {
    return std::ranges::any_of(UserModel::Instance().mFleetSlotInfos, [](auto& slot) {
        auto* row = GameFunction::GetFleetSlotRow(slot.first);
        return row && row->Parameter1 == Constant::Pinion_ID &&
               (slot.second.level > 0 || GameFunction::BuildingPropsEnough(slot.first));
    });
}

// Either a dialog that leads to where they could get it, or a toast.
void ShowShortage(const std::string& propsID) {
    auto* prop = Props->GetProps(propsID);
    if (!prop) return;
    // The special hints come first, because the general branches below would otherwise answer for
    // these props too.
    if (PropType(prop->Type) == PropType::ResearchMaterials)
        return Tip(Translated("{name}不足，工坊船可以制作", {{"name", Translated(prop->Name)}}));
    if (propsID == Constant::Pinion_ID && CanFetchCogs()) return Tip("齿轮不足，齿轮船可以打造");
    // The toast is for user group 1, and for props whose GetFunctionID has no row and so no place
    // to lead to.
    if (RunningManager::Instance().UserGroup == 1 || !GetFunction->GetFunctionData(prop->GetFunctionID))
        return Tip(Translated("{name}不足", {{"name", Translated(prop->Name)}}));
    auto source = GetPropType(prop->GetFunctionID);
    DialogManager::Instance().CreateDialog(Constant::GetFunctionDialog, {{"getPropType", source}});
    // Four of the sources also trigger a gift offer; for the others the dialog is all.
    if (source == GetPropType::Gold) GameFunction::NotifyGiftPush(GiftPushType::Gold_Not_Enough);
    if (source == GetPropType::Wood) GameFunction::NotifyGiftPush(GiftPushType::Wood_Not_Enough);
    if (source == GetPropType::Food) GameFunction::NotifyGiftPush(GiftPushType::Food_Not_Enough);
    if (source == GetPropType::TelechonPoint) GameFunction::NotifyGiftPush(GiftPushType::Technology_Not_Enough);
}

// A copy of a sailor, which turns into badges once the sailor has all stars.
GoodsList GrantHeroCard(const std::string& heroTypeID, int64_t count) {
    GoodsInfo granted{GoodsType::Props, heroTypeID, count};
    // Only gains are converted. With all stars reached, 3 cards at 10 badges each become 30
    // badges, while a negative count still takes cards.
    if (count >= 0 && GameFunction::HeroIsMaxStar(heroTypeID)) {
        granted.ID = Constant::HeroBadge_ID;
        granted.count = Counts::Times(count, HeroCard->GetHeroBadgeCountByHeroTypeID(heroTypeID));
    }
    UserModel::Writable().UpdateProps(granted.ID, granted.count);
    // Cards that were spent are not something received, so the list stays empty.
    return count < 0 ? GoodsList{} : GoodsList{granted};
}

void RaiseShipAttributes(const Static_Prop_t& prop) {
    auto& player = UserModel::Writable();
    auto types = Utils::ParseIntStrings(prop.Parameter, ';');
    auto values = Utils::ParseFloatStrings(prop.Parameter2, ';');
    // Types and values are paired by position: "1;2" with "0.5;3" raises type 1 by 0.5 and type 2
    // by 3. What one list has beyond the other is ignored.
    for (size_t i = 0; i < std::min(types.size(), values.size()); ++i) {
        auto type = AttributeType(types[i]);
        auto* held = player.mShipAttributes.Find(type);
        // The model is given the new total, not the increase, so the held value is added here; an
        // attribute not held yet starts from 0.
        player.UpdateShipAttribute(type, (held ? *held : 0) + values[i]);
    }
}

// Everything that is simply counted. It is reported by the name that it was asked for.
GoodsList GrantPlainProp(const Static_Prop_t& prop, int64_t count, const Request& request) {
    // A count that already contains the bonus must not get it a second time, which is what
    // hasBonus is for.
    int64_t granted = request.hasBonus ? count : WithBonus(prop.Id, count);
    UserModel::Writable().UpdateProps(prop.Id, granted);
    if (count > 0 && ShowRewardComponent::Exists())
        ShowRewardComponent::Instance().ShowRewardEffect(prop.Id, count, request.effect, request.worldPosition);
    DataAnalyticsManager::UpdateProps(request.id, granted, request.channel);
    // A prop whose IsShowReward isn't 0 is counted in the model but left out of the list, so an
    // empty list doesn't mean that nothing was granted.
    return prop.IsShowReward == 0 ? GoodsList{{GoodsType::Props, prop.Id, granted}} : GoodsList{};
}

// Each of them is opened, mounted or launched by itself.
bool ComesSingly(PropType type) {
    switch (type) {
        case PropType::Attribute:
        case PropType::GunTechnology:
        case PropType::CollectionBoxByAnimal:
        case PropType::CollectionBoxByPlant:
        case PropType::CollectionBoxByTreasure:
        case PropType::ShipPart:
        case PropType::FleetShip:
            return true;
        default:
            return false;
    }
}

// Some props are only the wrapping of something else.
GoodsList GrantProp(const Static_Prop_t& prop, int64_t count, const Request& request) {
    auto& player = UserModel::Writable();
    switch (PropType(prop.Type)) {
        case PropType::Ticket:
            // Only the compass ticket has a counter here; other tickets give nothing.
            if (prop.Id != Constant::ShipCompassTicket) return {};
            player.AddShipCompassCoun(count);
            return {{GoodsType::Props, prop.Id, count}};
        case PropType::HeroSuiPian:
            return GrantHeroCard(prop.Id, count);
        case PropType::Attribute:
            RaiseShipAttributes(prop);
            return {};
        case PropType::GunTechnology: {
            auto gun = GameFunction::GetGunBaseInfoByGunId(prop.Parameter, false, false);
            if (!gun) return {};
            AddMyGunInfo(gun->gunId, gun->gunAptitude);
            return {{GoodsType::Props, prop.Id, count}};
        }
        case PropType::CollectionBoxByAnimal:
        case PropType::CollectionBoxByPlant:
        case PropType::CollectionBoxByTreasure: {
            GoodsList collectibles;
            // The first argument is counted from the animal box, which gives 1, so the enum values
            // of the three boxes must keep their distances. The callback fills a local list that
            // is returned right after, so it has to run before the call comes back.
            ReceiveSmallGameCollections(prop.Type - int(PropType::CollectionBoxByAnimal) + 1,
                                        Utils::IntParseByString(prop.Parameter),
                                        Always([&](int, GoodsList goods) { collectibles = std::move(goods); }));
            return collectibles;
        }
        case PropType::ShipPart: {
            // The part is drawn anew on each call, and GrantProps calls once for each piece, so
            // several of these props can give different parts.
            auto* part = ShipPart->GetRandomShipPartDataByQuality(Utils::IntParseByString(prop.Parameter));
            if (!part) return {};
            player.UpdateProps(part->PartID, 1);
            return {{GoodsType::Props, part->PartID, 1}};
        }
        case PropType::FleetShip:
            // The prop only wraps a ship, whose id stands in Parameter; as FleetShip it goes to
            // GrantOther and doesn't come back here.
            return UpdateGoods(GoodsType::FleetShip, prop.Parameter, 1, request.channel);
        default:
            return GrantPlainProp(prop, count, request);
    }
}

GoodsList GrantProps(int64_t count, const Request& request) {
    GoodsList received;
    for (auto& goods : GameFunction::GetGoodsInfo(GoodsType::Props, request.id, count)) {
        if (goods.type != GoodsType::Props) {  // an invitation is a sailor
            Append(received, UpdateGoods(goods, request.channel));
            continue;
        }
        auto* prop = Props->GetProps(goods.ID);
        // An unknown id ends the loop, but what was granted before it stays with the player and in
        // the returned list.
        if (!prop) {
            Tip(Translated("找不到道具id:") + goods.ID);
            break;
        }
        // Five collection boxes make five calls with a count of 1, while 500 gold makes one call
        // with 500. With a count of zero or less, a prop that comes singly is not granted at all,
        // and the division below is never reached.
        int64_t times = ComesSingly(PropType(prop->Type)) ? goods.count : 1;
        for (int64_t i = 0; i < times; ++i) Append(received, GrantProp(*prop, goods.count / times, request));
    }
    // One announcement covers the whole request, after all its parts are in the model.
    Announce(Constant::MSG_UPDATE_PROPS);
    return received;
}

// What isn't counted in props.
GoodsList GrantOther(GoodsType type, const std::string& id, int64_t count) {
    auto& player = UserModel::Writable();
    GoodsList received;
    switch (type) {
        case GoodsType::Hero:
            return AddMyHero(id);
        case GoodsType::Treasure:
            return AddTreasure(id);
        case GoodsType::Salvage:
            LogError("配置数据错误,道具表不能配置打捞物");
            return {};
        case GoodsType::Collection:
            // The count is passed as the level. The callback names the new item by uid, so the
            // list shows the id and level that the model really holds.
            AddCollections(id, int(count), Always([&](int, int64_t uid) {
                               auto& item = player.mCollectInfos.at(uid);
                               received = {{type, item.collectID, item.collectLv}};
                           }));
            return received;
        case GoodsType::FleetSkin:
            // A refused skin leaves the list empty, and UpdateGoods then announces nothing.
            AddFleetSkin(id, Always([&](int code) {
                             if (code == 0) received = {{type, id, 1}};
                         }));
            return received;
        case GoodsType::FleetShip:
            player.AddFleetShip(id);
            Announce(Constant::MSG_NOTIFY_REFRESH_SHIP_INFO);
            return {{type, id, 1}};
        default:
            return {};
    }
}

}  // namespace

// --- Prices

bool PropsIsEnough(const std::string& propsID, int64_t change, bool isShowTip) {
    // The change is signed: with 100 held, -100 passes because it leaves 0, and -101 fails.
    if (Counts::Plus(UserModel::Instance().PropCount(propsID), change) >= 0) return true;
    if (isShowTip) ShowShortage(propsID);
    return false;
}

bool PropsCostIsEnough(const std::vector<std::string>& propsIDs, const std::vector<int64_t>& counts, bool isShowTip) {
    // A price whose ids and counts don't pair up is refused as a whole, without a tip.
    if (propsIDs.size() != counts.size()) return false;
    // The counts are positive prices and are negated for the check. The first prop that is short
    // ends the loop, so the player sees one hint, not several.
    for (size_t i = 0; i < counts.size(); ++i)
        if (!PropsIsEnough(propsIDs[i], -counts[i], isShowTip)) return false;
    return true;
}

bool PropsCostIsEnough(std::string_view propsIDs, std::string_view counts, bool isShowTip) {
    return PropsCostIsEnough(Utils::ParseStrings(propsIDs, ';'), Utils::ParseLongStrings(counts, ';'), isShowTip);
}

bool CostProps(const std::vector<std::string>& propsIDs, const std::vector<int64_t>& counts, PropChannelType channel) {
    // The entries are checked before the first is paid; otherwise a shortage of the second prop
    // would leave the first already taken.
    if (!PropsCostIsEnough(propsIDs, counts, true)) return false;
    for (size_t i = 0; i < counts.size(); ++i) UpdateProps(propsIDs[i], -counts[i], channel);
    return true;
}

bool CostProps(std::string_view propsIDs, std::string_view counts, PropChannelType channel) {
    return CostProps(Utils::ParseStrings(propsIDs, ';'), Utils::ParseLongStrings(counts, ';'), channel);
}

bool CostProps(const std::string& propsID, int64_t count, PropChannelType channel) {
    // A single prop goes through as lists of one, so it gets the same check and the same hint.
    return CostProps(std::vector{propsID}, std::vector{count}, channel);
}

// --- Grants

GoodsList UpdateProps(const std::string& propsID, int64_t change, PropChannelType channel,
                      ShowRewardEffectType effect) {
    // When the prop is short, nothing changes and the list is empty. A caller that must know
    // whether the price was paid uses CostProps, which answers with a bool.
    if (!PropsIsEnough(propsID, change, true)) return {};
    // What the crew has finished is paid for at any moment; the tap that comes then is for something else.
    if (change < 0 && Input::Instance().IsAnswering()) Input::Instance().Pause();
    return UpdateGoods(GoodsType::Props, propsID, change, channel, effect);
}

GoodsList UpdateGoods(GoodsType type, const std::string& id, int64_t count, PropChannelType channel,
                      ShowRewardEffectType effect, Vec3 worldPosition) {
    // Props pass their count on whole; splitting it up is left to GrantProps.
    if (type == GoodsType::Props) return GrantProps(count, {id, channel, effect, worldPosition});
    GoodsList received;
    // The count of a collectible is its level, and who has been drawn has none.
    int64_t times = type == GoodsType::Collection ? 1 : std::max<int64_t>(count, 1);
    // A sailor with a count of 3 is granted three times, and a count of 0 still gives one. A
    // collectible with a count of 4 is granted once, at level 4. Merge adds equal results
    // together, so three skins are listed as one entry with a count of 3.
    for (int64_t i = 0; i < times; ++i) Merge(received, GrantOther(type, id, count));
    if (!received.empty()) Announce(Constant::MSG_UPDATE_PROPS);
    return received;
}

GoodsList UpdateGoods(const GoodsInfo& goods, PropChannelType channel, ShowRewardEffectType effect,
                      Vec3 worldPosition) {
    return UpdateGoods(goods.type, goods.ID, goods.count, channel, effect, worldPosition);
}

GoodsList UpdateGoods(const GoodsList& list, PropChannelType channel, ShowRewardEffectType effect, Vec3 worldPosition) {
    GoodsList received;
    // Results are appended and not merged, so the same prop granted twice appears as two entries.
    for (auto& goods : list) Append(received, UpdateGoods(goods, channel, effect, worldPosition));
    return received;
}

GoodsList UpdateGoods(std::string_view types, std::string_view ids, std::string_view counts, PropChannelType channel,
                      int64_t multiplier) {
    auto list = GoodsOf(types, ids, counts);
    // The multiplier comes before the grant, so any bonus is worked out on the larger number: 50
    // times 2 is granted as 100 plus the bonus on 100.
    for (auto& goods : list) goods.count = Counts::Times(goods.count, multiplier);
    return UpdateGoods(list, channel);
}

// Gives a received list once more. The entries' type is not looked at and their ids are taken as
// props. Their counts already contain the bonus, so the last field of the request is true: a
// received 120 is granted as 120 again.
GoodsList GrantAgain(const GoodsList& received, PropChannelType channel) {
    GoodsList again;
    for (auto& goods : received)
        Append(again, GrantProps(goods.count, {goods.ID, channel, ShowRewardEffectType::Fly, {}, true}));
    return again;
}

int64_t WithBonus(const std::string& propsID, int64_t count) {
    // Prices, zero counts and props outside the list come back unchanged.
    if (count <= 0 || std::ranges::count(Constant::AdsVip4IncludePropPct, propsID) == 0) return count;
    // The percentage is a fraction added on top: at 0.5 a count of 200 becomes 300.
    return Counts::Plus(count, ToLong(GameFunction::GetResourcesPct() * float(count)));
}

GoodsList GoodsOf(std::string_view types, std::string_view ids, std::string_view counts) {
    return GoodsOf(Utils::ParseIntStrings(types, ';'), Utils::ParseStrings(ids, ';'),
                   Utils::ParseLongStrings(counts, ';'));
}

GoodsList GoodsOf(const std::vector<int>& types, const std::vector<std::string>& ids,
                  const std::vector<int64_t>& counts) {
    // Lists of different lengths give no goods at all, so a broken row can't pair an id with the
    // wrong count.
    if (types.size() != ids.size() || ids.size() != counts.size()) return {};
    GoodsList goods;
    for (size_t i = 0; i < ids.size(); ++i) goods.push_back({GoodsType(types[i]), ids[i], counts[i]});
    return goods;
}

void Append(GoodsList& list, GoodsList more) {
    // The second list is the function's own copy, so its entries can be moved out of it.
    list.insert(list.end(), std::move_iterator(more.begin()), std::move_iterator(more.end()));
}

void Merge(GoodsList& list, const GoodsList& more) {
    for (auto& goods : more) {
        // Entries are the same when both type and id match, because ids of different kinds may
        // coincide. A list with 2 of a prop that is merged with 3 more holds one entry of 5; new
        // ones go to the end.
        auto same = std::ranges::find_if(
            list, [&](auto& listed) { return listed.type == goods.type && listed.ID == goods.ID; });
        if (same == list.end())
            list.push_back(goods);
        else
            same->count = Counts::Plus(same->count, goods.count);
    }
}

}  // namespace ApiHelper
