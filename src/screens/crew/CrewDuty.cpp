/*
 * Turns a change of post into a request, and once that succeeds into a callback and a message to
 * the screens concerned. Deck and cabins share one pair of requests, while the fleet has its own,
 * which needs a slot. Seats come from static tables, looked up by the player's ship stage or cabin
 * level.
 */
#include "CrewDuty.h"

#include "StaticData/HeroJobType.h"
#include "StaticData/StaticJob.h"
#include "StaticData/StaticShipBuild.h"
#include "StaticData/StaticShipData.h"
#include "StaticData/StaticTranslationText.h"
#include "actions/Cabins.h"
#include "actions/Fleet.h"
#include "actions/Tasks.h"
#include "core/Routes.h"
#include "engine/controls/Text.h"
#include "engine/input/Input.h"
#include "engine/object/Object.h"
#include "model/UserModel.h"
#include "rules/Fleet.h"
#include "rules/Heroes.h"

using namespace StaticDataInterface;
using namespace ApiHelper;

namespace {

constexpr int kFleetCrewLesson = 303;

// The deck has one message for both directions and tells them apart by CurUid, which is 0 when the
// sailor leaves. The fleet messages carry no uid, and cabins have a separate message for each
// direction.
void AnnouncePlace(ShipBuildType place, int64_t uid, bool isOn) {
    if (place == ShipBuildType::Deck) {
        Announce(Constant::MSG_NOTIFY_CHANGE_SHIP_CREW,
                 Parameters{{"CurUid", isOn ? uid : 0}, {"ChangeUid", uid}, {"HeroJobType", HeroJobType::None}});
    } else if (place == ShipBuildType::Fleet) {
        Announce(Constant::MSG_NOTIFY_REFRESH_FLEET, Parameters{});
        Announce(Constant::MSG_NOTIFY_CHANGEHERO_FLEET_DISPATCH_DIALOG);
    } else if (isOn) {
        Announce(Constant::MSG_NOTIFY_UPHEROUID_CABINSHIPBUILD, Parameters{{"heroUid", uid}, {"shipBuildType", place}});
    } else {
        Announce(Constant::MSG_NOTIFY_DOWNHEROUID_CABINSHIPBUILD, uid);
    }
}

void Leave(int64_t uid, const Action<>& done) {
    // The place is looked up before the request goes out, because the announcement has to name the
    // post that was left, and after a success the sailor no longer holds it.
    auto place = GameFunction::HeroOnShipBuildType(uid);
    auto leave = place == ShipBuildType::Fleet ? FleetSlotOffWarHero : ShipBuildOffWarHero;
    leave(uid, Always([=](int error) {
              if (error) return;
              done();
              AnnouncePlace(place, uid, false);
          }));
}

}  // namespace

int CrewDuty::Seats(ShipBuildType place) {
    auto& player = UserModel::Instance();
    if (place == ShipBuildType::Deck) {
        auto* stage = ShipData->GetShipData(player.mShipStage);
        // A stage without a row of its own counts as the last one in the table.
        return (stage ? stage : ShipData->GetLastData())->SailorCount;
    }
    auto* cabin = player.mShipBuildInfos.Find(place);
    // A cabin that the player does not have yet is judged as if it were at level 1.
    auto* row = ShipBuild->GetShipBuildData(place, cabin ? cabin->buildLevel : 1);
    return row ? row->HeroSlotCount : 0;
}

int CrewDuty::MostSeats(ShipBuildType place) {
    return place == ShipBuildType::Deck ? ShipData->GetLastData()->SailorCount : ShipBuild->GetMaxOnWarHeroCount(place);
}

void CrewDuty::ShowJob(int64_t uid, Text& name) {
    auto place = GameFunction::HeroOnShipBuildType(uid);
    auto* cabin = ShipBuild->GetDefaultShipBuildData(place);
    // In the fleet the job belongs to the sailor, elsewhere to the cabin. Where there is no cabin
    // row the type is 0, and if no job is found for it the frame is hidden.
    auto type =
        place == ShipBuildType::Fleet ? GameFunction::GetHeroJobTypeByUid(uid) : HeroJobType(cabin ? cabin->Job : 0);
    auto* job = Job->GetJobData(type);
    name.object->Parent()->SetActive(job);
    if (!job) return;
    name.SetText(Translated(job->JobName));
    name.colour = GameFunction::GetJobTypeColor32(type);
}

void CrewDuty::PutOn(Post post, int64_t uid, const Action<>& done) {
    auto place = post.place;
    auto answer = Always([=](int error) {
        if (error) return;
        Tip("上阵成功");
        Input::Instance().Pause();  // another sailor is under the finger now
        done();
        AnnouncePlace(place, uid, true);
        if (place == ShipBuildType::Fleet)
            AddFinishedGuideGroupID(kFleetCrewLesson);  // it would be about the next ship
    });
    if (place == ShipBuildType::Fleet) return FleetSlotOnWarHero(post.fleetSlot, uid, answer);
    // A full place is refused before a request is sent: with 3 seats, a crew of 3 stops here and a
    // crew of 2 goes on. The fleet returned above, since there the slot decides and not a count.
    if (int(GameFunction::GetShipBuildOnWarHeroUIDs(place).size()) >= Seats(place)) return Tip("达到最大上阵数量");
    ShipBuildOnWarHero(place, uid, answer);
}

void CrewDuty::TakeOff(int64_t uid, const Action<>& done) {
    Leave(uid, Always([=] {
              Tip("下阵成功");
              Input::Instance().Pause();
              done();
          }));
}

void CrewDuty::Change(Post post, int64_t uid, const Action<>& done) {
    // The empty callback keeps done to a single call, after the new post is confirmed. TakeOff
    // would not do here, as it also shows its own tip.
    Leave(uid, Always([] {}));
    PutOn(post, uid, done);
}
