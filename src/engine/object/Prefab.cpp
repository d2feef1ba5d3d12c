#include "Prefab.h"

#include <unordered_map>

#include "../Engine.h"
#include "../Log.h"
#include "../controls/Button.h"
#include "../controls/Panel.h"
#include "Register.h"
#include "Styles.h"

namespace engine {
namespace {

// The objects of a file are all made first and filled afterwards, in the order of the file: so an attribute can name an
// element that stands further down.
class Builder {
  public:
    Object* Build(const std::shared_ptr<const Prefab>& prefab) {
        Layout::Pause pause;
        mIds.emplace_back();
        Object* root = Make(prefab, prefab->root, nullptr);
        for (size_t i = 0; i < mMade.size(); ++i) FillIn(mMade[i]);
        return root;
    }

  private:
    struct Made {
        Element element;
        Object* object;
        // Of a <Use>: the file's own part that the used template was put into.
        std::shared_ptr<const Prefab> prefab;
        size_t scope;
        Element use;
    };
    using Ids = std::unordered_map<std::string, Object*>;

    Object* Make(const std::shared_ptr<const Prefab>& prefab, Element element, Object* parent, Element use = {}) {
        if (element.Name() == "Use") {
            auto used = LoadAsset<Prefab>(element.Attribute("template"));
            if (!used) {
                element.Error("there is no template " + std::string(element.Attribute("template")));
                return nullptr;
            }
            // Its ids are its own.
            size_t outer = std::exchange(mScope, mIds.size());
            mIds.emplace_back();
            Object* object = Make(used, used->root, parent, element);
            mScope = outer;
            if (auto id = element.Attribute("id"); !id.empty()) mIds[mScope][std::string(id)] = object;
            return object;
        }
        const ComponentType* type = nullptr;
        bool bare = element.Name() == "Object" || element.Name() == "Scene";
        if (!bare && !(type = FindComponentType(element.Name())))
            element.Error("no component is called " + std::string(element.Name()));

        Object* object = Object::MakeDetached(NameOf(element));
        auto source = std::make_shared<Prefab>(*prefab);
        source->root = element;
        object->source = std::move(source);
        if (type) {
            Component* component = object->Add(*type);
            // Whatever is no control gets a plain panel, so that it can have a style, a size and children.
            if (!dynamic_cast<Panel*>(component) && !type->draws) object->Add<Panel>();
        }
        auto addAll = [&](std::string_view names) {
            for (auto word : Split(names, ' ')) {
                if (auto* more = FindComponentType(word)) object->Add(*more);
                else if (!word.empty()) element.Error("no component is called " + std::string(word));
            }
        };
        if (!element.Attribute("click").empty() && !object->Get<Button>()) object->Add<Button>();
        if (auto id = element.Attribute("id"); !id.empty()) mIds[mScope][std::string(id)] = object;
        Styles::Instance().EachOf(element, [&](const Element& style) { addAll(style.Attribute("components")); });
        addAll(element.Attribute("components"));
        if (parent) object->SetParent(parent);

        mMade.push_back({element, object, prefab, mScope, use});
        element.EachChild([&](const Element& child) { MakeChild(prefab, child, object); });
        return object;
    }

    // What people would call it: Press("ShopDialog/buy") finds click="ButtonClick(buy)".
    static std::string NameOf(const Element& element) {
        for (std::string_view attribute : {"name", "id", "click", "bind"}) {
            auto text = element.Attribute(attribute);
            if (text.empty()) continue;
            text = text.substr(0, text.find(' '));
            if (attribute == "bind") text = text.substr(text.find('.') + 1);
            if (size_t bracket = text.find('('); attribute == "click" && bracket + 2 < text.size() && bracket != text.npos)
                text = text.substr(bracket + 1, text.size() - bracket - 2);
            return std::string(text);
        }
        return std::string(element.Name());
    }

    void MakeChild(const std::shared_ptr<const Prefab>& prefab, const Element& child, Object* parent) {
        if (child.Name() == "Template" || IsField(child, parent)) return;
        if (child.Name() == "Repeat") {
            int times = 0;
            if (!ParseText(child.Attribute("times"), times)) child.Error("Repeat wants a number of times");
            for (int i = 0; i < times; ++i)
                child.EachChild([&](const Element& inner) { MakeChild(prefab, inner, parent); });
            return;
        }
        Make(prefab, child, parent);
    }

    // An element that is named after a field of the component around it describes a record.
    static bool IsField(const Element& element, Object* object) {
        if (FindComponentType(element.Name()) || element.Name() == "Object" || element.Name() == "Use" ||
            element.Name() == "Repeat")
            return false;
        FieldInput question;
        question.ask = true;
        for (auto* component : object->Components())
            if (SetField(*component, element.Name(), question) == FieldResult::Set) return true;
        return false;
    }

    void FillIn(const Made& made) {
        mFilling = &made;
        const std::function<Object*(std::string_view)> byId = [&](std::string_view id) {
            auto found = mIds[made.scope].find(std::string(id));
            return found == mIds[made.scope].end() ? nullptr : found->second;
        };
        mById = &byId;
        Styles::Instance().EachOf(made.element, [&](const Element& style) {
            style.EachAttribute([&](std::string_view name, std::string_view value) {
                if (name != "name" && name != "like") Apply(style, name, value);
            });
        });
        made.element.EachAttribute([&](auto name, auto value) { Apply(made.element, name, value); });
        made.element.EachChild([&](const Element& child) {
            if (child.Name() == "Template") {
                auto part = std::make_shared<Prefab>(*made.prefab);
                child.EachChild([&](const Element& root) { part->root = root; });
                FieldInput input;
                input.part = part;
                Bind(child, child.Attribute("bind"), made.object, input);
            } else if (IsField(child, made.object)) {
                FieldInput input;
                input.element = &child;
                input.byId = mById;
                Set(child, made.object, child.Name(), input, "this");
            }
        });
        if (made.use) {
            // What a <Use> says comes after what its template says.
            made.use.EachAttribute([&](auto name, auto value) {
                if (name != "template") Apply(made.use, name, value);
            });
        }
    }

