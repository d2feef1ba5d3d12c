#include "Textures.h"

#include <SDL_render.h>
#include <fmt/format.h>
#include <lz4.h>

#include <algorithm>
#include <stdexcept>
#include <utility>

#include "../Log.h"
#include "../assets/Asset.h"

namespace engine {
namespace {
std::string ReadFile(const std::string& path) {
    std::string bytes;
    ReadContent(path, bytes);
    return bytes;
}
}  // namespace

Textures::Textures(SDL_Renderer* renderer) : mRenderer(renderer) {
    Restart();
    SetPageKeeper(this);
}

Textures::~Textures() {
    SetPageKeeper(nullptr);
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
        page.file = {};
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

void Textures::WillShow(int page) {
    if (page < 0 || page >= int(mFiles)) return;
    Page& wanted = mPages[page];
    wanted.lastUse = mFrame;
    if (!wanted.texture && !wanted.missing && !wanted.file.valid())
        wanted.file = std::async(std::launch::async, ReadFile, ContentPages()[page].path);
}

bool Textures::AllReady() {
    for (size_t i = 0; i < mFiles; ++i)
        if (mPages[i].file.valid()) return Load(int(i)), false;
    return true;
}

void Textures::Load(int page) {
    Page& loaded = mPages[page];
    const PageFile& file = ContentPages()[page];
    std::string bytes = loaded.file.valid() ? loaded.file.get() : ReadFile(file.path);
    loaded.texture = Make(file.width, file.height);
    if (loaded.texture && Unpack(bytes, file, loaded.texture)) return;
    loaded.missing = true;
    LogError(
        fmt::format("cannot load the page {}: {}", file.path, loaded.texture ? "missing or damaged" : SDL_GetError()));
    if (loaded.texture) SDL_DestroyTexture(std::exchange(loaded.texture, nullptr));
}

bool Textures::Unpack(const std::string& bytes, const PageFile& page, SDL_Texture* texture) {
    std::string_view rest = bytes;
    for (int y = 0; y < page.height; y += kStripRows) {
        SDL_Rect rows{0, y, page.width, std::min(kStripRows, page.height - y)};
        int size = rows.w * rows.h * 4;
        mStrip.resize(std::max(mStrip.size(), size_t(size)));
        uint32_t packed = 0;
        for (int i = 0; i < 4 && rest.size() >= 4; ++i) packed |= uint32_t(uint8_t(rest[i])) << i * 8;
        if (packed == 0 || packed > rest.size() - 4) return false;
        if (LZ4_decompress_safe(rest.data() + 4, mStrip.data(), int(packed), size) != size) return false;
        SDL_UpdateTexture(texture, &rows, mStrip.data(), page.width * 4);
        rest.remove_prefix(packed + 4);
    }
    return true;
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
