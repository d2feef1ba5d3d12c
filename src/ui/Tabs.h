#pragma once
// Rows of tabs of which one is chosen: with pictures as labels, or with texts.

#include "Prelude.h"
#include "engine/assets/Asset.h"
#include "engine/object/Component.h"

namespace engine {
class Frame;
class Image;
class Panel;
class Prefab;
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

// With texts; content/Common/Tabs.prefab is what they look like.
class TabWightItems : public Component {
  public:
    void Created() override;
    void Started() override;
    void Init(Action<int> action);  // and chooses the first
    void InitNoSetDefault(Action<int> action) { mCallBack = std::move(action); }
    void ButtonClick(int index);
    void RefreshButton(int index);
    void SetActiveTabs(const std::vector<int>& tabIndexs);

    FIELDS(tabs, pages, mTab, mTabBgNormalSprite, mTabBgLightSprite, mTabTxtNormalColor32, mTabTxtLightColor32,
           mTabTxtOutlineNormalColor32, mTabTxtOutlineLightColor32)
    OPTIONAL(pages)

  private:
    std::vector<std::string> tabs;   // their labels
    std::vector<Ref<Object>> pages;  // what shows while its tab is chosen
    std::shared_ptr<const Prefab> mTab;
    int mChosen = -1;
    std::vector<Ref<Panel>> mTabBgImgs;
    std::shared_ptr<const Frame> mTabBgNormalSprite, mTabBgLightSprite;
    std::vector<Ref<Text>> mTabTxts;
    Colour mTabTxtNormalColor32, mTabTxtLightColor32, mTabTxtOutlineNormalColor32, mTabTxtOutlineLightColor32;
    Action<int> mCallBack;
};
