#include "SailEventDialog.h"

#include "engine/object/Register.h"
#include "rules/Goods.h"
#include "rules/SailRoute.h"

COMPONENT(SailEventDialog)

const Static_SailEvent_t* SailEventDialog::Event() const {
    auto* here = GameFunction::GetCurrentSailEvent();
    int id = GetParameter("eventID").Get<int>(here ? here->sailEventID : 0);
    return StaticDataInterface::SailEvent->GetSailEvent(id);
}

void SailEventDialog::Started() {
    if (auto* event = Event()) mWindow->Show(*event);
    Refresh();
}

ApiHelper::GoodsCallback SailEventDialog::ShowReceived() {
    return On(this, [this](int error, const ApiHelper::GoodsList& received) {
        if (error) return;
        Refresh();
        GameFunction::OpenRewardDialog(received);
    });
}
