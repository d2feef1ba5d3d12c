/*
 * Draws through painters and checks either the pieces asked for or the pixels that come out. The
 * stretching test needs no graphics, as its painter only lists pieces. The other tests write a
 * small package into a temporary folder; most draw in a hidden window's frame, save that as a
 * picture and read single pixels, while two give a painter a software renderer on a surface.
 * Places are mostly given with y up, but pixels are read with y down, so a matrix flips them.
 * Errors that a test provokes are announced before the drawing that causes them.
 */
#include "engine/draw/Painter.h"

#include <SDL.h>
#include <SDL_image.h>

#include <filesystem>
#include <fstream>

#include "EngineTest.h"
#include "TempFolder.h"
#include "WritePage.h"
#include "engine/assets/Pages.h"
#include "engine/draw/FramePainter.h"
#include "engine/draw/TextBlock.h"
#include "engine/draw/Window.h"
#include "engine/input/Events.h"

using namespace engine;

namespace {

// DrawStretched ends in calls of the picture overload of Draw, so listing those shows how the
// picture was cut. The other overloads only make the class complete.
struct ListingPainter : Painter {
    struct Piece {
        Rect part, place;
    };
    std::vector<Piece> pieces;
    void Draw(const Picture&, Rect part, Rect place, const Matrix&, Colour) override {
        pieces.push_back({part, place});
    }
    void Fill(Rect, const Matrix&, Colour) override {}
    void Draw(const TextBlock&, Vec2, const Matrix&, float) override {}
    void Triangles(const std::vector<Corner>&, const Matrix&, const Picture*) override {}
    void BeginClip(Rect, const Matrix&) override {}
    void EndClip() override {}
};

// Borders shrink together when they don't fit: 20 + 30 in a width of 25 gives 0.5, and so does 10
// + 20 in a height of 15. Without upper and lower borders the scale follows the height instead,
// 100 / 50 = 2, unless the width allows less, as in the last case.
TEST(PainterTest, StretchingKeepsTheBordersShape) {
    Picture picture;
    picture.size = {100, 50};
    struct {
        Insets border;
        Vec2 size;
        float scale;  // of the borders
    } cases[] = {
        {{20, 10, 30, 20}, {300, 200}, 1},   {{20, 10, 30, 20}, {50, 200}, 1},  {{20, 10, 30, 20}, {25, 200}, 0.5f},
        {{20, 10, 30, 20}, {300, 15}, 0.5f}, {{20, 0, 30, 0}, {300, 25}, 0.5f},  // a bar
        {{20, 0, 30, 0}, {300, 100}, 2},     {{20, 0, 30, 0}, {25, 50}, 0.5f},
    };
    for (auto& c : cases) {
        ListingPainter painter;
        painter.DrawStretched(picture, c.border, {1000, 2000, c.size.x, c.size.y}, {}, {});
        ASSERT_FALSE(painter.pieces.empty());
        // The pieces are expected row by row from the upper left to the lower right. Places have y
        // up, so the upper row ends at 2000 plus the height and the lower one starts at 2000.
        auto& upperLeft = painter.pieces.front();
        auto& lowerRight = painter.pieces.back();
        EXPECT_EQ(upperLeft.place.x, 1000);
        EXPECT_FLOAT_EQ(upperLeft.place.y + upperLeft.place.height, 2000 + c.size.y);
        EXPECT_FLOAT_EQ(upperLeft.place.width, 20 * c.scale);
        EXPECT_FLOAT_EQ(lowerRight.place.width, 30 * c.scale);
        EXPECT_FLOAT_EQ(lowerRight.place.x + lowerRight.place.width, 1000 + c.size.x);
        EXPECT_EQ(lowerRight.place.y, 2000);
        if (c.border.top > 0) {
            EXPECT_FLOAT_EQ(upperLeft.place.height, 10 * c.scale);
            EXPECT_FLOAT_EQ(lowerRight.place.height, 20 * c.scale);
            // Parts are counted from the picture's upper left corner, and never scaled: 100 - 30 =
            // 70 and 50 - 20 = 30.
            EXPECT_EQ(lowerRight.part, (Rect{70, 30, 30, 20}));
        }
        // With the corners fixed above, a gap or an overlap between the pieces would show as a
        // wrong sum of areas.
        float area = 0;
        for (auto& piece : painter.pieces) area += piece.place.width * piece.place.height;
        EXPECT_NEAR(area, c.size.x * c.size.y, 0.1f);
    }
}

// A package with one picture, whose four quarters have a colour each.
class WindowTest : public EngineTest {
  protected:
    void SetUp() override {
        // Quarters, sailor and cook share the same 16 x 16 pixels at 4, 4, and the tests draw them
        // as 8 x 8 units, so a unit is two pixels. The second page, lost, never gets a file:
        // whatever lies on it cannot be loaded.
        std::ofstream(folder.path + "/index.txt") << "page\tpage\t64\t64\t20\n"
                                                     "picture\tquarters\t0\t4\t4\t16\t16\t0\t0\t2\t30\t4\n"
                                                     "picture\tsailor\t0\t4\t4\t16\t16\t0\t0\t2\t0\t0\n"
                                                     "picture\tlarge/sailor\t0\t30\t4\t8\t8\t0\t0\t1\t0\t0\n"
                                                     "page\tlost\t64\t64\t64\n"
                                                     "picture\tcook\t0\t4\t4\t16\t16\t0\t0\t2\t0\t0\n"
                                                     "picture\tlarge/cook\t1\t0\t0\t64\t64\t0\t0\t8\t0\t0\n"
                                                     "picture\tlost\t1\t0\t0\t64\t64\t0\t0\t1\t0\t0\n";
        SDL_Surface* page = SDL_CreateRGBSurfaceWithFormat(0, 64, 64, 32, SDL_PIXELFORMAT_RGBA32);
        for (int i = 0; i < 4; ++i) {
            // Each quarter is 9 pixels wide, 8 of the picture and one of its edge. Together they
            // cover 3 to 20, the picture itself only 4 to 19, and the colours meet at 12.
            SDL_Rect quarter{3 + i % 2 * 9, 3 + i / 2 * 9, 9, 9};  // the edge pixels lie there twice, as on all pages
            Colour c = quarters[i];
            SDL_FillRect(page, &quarter, SDL_MapRGBA(page->format, c.r, c.g, c.b, 255));
        }
        // The white square at 30, 4 has the same edge of one pixel. It is also the whole of
        // large/sailor, so white tells that the larger copy was drawn.
        SDL_Rect shape{29, 3, 10, 10};
        SDL_FillRect(page, &shape, SDL_MapRGBA(page->format, 255, 255, 255, 255));
        WritePage(folder.path + "/page", page->pixels, 64, 64);
        SDL_FreeSurface(page);
        SetContentFolder(folder.path);
    }
    void TearDown() override { SDL_FreeSurface(shown); }
    // The picture is converted because At reads four bytes per pixel as red, green, blue and
    // alpha, whatever format the file was loaded in. A second Look replaces the first one's
    // surface.
    void Look(Window& window) {
        std::string file = folder.path + "/shown.png";
        ASSERT_TRUE(window.SavePicture(file));
        SDL_FreeSurface(shown);
        SDL_Surface* read = IMG_Load(file.c_str());
        shown = SDL_ConvertSurfaceFormat(read, SDL_PIXELFORMAT_RGBA32, 0);
        SDL_FreeSurface(read);
    }
    // Counts from the upper left corner and needs a Look before it. Rows are found by the pitch,
    // which may be more than four bytes times the width.
    Colour At(int x, int y) const {
        auto* p = static_cast<uint8_t*>(shown->pixels) + y * shown->pitch + x * 4;
        return {p[0], p[1], p[2], p[3]};
    }

