/*
 * Shortens numbers for display, combines attribute parts, and works out treasure and skin bonuses
 * as well as distances and angles. The functions keep no state of their own; the language and the
 * player's skins are read from shared instances.
 */
#include "rules/Numbers.h"

#include "StaticData/StaticFleetSkin.h"
#include "StaticData/StaticTranslationText.h"
#include "StaticData/StaticTreasure.h"
#include "core/TextLanguage.h"
#include "core/Utils/Parse.h"
#include "model/UserModel.h"

namespace {

// One decimal, cut off and never rounded.
std::string Short(int64_t number, int64_t unit, std::string_view name) {
    // Counting in tenths cuts the rest off: 12345 with a unit of 1000 gives 123 and "12.3K", 12000
    // gives 120 and "12K". The unit must be at least 10.
    int64_t tenths = number / (unit / 10);
    return tenths % 10 == 0 ? fmt::format("{}{}", tenths / 10, name)
                            : fmt::format("{}.{}{}", tenths / 10, tenths % 10, name);
}

}  // namespace

namespace GameFunction {

std::string GetScienceNumber(int64_t number) {
    if (TextLanguage::Instance().language == TQ::Settings::LANGUAGE::EN) {
        if (number >= 1'000'000'000) return Short(number, 1'000'000'000, "B");
        if (number >= 1'000'000) return Short(number, 1'000'000, "M");
        if (number >= 1'000) return Short(number, 1'000, "K");
    } else {
        if (number >= 100'000'000) return Short(number, 100'000'000, Translated("亿"));
        if (number >= 10'000) return Short(number, 10'000, Translated("万"));
    }
    return std::to_string(number);
}

std::string GetQualityStr(QualityType qualityType) {
    static constexpr const char* numerals[] = {"极", "一", "二", "三", "四", "五", "六", "七"};
    // A value below Q100 wraps round to a huge one, so the single comparison below covers both
    // ends.
    size_t i = size_t(qualityType) - size_t(QualityType::Q100);
    return i < std::size(numerals) ? numerals[i] : "";
}

float GetAttributeMaxValue(AttributeType aType, const AttributeMap& attributes) {
    auto part = [&](int number) {
        auto* value = attributes.Find(AttributeType(int(aType) * 100 + number));
        return value ? *value : 0;
    };
    // Parts 1, 2 and 4 are amounts, 3 and 5 fractions, and missing ones are 0. For 10, 5, 0.2, 3
    // and 0.1 this is (15 * 1.2 + 3) * 1.1 = 23.1.
    return ((part(1) + part(2)) * (part(3) + 1) + part(4)) * (part(5) + 1);
}

AttributeMap GetTreasureAddValue(std::string_view treasureID, int level) {
    auto* row = StaticDataInterface::Treasure->GetTreasure(treasureID);
    if (!row) {
        LogError(fmt::format("不存在的{}", treasureID));
        return {};
    }
    auto types = Utils::ParseIntStrings(row->AttributeTypes, ';');
    auto bases = Utils::ParseFloatStrings(row->AttributeBaseValues, ';');
    auto steps = Utils::ParseFloatStrings(row->AttributeAddValue, ';');
    AttributeMap values;
    // Level 1 gives the bare base: 5 with a step of 2 is 9 at level 3. The shortest column sets
    // the count.
    for (size_t i = 0; i < std::min({types.size(), bases.size(), steps.size()}); ++i)
        values[AttributeType(types[i])] = bases[i] + steps[i] * float(level - 1);
    return values;
}

float GetSkinAddAttribute(std::string_view skinID, int level) {
    auto* row = StaticDataInterface::FleetSkin->GetFleetSkin(skinID);
    if (!row || row->AttributeTypes.empty() || row->AttributeBaseValues.empty() || row->AttributeAddValue.empty()) {
        LogError(fmt::format("不存在属性加成的ShipID：{}", skinID));
        return 0;
    }
    // Unlike treasures, level 1 already adds a step: 0.05 and 0.01 at level 3 give 8, in percent.
    return (row->AttributeBaseValues[0] + row->AttributeAddValue[0] * float(level)) * 100;
}

float GetSkinAddAttribute(std::string_view skinID) {
    auto* skin = UserModel::Instance().mFleetSkinInfo.Find(skinID);
    return skin ? GetSkinAddAttribute(skinID, skin->level) : 0;
}

float getDistanceByPoint(Vec2 pos1, Vec2 pos2) { return (pos2 - pos1).Length(); }

float GetAngleByPoint(Vec2 pos1, Vec2 pos2) {
    Vec2 way = pos1 - pos2;
    float length = way.Length();
    if (length == 0) return 0;
    // Rounding can push the ratio just past 1, where acos has no result.
    float angle = std::acos(std::clamp(way.x / length, -1.f, 1.f));
    float degrees = angle == 0 ? 0 : 180 / (3.1415927f / angle);
    // The sign tells the side, from -180 to 180: (0, 1) seen from (0, 0) is 90, the reverse -90.
    return way.y < 0 ? -degrees : degrees;
}

}  // namespace GameFunction
