#include "Trials.h"

#include "StaticData/StaticTranslationText.h"
#include "actions/Battles.h"
#include "rules/Goods.h"
#include "scene/BattleScene.h"

void StartTrial(int dungeonID) {
    ApiHelper::StartDungeon(dungeonID, Always([](int error, const BattleChapterData& fight) {
                                if (error == 0) BattleScene::Instance().EnterFight(fight);
                            }));
}

void PassTrial(int dungeonID, const Action<>& passed) {
    ApiHelper::StartDungeon(dungeonID, Always([=](int error, const BattleChapterData&) {
                                if (error) return;
                                auto* row = StaticDataInterface::Dungeon->GetDungeonData(dungeonID);
                                int stages = int(Split(row->RewardStage, ';').size());
                                ApiHelper::EndDungeon(dungeonID, stages, Always([=](int, const GoodsList& received) {
                                                          ApiHelper::Tip("GM_通关");
                                                          GameFunction::OpenRewardDialog(received);
                                                          passed();
                                                      }));
                            }));
}

std::string UnlockedBy(const std::string& name) {
    return Translated("通过{levelData}解锁", {{"levelData", Translated(name)}});
}
