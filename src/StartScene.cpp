/*
 * Chooses the first scene and then takes the game from the loading screen to the battle scene.
 * Initialize opens the saved settings before it loads the start scene; there Created settles the
 * language and Started sets off StartInit, a coroutine that waits for each stage in turn.
 * Preloading alone runs beside the later stages and is awaited near the end. A store that can't be
 * read leads to SaveTrouble, which gets a callback to try again. EntryGame is handed to the
 * loading screen as the last step.
 */
#include "StartScene.h"

#include "StaticData/StaticDataInterface.h"
#include "StaticData/Table.h"
#include "battle/BattleManager.h"
#include "core/Constant.h"
#include "core/Dialogs.h"
#include "core/GameSettings.h"
#include "core/MessageManager.h"
#include "core/PlayerPrefsEx.h"
#include "core/ResourceManager.h"
#include "core/Routes.h"
#include "core/SaveTrouble.h"
#include "core/TextLanguage.h"
#include "core/helpers/TimeHelper.h"
#include "engine/Engine.h"
#include "engine/assets/TextAsset.h"
#include "engine/object/Register.h"
#include "model/RunningManager.h"
#include "model/UserModel.h"
#include "platform/DataAnalyticsManager.h"
#include "platform/PlatformHelper.h"
#include "platform/RemoteDataManager.h"
#include "platform/SDKManager.h"
#include "ui/DialogManager.h"
#include "ui/LoadingComponent.h"

COMPONENT(StartScene)

using TQ::Settings::LANGUAGE;

namespace {
// Every kind of Chinese, "zh" as well as "zh-CN", gives TW, and all other languages give EN.
LANGUAGE DeviceLanguage() { return PlatformHelper::SystemLanguage().starts_with("zh") ? LANGUAGE::TW : LANGUAGE::EN; }
}  // namespace

void StartScene::Initialize() {
    auto& engine = Engine::Instance();
    if (engine.sceneName == Constant::StartScene) return;
    // Samples stand by themselves, and so does every scene that brings the managers along.
    auto isCalled = [&](std::string_view word) { return engine.sceneName.find(word) != std::string::npos; };
    if (isCalled("Demo") || isCalled("demo") || RunningManager::Exists()) {
        TextLanguage::Instance().language = DeviceLanguage();
        return MessageManager::Instance().EmitMessage(Constant::MSG_CHANGE_LANGUAGE);
    }
    try {
        PlayerPrefsEx::Open();
    } catch (const StoreFailure& failure) {
        // This scene stands in while the settings can't be opened. Initialize itself is the
        // callback, so a new try goes through all of it again.
        engine.LoadScene("Scene/SaveTrouble.scene");
        TextLanguage::Instance().language = DeviceLanguage();
        return SaveTrouble::Ask(failure, Always(Initialize));
    }
    engine.LoadScene(fmt::format("Scene/{}.scene", Constant::StartScene));
}

void StartScene::Created() { CheckLanguage(); }

void StartScene::Started() {
    KeepAlive(object);
    LoadingComponent::Instance().Show(true);
    StartInit();
}

void StartScene::CheckLanguage() {
    if (auto list = ResourceManager::LoadResource<TextAsset>(Constant::TranslationResourceFileName))
        for (auto path : Split(list->text, ','))
            RunningManager::Instance().mTranslationResourcesList.emplace_back(path);

    LANGUAGE language{};
    std::string saved = PlayerPrefsEx::GetString(Constant::KEY_VERSION_LANGUARE, "");
    // A saved name that is no known language counts as nothing saved, and the device decides.
    if (saved.empty() || !EnumFromName(saved, language)) {
        LogInfo("当前设备语言： " + PlatformHelper::SystemLanguage());
        language = DeviceLanguage();
    }
    // Set before the message goes out, so that whoever hears it finds the new language.
    RunningManager::SetVersionLanguage(language);
    MessageManager::Instance().EmitMessage(Constant::MSG_CHANGE_LANGUAGE);
}

