#pragma once
// The lessons for new players: groups of steps.

#include "Table.h"

struct Static_Guide_t {
    std::string GuideID;
    int ID = 0;     // of the group
    int Index = 0;  // of the step in its group
    bool IsBegin = false;
    int ReleaseOperation = 0;  // afterwards the player 1: can do nothing else, 2: is free again
    std::string Remark, Tip;
    int RequireStage = 0;
    std::string OpenMod;
    int RequireGuideGroupID = 0;
    int SkipGuideGroupID = 0;  // this group counts as finished too
    int SkipStageID = 0, RequireLevel = 0;
    FIELDS(GuideID, ID, Index, IsBegin, ReleaseOperation, Remark, Tip, RequireStage, OpenMod, RequireGuideGroupID,
           SkipGuideGroupID, SkipStageID, RequireLevel)
};

class StaticGuide : public KeyedTable<"Guide", &Static_Guide_t::GuideID> {
  public:
    const Row* GetGuideData(std::string_view guideID) const { return Find(guideID); }
    const Row* GetGuideData(int guideID, int guideIndex) const {
        return FirstWhere([&](auto& row) { return row.ID == guideID && row.Index == guideIndex; });
    }
    std::vector<const Row*> GetGuideGroup(int guideID) const {
        return Where([&](auto& row) { return row.ID == guideID; });
    }
    // Whether no step comes after this one.
    bool IsFinishGuide(int guideID, int guideIndex) const {
        return !FirstWhere([&](auto& row) { return row.ID == guideID && row.Index > guideIndex; });
    }
    // The lowest group, 999 when there is none below it. Nobody can finish a group that has no steps: ask for them.
    int GetStartGuideGroupID() const;
};

namespace StaticDataInterface {
inline constexpr Holder<StaticGuide> Guide;
}
