#pragma once
// The small games, met at sea and played with real presses by somebody who sees only what shows.

#include "GameTest.h"
#include "StaticData/SailRouteEventType.h"
#include "engine/input/Input.h"
#include "model/SailRouteInfo.h"

class MiniGameTest : public GameTest {
  protected:
    // From the start of the game to what opens there.
    void Visit(SailRouteEventType event) {
        EnterGame();
        SailTo(event);
        Run(3);
    }
    static void TapAt(Vec2 pixel) {
        Input::Instance().Press(0, pixel);
        Run(0.05f);
        Input::Instance().Release(0, pixel);
    }
};
