#pragma once
// Changes the scene behind a mask, and hands parameters over to the new one.

#include "CustomBehaviour.h"
#include "engine/object/Task.h"

class SceneHelper : public CustomBehaviour, public SingleComponent<SceneHelper> {
  public:
    void Created() override;

    void LoadSceneAsync(const std::string& sceneName, Parameters parameters = {}, bool autoHideMask = true,
                        std::vector<std::string> preloadResList = {}, Action<> completed = nullptr);
    void SetParameter(Parameters parameters) { mSceneParameters = std::move(parameters); }
    const Parameters& GetParameter() const { return mSceneParameters; }

  private:
    engine::Task<> LoadCovered(std::string sceneName, bool autoHideMask, Action<> completed);

    Parameters mSceneParameters;
};
