#pragma once
// A living figure, in the sea or on a canvas. It plays clips by name, or finds them itself from what the game says it
// is doing. Clips take their time and report their end whether or not anybody sees them.

#include "../object/Action.h"
#include "../object/Component.h"
#include "RigData.h"

namespace engine {

class Rig : public Component {
  public:
    // One call of Play. It is false when there was no such clip.
    struct Entry {
        int id = 0;
        int track = 0;
        std::string name;  // as it was asked for
        bool loop = false;
        explicit operator bool() const { return id != 0; }
        bool operator==(const Entry& other) const { return id == other.id; }
    };

    float timeScale = 1;
    float alpha = 1;
    Colour colour;

    const std::shared_ptr<const RigData>& GetRig() const { return rig; }
    // Another figure, which starts afresh.
    void SetRig(std::shared_ptr<const RigData> newRig);

    // --- Clips. What track 1 plays lies over track 0. A clip that isn't repeated stays at its end.
    // `completed` is called like the handlers below, for this entry only.
    Entry Play(int track, std::string_view name, bool loop, Action<> completed = nullptr);
    // On track 0, repeated when the clip says so. The current name starts it again.
    Entry Play(std::string_view name);
    void ClearTrack(int track);
    void Clear();
    // As fresh as a new one: its own clip from the beginning.
    void Restart();
    // What plays on the track; false when nothing does.
    const Entry& Current(int track = 0) const { return mTracks[track].entry; }
    // How much of its clip has been played, 0 to 1.
    float Progress(int track = 0) const {
        auto& now = mTracks[track];
        return now.clip && now.clip->length > 0 ? now.time / now.clip->length : 1;
    }
    std::vector<std::string> ClipNames() const;

    // Called at the end of a clip, and of each round of a repeated one; never for one that was replaced or cleared.
    void AddCompleted(Action<const Entry&> handler) { mCompleted.push_back(std::move(handler)); }
    void RemoveCompleted(const Action<const Entry&>& handler) { std::erase(mCompleted, handler); }

    // --- What it is doing. Names that the figure has no clip for change nothing.
    // "Moving": its clip goes on while it is on.
    void SetBool(std::string_view name, bool on);
    // "Attack": plays once, then it goes back to what it was doing. Fired again before its end, it just plays on.
    void SetTrigger(std::string_view name);

    // Until a clip shows another one. A missing slot or picture changes nothing.
    void SetPicture(std::string_view slot, std::string_view name);
    // Turns a slot with all that hangs on it, counter-clockwise from where it is drawn: a gun's "turn" points right at 0.
    void SetTurn(std::string_view slot, float degrees);

    void Created() override;
    void Disabled() override;
    void Draw(Painter& painter, const Matrix& toWindow, float alphaAround) override;

    // Moves all active rigs on by one frame.
    static void StepAll();

    FIELDS(rig, clip, timeScale, alpha, colour)

  private:
    struct Playing {
        const RigData::Clip* clip = nullptr;
        float time = 0;
        Entry entry;
        Action<> completed;
    };
    void Prepare();
    void Step(float seconds);
    void Completed(int track);
    void GoOn();
    void ChoosePictures();

    std::shared_ptr<const RigData> rig;
    std::string clip = "idle";  // played when nothing else is going on
    std::shared_ptr<const RigData> mPrepared;
    Playing mTracks[2];
    std::vector<Action<const Entry&>> mCompleted;
    std::vector<std::string> mDoing;  // switches that are on
    std::string mTrigger;             // the one that plays
    std::vector<SlotPose> mRest, mPose;
    std::vector<const Picture*> mShown;  // in each slot
    std::vector<Matrix> mPlaces;
    int mLastId = 0;
};

}  // namespace engine
