/*
 * Turns XML text into elements through pugixml and hands their attributes and children to whoever
 * fills the fields. ReadElements finds and reads a content file, ParseElements parses it, and
 * RootOf gives the entry from which EachAttribute and EachChild walk on. An Element holds bare
 * pointers into its ElementFile, so the shared pointer to that file must outlive them.
 */
#include "Element.h"

#include <algorithm>
#include <pugixml.hpp>

#include "../Log.h"
#include "FieldInput.h"

namespace engine {

class ElementFile {
  public:
    // The text stays beside the document so that messages can turn an offset into a line.
    std::string path, text;
    pugi::xml_document document;
};

namespace {
pugi::xml_node Node(void* node) { return pugi::xml_node(static_cast<pugi::xml_node_struct*>(node)); }
std::string Line(const std::string& path, const std::string& text, ptrdiff_t offset) {
    return path + ":" +
           std::to_string(1 + std::count(text.begin(), text.begin() + std::max<ptrdiff_t>(offset, 0), '\n'));
}
}  // namespace

std::string_view Element::Name() const { return Node(mNode).name(); }

std::string_view Element::Attribute(std::string_view name) const {
    // pugixml wants a terminated string, which a view needn't be. The value returned lies in the
    // document, not in this temporary.
    return Node(mNode).attribute(std::string(name).c_str()).value();
}

void Element::EachAttribute(const std::function<void(std::string_view, std::string_view)>& visit) const {
    for (auto attribute : Node(mNode).attributes()) visit(attribute.name(), attribute.value());
}

void Element::EachChild(const std::function<void(const Element&)>& visit) const {
    for (auto child : Node(mNode).children())
        if (child.type() == pugi::node_element) visit(Element(mFile, child.internal_object()));
}

std::string Element::Where() const { return Line(mFile->path, mFile->text, Node(mNode).offset_debug()); }
void Element::Error(const std::string& message) const { LogError(Where() + ": " + message); }

std::shared_ptr<const ElementFile> ReadElements(std::string_view path) {
    std::string name = FindContent(path), text;
    if (name.empty() || !ReadContent(name, text)) return nullptr;
    return ParseElements(std::move(name), std::move(text));
}

std::shared_ptr<const ElementFile> ParseElements(std::string name, std::string text) {
    auto file = std::make_shared<ElementFile>();
    file->path = std::move(name);
    file->text = std::move(text);
    // load_buffer parses a copy, so the kept text stays as written and offsets still fit it.
    auto result =
        file->document.load_buffer(file->text.data(), file->text.size(), pugi::parse_default, pugi::encoding_utf8);
    if (!result) {
        LogError(Line(file->path, file->text, result.offset) + ": " + result.description());
        return nullptr;
    }
    // Templates are built by functions that call themselves for each element inside.
    struct : pugi::xml_tree_walker {
        // The root element has depth 0, so nodes at depths 0 to 199 pass; the first at 200 ends
        // the walk and the file is refused.
        bool for_each(pugi::xml_node&) override { return depth() < 200; }
    } deep;
    if (!file->document.traverse(deep)) return LogError(file->path + ": elements lie too deep in each other"), nullptr;
    return file;
}

Element RootOf(const ElementFile& file) { return Element(&file, file.document.document_element().internal_object()); }

void detail::ReadElement(const Element& element,
                         const std::function<FieldResult(std::string_view, const FieldInput&)>& set,
                         const FieldInput& around) {
    // A bad attribute is reported at the element itself, a bad child at the child's own line.
    auto report = [&](const Element& at, std::string_view name, FieldResult result, std::string_view value) {
        if (result == FieldResult::NoSuchField)
            at.Error(std::string(element.Name()) + " has no " + std::string(name));
        else if (result == FieldResult::BadValue)
            at.Error(std::string(name) + " can't be \"" + std::string(value) + "\"");
    };
    element.EachAttribute([&](std::string_view name, std::string_view value) {
        FieldInput input;
        input.text = value;
        input.byId = around.byId;
        input.handler = around.handler;
        report(element, name, set(name, input), value);
    });
    // A child's name is the field's name. Children of the same name call `set` once each, which is
    // how a list of records grows.
    element.EachChild([&](const Element& child) {
        FieldInput input;
        input.element = &child;
        input.byId = around.byId;
        input.handler = around.handler;
        report(child, child.Name(), set(child.Name(), input), "an element");
    });
}

}  // namespace engine
