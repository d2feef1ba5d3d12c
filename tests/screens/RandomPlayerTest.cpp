/*
 * Lets the random player loose from different points of the story. The tests bring the records
 * into the state they need and then call Play, in most of them with a lambda that opens something
 * whenever the player is at sea with no screen open. That lambda runs over and over, so it must
 * cope with whatever the player has done since, and what it captures by reference has to live
 * until Play returns. Choices inside it go through Pick, so that the same seed takes the same way
 * again.
 */
#include "RandomPlayer.h"

#include <filesystem>

#include "StaticData/StaticFleetBuild.h"
#include "StaticData/StaticGunType.h"
#include "StaticData/StaticHero.h"
#include "StaticData/StaticLevel.h"
#include "actions/Heroes.h"
#include "core/Dialogs.h"
#include "core/MessageManager.h"
#include "core/Routes.h"
#include "model/RunningManager.h"
#include "rules/BattleData.h"
#include "rules/Fleet.h"
#include "rules/Heroes.h"
#include "rules/Ship.h"
#include "scene/BattleScene.h"
#include "ui/DialogManager.h"

using namespace StaticDataInterface;

TEST_F(RandomPlayer, WithLessons) {
    hasLessons = true;
    EnterGame();
    Play();
}

// On the records of somebody who has played the story so far.
class RandomPlayerOnAVoyage : public RandomPlayer, public testing::WithParamInterface<int> {};

// The records lie beside this source file: parameter 5 reads voyage/sea5.json. They are loaded
// before the game is entered.
TEST_P(RandomPlayerOnAVoyage, Sea) {
    ContinueFrom(
        fmt::format("{}/voyage/sea{}.json", std::filesystem::path(__FILE__).parent_path().string(), GetParam()));
    EnterGame();
    Play();
}

// The end of Range is left out, so this runs sea2 to sea6, and each of the five files has to be
// there.
INSTANTIATE_TEST_SUITE_P(Each, RandomPlayerOnAVoyage, testing::Range(2, 7));

// The ship can be rebuilt.
TEST_F(RandomPlayer, InTheThirdSea) {
    EnterGame();
    Prosper(100301);
    // Asked anew each time, since the stage can pass while the player taps. When it has, nothing
    // opens and the player goes on at sea.
    Play([] {
        if (GameFunction::IsBuildUpStage()) DialogManager::Instance().CreateDialog(Constant::BuildShipUpStageDialog);
    });
}

TEST_F(RandomPlayer, AfterTheLastSea) {
    EnterGame();
    Prosper(Level->GetMaxChapterID());
    // Prosper leads only as far as the fight it is given, so that last one still has to be ended
    // here.
    Player().EndBattle(true);
    Play();
}

// What has been paid for comes in bit by bit.
TEST_F(RandomPlayer, InTheFoundry) {
    EnterGame();
    Prosper(100301);
    Play([] { DialogManager::Instance().CreateDialog(Constant::BuyGunDialog); });
}

TEST_F(RandomPlayer, InWhatPaysEveryDay) {
    EnterGame();
    Prosper(100301);
    RunningManager::Instance().UpdateFunctionActiveIsOpen();
    constexpr std::array screens = {Constant::SignInDialog, Constant::SevenDayTaskDialog, Constant::OnlineRewardDialog,
                                    Constant::BattlePassDialog, Constant::RecruitActivityDialog};
    Play([&] {
        // Pick(20) gives 0 to 19, so there must be at least twenty tasks, or the iterator would
        // run past the end. Only a pending one is completed; the others keep the state that the
        // player brought them to.
        auto task = std::next(Player().mAllChallengeTaskInfos.begin(), Pick(20));
        if (task->second.taskStatus == TaskStatus::Pending) task->second = {task->first, 1000, TaskStatus::Completed};
        if (RunningManager::Instance().IsDuringLimitActive(Constant::Active_Online) >= 0)
            Player().mActiveDayOnLineTime += 300;
        // Undone each time, so that signing in can be tried again and again within one run.
        Player().mIsSignIn = false;
        DialogManager::Instance().CreateDialog(screens[Pick(int(screens.size()))]);
        Run(0.5f);
    });
}

