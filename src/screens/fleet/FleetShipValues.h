#pragma once
// What a ship of the fleet achieves at her level, and at the next one.

#include "FleetPart.h"
#include "StaticData/StaticFleetBuild.h"

namespace engine {
class Text;
}

// The same for all ships of a kind.
struct FleetKindLook {
    const char* captions[2];  // of the values, "" without a second
    const char* crewCaption;  // of what a sailor makes better
    const char* picture;      // of the work; "": the sea map is there instead
};
// Null for ships that nobody leads.
const FleetKindLook* GetFleetKindLook(const Static_FleetBuild_t& row);

class FleetShipValues : public FleetPart {
  public:
    FIELDS(mTextAddTitles, mTextAddValues, mTextNextValues, mTextOverseer)
    OPTIONAL(mTextOverseer)

  private:
    void Init() override;
    void Refresh() override;

    // A line for each value; a line without one is hidden, as is what surrounds a next value without one.
    std::vector<Ref<Text>> mTextAddTitles, mTextAddValues, mTextNextValues;
    Ref<Text> mTextOverseer;  // what overseers add to a work ship
    float mOverseer = -1;     // asked once
};
