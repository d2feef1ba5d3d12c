/*
 * Answers for everything that is read from the content folder. The package's index is read line by
 * line into a sorted list of files, a map of pictures, their larger forms and the pages; lookups
 * then go to these tables, and only reading bytes opens a file. The free functions at the end all
 * work on this one shared package. Those about showing pictures pass the question on to the page
 * keeper, and without one everything counts as ready.
 */
#include <SDL_filesystem.h>
#include <SDL_rwops.h>
#include <SDL_stdinc.h>
#include <fmt/format.h>

#include <algorithm>
#include <map>
#include <set>
#include <unordered_map>

#include "../Log.h"
#include "../Singleton.h"
#include "../object/Parse.h"
#include "Asset.h"
#include "Pages.h"

namespace engine {
namespace {

// Beside the program. Android keeps it within the app, where there is no such place and "content" suffices.
std::string OwnFolder() {
    char* place = SDL_GetBasePath();
    // SDL's path already ends with a separator, so none is put between.
    std::string folder = std::string(place ? place : "") + "content";
    SDL_free(place);
    return folder;
}

// What the build has written into the package, as its index tells.
class Package : public Singleton<Package> {
  public:
    Package() { Open(OwnFolder()); }
    void Open(const std::string& newFolder);
    bool Read(std::string_view path, std::string& bytes) const;

    std::set<std::string, std::less<>> files;
    std::map<std::string, std::shared_ptr<const Picture>, std::less<>> pictures;
    // Keyed by the address of the normal picture, which stays valid because the map above holds
    // it; so both are cleared together.
    std::unordered_map<const Picture*, std::shared_ptr<const Picture>> larger;
    std::vector<PageFile> pages;
    PageKeeper* keeper = nullptr;

  private:
    bool ReadLine(const std::vector<std::string_view>& cells);

