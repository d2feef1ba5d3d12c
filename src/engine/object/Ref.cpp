#include "Ref.h"

#include <deque>

namespace engine {
namespace {
std::deque<LifeSlot> gSlots;
LifeSlot* gFree = nullptr;
}  // namespace

LifeSlot* Mortal::Life() const {
    if (mLife) return mLife;
    if (gFree) {
        mLife = gFree;
        gFree = gFree->nextFree;
    } else {
        mLife = &gSlots.emplace_back();
    }
    return mLife;
}

void Mortal::Die() {
    if (!mLife) return;
    ++mLife->generation;
    mLife->nextFree = gFree;
    gFree = mLife;
    mLife = nullptr;
}

}  // namespace engine
