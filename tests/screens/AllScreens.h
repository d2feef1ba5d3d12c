#pragma once
// The dialogs of the game, each with what it shows, and players to see them.

#include <optional>
#include <vector>

#include "StaticData/SailRouteEventType.h"

struct Screen {
    const char* dialog;
    Parameters parameters;
    std::optional<SailRouteEventType> place;  // where the ship has to lie
    std::vector<const char*> taps = {};       // that lead on, if this player can make them
    float seconds = 2;                        // until all of it is there
};
// All that the player of the moment can come to.
std::vector<Screen> AllScreens();

// Shortly before the end of the story, with nothing at hand or with everything there is.
void OwnNothing();
void OwnEverything();
