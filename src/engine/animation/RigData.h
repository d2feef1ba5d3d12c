#pragma once
// A figure as its rig.json describes it: slots that hold pictures and hang on each other, and clips that move them.
// Files are y down and turn clockwise; here everything is turned over already. The build reads the files
// (tools/pack/Rigs.cpp) and writes them down as they are here.

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "../assets/Asset.h"
#include "../object/Fields.h"

namespace engine {

// What clips change of a slot.
struct SlotPose {
    Vec2 at;
    float turn = 0;
    Vec2 scale{1, 1};
    float alpha = 1;
    int picture = -1;  // none
    FIELDS(at, turn, scale, alpha, picture)
};

class RigData : public Asset {
  public:
    struct SlotPicture {
        std::string name;
        std::shared_ptr<const Picture> picture;  // null: shows nothing
        FIELDS(name, picture)
    };
    struct Slot {
        std::string name;
        int parent = -1;  // always an earlier slot
        Vec2 pivot;       // in the picture, y down
        std::vector<SlotPicture> pictures;
        SlotPose rest;
        FIELDS(name, parent, pivot, pictures, rest)
    };
    struct Key {
        float time;
        Vec2 value;
        bool linear;
        FIELDS(time, value, linear)
    };
    enum class Change { Move, Turn, Scale, Alpha, Picture };
    struct Track {
        int slot;
        Change change;
        std::vector<Key> keys;
        FIELDS(slot, change, keys)
    };
    struct Clip {
        std::string name;
        float length;
        bool loop;
        std::vector<Track> tracks;
        FIELDS(name, length, loop, tracks)
    };
    struct OtherName {
        std::string name;
        int clip;
        FIELDS(name, clip)
    };

    std::vector<Slot> slots;  // from back to front
    std::vector<Clip> clips;
    std::vector<OtherName> names;  // by which the game asks for clips
    FIELDS(slots, clips, names)

    // Its pictures will soon be seen, as far as they show at rest.
    void WillShow() const;
    // Null when there is none. Other names of a clip count as well.
    const Clip* FindClip(std::string_view name) const;
    // Writes what the clip says at that time over a pose.
    void Apply(const Clip& clip, float time, std::vector<SlotPose>& pose) const;
};
// By folder ("figures/crew1001") or by file.
template <>
std::shared_ptr<const RigData> LoadAsset(std::string_view path);

}  // namespace engine
