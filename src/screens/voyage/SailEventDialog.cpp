/*
 * Finds the sail event that the dialog is about, shows it in the window and lets the derived
 * dialog fill in the rest through Refresh, both at the start and after goods were received.
 */
#include "SailEventDialog.h"

#include "engine/object/Register.h"
#include "rules/Goods.h"
#include "rules/SailRoute.h"

COMPONENT(SailEventDialog)

const Static_SailEvent_t* SailEventDialog::Event() const {
    // An eventID parameter goes before the event where the ship lies; with neither, the id is 0.
    auto* here = GameFunction::GetCurrentSailEvent();
    int id = GetParameter("eventID").Get<int>(here ? here->sailEventID : 0);
    return StaticDataInterface::SailEvent->GetSailEvent(id);
}

void SailEventDialog::Started() {
    if (auto* event = Event()) mWindow->Show(*event);
    Refresh();
}

GoodsCallback SailEventDialog::ShowReceived() {
    return GameFunction::ShowReceived(On(this, [this] { Refresh(); }));
}
