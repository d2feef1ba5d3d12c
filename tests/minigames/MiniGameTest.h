#pragma once
// The small games, met at sea and played with real presses by somebody who sees only what shows.

#include "GameTest.h"
#include "engine/input/Input.h"
#include "model/RunningManager.h"
#include "rules/SailRoute.h"

class MiniGameTest : public GameTest {
  protected:
    // The ship arrives there as the next thing on her route, and the game opens.
    void SailTo(SailRouteEventType event) {
        EnterGame();
        auto& route = RunningManager::Instance().mSailRouteInfo;
        RunningManager::Instance().AddSailRoutEvent(int(event));
        route.eventIndex = int(route.eventInfos.size()) - 1;
        route.isArrived = true;
        Run(3);
    }
    static bool HasArrived() { return RunningManager::Instance().mSailRouteInfo.isArrived; }
    static void TapAt(Vec2 pixel) {
        Input::Instance().Press(0, pixel);
        Run(0.05f);
        Input::Instance().Release(0, pixel);
    }
};
