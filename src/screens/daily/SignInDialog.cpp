// A gift for each day on which the player comes by: a first week, and then a second one again and again.

#include "SignInItem.h"
#include "core/MessageManager.h"
#include "core/Routes.h"
#include "engine/object/Register.h"
#include "ui/BaseDialog.h"

class SignInDialog : public BaseDialog {
  public:
    void Started() override {
        MessageManager::Hear(this, {Constant::MSG_NOTIFY_NEW_DAY}, [this] { Refresh(); });
        Refresh();
    }

    FIELDS(mSignInItems)

  private:
    void Refresh() {
        constexpr int week = 7;
        int day = SignInItem::CurrentDay() > week ? week : 0;
        for (auto& item : mSignInItems) item->Show(++day);
    }

    std::vector<Ref<SignInItem>> mSignInItems;  // a week of them
};
COMPONENT(SignInDialog)
