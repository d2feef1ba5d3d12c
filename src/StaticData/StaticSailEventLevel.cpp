/*
 * Turns a chapter and a battle type into a random entry of that chapter's common or elite list.
 */
#include "StaticSailEventLevel.h"

#include "SailRouteEventType.h"
#include "StaticChapter.h"
#include "core/Utils/Parse.h"

int StaticSailEventLevel::GetBattleLevel(int chapterID, int battleType) const {
    auto* chapter = StaticDataInterface::Chapter->GetChapter(chapterID);
    // An unknown chapter ends up as null here too, so one check covers both failures.
    auto* levels = chapter ? Find(chapter->Id) : nullptr;
    if (!levels) return 0;
    bool common = SailRouteEventType(battleType) == SailRouteEventType::Battle;
    return Utils::GetRandomIntByString(common ? levels->BattleLevelID : levels->EliteBattleLevelID, ';');
}
