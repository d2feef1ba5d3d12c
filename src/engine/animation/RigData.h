#pragma once
// A figure as its rig.json describes it: slots that hold pictures and hang on each other, and clips that move them.
// Files are y down and turn clockwise; here everything is turned over already. docs/art/figures.md tells what a file
// can say.

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "../assets/Asset.h"

namespace engine {

// What clips change of a slot.
struct SlotPose {
    Vec2 at;
    float turn = 0;
    Vec2 scale{1, 1};
    float alpha = 1;
    int picture = -1;  // none
};

class RigData : public Asset {
  public:
    struct SlotPicture {
        std::string name;
        std::shared_ptr<const Picture> picture;  // null: shows nothing
    };
    struct Slot {
        std::string name;
        int parent = -1;  // always an earlier slot
        Vec2 pivot;       // in the picture, y down
        std::vector<SlotPicture> pictures;
        SlotPose rest;
    };
    struct Key {
        float time;
        Vec2 value;
        bool linear;
    };
    enum class Change { Move, Turn, Scale, Alpha, Picture };
    struct Track {
        int slot;
        Change change;
        std::vector<Key> keys;
    };
    struct Clip {
        std::string name;
        float length;
        bool loop;
        std::vector<Track> tracks;
    };

    std::vector<Slot> slots;  // from back to front
    std::vector<Clip> clips;
    std::vector<std::pair<std::string, int>> names;  // by which the game asks for clips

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
