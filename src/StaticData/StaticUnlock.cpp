/*
 * Opens a feature by level only: an unknown key or another type is not open.
 */
#include "StaticUnlock.h"

#include "core/Utils/Parse.h"

bool StaticUnlock::IsUnlcokKey(std::string_view unlockKey, int chapter) const {
    auto* row = Find(unlockKey);
    return row && row->Type == int(UnlockFunticonType::Level) && Utils::IntParseByString(row->Parameter) < chapter;
}
