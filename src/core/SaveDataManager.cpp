/*
 * Runs one routine for the timer and for the messages that call for a save. It sends
 * MSG_SAVE_DATA, writes the store, and on failure either asks the player what to do or shows a
 * short tip.
 */
#include "SaveDataManager.h"

#include "CommonEventType.h"
#include "MessageManager.h"
#include "PlayerPrefsEx.h"
#include "Routes.h"
#include "SaveTrouble.h"
#include "engine/Engine.h"
#include "engine/object/Register.h"
#include "ui/DialogManager.h"
#include "ui/PopComponent.h"

COMPONENT(SaveDataManager)

void SaveDataManager::Created() { KeepAlive(object); }

void SaveDataManager::Started() {
    Every(60, [this] { SaveGameData(); });
    // Every one of these is a reason to save.
    MessageManager::Hear(this,
                         {CommonEventType::COMMON_EVENT_TYPE_GAME_HIDE, CommonEventType::COMMON_EVENT_TYPE_GAME_QUIT,
                          Constant::MSG_NOTIFY_UPLOAD_REMOTE_DATA},
                         [this] { SaveGameData(); });
}

void SaveDataManager::SaveGameData() {
    // Goes out before the write, so that what hearers put into the store in answer is saved with
    // it.
    MessageManager::Instance().EmitMessage(Constant::MSG_SAVE_DATA);
    try {
        PlayerPrefsEx::Save();
        Guard(PlayerPrefsEx::MergeLog);
        // After a success the next failure is worth a dialog again.
        mPlaysUnsaved = false;
        SaveTrouble::TellOfDamage(nullptr);
    } catch (const StoreFailure& failure) {
        // The timer comes back every minute; without this test a lasting failure would open one
        // dialog after another.
        if (mPlaysUnsaved || PopComponent::Instance().IsOpen())
            return DialogManager::Instance().AddTipDialog("进度未保存");
        SaveTrouble::Ask(failure, On(this, [this] { SaveGameData(); }), On(this, [this] { mPlaysUnsaved = true; }));
    }
}
