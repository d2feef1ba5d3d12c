/*
 * Checks loading through ResourceManager: single assets, pictures from atlases, lists, labelled
 * preloads, scenes and the release of idle assets. InEachMode repeats a test with a new manager
 * for three ways of loading, which must look alike to the caller. A single asset is answered
 * within the call or after one frame, through the returned task or a callback. The files come from
 * a small package, and ExpectError announces the failures that must be logged.
 */
#include "core/ResourceManager.h"

#include "EngineTest.h"
#include "TestPackage.h"
#include "core/GameSettings.h"
#include "core/ResourcesSettings.h"
#include "core/helpers/Crc32.h"
#include "core/helpers/SpriteAtlas.h"
#include "engine/assets/TextAsset.h"
#include "engine/object/Prefab.h"

namespace {

using TQ::Settings::RES_LOAD_MODE;
using TextRef = AssetRef<TextAsset>;

std::map<std::string, std::string> Files() {
    std::map<std::string, std::string> files{{"GameSetingsObjectAndroid.xml", "<GameSettings/>"},
                                             {"ResourcesSettingsObject.xml", "<ResourcesSettings/>"},
                                             {"Text/plumless.txt", "one"},
                                             {"Text/buckeroo.txt", "two"},
                                             {"Text/box.prefab", "<Object/>"},
                                             {"Scene/Harbour.scene", "<Scene/>"}};
    for (int i = 0; i < 300; ++i) files["Many/" + std::to_string(i) + ".txt"] = "";
    return files;
}

class ResourceManagerTest : public EngineTest {
  protected:
    // In each way the game can load.
    template <class F>
    void InEachMode(F test) {
        static constexpr struct {
            const char* name;
            RES_LOAD_MODE mode;
            bool sync;
        } modes[] = {{"built in", RES_LOAD_MODE::Resources, false},
                     {"by address", RES_LOAD_MODE::Addressed, false},
                     {"by address, at once", RES_LOAD_MODE::Addressed, true}};
        for (auto& one : modes) {
            SCOPED_TRACE(one.name);
            // The mode is set before the manager is made, and the manager is destroyed after the
            // test, so that nothing it has loaded carries over to the next mode.
            GameSettings::Instance().ResLoadMode = one.mode;
            GameSettings::Instance().SYNC_LOAD_RES = one.sync;
            auto* manager = Object::Make("ResourceManager")->Add<ResourceManager>();
            test();
            Destroy(manager->object);
            Frame();
        }
    }
    static void Frame() { Engine::Instance().Step(0.1f); }
    // What the path answers, at the latest in the next frame.
    static TextRef Load(const std::string& path) {
        auto loading = ResourceManager::LoadResourceAsync<TextAsset>(path);
        // An asset that is loaded already needs no frame.
        if (!loading.Done()) Frame();
        EXPECT_TRUE(loading.Done());
        TextRef loaded;
        // The callback writes to a local, so it has to run before the return. It does because the
        // asset, or its failure, is known by now; a later answer would leave the result empty.
        ResourceManager::LoadResourceAsync<TextAsset>(path, Always([&](const TextRef& asset) { loaded = asset; }));
        return loaded;
    }

