#pragma once
// A new player's record with the real tables, without screens or sea. Time stands still until a test moves it.

#include <map>

#include "EngineTest.h"
#include "StaticData/StaticDataInterface.h"
#include "TempFolder.h"
#include "core/GameSettings.h"
#include "core/PlayerPrefsEx.h"
#include "core/ResourceManager.h"
#include "engine/controls/Canvas.h"
#include "engine/controls/Text.h"
#include "engine/object/Prefab.h"
#include "engine/store/Archive.h"
#include "model/RunningManager.h"
#include "model/UserModel.h"
#include "ui/DialogManager.h"

class PlayerTest : public EngineTest {
  protected:
    PlayerTest() {
        PlayerPrefsEx::SetFolder(folder.path);
        Begin();
    }

    static UserModel& User() { return UserModel::Instance(); }
    static int64_t Props(const std::string& id) {
        auto* count = User().mProps.Find(id);
        return count ? *count : 0;
    }

    // Saves, ends the game, and starts it again after so many seconds. Nothing of the record may be lost on the way.
    void Restart(int64_t secondsAway = 0) {
        User().SaveData();
        auto saved = Contents();
        EndSingletons();
        Clock::SetNow(Clock::Now() + secondsAway * 1000);
        Random::Instance().Seed(uint64_t(Clock::Now()));
        Begin();
        auto loaded = Contents();
        saved.erase("mDataIsChanged");
        for (auto& [field, text] : saved) EXPECT_EQ(loaded[field], text) << field;
        RunningManager::Instance().InitStaticData();
        User().Init();
    }

    // The toasts since the last call, "first|second".
    static std::string Toasts() {
        std::string all;
        auto* tips = Engine::Instance().Scene().Find("TipComponent");
        for (auto* toast : tips->Children()) {
            if (!toast->IsActive()) continue;
            all += (all.empty() ? "" : "|") + toast->GetBelow<Text>()->GetText();
            toast->SetActive(false);
        }
        return all;
    }

    TempFolder folder;

  private:
    static std::map<std::string, std::string> Contents() {
        std::map<std::string, std::string> contents;
        Fields::Each(static_cast<DataModel&>(User()),
                     [&](std::string_view name, auto& field) { contents[std::string(name)] = Save(field); });
        return contents;
    }

    static void Begin() {
        GameSettings::Instance().NTP_CHECK_ENABLE = false;
        GameSettings::Instance().GM_TOOL_ENBALE = false;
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
    }
};
