#include "AdManager.h"

#include "StaticData/StaticTranslationText.h"
#include "core/GameSettings.h"
#include "ui/DialogManager.h"

void AdManager::ShowRewardAd(const std::string&, const Action<AdCloseType>& callback) {
    using TQ::Settings::AD_SHOW_TYPE;
    auto type = GameSettings::Instance().AdShowType;
    if (type == AD_SHOW_TYPE::Real) {
        DialogManager::Instance().AddTipDialog(Translated("广告正在加载中") + "...");
        return;
    }
    DialogManager::Instance().AddTipDialog(type == AD_SHOW_TYPE::Pass ? "广告模式：跳过" : "广告模式：模拟");
    callback(AdCloseType::FINISHED);
}
