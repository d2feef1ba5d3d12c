#pragma once
// How the tree of objects becomes a picture: the sea through its camera, by depth, then the screen's canvases, by their
// order.

#include <vector>

#include "../Singleton.h"
#include "../object/Geometry.h"

namespace engine {

class Canvas;
class Component;
class Object;
class Painter;

class View : public Singleton<View> {
  public:
    void Draw(Painter& painter);

    // The active ones of the screen, the lowest first.
    static std::vector<Canvas*> Canvases();
    // The small ones that hang in the sea, the farthest first.
    static std::vector<Canvas*> Boards();
    // From the object's own space to pixels, through its canvas or the camera.
    static Matrix ToWindow(const Object& object);
    // The same from its parent's space.
    static Matrix Around(const Object& object);

  private:
    struct Item {
        float z;
        Object* object;
        Component* component;  // null: the object is a small canvas, drawn as a whole
        Matrix toWindow;
        Shade shade;
    };
    void Collect(Object& object, const Matrix& around, float z, const Shade& shadeAround);
    void DrawTree(Painter& painter, Object& object, const Matrix& around, const Shade& shadeAround);
    static void DrawOne(Painter& painter, Component& component, const Matrix& toWindow, const Shade& shade);
    std::vector<Item> mItems;
};

}  // namespace engine
