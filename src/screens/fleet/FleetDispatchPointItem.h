#pragma once
// An island that the scouts have found, at one of the places of the sea map.

#include "Prelude.h"
#include "engine/object/Object.h"

namespace engine {
class Image;
class Text;
}  // namespace engine

class FleetDispatchPointItem : public Component {
  public:
    void Init(int land, int place);  // 0: there is none
    void SetSelectState(bool isChosen) { mLight->SetActive(isChosen); }
    Vec2 GetTargetPos() const;  // where ships land, on the map
    void ButtonClick() { mSelectFunc(mLandPos); }

    Action<int> mSelectFunc;  // gets its place

    FIELDS(mImageIcon, mTextName, mTextLevel, mImageRare, mLight)
    HANDLERS(ButtonClick)

  private:
    Ref<Image> mImageIcon;
    Ref<Text> mTextName, mTextLevel;
    Ref<Object> mImageRare, mLight;
    int mLandId = -1, mLandPos = 0;
};
