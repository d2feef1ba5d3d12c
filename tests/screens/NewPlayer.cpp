/*
 * Sets up a game that has been played before, and plays lessons by tapping where they point.
 * ContinueFrom fills the test's folder and sets the clock to match; Screens and Step tell what is
 * open, and DoAsTold makes one tap through TapAt.
 */
#include "NewPlayer.h"

#include <filesystem>
#include <fstream>
#include <nlohmann/json.hpp>

#include "core/Constant.h"
#include "core/PlayerPrefsEx.h"
#include "engine/draw/View.h"
#include "engine/input/Input.h"
#include "engine/object/Object.h"
#include "screens/guide/GuideManager.h"
#include "ui/BaseDialog.h"

void NewPlayer::ContinueFrom(const std::string& other) {
    if (!std::filesystem::is_directory(other)) {
        std::ifstream file(other);
        ASSERT_TRUE(file) << other << " is missing";
        auto record = nlohmann::json::parse(file);
        // The clock stands at the moment of the save, so no time away has gathered.
        Clock::SetNow(record["data"]["mSaveDataTimestamp"]);
        PlayerPrefsEx::SetFolder(folder.path);
        PlayerPrefsEx::Put(Constant::KEY_USER_SAVE_DATA, StoredObject{record.dump()});
        return;
    }
    using std::filesystem::copy_options;
    std::filesystem::copy(other, folder.path, copy_options::recursive | copy_options::overwrite_existing);
    // Stays 0 when the folder has no readable `now`.
    int64_t now = 0;
    std::ifstream(folder.path + "/now") >> now;
    Clock::SetNow(now);
}

std::string NewPlayer::Screens() {
    std::string screens;
    for (auto* root : {&Engine::Instance().Kept(), &Engine::Instance().Scene()})
        for (auto* dialog : root->GetAllBelow<BaseDialog>())
            if (dialog->object->IsActiveInTree()) screens += dialog->object->name + " ";
    return screens;
}

std::string NewPlayer::Step() {
    // Exists is asked first, so that a look at the lesson is possible without a manager.
    auto* step = GuideManager::Exists() ? GuideManager::Instance().GetCurGuideItem() : nullptr;
    return step ? step->mGuideID : "";
}

bool NewPlayer::DoAsTold() {
    Object* hand = Game::Find("GuideManager/mHandObject");
    if (!hand && !IsShown("GuideManager/ClickAll")) return false;
    while (GuideManager::Instance().IsMaskTouch()) Run(0.1f);  // a player reads first
    // Multiplying by the zero vector gives the hand's own origin in window pixels.
    TapAt(hand ? View::ToWindow(*hand) * Vec2{} : Vec2{20, 900});
    Run(0.5f);
    return true;
}

void NewPlayer::TapAt(Vec2 pixel) {
    Input::Instance().Press(0, pixel);
    // Press and release need frames of their own to be seen as a tap.
    Run(0.02f);
    Input::Instance().Release(0, pixel);
    Run(0.02f);
}
