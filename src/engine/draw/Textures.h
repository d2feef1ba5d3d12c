#pragma once
// The images that a window draws from, by number: first the package's pages, then those made for glyphs. A page is got
// ready when somebody fetches one of its pictures, and forgotten when nothing has shown it for a while.

#include <deque>
#include <memory>
#include <vector>

#include "../assets/Pages.h"
#include "../object/Geometry.h"
#include "../object/Task.h"

struct SDL_Renderer;
struct SDL_Surface;
struct SDL_Texture;

namespace engine {

class Textures final : public PageKeeper, public TaskOwner {
  public:
    // In the background, pages come while the game goes on, and are missing from its frames until then. Only the first
    // frame waits for its pages, as there is nothing else to show; without a background every frame does.
    Textures(SDL_Renderer* renderer, bool inBackground);
    ~Textures();
    Textures(const Textures&) = delete;

    // Forgets all of them: the pages are loaded again, the others are gone.
    void Restart();
    // Forgets only those that were added.
    void DropAdded() { Keep(mFiles); }
    // Call it once a frame. Pages that no frame has shown for so long are forgotten.
    void NextFrame();
    static constexpr int kFramesKept = 7200;
    // When more is held, those that have been out of use for the longest go sooner, but not at once.
    static constexpr double kMegabytesKept = 250;
    static constexpr int kFramesSpared = 120;
    // Memory is short: forgets all pages that the last frame had no use for.
    void FreeMemory() { Forget(1); }

    int Count() const { return int(mPages.size()); }
    // For drawing. Null for a page that is still to come, or which could not be loaded.
    SDL_Texture* Find(int page);
    // For what lies outside the view: it may come into sight at any moment.
    void WillShow(int page) override;
    // The size of one pixel, when the whole page has the size 1.
    Vec2 PixelSize(int page) const { return mPages[page].pixelSize; }
    // How many are held at the moment.
    int Held() const;
    double MegabytesHeld() const;
    // Adds an empty square page and answers its number.
    int Add(int size);
    // Writes into a part of a page, which is then kept. False when the page isn't there.
    bool Put(const SDL_Surface& surface, int page, int x, int y);

    // Whether a screen is being got ready out of sight. Work for it can be left to the next frames.
    bool IsExpecting() const { return mExpecting; }
    // This frame lacks something that will come.
    void Lack() { mLacking = true; }
    void EndFrame();

  private:
    struct Page {
        Vec2 pixelSize;
        SDL_Texture* texture = nullptr;
        bool wanted = false, written = false, told = false;
        double nextTry = 0;   // after a failure
        int64_t lastUse = 0;  // the frame
    };
    bool LoadsAtOnce() const { return !mInBackground || mIsFirstFrame; }
    bool IsThere(int page) override;
    void ExpectMore() override { mExpecting = mInBackground; }
    bool AllReady() override { return !mExpecting; }
    void Load(int page);
    Task<> LoadWanted();
    void Miss(int page, const std::exception& failure);
    // Those that no frame has shown for so long.
    void Forget(int frames);
    static bool IsMissing(const Page& page);
    void Keep(size_t count);
    using Texture = std::unique_ptr<SDL_Texture, void (*)(SDL_Texture*)>;
    Texture Make(int width, int height);

    SDL_Renderer* mRenderer;
    const bool mInBackground;
    std::vector<Page> mPages;
    size_t mFiles = 0;  // so many come from the package
    int64_t mFrame = 0;
    std::deque<int> mWanted;  // pages that nobody loads yet
    int mLoading = 0;         // how many tasks do
    bool mIsFirstFrame = true, mExpecting = false, mLacking = false;
};

}  // namespace engine
