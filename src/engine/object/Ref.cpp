/*
 * Hands each referenced object a slot whose generation tells old references from current ones.
 */
#include "Ref.h"

#include <deque>

namespace engine {
namespace {
// A deque doesn't move its elements when it grows at the end, so slot pointers held by references
// stay valid.
std::deque<LifeSlot> gSlots;
LifeSlot* gFree = nullptr;
}  // namespace

NullReference::NullReference(const std::type_info& type)
    : logic_error(std::string("the target of a reference is gone or was never set: ") + type.name()) {}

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
    // A reference made at generation 1 now finds 2, and stays false when another object takes the
    // slot.
    ++mLife->generation;
    mLife->nextFree = gFree;
    gFree = mLife;
    mLife = nullptr;
}

}  // namespace engine
