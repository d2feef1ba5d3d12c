#pragma once
// Shows a long list with only as many views as fit on the screen and two lines more. Views that leave at one end come
// back at the other, with the data that belongs there.

#include "Prelude.h"
#include "engine/object/Component.h"

namespace engine {
class Panel;
class ScrollView;
}  // namespace engine

// The screen around the list: it knows the data and makes the views.
class IReuseScrollRect {
  public:
    virtual ~IReuseScrollRect() = default;
    virtual Vec2 GetItemSize() = 0;
    virtual Vec2 GetItemGap() { return {}; }  // between the items of a line, and between lines
    virtual int GetAllDataCount() = 0;
    // Makes so many more views below the scroll view's content. Views are numbered in the order in which they are made.
    virtual std::vector<Ref<Object>> CreateUIItems(int count) = 0;
    // Has the view of that number show that piece of data.
    virtual void UpdateItem(int itemIndex, int dataIndex) = 0;
    virtual int GetEachLineCount() { return 1; }  // items beside each other in a vertical list
    // Both make the content longer; its first line stays at the upper edge.
    virtual int GetTopSpace() { return 0; }
    virtual int GetBottomSpace() { return 0; }
};

// Lies on the scroll view, which goes up and down or left and right, not both.
class ReuseScrollRectCtrl : public Component {
  public:
    // Gets the views that are thrown away; otherwise they are destroyed.
    Action<Object*> OnDestroyAction;

    void InitComponent(IReuseScrollRect* reuseScroll);
    // Makes all views anew.
    void InitData();
    // After a change of the data: shows again what lies at dataIndex and after it (-1: all).
    void RefreshScroll(int dataIndex);
    void RefreshOneItem(int dataIndex);
    // It may have got another size, or a size at all, since it was last seen.
    void Enabled() override { FrameTick(); }
    void FrameTick() override;
    void Destroyed() override { ClearUIItems(); }

  private:
    void Measure();
    void CreateViews();
    void ShowFrom(int dataIndex);
    void UpdateUIData(int itemIndex, int dataIndex);
    void ClearUIItems();
    Vec2 PlaceOf(int dataIndex) const;

    IReuseScrollRect* reuseScroll = nullptr;
    Ref<ScrollView> scrollRect;
    Ref<Panel> content;
    Vec2 view;             // in which the items show
    Vec2 itemSize, pitch;  // from one item to the next, gap included
    int allDataCount = 0, eachLine = 1, needCreateItemCount = 0;
    float startSpaceX = 0;  // centres the lines
    struct Item {
        Ref<Object> view;
        int dataIndex = -1;  // none yet
    };
    std::vector<Item> uiItems;  // in the order of their making
};
