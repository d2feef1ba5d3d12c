#pragma once
// The large images on which the build has laid all pictures. Below their used part a page is free for glyphs.

#include <functional>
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

// Whoever fetches a picture will soon show it, so its page can be read before that. FindPicture tells it by itself.
void PictureWillShow(const Picture& picture);
// Who hears of it: the one window that shows pictures, or nobody.
void ListenToPictures(std::function<void(int page)> listener);

}  // namespace engine
