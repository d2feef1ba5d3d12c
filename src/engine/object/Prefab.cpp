/*
 * Builds trees of objects from template elements, in two passes. Make creates each object with its
 * components and children and notes it in a list; FillIn then goes through that list and applies
 * styles, attributes, records and bindings, when every id is known. The tree hangs in no scene
 * until both passes are done, so functions outside it are searched separately, from the place it
 * is meant for. Loaded templates are kept in a cache, and other code here relies on getting the
 * same pointer for the same template. A separate walk over a template announces the pictures and
 * rigs it will show.
 */
#include "Prefab.h"

#include <algorithm>
#include <optional>
#include <unordered_map>

#include "../Engine.h"
#include "../Log.h"
#include "../animation/RigData.h"
#include "../controls/Button.h"
#include "../controls/Panel.h"
#include "../controls/Text.h"
#include "Register.h"
#include "Styles.h"

namespace engine {
namespace {

// The objects of a file are all made first and filled afterwards, in the order of the file: so an attribute can name an
// element further down.
class Builder {
  public:
    // Functions for clicks may be further up than what is built here: in `around` or above it.
    explicit Builder(const Object* around, bool again = false) : mAround(around), mAgain(again) {}

    // A Builder is good for one call: the ids and the list of made objects are not emptied
    // afterwards. The first entry of mIds is scope 0, the template's own. The result is null when
    // the root is a <Use> that failed.
    Object* Build(const std::shared_ptr<const Prefab>& prefab) {
        Layout::Pause pause;
        mIds.emplace_back();
        Object* root = Make(prefab, prefab->root, nullptr);
        for (auto& made : mMade) FillIn(made);
        return root;
    }

  private:
    // What FillIn needs to know of one element. The object of a <Use> has two entries, the
    // template's root first and the <Use> after it, so what the <Use> says is applied last and
    // wins.
    struct Made {
        std::shared_ptr<const Prefab> source;
        Object* object;
        std::vector<Element> styles;
        size_t scope;
    };
    using Ids = std::unordered_map<std::string, Object*>;

    // The object of a <Use> is described twice: by the template, then by the <Use> itself.
    Object* Make(const std::shared_ptr<const Prefab>& prefab, const Element& element, Object* parent) {
        Object* inside = nullptr;  // where its children go
        Object* object = element.Name() == "Use" ? MakeUsed(element, inside) : MakeNew(element);
        // A <Use> that failed is left out together with the children written in it.
        if (!object) return nullptr;
        // A copy of the prefab with this element as its root, so that any object can be built
        // again by itself. For a <Use> this replaces the source that the template's root has set.
        auto source = std::make_shared<Prefab>(*prefab);
        source->root = element;
        object->source = source;
        if (auto name = NameOf(element); !name.empty()) object->name = name;
        // Ids are entered in the scope of the file they stand in. When one occurs twice, as inside
        // a <Repeat>, the last object made gets it.
        if (auto id = element.Attribute("id"); !id.empty()) mIds[mScope][std::string(id)] = object;

        auto addAll = [&](std::string_view names) {
            for (auto word : Split(names, ' ')) {
                if (auto* more = FindComponentType(word))
                    object->Add(*more);
                else if (!word.empty())
                    element.Error("no component is called " + std::string(word));
            }
        };
        // Components are asked for fields and functions in the order they were added: the
        // element's own type, a panel, this button, those of the styles, then those of the
        // attribute.
        if (!element.Attribute("click").empty() && !object->Get<Button>()) object->Add<Button>();
        auto styles = Styles::Instance().Of(element);
        for (auto& style : styles) addAll(style.Attribute("components"));
        addAll(element.Attribute("components"));
        if (parent) object->SetParent(parent);
        // Entered before the children, so a parent is filled before what is below it.
        mMade.push_back({std::move(source), object, std::move(styles), mScope});
        // The components must be complete by now, since IsField asks them which children are
        // records. Records become no objects; FillIn hands them to the component.
        element.EachChild([&](const Element& child) {
            if (!IsField(child, object)) MakeChild(prefab, child, inside ? inside : object);
        });
        return object;
    }

    // An unknown name is reported, but still gives an object with a panel, so that the rest of the
    // file can be built. The name given here lasts only if NameOf finds no better one.
    static Object* MakeNew(const Element& element) {
        Object* object = Object::MakeDetached(std::string(element.Name()));
        if (element.Name() == "Object" || element.Name() == "Scene") return object;
        auto* type = FindComponentType(element.Name());
        if (type)
            object->Add(*type);
        else
            element.Error("no component is called " + std::string(element.Name()));
        // Whatever is no control gets a plain panel, so that it can have a style, a size and children.
        if (!object->AsPanel() && !(type && type->draws)) object->Add<Panel>();
        return object;
    }

