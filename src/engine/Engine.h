#pragma once
// Runs the game frame by frame: it holds the tree of scene objects and calls their components in a fixed order.

#include <functional>
#include <string>
#include <unordered_set>
#include <vector>

#include "Singleton.h"
#include "object/Object.h"

namespace engine {

class Painter;

class Engine : public Singleton<Engine> {
  public:
    Engine();
    ~Engine();

    // One frame of game time: started → input → per frame → sequences → tweens → animation → destroy → layout.
    void Step(float seconds);
    // Shows the sea through its camera, then the canvases of the screen.
    void Draw(Painter& painter);

    // The objects of the current scene hang below this one; those kept alive across scenes below the other.
    Object& Scene() { return *mScene; }
    Object& Kept() { return *mKept; }
    std::string sceneName;
    std::string version = "1.0.0";  // of the game
    // Replaces the scene by the one of that file. The old one stays when the file is missing or broken.
    bool LoadScene(const std::string& path);

    // The window's size in pixels; canvases and cameras follow it.
    Vec2 windowSize{1080, 1920};
    // Pixels of the window for each unit of the screen's canvases, which show at least 1080 x 1920 of them.
    float CanvasScale() const;
    int targetFrameRate = 60;  // in the window

    // While the game is in the background its time stands still: steps do nothing.
    void FocusChanged(bool focused);
    bool Rests() const { return mRests; }
    void BackKeyUp();
    // Tells every component that the player leaves; then the game's loop ends.
    void Quit();
    bool HasQuit() const { return mHasQuit; }
    bool startsAnew = false;  // once it has quit

  private:
    friend class Object;
    friend void Destroy(Object*);
    friend void Destroy(Component*);
    void Run(Component& component);  // from now on each frame
    void Rest(Component& component);
    void StartComponents();
    void TickComponents();
    void Bury();
    void TellAll(const std::function<void(Component&)>& tell);

    Object* mRoot;
    Object* mScene;
    Object* mKept;
    std::vector<Component*> mTicking;  // null where one has come to rest
    std::vector<Ref<Component>> mToStart;
    std::vector<Ref<Object>> mDoomed;
    std::vector<Ref<Component>> mDoomedComponents;
    std::unordered_set<std::string> mFailures;  // of frame calls, already told in this second
    double mFailuresSince = 0;
    bool mSceneIsNew = false;
    bool mRests = false;
    bool mHasQuit = false;
};

// The object outlives the scene it is in.
void KeepAlive(Object* object);

}  // namespace engine
