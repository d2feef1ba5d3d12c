/*
 * Adds up the strength of the ship and the bonuses of its guns from the player's data in
 * UserModel, the static tables and the ship's attributes in RunningManager. GetShipFightPower sums
 * hull, guns and deck heroes, while the attribute methods each fill a fresh map from table columns
 * through Add. GetShownGunAttack joins base attack and fleet research into one figure. Where a
 * table row is missing, its share is zero, empty or a neutral factor.
 */
#include "rules/Power.h"

#include <cmath>

#include "StaticData/StaticConfig.h"
#include "StaticData/StaticFleetTech.h"
#include "StaticData/StaticGunTechnology.h"
#include "StaticData/StaticGunType.h"
#include "StaticData/StaticGunUpLevel.h"
#include "StaticData/StaticHero.h"
#include "StaticData/StaticHeroUpLevel.h"
#include "StaticData/StaticShipBuild.h"
#include "StaticData/StaticShipPart.h"
#include "StaticData/StaticShipPartSuit.h"
#include "StaticData/StaticSkill.h"
#include "core/Utils/Parse.h"
#include "model/RunningManager.h"
#include "model/UserModel.h"
#include "rules/Guns.h"
#include "rules/Numbers.h"

namespace {

using namespace StaticDataInterface;

// Two columns of one table row, their values between ';'.
void Add(AttributeMap& attributes, std::string_view typeColumn, std::string_view valueColumn) {
    // Surplus entries of the longer column are dropped. Values are added to what the map holds, so
    // those for a type that occurs again add up.
    auto types = Utils::ParseIntStrings(typeColumn, ';');
    auto values = Utils::ParseFloatStrings(valueColumn, ';');
    for (size_t i = 0; i < std::min(types.size(), values.size()); ++i) attributes[AttributeType(types[i])] += values[i];
}

// Null when the table has no row for the gun at this aptitude; both callers allow for that.
const Static_GunTechnology_t* Technology(std::string_view gunID, int aptitude) {
    return GunTechnology->GetGunTechnologyData(gunID, GameFunction::GetGunAptitudeScoreID(gunID, aptitude));
}

// The level is that of the gun's place, while the aptitude belongs to the gun. One that the player
// doesn't own counts with aptitude 1, and without a technology row the last factor is 1.
float GunPower(std::string_view gunID, int level) {
    auto* type = StaticDataInterface::GunType->GetGunTypeData(gunID);
    auto* step = GunUpLevel->GetGunData(level);
    if (!type || !step) return 0;
    auto* owned = UserModel::Instance().mMyGunInfos.Find(gunID);
    int aptitude = owned ? owned->gunAptitude : 1;
    auto* technology = Technology(gunID, aptitude);
    return step->Attribute * type->AttributeRatio * float(aptitude) * (technology ? technology->AttributeRatio : 1);
}

// Each quality is worth a fixed multiple of the one below it.
float HeroSkillPower(const HeroBaseInfo& hero) {
    auto* row = Hero->GetData(hero.heroID);
    auto* step = HeroUpLevel->GetData(hero.level);
    if (!row || !step) return 0;
    // At quality 104 the exponent is 0 and the factor 1; quality 102 takes the ratio squared.
    return step->SkillHarmUp * std::pow(Configs->GetFloatDataById("HeroSkillPowerRatio"), float(104 - row->Quality));
}

// What a worn part is like at the level that the player has raised it to.
const Static_ShipPart_t* WornPart(ShipPartType place) {
    // Null when nothing is worn there, when the worn ID isn't among the player's parts, or when
    // the table has no row for this level.
    auto& player = UserModel::Instance();
    auto* worn = player.mNewWearShipPartInfos.Find(place);
    auto* part = worn ? player.mNewShipPartInfos.Find(worn->partID) : nullptr;
    return part ? ShipPart->GetShipPartData(part->shipParID, part->qualityLevel) : nullptr;
}

}  // namespace

