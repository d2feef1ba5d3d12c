#pragma once
// The guns of one quality, from which the player picks one for a place on the ship; arrows lead to better and worse
// ones.

#include "GunLook.h"
#include "engine/object/Prefab.h"

// One of them, with the number of places on which it may still stand.
class ChangeGunItem : public Component {
  public:
    void Init(const std::string& gunID, Action<std::string> picked);
    void SetEmpty();
    void ShowSelectFlag(const std::string& gunID);
    void ButtonClick();

    FIELDS(mHaveGunObj, mLook, mLockRoot, mOnWarCount, mGunRed, mChangeGunChooseLight)
    HANDLERS(ButtonClick)

  private:
    void SetGunRed();

    Ref<Object> mHaveGunObj;
    Ref<GunLook> mLook;
    Ref<Object> mLockRoot;
    Ref<Text> mOnWarCount;
    Ref<Object> mGunRed, mChangeGunChooseLight;
    std::string mGunID;  // "": an empty cell
    Action<std::string> mChangeItemCallBack;
};

class ChangeGunDialog : public Component {
  public:
    // Shows the page with this gun.
    void Init(const std::string& gunID, Action<std::string> picked);
    void ShowSelectFlag(const std::string& gunID);
    void ButtonRight() { TurnTo(mCurQuality - 1); }
    void ButtonLeft() { TurnTo(mCurQuality + 1); }

    // The best gun that can still be mounted, of this quality or a lower one; "" if there is none.
    static std::string GetMaxGunID(int bestQuality);

    FIELDS(mGunItem, mChangeGunParent, mGunQulityImg)
    HANDLERS(ButtonRight, ButtonLeft)

  private:
    void InitByQuality(int quality);
    void TurnTo(int quality);

    std::shared_ptr<const Prefab> mGunItem;
    Ref<Object> mChangeGunParent;
    Ref<Image> mGunQulityImg;
    std::vector<Ref<ChangeGunItem>> mChangeGunItemList;  // made once, used for each page
    std::string mSelectGunID;
    int mCurQuality = 0;
    Action<std::string> mCallBack;
};
