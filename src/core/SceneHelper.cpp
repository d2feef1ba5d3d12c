#include "SceneHelper.h"

#include "ResourceManager.h"
#include "engine/Engine.h"
#include "engine/object/Register.h"
#include "model/RunningManager.h"
#include "ui/TransitionScene.h"

COMPONENT(SceneHelper)

void SceneHelper::Created() { KeepAlive(object); }

void SceneHelper::LoadSceneAsync(const std::string& sceneName, Parameters parameters, bool autoHideMask,
                                 std::vector<std::string> preloadResList, Action<> completed) {
    mSceneParameters = std::move(parameters);
    TransitionScene::Instance().ShowMask(On(this, [=, this] {
        ResourceManager::Instance().PreloadLoadResourceAsync(
            preloadResList, On(this, [=, this] { LoadCovered(sceneName, autoHideMask, completed); }));
    }));
}

void SceneHelper::LoadCovered(const std::string& sceneName, bool autoHideMask, Action<> completed) {
    Action<> arrive = On(this, [=] {
        RunningManager::Instance().CurScene = sceneName;
        completed();
    });
    // A scene that fails to load must not leave the screen covered for good: the old one shows again.
    ResourceManager::LoadSceneAsync(sceneName, On(this, [=] {
                                        if (autoHideMask) TransitionScene::Instance().ShowMaskOut(arrive);
                                        else arrive();
                                    }),
                                    On(this, [] { TransitionScene::Instance().ShowMaskOut(nullptr); }));
}
