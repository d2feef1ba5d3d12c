/*
 * Two passes paint the tree of objects. The sea is first flattened by Collect into items with
 * their matrix and shade, which are sorted by depth and drawn one by one; canvases in the sea stay
 * whole as single items. Screen canvases follow on top, each walked by DrawTree in tree order.
 * Both walks carry matrix and shade downwards and drop a branch that is inactive or has no alpha
 * left.
 */
#include "View.h"

#include <algorithm>

#include "../Engine.h"
#include "../Log.h"
#include "../controls/Canvas.h"
#include "../object/Register.h"
#include "Camera.h"
#include "Painter.h"

namespace engine {
namespace {

void FindCanvases(Object& object, bool inSea, std::vector<Canvas*>& canvases) {
    if (!object.IsActive()) return;
    auto* canvas = dynamic_cast<Canvas*>(object.AsPanel());
    if (canvas && canvas->inSea == inSea) canvases.push_back(canvas);
    // The search ends at a canvas of either kind, so one nested in another isn't listed; it is
    // drawn as part of the outer one.
    if (canvas) return;
    for (auto* child : object.Children()) FindCanvases(*child, inSea, canvases);
}

std::vector<Canvas*> FindCanvases(bool inSea) {
    std::vector<Canvas*> canvases;
    FindCanvases(Engine::Instance().Scene(), inSea, canvases);
    // Kept objects come second, and the stable sorts of the callers leave them later, thus on top,
    // where order or depth is equal.
    FindCanvases(Engine::Instance().Kept(), inSea, canvases);
    return canvases;
}

// The screen's origin is the middle of the window with y up, while pixels count down from the
// upper left. In a window of 1080 by 1920 at scale 2, the point (100, 50) lands at (740, 860).
Matrix ScreenToWindow() {
    auto& engine = Engine::Instance();
    float scale = engine.CanvasScale();
    return {scale, 0, 0, -scale, engine.windowSize.x / 2, engine.windowSize.y / 2};
}

}  // namespace

std::vector<Canvas*> View::Canvases() {
    auto canvases = FindCanvases(false);
    std::stable_sort(canvases.begin(), canvases.end(), [](auto* a, auto* b) { return a->order < b->order; });
    return canvases;
}

std::vector<Canvas*> View::Boards() {
    auto boards = FindCanvases(true);
    auto depth = [](Canvas* board) { return board->object->WorldPosition().z; };
    std::stable_sort(boards.begin(), boards.end(), [&](auto* a, auto* b) { return depth(a) > depth(b); });
    return boards;
}

Matrix View::ToWindow(const Object& object) {
    bool onScreen = false;
    // The walk starts at the object itself and goes on past canvases in the sea, until it meets a
    // screen canvas or the root.
    for (auto* above = &object; above && !onScreen; above = above->Parent())
        if (auto* canvas = dynamic_cast<Canvas*>(above->AsPanel())) onScreen = !canvas->inSea;
    if (onScreen) return ScreenToWindow() * object.World();
    return Camera::Exists() ? Camera::Instance().ToWindow() * object.World() : object.World();
}

// DrawTree multiplies the object's local matrix in by itself, so it has to be taken out here, or
// it would count twice.
Matrix View::Around(const Object& object) { return ToWindow(object) * object.Local().Inverse(); }

void View::Draw(Painter& painter) {
    Layout::Settle();
    auto& engine = Engine::Instance();
    painter.textScale = engine.CanvasScale();
    if (Camera::Exists() && Camera::Instance().object->IsActiveInTree()) {
        mItems.clear();
        Matrix camera = Camera::Instance().ToWindow();
        Collect(engine.Scene(), camera, 0, {});
        Collect(engine.Kept(), camera, 0, {});
        // At equal depth the order of collecting stays, so an object's own components are painted
        // before those of its children.
        std::stable_sort(mItems.begin(), mItems.end(), [](auto& a, auto& b) { return a.z > b.z; });
        for (auto& item : mItems) {
            if (item.component)
                DrawOne(painter, *item.component, item.toWindow, item.shade);
            else
                DrawTree(painter, *item.object, item.toWindow, item.shade);
        }
    }
    for (auto* canvas : Canvases()) DrawTree(painter, *canvas->object, Around(*canvas->object), {});
}

void View::DrawOne(Painter& painter, Component& component, const Matrix& toWindow, const Shade& shade) {
    // Neighbours in the sorted list can come from different branches, so the shade is set anew for
    // each component.
    painter.shade = shade;
    Guard([&] { component.Draw(painter, toWindow, shade.alpha); });
}

void View::Collect(Object& object, const Matrix& around, float z, const Shade& shadeAround) {
    if (!object.IsActive()) return;
    // Depth adds up along the branch: a child at -2 under a parent at 5 gets 3 and is painted
    // after it, being nearer.
    z += object.Position().z;
    Panel* panel = object.AsPanel();
    if (auto* canvas = dynamic_cast<Canvas*>(panel)) {
        // The item gets the surrounding matrix and shade, not the canvas's own, because DrawTree
        // will apply those.
        if (canvas->inSea) mItems.push_back({z, &object, nullptr, around, shadeAround});
        return;
    }
    Shade shade = object.shade.In(shadeAround);
    if (panel) shade.alpha *= panel->alpha;
    if (shade.alpha <= 0) return;
    Matrix toWindow = around * object.Local();
    for (auto* component : object.Components())
        if (component->Type().draws) mItems.push_back({z, &object, component, toWindow, shade});
    for (auto* child : object.Children()) Collect(*child, toWindow, z, shade);
}

void View::DrawTree(Painter& painter, Object& object, const Matrix& around, const Shade& shadeAround) {
    if (!object.IsActive()) return;
    Panel* panel = object.AsPanel();
    Shade shade = object.shade.In(shadeAround);
    if (panel) shade.alpha *= panel->alpha;
    if (shade.alpha <= 0) return;
    Matrix toWindow = around * object.Local();
    // The flag holds for this branch only: it is remembered here and put back at the end, so that
    // siblings don't inherit it. The returns above come before it changes.
    bool rehearses = painter.rehearses;
    if (panel) painter.rehearses |= panel->rehearses;
    for (auto* component : object.Components())
        if (component->Type().draws) DrawOne(painter, *component, toWindow, shade);
    bool clips = panel && panel->Clips();
    // The clip opens after the panel's own components, so it cuts only the children.
    if (clips) painter.BeginClip(panel->Area(), toWindow);
    for (auto* child : object.Children()) DrawTree(painter, *child, toWindow, shade);
    if (clips) painter.EndClip();
    painter.rehearses = rehearses;
}

}  // namespace engine
