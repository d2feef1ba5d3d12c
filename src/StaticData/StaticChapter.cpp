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
        if (event == 0) continue;
        drawn.push_back(event);
        except.push_back(event);
    }
    return drawn;
}

int StaticChapter::GetGunTechnologyQuality(int chapter) const {
    auto* row = GetChapter(chapter);
    return row ? row->GunTechnologyQuality : int(QualityType::Q107);
}
