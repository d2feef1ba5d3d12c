#include "RandomPlayer.h"
#include "StaticData/StaticGunType.h"
#include "StaticData/StaticLevel.h"
#include "battle/BattleManager.h"
#include "core/Constant.h"
#include "model/RunningManager.h"
#include "rules/BattleData.h"
#include "scene/BattleScene.h"
#include "ui/DialogManager.h"

using namespace StaticDataInterface;

TEST_F(RandomPlayer, WithLessons) {
    hasLessons = true;
    EnterGame();
    Play();
}

TEST_F(RandomPlayer, InTheThirdSea) {
    EnterGame();
    Prosper(100301);
    Play();
}

TEST_F(RandomPlayer, AfterTheLastSea) {
    EnterGame();
    Prosper(Level->GetMaxChapterID());
    Player().EndBattle(true);
    Play();
}

TEST_F(RandomPlayer, InWhatPaysEveryDay) {
    EnterGame();
    Prosper(100301);
    RunningManager::Instance().UpdateFunctionActiveIsOpen();
    constexpr std::array screens = {Constant::SignInDialog, Constant::SevenDayTaskDialog, Constant::OnlineRewardDialog,
                                    Constant::BattlePassDialog};
    Play([&] {
        auto task = std::next(Player().mAllChallengeTaskInfos.begin(), Pick(20));
        if (task->second.taskStatus == TaskStatus::Pending) task->second = {task->first, 1000, TaskStatus::Completed};
        Player().mActiveDayOnLineTime += 300;
        Player().mIsSignIn = false;
        DialogManager::Instance().CreateDialog(screens[Pick(int(screens.size()))]);
        Run(0.5f);
    });
}

// Any fight of the story, each time with other guns.
TEST_F(RandomPlayer, InFights) {
    EnterGame();
    Prosper(100301);
    Play([this] {
        for (auto& [place, slot] : Player().mGunSlotInfos) {
            auto& guns = GunType->GetAllGunTypeDatas();
            slot.gunID = guns[size_t(Pick(int(guns.size())))]->ID;
            Player().AddMyGunInfo(slot.gunID, 1 + Pick(100));
        }
        auto level = std::next(Level->GetAllDatas().begin(), Pick(int(Level->GetAllDatas().size())));
        BattleManager::Instance().mCurBattleChapterData =
            GameFunction::GetBattleData(level->first, BattleType::LevelId);
        BattleScene::Instance().StartFight();
        Run(4);
    });
}
