#pragma once
// One element of a file that people write (templates, scenes, styles, settings), and its place there, for messages.

#include <functional>
#include <memory>
#include <string>
#include <string_view>

#include "../assets/Asset.h"

namespace engine {

class ElementFile;

class Element {
  public:
    Element() = default;
    Element(const ElementFile* file, void* node) : mFile(file), mNode(node) {}

    explicit operator bool() const { return mNode != nullptr; }
    std::string_view Name() const;
    // "" when it is missing.
    std::string_view Attribute(std::string_view name) const;
    void EachAttribute(const std::function<void(std::string_view name, std::string_view value)>& visit) const;
    void EachChild(const std::function<void(const Element&)>& visit) const;
    std::string Where() const;                     // "Dialog/Shop/ShopDialog.prefab:12"
    void Error(const std::string& message) const;  // logs it with the place
    const void* Id() const { return mNode; }

  private:
    const ElementFile* mFile = nullptr;
    void* mNode = nullptr;
};

// Reads a file of content/. Null, with a message, when it is missing or broken.
std::shared_ptr<const ElementFile> ReadElements(std::string_view path);
// The same from a text; messages use the name.
std::shared_ptr<const ElementFile> ParseElements(std::string name, std::string text);
Element RootOf(const ElementFile& file);

}  // namespace engine
