// Hides what lies in it while a dialog covers the whole screen: what nobody sees costs nothing. It waits a moment
// before it hides, so that a dialog that closes at once leaves no flicker.

#include "DialogManager.h"
#include "engine/object/Object.h"
#include "engine/object/Register.h"

class HideRender : public CustomBehaviour {
  public:
    void Update() override {
        bool hide = mIsHideWhenDialogOverall && DialogManager::Instance().IsExistFullSceenDialog();
        if (hide == mIsHided) return;
        mIsHided = hide;
        RemoveScheduler(mDelayChangeScheduler);
        if (hide)
            mDelayChangeScheduler = After(0.5f, [this] { Show(0); });
        else
            Show(1);
    }

    FIELDS(mIsHideWhenDialogOverall)

  private:
    void Show(float alpha) { object->shade.alpha = alpha; }

    bool mIsHideWhenDialogOverall = true;
    bool mIsHided = false;
    int64_t mDelayChangeScheduler = -1;
};
COMPONENT(HideRender)
