#pragma once
// content/styles.xml: what controls look like, said once. A style is a set of attributes that a template's element takes
// over; the style named like a tag is every such element's own.

#include <functional>
#include <string>
#include <unordered_map>

#include "../Singleton.h"
#include "Element.h"

namespace engine {

class Prefab;

class Styles : public Singleton<Styles> {
  public:
    Styles();
    // Those that apply to the element, the most general first.
    void EachOf(const Element& element, const std::function<void(const Element&)>& visit);
    Element FrameNamed(std::string_view name) const;
    // A template of one control in that style.
    std::shared_ptr<const Prefab> Control(const std::string& tag, const std::string& style);

  private:
    void Visit(const Element& style, const std::function<void(const Element&)>& visit);
    std::shared_ptr<const ElementFile> mFile;
    std::unordered_map<std::string, Element> mStyles, mFrames;
    std::unordered_map<std::string, std::shared_ptr<const Prefab>> mControls;
};

}  // namespace engine
