/*
 * Tells the small games when something covers them, shows their closing dialog and leads back to
 * the main scene.
 */
#include "MiniGames.h"

#include "actions/Compass.h"
#include "core/Constant.h"
#include "core/Dialogs.h"
#include "core/SceneHelper.h"
#include "ui/DialogManager.h"
#include "ui/PopComponent.h"

namespace MiniGames {

bool IsCovered() { return PopComponent::Instance().IsOpen() || DialogManager::Instance().IsDialogExist(); }

void ShowEnd(const GoodsList& gathered, int rewardLevel, CollectType collectType) {
    // MiniGameClearDialog looks up these very spellings. A key that it doesn't find counts there
    // as empty or 0, without an error.
    DialogManager::Instance().CreateDialog(
        Constant::MiniGameClearDialog,
        {{"goodsInfoList", gathered}, {"rewardLever", rewardLevel}, {"ColectType", int(collectType)}});
}

void Leave() {
    DialogManager::Instance().DestroyAllDialog();
    SceneHelper::Instance().LoadSceneAsync(Constant::MainScene);
    ApiHelper::GoOnSail();
}

}  // namespace MiniGames
