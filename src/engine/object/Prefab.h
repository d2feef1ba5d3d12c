#pragma once
// Scene objects as people write them. A tag is a control or a registered component; its attributes are that component's
// fields, its children the objects below it. docs/templates.md tells all that a file can say.

#include <functional>
#include <memory>
#include <string>

#include "Element.h"
#include "Object.h"

namespace engine {

// A whole template file, or a <Template> inside one.
class Prefab : public Asset {
  public:
    std::shared_ptr<const ElementFile> file;
    Element root;
};
template <>
std::shared_ptr<const Prefab> LoadAsset(std::string_view path);

// Gets the pictures ready that the template shows, while there is still time; PicturesAreReady (Pages.h) says when.
void PicturesWillShow(const Prefab& prefab);

// Builds the template below the parent (null: at the root of the scene). Its components are created when this returns;
// they start before the next frame.
Object* Instantiate(const std::shared_ptr<const Prefab>& prefab, Object* parent = nullptr);
// Builds once more what the object was built from.
Object* Instantiate(const Object& like, Object* parent = nullptr);
// One text made by code, as a template would have it: MakeText("Set sail", "label", parent)
Object* MakeText(const std::string& text, const std::string& style, Object* parent);

}  // namespace engine
