#pragma once
// Rows of tabs of which one is chosen: with pictures as labels, or with texts.

#include "engine/assets/Asset.h"
#include "engine/object/Component.h"
#include "game.h"

namespace engine {
class Frame;
class Image;
class Panel;
class Text;
}  // namespace engine

class TabWidgetController : public Component {
  public:
    void Init(Action<int> callBack) { mCallBack = std::move(callBack); }
    void ButtonClick(std::string parameter);  // the tab's number
    void RefreshButton(int index);
    // Shows exactly these tabs.
    void SetActiveTabs(const std::vector<int>& tabIndexs);

    FIELDS(mButtonBgs, mButtonTexts, mNormalSprite, mSelectSprites, mTextNormalSprites, mTextSelectSprites)
    HANDLERS(ButtonClick)

  private:
    std::vector<Ref<Panel>> mButtonBgs;
    std::vector<Ref<Image>> mButtonTexts;
    std::shared_ptr<const Frame> mNormalSprite;  // null: only the chosen tab has a surface
    std::shared_ptr<const Frame> mSelectSprites;
    std::vector<std::shared_ptr<const Picture>> mTextNormalSprites, mTextSelectSprites;  // one for each tab
    Action<int> mCallBack;
};

class TabWightItems : public Component {
  public:
    void Init(Action<int> action);  // and chooses the first
    void InitNoSetDefault(Action<int> action) { mCallBack = std::move(action); }
    void ButtonClick(int index);
    void RefreshButton(int index);
    void SetActiveTabs(const std::vector<int>& tabIndexs);

    FIELDS(mTabBgImgs, mTabBgNormalSprite, mTabBgLightSprite, mTabTxts, mTabTxtNormalColor32, mTabTxtLightColor32,
           mTabTxtOutlineNormalColor32, mTabTxtOutlineLightColor32)
    HANDLERS(ButtonClick)

  private:
    std::vector<Ref<Panel>> mTabBgImgs;
    std::shared_ptr<const Frame> mTabBgNormalSprite, mTabBgLightSprite;
    std::vector<Ref<Text>> mTabTxts;
    Colour mTabTxtNormalColor32, mTabTxtLightColor32, mTabTxtOutlineNormalColor32, mTabTxtOutlineLightColor32;
    Action<int> mCallBack;
};
