#pragma once
// Who works where: the places for sailors on deck and in the cabins, and what a press on "post" and "relieve" does.

#include "Prelude.h"
#include "StaticData/ShipBuildType.h"

namespace engine {
class Text;
}

namespace CrewDuty {

// The places that the ship, or the cabin at its level, has; and those it can have one day.
int Seats(ShipBuildType place);
int MostSeats(ShipBuildType place);

// What the sailor works as, wherever that is. The frame around the name shows only of those who have a post.
void ShowJob(int64_t uid, Text& name);

struct Post {
    ShipBuildType place = ShipBuildType::Deck;
    int fleetSlot = 0;  // at the head of that fleet ship, in place of whoever leads it
};
// Calls back once it is done. Otherwise players learn why not.
void PutOn(Post post, int64_t uid, const Action<>& done);
void TakeOff(int64_t uid, const Action<>& done);
// From one post to another.
void Change(Post post, int64_t uid, const Action<>& done);

}  // namespace CrewDuty
