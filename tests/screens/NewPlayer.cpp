#include "NewPlayer.h"

#include "engine/draw/View.h"
#include "engine/input/Input.h"
#include "engine/object/Object.h"
#include "screens/guide/GuideManager.h"

std::string NewPlayer::Step() {
    auto* step = GuideManager::Instance().GetCurGuideItem();
    return step ? step->mGuideID : "";
}

bool NewPlayer::DoAsTold() {
    Object* hand = Game::Find("GuideManager/mHandObject");
    if (!hand && !IsShown("GuideManager/ClickAll")) return false;
    TapAt(hand ? View::ToWindow(*hand) * Vec2{} : Vec2{20, 900});
    Run(0.5f);
    return true;
}

void NewPlayer::TapAt(Vec2 pixel) {
    Input::Instance().Press(0, pixel);
    Run(0.02f);
    Input::Instance().Release(0, pixel);
    Run(0.02f);
}
