#include "RigData.h"

#include <algorithm>
#include <filesystem>
#include <nlohmann/json.hpp>
#include <stdexcept>
#include <unordered_map>

#include "../Log.h"
#include "../Singleton.h"
#include "../assets/Pages.h"

namespace engine {
namespace {

using Json = nlohmann::ordered_json;  // the first picture is the one shown

struct RigCache : Singleton<RigCache> {
    std::unordered_map<std::string, std::shared_ptr<const RigData>> loaded;
};

template <class List>
auto FindNamed(List& list, std::string_view name) {
    return std::find_if(list.begin(), list.end(), [&](auto& item) { return item.name == name; });
}

// Empty when it is missing.
const Json& Part(const Json& json, const char* name) {
    static const Json none = Json::object();
    auto found = json.find(name);
    return found == json.end() ? none : *found;
}

// A rig's text with those of its bases below it. `folders` are where its pictures lie, its own first.
Json ReadRig(const std::string& folder, std::vector<std::string>& folders) {
    std::string file = folder + "/rig.json", text;
    if (std::find(folders.begin(), folders.end(), folder) != folders.end())
        throw std::runtime_error(file + " is built on itself");
    folders.push_back(folder);
    if (!ReadContent(file, text)) throw std::runtime_error(folders[0] + "/rig.json: there is no base " + folder);
    Json own;
    try {
        own = Json::parse(text);
    } catch (const Json::exception& failure) {
        throw std::runtime_error(file + ": " + failure.what());
    }
    if (!own.contains("base")) return own;

    Json rig = ReadRig(folder.substr(0, folder.rfind('/') + 1) + own["base"].get<std::string>(), folders);
    for (auto& slot : Part(own, "slots")) {
        auto known = std::find_if(rig["slots"].begin(), rig["slots"].end(),
                                  [&](auto& other) { return other.at("name") == slot.at("name"); });
        if (known == rig["slots"].end())
            rig["slots"].push_back(slot);
        else
            known->update(slot);
    }
    for (auto* part : {"clips", "names"}) rig[part].update(Part(own, part));
    return rig;
}

std::shared_ptr<const Picture> FindPictureIn(const std::vector<std::string>& folders, const std::string& file) {
    for (auto& folder : folders)
        if (auto found = FindPicture((std::filesystem::path(folder) / file).lexically_normal().generic_string()))
            return found;
    LogError(folders[0] + "/rig.json: there is no picture " + file);
    return nullptr;
}

Vec2 ToVec2(const Json& pair) { return {pair.at(0).get<float>(), pair.at(1).get<float>()}; }

int PictureIndex(const RigData::Slot& slot, const std::string& name) {
    auto found = FindNamed(slot.pictures, name);
    if (found == slot.pictures.end()) throw std::runtime_error("slot " + slot.name + " has no picture " + name);
    return int(found - slot.pictures.begin());
}

RigData::Slot ToSlot(const Json& json, const RigData& rig, const std::vector<std::string>& folders) {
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
        slot.pictures.push_back({name, path.empty() ? nullptr : FindPictureIn(folders, path)});
    }
    if (json.contains("at")) slot.rest.at = ToVec2(json["at"]) * Vec2{1, -1};
    if (json.contains("scale")) slot.rest.scale = ToVec2(json["scale"]);
    slot.rest.turn = -json.value("turn", 0.f);
    slot.rest.alpha = json.value("alpha", 1.f);
    if (json.contains("show"))
        slot.rest.picture = PictureIndex(slot, json["show"].get<std::string>());
    else if (!slot.pictures.empty())
        slot.rest.picture = 0;
    return slot;
}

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
                throw std::runtime_error(slotName + ", " + change + ": " + failure.what());
            }
        }
    }
    return clip;
}

std::shared_ptr<const RigData> Load(const std::string& folder) {
    auto rig = std::make_shared<RigData>();
    rig->path = folder;
    std::vector<std::string> folders;
    Json json = ReadRig(folder, folders);
    try {
        for (auto& slot : json.at("slots")) rig->slots.push_back(ToSlot(slot, *rig, folders));
        for (auto& [name, clip] : json.at("clips").items()) {
            try {
                rig->clips.push_back(ToClip(name, clip, *rig));
            } catch (const std::exception& failure) {
                throw std::runtime_error("clip " + name + ": " + failure.what());
            }
        }
        for (auto& [name, clip] : Part(json, "names").items()) {
            auto found = FindNamed(rig->clips, clip.get<std::string>());
            if (found == rig->clips.end()) throw std::runtime_error("the name " + name + " is that of no clip");
            rig->names.emplace_back(name, int(found - rig->clips.begin()));
        }
    } catch (const std::exception& failure) {
        throw std::runtime_error(folder + "/rig.json: " + failure.what());
    }
    return rig;
}

Vec2 Sample(const RigData::Track& track, float time) {
    auto& keys = track.keys;
    auto next = std::upper_bound(keys.begin(), keys.end(), time, [](float t, auto& key) { return t < key.time; });
    if (next == keys.begin()) return next->value;
    auto& key = next[-1];
    if (next == keys.end() || track.change == RigData::Change::Picture) return key.value;
    float t = (time - key.time) / (next->time - key.time);
    if (!key.linear) t = t * t * (3 - 2 * t);
    return key.value * (1 - t) + next->value * t;
}

}  // namespace

const RigData::Clip* RigData::FindClip(std::string_view name) const {
    for (auto& clip : clips)
        if (clip.name == name) return &clip;
    for (auto& [other, clip] : names)
        if (other == name) return &clips[clip];
    return nullptr;
}

void RigData::WillShow() const {
    for (auto& slot : slots)
        if (auto* shown = slot.rest.picture < 0 ? nullptr : slot.pictures[slot.rest.picture].picture.get())
            PictureWillShow(*shown);
}

void RigData::Apply(const Clip& clip, float time, std::vector<SlotPose>& pose) const {
    for (auto& track : clip.tracks) {
        Vec2 value = Sample(track, time);
        auto& rest = slots[track.slot].rest;
        auto& slot = pose[track.slot];
        switch (track.change) {
            case Change::Move:
                slot.at = rest.at + value;
                break;
            case Change::Turn:
                slot.turn = rest.turn + value.x;
                break;
            case Change::Scale:
                slot.scale = rest.scale * value;
                break;
            case Change::Alpha:
                slot.alpha = value.x;
                break;
            case Change::Picture:
                slot.picture = int(value.x);
                break;
        }
    }
}

template <>
std::shared_ptr<const RigData> LoadAsset(std::string_view path) {
    std::string folder(path.ends_with("/rig.json") ? path.substr(0, path.rfind('/')) : path);
    auto [known, isNew] = RigCache::Instance().loaded.try_emplace(folder);
    if (isNew && !FindContent(folder + "/rig.json").empty()) Guard([&] { known->second = Load(folder); });
    return known->second;
}

}  // namespace engine
