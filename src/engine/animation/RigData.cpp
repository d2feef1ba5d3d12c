/*
 * Turns packed figures into RigData and works out what their clips show at a given moment.
 * LoadAsset keeps one entry per folder in RigCache; a new one is unpacked by Load and passed
 * through Check, so that FindClip, WillShow and Apply can follow its indices without testing them
 * again. Apply asks Sample for the value of each track and writes it over the caller's pose.
 */
#include "RigData.h"

#include <algorithm>
#include <unordered_map>

#include "../Log.h"
#include "../Singleton.h"
#include "../assets/Pages.h"
#include "../store/Packed.h"

namespace engine {

static void Exchange(Unpacker& unpacker, std::shared_ptr<const Picture>& picture) {
    std::string path;
    Exchange(unpacker, path);
    picture = FindPicture(path);
}

namespace {

struct RigCache : Singleton<RigCache> {
    std::unordered_map<std::string, std::shared_ptr<const RigData>> loaded;
};

// A damaged file may point at what it doesn't have.
void Check(const RigData& rig) {
    auto expect = [](bool isGood) {
        if (!isGood) throw std::runtime_error("damaged");
    };
    // From first up to, but not including, end. With -1 and i, slot 3 may hang on -1, 0, 1 or 2:
    // Rig::Draw places the slots in one pass and needs the parent's place first.
    auto isWithin = [](float index, float first, size_t end) { return index >= first && index < float(end); };
    for (size_t i = 0; i < rig.slots.size(); ++i) {
        auto& slot = rig.slots[i];
        expect(isWithin(float(slot.parent), -1, i) && isWithin(float(slot.rest.picture), -1, slot.pictures.size()));
    }
    for (auto& clip : rig.clips) {
        // Rig::Step takes the length off the time until less than a round is left, which would
        // never end with a length of 0.
        expect(clip.length > 0.001f);
        for (auto& track : clip.tracks) {
            expect(isWithin(float(track.slot), 0, rig.slots.size()) && !track.keys.empty());
            if (track.change != RigData::Change::Picture) continue;
            size_t pictures = rig.slots[track.slot].pictures.size();
            for (auto& key : track.keys) expect(isWithin(key.value.x, -1, pictures));
        }
    }
    for (auto& name : rig.names) expect(isWithin(float(name.clip), 0, rig.clips.size()));
}

std::shared_ptr<const RigData> Load(const std::string& folder, const std::string& file) {
    auto rig = std::make_shared<RigData>();
    rig->path = folder;
    std::string bytes;
    ReadContent(file, bytes);
    try {
        Unpacker unpacker{bytes};
        Exchange(unpacker, *rig);
        Check(*rig);
    } catch (const std::exception& failure) {
        throw std::runtime_error(file + ": " + failure.what());
    }
    return rig;
}

Vec2 Sample(const RigData::Track& track, float time) {
    auto& keys = track.keys;
    // Needs the keys in order of time. The next key is later than time and the one before is not,
    // so the division below is never by 0. Keys at 1 and 3 with time 1.5 give t 0.25, eased to
    // about 0.16.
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

// Moves, turns and scales build on the slot's rest in the data, not on what the pose holds, so a
// second clip replaces the first one's change instead of adding to it. Slots without a track keep
// what the caller put there.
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
    std::string folder(Stem(path).ends_with("/rig") ? path.substr(0, path.rfind('/')) : path);
    // The entry is made before loading, so a figure that is missing or fails to load stays null
    // and isn't looked for again.
    auto [place, isNew] = RigCache::Instance().loaded.try_emplace(folder);
    auto& rig = place->second;
    if (!isNew) return rig;
    if (std::string file = FindContent(folder + "/rig.bin"); !file.empty()) Guard([&] { rig = Load(folder, file); });
    return rig;
}

}  // namespace engine