    TestPackage package{Files(), {"CommonImage/Hero/h1", "CommonImage/Hero/h2", "ImageText/EN/Main/Btn/ok", "Icon/x"}};
};

TEST_F(ResourceManagerTest, LoadsOnceAndThenAnswersWithinTheCall) {
    // Keys that were sums of the paths would take one for the other.
    ASSERT_EQ(Crc32::GetCrc32("Text/plumless.txt"), Crc32::GetCrc32("Text/buckeroo.txt"));
    InEachMode([&] {
        auto one = Load("Text/plumless.txt"), two = Load("Text/buckeroo.txt");
        ASSERT_TRUE(one && two);
        EXPECT_EQ(one->text + two->text, "onetwo");
        EXPECT_EQ(Load("Text/plumless.txt"), one);

        // Asking for the loaded text as a prefab must be settled within the call too.
        auto asPrefab = ResourceManager::LoadResourceAsync<Prefab>("Text/plumless.txt");
        EXPECT_TRUE(asPrefab.Done());
    });
}

TEST_F(ResourceManagerTest, AMissingAssetIsReportedOnceAndNotTriedAgain) {
    InEachMode([&] {
        // Load asks twice, so four requests share this one error.
        ExpectError("资源加载失败 key：" + ResourceManager::GameRootPath() + "Text/none.txt");
        EXPECT_FALSE(Load("Text/none.txt"));
        EXPECT_FALSE(Load("Text/none.txt"));
    });
    ExpectError("资源加载失败 key：CSV/None.csv");
    EXPECT_EQ(ResourceManager::LoadResourceEditText("CSV/None.csv"), "");
    // What follows the first dot doesn't count, so this path finds plumless.txt.
    EXPECT_EQ(ResourceManager::LoadResourceEditText("Text/plumless.any.thing"), "one");
}

TEST_F(ResourceManagerTest, AFailingAnswerIsLogged) {
    InEachMode([&] {
        ExpectError("oops");
        // The exception ends in the log, and the asset can still be asked for afterwards.
        ResourceManager::LoadResourceAsync<TextAsset>("Text/plumless.txt",
                                                      Always([] { throw std::runtime_error("oops"); }));
        Frame();
        EXPECT_TRUE(Load("Text/plumless.txt"));
    });
}

TEST_F(ResourceManagerTest, FindsPicturesInTheAtlasOfTheirFolders) {
    // CommonImage pictures belong to the atlas of the folder right below it, so deeper/h2 is
    // sought in Hero. The atlas of an ImageText picture is named after the three folders below it.
    // A path with too few folders is refused, even Icon/x.png, which the package does hold.
    static constexpr struct {
        const char *path, *found, *error;
    } cases[] = {
        {"CommonImage/Hero/h1.png", "CommonImage/Hero/h1", nullptr},
        {"CommonImage/Hero/deeper/h2.png", "CommonImage/Hero/h2", nullptr},
        {"ImageText/EN/Main/Btn/ok.png", "ImageText/EN/Main/Btn/ok", nullptr},
        {"CommonImage/Hero/h3.png", "", "图集中未加载到图片：CommonImage/Hero/h3.png"},
        {"Icon/x.png", "", "无效图片路径：Icon/x.png"},
        {"ImageText/EN/ok.png", "", "无效图片路径：ImageText/EN/ok.png"},
    };
    EXPECT_EQ(SpriteAtlas::NameFor("CommonImage/Hero/h1.png"), "commonimage_hero.spriteatlas");
    EXPECT_EQ(SpriteAtlas::NameFor("ImageText/EN/Main/Btn/ok.png"), "en_main_btn.spriteatlas");
    InEachMode([&] {
        for (auto& one : cases) {
            if (one.error) ExpectError(one.error);
            // Tells a callback that was not called from one that got no picture, which leaves an
            // empty string.
            std::string found = "no answer";
            ResourceManager::LoadSprite(one.path, Always([&](const ResourceManager::PictureRef& picture) {
                                            found = picture ? picture->path : "";
                                        }));
            Frame();
            EXPECT_EQ(found, one.found) << one.path;
        }
        // An atlas that doesn't exist is looked for once.
        ExpectError("资源加载失败 key：" + ResourceManager::GameRootPath() + "SpriteAtlas/no_such.spriteatlas");
        ExpectError("图集加载失败：SpriteAtlas/no_such.spriteatlas");
        for (auto* path : {"No/Such/1.png", "No/Such/2.png"}) {
            // The first picture logs three errors: the missing file, the failed atlas and its own.
            // The second adds just its own, because the failure of the atlas is remembered.
            // Neither passes a callback, which must be allowed.
            ExpectError(std::string("图集中未加载到图片：") + path);
            ResourceManager::LoadSprite(path, nullptr);
            Frame();
        }
    });
}

TEST_F(ResourceManagerTest, LoadsSeveralAndAnswersOnce) {
    InEachMode([&] {
        int answers = 0;
        std::vector<float> progress;
        ResourceManager::AssetMap assets;
        auto load = [&](std::vector<std::string> paths) {
            ResourceManager::Instance().PreloadLoadResourceAsync(
                std::move(paths), Always([&](const ResourceManager::AssetMap& map) { ++answers, assets = map; }),
                Always([&](float part) { progress.push_back(part); }));
            Frame();
        };
        ExpectError("Assets/Game/Text/none.txt");
        // Of four paths one is repeated: progress counts all four, a quarter at a time, while the
        // map has three keys. The missing file counts as progress too and stays in the map as an
        // empty entry.
        load({"Text/box.prefab", "Text/none.txt", "Text/plumless.txt", "Text/box.prefab"});
        EXPECT_EQ(answers, 1);
        EXPECT_EQ(progress, (std::vector{0.25f, 0.5f, 0.75f, 1.f}));
        ASSERT_EQ(assets.size(), 3u);
        EXPECT_TRUE(std::dynamic_pointer_cast<const Prefab>(assets.at("Text/box.prefab")));
        EXPECT_FALSE(assets.at("Text/none.txt"));
        EXPECT_EQ(ResourceManager::LoadResourceFromCache<Prefab>("Text/box.prefab"), assets.at("Text/box.prefab"));
        EXPECT_FALSE(ResourceManager::LoadResourceFromCache<TextAsset>("Text/box.prefab"));
        // An empty list still gets its one answer.
        load({});
        EXPECT_EQ(answers, 2);
        EXPECT_TRUE(assets.empty());
    });
    // A new manager starts with an empty cache, so the prefab loaded under the earlier ones is not
    // found.
    auto* manager = Object::Make("ResourceManager")->Add<ResourceManager>();
    ExpectError("资源加载失败，请确保资源已加载至缓存：Text/box.prefab");
    EXPECT_FALSE(manager->LoadResourceFromCache<Prefab>("Text/box.prefab"));
}

TEST_F(ResourceManagerTest, ThePreloadLeavesFramesForTheLoadingScreen) {
    InEachMode([&] {
        auto& list = ResourcesSettings::Instance().mResourcesList;
        // The list outlives a single mode, so the entries of the previous one are removed.
        list.clear();
        int completed = 0, loaded = 0;
        float progress = 0;
        auto preload = [&] {
            return ResourceManager::Instance().LoadResourcesByLabels(
                {"preload"}, Always([&](float part) { progress = part, ++loaded; }), Always([&] { ++completed; }));
        };
        // With nothing to load, the task is done within the call and completion is still reported.
        EXPECT_TRUE(preload().Done());
        EXPECT_EQ(completed, 1);

        // One missing file and 299 real ones make 300 entries. There are 299 progress calls, yet
        // progress must still end at 1.
        list.Add("Many/none.txt", ResourcesLabelType::Preload);
        for (int i = 1; i < 300; ++i) list.Add(fmt::format("Many/{}.txt", i), ResourcesLabelType::Preload);
        ExpectError("预加载资源不存在:Many/none");
        auto whole = preload();
        int frames = 0;
        // The first check covers what was loaded within the call to preload, the later ones a
        // frame each. At most 11 assets at a time leave room for drawing, and the limit of 100
        // frames ends the loop if the task hangs.
        for (int before = 0; !whole.Done() && frames < 100; ++frames) {
            EXPECT_LE(loaded - before, 11);
            before = loaded;
            Frame();
        }
        EXPECT_EQ(frames, 29);
        EXPECT_EQ(loaded, 299);
        EXPECT_EQ(progress, 1);
        EXPECT_EQ(completed, 2);
        EXPECT_TRUE(ResourceManager::LoadResourceAsync<TextAsset>("Many/7.txt").Done());
    });
}

TEST_F(ResourceManagerTest, ASceneThatCannotBeLoadedLeavesTheOldOne) {
    Object::Make("ResourceManager")->Add<ResourceManager>();
    ExpectError("场景加载失败:Assets/Game/Scene/Nowhere.scene");
    for (auto* name : {"Harbour", "Nowhere"}) {
        std::string there;
        auto load = [&]() -> Task<> { there = co_await ResourceManager::LoadSceneAsync(name); };
        // The lambda must outlive the frame below, because the resumed coroutine reaches its
        // captures through the lambda object.
        load();
        Frame();
        // For Nowhere the answer is Harbour, the scene that stayed. The string starts empty in
        // both rounds, so an old answer can't pass for a new one.
        EXPECT_EQ(there, "Harbour");
    }
}

TEST_F(ResourceManagerTest, ForgetsWhatNobodyHasAskedForInAWhile) {
    GameSettings::Instance().ResLoadMode = RES_LOAD_MODE::Resources;
    GameSettings::Instance().AutoReleaseResEnable = true;
    auto* manager = Object::Make("ResourceManager")->Add<ResourceManager>();
    auto one = Load("Text/plumless.txt");
    Clock::SetNow(Clock::Now() + 1000);
    auto two = Load("Text/buckeroo.txt");
    // The first text has now gone unasked for at least 181 s and the second for 180 s. The release
    // must drop the first and keep the second.
    Clock::SetNow(Clock::Now() + 180'000);
    manager->SetAutoReleaseRes(false);
    manager->ReleaseRes();
    EXPECT_EQ(CountInLog("释放资源"), 0);
    manager->SetAutoReleaseRes(true);
    manager->ReleaseRes();
    // The test still holds the old asset, so a reloaded one can't have the same address. Holding
    // it did not stop the manager from forgetting it.
    EXPECT_NE(Load("Text/plumless.txt"), one);
    EXPECT_EQ(Load("Text/buckeroo.txt"), two);
    // The second release comes from the running manager, without a call to ReleaseRes.
    Run(61, 1);
    EXPECT_EQ(CountInLog("释放资源"), 2);
}

}  // namespace
