#include "StaticChapter.h"

#include "QualityType.h"
#include "StaticSailEventGroup.h"
#include "core/Utils/Parse.h"

std::vector<int> StaticChapter::GetRandomSailEventType(int chapterID) const {
    std::vector<int> drawn;
    auto* chapter = GetChapter(chapterID);
    if (!chapter) return drawn;
    for (int groupID : Utils::ParseIntStrings(chapter->SailEventGroupID, ';')) {
        auto* group = StaticDataInterface::SailEventGroup->GetEventGroupData(groupID);
        if (!group) continue;
        auto types = Utils::ParseIntStrings(group->SailEventType, ';');
        auto weights = Utils::ParseIntStrings(group->SailEventTypeWeight, ';');
        if (types.size() != weights.size()) continue;
        for (int taken : drawn) {
            auto found = std::ranges::find(types, taken);
            if (found == types.end()) continue;
            weights.erase(weights.begin() + (found - types.begin()));
            types.erase(found);
        }
        if (!types.empty()) drawn.push_back(RandomHelper::RandomItemByWeights(types, weights));
    }
    return drawn;
}

int StaticChapter::GetGunTechnologyQuality(int chapter) const {
    auto* row = GetChapter(chapter);
    return row ? row->GunTechnologyQuality : int(QualityType::Q107);
}
