/*
 * Lays out one deck around its centre and passes refreshes, clock ticks and lamp light on to its
 * rooms. Neighbouring rooms of one type form a cabin, which shares a single crew object.
 */
#include "CabinBuildLineItem.h"

#include "StaticData/StaticShipBuild.h"
#include "engine/controls/Panel.h"
#include "engine/object/Register.h"

COMPONENT(CabinBuildLineItem)

void CabinBuildLineItem::Init(const std::vector<CabinBuildCommonMsg>& rooms) {
    constexpr float width = 240;
    // Four rooms span 960, so left is -480 and their centres lie at -360, -120, 120 and 360.
    float left = -width * float(rooms.size()) / 2;
    auto place = [](Object* object, float x) { object->SetPosition({x, object->Position().y}); };
    for (size_t first = 0, next; first < rooms.size(); first = next) {
        auto type = rooms[first].shipBuildType;
        // Ends one past the cabin's last room; it takes in at least one room, so the outer loop
        // always moves on.
        for (next = first; next < rooms.size() && rooms[next].shipBuildType == type; ++next) {
            auto* room = Instantiate(mRoomPrefab, mRoomsTran.get())->Get<CabinBuildItem>();
            float x = left + width * (float(next) + 0.5f);
            place(room->object, x);
            // Moved out of its room so that the crew can stand between the two; its x must be set
            // again under the new parent.
            room->FrontTran()->SetParent(mFrontTran.get());
            place(room->FrontTran(), x);
            room->Init(rooms[next]);
            mCabinBuildItems.push_back(room);
        }
        auto* crew = Instantiate(mCrewPrefab, mCrewTran.get())->Get<CabinCrew>();
        // Rooms 1 and 2 of four give -480 + 240 * 3 / 2 for a lone room 1, and for both together
        // -480 + 240 * (1 + 3) / 2 = 0, the middle of the pair.
        place(crew->object, left + width * float(first + next) / 2);
        int seats = StaticDataInterface::ShipBuild->GetMaxOnWarHeroCount(type);
        crew->Init(type, mHasOneSeatSign ? std::min(seats, 1) : seats, width * float(next - first), mFrontTran.get());
        mCrews.push_back(crew);
        // No pillar follows the last cabin.
        if (next < rooms.size()) place(Instantiate(mZhuZiPrefab, mFrontTran.get()), left + width * float(next));
    }
}

void CabinBuildLineItem::RefreshState() {
    for (auto& room : mCabinBuildItems) room->RefreshState();
    for (auto& crew : mCrews) crew->RefreshState();
}

void CabinBuildLineItem::ShowTime() {
    for (auto& room : mCabinBuildItems) room->ShowTime();
}

void CabinBuildLineItem::PlayLightAnim(ShipBuildType cabin) {
    for (auto& room : mCabinBuildItems)
        if (cabin == ShipBuildType::None || room->Room().shipBuildType == cabin) room->PlayAnim();
}

CabinBuildItem* CabinBuildLineItem::Find(const CabinBuildCommonMsg& room) const {
    // Type and slot must both fit; null lets the caller go on to the next deck.
    auto found = std::ranges::find(mCabinBuildItems, room, [](auto& item) { return item->Room(); });
    return found == mCabinBuildItems.end() ? nullptr : found->get();
}
