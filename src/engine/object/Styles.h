#pragma once
// content/styles.xml: what controls look like, said once. A style is a set of attributes that a template's element takes
// over; the style named like a tag is every such element's own.

#include <string>
#include <unordered_map>
#include <vector>

#include "../Singleton.h"
#include "Element.h"

namespace engine {

class Prefab;

class Styles : public Singleton<Styles> {
  public:
    Styles();
    // Those that apply to the element, the most general first.
    std::vector<Element> Of(const Element& element) const;
    Element FrameNamed(std::string_view name) const;
    // A template of one control in that style.
    std::shared_ptr<const Prefab> Control(const std::string& tag, const std::string& style);
    // What the style says of such a control: "" if it says nothing.
    std::string_view Look(const std::string& tag, std::string_view style, const char* attribute);

  private:
    std::shared_ptr<const ElementFile> mFile;
    std::unordered_map<std::string, std::vector<Element>> mStyles;  // each after those that it builds on
    std::unordered_map<std::string, Element> mFrames;
    std::unordered_map<std::string, std::shared_ptr<const Prefab>> mControls;
};

}  // namespace engine
