/*
 * Works out the ship's attribute values from the player's record and the static tables, in two
 * stages. InitShipAttribute first gathers raw sums in mShipAttributes from base values, treasures,
 * cabins with their crews, worn parts and the fleet, then folds them into the final values in
 * mShipFinialAttribute. The helpers only add to the map they are given, so it has to be cleared
 * before them and complete before the second stage. GetShipAttribute reads the final map alone, so
 * a change in the player's record shows there only after InitShipAttribute has run again.
 */
#include "RunningManager.h"
#include "StaticData/StaticFleetShip.h"
#include "StaticData/StaticFleetSkin.h"
#include "StaticData/StaticFleetTech.h"
#include "StaticData/StaticHero.h"
#include "StaticData/StaticJob.h"
#include "StaticData/StaticShipAttribute.h"
#include "StaticData/StaticShipBuild.h"
#include "StaticData/StaticShipPart.h"
#include "StaticData/StaticShipPartSampleLevel.h"
#include "StaticData/StaticSkill.h"
#include "StaticData/StaticTreasure.h"
#include "UserModel.h"
#include "core/MessageManager.h"
#include "core/Routes.h"
#include "core/Utils/Parse.h"
#include "rules/Heroes.h"
#include "rules/Numbers.h"
#include "rules/Power.h"

using namespace StaticDataInterface;

namespace {

void Add(AttributeMap& sum, const AttributeMap& more) {
    for (auto& [type, value] : more) sum[type] += value;
}

// Lists of unequal length are paired up to the end of the shorter one. Values 2 and 3 with times 4
// add 8 and 12.
void Add(AttributeMap& sum, const std::vector<int>& types, const std::vector<float>& values, float times = 1) {
    for (size_t i = 0; i < std::min(types.size(), values.size()); ++i)
        sum[AttributeType(types[i])] += values[i] * times;
}

// Two columns of one table row, their values between ';'.
void Add(AttributeMap& sum, std::string_view types, std::string_view values) {
    Add(sum, Utils::ParseIntStrings(types, ';'), Utils::ParseFloatStrings(values, ';'));
}

// A sailor brings their skill, if it belongs to the job, and what their abilities are worth in it.
void AddSailor(AttributeMap& sum, const MyHeroInfo& sailor, int job) {
    auto* hero = Hero->GetData(sailor.heroID);
    if (!hero) return;
    auto* skill = Skill->GetSkillByID(hero->Skill2);
    // A skill for another job is left out, but the sailor's abilities below still count.
    if (skill && skill->GunType == 0 && skill->Career == job) Add(sum, skill->AttributeType, skill->AttributeValue);

    auto* row = Job->GetJobData(job);
    if (!row) return;
    auto abilities = Utils::ParseIntStrings(row->NeedAttrType, ';');
    auto types = Utils::ParseIntStrings(row->CrucialATT, ';');
    auto gains = Utils::ParseFloatStrings(row->Gain, ';');
    // The three columns are read side by side: an ability worth 40 with a gain of 0.5 adds 20 to
    // the type in the same position.
    for (size_t i = 0; i < std::min({abilities.size(), types.size(), gains.size()}); ++i)
        sum[AttributeType(types[i])] +=
            GameFunction::GetHeroBaseAttribute(sailor.heroID, sailor.level, JobNeedAttrType(abilities[i])) * gains[i];
}

void AddCabins(AttributeMap& sum) {
    auto& player = UserModel::Instance();
    for (auto& [type, cabin] : player.mShipBuildInfos) {
        auto* row = ShipBuild->GetShipBuildData(type, cabin.buildLevel);
        // Without a row for this level the crew adds nothing either, because the job comes from
        // the row.
        if (!row) continue;
        Add(sum, row->AttributeTypes, row->AttributeValues);
        for (int64_t uid : cabin.heroUIDs)
            if (auto* sailor = player.mMyHeroInfos.Find(uid)) AddSailor(sum, *sailor, row->Job);
    }
}

void AddShipParts(AttributeMap& sum) {
    auto& player = UserModel::Instance();
    // The worn entry holds only an id; the quality that picks the row comes from the owned part.
    // isHide isn't asked, so a part whose looks are switched off still counts.
    for (auto& [place, worn] : player.mNewWearShipPartInfos) {
        auto* part = player.mNewShipPartInfos.Find(worn.partID);
        auto* row = part ? ShipPart->GetShipPartData(part->shipParID, part->qualityLevel) : nullptr;
        if (row) sum[AttributeType(row->AttributeType)] += row->AttributeValue;
    }
    if (auto suit = GameFunction::GetShipPartSuitData()) Add(sum, suit->attributes);
    if (auto* row = ShipPartSampleLevel->GetLevelData(GameFunction::GetShipPartAllLevel()))
        Add(sum, row->AttributeType, row->AttributeValue);
}

void AddFleet(AttributeMap& sum) {
    auto& player = UserModel::Instance();
    for (auto& [place, slot] : player.mFleetSlotInfos)
        for (auto& [id, technology] : slot.technologyInfos)
            if (auto* row = FleetTech->GetFleetTech(technology.technologyID, technology.technologyLevel))
                Add(sum, row->AttributeType, row->AttributeValue);
    // Each owned ship counts, whether or not it has a slot. A skill value of 15 adds 0.15.
    for (auto& [id, owned] : player.mFleetShipInfos) {
        auto* ship = FleetShip->GetFleetShip(id);
        auto* skill = ship ? Skill->GetSkillByID(ship->Skill) : nullptr;
        if (!skill) continue;
        constexpr float percent = 0.01f;  // as the fleet's totals show them
        Add(sum, Utils::ParseIntStrings(skill->AttributeType, ';'),
            Utils::ParseFloatStrings(skill->AttributeValue, ';'), percent);
    }
    for (auto& [id, skin] : player.mFleetSkinInfo) {
        auto* row = FleetSkin->GetFleetSkin(id);
        if (!row) continue;
        // The base counts once and the added value once per level: base 10 and 2 per level make 16
        // at level 3.
        Add(sum, row->AttributeTypes, row->AttributeBaseValues);
        Add(sum, row->AttributeTypes, row->AttributeAddValue, float(skin.level));
    }
}

}  // namespace

