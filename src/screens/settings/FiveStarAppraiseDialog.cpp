// Asks whether the player likes the game, and where they want to say so.

#include "core/Dialogs.h"
#include "core/GameSettings.h"
#include "engine/object/Object.h"
#include "engine/object/Register.h"
#include "model/UserModel.h"
#include "platform/SDKManager.h"
#include "ui/BaseDialog.h"
#include "ui/DialogManager.h"

class FiveStarAppraiseDialog : public BaseDialog {
  public:
    void Started() override {
        // Noted on opening, before any answer, so it also counts for a player who just closes the
        // dialog.
        UserModel::Writable().ShowFiveStar();
        mRoast->SetActive(GameSettings::Instance().NetEnable);
    }
    void ButtonClick(std::string answer) {
        if (answer == "five") {
            SDKManager::Instance().InAppRating();
            // Noted once the rating has been asked for; whether the player really rated isn't
            // known here.
            UserModel::Writable().OpenFiveStar();
        } else if (answer == "roast") {
            DialogManager::Instance().CreateDialog(Constant::AppraiseDialog);
        }
        // Reached by each answer, also by one that is neither "five" nor "roast".
        Close();
    }
    FIELDS(mRoast)
    HANDLERS(ButtonClick)

  private:
    Ref<Object> mRoast;
};
COMPONENT(FiveStarAppraiseDialog)