    // A template is in mUsing only while its elements are being made. So it may be used twice side
    // by side, but not within itself, which would never end.
    Object* MakeUsed(const Element& element, Object*& inside) {
        std::string path(element.Attribute("template"));
        auto used = LoadAsset<Prefab>(path);
        if (!used || std::find(mUsing.begin(), mUsing.end(), used) != mUsing.end()) {
            element.Error(used ? path + " uses itself" : "there is no template " + path);
            return nullptr;
        }
        // Its ids are its own.
        size_t outer = std::exchange(mScope, mIds.size());
        // Scopes stay in mIds after the template is made, because FillIn looks ids up later by the
        // scope's number. The first template used in a file gets 1, and mScope goes back to 0
        // after it.
        mIds.emplace_back();
        mUsing.push_back(used);
        Object* object = Make(used, used->root, nullptr);
        mUsing.pop_back();
        // Children of the <Use> go into the template's element with the id "inside"; without one
        // they go to its root. This has to be looked up before mScope goes back to the outer file.
        if (auto found = mIds[mScope].find("inside"); found != mIds[mScope].end()) inside = found->second;
        mScope = outer;
        return object;
    }

    // What people would call it: Press("ShopDialog/buy") finds click="ButtonClick(buy)".
    static std::string NameOf(const Element& element) {
        // The first of these that isn't empty gives the name.
        for (std::string_view attribute : {"name", "id", "click", "bind"}) {
            auto text = element.Attribute(attribute);
            if (text.empty()) continue;
            // "Shop.Title Other" becomes "Shop.Title", then "Title". Without a dot, npos + 1 is 0
            // and the text stays whole.
            if (attribute == "bind") text = text.substr(0, text.find(' ')), text = text.substr(text.find('.') + 1);
            // In "ButtonClick(buy)" the bracket is at 11 of 16 characters, so 3 are taken from 12
            // on. Empty brackets fail the size test and leave the whole text. The test for npos is
            // needed because npos + 2 wraps to 1.
            if (size_t bracket = text.find('(');
                attribute == "click" && bracket + 2 < text.size() && bracket != text.npos)
                text = text.substr(bracket + 1, text.size() - bracket - 2);
            return std::string(text);
        }
        return "";
    }

    // Templates are skipped here and bound by FillIn. The contents of a <Repeat> become children
    // of the parent directly, with no object for the <Repeat> itself; a number that can't be read
    // counts as 0 times.
    void MakeChild(const std::shared_ptr<const Prefab>& prefab, const Element& child, Object* parent) {
        if (child.Name() == "Template") return;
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
        // Names of components go before names of fields: such an element always becomes an object,
        // even if a component around it has a field called the same.
        if (FindComponentType(element.Name()) || element.Name() == "Object" || element.Name() == "Use" ||
            element.Name() == "Repeat")
            return false;
        FieldInput question;
        question.ask = true;
        for (auto* component : object->Components())
            if (SetField(*component, element.Name(), question) == FieldResult::Set) return true;
        return false;
    }

    // mFilling and mById point at things that last only for this call; Apply and Handler use them
    // and must not be called from elsewhere.
    void FillIn(const Made& made) {
        mFilling = &made;
        const std::function<Object*(std::string_view)> byId = [&](std::string_view id) {
            auto found = mIds[made.scope].find(std::string(id));
            return found == mIds[made.scope].end() ? nullptr : found->second;
        };
        mById = &byId;
        // Styles come first, in their order, so that later ones and then the element's own
        // attributes overwrite them.
        for (auto& style : made.styles)
            style.EachAttribute([&](std::string_view name, std::string_view value) {
                if (name != "like") Apply(style, name, value);
            });
        const Element& element = made.source->root;
        element.EachAttribute([&](std::string_view name, std::string_view value) {
            if (name != "template" || element.Name() != "Use") Apply(element, name, value);
        });
        element.EachChild([&](const Element& child) {
            if (child.Name() == "Template") {
                // The element in the <Template> becomes the root of a prefab of its own, which is
                // handed to the field unbuilt. The search for that field starts at this object
                // itself.
                auto part = std::make_shared<Prefab>(*made.source);
                int roots = 0;
                child.EachChild([&](const Element& root) { part->root = root, ++roots; });
                if (roots != 1) return child.Error("a Template holds exactly one element");
                child.EachAttribute([&](std::string_view name, std::string_view) {
                    if (name != "bind") child.Error("Template has no " + std::string(name));
                });
                FieldInput input;
                input.part = part;
                Bind(child, child.Attribute("bind"), made.object, input);
            } else if (IsField(child, made.object)) {
                // The field gets only a pointer to this function, so it can use it during Set but
                // must not keep it.
                const std::function<Action<std::string>(std::string_view)> handler = [&](std::string_view call) {
                    return Handler(child, call);
                };
                FieldInput input;
                input.element = &child;
                input.byId = mById;
                input.handler = &handler;
                Set(child, made.object, child.Name(), input, "this");
            }
        });
    }

