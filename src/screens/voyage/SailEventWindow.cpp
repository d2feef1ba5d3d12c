/*
 * Puts an event's name, picture and description into the common dialog shell, and holds the button
 * that leaves it. The event version of Show goes through the one for title and picture, which
 * leaves the description alone.
 */
#include "SailEventWindow.h"

#include "StaticData/StaticTranslationText.h"
#include "actions/Compass.h"
#include "engine/controls/Image.h"
#include "engine/controls/Text.h"
#include "engine/object/Object.h"
#include "engine/object/Register.h"
#include "ui/BaseDialog.h"
#include "ui/DialogWindow.h"
#include "ui/UnityHelper.h"

COMPONENT(SailEventWindow)

void SailEventWindow::Show(const Static_SailEvent_t& event) {
    // The name is passed as it is, since the other Show translates it.
    Show(event.EventName, event.Icon);
    mEventDes->SetText(Translated(event.Des));
}

void SailEventWindow::Show(const std::string& title, const std::string& picture) {
    object->Get<DialogWindow>()->SetTitle(Translated(title));
    UnityHelper::UpdateSprite("Dialog/EventDialog/Res/" + picture + ".png", mEventIcon);
}

// The button that closes the dialog and has the ship sail on.
class SailOn : public Component {
  public:
    void GoOn() {
        auto* dialog = object->GetAbove<BaseDialog>();
        // A second press during closing would have the ship sail on twice.
        if (dialog->GetDestroy()) return;
        dialog->Close();
        ApiHelper::GoOnSail();
    }
    HANDLERS(GoOn)
};
COMPONENT(SailOn)
