/*
 * Takes a scene change through its steps: keep the parameters, cover the screen, preload the
 * listed assets, load the scene, wait for its pictures, uncover. Each step starts from the
 * callback or the wait of the one before. LoadCovered does the part behind the mask.
 */
#include "SceneHelper.h"

#include "ResourceManager.h"
#include "engine/Engine.h"
#include "engine/assets/Pages.h"
#include "engine/object/Prefab.h"
#include "engine/object/Register.h"
#include "model/RunningManager.h"
#include "ui/TransitionScene.h"

COMPONENT(SceneHelper)

void SceneHelper::Created() { KeepAlive(object); }

void SceneHelper::LoadSceneAsync(const std::string& sceneName, Parameters parameters, bool autoHideMask,
                                 std::vector<std::string> preloadResList, Action<> completed) {
    // Stored before loading begins, so the new scene can already read them with GetParameter.
    mSceneParameters = std::move(parameters);
    // Much is there by the time the screen is covered.
    if (auto scene = LoadAsset<Prefab>("Scene/" + sceneName + ".scene")) PicturesWillShow(*scene);
    // Both callbacks copy what they need, as they may run after this call has returned.
    TransitionScene::Instance().ShowMask(On(this, [=, this] {
        ResourceManager::Instance().PreloadLoadResourceAsync(
            preloadResList, On(this, [=, this] { LoadCovered(sceneName, autoHideMask, completed); }));
    }));
}

Task<> SceneHelper::LoadCovered(std::string sceneName, bool autoHideMask, Action<> completed) {
    // CurScene is set first, so `completed` already sees the new name. If the scene fails to load,
    // neither happens.
    Action<> arrive = On(this, [=] {
        RunningManager::Instance().CurScene = sceneName;
        completed();
    });
    auto loading = ResourceManager::LoadSceneAsync(sceneName);
    std::string loaded = co_await loading;
    ExpectPictures();
    // The mask stays until the pictures are there, or the player would see the scene without them.
    co_await Until(PicturesAreReady);
    // A scene that fails to load must not leave the screen covered for good: the old one shows again.
    if (loaded != sceneName)
        TransitionScene::Instance().ShowMaskOut(nullptr);
    else if (autoHideMask)
        TransitionScene::Instance().ShowMaskOut(arrive);
    else
        arrive();
}
