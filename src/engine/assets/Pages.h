#pragma once
// The large images on which the build has laid all pictures. Below their used part a page is free for glyphs.

#include <string>
#include <vector>

namespace engine {

class Picture;

struct PageFile {
    std::string path;
    int width = 0, height = 0, usedHeight = 0;
};

const std::vector<PageFile>& ContentPages();

// A page's file holds strips of so many rows, each with the size of its packed form before it (four bytes, the lowest
// first). Unpacked one by one they need little memory, and that is most of the time.
constexpr int kStripRows = 64;

// The same picture with more pixels, where the build has drawn one; else the picture itself.
const Picture& LargerPicture(const Picture& picture);

// Whoever fetches a picture will soon show it, so its page can be got ready before that. FindPicture tells it by itself.
void PictureWillShow(const Picture& picture);
// For what is made of several pictures and drawn now: false while this one is still to come.
bool PictureIsThere(const Picture& picture);
// A new screen is there, not yet seen by the player. Its pictures are ready after a frame that lacked nothing, whatever
// the screen has chosen to show.
void ExpectPictures();
bool PicturesAreReady();

// The window that shows pictures; there may be none.
class PageKeeper {
  public:
    virtual void WillShow(int page) = 0;
    virtual bool IsThere(int) { return true; }
    virtual void ExpectMore() = 0;
    virtual bool AllReady() = 0;
};
void SetPageKeeper(PageKeeper* keeper);

}  // namespace engine
