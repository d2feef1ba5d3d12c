#include "Textures.h"

#include <SDL_render.h>
#include <fmt/format.h>

#include <algorithm>
#include <stdexcept>

#include "../Log.h"

namespace engine {

Textures::Textures(SDL_Renderer* renderer) : mRenderer(renderer) {
    Restart();
    ListenToPictures([this](int page) { ReadAhead(page); });
}

Textures::~Textures() {
    ListenToPictures(nullptr);
    Keep(0);
}

void Textures::Restart() {
    Keep(0);
    for (const PageFile& file : ContentPages()) mPages.push_back({{1 / float(file.width), 1 / float(file.height)}});
    mFiles = mPages.size();
}

void Textures::Keep(size_t count) {
    for (; mPages.size() > count; mPages.pop_back())
        if (SDL_Texture* texture = mPages.back().texture) SDL_DestroyTexture(texture);
}

void Textures::NextFrame() {
    ++mFrame;
    for (size_t i = 0; i < mFiles; ++i) {
        Page& page = mPages[i];
        if (page.written || mFrame - page.lastUse <= kFramesKept) continue;
        if (page.texture) SDL_DestroyTexture(std::exchange(page.texture, nullptr));
        if (page.reading.valid()) page.reading = {};
    }
}

int Textures::Held() const {
    return int(std::count_if(mPages.begin(), mPages.end(), [](auto& page) { return page.texture != nullptr; }));
}

SDL_Texture* Textures::Find(int page) {
    Page& found = mPages[page];
    found.lastUse = mFrame;
    if (!found.texture && !found.missing) Load(page);
    return found.texture;
}

void Textures::ReadAhead(int page) {
    if (page < 0 || page >= int(mFiles)) return;
    Page& wanted = mPages[page];
    wanted.lastUse = mFrame;
    if (!wanted.texture && !wanted.missing && !wanted.reading.valid())
        wanted.reading = std::async(std::launch::async, ReadPage, ContentPages()[page]);
}

void Textures::Load(int page) {
    Page& loaded = mPages[page];
    const PageFile& file = ContentPages()[page];
    Pixels pixels = loaded.reading.valid() ? loaded.reading.get() : ReadPage(file);
    if (pixels) loaded.texture = Make(file.width, file.height);
    if (loaded.texture) SDL_UpdateTexture(loaded.texture, nullptr, pixels.get(), file.width * 4);
    loaded.missing = !loaded.texture;
    if (loaded.missing)
        LogError(fmt::format("cannot load the page {}: {}", file.path, pixels ? SDL_GetError() : "missing or damaged"));
}

SDL_Texture* Textures::Make(int width, int height) {
    SDL_Texture* texture =
        SDL_CreateTexture(mRenderer, SDL_PIXELFORMAT_RGBA32, SDL_TEXTUREACCESS_STATIC, width, height);
    if (texture) SDL_SetTextureBlendMode(texture, SDL_BLENDMODE_BLEND);
    return texture;
}

int Textures::Add(int size) {
    SDL_Texture* texture = Make(size, size);
    if (!texture) throw std::runtime_error(std::string("cannot make a page for glyphs: ") + SDL_GetError());
    mPages.push_back({{1 / float(size), 1 / float(size)}, texture});
    return Count() - 1;
}

void Textures::Put(const SDL_Surface& surface, int page, int x, int y) {
    SDL_Rect place{x, y, surface.w, surface.h};
    if (SDL_Texture* texture = Find(page)) SDL_UpdateTexture(texture, &place, surface.pixels, surface.pitch);
    mPages[page].written = true;
}

}  // namespace engine
