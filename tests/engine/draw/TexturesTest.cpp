/*
 * Asks a store of page textures for pages by number, lets frames pass and checks which textures
 * are still held. The second constructor argument chooses between loading inside Find() and
 * loading in the background, so each test makes its own Textures. The fixture first writes a
 * content folder with two small pages and sets up a software renderer that draws into a surface.
 * Tests of failure damage, move or replace those files before the page is asked for.
 */
#include "engine/draw/Textures.h"

#include <SDL_render.h>
#include <sys/stat.h>

#include <chrono>
#include <filesystem>
#include <thread>

#include "EngineTest.h"
#include "TempFolder.h"
#include "WritePage.h"
#include "engine/assets/Asset.h"

using namespace engine;

namespace {

class TexturesTest : public EngineTest {
  protected:
    TexturesTest() {
        // The pages are numbered in the order of their lines: a is 0 and b is 1, which the picture
        // b/one refers to. The stream is a temporary, so the file is complete before
        // SetContentFolder reads the folder.
        std::ofstream(folder.path + "/index.txt") << "page\ta\t8\t8\t8\npage\tb\t8\t8\t8\n"
                                                     "picture\tb/one\t1\t0\t0\t8\t8\t0\t0\t1\t0\t0\n";
        for (auto* page : {"/a", "/b"}) WritePage(folder.path + page, pixels, 8, 8);
        SetContentFolder(folder.path);
    }
    ~TexturesTest() override {
        // The renderer draws into the surface, so it has to go first.
        SDL_DestroyRenderer(renderer);
        SDL_FreeSurface(target);
    }

