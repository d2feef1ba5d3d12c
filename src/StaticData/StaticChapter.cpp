/*
 * Works out what takes more than a lookup in the chapter table: the events to offer, a fight's
 * number on the chart and the gun quality that is open.
 */
#include "StaticChapter.h"

#include "QualityType.h"
#include "StaticSailEventGroup.h"
#include "core/Utils/Parse.h"

std::vector<int> StaticChapter::GetRandomSailEventType(int chapterID, std::vector<int> except) const {
    std::vector<int> drawn;
    auto* chapter = GetChapter(chapterID);
    if (!chapter) return drawn;
    for (int groupID : Utils::ParseIntStrings(chapter->SailEventGroupID, ';')) {
        auto* group = StaticDataInterface::SailEventGroup->GetEventGroupData(groupID);
        int event = group ? StaticDataInterface::SailEventGroup->DrawEvent(*group, except) : 0;
        // A missing group or an empty draw leaves no gap, so there can be fewer events than
        // groups.
        if (event == 0) continue;
        drawn.push_back(event);
        // Keeps later groups from drawing it again; the list is the function's own copy.
        except.push_back(event);
    }
    return drawn;
}

std::string StaticChapter::GetLevelNumber(int levelID) const {
    for (auto* chapter : GetAllChapter()) {
        auto levels = Utils::ParseIntStrings(chapter->BattleLevelID, ';');
        auto level = std::ranges::find(levels, levelID);
        // Positions count from 1: fight 12 in "11;12" of chapter 2 is "2-2".
        if (level != levels.end()) return fmt::format("{}-{}", chapter->Id, level - levels.begin() + 1);
    }
    return "";
}

int StaticChapter::GetGunTechnologyQuality(int chapter) const {
    auto* row = GetChapter(chapter);
    return row ? row->GunTechnologyQuality : int(QualityType::Q107);
}
