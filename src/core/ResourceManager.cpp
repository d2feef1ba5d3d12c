/*
 * Loads assets on request and keeps them by full path. Load answers from the cache if it can;
 * otherwise it reads the asset at once or in the next frame, as the settings say, and Finish
 * stores the result before it calls back. A picture is taken out of its atlas and then kept under
 * its own path in the same cache, while the atlas's map of names stays in a second one that
 * ReleaseRes doesn't touch. LoadBuiltIn by itself goes past the cache, and LoadResourcesByLabels
 * fills it ahead of time.
 */
#include "ResourceManager.h"

#include <algorithm>
#include <cmath>

#include "GameSettings.h"
#include "ResourcesSettings.h"
#include "core/helpers/SpriteAtlas.h"
#include "core/helpers/TimeHelper.h"
#include "engine/Engine.h"
#include "engine/animation/Rig.h"
#include "engine/assets/TextAsset.h"
#include "engine/audio/Sound.h"
#include "engine/controls/Image.h"
#include "engine/draw/Sprite.h"
#include "engine/object/Prefab.h"
#include "engine/object/Register.h"
#include "ui/DialogManager.h"

COMPONENT(ResourceManager)

namespace {

constexpr char kAssetRoot[] = "Assets/Game/";
constexpr char kSceneEnding[] = ".scene";

bool BuiltIn() { return GameSettings::Instance().ResLoadMode == TQ::Settings::RES_LOAD_MODE::Resources; }

// Full paths begin with the folder that the game's assets once lay in; in the package they lie at its top.
std::string_view InContent(std::string_view path) {
    // The longer root must be tried first, as the shorter one is its beginning:
    // "Assets/Game/Resources/Dialog/A.prefab" has to become "Dialog/A.prefab", not
    // "Resources/Dialog/A.prefab". The result is a view into the argument, which must outlive it.
    for (std::string_view root : {"Assets/Game/Resources/", kAssetRoot})
        if (path.starts_with(root)) return path.substr(root.size());
    return path;
}

void LogNew(const std::string& path) { LogInfo("<color=yellow>加载新资源：" + path + "</color>"); }

}  // namespace

void ResourceManager::Created() {
    KeepAlive(object);
    // In the other loading modes no timer runs, and entries stay until somebody calls ReleaseRes.
    if (BuiltIn() && GameSettings::Instance().AutoReleaseResEnable) Every(60, [this] { ReleaseRes(); });
}

std::string ResourceManager::GameRootPath() { return BuiltIn() ? "Assets/Game/Resources/" : kAssetRoot; }

// --- Single assets

AssetRef<Asset> ResourceManager::LoadByEnding(std::string_view path) {
    // These two folders decide the kind before the ending is looked at.
    if (path.starts_with("SpriteAtlas/")) return LoadAsset<SpriteAtlas>(path);
    if (path.starts_with("figures/")) return LoadAsset<RigData>(path);
    // Built-in resources are asked for without an ending.
    std::string file = FindContent(path);
    // What remains behind the stem is the ending with its point, ".prefab" for "Dialog/A.prefab".
    std::string_view ending = std::string_view(file).substr(Stem(file).size());
    if (ending == ".asset") return LoadAsset<Asset>(path);
    if (ending == ".prefab" || ending == ".scene") return LoadAsset<Prefab>(path);
    if (ending == ".mp3" || ending == ".wav" || ending == ".ogg") return LoadAsset<Sound>(path);
    // With another ending, or none, the asset is tried as a picture first and as a text when that
    // gives null.
    if (auto picture = LoadAsset<Picture>(path)) return picture;
    return LoadAsset<TextAsset>(path);
}

void ResourceManager::Load(std::string fullPath, std::string path, AssetLoader loader,
                           Action<AssetRef<Asset>> callback) {
    // A hit answers before Load returns, while a miss may answer a frame later, so callers can't
    // count on either order. A failure that was kept is a hit as well and answers with null.
    if (auto* item = GetResourceItem(fullPath)) return callback(item->m_Obj);
    if (BuiltIn())
        Finish(fullPath, LoadBuiltIn(path, loader), callback);
    else if (GameSettings::Instance().SYNC_LOAD_RES)
        Finish(fullPath, loader(InContent(fullPath)), callback);
    else
        LoadLater(fullPath, loader, callback);
}

// The parameters are taken by value because the coroutine goes on after its caller has returned,
// when references to the caller's strings would dangle.
Task<> ResourceManager::LoadLater(std::string fullPath, AssetLoader loader, Action<AssetRef<Asset>> callback) {
    co_await NextFrame();
    Finish(fullPath, loader(InContent(fullPath)), callback);
}

void ResourceManager::Finish(const std::string& fullPath, const AssetRef<Asset>& asset,
                             const Action<AssetRef<Asset>>& callback) {
    if (!asset) LogError("资源加载失败 key：" + fullPath);
    // Stored before the callback runs, so that a callback which asks for the same path gets it
    // from the cache instead of loading it again. A null is stored too.
    SaveResourceItem(fullPath, asset);
    callback(asset);
    LogNew(fullPath);
}

