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
        auto& kind = child.Name() == "Frame" ? mFrames : mStyles;
        if (!kind.emplace(child.Attribute("name"), child).second) child.Error("this name is taken");
    });
}

void Styles::Visit(const Element& style, const std::function<void(const Element&)>& visit) {
    if (auto like = style.Attribute("like"); !like.empty()) {
        auto base = mStyles.find(std::string(like));
        if (base != mStyles.end() && base->second.Id() != style.Id()) Visit(base->second, visit);
        else style.Error("there is no style " + std::string(like));
    }
    visit(style);
}

void Styles::EachOf(const Element& element, const std::function<void(const Element&)>& visit) {
    if (auto own = mStyles.find(std::string(element.Name())); own != mStyles.end()) Visit(own->second, visit);
    for (auto name : Split(element.Attribute("style"), ' ')) {
        auto style = mStyles.find(std::string(name));
        if (style != mStyles.end()) Visit(style->second, visit);
        else element.Error("there is no style " + std::string(name));
    }
}

Element Styles::FrameNamed(std::string_view name) const {
    auto frame = mFrames.find(std::string(name));
    return frame == mFrames.end() ? Element() : frame->second;
}

std::shared_ptr<const Prefab> Styles::Control(const std::string& tag, const std::string& style) {
    auto& known = mControls[tag + " " + style];
    if (known) return known;
    auto prefab = std::make_shared<Prefab>();
    prefab->file = ParseElements("a control made by code", "<" + tag + " style=\"" + style + "\"/>");
    prefab->root = RootOf(*prefab->file);
    return known = prefab;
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
    if (Element element = Styles::Instance().FrameNamed(path)) {
        auto picture = element.Attribute("picture");
        if (!picture.empty() && !(frame->picture = LoadAsset<Picture>(picture))) element.Error("there is no such picture");
        ParseText(element.Attribute("border"), frame->border);
        ParseText(element.Attribute("padding"), frame->padding);
    } else {
        frame->picture = LoadAsset<Picture>(path);
        if (!frame->picture) return nullptr;
    }
    return known = frame;
}

}  // namespace engine
