#include "Textures.h"

#include <SDL_image.h>
#include <fmt/format.h>

#include <algorithm>
#include <memory>
#include <stdexcept>
#include <utility>

#include "../Log.h"
#include "../assets/Asset.h"
#include "../assets/Pages.h"

namespace engine {
namespace {

// A scaled picture mixes neighbouring pixels. Clear ones beside its edge take on the edge's colour, or they would
// darken it.
void SpreadColours(SDL_Surface& surface) {
    constexpr uint32_t alpha = SDL_BYTEORDER == SDL_LIL_ENDIAN ? 0xFF000000 : 0xFF;
    int row = surface.pitch / 4;
    auto* pixel = static_cast<uint32_t*>(surface.pixels);
    for (auto* end = pixel + (surface.h - 1) * row; pixel < end; ++pixel)
        for (uint32_t* other : {pixel + 1, pixel + row}) {
            bool clear = !(*pixel & alpha), otherClear = !(*other & alpha);
            if (clear && !otherClear) *pixel = *other & ~alpha;
            if (!clear && otherClear) *other = *pixel & ~alpha;
        }
}

}  // namespace

Textures::~Textures() { Keep(0); }

void Textures::Restart() {
    Keep(0);
    for (const PageFile& file : ContentPages())
        mPages.push_back({{1 / float(file.width), 1 / float(file.height)}, nullptr, file.path});
    mLoaded = mPages.size();
}

void Textures::Keep(size_t count) {
    for (; mPages.size() > count; mPages.pop_back())
        if (SDL_Texture* texture = mPages.back().texture) SDL_DestroyTexture(texture);
}

SDL_Texture* Textures::Find(int page) {
    Page& found = mPages[page];
    if (!found.path.empty()) found.texture = Load(std::exchange(found.path, ""));
    return found.texture;
}

SDL_Texture* Textures::Load(const std::string& path) {
    using Surface = std::unique_ptr<SDL_Surface, void (*)(SDL_Surface*)>;
    std::string bytes;
    Surface read(nullptr, SDL_FreeSurface), surface(nullptr, SDL_FreeSurface);
    if (ReadContent(path, bytes)) read.reset(IMG_Load_RW(SDL_RWFromConstMem(bytes.data(), int(bytes.size())), 1));
    if (read) surface.reset(SDL_ConvertSurfaceFormat(read.get(), SDL_PIXELFORMAT_RGBA32, 0));
    SDL_Texture* texture = nullptr;
    if (surface) {
        SpreadColours(*surface);
        texture = SDL_CreateTextureFromSurface(mRenderer, surface.get());
    }
    if (!texture) LogError(fmt::format("cannot load the page {}: {}", path, SDL_GetError()));
    return texture;
}

int Textures::Add(int size) {
    SDL_Texture* texture = SDL_CreateTexture(mRenderer, SDL_PIXELFORMAT_RGBA32, SDL_TEXTUREACCESS_STATIC, size, size);
    if (!texture) throw std::runtime_error(std::string("cannot make a page for glyphs: ") + SDL_GetError());
    SDL_SetTextureBlendMode(texture, SDL_BLENDMODE_BLEND);
    mPages.push_back({{1 / float(size), 1 / float(size)}, texture, ""});
    return Count() - 1;
}

void Textures::Put(const SDL_Surface& surface, int page, int x, int y) {
    SDL_Rect place{x, y, surface.w, surface.h};
    if (SDL_Texture* texture = Find(page)) SDL_UpdateTexture(texture, &place, surface.pixels, surface.pitch);
}

}  // namespace engine