    // Names handled here never reach the components, so an attribute can't set a component's field
    // called "scale" or "tag".
    void Apply(const Element& at, std::string_view name, std::string_view value) {
        Object* object = mFilling->object;
        Panel* panel = object->AsPanel();
        // A bad value is reported, yet the best reading of it is still used.
        auto read = [&](auto& out) {
            if (!ParseText(value, out)) BadValue(at, name, value);
            return out;
        };
        Vec2 pair;
        Vec3 place;
        float number = 0;
        bool flag = false;
        if (name == "name" || name == "id" || name == "style" || name == "components") {
            // Make has seen to them.
        } else if (name == "tag") {
            object->tag = value;
        } else if (name == "at") {
            // This sets all three numbers: "3 4" puts z at 0, so a z applied earlier is lost.
            object->SetPosition(read(place));
            if (panel) panel->SetFree();
        } else if (name == "z") {
            Vec3 now = object->Position();
            object->SetPosition({now.x, now.y, read(number)});
        } else if (name == "scale") {
            read(pair);
            // One number counts for both: "2" gives 2, 2 and 1 for z.
            object->SetScale({pair.x, pair.y, 1});
        } else if (name == "turn") {
            object->SetTurn(read(number));
        } else if (name == "active") {
            object->SetActive(read(flag));
        } else if (name == "bind") {
            FieldInput input;
            input.bound = object;
            // Starts at the parent, so an object is never bound to a field of its own components.
            Bind(at, value, object->Parent(), input);
        } else if (name == "click") {
            // A click brings no text, so a function named without brackets gets an empty one.
            if (auto* button = object->Get<Button>())
                button->click = On(button, [call = Handler(at, value)] { call(""); });
        } else {
            const std::function<Action<std::string>(std::string_view)> handler = [&](std::string_view call) {
                return Handler(at, call);
            };
            FieldInput input;
            input.text = value;
            input.byId = mById;
            input.handler = &handler;
            Set(at, object, name, input, value);
        }
    }

    static void BadValue(const Element& at, std::string_view name, std::string_view value) {
        at.Error(std::string(name) + " can't be \"" + std::string(value) + "\"");
    }

    // The first component that knows the field decides. If the value doesn't suit it, that is
    // reported and the others aren't asked.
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
    void Bind(const Element& at, std::string_view names, Object* around, const FieldInput& input) {
        // Each name is searched for by itself, so one object can go into several fields. A field
        // that refuses it ends the search too; one further up isn't tried.
        for (auto name : Split(names, ' ')) {
            const ComponentType* type = nullptr;
            auto field = name;
            if (name.empty() || !CutClass(at, field, type)) continue;
            auto result = FieldResult::NoSuchField;
            // The tree isn't attached yet, so this walk ends at the root of what is being built.
            for (Object* object = around; object && result == FieldResult::NoSuchField; object = object->Parent())
                for (auto* component : object->Components()) {
                    if (type && !type->fits(*component)) continue;
                    result = SetField(*component, field, input);
                    if (result != FieldResult::NoSuchField) break;
                }
            // What is built again leaves the fields around it to the one that was first.
            if (result == FieldResult::NoSuchField && !mAgain)
                at.Error("nothing around this has a field " + std::string(name));
            else if (result == FieldResult::BadValue)
                at.Error("this doesn't fit the field " + std::string(name));
        }
    }

    // Takes the class off "Class.Name". False when there is no such class.
    static bool CutClass(const Element& at, std::string_view& name, const ComponentType*& type) {
        size_t dot = name.find('.');
        // Without a class the type stays null, which fits every component.
        if (dot == name.npos) return true;
        type = FindComponentType(name.substr(0, dot));
        if (!type) at.Error("no component is called " + std::string(name.substr(0, dot)));
        name.remove_prefix(dot + 1);
        return type;
    }

