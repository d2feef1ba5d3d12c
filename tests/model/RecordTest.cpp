// What the save keeps of the player's record.

#include <gtest/gtest.h>

#include "MissingFields.h"
#include "engine/store/Archive.h"
#include "model/UserModel.h"

namespace {

// Walks down to the plain values of a record, each with its place.
template <class F>
struct Walk {
    // Called as leaf(path, value) once Walk can go no deeper. It must take any type, so Values
    // passes a generic lambda.
    F leaf;

    template <class T>
    void operator()(const std::string& path, T& value) {
        if constexpr (HasFields<T>)
            Fields::Each(value,
                         [&](std::string_view name, auto& field) { (*this)(path + "." + std::string(name), field); });
        else
            leaf(path, value);
    }
    // All items share the path ending in "[]", so only their order in the result tells them apart.
    // An empty list leaves no entry.
    template <class T>
    void operator()(const std::string& path, std::vector<T>& list) {
        for (size_t i = 0; i < list.size(); ++i) (*this)(path + "[]", list[i]);
    }
    // Keys get entries of their own, because the values below them carry just the map's path.
    template <class K, class V>
    void operator()(const std::string& path, OrderedMap<K, V>& map) {
        for (auto& [key, value] : map) {
            K shown = key;
            leaf(path + " key", shown);
            (*this)(path, value);
        }
    }
    // An empty option still leaves an entry, so losing one in the save shows up as a difference.
    template <class T>
    void operator()(const std::string& path, std::optional<T>& value) {
        if (value)
            (*this)(path, *value);
        else
            leaf(path + " is none", path);
    }
    // Beats the template for a Value. A hero inside is walked field by field; other contents reach
    // leaf as the Value itself. The hero pointer must not be null.
    void operator()(const std::string& path, Value& value) {
        if (value.Is<std::shared_ptr<HeroBaseInfo>>())
            (*this)(path, *value.Get<std::shared_ptr<HeroBaseInfo>>());
        else
            leaf(path, value);
    }
};
// Lets Walk be made from a lambda, whose type can't be written out.
template <class F>
Walk(F) -> Walk<F>;

// Gives every value another content, and every list, map and option two, two and one of them.
struct Fill {
    // Shared by the whole record, so two fields that the save mixes up don't end up equal. Bools
    // are the exception: they all become true.
    int next = 0;

    // The values are picked to break a careless save. Near 2^60 a double can only step by 256, so
    // a 64-bit number that passed through one would lose its last digits. The floats have no exact
    // binary form, and the strings leave ASCII.
    template <class T>
    void operator()(T& value) {
        if constexpr (HasFields<T>)
            Fields::Each(value, [this](std::string_view, auto& field) { (*this)(field); });
        else if constexpr (std::is_same_v<T, bool>)
            value = true;
        else if constexpr (std::is_same_v<T, int64_t>)
            value = (int64_t(1) << 60) + ++next;
        else if constexpr (std::is_same_v<T, float>)
            value = float(++next) + 0.1f;
        else if constexpr (std::is_same_v<T, std::string>)
            value = "文" + std::to_string(++next);
        else
            value = T(++next);
    }
    // Holds a hero because Walk can look inside that and compare its fields.
    void operator()(Value& value) {
        auto hero = std::make_shared<HeroBaseInfo>();
        (*this)(*hero);
        value = hero;
    }
    template <class T>
    void operator()(std::vector<T>& list) {
        list = std::vector<T>(2);
        for (auto& item : list) (*this)(item);
    }
    // The key is filled before it is used, so two rounds give two different keys. Entries already
    // in the map stay.
    template <class K, class V>
    void operator()(OrderedMap<K, V>& map) {
        for (int i = 0; i < 2; ++i) {
            K key{};
            (*this)(key);
            (*this)(map[key]);
        }
    }
    template <class T>
    void operator()(std::optional<T>& value) {
        (*this)(value.emplace());
    }
};

// Flattens the record into lines of "path=value", so that a failed comparison names the field.
template <class T>
std::vector<std::string> Values(T& record) {
    std::vector<std::string> values;
    Walk walk{[&](const std::string& path, auto& value) {
        using Leaf = std::remove_cvref_t<decltype(value)>;
        // Only the kind is written for a Value that holds no hero; its content needs a check of
        // its own.
        if constexpr (std::is_same_v<Leaf, Value>)
            values.push_back(path + "=" + value.Kind());
        else if constexpr (std::is_enum_v<Leaf>)
            values.push_back(fmt::format("{}={}", path, int(value)));
        else
            values.push_back(fmt::format("{}={}", path, value));
    }};
    walk("", record);
    return values;
}

TEST(Record, KeepsEveryField) {
    UserModel user;
    Fill()(user);
    // Fill puts nothing but heroes into a Value, so text and a bool are added by hand.
    user.mDayDatas["old"] = "text";
    user.mDayDatas["new"] = true;
    auto before = Values(user);
    UserModel loaded = Load<UserModel>(Save(user));
    EXPECT_EQ(Values(loaded), before);
    // Two empty lists would be equal too, so this makes sure that the walk found the fields.
    EXPECT_GT(before.size(), 400u);
    // Values compared only the kinds of these two.
    EXPECT_TRUE(loaded.mDayDatas["new"].Get<bool>());
    EXPECT_EQ(loaded.mDayDatas["old"].Get<std::string>(), "text");
}

TEST(Record, GivesMissingFieldsTheirDefaults) {
    // Maps are stored as lists of pairs. Slot 7 has an empty object, so the defaults are tested
    // inside a nested record as well.
    auto user = Load<UserModel>(R"({"kind":"UserModel","fmt":1,"data":{"mShipStage":3,"mFleetSlotInfos":[[7,{}]]}})");
    EXPECT_EQ(user.mShipStage, 3);
    EXPECT_EQ(user.mSignInDayIndex, 1);
    EXPECT_EQ(user.mMainTaskStatus, TaskStatus::Pending);
    EXPECT_EQ(user.mFleetLevel, 1);
    EXPECT_EQ(user.mAppVersion, "0.0.0");
    EXPECT_FALSE(user.mFleetSlotInfos.at(7).tradeInfo);
}

// A template per type, so that the failure message can name the record.
template <class T>
void ExpectListed() {
    EXPECT_EQ(MissingFields<T>(), "") << typeid(T).name();
}
template <class... Records>
void ExpectAllListed() {
    (ExpectListed<Records>(), ...);
}

// The records are named by hand: one that is left out here is not checked by this test.
TEST(Record, ListsAllItsFields) {
    ExpectAllListed<DataModel, TaskInfo, GoodsInfo, HeroBaseInfo, MyHeroInfo, TreasureInfo, ShopBoxInfo, GunInfo,
                    GunBaseInfo, MyGunInfo, GunTechnologyInfo, GunRoomInfo, ShipBuildInfo, CollectiblesSlotInfo,
                    ShipBuildBuf, CollectInfo, TrainEventInfo, DungeonInfo, HeroBadgeShopInfo, ShipPartInfo,
                    WearShipPartInfo, NewShipPartInfo, NewWearShipPartInfo, PurchaseShopInfo, ThreeDayGiftInfo,
                    GiftPushInfo, BattlePassRewardInfo, FleetShipInfo, FleetSkinInfo, FleetSlotInfo, FleetDispatchInfo,
                    FleetFactoryFormulaInfo, FleetTechnologyShipInfo, FleetRecruitShipInfo, FleetAlchemyShipInfo,
                    FleetTradeShipInfo, FleetSupervisorShipInfo>();
}

}  // namespace
