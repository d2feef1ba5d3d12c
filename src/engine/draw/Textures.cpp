/*
 * Package pages and added pages share one vector, and those below mFiles can be read again from
 * their files. Find and WillShow stamp a page with the current frame. They then load it on the
 * spot or put it in a queue, which at most two tasks empty by unpacking in the background and
 * uploading in pieces. Failures meet in Miss, which decides when the page may be tried again.
 * NextFrame has to run once a frame, since both the ageing and the memory limit count in its
 * frames.
 */
#include "Textures.h"

#include <SDL_render.h>
#include <fmt/format.h>
#include <lz4.h>

#include <algorithm>
#include <cmath>
#include <stdexcept>
#include <utility>

#include "../Background.h"
#include "../Log.h"
#include "../assets/Asset.h"
#include "../time/Clock.h"

namespace engine {
namespace {

constexpr int kLoadedAtOnce = 2;  // each lies in memory twice for a while
constexpr double kPause = 1;      // seconds until a page that failed is tried again
constexpr int kRowsAtOnce = 256;  // of each, in one frame, go to the graphics chip

struct NoSuchFile : std::runtime_error {
    NoSuchFile() : runtime_error("there is no such file") {}
};

// A page file is a row of strips, each led by its packed length in four bytes, lowest first: 10 02
// 00 00 in hex means 528 bytes. The last strip may have fewer rows than kStripRows.
std::string Unpacked(const PageFile& page) {
    std::string bytes, pixels(size_t(page.width) * page.height * 4, '\0');
    if (!ReadContent(page.path, bytes)) throw NoSuchFile();
    std::string_view rest = bytes;
    for (int y = 0; y < page.height; y += kStripRows) {
        int size = page.width * std::min(kStripRows, page.height - y) * 4;
        char* strip = &pixels[size_t(y) * page.width * 4];
        uint32_t packed = 0;
        for (int i = 0; i < 4 && rest.size() >= 4; ++i) packed |= uint32_t(uint8_t(rest[i])) << i * 8;
        // With fewer than four bytes left, packed stays 0 and the first test ends it, so the
        // unsigned subtraction after it can't wrap round. A strip must also unpack to exactly its
        // size.
        if (packed == 0 || packed > rest.size() - 4 ||
            LZ4_decompress_safe(rest.data() + 4, strip, int(packed), size) != size)
            throw std::runtime_error("damaged");
        rest.remove_prefix(packed + 4);
    }
    return pixels;
}

}  // namespace

Textures::Textures(SDL_Renderer* renderer, bool inBackground) : mRenderer(renderer), mInBackground(inBackground) {
    Restart();
    SetPageKeeper(this);
}

// The renderer must still exist here, because Keep destroys textures that belong to it.
Textures::~Textures() {
    SetPageKeeper(nullptr);
    EndTasks();
    Keep(0);
}

// Tasks end before the pages go, since they hold page numbers and would write into the new list. A
// task ended midway doesn't count itself out, hence the reset of mLoading.
void Textures::Restart() {
    EndTasks();
    mWanted.clear();
    mLoading = 0;
    mIsFirstFrame = true;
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
    Forget(kFramesKept);
    // A page of 2048 by 2048 takes 16 MB, so fifteen fit and a sixteenth starts this loop. Each
    // pass frees one texture or stops. Added pages count towards the sum but are not candidates,
    // so it can stay above the limit.
    while (MegabytesHeld() > kMegabytesKept) {
        Page* oldest = nullptr;
        for (size_t i = 0; i < mFiles; ++i)
            if (Page& page = mPages[i]; page.texture && !page.written && (!oldest || page.lastUse < oldest->lastUse))
                oldest = &page;
        if (!oldest || mFrame - oldest->lastUse <= kFramesSpared) break;
        SDL_DestroyTexture(std::exchange(oldest->texture, nullptr));
    }
}

void Textures::Forget(int frames) {
    for (size_t i = 0; i < mFiles; ++i) {
        Page& page = mPages[i];
        // A written page is spared because its file doesn't contain what was written. With frames
        // at 1, pages used in this frame or the one before it survive.
        if (page.written || mFrame - page.lastUse <= frames) continue;
        if (page.texture) SDL_DestroyTexture(std::exchange(page.texture, nullptr));
    }
}

void Textures::EndFrame() {
    // A frame that went by without a call of Lack ends the expecting; the flag starts afresh for
    // the next one.
    if (!std::exchange(mLacking, false)) mExpecting = false;
    mIsFirstFrame = false;
}

int Textures::Held() const {
    return int(std::count_if(mPages.begin(), mPages.end(), [](auto& page) { return page.texture != nullptr; }));
}

double Textures::MegabytesHeld() const {
    double pixels = 0;
    for (const Page& page : mPages)
        if (page.texture) pixels += 1 / (double(page.pixelSize.x) * page.pixelSize.y);
    return pixels * 4 / (1 << 20);
}

// The number must be valid here, unlike in WillShow. A page that failed gives null without calling
// Lack, so nothing waits for it.
SDL_Texture* Textures::Find(int page) {
    Page& found = mPages[page];
    found.lastUse = mFrame;
    if (found.texture || IsMissing(found)) return found.texture;
    if (LoadsAtOnce()) {
        Load(page);
    } else {
        WillShow(page);
        Lack();
        // Those that are only announced can wait.
        if (auto queued = std::find(mWanted.begin(), mWanted.end(), page); queued != mWanted.end())
            std::rotate(mWanted.begin(), queued, queued + 1);
    }
    return found.texture;
}

void Textures::WillShow(int page) {
    if (page < 0 || page >= int(mFiles)) return;
    Page& shown = mPages[page];
    shown.lastUse = mFrame;
    // The order matters: wanted is set only when the page really goes into the queue, and a second
    // call then finds it set and adds no duplicate.
    if (LoadsAtOnce() || shown.texture || IsMissing(shown) || std::exchange(shown.wanted, true)) return;
    mWanted.push_back(page);
    if (mLoading < kLoadedAtOnce) LoadWanted();
}

// What cannot be loaded is not waited for.
bool Textures::IsThere(int page) { return page < 0 || page >= Count() || Find(page) || IsMissing(mPages[page]); }

Task<> Textures::LoadWanted() {
    ++mLoading;
    while (!mWanted.empty()) {
        int page = mWanted.front();
        mWanted.pop_front();
        const PageFile& file = ContentPages()[page];
        try {
            auto unpack = [file] { return std::make_shared<std::string>(Unpacked(file)); };
            auto unpacking = InBackground(unpack);
            auto pixels = co_await unpacking;
            Texture texture = Make(file.width, file.height);
            for (int y = 0; y < file.height; y += kRowsAtOnce) {
                // The first rows go up in the frame that resumes the task, so 1024 rows are spread
                // over four frames. The namespace is needed, as the member NextFrame would be
                // found first.
                if (y > 0) co_await engine::NextFrame();
                SDL_Rect rows{0, y, file.width, std::min(kRowsAtOnce, file.height - y)};
                SDL_UpdateTexture(texture.get(), &rows, &(*pixels)[size_t(y) * file.width * 4], file.width * 4);
            }
            // The texture is entered only once it is full, so Find can't hand out half a page. The
            // page is looked up again by number because Add may have moved the vector during the
            // waits.
            mPages[page].texture = texture.release();
            // To give back so much memory at once would hold up this frame.
            InBackground([pixels] { std::string().swap(*pixels); });
        } catch (const std::exception& failure) {
            Miss(page, failure);
        }
        mPages[page].wanted = false;
    }
    --mLoading;
}

void Textures::Load(int page) {
    const PageFile& file = ContentPages()[page];
    try {
        std::string pixels = Unpacked(file);
        Texture texture = Make(file.width, file.height);
        SDL_UpdateTexture(texture.get(), nullptr, pixels.data(), file.width * 4);
        mPages[page].texture = texture.release();
    } catch (const std::exception& failure) {
        Miss(page, failure);
    }
}

void Textures::Miss(int page, const std::exception& failure) {
    // Only a file that isn't there stays missing. Everything else may pass, such as a lack of memory.
    bool isForGood = dynamic_cast<const NoSuchFile*>(&failure);
    Page& missing = mPages[page];
    // A failure at second 12.5 allows the next try from 13.5. Infinity lasts until Restart makes
    // new entries.
    missing.nextTry = isForGood ? HUGE_VAL : Clock::Instance().SinceStart() + kPause;
    if (!isForGood) FreeMemory();
    if (!std::exchange(missing.told, true))
        LogError(fmt::format("cannot load the page {}: {}", ContentPages()[page].path, failure.what()));
}

bool Textures::IsMissing(const Page& page) { return Clock::Instance().SinceStart() < page.nextTry; }

Textures::Texture Textures::Make(int width, int height) {
    auto make = [&] {
        return SDL_CreateTexture(mRenderer, SDL_PIXELFORMAT_RGBA32, SDL_TEXTUREACCESS_STATIC, width, height);
    };
    Texture texture(make(), SDL_DestroyTexture);
    // One more try follows after the pages out of use have been freed; only the second failure is
    // thrown.
    if (!texture) FreeMemory(), texture.reset(make());
    if (!texture) throw std::runtime_error(SDL_GetError());
    SDL_SetTextureBlendMode(texture.get(), SDL_BLENDMODE_BLEND);
    return texture;
}

int Textures::Add(int size) {
    // Make runs before the entry is added, so when it throws, the list is unchanged.
    mPages.push_back({{1 / float(size), 1 / float(size)}, Make(size, size).release()});
    return Count() - 1;
}

// The surface must already be in RGBA32, since its bytes are copied without conversion. For a
// package page that isn't loaded yet this also queues it, and the caller has to come again after a
// false.
bool Textures::Put(const SDL_Surface& surface, int page, int x, int y) {
    SDL_Texture* texture = Find(page);
    if (!texture) return false;
    SDL_Rect place{x, y, surface.w, surface.h};
    SDL_UpdateTexture(texture, &place, surface.pixels, surface.pitch);
    return mPages[page].written = true;
}

}  // namespace engine
