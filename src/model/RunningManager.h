#pragma once
// What holds for this run of the game and is not saved with the player's record: the scene, the language.

#include "core/CustomBehaviour.h"
#include "core/SettingsEnums.h"

class RunningManager : public CustomBehaviour, public SingleComponent<RunningManager> {
  public:
    using LANGUAGE = TQ::Settings::LANGUAGE;

    void Created() override;
    void InitStaticData() {}
    void Init();

    std::string CurScene;

    static LANGUAGE VersionLanguage();
    // Announces a change of language and remembers it for the next start.
    static void SetVersionLanguage(LANGUAGE language);
    static std::string LanguageString();  // "CN", "TW" or "EN"
    // Pictures that have a version for each language.
    std::vector<std::string> mTranslationResourcesList;

  private:
    bool mIsInit = false;
};