namespace GameFunction {

float GetShipFightPower(int gunSlotIndex, std::string_view gunID) {
    auto& player = UserModel::Instance();
    auto& session = RunningManager::Instance();
    float guns = 0, heroes = 0;
    // The tried gun takes over the level of its place, so that only the gun itself makes the
    // difference.
    for (auto& [place, gun] : player.mGunSlotInfos)
        guns += GunPower(place == gunSlotIndex ? gunID : gun.gunID, gun.gunLevel);
    if (auto* deck = player.mShipBuildInfos.Find(ShipBuildType::Deck))
        for (int64_t uid : deck->heroUIDs)
            if (auto* hero = player.mMyHeroInfos.Find(uid)) heroes += HeroSkillPower(*hero);

    // Nobody avoids every hit, whatever the upgrades add up to.
    float hit = std::max(1 - session.GetShipAttribute(AttributeType::AvoidInjury), 0.01f);
    // The hull counts by the damage it withstands: 1000 points with AvoidInjury 0.5 count as 2000.
    // From 0.99 on the divisor stays at 0.01, so it can't reach zero or turn negative.
    return session.GetShipAttribute(AttributeType::MaxHp) / hit +
           guns * Configs->GetFloatDataById("GunPowerRatio") *
               (1 + session.GetShipAttribute(AttributeType::GunDamage)) +
           Configs->GetFloatDataById("HeroPowerRatio") * heroes *
               (1 + session.GetShipAttribute(AttributeType::SkillDamage));
}

float GetGunAttack(std::string_view gunID, int level, int gunAptitude, bool isBaseValue) {
    auto* type = StaticDataInterface::GunType->GetGunTypeData(gunID);
    auto* step = GunUpLevel->GetGunData(level);
    if (!type || (level > 0 && !step)) return 0;
    // Up to level 0 no BaseHurt is read: 1 takes its place, and step may be null.
    float attack = (level > 0 ? step->BaseHurt : 1) * type->HurtRation * float(gunAptitude);
    return isBaseValue ? attack : attack * (1 + RunningManager::Instance().GetShipAttribute(AttributeType::GunDamage));
}

float GetShownGunAttack(std::string_view gunID, int level, int gunAptitude) {
    AttributeMap attributes = GetGunAttributeByFleetDevelopShip(gunID);
    // This sets AttackBase outright, so it has to follow the research, which fills the whole map.
    attributes[AttributeType::AttackBase] = GetGunAttack(gunID, level, gunAptitude, true);
    return GetAttributeMaxValue(AttributeType::Attack, attributes);
}

AttributeMap GetGunTechnologyAttribute(std::string_view gunID) {
    AttributeMap attributes;
    auto* owned = UserModel::Instance().mMyGunInfos.Find(gunID);
    // A gun that the player doesn't own has no aptitude to look up and gains nothing.
    auto* technology = owned ? Technology(gunID, owned->gunAptitude) : nullptr;
    if (technology) Add(attributes, technology->AttributeTypes, technology->AttributeValues);
    return attributes;
}

// Goes through the heroes of every cabin, not only of the deck. A Skill2 counts when its Career is
// the Job of the cabin at its present level, and GunType -1 suits all guns. Equal skills of
// several heroes add up.
AttributeMap GetGunAttributeByHeroSkill(std::string_view gunID) {
    AttributeMap attributes;
    auto* gun = StaticDataInterface::GunType->GetGunTypeData(gunID);
    if (!gun) return attributes;
    auto& player = UserModel::Instance();
    for (auto& [type, cabin] : player.mShipBuildInfos) {
        auto* build = ShipBuild->GetShipBuildData(type, cabin.buildLevel);
        if (!build) continue;
        for (int64_t uid : cabin.heroUIDs) {
            auto* owned = player.mMyHeroInfos.Find(uid);
            auto* hero = owned ? Hero->GetData(owned->heroID) : nullptr;
            auto* skill = hero ? Skill->GetSkillByID(hero->Skill2) : nullptr;
            if (skill && skill->Career == build->Job && (skill->GunType == -1 || skill->GunType == gun->GunType))
                Add(attributes, skill->AttributeType, skill->AttributeValue);
        }
    }
    return attributes;
}

// Sums the research of all fleet slots. As with skills, GunType -1 stands for all guns, and a
// technology without a row at its level adds nothing.
AttributeMap GetGunAttributeByFleetDevelopShip(std::string_view gunID) {
    AttributeMap attributes;
    auto* gun = StaticDataInterface::GunType->GetGunTypeData(gunID);
    if (!gun) return attributes;
    for (auto& [slotID, slot] : UserModel::Instance().mFleetSlotInfos)
        for (auto& [id, technology] : slot.technologyInfos) {
            auto* row = FleetTech->GetFleetTech(id, technology.technologyLevel);
            if (row && (row->GunType == -1 || row->GunType == gun->GunType))
                Add(attributes, row->AttributeType, row->AttributeValue);
        }
    return attributes;
}

// The suit counts at the level of its weakest part, and that level must be listed exactly. With
// parts at 3, 5 and 4 and the columns "1;3;5" and "10;20;30", the level is 3, step is 1 and the
// value 20.
std::optional<ShipSuitData> GetShipPartSuitData() {
    auto *head = WornPart(ShipPartType::ShipHead), *body = WornPart(ShipPartType::ShipBody),
         *tail = WornPart(ShipPartType::ShipTail);
    if (!head || !body || !tail || body->SuitId != head->SuitId || tail->SuitId != head->SuitId) return std::nullopt;
    auto* suit = ShipPartSuit->ShipPartSuitData(head->SuitId);
    if (!suit) return std::nullopt;

    int level = std::min({head->QualityLevel, body->QualityLevel, tail->QualityLevel});
    auto levels = Utils::ParseIntStrings(suit->QualityLevel, ';');
    auto values = Utils::ParseFloatStrings(suit->AttributeValue, ';');
    // A level that isn't found puts step at the length of levels, which the next check turns away.
    size_t step = std::ranges::find(levels, level) - levels.begin();
    if (step >= std::min(levels.size(), values.size())) return std::nullopt;
    return ShipSuitData{
        suit->SuitID, level, {{AttributeType(Utils::IntParseByString(suit->AttributeType)), values[step]}}};
}

// Counts all parts that the player owns, worn or not.
int GetShipPartAllLevel() {
    int sum = 0;
    for (auto& [id, part] : UserModel::Instance().mNewShipPartInfos) sum += part.qualityLevel;
    return sum;
}

}  // namespace GameFunction
