/*
 * Turns a rig's JSON, laid over that of the rigs it is built on, into the packed bytes of a
 * RigData. PackRig drives it: ReadRig follows the chain of bases and merges them, then slots,
 * clips and names are converted in that order, since each step looks up names in lists that the
 * earlier ones filled. References by name become indexes into those lists. The folders that
 * ReadRig collects are used again to search for pictures. An unknown name throws, and the callers
 * put clip, slot and file before the message.
 */
#include "Rigs.h"

#include <algorithm>
#include <filesystem>
#include <nlohmann/json.hpp>
#include <stdexcept>
#include <unordered_map>

#include "engine/store/Packed.h"

using namespace engine;

namespace {

using Json = nlohmann::ordered_json;  // the first picture is the one shown

// Callers compare the result with end() for a miss and subtract begin() for the index. Of equal
// names the first is found.
template <class List>
auto FindNamed(List& list, std::string_view name) {
    return std::find_if(list.begin(), list.end(), [&](auto& item) { return item.name == name; });
}

// Empty when it is missing.
const Json& Part(const Json& json, const char* name) {
    // Static, as the caller gets a reference that must outlive the call. An empty object can be
    // iterated directly or through items().
    static const Json none = Json::object();
    auto found = json.find(name);
    return found == json.end() ? none : *found;
}

// A rig's text with those of its bases below it. `folders` are where its pictures lie, its own first.
Json ReadRig(const RigSource& source, const std::string& folder, std::vector<std::string>& folders) {
    std::string file = folder + "/rig.json", text;
    // Checked before the folder is added, so a chain that comes back to an earlier folder ends
    // here instead of recursing forever.
    if (std::find(folders.begin(), folders.end(), folder) != folders.end())
        throw std::runtime_error(file + " is built on itself");
    folders.push_back(folder);
    if (!source.read(file, text)) throw std::runtime_error(folders[0] + "/rig.json: there is no base " + folder);
    Json own;
    try {
        own = Json::parse(text);
    } catch (const Json::exception& failure) {
        throw std::runtime_error(file + ": " + failure.what());
    }
    if (!own.contains("base")) return own;

    // A base is named relative to the folder that holds this rig: "crew" in "figures/crew-cook"
    // gives "figures/crew". Without a slash, rfind gives npos, and adding 1 wraps to 0, an empty
    // prefix.
    std::string base = folder.substr(0, folder.rfind('/') + 1) + own["base"].get<std::string>();
    Json rig = ReadRig(source, base, folders);
    for (auto& slot : Part(own, "slots")) {
        auto known = std::find_if(rig["slots"].begin(), rig["slots"].end(),
                                  [&](auto& other) { return other.at("name") == slot.at("name"); });
        // A known slot keeps its position, so indexes and the parent order of the base hold.
        // update replaces whole members: a slot with its own "pictures" loses all those of the
        // base, including any that inherited clips name.
        if (known == rig["slots"].end())
            rig["slots"].push_back(slot);
        else
            known->update(slot);
    }
    // A clip of the same name is replaced whole, not track by track. If the base lacks the part,
    // [] creates it as null and update makes it an object.
    for (auto* part : {"clips", "names"}) rig[part].update(Part(own, part));
    return rig;
}

// A picture is looked for in the rig's own folder first.
using FindPictureIn = std::function<std::shared_ptr<const Picture>(const std::string& file)>;

Vec2 ToVec2(const Json& pair) { return {pair.at(0).get<float>(), pair.at(1).get<float>()}; }

int PictureIndex(const RigData::Slot& slot, const std::string& name) {
    auto found = FindNamed(slot.pictures, name);
    if (found == slot.pictures.end()) throw std::runtime_error("slot " + slot.name + " has no picture " + name);
    return int(found - slot.pictures.begin());
}

// `rig` holds only the slots converted so far, so a parent's index is always smaller than that of
// its child.
RigData::Slot ToSlot(const Json& json, const RigData& rig, const FindPictureIn& findPicture) {
    RigData::Slot slot;
    slot.name = json.at("name").get<std::string>();
    if (json.contains("parent")) {
        auto parent = FindNamed(rig.slots, json["parent"].get<std::string>());
        if (parent == rig.slots.end())
            throw std::runtime_error("the parent of slot " + slot.name + " must stand before it");
        slot.parent = int(parent - rig.slots.begin());
    }
    if (json.contains("pivot")) slot.pivot = ToVec2(json["pivot"]);
    for (auto& [name, file] : Part(json, "pictures").items()) {
        auto path = file.get<std::string>();
        // An empty path keeps its name and index but has no picture, so a slot can be switched to
        // showing nothing.
        slot.pictures.push_back({name, path.empty() ? nullptr : findPicture(path)});
    }
    // The vertical axis is reversed, {3, 5} becoming {3, -5}. That mirrors rotation too, so the
    // turn below changes its sign, as do the move and turn keys in ToTrack.
    if (json.contains("at")) slot.rest.at = ToVec2(json["at"]) * Vec2{1, -1};
    if (json.contains("scale")) slot.rest.scale = ToVec2(json["scale"]);
    slot.rest.turn = -json.value("turn", 0.f);
    slot.rest.alpha = json.value("alpha", 1.f);
    // Needs the pictures filled in above, as the name is resolved to an index among them.
    if (json.contains("show"))
        slot.rest.picture = PictureIndex(slot, json["show"].get<std::string>());
    else if (!slot.pictures.empty())
        slot.rest.picture = 0;
    return slot;
}

// `slot` must be a valid index into rig.slots; picture keys look up their names there.
RigData::Track ToTrack(const std::string& change, const Json& keys, const RigData& rig, int slot) {
    using Change = RigData::Change;
    static const std::unordered_map<std::string, Change> changes = {{"move", Change::Move},
                                                                    {"turn", Change::Turn},
                                                                    {"scale", Change::Scale},
                                                                    {"alpha", Change::Alpha},
                                                                    {"picture", Change::Picture}};
    if (!changes.contains(change)) throw std::runtime_error("no such track");
    RigData::Track track{slot, changes.at(change), {}};
    for (auto& json : keys) {
        // A key is an array of time, values and perhaps a last "linear". For a move, [0.5, 10, 20,
        // "linear"] gives time 0.5 and value {10, -20}.
        RigData::Key key{json.at(0).get<float>(), {}, json.back() == "linear"};
        switch (track.change) {
            case Change::Move:
                key.value = Vec2{json.at(1).get<float>(), -json.at(2).get<float>()};
                break;
            case Change::Scale:
                key.value = Vec2{json.at(1).get<float>(), json.at(2).get<float>()};
                break;
            case Change::Turn:
                key.value.x = -json.at(1).get<float>();
                break;
            case Change::Alpha:
                key.value.x = json.at(1).get<float>();
                break;
            case Change::Picture:
                key.value.x = float(PictureIndex(rig.slots[slot], json.at(1).get<std::string>()));
                break;
        }
        // Equal times are accepted; only a step backwards is refused.
        if (!track.keys.empty() && key.time < track.keys.back().time) throw std::runtime_error("keys out of order");
        track.keys.push_back(key);
    }
    if (track.keys.empty()) throw std::runtime_error("a track without keys");
    return track;
}

RigData::Clip ToClip(const std::string& name, const Json& json, const RigData& rig) {
    RigData::Clip clip{name, json.at("length").get<float>(), json.value("loop", false), {}};
    if (!(clip.length > 0)) throw std::runtime_error("a clip needs a length");
    for (auto& [slotName, tracks] : Part(json, "slots").items()) {
        auto slot = FindNamed(rig.slots, slotName);
        if (slot == rig.slots.end()) throw std::runtime_error("there is no slot " + slotName);
        for (auto& [change, keys] : tracks.items()) {
            try {
                clip.tracks.push_back(ToTrack(change, keys, rig, int(slot - rig.slots.begin())));
            } catch (const std::exception& failure) {
                // With what PackRig adds, a message reads like "figures/gull/rig.json: clip fly:
                // wing, turn: keys out of order".
                throw std::runtime_error(slotName + ", " + change + ": " + failure.what());
            }
        }
    }
    return clip;
}

}  // namespace

