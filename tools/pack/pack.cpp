// Makes the game's package: pack <content folder> <output folder>
// Every SVG is drawn once, onto pages that hold many pictures; every rig.json is read and written down as the game uses
// it; all other files are copied. index.txt lists the result, and what has not changed since it was written is kept.

#include <SDL_image.h>
#include <fnmatch.h>
#include <lz4hc.h>

#include <algorithm>
#include <atomic>
#include <filesystem>
#include <fstream>
#include <future>
#include <iostream>
#include <map>
#include <pugixml.hpp>
#include <set>
#include <sstream>
#include <string>
#include <vector>

#include "Rigs.h"
#include "engine/assets/Pages.h"

namespace fs = std::filesystem;

namespace {

// What is seen together lies on the same pages: a change of page costs time in every frame, and a page in use costs
// memory. A picture belongs to the first group that has a pattern for it. The interface comes first: the game puts the
// letters of its texts into the free part of page 0.
struct Group {
    std::string name;
    std::vector<std::string> patterns;
    bool shapes = false;  // whether its pictures can flash in a colour
    float scale = 1;      // else it holds larger copies of pictures that have their place in another group
};
const std::vector<Group> kGroups = {
    {"ui", {"ui/*"}},
    {"crew", {"figures/crew*", "figures/parts/*"}, true},
    {"transition", {"figures/transition/*"}},
    {"home",  // what the ship's own screen shows of other folders
     {"Scene/BattleScene/*", "Common/ImageRes/HeroIcon/*", "Common/ImageRes/EventPoint/img_luopan_*",
      "Common/ImageRes/PropIcons/diamond.svg", "Common/ImageRes/PropIcons/fishing_rod.svg",
      "Common/ImageRes/PropIcons/food.svg", "Common/ImageRes/PropIcons/gold.svg",
      "Common/ImageRes/PropIcons/pinion.svg", "Common/ImageRes/PropIcons/technology.svg",
      "Common/ImageRes/PropIcons/wood.svg", "Dialog/EventDialog/Res/compass-*", "Dialog/EventDialog/Res/dial-*",
      "figures/effects/heart.svg"}},
    {"home-figures",
     {"figures/cabin-build/*", "figures/event-*", "figures/level-up/*", "figures/map-*", "figures/salvage-reveal/*",
      "figures/sea-cleared/*", "figures/seagull/*", "figures/turtle/*"},
     true},
    {"loading",  // the first screen; what it shows of a ship has its own page
     {"world/isle-palm.svg", "world/isle-volcano.svg", "world/cloud-?.svg", "world/wake.svg", "world/cannon-*",
      "world/float-bottle.svg", "world/float-chest.svg", "world/helm-*", "world/fish-box-full.svg",
      "world/powder-stand.svg", "world/repair-kit.svg", "world/salvage-*", "world/ship-head-2.svg",
      "world/stove-lit.svg", "world/war*", "world/workbench.svg"}},
    {"shots", {"figures/shots/*", "figures/bursts/*"}},
    {"effects", {"figures/effects/*"}},
    {"results", {"figures/battle-result/*", "figures/boss-warning/*"}},
    {"sailing", {"figures/treasure-ship/*"}},
    {"sailing-1", {"figures/treasure-ship-1*"}},
    {"sailing-2", {"figures/treasure-ship-2*"}},
    {"sailing-3", {"figures/treasure-ship-3*"}},
    {"stations", {"figures/ship-*"}},
    {"deck-guns", {"figures/gun-*"}},
    {"life", {"world/life-*", "world/weather-*"}},
    {"enemies", {"figures/enemy-*"}, true},
    {"sea", {"world/sea-*"}},  // two of these tiles are just too wide for one page, so each has its own
    {"ship-1", {"world/ship-1-*"}},
    {"ship-parts-1", {"world/ship-parts/*-1.svg"}},
    {"ship-2", {"world/ship-2-*"}},
    {"ship-parts-2", {"world/ship-parts/*-2.svg"}},
    {"ship-3", {"world/ship-3-*"}},
    {"ship-parts-3", {"world/ship-parts/*-3.svg"}},
    {"fleet-skins", {"world/fleet-skin-*"}},
    {"fleet-yard", {"world/fleet-yard/*"}},
    {"fleet", {"world/fleet-*"}},
    {"afar", {"world/cloud-*", "world/fog-*", "world/isle-cay/*", "world/isle-rock*", "world/isle-wreck*"}},
    {"isles", {"world/isle-*", "world/finish-*"}},
    {"mist", {"world/mist-*"}},  // the scenery of all seas
    {"reef", {"world/reef-*"}},
    {"bells", {"world/bells-*"}},
    {"deck", {"world/*"}},  // guns, shots, stations, floating goods
    {"glows", {"Common/ImageRes/QualityImages/img_tongyong_pinzhiguang*"}},
    {"frames", {"Common/ImageRes/QualityImages/*", "Common/ImageRes/Stars/*"}},
    {"charts", {"Dialog/SeaMapDialog/Image/chart-*"}},
};

bool Holds(const Group& group, const std::string& path) {
    return std::any_of(group.patterns.begin(), group.patterns.end(),
                       [&](const std::string& pattern) { return fnmatch(pattern.c_str(), path.c_str(), 0) == 0; });
}

std::set<std::string> NamesIn(const fs::path& folder) {
    std::set<std::string> names;
    for (const fs::directory_entry& entry : fs::directory_iterator(folder)) names.insert(entry.path().filename());
    return names;
}

std::vector<Group> AllGroups(const fs::path& content) {
    std::vector<Group> groups = kGroups;
    // The rest by folders: a window, a small game or a boss needs few of them at a time.
    for (std::string kind : {"Common/ImageRes", "Dialog", "Scene", "figures"})
        for (const std::string& name : NamesIn(content / kind))
            if (fs::is_directory(content / kind / name))
                groups.push_back(
                    {kind.substr(0, kind.find('/')) + "-" + name, {kind + "/" + name + "/*"}, kind == "figures"});
    groups.push_back({"others", {"*"}});
    // Sailors also stand large on the screen, one at a time: so each has a page to themselves for that. (They share the
    // parts of "crew".)
    for (const std::string& name : NamesIn(content / "figures"))
        if (name.starts_with("crew")) groups.push_back({"large-" + name, {"figures/" + name + "/*"}, false, 2.5f});
    return groups;
}
const std::string kLarge = "large/";  // before the paths of such copies

std::string PageFile(const Group& group, const std::string& rest) { return "pages/" + group.name + "-" + rest; }

constexpr int kPageSize = 2048;

struct Page {
    std::string file;
    int width = 0, height = 0, usedHeight = 0;
};

struct Picture {
    std::string path;  // without its ending
    int page = -1;
    SDL_Rect area{};
    SDL_Point shape{};  // where it lies again, all white and half as large
    float pivotX = 0, pivotY = 0, pixelsPerUnit = 1;
};

struct Index {
    std::vector<Page> pages;
    std::vector<Picture> pictures;
    std::vector<std::string> files;