// Buttons that take or cost something lie beside what a finger may mean.
TEST_F(RandomPlayer, WhereASlipCouldCostSomething) {
    EnterGame();
    Prosper(100401);
    for (auto* hero : Hero->GetAllDatas()) ApiHelper::AddMyHero(hero->HeroTypeID);
    constexpr std::array screens = {Constant::MyHerosDialog, Constant::ShopDialog};
    Play([&] { DialogManager::Instance().CreateDialog(screens[Pick(int(screens.size()))]); });
}

// Every ship is there, and sailors for some; each time another window of the fleet opens.
TEST_F(RandomPlayer, WithTheWholeFleet) {
    EnterGame();
    Prosper(100401);
    auto& player = Player();
    player.mFleetLevel = 3;
    for (auto* hero : Hero->GetAllDatas()) ApiHelper::AddMyHero(hero->HeroTypeID);
    for (auto* skin : {"SkinKoi", "SkinSunset"}) player.AddFleetSkin(skin);
    for (auto* ship : {"Ship107a", "Ship105a"}) player.AddFleetShip(ship);
    auto idle = GameFunction::GetHeroNotOnShipBuild();
    for (auto& [id, slot] : player.mFleetSlotInfos) {
        slot.level = 1;
        // Sailors are taken from the back and removed at once, so nobody serves on two ships.
        // Ships without a place for one are passed over, and once nobody is idle the rest stay
        // without.
        if (idle.empty() || GameFunction::GetFleetSlotRow(id)->HeroSlotCount == 0) continue;
        player.FleetSlotOnWarHero(id, idle.back());
        idle.pop_back();
    }
    player.SaveData();
    EnterGame();
    Play([this] {
        auto& ships = Player().mFleetSlotInfos;
        auto ship = std::next(ships.begin(), Pick(int(ships.size())));
        auto& dialogs = DialogManager::Instance();
        // Cases 3, 4 and 5 all end in the default, so half of the draws go to a ship's own window.
        // If that ship has no place for sailors, nothing opens and the player goes on at sea.
        switch (Pick(6)) {
            case 0:
                return dialogs.CreateDialog(Constant::ListOfFleetsDialog);
            case 1:
                return dialogs.CreateDialog(Constant::FleetLevelDialog);
            case 2:
                return dialogs.CreateDialog(Constant::FleetSkinDialog, {{"FleetID", ship->first}});
            default:
                if (GameFunction::GetFleetSlotRow(ship->first)->HeroSlotCount > 0)
                    BattleScene::Instance().OpenFleetShip(ship->first);
        }
    });
}

// Any fight of the story, each time with other guns.
TEST_F(RandomPlayer, InFights) {
    EnterGame();
    Prosper(100301);
    Play([this] {
        for (auto& [place, slot] : Player().mGunSlotInfos) {
            auto& guns = StaticDataInterface::GunType->GetAllGunTypeDatas();
            // Drawn from the whole table, whether the player had that gun or not, and 1 to 100 of
            // it are added.
            slot.gunID = guns[size_t(Pick(int(guns.size())))]->ID;
            Player().AddMyGunInfo(slot.gunID, 1 + Pick(100));
        }
        // The slots are written directly, so the change is announced here, once all are filled and
        // before the fight starts.
        MessageManager::Instance().EmitMessage(Constant::MSG_NOTIFY_CHANGE_SHIP_TURRET);
        auto level = std::next(Level->GetAllDatas().begin(), Pick(int(Level->GetAllDatas().size())));
        BattleScene::Instance().StartFight(GameFunction::GetBattleData(level->first, BattleType::LevelId));
        Run(4);
    });
}