AssetRef<Asset> ResourceManager::LoadBuiltIn(const std::string& path, AssetLoader loader) {
    // Without a point, find gives npos and the path stays whole.
    std::string cut = path.substr(0, path.find('.'));
    int64_t begun = TimeHelper::ClientNow();
    auto asset = loader(InContent(cut));
    LogInfo(fmt::format("资源加载{} : {}ms", cut, TimeHelper::ClientNow() - begun));
    return asset;
}

std::string ResourceManager::LoadResourceEditText(const std::string& path) {
    if (auto asset = LoadResource<TextAsset>(path)) return asset->text;
    LogError("资源加载失败 key：" + path);
    return "";
}

AssetRef<Asset> ResourceManager::FromCache(const std::string& path) {
    // Never loads anything. A hit counts as a use and puts off the release; a failure that was
    // kept comes back as null without the message below.
    if (auto* item = Instance().GetResourceItem(kAssetRoot + path)) return item->m_Obj;
    LogError("资源加载失败，请确保资源已加载至缓存：" + path);
    return nullptr;
}

// --- Cache

ResourceManager::ResouceItem* ResourceManager::GetResourceItem(const std::string& path) {
    auto* item = mResouceItemDic.Find(path);
    // Looking an entry up is what keeps it alive: ReleaseRes measures its age from here.
    if (item) item->m_LastUseTime = TimeHelper::ClientNowSeconds();
    return item;
}

void ResourceManager::SaveResourceItem(const std::string& path, AssetRef<Asset> asset) {
    mResouceItemDic.Add(path, {path, std::move(asset), TimeHelper::ClientNowSeconds()});
}

void ResourceManager::ReleaseRes() {
    // The switch holds for direct calls as well as for the timer.
    if (!mAutoReleaseResEnable || mResouceItemDic.empty()) return;
    int64_t now = TimeHelper::ClientNowSeconds();
    for (auto it = mResouceItemDic.begin(); it != mResouceItemDic.end();) {
        // An entry goes when it is older than the limit, not when it reaches it: with a limit of
        // 300 seconds it stays at 300 and goes at 301. Only the cache's share is dropped, so an
        // asset still held elsewhere lives on, but the next request loads it anew.
        if (float(now - it->second.m_LastUseTime) > GameSettings::Instance().ResCacheTime)
            it = mResouceItemDic.erase(it);
        else
            ++it;
    }
    LogInfo("释放资源");
}

// --- Several at once

void ResourceManager::PreloadLoadResourceAsync(std::vector<std::string> paths, Action<AssetMap> callback,
                                               Action<float> progressCallback) {
    // The answer is given by the last asset to settle, so an empty list would never get one from
    // the loop.
    if (paths.empty()) return callback({});
    struct Progress {
        AssetMap assets;
        size_t settled = 0;
    };
    // Shared by the callbacks, some of which may run after this method has returned.
    auto progress = std::make_shared<Progress>();
    size_t count = paths.size();
    for (auto& path : paths) {
        Load(kAssetRoot + path, path, &LoadByEnding, Always([=](const AssetRef<Asset>& asset) {
                 progress->assets.Add(path, asset);
                 // Failures count as settled too, or one missing asset would hold back the answer
                 // for good. With four paths the progress goes 0.25, 0.5, 0.75, 1. If all of them
                 // are in the cache, the whole answer comes within the call.
                 progressCallback(float(++progress->settled) / float(count));
                 if (progress->settled == count) callback(progress->assets);
             }));
    }
}

Task<> ResourceManager::LoadResourcesByLabels(std::vector<std::string> labels, Action<float> progressCallback,
                                              Action<> completeCallback) {
    // There is one label, and its list is part of the settings.
    bool known = std::find(labels.begin(), labels.end(), "preload") != labels.end();
    // The condition is "known or built-in" taken together: built-in resources are preloaded
    // whatever the labels are. Otherwise, without the label, the list is empty and
    // completeCallback follows at once.
    auto names = known || BuiltIn() ? ResourcesSettings::Instance().GetPreloadList() : std::vector<std::string>();
    LogInfo(fmt::format("预资源总数：{}", names.size()));
    // In about thirty parts, so that the loading screen goes on moving.
    size_t batch = (names.size() + 29) / 30, inBatch = 0;
    int64_t lastPause = TimeHelper::ClientNow();
    for (size_t i = 0; i < names.size(); ++i, ++inBatch) {
        LogInfo("预加载：" + names[i]);
        std::string cut = names[i].substr(0, names[i].find('.'));
        // In the package an asset is known by its ending, too.
        auto asset = LoadByEnding(InContent(names[i]));
        // Unlike in Finish, a failure isn't stored here, so a later request tries the asset again.
        if (!asset) {
            LogError("预加载资源不存在:" + cut);
            continue;
        }
        // The same key that LoadResourceAsync builds from the root and the short path; with
        // another one the preloaded asset would not be found.
        SaveResourceItem(GameRootPath() + std::string(InContent(names[i])), asset);
        progressCallback(float(i + 1) / float(names.size()));
        // The count is raised after a pause as well, so with a batch of 3 the first pause comes
        // after four assets and the next ones after three more each. A failed asset skips this
        // check but is counted, hence "at least" and not "equal". Slow assets bring a pause after
        // a second, whatever the count.
        if (inBatch >= batch || TimeHelper::ClientNow() - lastPause >= 1000) {
            co_await NextFrame();
            inBatch = 0;
            lastPause = TimeHelper::ClientNow();
        }
    }
    completeCallback();
}

