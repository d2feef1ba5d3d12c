#pragma once
// The one place through which the game gets its assets: templates, pictures, sounds, rigs, texts, scenes. What was loaded
// once answers within the call. Paths are those of the game ("Dialog/Shop/ShopDialog.prefab"), ending included.

#include "CustomBehaviour.h"
#include "engine/object/Record.h"

template <class T>
using AssetRef = std::shared_ptr<const T>;

namespace engine {
class Image;
class Sprite;
class TextAsset;
}  // namespace engine
class SpriteAtlas;

class ResourceManager : public CustomBehaviour, public SingleComponent<ResourceManager> {
  public:
    void Created() override;

    // Calls back with the asset, or with null and a message in the log when there is none or it is of another kind.
    template <class T>
    static void LoadResourceAsync(const std::string& path, Action<AssetRef<T>> callback) {
        Instance().Load(GameRootPath() + path, path, Loader<T>(), Always([callback](const AssetRef<Asset>& asset) {
                            Guard([&] { callback(std::dynamic_pointer_cast<const T>(asset)); });
                        }));
    }
    template <class T>
    static engine::Task<AssetRef<T>> LoadResourceAsync(const std::string& path) {
        engine::Task<AssetRef<T>> loaded;
        LoadResourceAsync<T>(path, Always([loaded](const AssetRef<T>& asset) { loaded.Complete(asset); }));
        return loaded;
    }
    // At once, from the built-in resources: the path up to its first point. Nothing is kept.
    template <class T>
    static AssetRef<T> LoadResource(const std::string& path) {
        return std::dynamic_pointer_cast<const T>(LoadBuiltIn(path, Loader<T>()));
    }
    // The text, or "" and a message in the log.
    static std::string LoadResourceEditText(const std::string& path);
    template <class T>
    static AssetRef<T> LoadResourceFromCache(const std::string& path) {
        return std::dynamic_pointer_cast<const T>(FromCache(path));
    }

    using AssetMap = OrderedMap<std::string, AssetRef<Asset>>;
    // Loads several assets of any kind and answers with all of them by path; those that failed are null.
    void PreloadLoadResourceAsync(std::vector<std::string> paths, Action<AssetMap> callback,
                                  Action<float> progressCallback = nullptr);
    engine::Task<> LoadResourcesByLabels(std::vector<std::string> labels, Action<float> progressCallback,
                                         Action<> completeCallback = nullptr);

    using PictureRef = AssetRef<Picture>;
    static void LoadSprite(const std::string& path, Action<PictureRef> callback);
    using SpriteMap = std::shared_ptr<const OrderedMap<std::string, PictureRef>>;  // by name
    static void LoadSpriteAtlas(const std::string& spriteAtlasName, Action<SpriteMap> callback);
    // Shows the picture once it is there, if the control still is.
    static void UpdateSprite(const std::string& path, Ref<Image> image, Action<PictureRef> callback = nullptr);
    static void UpdateSprite(const std::string& path, Ref<Sprite> sprite, Action<PictureRef> callback = nullptr);

    // Makes it the only scene. When that fails the old one stays and `failed` is called instead.
    static void LoadSceneAsync(const std::string& sceneName, Action<std::string> callBack, Action<> failed = nullptr);
    // Answers with the name of the scene that is there afterwards.
    static engine::Task<std::string> LoadSceneAsync(const std::string& sceneName);

    static std::string GameRootPath();
    void SetAutoReleaseRes(bool enable) { mAutoReleaseResEnable = enable; }
    // Forgets what nobody has asked for in a while.
    void ReleaseRes();

  private:
    struct ResouceItem {
        std::string m_Path;
        AssetRef<Asset> m_Obj;  // null: it failed, and isn't tried again
        int64_t m_LastUseTime = 0;
    };
    using AssetLoader = AssetRef<Asset> (*)(std::string_view path);
    template <class T>
    static AssetLoader Loader() {
        if constexpr (std::is_same_v<T, Asset>)
            return &LoadByEnding;
        else
            return [](std::string_view path) -> AssetRef<Asset> { return LoadAsset<T>(path); };
    }
    static AssetRef<Asset> LoadByEnding(std::string_view path);
    static AssetRef<Asset> LoadBuiltIn(const std::string& path, AssetLoader loader);
    static AssetRef<Asset> FromCache(const std::string& path);

    void Load(std::string fullPath, std::string path, AssetLoader loader, Action<AssetRef<Asset>> callback);
    engine::Task<> LoadLater(std::string fullPath, AssetLoader loader, Action<AssetRef<Asset>> callback);
    void Finish(const std::string& fullPath, const AssetRef<Asset>& asset, const Action<AssetRef<Asset>>& callback);
    ResouceItem* GetResourceItem(const std::string& path);
    void SaveResourceItem(const std::string& path, AssetRef<Asset> asset);

    OrderedMap<std::string, ResouceItem> mResouceItemDic;
    OrderedMap<std::string, SpriteMap> mSpriteItemDic;
    bool mAutoReleaseResEnable = true;
};