namespace engine {
// Only the path is handed on, not the pixels; a null picture becomes an empty path.
void Exchange(Packer& packer, std::shared_ptr<const Picture>& picture) {
    std::string path = picture ? picture->path : "";
    Exchange(packer, path);
}
}  // namespace engine

std::string PackRig(const RigSource& source, const std::string& folder) {
    std::vector<std::string> folders;
    Json json = ReadRig(source, folder, folders);
    auto findPicture = [&](const std::string& file) {
        auto picture = std::make_shared<Picture>();
        for (auto& place : folders) {
            // Normalising folds steps upwards: "../parts/hat.svg" from "figures/crew-cook" gives
            // "figures/parts/hat", without the ending, as hasPicture expects. A rig's own file
            // thus also replaces one of the same name in slots it inherits.
            picture->path =
                (std::filesystem::path(place) / file).lexically_normal().replace_extension().generic_string();
            if (source.hasPicture(picture->path)) return picture;
        }
        throw std::runtime_error("there is no picture " + file);
    };
    RigData rig;
    try {
        for (auto& slot : json.at("slots")) rig.slots.push_back(ToSlot(slot, rig, findPicture));
        for (auto& [name, clip] : json.at("clips").items()) {
            try {
                rig.clips.push_back(ToClip(name, clip, rig));
            } catch (const std::exception& failure) {
                throw std::runtime_error("clip " + name + ": " + failure.what());
            }
        }
        // Resolved after merging, so an inherited name leads to the rig's own clip if that
        // replaced the base's.
        for (auto& [name, clip] : Part(json, "names").items()) {
            auto found = FindNamed(rig.clips, clip.get<std::string>());
            if (found == rig.clips.end()) throw std::runtime_error("the name " + name + " is that of no clip");
            rig.names.push_back({name, int(found - rig.clips.begin())});
        }
    } catch (const std::exception& failure) {
        throw std::runtime_error(folder + "/rig.json: " + failure.what());
    }
    Packer packer;
    Exchange(packer, rig);
    return packer.bytes;
}
