#pragma once
// The ship cut open: all her cabins, who works there and what is made there.

#include "CabinBuildLineItem.h"
#include "ui/BaseDialog.h"

class CabinBuildDialog : public BaseDialog {
  public:
    void Started() override;
    void Update() override;
    virtual void OneGet();
    void Collections();
    void FindMaterial();

    FIELDS(mLinePrefab, mSpecialLinePrefab, mLinesTran)
    HANDLERS(OneGet, Collections, FindMaterial)

  protected:
    // Some ships keep their cabins in an order of their own, none of them spread over two decks.
    static bool IsSpecial();
    // What a change of any cabin and each second may alter.
    virtual void RefreshOneKeyBtns() {}

    std::vector<Ref<CabinBuildLineItem>> mCabinBuildLineItems;

  private:
    engine::Task<> PlayAnim();

    std::shared_ptr<const Prefab> mLinePrefab, mSpecialLinePrefab;
    Ref<Object> mLinesTran;
    bool mIsStale = false;
};
