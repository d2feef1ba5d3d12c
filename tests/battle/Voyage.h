#pragma once
// One player's way through the story, with some luck: when the ship was ready for which fight, trial or challenge, and
// when it would have come too early.

#include <map>

#include "TempFolder.h"

// His record at some minute.
struct Eve {
    int minute = 0;  // of play
    float power = 0;
    int64_t time = 0;
    std::string folder;
};

// A fight of the story, by its row of Level.
inline bool IsStory(int level) { return level / 100000 == 1; }

struct Voyage {
    explicit Voyage(int luck);

    std::map<int, Eve> ready, early;
    TempFolder saves;
};
