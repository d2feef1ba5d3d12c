/*
 * Draws one ship of the fleet on the sea map and moves her along the line between her berth and an
 * island. RefreshShip is the way in: it takes her record, lays the dots anew if the target has
 * moved, and either hands the voyage to Sail or puts her back in the berth. Sail turns the shown
 * share of the voyage into a place and a heading, which SetBody turns into a figure. Taps go
 * through Select, which depends on the slot that RefreshShip stored last.
 */
#include "FleetDispatchRouteItem.h"

#include "Voyages.h"
#include "core/Dialogs.h"
#include "engine/animation/Rig.h"
#include "engine/controls/Panel.h"
#include "engine/object/Prefab.h"
#include "engine/object/Register.h"
#include "engine/time/Clock.h"
#include "model/UserModel.h"
#include "rules/EntryType.h"
#include "rules/Fleet.h"
#include "rules/Numbers.h"
#include "ui/DialogManager.h"

COMPONENT(FleetDispatchRouteItem)

namespace {

constexpr float kGap = 30;  // between two dots

}  // namespace

FleetDispatchRouteItem::Body FleetDispatchRouteItem::GetBodyByAngle(float angle) {
    // Brings negative headings into the range that the tests below expect: -90 becomes 270 and
    // gives Down. There are five drawn figures for eight directions, so the three on the left are
    // their right-hand counterparts mirrored.
    if (angle < 0) angle += 360;
    if (angle < 22.5f || angle >= 337.5f) return {Body::Right};
    if (angle < 67.5f) return {Body::RightUp};
    if (angle <= 112.5f) return {Body::Up};
    if (angle <= 157.5f) return {Body::RightUp, true};
    if (angle <= 202.5f) return {Body::Right, true};
    if (angle <= 247.5f) return {Body::RightDown, true};
    if (angle <= 292.5f) return {Body::Down};
    return {Body::RightDown};
}

std::vector<Vec2> FleetDispatchRouteItem::GetPoints(Vec2 way) {
    float length = way.Length();
    if (length == 0) return {};
    // One dot at the berth, one for each whole gap, and one more past the end: a way of 100 gives
    // 5 dots, at 0, 30, 60, 90 and 120.
    std::vector<Vec2> points(size_t(length / kGap) + 2);
    for (size_t i = 0; i < points.size(); ++i) points[i] = way * (float(i) * kGap / length);
    return points;
}

Vec2 FleetDispatchRouteItem::Berth() const { return object->AsPanel()->AnchoredPosition(); }

void FleetDispatchRouteItem::RefreshShip(const FleetSlotInfo& ship, Vec2 target, Object* roads) {
    // Another ship must not glide on from where the last one was shown; below 0, Sail starts at
    // her own progress.
    if (mSlotId != ship.slotId) mCurPct = -1;
    mSlotId = ship.slotId;
    // The dots are laid only for a new target, or while there are none yet.
    if (mTargetPos != target || mObjectPointList.empty()) {
        mTargetPos = target;
        ShowPoints(roads);
    }
    auto& voyage = ship.dispatchInfo;
    bool isBack = voyage && voyage->dispatchStatus == FleetShipStatus::Complete;
    bool isAway = voyage && !isBack;
    mObjectShip->AsPanel()->touch = !isAway;  // she may pass an island
    mObjectGetReward->SetActive(isBack);
    mObjectEvent->SetActive(
        isAway && (voyage->dispatchStatus == FleetShipStatus::Pause || !GameFunction::IsFleetShipAtWork(ship)));
    // Sail divides by the total time, so a voyage without one is shown in the berth.
    if (isAway && voyage->dispatchTotalTime > 0)
        return Sail(Voyages::Progress(voyage->dispatchTime, voyage->dispatchTotalTime), voyage->dispatchTotalTime);
    mCurPct = -1;
    mObjectShip->SetPosition({});
    SetBody({Body::Up});
}

// The record moves on once a second, the ship all the time: she is never ahead of it, and hurries after a leap.
void FleetDispatchRouteItem::Sail(float progress, int64_t totalTime) {
    // The share of the voyage that one second covers, 0.01 for a voyage of 100 seconds.
    float second = 1 / float(totalTime);
    if (mCurPct < 0) mCurPct = progress;
    // A lag of up to one second is normal between two steps of the record and adds no speed. With
    // 100 seconds in all, shown at 0.3 and recorded at 0.5, she is behind by 0.19 and moves at
    // 0.01 + 0.76 a second until she has nearly caught up.
    float behind = std::max(progress - mCurPct - second, 0.f);
    mCurPct = std::min(mCurPct + Clock::Instance().FrameTime() * (second + 4 * behind), progress);

    Vec2 way = mTargetPos - Berth();
    bool isOutward = mCurPct < 0.5f;
    // The first half of the voyage leads out and the second home: 0.25 and 0.75 both put her
    // halfway to the island, with opposite headings.
    mObjectShip->SetPosition(way * (2 * (isOutward ? mCurPct : 1 - mCurPct)));
    SetBody(GetBodyByAngle(GameFunction::GetAngleByPoint(isOutward ? way : Vec2(), isOutward ? Vec2() : way)));
}

void FleetDispatchRouteItem::SetBody(Body body) {
    // The list must hold a rig for each heading, in the order of the enum; at() throws if one is
    // missing.
    if (mBody->GetRig() != mBodies.at(body.heading)) mBody->SetRig(mBodies[body.heading]);
    mBody->object->SetScale({body.isMirrored ? -1.f : 1.f, 1, 1});
}

void FleetDispatchRouteItem::ShowPoints(Object* roads) {
    auto points = GetPoints(mTargetPos - Berth());
    while (mObjectPointList.size() < points.size()) mObjectPointList.push_back(Instantiate(mPoint, roads));
    for (size_t i = 0; i < mObjectPointList.size(); ++i) {
        mObjectPointList[i]->SetActive(i < points.size());
        if (i < points.size()) mObjectPointList[i]->AsPanel()->SetAnchoredPosition(Berth() + points[i]);
    }
}

void FleetDispatchRouteItem::Select() {
    // Looks the record up anew by its id. In her berth she is reported to the owner of the
    // callback, back home she hands over her goods, and under way a tap does nothing.
    auto* ship = UserModel::Instance().mFleetSlotInfos.Find(mSlotId);
    if (!ship) return;
    if (!ship->dispatchInfo) return mSelectFleetSlotInfoFunc(mSlotId);
    if (ship->dispatchInfo->dispatchStatus == FleetShipStatus::Complete) GetReward();
}

void FleetDispatchRouteItem::GetReward() { Voyages::End(mSlotId); }

void FleetDispatchRouteItem::ChooseSailor() {
    DialogManager::Instance().CreateDialog(
        Constant::MyHerosDialog,
        {{"Type", EntryType::Fleet_Hero}, {"FleetSlotInfo", UserModel::Instance().mFleetSlotInfos.Share(mSlotId)}});
}
