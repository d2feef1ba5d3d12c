#pragma once
// The guns. Qualities count down: 100 is the best, 107 the lowest. New players start with the gun of the first row.

#include "Table.h"

struct Static_GunType_t {
    std::string ID;
    int Quality = 0, UnlcokLevel = 0;
    std::string Name;
    int GunType = 0, GunKind = 0;
    std::string Res, Icon, SkillMod, Ai, BaseAptitude;
    int MaxAptitude = 0;
    std::string AptitudeGroupUp, ChangeAptitudeGroupUp;
    int StartBulletCount = 0, MaxBulletCount = 0;
    float Energy = 0, HurtRation = 0, CoolCD = 0;
    std::string Feature;
    float CritRatio = 0, CritMultiply = 0;
    int AttackAngle = 0, AttackDis = 0;
    float AttributeRatio = 0;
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
