#pragma once
// The game as an application: tells everyone when the player leaves and comes back, counts the time played, and decides
// what the device's back key does.

#include "core/CustomBehaviour.h"

class CommonEvent : public CustomBehaviour, public SingleComponent<CommonEvent> {
  public:
    static constexpr char SaveKey_Total_Game_Time[] = "SaveKey_Total_Game_Time";
    // Seconds since the game was installed, in steps of 10.
    float GetTotalGameTime() const { return float(mTotalGameTime); }

    // The back key calls the newest listener whose object still exists, unless a question, a dialog or a guide takes
    // it.
    static void AddBackKeyListenner(Action<> callback, Object* bindObj);
    static void RemoveBackKeyListenner(const Action<>& callback);
    static void RemoveBackKeyListenner(Object* obj);

    void Created() override;
    void Started() override;
    void FocusChanged(bool focused) override { focused ? OnGameShow() : OnGameHide(); }
    void Quitting() override { OnGameQuit(); }
    void BackKeyUp() override { OnBackKeyUp(); }

  private:
    struct BackKeyListennerInfo {
        Action<> callback;
        Ref<Object> bindObj;
    };

    void OnGameShow();
    void OnGameHide();
    void OnGameQuit();
    void OnBackKeyUp();

    int mTotalGameTime = 0;
    std::vector<BackKeyListennerInfo> mBackKeyListennerList;  // the oldest first
};