    // In the order upper left, upper right, lower left, lower right, so i % 2 is the column and i
    // / 2 the row.
    const Colour quarters[4] = {{255, 0, 0, 255}, {0, 255, 0, 255}, {0, 0, 255, 255}, {255, 255, 0, 255}};
    const Colour black{0, 0, 0, 255}, white{255, 255, 255, 255};
    const Matrix upright{1, 0, 0, -1, 0, 100};  // y up, from the window's lower left corner
    TempFolder folder;
    SDL_Surface* shown = nullptr;
};

bool operator!=(Colour a, Colour b) { return !(a == b); }

// As on a phone where others needed the graphics chip: SDL makes a new context, with which nobody draws.
void LoseContext() {
    SDL_GLContext old = SDL_GL_GetCurrentContext();
    if (!old) return;  // there is no such chip
    // Creating a context also makes it the current one, so the old one had to be fetched first.
    SDL_GL_CreateContext(SDL_GL_GetCurrentWindow());
    SDL_GL_DeleteContext(old);
}

TEST_F(WindowTest, ShowsPicturesSurfacesAndClips) {
    Window window({WindowOptions::Hidden, 200, 100, ""});
    auto picture = FindPicture("quarters"), lost = FindPicture("lost");
    ASSERT_TRUE(picture && lost);
    auto draw = [&](Painter& painter) {
        painter.Draw(*picture, {0, 0, 8, 8}, {10, 10, 40, 40}, upright, {});
        // The lost picture goes over the same place as the one before it. The quarters must still
        // be seen there, so a page that failed draws nothing at all.
        painter.Draw(*lost, {0, 0, 64, 64}, {10, 10, 40, 40}, upright, {});
        // The colour multiplies the picture's: the green quarter, 255, becomes 255 * 128 / 255 =
        // 128.
        painter.Draw(*picture, {4, 0, 4, 4}, {60, 10, 10, 10}, upright, {255, 128, 255, 255});
        // A quarter turn to the left brings the upper right corner to the upper left.
        painter.Draw(*picture, {0, 0, 8, 8}, {-10, -10, 20, 20}, upright * Matrix::Place({100, 50}, 90, {1, 1}), {});
        // Clips narrow each other. The first two leave columns 120 to 139 and, turned to y down,
        // rows 30 to 49. The third has nothing in common with them, so its fill must vanish; if it
        // replaced them, the pixel at 5, 95 would be white.
        painter.BeginClip({120, 10, 20, 80}, upright);
        painter.BeginClip({100, 50, 100, 20}, upright);
        painter.Fill({0, 0, 200, 100}, upright, white);
        painter.BeginClip({0, 0, 10, 10}, upright);
        painter.Fill({0, 0, 200, 100}, upright, white);
        painter.EndClip();
        painter.EndClip();
        painter.EndClip();
        // Reaches over the window's corner, and half covers black: 255 * 128 / 255 = 128.
        painter.Fill({190, 90, 20, 20}, upright, {255, 255, 255, 128});
        painter.Triangles({{{150, 10}, white}, {{170, 10}, white}, {{150, 30}, white}}, upright);
        // The third value of a corner is its point in the picture, in units from the upper left,
        // so 8 is the full width.
        painter.Triangles({{{150, 90}, white, {0, 0}}, {{170, 90}, white, {8, 0}}, {{150, 70}, white, {0, 8}}}, upright,
                          &*picture);
    };
    // The same drawing must come out after no event of note, after lost render targets and after a
    // lost device. The device is lost twice, since recovering once doesn't show that it works
    // again.
    for (Uint32 told : {SDL_FIRSTEVENT, SDL_RENDER_TARGETS_RESET, SDL_RENDER_DEVICE_RESET, SDL_RENDER_DEVICE_RESET}) {
        SCOPED_TRACE(told);
        window.Frame([](Painter&) {});
        if (told == SDL_RENDER_DEVICE_RESET) LoseContext();
        SDL_Event event{};
        event.type = told;
        SDL_PushEvent(&event);
        ReadSystemEvents(window);
        ExpectError("lost");  // once each time the pages are loaded
        window.Frame(draw);
        Look(window);
        // Many pairs lie on both sides of an edge. The first picture covers y 10 to 50, which is
        // rows 50 to 89, and columns 10 to 49, so 9, 50 and 10, 49 are just outside.
        struct {
            int x, y;
            Colour colour;
        } cases[] = {
            {15, 55, quarters[0]},  {45, 55, quarters[1]},
            {15, 85, quarters[2]},  {45, 85, quarters[3]},
            {10, 50, quarters[0]},  {9, 50, black},
            {10, 49, black},        {49, 89, quarters[3]},
            {50, 89, black},        {65, 85, {0, 128, 0, 255}},
            {93, 43, quarters[1]},  {107, 43, quarters[3]},
            {93, 57, quarters[0]},  {107, 57, quarters[2]},
            {120, 49, white},       {139, 30, white},
            {119, 40, black},       {140, 40, black},
            {130, 29, black},       {130, 50, black},
            {5, 95, black},         {195, 5, {128, 128, 128, 255}},
            {152, 87, white},       {168, 72, black},
            {152, 12, quarters[0]}, {165, 12, quarters[1]},
            {152, 25, quarters[2]}, {168, 28, black},
        };
        // Goes on after a wrong pixel, so that one run lists them all. The plus signs print the
        // channels as numbers instead of characters.
        for (auto& c : cases)
            if (Colour seen = At(c.x, c.y); seen != c.colour)
                ADD_FAILURE() << c.x << ", " << c.y << ": " << +seen.r << " " << +seen.g << " " << +seen.b;
    }
}

TEST_F(WindowTest, APictureShownLargeComesFromItsLargerCopy) {
    Window window({WindowOptions::Hidden, 200, 100, ""});
    auto picture = FindPicture("sailor");
    EXPECT_FALSE(FindPicture("large/sailor"));
    window.Frame([&](Painter& painter) {
        // Here 8 units become 16 pixels, just what the picture has on its page, and it is drawn
        // from there. The next draw needs 40 pixels and takes the larger copy, which cannot be
        // found by its own name.
        painter.Draw(*picture, {0, 0, 8, 8}, {0, 60, 16, 16}, upright, {});
        painter.Draw(*picture, {0, 0, 8, 8}, {50, 60, 40, 40}, upright, {});
    });
    Look(window);
    EXPECT_EQ(At(4, 28), quarters[0]);
    EXPECT_EQ(At(60, 10), white);
}

TEST_F(WindowTest, APictureShownLargeIsSeenWithoutItsLargerCopy) {
    Window window({WindowOptions::Hidden, 200, 100, ""});
    auto picture = FindPicture("cook");
    // The larger copy of cook lies on the page without a file, so the draw has to fall back on the
    // small one, whose upper left quarter is red.
    ExpectError("cannot load the page lost");
    window.Frame([&](Painter& painter) { painter.Draw(*picture, {0, 0, 8, 8}, {50, 60, 40, 40}, upright, {}); });
    Look(window);
    EXPECT_EQ(At(60, 10), quarters[0]);
}

TEST_F(WindowTest, PicturesTurnTowardsAColour) {
    Window window({WindowOptions::Hidden, 200, 100, ""});
    auto picture = FindPicture("quarters");
    window.Frame([&](Painter& painter) {
        // The shade's colour is white until it is set, so half way from red is 255, 128, 128. A
        // blend of 1 leaves nothing of the picture's own colours, and an empty shade brings them
        // back.
        painter.shade.blend = 0.5f;
        painter.Draw(*picture, {0, 0, 8, 8}, {0, 60, 40, 40}, upright, {});
        painter.Draw(*picture, {4, 0, 4, 4}, {50, 60, 40, 40}, upright, {255, 255, 255, 128});
        painter.shade = {{0, 0, 255, 255}, 1};
        painter.Draw(*picture, {0, 0, 8, 8}, {100, 60, 40, 40}, upright, {});
        painter.shade = {};
        painter.Draw(*picture, {0, 0, 8, 8}, {150, 60, 40, 40}, upright, {});
    });
    Look(window);
    struct {
        int x, y;
        Colour colour;
    } cases[] = {{10, 10, {255, 128, 128, 255}}, {30, 30, {255, 255, 128, 255}}, {2, 2, {255, 128, 128, 255}},
                 {110, 10, {0, 0, 255, 255}},    {130, 30, {0, 0, 255, 255}},    {160, 10, quarters[0]}};
    for (auto& c : cases) {
        Colour seen = At(c.x, c.y);
        EXPECT_NEAR(seen.r, c.colour.r, 1) << c.x << ", " << c.y;
        EXPECT_NEAR(seen.g, c.colour.g, 1) << c.x << ", " << c.y;
        EXPECT_NEAR(seen.b, c.colour.b, 1) << c.x << ", " << c.y;
    }
    // Green half way to white is 128, 255, 128, and at half alpha over black about 64, 128, 64.
    // The bounds are loose, but red and blue must stay equal.
    Colour faint = At(70, 20);
    EXPECT_GT(faint.r, 40);
    EXPECT_EQ(faint.r, faint.b);
    EXPECT_GT(faint.g, faint.r + 60);
}

TEST_F(WindowTest, LargeTurnedPicturesAndTilesNeedNoGraphicsChip) {
    SDL_Surface* target = SDL_CreateRGBSurfaceWithFormat(0, 1080, 1920, 32, SDL_PIXELFORMAT_RGBA32);
    SDL_Renderer* renderer = SDL_CreateSoftwareRenderer(target);
    auto picture = FindPicture("quarters");
    auto at = [&](int x, int y) {
        auto* p = static_cast<uint8_t*>(target->pixels) + y * target->pitch + x * 4;
        return Colour{p[0], p[1], p[2], p[3]};
    };
    {
        // The block ends the painter's life before its renderer is destroyed.
        FramePainter painter(renderer);
        painter.Begin({1080, 1920});
        // The picture's centre is the screen's, and its half width of 3000 covers the corners even
        // when turned. Straight up from the centre is 90 degrees, less the turn of 30 makes 60,
        // which is the upper right quarter: green.
        Matrix turned = Matrix{1, 0, 0, -1, 540, 960} * Matrix::Place({}, 30, {1, 1});
        painter.Draw(*picture, {0, 0, 8, 8}, {-3000, -3000, 6000, 6000}, turned, {});
        // The tiles meet between pixels, at 10.3, 20.6 and so on. Behind them lies the green
        // quarter, so any gap in the row of red would be seen.
        for (int i = 0; i < 40; ++i)
            painter.Draw(*picture, {0, 0, 4, 4}, {float(i) * 10.3f, 0, 10.3f, 10}, Matrix{1, 0, 0, -1, 0, 10}, {});
        painter.Show();
        // SDL may hold drawing back until the renderer presents, so the pixels are read only after
        // this.
        SDL_RenderPresent(renderer);
    }
    EXPECT_EQ(at(540, 500), quarters[1]);
    EXPECT_EQ(at(1000, 1000), quarters[3]);
    EXPECT_EQ(at(540, 1500), quarters[2]);
    EXPECT_EQ(at(80, 1000), quarters[0]);
    for (int x = 0; x < 400; ++x) ASSERT_EQ(at(x, 5), quarters[0]) << x;
    SDL_DestroyRenderer(renderer);
    SDL_FreeSurface(target);
}

TEST_F(WindowTest, DrawsTextsInTheirPlace) {
    Window window({WindowOptions::Hidden, 200, 100, ""});
    Colour red{255, 0, 0, 255}, blue{0, 0, 255, 255};
    // Where the colour is seen, as far as it is pure.
    auto find = [&](Colour colour) {
        // The bounds start inside out, so a colour that is nowhere gives a negative size and fails
        // the checks.
        int left = 200, top = 100, right = -1, bottom = -1;
        for (int y = 0; y < 100; ++y)
            for (int x = 0; x < 200; ++x)
                if (At(x, y) == colour)
                    left = std::min(left, x), right = std::max(right, x), top = std::min(top, y),
                    bottom = std::max(bottom, y);
        return Rect{float(left), float(top), float(right + 1 - left), float(bottom + 1 - top)};
    };
    // The letter is a plain bar, 741 high and in the middle of its line.
    TextStyle style{.size = 40, .colour = red, .outline = 4, .outlineColour = blue, .shadow = 6};
    TextBlock text("H", style, 0);
    // The origin is the text's upper left corner: y 90 is row 10, and the text runs down from
    // there.
    Vec2 origin{50, 90}, middle = Vec2{origin.x + text.Size().x / 2, 100 - origin.y + text.Size().y / 2};
    for (float scale : {1.f, 0.5f}) {
        // Scales about the window's upper left corner. At 0.5, y becomes 50 + y / 2, which is row
        // (100 - y) / 2, so every expected distance is simply multiplied by the scale.
        Matrix toWindow = upright * Matrix::Place({0, 100 - 100 * scale}, 0, {scale, scale});
        for (int i = 0; i < 2; ++i)  // the scale counts from the next frame on
            window.Frame([&](Painter& painter) {
                painter.textScale = scale;
                painter.Draw(text, origin, toWindow, 1);
            });
        Look(window);
        Rect fill = find(red), outline = find(blue);
        EXPECT_NEAR(fill.x + fill.width / 2, middle.x * scale, 1);
        EXPECT_NEAR(fill.y + fill.height / 2, middle.y * scale, 1);
        // 40 * 0.741 is about 29.6. Below the letter the outline's 4 and the shadow's 6 add up to
        // 10, as both have the same colour.
        EXPECT_NEAR(fill.height, 29 * scale, 1.5f);
        EXPECT_NEAR(fill.x - outline.x, 4 * scale, 1.5f);
        EXPECT_NEAR(fill.y - outline.y, 4 * scale, 1.5f);
        EXPECT_NEAR(outline.y + outline.height - fill.y - fill.height, 10 * scale, 1.5f);
    }
}

TEST_F(WindowTest, TextsAreThereWhenTheirPageComesLate) {
    std::filesystem::rename(folder.path + "/page", folder.path + "/away");
    std::ofstream(folder.path + "/page") << "half written";
    ExpectError("cannot load the page page");
    Window window({WindowOptions::Hidden, 200, 100, ""});
    auto show = [&] {
        window.Frame([&](Painter& painter) { painter.Fill({0, 0, 50, 100}, upright, white); });
        Look(window);
        return At(10, 10);
    };
    // Even a plain fill stays black while the page cannot be read.
    EXPECT_EQ(show(), black);
    std::filesystem::rename(folder.path + "/away", folder.path + "/page");
    // Loading is tried again only after a while. The first frame after that may still lack the
    // page, so its result is not checked.
    Run(1.1f);
    show();
    EXPECT_EQ(show(), white);
}

TEST_F(WindowTest, APartBeyondThePageIsToldOnce) {
    Window window({WindowOptions::Hidden, 200, 100, ""});
    auto picture = FindPicture("quarters");
    // A part 80 units wide would need 160 pixels of a page that has 64. Two frames draw it, but
    // one message is expected.
    ExpectError("cannot draw 1 pieces");
    for (int i = 0; i < 2; ++i)
        window.Frame([&](Painter& painter) { painter.Draw(*picture, {0, 0, 80, 8}, {0, 0, 80, 8}, upright, {}); });
}

TEST_F(WindowTest, AScreenWithALongTextGetsReady) {
    SDL_Surface* target = SDL_CreateRGBSurfaceWithFormat(0, 200, 100, 32, SDL_PIXELFORMAT_RGBA32);
    SDL_Renderer* renderer = SDL_CreateSoftwareRenderer(target);
    std::string letters;  // 2048 different ones
    // Three bytes make one letter in UTF-8, the last two holding six bits each: i = 65 gives E5 81
    // 81, which is U+5041.
    for (int i = 0; i < 2048; ++i) letters += {char(0xE5), char(0x80 + i / 64), char(0x80 + i % 64)};
    TextBlock text(letters, {.size = 40, .outline = 4, .align = TextAlign::Left}, 200);
    {
        FramePainter painter(renderer, true);
        auto frame = [&] {
            painter.Begin({200, 100});
            painter.Draw(text, {0, 100}, upright, 1);
            painter.Show();
        };
        frame();
        ExpectPictures();
        // Counts the frames drawn until all is ready; the limit of 400 only keeps a failure from
        // running forever. Fewer than 10 means that many letters are prepared in each frame.
        int frames = 0;
        while (!PicturesAreReady() && ++frames < 400) frame();
        EXPECT_LT(frames, 10);
    }
    SDL_DestroyRenderer(renderer);
    SDL_FreeSurface(target);
}

TEST_F(WindowTest, WithoutDrawingNothingIsCalled) {
    Window window({WindowOptions::None, 200, 100, ""});
    // Without drawing the callback must not run at all, yet the window still knows the size it was
    // given, and saving a picture reports failure.
    window.Frame([](Painter&) { FAIL(); });
    EXPECT_EQ(window.Size(), (Vec2{200, 100}));
    EXPECT_FALSE(window.SavePicture(folder.path + "/none.png"));
}

}  // namespace