    void Append(const Index& other) {
        int offset = static_cast<int>(pages.size());
        pages.insert(pages.end(), other.pages.begin(), other.pages.end());
        for (Picture picture : other.pictures) {
            picture.page += offset;
            pictures.push_back(picture);
        }
    }
};

std::atomic<bool> failed = false;

bool Fail(const fs::path& file, const std::string& reason) {
    std::cerr << file.string() + ": " + reason + "\n";
    failed = true;
    return false;
}

Index ReadIndex(const fs::path& file) {
    Index index;
    std::ifstream in(file);
    for (std::string line; std::getline(in, line);) {
        std::istringstream cells(line);
        std::string kind, path;
        std::getline(cells, kind, '\t');
        std::getline(cells, path, '\t');
        if (kind == "page") {
            Page page{path};
            cells >> page.width >> page.height >> page.usedHeight;
            index.pages.push_back(page);
        } else if (kind == "picture") {
            Picture picture{path};
            SDL_Rect& area = picture.area;
            cells >> picture.page >> area.x >> area.y >> area.w >> area.h;
            cells >> picture.pivotX >> picture.pivotY >> picture.pixelsPerUnit >> picture.shape.x >> picture.shape.y;
            index.pictures.push_back(picture);
        } else {
            index.files.push_back(path);
        }
    }
    return index;
}

void WriteIndex(const Index& index, const fs::path& file) {
    std::ofstream out(file);
    for (const Page& page : index.pages)
        out << "page\t" << page.file << '\t' << page.width << '\t' << page.height << '\t' << page.usedHeight << '\n';
    for (const Picture& picture : index.pictures) {
        const SDL_Rect& area = picture.area;
        out << "picture\t" << picture.path << '\t' << picture.page;
        out << '\t' << area.x << '\t' << area.y << '\t' << area.w << '\t' << area.h;
        out << '\t' << picture.pivotX << '\t' << picture.pivotY << '\t' << picture.pixelsPerUnit;
        out << '\t' << picture.shape.x << '\t' << picture.shape.y << '\n';
    }
    for (const std::string& path : index.files) out << "file\t" << path << '\n';
    if (!out.flush()) Fail(file, "cannot be written");
}

// One picture, drawn and waiting for its place.
struct Drawing {
    std::vector<std::string> paths;  // of all files that are equal
    Picture picture;
    SDL_Surface* surface;
    SDL_Surface* shape;  // or null
};

SDL_Surface* HalfWhite(const SDL_Surface& drawing) {
    int width = (drawing.w + 1) / 2, height = (drawing.h + 1) / 2;
    SDL_Surface* shape = SDL_CreateRGBSurfaceWithFormat(0, width, height, 32, SDL_PIXELFORMAT_RGBA32);
    auto* from = static_cast<const uint8_t*>(drawing.pixels);
    auto* to = static_cast<uint8_t*>(shape->pixels);
    for (int y = 0; y < height; y++)
        for (int x = 0; x < width; x++) {
            int alpha = 0;
            for (int i = 0; i < 4; i++) {
                int row = std::min(y * 2 + i / 2, drawing.h - 1), column = std::min(x * 2 + i % 2, drawing.w - 1);
                alpha += from[row * drawing.pitch + column * 4 + 3];
            }
            uint8_t* pixel = to + y * shape->pitch + x * 4;
            pixel[0] = pixel[1] = pixel[2] = 255;
            pixel[3] = static_cast<uint8_t>((alpha + 2) / 4);
        }
    return shape;
}

bool Draw(const fs::path& file, const std::string& text, float scale, Drawing& drawing) {
    pugi::xml_document document;
    pugi::xml_parse_result result = document.load_string(text.c_str());
    if (!result) return Fail(file, result.description());
    int fullWidth = static_cast<int>(document.child("svg").attribute("width").as_float() * scale);
    SDL_RWops* source = SDL_RWFromConstMem(text.data(), static_cast<int>(text.size()));
    drawing.surface = IMG_LoadSizedSVG_RW(source, fullWidth, 0);
    SDL_RWclose(source);
    if (!drawing.surface) return Fail(file, SDL_GetError());
    if (drawing.surface->w + 2 > kPageSize || drawing.surface->h + 2 > kPageSize)
        return Fail(file, "larger than a page");

    // The drawing's own point (0, 0) is its pivot; the view box says where that lies.
    float x = 0, y = 0, width = static_cast<float>(drawing.surface->w);
    std::istringstream(document.child("svg").attribute("viewBox").value()) >> x >> y >> width;
    drawing.picture.area = {0, 0, drawing.surface->w, drawing.surface->h};
    drawing.picture.pivotX = 0 - x;
    drawing.picture.pivotY = 0 - y;
    drawing.picture.pixelsPerUnit = static_cast<float>(drawing.surface->w) / width;
    return true;
}

// The outline of what a page already holds: for each column, how far down it is used.
using Skyline = std::vector<int>;

// Takes the highest free place, the leftmost of equals.
bool FindPlace(Skyline& skyline, int width, int height, SDL_Rect& place) {
    place.y = kPageSize;
    for (int x = 0; x + width <= kPageSize; x++) {
        if (x > 0 && skyline[x] == skyline[x - 1]) continue;
        int y = *std::max_element(skyline.begin() + x, skyline.begin() + x + width);
        if (y < place.y) place = {x, y, width, height};
    }
    if (place.y + height > kPageSize) return false;
    std::fill_n(skyline.begin() + place.x, width, place.y + height);
    return true;
}

// The picture and its shape lie on the same page: a change of page costs time.
bool FindPlaces(Skyline& skyline, Drawing& drawing) {
    Skyline old = skyline;
    SDL_Rect place, shape{};
    SDL_Rect& area = drawing.picture.area;
    if (!FindPlace(skyline, area.w + 2, area.h + 2, place) ||
        (drawing.shape && !FindPlace(skyline, drawing.shape->w + 2, drawing.shape->h + 2, shape))) {
        skyline = old;
        return false;
    }
    area.x = place.x + 1;
    area.y = place.y + 1;
    if (drawing.shape) drawing.picture.shape = {shape.x + 1, shape.y + 1};
    return true;
}

// Repeats the edge pixels one further, so that scaled and tiled pictures show no seam: the copies that stick out at the
// corners come first, then those at the sides, and the picture itself on top.
void PutOnPage(SDL_Surface* drawing, SDL_Surface* page, const SDL_Rect& area) {
    static const SDL_Point kShifts[] = {{-1, -1}, {1, -1}, {-1, 1}, {1, 1}, {0, -1}, {0, 1}, {-1, 0}, {1, 0}, {0, 0}};
    SDL_SetSurfaceBlendMode(drawing, SDL_BLENDMODE_NONE);
    for (SDL_Point shift : kShifts) {
        SDL_Rect place{area.x + shift.x, area.y + shift.y, area.w, area.h};
        SDL_BlitSurface(drawing, nullptr, page, &place);
    }
}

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

// Bare pixels, packed in strips (src/engine/assets/Pages.h tells why): read ten times as fast as a PNG, and no larger.
void SavePage(SDL_Surface* page, const fs::path& file) {
    std::ofstream out(file, std::ios::binary);
    std::string packed(LZ4_compressBound(engine::kStripRows * page->pitch), '\0');
    for (int y = 0; y < page->h; y += engine::kStripRows) {
        int size = LZ4_compress_HC(static_cast<const char*>(page->pixels) + y * page->pitch, packed.data(),
                                   std::min(engine::kStripRows, page->h - y) * page->pitch,
                                   static_cast<int>(packed.size()), LZ4HC_CLEVEL_DEFAULT);
        for (int i = 0; i < 4; i++) out.put(static_cast<char>(size >> i * 8));
        out.write(packed.data(), size);
    }
    if (out.flush()) return;
    Fail(file, "cannot be written");
    fs::remove(file);  // else the next run would keep it
}

Index DrawGroup(const Group& group, const std::set<std::string>& paths, const fs::path& content,
                const fs::path& output) {
    std::map<std::string, std::vector<std::string>> files;  // the paths of each content
    for (const std::string& path : paths) {
        std::ifstream in(content / path, std::ios::binary);
        files[{std::istreambuf_iterator<char>(in), {}}].push_back(path);
    }
    std::vector<Drawing> drawings;
    for (const auto& [text, equal] : files)
        if (Drawing drawing{equal}; Draw(content / equal.front(), text, group.scale, drawing)) {
            if (group.shapes) drawing.shape = HalfWhite(*drawing.surface);
            drawings.push_back(drawing);
        }
    std::sort(drawings.begin(), drawings.end(), [](const Drawing& a, const Drawing& b) {
        int more = a.surface->w + a.surface->h - b.surface->w - b.surface->h;
        return more ? more > 0 : a.paths < b.paths;
    });

    Index index;
    std::vector<Skyline> skylines;
    for (Drawing& drawing : drawings) {
        size_t page = 0;
        while (page < skylines.size() && !FindPlaces(skylines[page], drawing)) page++;
        if (page == skylines.size() && !FindPlaces(skylines.emplace_back(kPageSize), drawing)) {
            Fail(content / drawing.paths.front(), "larger than a page together with its white shape");
            skylines.pop_back();
            continue;
        }
        drawing.picture.page = static_cast<int>(page);
        for (const std::string& path : drawing.paths) {
            drawing.picture.path = (group.scale == 1 ? "" : kLarge) + fs::path(path).replace_extension().string();
            index.pictures.push_back(drawing.picture);
        }
    }

    for (size_t i = 0; i < skylines.size(); i++) {
        const Skyline& skyline = skylines[i];
        Page page{PageFile(group, std::to_string(i) + ".lz4"), kPageSize, kPageSize};
        page.usedHeight = *std::max_element(skyline.begin(), skyline.end());
        if (group.name != kGroups.front().name) {
            page.width = static_cast<int>(std::find(skyline.begin(), skyline.end(), 0) - skyline.begin());
            page.height = page.usedHeight;
        }
        SDL_Surface* surface = SDL_CreateRGBSurfaceWithFormat(0, page.width, page.height, 32, SDL_PIXELFORMAT_RGBA32);
        for (const Drawing& drawing : drawings) {
            if (drawing.picture.page != static_cast<int>(i)) continue;
            PutOnPage(drawing.surface, surface, drawing.picture.area);
            SDL_Point at = drawing.picture.shape;
            if (drawing.shape) PutOnPage(drawing.shape, surface, {at.x, at.y, drawing.shape->w, drawing.shape->h});
        }
        SpreadColours(*surface);
        SavePage(surface, output / page.file);
        SDL_FreeSurface(surface);
        index.pages.push_back(page);
    }
    for (Drawing& drawing : drawings) {
        SDL_FreeSurface(drawing.surface);
        SDL_FreeSurface(drawing.shape);
    }
    return index;
}

// Answers the path of what the game reads.
std::string WriteRig(const fs::path& content, const fs::path& output, const fs::path& folder) {
    RigSource source{[&](const std::string& path, std::string& text) {
                         std::ifstream in(content / path);
                         text.assign(std::istreambuf_iterator<char>(in), {});
                         return in.is_open();
                     },
                     [&](const std::string& path) { return fs::exists(content / (path + ".svg")); }};
    std::string path = (folder / "rig.bin").generic_string();
    try {
        std::string bytes = PackRig(source, folder.generic_string());
        fs::create_directories(output / folder);
        std::ofstream out(output / path, std::ios::binary);
        if (!out.write(bytes.data(), std::streamsize(bytes.size())).flush()) Fail(output / path, "cannot be written");
    } catch (const std::exception& failure) {
        Fail(content, failure.what());
    }
    return path;
}

// What the last run left of a group.
Index OldGroup(const Group& group, const Index& old) {
    Index index;
    std::map<int, int> numbers;
    for (size_t i = 0; i < old.pages.size(); i++) {
        const std::string& file = old.pages[i].file;
        if (file.substr(0, file.rfind('-') + 1) != PageFile(group, "")) continue;
        numbers[static_cast<int>(i)] = static_cast<int>(index.pages.size());
        index.pages.push_back(old.pages[i]);
    }
    for (Picture picture : old.pictures) {
        auto number = numbers.find(picture.page);
        if (number == numbers.end()) continue;
        picture.page = number->second;
        index.pictures.push_back(picture);
    }
    return index;
}

}  // namespace

