// What the player can tap while the ship sails: the way to the sea map.

#include "core/AudioManager.h"
#include "core/Constant.h"
#include "core/MessageManager.h"
#include "engine/object/Object.h"
#include "engine/object/Register.h"
#include "rules/Unlock.h"
#include "ui/DialogManager.h"

// Shows itself while the main dialog is shown and hides with it, following the two messages it
// subscribes to.
class SailingButtons : public Component, public IMessageHandler {
  public:
    void Started() override {
        for (auto* route : {Constant::MSG_NOTIFY_SHOW_MAIN_DIALOG, Constant::MSG_NOTIFY_HIDE_MAIN_DIALOG})
            MessageManager::Instance().AddListener(route, this);
    }
    // Undoes both subscriptions from Started, so that no message is delivered to an object that is
    // gone.
    void Destroyed() override { MessageManager::Instance().RemoveListenerAll(this); }
    void MessageCallbackHandler(const std::string& route, const Value&) override {
        // Only two routes are subscribed, so whatever is not "show" means "hide".
        SetActive(route == Constant::MSG_NOTIFY_SHOW_MAIN_DIALOG);
    }
    void OpenSeaMap() {
        AudioManager::Instance().PlayDefaultClickSound();
        if (GameFunction::IsUnlockFunctionSeaMap(true))
            DialogManager::Instance().CreateDialog(Constant::SeaMapDialog, {{"isPassChapter", false}});
    }
    HANDLERS(OpenSeaMap)
};
COMPONENT(SailingButtons)
