/*
 * Works out sizes and places of child panels for three layouts. Measure tells what the flowing
 * children need, and Arrange divides the room of Content and gives each child its rectangle
 * through Place. Arrange reuses Measure or its helpers, so a change to the sums reaches both.
 * Heights count upwards: Column and Grid begin at the upper edge and go down.
 */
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

std::vector<Vec2> Row::Sizes(const std::vector<Panel*>& children, float width) {
    std::vector<Vec2> sizes;
    // Begins with one gap too many, as each child takes off its width and a gap: two of 30 with a
    // gap of 10 in 100 leave 110 - 40 - 40 = 30.
    float left = width + gap, shares = 0;
    for (auto* child : children) {
        sizes.push_back(child->Wanted(0));
        left -= sizes.back().x + gap;
        shares += child->grow;
    }
    for (size_t i = 0; i < children.size() && width > 0; ++i) {
        float grow = children[i]->grow;
        if (grow <= 0) continue;
        // What is left may be negative, and then growing children shrink by their shares: at -20,
        // shares of 1 and 3 lose 5 and 15, though no width falls below 0. The height is asked anew
        // for the new width.
        float x = std::max(sizes[i].x + left * grow / shares, 0.f);
        sizes[i] = {x, children[i]->Wanted(x).y};
    }
    return sizes;
}

Vec2 Row::Sum(const std::vector<Vec2>& sizes) const {
    // The -gap cancels the one added after the last child; an empty row must stay at 0.
    Vec2 all{sizes.empty() ? 0 : -gap, 0};
    for (auto& size : sizes) all = {all.x + size.x + gap, std::max(all.y, size.y)};
    return all;
}

Vec2 Row::Measure(float width) {
    auto children = Flowing();
    Vec2 all = Sum(Sizes(children, 0));
    // Where the room is short, those that grow give way: their lines break, and the row is higher.
    return width > 0 && all.x > width ? Sum(Sizes(children, width)) : all;
}

void Row::Arrange() {
    auto children = Flowing();
    Rect room = Content();
    auto sizes = Sizes(children, room.width);
    // The row's alignment says where room goes that no child takes.
    float x = room.x + Across(align, room.width, Sum(sizes).x);
    for (size_t i = 0; i < children.size(); ++i) {
        Vec2 size = sizes[i];
        if (children[i]->fill == Fill::Y || children[i]->fill == Fill::Both) size.y = room.height;
        Place(*children[i], size, {x, room.y + (room.height - size.y) / 2});
        x += size.x + gap;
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
    // Growing children use up the spare height, so the column starts at the top. Without them it
    // is centred.
    float y = room.y + room.height - (shares > 0 ? 0 : left / 2);
    for (auto* child : children) {
        Vec2 wanted = SizeIn(room.width, *child);
        if (child->grow > 0) wanted.y = std::max(wanted.y + left * child->grow / shares, 0.f);
        y -= wanted.y;
        Place(*child, wanted, {room.x + Across(align, room.width, wanted.x), y});
        y -= gap;
    }
}

Vec2 Grid::Cell(const std::vector<Panel*>& children) {
    if (cell.x > 0 && cell.y > 0) return cell;
    // A side of cell above 0 is fixed; the other becomes that of the largest child.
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
    // No more columns than children, so that a short row is aligned by its real width, and at
    // least 1, as it divides below.
    int across = std::clamp(columns, 1, int(children.size()));
    // Rounded up: 7 children in 3 columns make (7 + 2) / 3 = 3 rows.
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
        Vec2 wanted = SizeIn(each.x, *children[i]);
        // The lower left corner of the cell: in 3 columns, child 4 gets column 4 % 3 = 1 and row 4
        // / 3 = 1, both counted from 0.
        Vec2 corner{left + float(i % across) * (each.x + gap.x), top - each.y - float(i / across) * (each.y + gap.y)};
        Place(*children[i], wanted, corner + (each - wanted) * 0.5f);
    }
}

}  // namespace engine
