#pragma once
// Brings the game up: the language, the loading screen, the platform, the login, the tables, the player's record and the
// first assets, one after the other; then it waits for the player to enter.

#include "core/CustomBehaviour.h"

class StartScene : public CustomBehaviour, public SingleComponent<StartScene> {
  public:
    // Loads the scene that starts the game, unless a sample scene was opened on purpose. Everything in there reads what
    // is saved, so the player waits before it while that can't be read.
    static void Initialize();

    void Created() override;
    void Started() override;
    void EntryGame();

  private:
    void CheckLanguage();
    engine::Task<> StartInit();
    engine::Task<> ExecLogin();
    engine::Task<> PreloadRes(Action<int64_t> callback);
    void ReadRecord(engine::Task<> read);
    void InitUserData();

    bool mIsStartGame = false;
};
