#pragma once
// The images that a window draws from, by number: first the package's pages, then those made for glyphs. A page is read
// in the background when somebody fetches one of its pictures, and forgotten when nothing has shown it for a while.

#include <future>
#include <vector>

#include "../assets/Pages.h"
#include "../object/Geometry.h"

struct SDL_Renderer;
struct SDL_Surface;
struct SDL_Texture;

namespace engine {

class Textures final : public PageKeeper {
  public:
    explicit Textures(SDL_Renderer* renderer);
    ~Textures();
    Textures(const Textures&) = delete;

    // Forgets all of them: the pages are loaded again, the others are gone.
    void Restart();
    // Forgets only those that were added.
    void DropAdded() { Keep(mFiles); }
    // Call it once a frame. Pages that no frame has shown for so long are forgotten.
    void NextFrame();
    static constexpr int kFramesKept = 7200;

    int Count() const { return int(mPages.size()); }
    // For drawing. Null for a page whose file is missing.
    SDL_Texture* Find(int page);
    // The size of one pixel, when the whole page has the size 1.
    Vec2 PixelSize(int page) const { return mPages[page].pixelSize; }
    // How many are held at the moment.
    int Held() const;
    // Adds an empty square page and answers its number.
    int Add(int size);
    // Writes into a part of a page, which is then kept.
    void Put(const SDL_Surface& surface, int page, int x, int y);

  private:
    struct Page {
        Vec2 pixelSize;
        SDL_Texture* texture = nullptr;
        std::future<std::string> file;  // its bytes, read in the background
        bool missing = false, written = false;
        int64_t lastUse = 0;  // the frame
    };
    void WillShow(int page) override;
    bool AllReady() override;
    void Load(int page);
    bool Unpack(const std::string& bytes, const PageFile& page, SDL_Texture* texture);
    void Keep(size_t count);
    SDL_Texture* Make(int width, int height);

    SDL_Renderer* mRenderer;
    std::vector<Page> mPages;
    size_t mFiles = 0;  // so many come from the package
    int64_t mFrame = 0;
    std::vector<char> mStrip;  // the one that is being unpacked
};

}  // namespace engine