    std::string mFolder;
};

// Forgets the old tables first, so without an index the package is simply empty. The keeper stays.
// A line that cannot be read is logged and left out, and the rest still counts.
void Package::Open(const std::string& newFolder) {
    mFolder = newFolder;
    files.clear();
    pictures.clear();
    larger.clear();
    pages.clear();
    std::string index;
    if (!Read("index.txt", index)) return LogError(fmt::format("no index.txt in the package \"{}\"", mFolder));
    int number = 0;
    for (std::string_view line : Split(index, '\n')) {
        ++number;
        if (!line.empty() && line.back() == '\r') line.remove_suffix(1);
        if (!line.empty() && !ReadLine(Split(line, '\t')))
            LogError(fmt::format("{}/index.txt, line {}: cannot read \"{}\"", mFolder, number, line));
    }
}

bool Package::ReadLine(const std::vector<std::string_view>& cells) {
    // The numbers start at the third cell, after kind and path. Their count must fit exactly: a
    // cell too many refuses the line just like one too few.
    auto numbers = [&](std::initializer_list<float*> out) {
        size_t i = 2;
        for (float* number : out)
            if (i == cells.size() || !ParseText(cells[i++], *number)) return false;
        return i == cells.size();
    };
    if (cells[0] == "file" && cells.size() == 2) {
        files.emplace(cells[1]);
        return true;
    }
    if (cells[0] == "page") {
        float width, height, usedHeight;
        if (!numbers({&width, &height, &usedHeight}) || width < 1 || height < 1) return false;
        pages.push_back({std::string(cells[1]), int(width), int(height), int(usedHeight)});
        return true;
    }
    if (cells[0] == "picture") {
        auto picture = std::make_shared<Picture>();
        float page, pixelsPerUnit;
        Rect& area = picture->area;
        // Written as a negation so that a NaN is refused too; the size is divided by this number
        // below.
        if (!numbers({&page, &area.x, &area.y, &area.width, &area.height, &picture->pivot.x, &picture->pivot.y,
                      &pixelsPerUnit, &picture->shape.x, &picture->shape.y}) ||
            !(pixelsPerUnit > 0))
            return false;
        picture->path = cells[1];
        picture->page = int(page);
        // 200 pixels at 2 per unit make a picture 100 units wide.
        picture->size = area.Size() * (1 / pixelsPerUnit);
        constexpr std::string_view large = "large/";  // after the one that it can stand for
        // A large picture is kept only in the other map, so no search by path finds it. Its line
        // is refused when the normal one hasn't come before, or already has a larger one.
        if (!picture->path.starts_with(large)) return pictures[picture->path] = picture, true;
        auto normal = pictures.find(picture->path.substr(large.size()));
        return normal != pictures.end() && larger.emplace(normal->second.get(), picture).second;
    }
    return false;
}

bool Package::Read(std::string_view path, std::string& bytes) const {
    bytes.clear();
    std::string place = mFolder.empty() ? std::string(path) : fmt::format("{}/{}", mFolder, path);
    SDL_RWops* file = SDL_RWFromFile(place.c_str(), "rb");
    if (!file) return false;
    // A file of 100 bytes gets 101: the first read brings 100, the second finds nothing and ends
    // the loop without growing the buffer. Where the size is unknown it starts with one byte and
    // doubles whenever it is full.
    bytes.resize(size_t(std::max<int64_t>(SDL_RWsize(file), 0)) + 1);  // one more, to meet the end
    size_t size = 0;
    while (size_t more = SDL_RWread(file, &bytes[size], 1, bytes.size() - size))
        if ((size += more) == bytes.size()) bytes.resize(size * 2);
    bytes.resize(size);
    SDL_RWclose(file);
    return true;
}

// Calls with every entry whose path lies below the folder. Both kinds of entry are sorted by path.
template <class Entries, class F>
void EachBelow(const Entries& entries, std::string_view folder, F&& call) {
    std::string start(folder);
    // With the slash, "Sound" doesn't take in "Sounds/a.ogg". An empty folder stays empty and
    // matches every entry.
    if (!start.empty() && start.back() != '/') start += '/';
    auto path = [](const auto& entry) -> const std::string& {
        if constexpr (requires { entry.first; })
            return entry.first;
        else
            return entry;
    };
    for (auto i = entries.lower_bound(start); i != entries.end() && path(*i).starts_with(start); ++i) call(*i);
}

}  // namespace

std::string_view Stem(std::string_view path) {
    size_t point = path.rfind('.');
    size_t slash = path.rfind('/');
    // A point before the last slash belongs to a folder: "a.b/c" has no ending.
    bool ending = point != std::string_view::npos && (slash == std::string_view::npos || point > slash);
    return ending ? path.substr(0, point) : path;
}

bool ReadContent(std::string_view path, std::string& bytes) {
    std::string found = FindContent(path);
    // The package's own parts, its pages and its font, are not on the list.
    return Package::Instance().Read(found.empty() ? path : found, bytes);
}

std::string FindContent(std::string_view path) {
    auto& files = Package::Instance().files;
    if (auto exact = files.find(path); exact != files.end()) return *exact;
    std::string_view stem = Stem(path);
    // Others may lie between: looking for "Get.mp3" passes "Get-2.ogg" before it comes to
    // "Get.ogg". Of several files with the same stem the first in order wins.
    for (auto i = files.lower_bound(stem); i != files.end() && i->starts_with(stem); ++i)
        if (Stem(*i) == stem) return *i;
    return "";
}

std::shared_ptr<const Picture> FindPicture(std::string_view path) {
    auto& pictures = Package::Instance().pictures;
    // Pictures are looked up without an ending, so the index has to list them that way.
    auto found = pictures.find(Stem(path));
    if (found == pictures.end()) return nullptr;
    PictureWillShow(*found->second);
    return found->second;
}

template <>
std::shared_ptr<const Picture> LoadAsset(std::string_view path) {
    return FindPicture(path);
}

std::vector<std::string> ContentBelow(std::string_view folder) {
    std::vector<std::string> paths;
    EachBelow(Package::Instance().files, folder, [&](const std::string& path) { paths.push_back(path); });
    return paths;
}

std::vector<std::shared_ptr<const Picture>> PicturesBelow(std::string_view folder) {
    std::vector<std::shared_ptr<const Picture>> pictures;
    // Unlike FindPicture, this doesn't tell the keeper that they will show.
    EachBelow(Package::Instance().pictures, folder, [&](const auto& entry) { pictures.push_back(entry.second); });
    return pictures;
}

void SetContentFolder(const std::string& folder) { Package::Instance().Open(folder.empty() ? OwnFolder() : folder); }

const std::vector<PageFile>& ContentPages() { return Package::Instance().pages; }

const Picture& LargerPicture(const Picture& picture) {
    auto& larger = Package::Instance().larger;
    auto found = larger.find(&picture);
    return found == larger.end() ? picture : *found->second;
}

void PictureWillShow(const Picture& picture) {
    if (auto* keeper = Package::Instance().keeper) keeper->WillShow(picture.page);
}

bool PictureIsThere(const Picture& picture) {
    auto* keeper = Package::Instance().keeper;
    return !keeper || keeper->IsThere(picture.page);
}

void ExpectPictures() {
    if (auto* keeper = Package::Instance().keeper) keeper->ExpectMore();
}

bool PicturesAreReady() {
    auto* keeper = Package::Instance().keeper;
    return !keeper || keeper->AllReady();
}

void SetPageKeeper(PageKeeper* keeper) {
    // Taking the keeper away does nothing when there is no package, instead of asking for one just
    // to clear it.
    if (keeper || Package::Exists()) Package::Instance().keeper = keeper;
}

}  // namespace engine
