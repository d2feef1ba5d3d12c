/*
 * Reads styles.xml once into named styles and frames, then answers what applies to an element.
 * Each style is stored as a flat list of elements, its bases first, so later elements outweigh
 * earlier ones. Control builds and keeps small templates for controls made by code, and Look asks
 * such a template's styles for one attribute. Frames are loaded by name from the same file, or
 * else straight from a picture.
 */
#include "Styles.h"

#include "../Log.h"
#include "../controls/Frame.h"
#include "FieldInput.h"
#include "Prefab.h"

namespace engine {

Styles::Styles() {
    mFile = ReadElements("styles.xml");
    if (!mFile) {
        LogError("styles.xml can't be read");
        return;
    }
    RootOf(*mFile).EachChild([&](const Element& child) {
        std::string name(child.Attribute("name"));
        std::vector<Element> style;
        // Copies the base's whole list, so chains need no lookup later: if b is like a and c is
        // like b, c holds a, b, c. Only styles further up are known yet, which also rules out
        // circles.
        if (auto like = child.Attribute("like"); !like.empty()) {
            if (auto base = mStyles.find(std::string(like)); base != mStyles.end())
                style = base->second;
            else
                child.Error("there is no style " + std::string(like) + " above this one");
        }
        style.push_back(child);
        // Frames have a map of their own, so a frame and a style may share a name. With two of a
        // kind, the first one stays.
        bool isNew = child.Name() == "Frame" ? mFrames.emplace(name, child).second
                                             : mStyles.emplace(name, std::move(style)).second;
        if (!isNew) child.Error("this name is taken");
    });
}

std::vector<Element> Styles::Of(const Element& element) const {
    std::vector<Element> all;
    auto add = [&](std::string_view name) {
        auto style = mStyles.find(std::string(name));
        if (style == mStyles.end()) return false;
        all.insert(all.end(), style->second.begin(), style->second.end());
        return true;
    };
    // The result is ignored because a tag needs no style of its own, whereas a name in the style
    // attribute that isn't found is an error.
    add(element.Name());
    for (auto name : Split(element.Attribute("style"), ' '))
        if (!name.empty() && !add(name)) element.Error("there is no style " + std::string(name));
    return all;
}

Element Styles::FrameNamed(std::string_view name) const {
    auto frame = mFrames.find(std::string(name));
    return frame == mFrames.end() ? Element() : frame->second;
}

std::shared_ptr<const Prefab> Styles::Control(const std::string& tag, const std::string& style) {
    // The key for tag "Text" and style "big" is "Text big"; the template is parsed on the first
    // request and shared afterwards.
    auto& known = mControls[tag + " " + style];
    if (known) return known;
    auto prefab = std::make_shared<Prefab>();
    prefab->file = ParseElements("a control made by code", "<" + tag + " style=\"" + style + "\"/>");
    prefab->root = RootOf(*prefab->file);
    return known = prefab;
}

std::string_view Styles::Look(const std::string& tag, std::string_view style, const char* attribute) {
    std::string_view look;
    for (auto& element : Of(Control(tag, std::string(style))->root))
        if (auto text = element.Attribute(attribute); !text.empty()) look = text;
    return look;
}

template <>
std::shared_ptr<const Frame> LoadAsset(std::string_view path) {
    struct Cache : Singleton<Cache> {
        std::unordered_map<std::string, std::shared_ptr<const Frame>> loaded;
    };
    auto& known = Cache::Instance().loaded[std::string(path)];
    if (known) return known;
    auto frame = std::make_shared<Frame>();
    frame->path = path;
    // A frame named in styles.xml comes before a picture of that path. It is returned even if its
    // picture is missing, with the error logged against its element.
    if (Element element = Styles::Instance().FrameNamed(path)) {
        auto picture = element.Attribute("picture");
        if (!picture.empty() && !(frame->picture = LoadAsset<Picture>(picture)))
            element.Error("there is no such picture");
        ParseText(element.Attribute("border"), frame->border);
        ParseText(element.Attribute("padding"), frame->padding);
    } else {
        frame->picture = LoadAsset<Picture>(path);
        // The cache entry stays null, so the next request for this path tries again.
        if (!frame->picture) return nullptr;
    }
    return known = frame;
}

}  // namespace engine
