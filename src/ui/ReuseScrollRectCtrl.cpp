#include "ReuseScrollRectCtrl.h"

#include <algorithm>
#include <cmath>

#include "engine/controls/ScrollView.h"
#include "engine/object/Register.h"

COMPONENT(ReuseScrollRectCtrl)

void ReuseScrollRectCtrl::InitComponent(IReuseScrollRect* owner) {
    scrollRect = object->Get<ScrollView>();
    if (scrollRect->horizontal == scrollRect->vertical) {
        LogWarning("该组件暂时只支持上下或者左右滑动");
        return;
    }
    content = scrollRect->content->AsPanel();
    reuseScroll = owner;
    scrollRect->changed.Add(On(this, [this] { ShowFrom(allDataCount); }));
    InitData();
}

void ReuseScrollRectCtrl::InitData() {
    Measure();
    ClearUIItems();
    CreateViews();
    ShowFrom(0);
}

void ReuseScrollRectCtrl::Measure() {
    itemSize = reuseScroll->GetItemSize();
    pitch = itemSize + reuseScroll->GetItemGap();
    allDataCount = reuseScroll->GetAllDataCount();
    view = scrollRect->ViewSize();
    if (scrollRect->horizontal) {
        eachLine = 1;
        content->SetSize({pitch.x * float(allDataCount), 0});
        needCreateItemCount = ToInt(std::ceil(view.x / pitch.x)) + 2;
    } else {
        eachLine = std::max(reuseScroll->GetEachLineCount(), 1);
        int lines = (allDataCount + eachLine - 1) / eachLine;
        int space = reuseScroll->GetTopSpace() + reuseScroll->GetBottomSpace();
        content->SetSize({0, pitch.y * float(lines) + float(space)});
        startSpaceX = (pitch.x - itemSize.x + view.x - pitch.x * float(eachLine)) / 2;
        needCreateItemCount = eachLine * (ToInt(std::ceil(view.y / pitch.y)) + 2);
    }
    needCreateItemCount = std::clamp(needCreateItemCount, 0, std::max(allDataCount, 0));
}

void ReuseScrollRectCtrl::CreateViews() {
    int missing = needCreateItemCount - int(uiItems.size());
    if (missing <= 0) return;
    for (auto& view : reuseScroll->CreateUIItems(missing)) {
        if (Panel* panel = view->AsPanel()) panel->SetAnchor({0, 1});
        uiItems.push_back({view});
    }
}

// The middle of the item, seen from the content's upper left corner.
Vec2 ReuseScrollRectCtrl::PlaceOf(int dataIndex) const {
    if (scrollRect->horizontal) return {pitch.x * float(dataIndex) + itemSize.x / 2, -content->Size().y / 2};
    int line = dataIndex / eachLine, column = dataIndex % eachLine;
    return {startSpaceX + pitch.x * float(column) + itemSize.x / 2, -(itemSize.y / 2 + pitch.y * float(line))};
}

// What a view shows follows from how far the list is scrolled: data number d is always shown by view d modulo their
// number, so that a step of one line gives only one line of views new data, and a jump gives each view new data once.
// Views that show what lies at dataIndex or after it are told again in any case.
void ReuseScrollRectCtrl::ShowFrom(int dataIndex) {
    int count = int(uiItems.size());
    if (count == 0) return;
    Vec2 at = scrollRect->NormalisedPosition(), all = content->Size();
    float lines = scrollRect->horizontal
                      ? ((all.x - view.x) * std::clamp(at.x, 0.f, 1.f) - itemSize.x / 2) / pitch.x
                      : ((all.y - view.y) * (1 - std::clamp(at.y, 0.f, 1.f)) - itemSize.y / 2) / pitch.y;
    // One line stays above the first that is wholly seen.
    int head = std::max(std::min(ToInt(std::floor(lines)) * eachLine, allDataCount - count), 0);
    for (int shown = head; shown < head + count; ++shown) {
        auto& item = uiItems[shown % count];
        if (shown >= allDataCount) {
            item.view->SetActive(false);
            item.dataIndex = -1;
        } else if (item.dataIndex != shown || shown >= dataIndex) {
            item.dataIndex = shown;
            item.view->SetPosition(PlaceOf(shown));
            UpdateUIData(shown % count, shown);
        }
    }
}

void ReuseScrollRectCtrl::UpdateUIData(int itemIndex, int dataIndex) {
    uiItems[itemIndex].view->SetActive(true);
    reuseScroll->UpdateItem(itemIndex, dataIndex);
}

void ReuseScrollRectCtrl::RefreshScroll(int dataIndex) {
    Measure();
    CreateViews();
    ShowFrom(dataIndex);
}

void ReuseScrollRectCtrl::FrameTick() {
    if (reuseScroll && scrollRect->ViewSize() != view) RefreshScroll(-1);
}

void ReuseScrollRectCtrl::RefreshOneItem(int dataIndex) {
    for (size_t i = 0; i < uiItems.size(); ++i)
        if (uiItems[i].dataIndex == dataIndex) UpdateUIData(int(i), dataIndex);
}

void ReuseScrollRectCtrl::ClearUIItems() {
    auto items = std::exchange(uiItems, {});
    for (auto& item : items) {
        if (!item.view) continue;
        if (OnDestroyAction)
            OnDestroyAction(item.view.get());
        else
            Destroy(item.view.get());
    }
}
