#pragma once
// The price of something in props, a line for each kind; what the player lacks is red, until it comes in.
// content/Common/PropCosts.prefab is what it looks like.

#include "Prelude.h"
#include "engine/object/Component.h"

namespace engine {
class Image;
class Text;
}  // namespace engine

class PropCosts : public Component {
  public:
    void Created() override;
    // Answers whether the player has all of it; for work on the ship, beside what that under way will still cost.
    bool Show(const std::vector<std::string>& propsIDs, const std::vector<int64_t>& counts, bool isShipWork = false);

    FIELDS(mPropCosumeTxts, mPropCosumeImgs)

  private:
    Task<> ShowAgain();

    std::vector<Ref<Text>> mPropCosumeTxts;  // each is shown and hidden with the object around it
    std::vector<Ref<Image>> mPropCosumeImgs;
    std::vector<std::string> mPropsIDs;
    std::vector<int64_t> mCounts;
    bool mIsShipWork = false;
    bool mIsOld = false;  // it will be shown again
};
