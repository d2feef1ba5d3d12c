/*
 * Finds the shortest way between two cells of a square grid whose centre lies at the world's
 * origin. FindRoad is an A* search: a cell's rank is the way walked so far plus the straight line
 * to the end. It notes cost, father and state per cell, and the open set hands out the best cell
 * next.
 */
#include "MapMsg.h"

#include <algorithm>
#include <cmath>
#include <set>

using namespace engine;

namespace {

constexpr float kLength = 0.5f;  // of a cell
constexpr Mapnode kSteps[] = {{0, 1}, {1, 0}, {0, -1}, {-1, 0}, {1, 1}, {-1, -1}, {1, -1}, {-1, 1}};

float Distance(Mapnode a, Mapnode b) { return Vec2{float(a.x - b.x), float(a.y - b.y)}.Length(); }

}  // namespace

bool MapMsg::IsInside(Mapnode node) { return node.x >= 0 && node.y >= 0 && node.x < kCells && node.y < kCells; }

Vec2 MapMsg::GetWorldPosByMapNodePos(Mapnode node) {
    constexpr float first = -(kCells - 1) * kLength / 2;
    return {first + float(node.x) * kLength, first + float(node.y) * kLength};
}

Mapnode MapMsg::GetMapNodePosByWorldPos(Vec2 pos) {
    // Rounds down, so -0.1 falls in cell 39 and 0.1 in cell 40; cutting off the fraction would put
    // both in 40. Places outside the field give cells outside the grid.
    return {int(std::floor(pos.x / kLength)) + kCells / 2, int(std::floor(pos.y / kLength)) + kCells / 2};
}

void MapMsg::Ban(Mapnode node) {
    if (IsInside(node)) mBanned.set(size_t(Index(node)));
}

std::vector<Mapnode> MapMsg::FindRoad(Mapnode start, Mapnode end) const {
    if (start == end || !IsInside(start) || !IsInside(end)) return {};
    struct Visit {
        float startcost = 0;
        int order = 0;  // 0: not seen yet
        bool isClosed = false;
        Mapnode father;
    };
    std::vector<Visit> visits(mBanned.size());
    int seen = 1;
    // The cheapest first; of equals the one that was seen first.
    struct Open {
        float cost;
        int order;
        Mapnode node;
        // The order also keeps apart cells of equal cost, which the set would otherwise take for
        // one.
        bool operator<(const Open& other) const { return cost != other.cost ? cost < other.cost : order < other.order; }
    };
    std::set<Open> open{{Distance(start, end), seen, start}};
    visits[Index(start)].order = seen;

    while (!open.empty()) {
        Mapnode current = open.extract(open.begin()).value().node;
        auto& from = visits[Index(current)];
        from.isClosed = true;
        if (current == end) {
            std::vector<Mapnode> road;
            // Follows the fathers back from the end and leaves the start out, so the list has to
            // be turned round.
            for (Mapnode node = end; node != start; node = visits[Index(node)].father) road.push_back(node);
            std::ranges::reverse(road);
            return road;
        }
        for (auto step : kSteps) {
            Mapnode next{current.x + step.x, current.y + step.y};
            if (!IsInside(next) || (next != end && mBanned[size_t(Index(next))])) continue;
            auto& visit = visits[Index(next)];
            float cost = from.startcost + Distance(step, {}), left = Distance(next, end);
            if (visit.isClosed || (visit.order != 0 && cost >= visit.startcost)) continue;
            // The set finds an entry by its exact old cost, so it has to go before startcost
            // changes.
            if (visit.order != 0)
                open.erase({visit.startcost + left, visit.order, next});
            else
                visit.order = ++seen;
            visit.startcost = cost;
            visit.father = current;
            open.insert({cost + left, visit.order, next});
        }
    }
    return {};
}
