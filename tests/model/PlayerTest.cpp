/*
 * Sets up the game around a player's record and takes it through restarts. Both the constructor
 * and Restart go through Begin, which makes the settings, tables and managers anew. Restart
 * compares the text of the record's fields from before the end and after the new start, and only
 * then lets the record initialise itself.
 */
#include "PlayerTest.h"

#include <map>

#include "CommonEvent.h"
#include "StaticData/StaticDataInterface.h"
#include "core/GameSettings.h"
#include "core/PlayerPrefsEx.h"
#include "core/ResourceManager.h"
#include "engine/controls/Canvas.h"
#include "engine/controls/Text.h"
#include "engine/object/Prefab.h"
#include "engine/store/Archive.h"
#include "platform/AdManager.h"
#include "platform/SDKManager.h"
#include "ui/DialogManager.h"

namespace {

std::map<std::string, std::string> Contents() {
    std::map<std::string, std::string> contents;
    Fields::Each(static_cast<DataModel&>(UserModel::Writable()),
                 [&](std::string_view name, auto& field) { contents[std::string(name)] = Save(field); });
    return contents;
}

// Runs once per start of the game, so it may rely on nothing from the one before. The screen must
// exist before the overlays and the DialogManager, which are placed under it.
void Begin() {
    GameSettings::Instance().NTP_CHECK_ENABLE = false;
    GameSettings::Instance().GM_TOOL_ENBALE = false;
    GameSettings::Instance().GAME_GUIDE_OFF = true;
    // Until a test lets a frame pass, a dialog is known to be asked for and needs no template.
    GameSettings::Instance().SYNC_LOAD_RES = false;
    StaticDataInterface::Init();
    Object::Make("ResourceManager")->Add<ResourceManager>();
    auto* screen = Object::Make("Screen");
    screen->Add<Canvas>();
    for (auto* overlay : {"TipComponent", "PopComponent", "LoadingCricleComponent"})
        Instantiate(LoadAsset<Prefab>(fmt::format("Common/Overlay/{}.prefab", overlay)), screen);
    Object::Make("DialogManager", screen)->Add<DialogManager>();
    Object::Make("RunningManager")->Add<RunningManager>();
    Object::Make("SDKManager")->Add<SDKManager>();
    Object::Make("AdManager")->Add<AdManager>();
    Object::Make("CommonEvent")->Add<CommonEvent>();
}

}  // namespace

// The folder is set first, so that whatever Begin reads or writes as preferences stays in this
// test's own folder.
PlayerTest::PlayerTest() {
    PlayerPrefsEx::SetFolder(folder.path);
    Begin();
}

int64_t PlayerTest::Props(const std::string& id) {
    auto* count = User().mProps.Find(id);
    return count ? *count : 0;
}

// The old game ends before the clock moves, so it sees nothing of the time away. The clock counts
// milliseconds: 60 seconds away add 60000.
void PlayerTest::Restart(int64_t secondsAway) {
    User().SaveData();
    auto saved = Contents();
    EndSingletons();
    Clock::SetNow(Clock::Now() + secondsAway * 1000);
    Random::Instance().Seed(uint64_t(Clock::Now()));
    Begin();
    // Taken before Init, which could change the record for the time away and hide or fake a loss.
    auto loaded = Contents();
    saved.erase("mDataIsChanged");
    // A field that is missing after loading reads as empty text here and so differs from any saved
    // text that isn't empty.
    for (auto& [field, text] : saved) EXPECT_EQ(loaded[field], text) << field;
    RunningManager::Instance().InitStaticData();
    User().Init();
}

// Reading a toast also hides it, so a second call in a row returns "".
std::string PlayerTest::Toasts() {
    std::string all;
    auto* tips = Engine::Instance().Scene().Find("TipComponent");
    for (auto* toast : tips->Children()) {
        if (!toast->IsActive()) continue;
        all += (all.empty() ? "" : "|") + toast->GetBelow<Text>()->GetText();
        toast->SetActive(false);
    }
    return all;
}
