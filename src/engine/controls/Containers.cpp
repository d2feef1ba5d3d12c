#include "Containers.h"

#include <algorithm>

#include "../object/Register.h"

namespace engine {
COMPONENT(Row)
COMPONENT(Column)
COMPONENT(Grid)

namespace {
float Across(Align align, float room, float wanted) {
    return align == Align::Start ? 0 : align == Align::End ? room - wanted : (room - wanted) / 2;
}
}  // namespace

Vec2 Row::Measure(float) {
    Vec2 all;
    auto children = Flowing();
    for (auto* child : children) {
        Vec2 wanted = child->Wanted(0);
        all = {all.x + wanted.x, std::max(all.y, wanted.y)};
    }
    if (!children.empty()) all.x += gap * float(children.size() - 1);
    return all;
}

void Row::Arrange() {
    auto children = Flowing();
    Rect room = Content();
    float left = room.width - Measure(0).x, shares = 0;
    for (auto* child : children) shares += child->grow;
    // Without a child that grows, the row's alignment says where the rest of the room goes.
    float x = room.x + (shares > 0 ? 0 : Across(align, left, 0));
    for (auto* child : children) {
        Vec2 wanted = child->Wanted(0);
        if (child->grow > 0) {
            wanted.x = std::max(wanted.x + left * child->grow / shares, 0.f);
            wanted.y = child->Wanted(wanted.x).y;
        }
        if (child->fill == Fill::Y || child->fill == Fill::Both) wanted.y = room.height;
        Place(*child, wanted, {x, room.y + (room.height - wanted.y) / 2});
        x += wanted.x + gap;
    }
}

Vec2 Column::Measure(float width) {
    Vec2 all;
    auto children = Flowing();
    for (auto* child : children) {
        Vec2 wanted = child->Wanted(width);
        all = {std::max(all.x, wanted.x), all.y + wanted.y};
    }
    if (!children.empty()) all.y += gap * float(children.size() - 1);
    return all;
}

void Column::Arrange() {
    auto children = Flowing();
    Rect room = Content();
    float left = room.height - Measure(room.width).y, shares = 0;
    for (auto* child : children) shares += child->grow;
    float y = room.y + room.height - (shares > 0 ? 0 : left / 2);
    for (auto* child : children) {
        Vec2 wanted = child->Wanted(room.width);
        if (child->grow > 0) wanted.y = std::max(wanted.y + left * child->grow / shares, 0.f);
        if (child->fill == Fill::X || child->fill == Fill::Both) wanted.x = room.width;
        y -= wanted.y;
        Place(*child, wanted, {room.x + Across(align, room.width, wanted.x), y});
        y -= gap;
    }
}

Vec2 Grid::Cell(const std::vector<Panel*>& children) {
    if (cell.x > 0 && cell.y > 0) return cell;
    Vec2 most = cell;
    for (auto* child : children) {
        Vec2 wanted = child->Wanted(cell.x);
        most = {std::max(most.x, cell.x > 0 ? cell.x : wanted.x), std::max(most.y, cell.y > 0 ? cell.y : wanted.y)};
    }
    return most;
}

Vec2 Grid::Measure(float) {
    auto children = Flowing();
    if (children.empty()) return {};
    Vec2 each = Cell(children);
    int across = std::clamp(columns, 1, int(children.size()));
    int rows = (int(children.size()) + across - 1) / across;
    return {each.x * float(across) + gap.x * float(across - 1), each.y * float(rows) + gap.y * float(rows - 1)};
}

void Grid::Arrange() {
    auto children = Flowing();
    if (children.empty()) return;
    Vec2 each = Cell(children), all = Measure(0);
    Rect room = Content();
    int across = std::clamp(columns, 1, int(children.size()));
    float left = room.x + Across(align, room.width, all.x), top = room.y + room.height;
    for (int i = 0; i < int(children.size()); ++i) {
        Vec2 wanted = children[i]->Wanted(each.x);
        Vec2 corner{left + float(i % across) * (each.x + gap.x), top - each.y - float(i / across) * (each.y + gap.y)};
        Place(*children[i], wanted, corner + (each - wanted) * 0.5f);
    }
}

}  // namespace engine