int main(int count, char** arguments) {
    if (count != 3) {
        std::cerr << "usage: pack <content folder> <output folder>\n";
        return 2;
    }
    const fs::path content = arguments[1], output = arguments[2], indexFile = output / "index.txt";
    const std::vector<Group> groups = AllGroups(content);
    std::set<std::string> names;
    for (const Group& group : groups)
        if (!names.insert(group.name).second) {
            std::cerr << "two groups are called " << group.name << ": their pages would overwrite each other\n";
            return 2;
        }
    const fs::file_time_type start = fs::file_time_type::clock::now();
    const Index old = ReadIndex(indexFile);
    fs::file_time_type lastRun = fs::file_time_type::min();
    if (fs::exists(indexFile) && fs::last_write_time(arguments[0]) < fs::last_write_time(indexFile))
        lastRun = fs::last_write_time(indexFile);

    Index index;
    std::vector<std::set<std::string>> pictures(groups.size());
    for (const fs::directory_entry& entry : fs::recursive_directory_iterator(content)) {
        if (!entry.is_regular_file()) continue;
        std::string path = entry.path().lexically_relative(content).generic_string();
        if (entry.path().extension() == ".svg") {
            bool hasPlace = false;
            for (size_t i = 0; i < groups.size(); i++) {
                bool isCopy = groups[i].scale != 1;
                if ((!isCopy && hasPlace) || !Holds(groups[i], path)) continue;
                pictures[i].insert(path);
                hasPlace |= !isCopy;
            }
        } else if (entry.path().filename() == "rig.json") {
            index.files.push_back(WriteRig(content, output, entry.path().parent_path().lexically_relative(content)));
        } else {
            fs::create_directories((output / path).parent_path());
            fs::copy_file(entry.path(), output / path, fs::copy_options::update_existing);
            index.files.push_back(path);
        }
    }
    std::sort(index.files.begin(), index.files.end());

    fs::create_directories(output / "pages");
    std::vector<std::future<Index>> indexes;
    for (size_t i = 0; i < groups.size(); i++)
        indexes.push_back(std::async(std::launch::async, [&, i] {
            Index kept = OldGroup(groups[i], old);
            std::set<std::string> keptPaths;
            for (const Picture& picture : kept.pictures)
                keptPaths.insert(picture.path.substr(groups[i].scale == 1 ? 0 : kLarge.size()) + ".svg");
            auto isUnchanged = [&](auto& path) { return fs::last_write_time(content / path) < lastRun; };
            auto isThere = [&](auto& page) { return fs::exists(output / page.file); };
            bool same = keptPaths == pictures[i] && std::all_of(keptPaths.begin(), keptPaths.end(), isUnchanged) &&
                        std::all_of(kept.pages.begin(), kept.pages.end(), isThere);
            return same ? kept : DrawGroup(groups[i], pictures[i], content, output);
        }));
    for (std::future<Index>& part : indexes) index.Append(part.get());

    std::set<std::string> current(index.files.begin(), index.files.end());
    for (const Page& page : index.pages) current.insert(page.file);
    for (const Page& page : old.pages)
        if (!current.count(page.file)) fs::remove(output / page.file);
    for (const std::string& file : old.files)
        if (!current.count(file)) fs::remove(output / file);

    WriteIndex(index, indexFile);
    fs::last_write_time(indexFile, start);  // what was changed while this ran is drawn again next time
    return failed;
}
