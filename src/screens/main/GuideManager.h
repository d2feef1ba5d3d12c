#pragma once
// Leads new players through their first steps.

#include "core/CustomBehaviour.h"
#include "engine/object/Object.h"

class GuideManager : public CustomBehaviour, public SingleComponent<GuideManager> {
  public:
    // While it does, nothing but the step at hand can be touched.
    bool IsGuiding() const { return mOperationMask && mOperationMask->IsActive(); }

    FIELDS(mOperationMask)

  private:
    Ref<Object> mOperationMask;  // keeps touches away from everything else
};
