/*
 * Keeps a cabin's walking sailors and its seat marks in step with the crew list from GameFunction.
 * Init makes one mark for each seat and ends in RefreshState, which can then be called again after
 * a crew change. Marks are only initialised anew there, while sailors are matched by uid, so those
 * who stay keep their place and walk. Init appends marks, so a second call would add a second set.
 */
#include "CabinCrew.h"

#include "engine/object/Object.h"
#include "engine/object/Register.h"
#include "rules/Heroes.h"

COMPONENT(CabinCrew)

void CabinCrew::Init(ShipBuildType shipBuildType, int seats, float width, Object* signs) {
    mShipBuildType = shipBuildType;
    mWidth = width;
    mSeats = seats;
    for (int seat = 0; seat < mSeats; ++seat) {
        auto* sign = Instantiate(mSignPrefabObj, signs);
        mHeroSignItems.push_back(sign->Get<HeroSignItem>());
        Vec3 place = sign->Position();
        sign->SetPosition({object->Position().x + SeatX(seat, mSeats), place.y});
    }
    RefreshState();
}

// Centre of a seat's equal share of the width, measured from the middle: with 2 seats and a width
// of 400, seat 0 gives -100 and seat 1 gives 100.
float CabinCrew::SeatX(int seat, int seats) const { return ((float(seat) + 0.5f) / float(seats) - 0.5f) * mWidth; }

void CabinCrew::RefreshState() {
    constexpr float wall = 40;
    for (int seat = 0; seat < int(mHeroSignItems.size()); ++seat) mHeroSignItems[seat]->Init(mShipBuildType, seat + 1);

    auto crew = GameFunction::GetShipBuildOnWarHeroUIDs(mShipBuildType);
    // The object is destroyed before its entry leaves the list, while the reference is still at
    // hand.
    std::erase_if(mCabinHeroItems, [&](auto& sailor) {
        bool isGone = std::ranges::count(crew, sailor->HeroUid()) == 0;
        if (isGone) Destroy(sailor->object);
        return isGone;
    });
    for (int seat = 0; seat < int(crew.size()); ++seat) {
        if (std::ranges::any_of(mCabinHeroItems, [&](auto& sailor) { return sailor->HeroUid() == crew[seat]; }))
            continue;
        auto* sailor = Instantiate(mHeroPrefabObj, object)->Get<CabinHeroItem>();
        // A crew larger than mSeats is spread over its own number, so that nobody starts outside
        // the width.
        sailor->object->SetPosition({SeatX(seat, std::max(mSeats, int(crew.size()))), 0});
        sailor->Init(crew[seat], mShipBuildType, wall - mWidth / 2, mWidth / 2 - wall);
        mCabinHeroItems.push_back(sailor);
    }
}
