#include "RandomPlayer.h"
#include "StaticData/StaticGunType.h"
#include "StaticData/StaticLevel.h"
#include "battle/BattleManager.h"
#include "rules/BattleData.h"
#include "scene/BattleScene.h"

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
