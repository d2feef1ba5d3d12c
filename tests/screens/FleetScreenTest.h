#pragma once
// For tests of the fleet's windows: a player who has opened the fleet, and short ways to read and tap.

#include "GameTest.h"
#include "engine/controls/Text.h"
#include "engine/object/Object.h"
#include "model/UserModel.h"
#include "ui/DialogManager.h"

class FleetScreenTest : public GameTest {
  protected:
    FleetScreenTest() {
        EnterGame();
        Player().mUnlcokLevelID = 100400;
        Player().mFleetLevel = 2;
        Player().UpdateFleetSlot();
    }

    static UserModel& Player() { return UserModel::Instance(); }
    static FleetSlotInfo& Slot(int id) { return Player().mFleetSlotInfos[id]; }
    static std::string Read(const std::string& path) {
        Object* text = Game::Find(path);
        return text && text->IsActiveInTree() ? text->Get<Text>()->GetText() : "";
    }
    static void Open(const std::string& dialog, Parameters parameters = {}) {
        DialogManager::Instance().CreateDialog(dialog, std::move(parameters));
        Run(0.6f);
    }
    void Tap(const std::string& path) {
        Press(path);
        Run(0.6f);
    }
};
