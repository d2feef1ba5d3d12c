/*
 * Holds what the boss and wave lists share: starting a trial, passing it without a fight, and
 * showing entries and lock texts. StartTrial and PassTrial both begin with StartDungeon and go on
 * only if it reports no error.
 */
#include "Trials.h"

#include "StaticData/StaticDungeonType.h"
#include "StaticData/StaticTranslationText.h"
#include "actions/Battles.h"
#include "engine/controls/Button.h"
#include "engine/controls/Text.h"
#include "engine/object/Object.h"
#include "rules/BattleData.h"
#include "rules/Goods.h"
#include "scene/BattleScene.h"

void StartTrial(int dungeonID) {
    ApiHelper::StartDungeon(dungeonID, Always([](int error, const BattleChapterData& fight) {
                                if (error == 0) BattleScene::Instance().EnterFight(fight);
                            }));
}

void PassTrial(int dungeonID, const Action<>& passed) {
    // The callback runs after this function may have returned, so it keeps copies of the id and of
    // the passed action.
    ApiHelper::StartDungeon(dungeonID, Always([=](int error, const BattleChapterData&) {
                                if (error) return;
                                auto* row = StaticDataInterface::Dungeon->GetDungeonData(dungeonID);
                                // All stages are claimed at once: a RewardStage with three parts
                                // between semicolons gives 3.
                                int stages = int(Split(row->RewardStage, ';').size());
                                ApiHelper::EndDungeon(dungeonID, stages, Always([=](int, const GoodsList& received) {
                                                          ApiHelper::Tip("GM_通关");
                                                          GameFunction::OpenRewardDialog(received);
                                                          passed();
                                                      }));
                            }));
}

void ShowEntries(Text& text, DungeonsType kind) {
    auto* row = StaticDataInterface::DungeonType->GetDungeonTypeTypeData(int(kind));
    int entries = row ? row->EntryTimes : 0;
    // The parent is switched, so that what surrounds the number goes with it when a kind has no
    // entries set or no row.
    text.object->Parent()->SetActive(entries > 0);
    text.SetText(fmt::format("{}/{}", GameFunction::GetDungeonEntriesLeft(kind), entries));
}

void ShowWayIn(Button& button, DungeonsType kind) {
    // The button follows the same count that ShowEntries prints, so it turns grey when the counter
    // reaches 0.
    bool isOpen = GameFunction::GetDungeonEntriesLeft(kind) > 0;
    button.SetStyle(isOpen ? "green" : "grey");
    button.object->GetBelow<Text>()->SetText(Translated(isOpen ? "挑战" : "明日再战"));
}

std::string UnlockedBy(const std::string& name) { return Translated("通过{levelData}解锁", {{"levelData", name}}); }