    void Apply(const Element& at, std::string_view name, std::string_view value) {
        Object* object = mFilling->object;
        Panel* panel = object->AsPanel();
        auto read = [&](auto& out) {
            if (!ParseText(value, out)) BadValue(at, name, value);
            return out;
        };
        Vec2 pair;
        Vec3 place;
        float number = 0;
        bool flag = false;
        if (name == "id" || name == "style" || name == "components") {
        } else if (name == "name") {
            object->name = value;
        } else if (name == "tag") {
            object->tag = value;
        } else if (name == "at") {
            object->SetPosition(read(place));
            if (panel) panel->SetFree();
        } else if (name == "z") {
            Vec3 now = object->Position();
            object->SetPosition({now.x, now.y, read(number)});
        } else if (name == "scale") {
            read(pair);
            object->SetScale({pair.x, pair.y, 1});
        } else if (name == "turn") {
            object->SetTurn(read(number));
        } else if (name == "active") {
            object->SetActive(read(flag));
        } else if (name == "bind") {
            FieldInput input;
            input.bound = object;
            Bind(at, value, object->Parent(), input);
        } else if (name == "click") {
            if (auto* button = object->Get<Button>()) button->click = Handler(at, value);
        } else {
            FieldInput input;
            input.text = value;
            input.byId = mById;
            Set(at, object, name, input, value);
        }
    }

    static void BadValue(const Element& at, std::string_view name, std::string_view value) {
        at.Error(std::string(name) + " can't be \"" + std::string(value) + "\"");
    }

    static void Set(const Element& at, Object* object, std::string_view name, const FieldInput& input,
                    std::string_view value) {
        for (auto* component : object->Components()) {
            auto result = SetField(*component, name, input);
            if (result == FieldResult::BadValue) BadValue(at, name, value);
            if (result != FieldResult::NoSuchField) return;
        }
        at.Error(std::string(at.Name()) + " has no " + std::string(name));
    }

    // "Field", "Field Other" or "Class.Field": the nearest component around that has the field.
    static void Bind(const Element& at, std::string_view names, Object* around, const FieldInput& input) {
        for (auto name : Split(names, ' ')) {
            auto [type, field] = Qualified(name);
            auto result = FieldResult::NoSuchField;
            for (Object* object = around; object && result == FieldResult::NoSuchField; object = object->Parent())
                for (auto* component : object->Components()) {
                    if (type && !type->fits(*component)) continue;
                    result = SetField(*component, field, input);
                    if (result != FieldResult::NoSuchField) break;
                }
            if (result == FieldResult::NoSuchField)
                at.Error("nothing around this has a field " + std::string(name));
            else if (result == FieldResult::BadValue)
                at.Error("this doesn't fit the field " + std::string(name));
        }
    }

    static std::pair<const ComponentType*, std::string_view> Qualified(std::string_view name) {
        size_t dot = name.find('.');
        if (dot == name.npos) return {nullptr, name};
        return {FindComponentType(name.substr(0, dot)), name.substr(dot + 1)};
    }

    // "Function", "Function(text)" or "Class.Function(text)" of the nearest component around, this element included.
    Action<> Handler(const Element& at, std::string_view call) {
        size_t bracket = call.find('(');
        auto [type, name] = Qualified(call.substr(0, bracket));
        std::string argument;
        if (bracket != call.npos) argument = call.substr(bracket + 1, call.rfind(')') - bracket - 1);
        for (Object* object = mFilling->object; object; object = object->Parent())
            for (auto* component : object->Components())
                if ((!type || type->fits(*component)) && HasHandler(*component, name))
                    return On(component, [component, name = std::string(name), argument] {
                        CallHandler(*component, name, argument);
                    });
        at.Error("nothing around this has a function " + std::string(call));
        return nullptr;
    }

    std::vector<Made> mMade;
    std::vector<Ids> mIds;  // one for each template used
    size_t mScope = 0;
    const Made* mFilling = nullptr;
    const std::function<Object*(std::string_view)>* mById = nullptr;
};

struct PrefabCache : Singleton<PrefabCache> {
    std::unordered_map<std::string, std::shared_ptr<const Prefab>> loaded;
};

}  // namespace

template <>
std::shared_ptr<const Prefab> LoadAsset(std::string_view path) {
    auto& known = PrefabCache::Instance().loaded[std::string(Stem(path))];
    if (known) return known;
    auto file = ReadElements(path);
    if (!file) return nullptr;
    auto prefab = std::make_shared<Prefab>();
    prefab->path = path;
    prefab->root = RootOf(*file);
    prefab->file = std::move(file);
    return known = prefab;
}

Object* Instantiate(const std::shared_ptr<const Prefab>& prefab, Object* parent) {
    if (!prefab || !prefab->root) throw std::logic_error("there is no template to build from");
    // In no scene until it is complete: nothing runs in a half-made object.
    Object* object = Builder().Build(prefab);
    object->SetParent(parent ? parent : &Engine::Instance().Scene());
    return object;
}

Object* Instantiate(const Object& like, Object* parent) { return Instantiate(like.source, parent); }

Object* MakeControl(const std::string& tag, const std::string& style, Object* parent) {
    return Instantiate(Styles::Instance().Control(tag, style), parent);
}

}  // namespace engine