    // "Function", "Function(text)" or "Class.Function(text)" of the nearest component around, this element included.
    // Without a text in brackets the function gets the one that the action is called with.
    Action<std::string> Handler(const Element& at, std::string_view call) {
        size_t bracket = call.find('(');
        auto name = call.substr(0, bracket);
        const ComponentType* type = nullptr;
        if (!CutClass(at, name, type)) return nullptr;
        std::optional<std::string> argument;
        // "Shop.Buy(3)" has its bracket at 8 of 11 characters, so 1 is taken from 9 on. "Buy()"
        // gives an empty argument, which is passed on each call; "Buy" gives none and passes on
        // what it is told.
        if (bracket != call.npos) argument = call.substr(bracket + 1, call.size() - bracket - 2);
        // First up through the new tree, then up from mAround, because the two aren't joined yet.
        for (const Object* start : {(const Object*)mFilling->object, mAround})
            for (auto* object = start; object; object = object->Parent())
                for (auto* component : object->Components()) {
                    if (type && !type->fits(*component)) continue;
                    // This call only finds out whether the function is there and takes the text;
                    // the one stored below, with true, runs it.
                    auto result = Handle(*component, name, argument.value_or(""), false);
                    if (result == FieldResult::NoSuchField) continue;
                    if (argument && (result == FieldResult::BadValue || call.back() != ')'))
                        at.Error(std::string(name) + " can't be called with \"" + *argument + "\"");
                    // The name is copied, since the function is kept longer than the text that the
                    // view points into.
                    return On(component, [component, name = std::string(name), argument](const std::string& told) {
                        Handle(*component, name, argument.value_or(told), true);
                    });
                }
        at.Error("nothing around this has a function " + std::string(call));
        return nullptr;
    }

    const Object* mAround;
    bool mAgain;
    std::vector<Made> mMade;
    // The templates being made right now, the innermost last.
    std::vector<std::shared_ptr<const Prefab>> mUsing;
    std::vector<Ids> mIds;  // one for each template used
    // The scope that Make enters ids in; FillIn goes by the one noted in each Made.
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
    // Paths with the same stem share an entry. The reference stays good while the map grows.
    auto& known = PrefabCache::Instance().loaded[std::string(Stem(path))];
    if (known) return known;
    auto file = ReadElements(path);
    // The entry stays null, so the next call tries to read the file again.
    if (!file) return nullptr;
    auto prefab = std::make_shared<Prefab>();
    prefab->path = path;
    prefab->root = RootOf(*file);
    prefab->file = std::move(file);
    return known = prefab;
}

namespace {
// Each template used is noted before it is entered, so it is walked once and one that uses itself
// doesn't go round forever. Values of other attributes are all tried as pictures, whatever the
// attribute is called.
void TellPictures(const Element& element, std::vector<std::shared_ptr<const Prefab>>& told) {
    element.EachAttribute([&](std::string_view name, std::string_view value) {
        if (name == "template") {
            auto used = LoadAsset<Prefab>(value);
            if (!used || std::find(told.begin(), told.end(), used) != told.end()) return;
            told.push_back(used);
            TellPictures(used->root, told);
        } else if (name == "rig") {
            if (auto rig = LoadAsset<RigData>(value)) rig->WillShow();
        } else {
            FindPicture(value);
        }
    });
    element.EachChild([&](const Element& child) { TellPictures(child, told); });
}
}  // namespace

void PicturesWillShow(const Prefab& prefab) {
    std::vector<std::shared_ptr<const Prefab>> told;
    TellPictures(prefab.root, told);
}

namespace {
// Throws when there is no prefab, when it has no root, or when its root is a <Use> that couldn't
// be made.
Object* Build(Builder builder, const std::shared_ptr<const Prefab>& prefab, Object* parent) {
    // In no scene until it is complete: nothing runs in a half-made object.
    Object* object = prefab && prefab->root ? builder.Build(prefab) : nullptr;
    if (!object) throw std::runtime_error("there is no template to build from");
    object->SetParent(parent ? parent : &Engine::Instance().Scene());
    return object;
}
}  // namespace

// The parent is given to the Builder as well, so that clicks find functions in it and above it
// before the object is attached. Without a parent only functions within the template are found.
Object* Instantiate(const std::shared_ptr<const Prefab>& prefab, Object* parent) {
    return Build(Builder(parent), prefab, parent);
}

// Functions are searched around the object that is copied, not around the new parent. An object
// that wasn't built from a template has no source, and this throws.
Object* Instantiate(const Object& like, Object* parent) {
    return Build(Builder(like.Parent(), true), like.source, parent);
}

// Goes to the Builder directly, because the text must be set between building and attaching.
Object* MakeText(const std::string& text, const std::string& style, Object* parent) {
    Object* object = Builder(parent).Build(Styles::Instance().Control("Text", style));
    object->Get<Text>()->SetText(text);  // before it is created: then it is translated
    object->SetParent(parent);
    return object;
}

}  // namespace engine
