#pragma once
// The images that a window draws from, by number: first the package's pages, loaded when first drawn, then those made
// for glyphs.

#include <string>
#include <vector>

#include "../object/Geometry.h"

struct SDL_Renderer;
struct SDL_Surface;
struct SDL_Texture;

namespace engine {

class Textures {
  public:
    explicit Textures(SDL_Renderer* renderer) : mRenderer(renderer) {}
    ~Textures();
    Textures(const Textures&) = delete;

    // Forgets all of them: the pages are loaded again, the others are gone.
    void Restart();
    // Forgets only those that were added.
    void DropAdded() { Keep(mLoaded); }
    int Count() const { return int(mPages.size()); }
    // Null for a page whose file is missing.
    SDL_Texture* Find(int page);
    // The size of one pixel, when the whole page has the size 1.
    Vec2 PixelSize(int page) const { return mPages[page].pixelSize; }
    // Adds an empty square page and answers its number.
    int Add(int size);
    // Writes into a part of a page.
    void Put(const SDL_Surface& surface, int page, int x, int y);

  private:
    struct Page {
        Vec2 pixelSize;
        SDL_Texture* texture = nullptr;
        std::string path;  // of the file that is still to be loaded
    };
    SDL_Texture* Load(const std::string& path);
    void Keep(size_t count);

    SDL_Renderer* mRenderer;
    std::vector<Page> mPages;
    size_t mLoaded = 0;  // so many come from the package
};

}  // namespace engine
