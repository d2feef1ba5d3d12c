#pragma once
// What opens where the ship has stopped. It can be closed and opened again until the player sails on.

#include "SailEventWindow.h"
#include "actions/Answers.h"
#include "engine/controls/Text.h"
#include "ui/BaseDialog.h"

class SailEventDialog : public BaseDialog {
  public:
    void Started() override;
    FIELDS(mWindow)

  protected:
    const Static_SailEvent_t* Event() const;
    virtual void Refresh() {}  // shows what there is to do
    // For actions that bring something in.
    GoodsCallback ShowReceived();

    Ref<SailEventWindow> mWindow;
};
