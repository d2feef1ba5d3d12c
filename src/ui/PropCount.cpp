// How much of a prop the player has, with its picture; content/Common/PropCount.prefab is what it looks like.

#include "StaticData/StaticProp.h"
#include "UnityHelper.h"
#include "core/MessageManager.h"
#include "core/Routes.h"
#include "engine/controls/Image.h"
#include "engine/controls/Text.h"
#include "engine/object/Register.h"
#include "model/UserModel.h"
#include "rules/Numbers.h"

// The picture is set once at the start, since mPropID decides it; the count is written then and
// again with every MSG_UPDATE_PROPS.
class PropCount : public Component {
  public:
    void Started() override {
        MessageManager::Hear(this, {Constant::MSG_UPDATE_PROPS}, [this] { Refresh(); });
        // An id that the table lacks leaves the picture as it is, and the count is still written.
        if (auto* prop = StaticDataInterface::Props->GetProps(mPropID))
            UnityHelper::UpdateSprite("Common/ImageRes/PropIcons/" + prop->SmallIcon + ".png", mIcon);
        Refresh();
    }
    FIELDS(mPropID, mIcon, mCount)

  private:
    // Reads the present count from the model each time, so the message needn't say which prop
    // changed or by how much.
    void Refresh() { mCount->SetText(GameFunction::GetScienceNumber(UserModel::Instance().PropCount(mPropID))); }

    std::string mPropID;
    Ref<Image> mIcon;
    Ref<Text> mCount;
};
COMPONENT(PropCount)
