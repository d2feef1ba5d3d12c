/*
 * Answers questions about guns by setting rows of the gun tables against the player's records in
 * UserModel: mMyGunInfos for owned guns and their aptitude, mGunSlotInfos for the places where
 * guns stand. Aptitude links much of it: as a share of the row's maximum it picks a grade, and the
 * grade helps to pick how many places a gun may take. Those records are only read; a drawn gun is
 * handed back as a new GunBaseInfo.
 */
#include "rules/Guns.h"

#include "StaticData/StaticGunAptitudeScore.h"
#include "StaticData/StaticGunCardPool.h"
#include "StaticData/StaticGunTechnology.h"
#include "StaticData/StaticGunType.h"
#include "StaticData/StaticTranslationText.h"
#include "core/Utils/Parse.h"
#include "model/UserModel.h"
#include "rules/Numbers.h"
#include "rules/Power.h"

namespace {

const Static_GunType_t* GunRow(std::string_view gunID) { return StaticDataInterface::GunType->GetGunTypeData(gunID); }

// "lowest;highest", both possible.
int Draw(std::string_view range) {
    auto ends = Utils::ParseIntStrings(range, ';');
    // The + 1 is there because RandomRange leaves its upper bound out: "3;5" asks for (3, 6) and
    // gives 3, 4 or 5. Fewer than two numbers give 0.
    return ends.size() < 2 ? 0 : RandomHelper::RandomRange(ends[0], ends[1] + 1);
}

}  // namespace

