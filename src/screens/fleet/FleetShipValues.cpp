/*
 * Turns a ship's table row into up to two captioned values and puts those of the next level beside
 * them. Init sets what depends on the kind, the captions and the overseers' share; Refresh
 * compares the values of both levels. The looks, values and text lists share one index, so their
 * order has to agree.
 */
#include "FleetShipValues.h"

#include "StaticData/StaticFleetBuild.h"
#include "StaticData/StaticTranslationText.h"
#include "core/Utils/Parse.h"
#include "core/Utils/Time.h"
#include "engine/controls/Text.h"
#include "engine/object/Object.h"
#include "engine/object/Register.h"
#include "rules/Numbers.h"

COMPONENT(FleetShipValues)

namespace {

// In the order of FleetShipKind.
constexpr FleetKindLook kLooks[] = {{{"产量：", "存储上限："}, "生产效率", "work"},
                                    {{"岛屿等级：", "岛屿数量："}, "冷却效率", ""},
                                    {{"派遣收益：", ""}, "运输效率", ""},
                                    {{"科技层级：", ""}, "研究效率", "research"},
                                    {{"配方总数：", "制作队列："}, "制作效率", "workshop"},
                                    {{"订单等级：", "订单种类："}, "贸易速度", "trade"},
                                    {{"招募时长：", "招募数量："}, "招募速度", "recruit"}};

// Counts the entries of a list separated by ';': "a;b;c" gives "3".
std::string Count(const std::string& list) { return std::to_string(Utils::ParseStrings(list, ';').size()); }

// Gives both values in the order of the captions in kLooks. "" fills a place that has no second
// value.
std::array<std::string, 2> ValuesOf(const Static_FleetBuild_t& row) {
    switch (FleetShipKind(row.BuildType)) {
        case FleetShipKind::Work:
            return {GameFunction::GetScienceNumber(GameFunction::GetFleetProduceCount(row, false, true)) + "/" +
                        Translated("分钟"),
                    GameFunction::GetScienceNumber(GameFunction::GetFleetProduceMaxCount(row))};
        case FleetShipKind::Reconnaissance:
        case FleetShipKind::Development:
            return {row.Parameter1, row.Parameter2};
        case FleetShipKind::Transport:
            // The parameter is a fraction: "0.15" becomes "+15%".
            return {fmt::format("+{:.4g}%", Utils::FloatParseByString(row.Parameter1) * 100), ""};
        case FleetShipKind::Factory:
            return {Count(row.Parameter2), row.Parameter1};
        case FleetShipKind::Trade:
            return {std::to_string(row.Level), Count(row.Parameter2)};
        case FleetShipKind::Recrui:
            return {Utils::GetTimeShort(GameFunction::GetFleetRecruitMaxTime(row)), row.Parameter3};
        default:
            return {};
    }
}

}  // namespace

const FleetKindLook* GetFleetKindLook(const Static_FleetBuild_t& row) {
    // Kinds count from 1, the table from 0. A BuildType of 0 wraps round to a huge index, and 8
    // gives 7, one past the seven looks; both end as null.
    size_t index = size_t(row.BuildType) - 1;
    return index < std::size(kLooks) ? &kLooks[index] : nullptr;
}

void FleetShipValues::Init() {
    auto* look = GetFleetKindLook(*Row());
    for (size_t i = 0; i < mTextAddTitles.size(); ++i) {
        // Looks at the first character, so an empty caption hides its whole line.
        bool isUsed = look && *look->captions[i];
        mTextAddTitles[i]->object->Parent()->SetActive(isUsed);
        if (isUsed) mTextAddTitles[i]->SetText(Translated(look->captions[i]));
    }
    if (!mTextOverseer) return;
    // A negative value means not asked yet. A result of 0 is kept, and the text is then hidden.
    if (mOverseer < 0) mOverseer = GameFunction::GetFleetSupervisorEffectAttribute();
    mTextOverseer->SetActive(mOverseer > 0 && Row()->BuildType == int(FleetShipKind::Work));
    mTextOverseer->SetText(fmt::format("+{:.4g}%", mOverseer * 100));
}

void FleetShipValues::Refresh() {
    auto values = ValuesOf(*Row());
    auto* next = StaticDataInterface::FleetBuild->GetFleetBuild(Ship().slotId, Ship().level + 1);
    // At the highest level the values are compared with themselves, which hides every next value.
    auto nextValues = next ? ValuesOf(*next) : values;
    // There are two values, so no more than two texts fit, and each needs a partner among the next
    // ones.
    for (size_t i = 0; i < mTextAddValues.size(); ++i) {
        mTextAddValues[i]->SetText(values[i]);
        mTextNextValues[i]->SetText(nextValues[i]);
        // A value that the next level doesn't change shows no next one either.
        mTextNextValues[i]->object->Parent()->SetActive(nextValues[i] != values[i]);
    }
}
