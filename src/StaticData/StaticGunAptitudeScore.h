#pragma once
// The grades of guns, by how much of its highest aptitude a gun has.

#include "Table.h"

struct Static_GunAptitudeScore_t {
    int ID = 0;
    std::string Icon;
    float Stage = 0;
    std::string Name, Remark;
    FIELDS(ID, Icon, Stage, Name, Remark)
};

class StaticGunAptitudeScore : public KeyedTable<"GunAptitudeScore", &Static_GunAptitudeScore_t::ID> {
  public:
    const Static_GunAptitudeScore_t* GetGunAptitudeScoreData(int scoreID) const { return Find(scoreID); }
    // The two ends of the aptitude bar.
    float GetNormalStage() const { return FirstRow() ? FirstRow()->Stage : 0; }
    float GetLastStage() const { return LastRow() ? LastRow()->Stage : 0; }
    // The lowest grade when the ratio reaches none.
    const Static_GunAptitudeScore_t* GetGunAptitudeScore(float stage) const {
        auto* grade = LastWhere([&](auto& row) { return row.Stage <= stage; });
        return grade ? grade : FirstRow();
    }
};

namespace StaticDataInterface {
inline constexpr Holder<StaticGunAptitudeScore> GunAptitudeScore;
}