    const uint32_t pixels[64] = {};
    TempFolder folder;
    SDL_Surface* target = SDL_CreateRGBSurfaceWithFormat(0, 8, 8, 32, SDL_PIXELFORMAT_RGBA32);
    // Members are set up in the order they are declared, so target has to stay above this line.
    SDL_Renderer* renderer = SDL_CreateSoftwareRenderer(target);
};

TEST_F(TexturesTest, APageThatNothingShowsIsForgottenUnlessItWasWrittenOn) {
    Textures textures(renderer, false);
    textures.Put(*target, 0, 0, 0);
    SDL_Texture* written = textures.Find(0);
    // The second round shows that a forgotten page can be loaded again and gets the full span
    // anew.
    for (int round = 0; round < 2; ++round) {
        ASSERT_TRUE(textures.Find(1));
        for (int i = 0; i < Textures::kFramesKept; ++i) textures.NextFrame();
        // The two are the written page and page 1, which survives kFramesKept frames without use
        // and goes with the one after.
        EXPECT_EQ(textures.Held(), 2);
        textures.NextFrame();
        EXPECT_EQ(textures.Held(), 1);
    }
    // The same pointer means that page 0 was kept and not loaded afresh from its file, which would
    // lose what was put on it.
    EXPECT_EQ(textures.Find(0), written);
}

TEST_F(TexturesTest, WhereMuchIsHeldWhatIsOutOfUseGoesSooner) {
    Textures textures(renderer, false);
    textures.Add(8192);
    for (int page : {0, 1}) ASSERT_TRUE(textures.Find(page));
    // Page 0 is asked for after each frame and so stays in use, while page 1 was last asked for
    // before the loop.
    for (int i = 0; i < Textures::kFramesSpared; ++i) textures.NextFrame(), textures.Find(0);
    EXPECT_EQ(textures.Held(), 3);
    textures.NextFrame();
    EXPECT_EQ(textures.Held(), 2);
}

TEST_F(TexturesTest, PagesComeInTheBackground) {
    Textures textures(renderer, true);
    EXPECT_TRUE(textures.Find(0));  // the first frame waits
    textures.EndFrame();
    EXPECT_TRUE(PicturesAreReady());

    // A pipe in the page's place holds its reader up until something is written into it.
    std::string file = folder.path + "/b", kept = folder.path + "/kept";
    std::filesystem::rename(file, kept);
    ASSERT_EQ(mkfifo(file.c_str(), 0600), 0);
    ASSERT_TRUE(FindPicture("b/one"));
    EXPECT_FALSE(textures.Find(1));
    Run(1);
    EXPECT_FALSE(textures.Find(1));
    std::ifstream bytes(kept, std::ios::binary);
    // Opening a pipe for writing waits until somebody has it open for reading, so this line also
    // waits for the loader.
    std::ofstream(file, std::ios::binary) << bytes.rdbuf();
    // Run() moves the engine's time and the sleep gives the loader real time; the count ends the
    // wait after some 30 seconds.
    for (int i = 0; i < 3000 && !textures.Find(1); ++i) {
        Run(0.1f);
        std::this_thread::sleep_for(std::chrono::milliseconds(10));
    }
    EXPECT_TRUE(textures.Find(1));
}

TEST_F(TexturesTest, AnExpectedScreenIsReadyOnceAFrameLacksNothing) {
    Textures textures(renderer, true);
    // This ends the first frame, which would load while it waits.
    textures.EndFrame();
    ExpectPictures();
    EXPECT_FALSE(PicturesAreReady());
    textures.Lack();
    // The lack counts for the frame in which it was told, so it takes a second frame without one
    // to be ready.
    textures.EndFrame();
    EXPECT_FALSE(PicturesAreReady());
    textures.EndFrame();
    EXPECT_TRUE(PicturesAreReady());

    Textures atOnce(renderer, false);
    ExpectPictures();
    EXPECT_TRUE(PicturesAreReady());
}

TEST_F(TexturesTest, ADamagedPageIsReportedOnce) {
    // One byte less leaves the last strip shorter than the length written before it.
    std::filesystem::resize_file(folder.path + "/b", std::filesystem::file_size(folder.path + "/b") - 1);
    for (bool inBackground : {false, true}) {
        Textures textures(renderer, inBackground);
        textures.EndFrame();
        ExpectError("cannot load the page b");
        // The log goes on through both rounds, so the sum wanted is 1 after the first and 2 after
        // the second.
        for (int i = 0; i < 3000 && CountInLog("cannot load") < 1 + inBackground; ++i) {
            EXPECT_FALSE(textures.Find(1));
            Run(0.1f);
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
        EXPECT_FALSE(textures.Find(1));
        EXPECT_EQ(CountInLog("cannot load"), 1 + inBackground);
    }
}

TEST_F(TexturesTest, OnlyAFileThatIsNotThereStaysMissing) {
    for (auto* page : {"a", "b"}) std::filesystem::rename(folder.path + "/" + page, folder.path + "/away-" + page);
    std::ofstream(folder.path + "/b") << "half written";
    Textures textures(renderer, false);
    ExpectError("cannot load the page a");
    ExpectError("cannot load the page b");
    auto find = [&](int page) { return textures.Find(page) != nullptr; };
    // Page 1 is asked for because page 0 gives false; both have to fail once before the files come
    // back.
    EXPECT_FALSE(find(0) || find(1));
    for (auto* page : {"a", "b"}) std::filesystem::rename(folder.path + "/away-" + page, folder.path + "/" + page);
    // A damaged file is not read again at once, but after a wait that 1.1 seconds outlast.
    EXPECT_FALSE(find(1));
    Run(1.1f);
    EXPECT_FALSE(find(0));
    EXPECT_TRUE(find(1));
}

TEST_F(TexturesTest, WhereMemoryIsShortOnlyWhatShowsIsKept) {
    Textures textures(renderer, false);
    for (int page : {0, 1}) ASSERT_TRUE(textures.Find(page));
    textures.NextFrame();
    ASSERT_TRUE(textures.Find(1));
    textures.NextFrame();
    // Page 1 was used in the frame that has just ended and page 0 in the one before, so page 0
    // goes. Find() then loads it again.
    textures.FreeMemory();
    EXPECT_EQ(textures.Held(), 1);
    EXPECT_TRUE(textures.Find(0));
}

}  // namespace