Task<> StartScene::StartInit() {
    auto& loading = LoadingComponent::Instance();
    int64_t startTime = 0;
    // Each report tells the time since the one before and starts the next measurement. It refers
    // to startTime, which lives as long as this coroutine.
    auto report = [&startTime](DataGameInitSetp step) {
        int64_t now = TimeHelper::ClientNow();
        DataAnalyticsManager::OnGameInit(step, now - startTime);
        startTime = now;
    };

    loading.PreInit();
    co_await WaitAsync(0.01f);
    Task<> told;
    // The callback holds a copy of the task. Both copies stand for the same one, so completing
    // that copy lets the wait below end.
    SaveTrouble::TellOfDamage(Always([told] { told.Complete(); }));
    co_await told;
    // Measured anew from here, so that the time the player takes over the notice doesn't count
    // towards the platform's start.
    startTime = TimeHelper::ClientNow();
    GameSettings::Instance().Init();
    co_await SDKManager::Instance().Init();

    report(DataGameInitSetp::SDKInit);
    loading.Init();
    loading.SetProgress(0.03f);
    co_await ExecLogin();

    report(DataGameInitSetp::Login);
    loading.ShowProgress(true);
    loading.SetProgress(0.06f);
    try {
        StaticDataInterface::Init();
    } catch (const TableError& error) {
        // Nothing can be built on wrong tables. This tells their authors where.
        DialogManager::Instance().AddPopDialog(error.what(), nullptr, nullptr);
        throw;
    }
    report(DataGameInitSetp::LoadStaticData);
    // Started here but not awaited yet: it goes on while the game data are requested and the
    // record is read.
    auto isPreloadResFinished = PreloadRes(On(
        this, [](int64_t duration) { DataAnalyticsManager::OnGameInit(DataGameInitSetp::FinsihedLoadRes, duration); }));
    co_await SDKManager::Instance().ExecRequestGameData();

    report(DataGameInitSetp::LoadSaveData);
    loading.AddProgress(0.2f);
    Task<> read;
    ReadRecord(read);
    co_await read;
    InitUserData();
    report(DataGameInitSetp::InitUserData);
    loading.AddProgress(0.1f);
    // The stages above may be done before the assets are, and the game isn't entered without them.
    co_await isPreloadResFinished;

    PlatformHelper::OnAfterGameInited();
    co_await WaitAsync(0.1f);
    loading.LoadFinish(On(this, [this] { EntryGame(); }));
}

Task<> StartScene::ExecLogin() {
    Task<> login;
    Parameters parameters{{"callback", Action<>(Always([login] { login.Complete(); }))}};
    DialogManager::Instance().CreateDialog(Constant::LoginDialog, parameters);
    co_await login;
}

Task<> StartScene::PreloadRes(Action<int64_t> callback) {
    constexpr float totalProgress = 0.7f;  // its share of the bar
    int64_t begun = TimeHelper::ClientNow();
    float lastProgress = 0;
    auto advance = On(this, [&lastProgress](float share) {
        // The share is the total so far, but the bar wants the difference: at 0.5 it gets 0.35,
        // and at 0.8 another 0.56 - 0.35 = 0.21.
        LoadingComponent::Instance().AddProgress(totalProgress * share - lastProgress);
        lastProgress = totalProgress * share;
    });
    std::vector<std::string> labels(1, "preload");
    co_await ResourceManager::Instance().LoadResourcesByLabels(labels, advance);
    // Fills up what the reports left open: 0.14 if the last one said 0.8, the full 0.7 if none
    // came.
    LoadingComponent::Instance().AddProgress(totalProgress - lastProgress);
    int64_t duration = TimeHelper::ClientNow() - begun;
    LogWarning(fmt::format("资源加载完成:{}ms", duration));
    callback(duration);
}

// The first use of UserModel reads the record and may throw. The task then stays open, which holds
// StartInit back, and the same task is handed to the next try until one succeeds.
void StartScene::ReadRecord(Task<> read) {
    try {
        UserModel::Instance();
        read.Complete();
    } catch (const StoreFailure& failure) {
        SaveTrouble::Ask(failure, On(this, [=, this] { ReadRecord(read); }));
    }
}

void StartScene::InitUserData() {
    RunningManager::Instance().InitStaticData();
    UserModel::Writable().Init();
    RunningManager::Instance().Init();
    RemoteDataManager::Instance().Init();
}

void StartScene::EntryGame() {
    // The exchange answers the old value, so only the first call goes on and the battle scene is
    // opened once.
    if (std::exchange(mIsStartGame, true)) return;
    DataAnalyticsManager::OnGameInit(DataGameInitSetp::EnterMain, 0);
    DataAnalyticsManager::OnLoginEvent();
    BattleManager::Instance().OpenBattleScene();
    // The loading screen stays a little longer, to cover the change to the battle scene.
    After(1.1f, [] { LoadingComponent::Instance().Hide(); });
}
