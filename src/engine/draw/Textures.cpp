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
    // The packed pages have the textures' own format: no pixel is copied more often than it must be.
    using Surface = std::unique_ptr<SDL_Surface, void (*)(SDL_Surface*)>;
    std::string bytes;
    Surface surface(nullptr, SDL_FreeSurface);
    if (ReadContent(path, bytes)) surface.reset(IMG_Load_RW(SDL_RWFromConstMem(bytes.data(), int(bytes.size())), 1));
    if (surface && surface->format->format != SDL_PIXELFORMAT_RGBA32)
        surface.reset(SDL_ConvertSurfaceFormat(surface.get(), SDL_PIXELFORMAT_RGBA32, 0));
    SDL_Texture* texture = nullptr;
    if (surface)
        texture =
            SDL_CreateTexture(mRenderer, SDL_PIXELFORMAT_RGBA32, SDL_TEXTUREACCESS_STATIC, surface->w, surface->h);
    if (texture) {
        SDL_SetTextureBlendMode(texture, SDL_BLENDMODE_BLEND);
        SDL_UpdateTexture(texture, nullptr, surface->pixels, surface->pitch);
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
