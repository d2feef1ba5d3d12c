#pragma once
// The sign of a chapter on the sea map.

#include "Prelude.h"
#include "engine/assets/Asset.h"
#include "engine/object/Component.h"

namespace engine {
class Image;
class Rig;
class Text;
}  // namespace engine
struct Static_Chapter_t;

class MapItem : public Component {
  public:
    // `open` shows the way through the chapter, for a tap on the one where the player is.
    void Init(const Static_Chapter_t& chapter, Action<> open);
    // Clouds lie over a new chapter and drift apart. The way there is the compass, not a tap.
    void Cover();
    void PlayUnlock();
    void ButtonClick();

    FIELDS(mMapIcon, mMapIcons, mLockTxt, mIndex, mUnlockImg, mUnlockContentTxt, mUnlockSk)
    HANDLERS(ButtonClick)

  private:
    Ref<Image> mMapIcon;
    std::vector<std::shared_ptr<const Picture>> mMapIcons;  // locked, passed, current
    Ref<Text> mLockTxt, mIndex;                             // its name and number
    Ref<Object> mUnlockImg;                                 // a look at what it brings
    Ref<Text> mUnlockContentTxt;
    Ref<Rig> mUnlockSk;
    int mChapterIndex = 0;
    bool mIslock = false;
    bool mIsCanClickLand = false;  // it was opened just now
    Action<> mCallBack;
};