void RunningManager::InitShipAttribute() {
    auto& player = UserModel::Writable();
    mShipAttributes.clear();
    for (auto& [type, row] : ShipAttribute->GetAllAttributes())
        if (row.IsFinishAttribute != 1) mShipAttributes[AttributeType(type)] += row.BaseValue;
    // Treasures that the static table doesn't know are skipped.
    for (auto& [id, treasure] : player.mTreasureInfos)
        if (Treasure->GetTreasure(id)) Add(mShipAttributes, GameFunction::GetTreasureAddValue(id, treasure.level));
    AddCabins(mShipAttributes);
    AddShipParts(mShipAttributes);
    AddFleet(mShipAttributes);

    // Has to be filled before the Hp check below, which reads MaxHp from it. Hp that is already
    // recorded stays as it is, even if MaxHp has changed.
    mShipFinialAttribute.clear();
    for (auto& [part, value] : mShipAttributes) {
        // The division drops the last two digits, so parts 301 and 302 both lead to type 3. Each
        // asks with the whole map, so it doesn't matter which comes first.
        auto type = AttributeType(int(part) / 100);
        mShipFinialAttribute.Add(type, GameFunction::GetAttributeMaxValue(type, mShipAttributes));
    }
    // A new ship is whole.
    if (!player.mShipAttributes.contains(AttributeType::Hp))
        player.UpdateShipAttribute(AttributeType::Hp, GetShipAttribute(AttributeType::MaxHp));
    MessageManager::Instance().EmitMessage(Constant::MSG_NOTIFY_CHANGE_SHIP_ABILITY);
}

// A type without a final value counts as 0, as does each type before the first InitShipAttribute.
float RunningManager::GetShipAttribute(AttributeType type) const {
    auto* value = mShipFinialAttribute.Find(type);
    return value ? *value : 0;
}