// --- Pictures

void ResourceManager::LoadSprite(const std::string& path, Action<PictureRef> callback) {
    // Pictures are kept under the path as given, without a root in front. A null found here is an
    // earlier failure, and the atlas isn't searched again.
    if (auto* item = Instance().GetResourceItem(path))
        return callback(std::dynamic_pointer_cast<const Picture>(item->m_Obj));
    std::string atlas = SpriteAtlas::NameFor(path);
    if (atlas.empty()) {
        LogError("无效图片路径：" + path);
        return callback(nullptr);
    }
    LoadSpriteAtlas(atlas, Always([path, callback](const SpriteMap& sprites) {
                        // The name in the atlas is the file name without folder and ending:
                        // "icons/coin.png" gives "coin". Without a slash, rfind gives npos, and
                        // adding 1 makes it 0, so the whole path is used.
                        std::string name(Stem(path.substr(path.rfind('/') + 1)));
                        auto* found = sprites->Find(name);
                        if (!found) LogError("图集中未加载到图片：" + path);
                        PictureRef picture = found ? *found : nullptr;
                        Instance().SaveResourceItem(path, picture);
                        LogNew(path);
                        callback(picture);
                    }));
}

void ResourceManager::LoadSpriteAtlas(const std::string& spriteAtlasName, Action<SpriteMap> callback) {
    std::string path = "SpriteAtlas/" + spriteAtlasName;
    // These maps hold the pictures themselves, which therefore stay in memory even after the atlas
    // has left the other cache.
    if (auto* known = Instance().mSpriteItemDic.Find(path)) return callback(*known);
    LoadResourceAsync<SpriteAtlas>(path, Always([path, callback](const AssetRef<SpriteAtlas>& atlas) {
                                       // If the atlas fails, this stays an empty map and is kept
                                       // like that, so callers can search it without a test for
                                       // null. Names are cut at the first bracket: "coin(Clone)"
                                       // is kept as "coin".
                                       auto sprites = std::make_shared<OrderedMap<std::string, PictureRef>>();
                                       if (!atlas)
                                           LogError("图集加载失败：" + path);
                                       else
                                           for (auto& [name, picture] : atlas->sprites)
                                               sprites->Add(name.substr(0, name.find('(')), picture);
                                       Instance().mSpriteItemDic.Add(path, sprites);
                                       callback(sprites);
                                   }));
}

void ResourceManager::UpdateSprite(const std::string& path, Ref<Image> image, Action<PictureRef> callback) {
    LoadSprite(path, Always([image, callback](const PictureRef& picture) {
                   // The control may be gone by now; the callback comes all the same.
                   if (image) image->SetOverPicture(picture);
                   callback(picture);
               }));
}

void ResourceManager::UpdateSprite(const std::string& path, Ref<Sprite> sprite, Action<PictureRef> callback) {
    LoadSprite(path, Always([sprite, callback](const PictureRef& picture) {
                   if (sprite) sprite->image = picture;
                   callback(picture);
               }));
}

// --- Scenes

void ResourceManager::LoadSceneAsync(const std::string& sceneName, Action<std::string> callBack, Action<> failed) {
    std::string address = GameRootPath() + "Scene/" + sceneName + kSceneEnding;
    // The engine gets the path without the root; the full address serves the log alone.
    bool loaded = Engine::Instance().LoadScene("Scene/" + sceneName + kSceneEnding);
    if (BuiltIn()) DialogManager::Instance().RemoveLoadingCricle();
    if (!loaded) {
        LogError("场景加载失败:" + address);
        return failed();
    }
    LogInfo("场景加载成功：" + address);
    callBack(sceneName);
}

Task<std::string> ResourceManager::LoadSceneAsync(const std::string& sceneName) {
    Task<std::string> loaded;
    // Given for both outcomes, so the task completes on failure too and nobody waits forever. The
    // name is read when the answer comes, and a caller sees a failure by comparing it with the
    // name it asked for.
    auto answer = Always([loaded] { loaded.Complete(Engine::Instance().sceneName); });
    LoadSceneAsync(sceneName, answer, answer);
    return loaded;
}