namespace GameFunction {

float GetGunAptitudeScore(std::string_view gunTypeId, int gunAptitude) {
    auto* row = GunRow(gunTypeId);
    return row && row->MaxAptitude != 0 ? float(gunAptitude) / float(row->MaxAptitude) : 0;
}

int GetGunAptitudeScoreID(std::string_view gunTypeId, int gunAptitude) {
    auto* grade =
        StaticDataInterface::GunAptitudeScore->GetGunAptitudeScore(GetGunAptitudeScore(gunTypeId, gunAptitude));
    return grade ? grade->ID : -1;
}

int GetGunAptitudeScoreID(const GunBaseInfo& gun) { return GetGunAptitudeScoreID(gun.gunId, gun.gunAptitude); }

int GetMyGunAptitudeScoreID(std::string_view gunTypeId) {
    auto* owned = UserModel::Instance().mMyGunInfos.Find(gunTypeId);
    return owned ? owned->gunAptitude : -1;
}

std::optional<GunBaseInfo> GetGunBaseInfoByGunId(std::string_view gunID, bool isRefresh, bool isMaxAptitudeValue) {
    auto* row = GunRow(gunID);
    if (!row) return std::nullopt;
    auto* owned = UserModel::Instance().mMyGunInfos.Find(gunID);
    // A new gun starts with a draw from BaseAptitude. An owned one keeps what it had and gains a
    // draw, capped at the maximum: 95 plus 10 with a maximum of 100 gives 100. isRefresh only
    // matters for owned guns.
    int aptitude = !owned ? Draw(row->BaseAptitude)
                          : std::min(row->MaxAptitude, owned->gunAptitude + Draw(isRefresh ? row->ChangeAptitudeGroupUp
                                                                                           : row->AptitudeGroupUp));
    return GunBaseInfo{row->ID, isMaxAptitudeValue ? row->MaxAptitude : aptitude};
}

std::vector<const Static_GunType_t*> GetGunsToForge(int roomID) {
    auto* room = StaticDataInterface::GunCardPool->GetGunCardData(roomID);
    if (!room) return {};
    auto own = Utils::ParseStrings(room->ExclusiveGunId, ';');
    return StaticDataInterface::GunType->Where([&](auto& gun) {
        // Kind 0 goes by quality, and MaxQuality is the lower number: 2 and 4 let in 2, 3 and 4.
        // Other kinds must be listed in the room's ExclusiveGunId.
        bool isMadeHere = gun.GunKind == 0 ? room->MaxQuality <= gun.Quality && gun.Quality <= room->MinQuality
                                           : std::ranges::count(own, gun.ID) > 0;
        // Guns not owned count as -1 here and so stay in; those already at their maximum drop out.
        return isMadeHere && GetMyGunAptitudeScoreID(gun.ID) < gun.MaxAptitude;
    });
}

bool JudgeGunIsNew(std::string_view gunTypeID) { return !UserModel::Instance().mMyGunInfos.contains(gunTypeID); }

bool IsGunOnWar(std::string_view gunID) {
    return std::ranges::any_of(UserModel::Instance().mGunSlotInfos,
                               [&](auto& place) { return place.second.gunID == gunID; });
}

int GetGunMountLimit(std::string_view gunID) {
    // Lifts the -1 of a gun not owned to 1, so that it is graded as one of the lowest aptitude.
    int aptitude = std::max(GetMyGunAptitudeScoreID(gunID), 1);
    return StaticDataInterface::GunTechnology->GetGunTechnologyData(gunID, GetGunAptitudeScoreID(gunID, aptitude),
                                                                    int(AttributeType::TurretCanUseNum));
}

int GetGunFreeMounts(std::string_view gunID) {
    return GetGunMountLimit(gunID) - int(std::ranges::count_if(UserModel::Instance().mGunSlotInfos, [&](auto& place) {
               return place.second.gunID == gunID;
           }));
}

// Ownership has to be asked separately, since GetGunMountLimit can give places even to a gun the
// player lacks.
bool IsGunCanOnWar(std::string_view gunID) { return !JudgeGunIsNew(gunID) && GetGunFreeMounts(gunID) > 0; }

int GetMaxGunInfoLv() {
    int highest = 0;
    for (auto& [place, gun] : UserModel::Instance().mGunSlotInfos) highest = std::max(highest, gun.gunLevel);
    return highest;
}

std::string GetGunTypeName(::GunType gunType) {
    switch (gunType) {
        case ::GunType::KineticEnergy:
            return Translated("动能型");
        case ::GunType::Elemental:
            return Translated("元素型");
        case ::GunType::Explosive:
            return Translated("爆炸型");
        case ::GunType::Auxiliary:
            return Translated("辅助型");
        default:
            return "";
    }
}

OrderedMap<std::string, GunShowSpecailAttribute> GetGunSpecailAttrName(std::string_view gunID) {
    auto* row = GunRow(gunID);
    if (!row) return {};
    AttributeMap bonus = GetGunTechnologyAttribute(gunID);
    // Types found in both sources are added up before GetAttributeMaxValue combines their parts.
    for (auto& [type, value] : GetGunAttributeByHeroSkill(gunID)) bonus[type] += value;

    auto line = [](const char* name, int value, const char* unit = "") {
        return OrderedMap<std::string, GunShowSpecailAttribute>{
            {name, {name, std::to_string(value) + unit, float(value)}}};
    };
    auto count = [&](int own, AttributeType more) { return own + ToInt(GetAttributeMaxValue(more, bonus)); };
    // At most one line comes back: the first of the three columns that is not 0 wins.
    if (row->BulletCreateNumTest != 0)
        return line("子弹数量:", count(row->BulletCreateNumTest, AttributeType::BulletCreateNumAddition));
    if (row->BulletShapeTest != 0) {
        // The bonus multiplies here instead of adding: 2 times 1.5 shows 300%. Without any bonus
        // the product is 0, which is shown as the plain 100%.
        float size = row->BulletShapeTest * GetAttributeMaxValue(AttributeType::BulletShapeAddition, bonus);
        return line("伤害范围:", size <= 0 ? 100 : ToInt(size * 100), "%");
    }
    if (row->BulletContagionNumTest != 0)
        return line("弹射次数:", count(row->BulletContagionNumTest, AttributeType::BulletContagionNumAddition));
    return {};
}

}  // namespace GameFunction
