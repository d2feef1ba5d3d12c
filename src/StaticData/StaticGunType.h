#pragma once
// The guns. Qualities count down: 100 is the best, 107 the lowest. New players start with the gun of the first row.

#include "Table.h"

struct Static_GunType_t {
    std::string ID;
    int Quality = 0, UnlcokLevel = 0;
    std::string Name;
    int GunType = 0;  // the enumeration of that name
    int GunKind = 0;  // 1: a foundry draws it only as its ExclusiveGunId
    std::string Res, Icon, SkillMod;
    std::string Ai;            // BattleTurretObjectData::mAiType
    std::string BaseAptitude;  // lowest;highest of a new gun
    int MaxAptitude = 0;
    std::string AptitudeGroupUp;        // lowest;highest that the same gun adds when it comes again
    std::string ChangeAptitudeGroupUp;  // and when it comes by a new draw for an advertisement
    int StartBulletCount = 0, MaxBulletCount = 0;
    float Energy = 0;      // powder for a shell
    float HurtRation = 0;  // damage for each point of aptitude, times GunUpLevel.BaseHurt
    float CoolCD = 0;      // seconds between two shots
    std::string Feature;   // "Rate" on its card, from 0, the fastest, to 6: has to be changed along with CoolCD
    float CritRatio = 0;
    float CritMultiply = 0;  // a critical hit does 1.5 + this times the damage
    int AttackAngle = 0, AttackDis = 0;
    float AttributeRatio = 0;  // fight power for each point of aptitude, times GunUpLevel.Attribute
    // Only for its card, which tells the first that isn't 0: shots, blast area (1 is 100 %), bounces.
    int BulletCreateNumTest = 0;
    float BulletShapeTest = 0;
    int BulletContagionNumTest = 0;
    std::string Describes, Remarks;
    FIELDS(ID, Quality, UnlcokLevel, Name, GunType, GunKind, Res, Icon, SkillMod, Ai, BaseAptitude, MaxAptitude,
           AptitudeGroupUp, ChangeAptitudeGroupUp, StartBulletCount, MaxBulletCount, Energy, HurtRation, CoolCD,
           Feature, CritRatio, CritMultiply, AttackAngle, AttackDis, AttributeRatio, BulletCreateNumTest,
           BulletShapeTest, BulletContagionNumTest, Describes, Remarks)
};

class StaticGunType : public KeyedTable<"GunType", &Static_GunType_t::ID> {
  public:
    const Static_GunType_t* GetGunTypeData(std::string_view gunID) const { return Find(gunID); }
    const Static_GunType_t* GetStartGunTypeData() const { return FirstRow(); }
    const std::vector<const Static_GunType_t*>& GetAllGunTypeDatas() const { return mRows; }
    std::vector<const Static_GunType_t*> GetGunDatasByQuality(int quality) const;
    std::vector<const Static_GunType_t*> GetAllGunsByQuality(int quality) const {
        return GetGunDatasByQuality(quality);
    }
    // Their ids. A kind of -1 stands for all.
    std::vector<std::string> GetGunDatasByQuality(int quality, const std::vector<std::string>& ignoreGunIds,
                                                  int gunKind) const;
    std::vector<int> GetAllGunQualitys() const { return Distinct(mRows, &Row::Quality); }
    int GetMaxQuality() const;  // the best there is
    std::vector<const Static_GunType_t*> GetUnlockedTypeGun(int mGunLV) const;
};

namespace StaticDataInterface {
inline constexpr Holder<StaticGunType> GunType;
}
