#pragma once
// The window of a cabin: who works there, what they bring, and what its next level takes.

#include "CabinBuildCommonMsg.h"
#include "ui/BaseDialog.h"

class CabinBuildNoProductionSpecialItem;
class CabinHead;

class CabinBuildMsgDialog : public BaseDialog {
  public:
    void Started() override;
    void Update() override;
    void Close() override;

    FIELDS(mHead, mCabinBuildNoProducitonSpecialItem)

  protected:
    virtual CabinBuildCommonMsg ChosenRoom() const;
    virtual void RefreshState();
    bool IsHouse() const;  // for collectibles

    CabinBuildCommonMsg mRoom;
    Ref<CabinBuildNoProductionSpecialItem> mCabinBuildNoProducitonSpecialItem;

  private:
    Ref<CabinHead> mHead;
    bool mIsStale = false;
};
