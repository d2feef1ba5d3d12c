/*
 * Decides at the start of a drag whether the item or its list moves, and sends the rest of that
 * drag the same way. A dragged item changes to DragParent, follows the pointer there and goes back
 * to OriginParent at the end.
 */
#include "IDragableScrollViewItem.h"

#include <cmath>

#include "engine/controls/ScrollView.h"
#include "engine/object/Register.h"

COMPONENT(IDragableScrollViewItem)

void IDragableScrollViewItem::Created() {
    // This setting belongs to the shared Input, so it reaches beyond this item.
    Input::Instance().multiTouch = false;
    if (!OriginParent) OriginParent = object->Parent();
    if (!Scroll) Scroll = object->GetAbove<ScrollView>();
}

void IDragableScrollViewItem::DragBegin(const PointerEvent& event) {
    Vec2 way = event.position - event.pressed;
    // The larger part of the way decides: 10 across and 30 up moves the item, while equal parts
    // scroll the list.
    _isDragItem = std::abs(way.y) > std::abs(way.x);
    if (_isDragItem)
        OnItemBeginDrag(event);
    else
        Scroll->DragBegin(event);
}

void IDragableScrollViewItem::Drag(const PointerEvent& event) {
    if (_isDragItem)
        OnItemDrag(event);
    else
        Scroll->Drag(event);
}

void IDragableScrollViewItem::DragEnd(const PointerEvent& event) {
    if (_isDragItem)
        OnItemEndDrag(event);
    else
        Scroll->DragEnd(event);
    _isDragItem = false;
}

void IDragableScrollViewItem::OnItemBeginDrag(const PointerEvent& event) {
    object->AsPanel()->SetFree();
    // The new parent comes before the position, which is worked out in DragParent's space.
    object->SetParent(&*DragParent);
    SetDraggedPosition(event);
}

void IDragableScrollViewItem::OnItemEndDrag(const PointerEvent&) {
    // The parent is restored first, because the anchored position of zero is relative to it.
    object->SetParent(&*OriginParent);
    object->AsPanel()->SetAnchoredPosition({0, 0});
}

void IDragableScrollViewItem::SetDraggedPosition(const PointerEvent& event) {
    // Only x and y follow the pointer; z keeps its value.
    object->SetPosition(Vec3(event.In(*DragParent), object->Position().z));
}
