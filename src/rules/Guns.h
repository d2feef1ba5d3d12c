#pragma once
// What the gun screens ask: how good a gun is, whether the player has it, what makes it special.

#include <optional>

#include "model/GunInfo.h"

// A line about what sets a gun apart from others.
struct GunShowSpecailAttribute {
    std::string showName, showValue;  // "伤害范围:", "300%"
    float attributeValue = 0;
};

struct Static_GunType_t;

enum class GunType { None, KineticEnergy, Elemental, Explosive, Auxiliary };

namespace GameFunction {

// How much of the highest aptitude it has, and the grade for that: a row of GunAptitudeScore, -1 without one.
float GetGunAptitudeScore(std::string_view gunTypeId, int gunAptitude);
int GetGunAptitudeScoreID(std::string_view gunTypeId, int gunAptitude);
int GetGunAptitudeScoreID(const GunBaseInfo& gun);
// The aptitude itself of the player's own; -1 if they have none.
int GetMyGunAptitudeScoreID(std::string_view gunTypeId);
// The gun as a draw hands it out: an owned one comes better than it was. Nothing for an unknown gun.
std::optional<GunBaseInfo> GetGunBaseInfoByGunId(std::string_view gunID, bool isRefresh, bool isMaxAptitudeValue);

// Those that the foundry can still bring the player, or make better.
std::vector<const Static_GunType_t*> GetGunsToForge(int roomID);

bool JudgeGunIsNew(std::string_view gunTypeID);
bool IsGunOnWar(std::string_view gunID);
// On how many places at once it may stand, and on how many more than now.
int GetGunMountLimit(std::string_view gunID);
int GetGunFreeMounts(std::string_view gunID);
bool IsGunCanOnWar(std::string_view gunID);  // the player has it, and there is such a place
int GetMaxGunInfoLv();

std::string GetGunTypeName(::GunType gunType);
OrderedMap<std::string, GunShowSpecailAttribute> GetGunSpecailAttrName(std::string_view gunID);  // by label

}  // namespace GameFunction
