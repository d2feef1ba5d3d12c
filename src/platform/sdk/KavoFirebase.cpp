/*
 * Passes events to the analytics SDK once its check of dependencies has succeeded. Earnings from
 * advertisements also add up in the preference store, over several runs of the game, until they
 * are worth a report.
 */
#include "KavoFirebase.h"

#include <cmath>

#include "OutsideSdks.h"
#include "core/PlayerPrefsEx.h"

namespace KavoGameSDK_Firebase {

static constexpr char kLog[] = "KavoGameSDK--------------->>>>KavoFirebase";

void KavoFirebase::initSDK(const Action<bool>& action) {
    auto& sdk = OutsideSdks::Instance().analytics;
    if (!sdk) return action(false);
    sdk->CheckDependencies(Always([this, action](const std::string& trouble) {
        if (!trouble.empty()) {
            LogError(fmt::format("{}: {}", kLog, trouble));
            return action(false);
        }
        LogInfo(fmt::format("{}: Initialized", kLog));
        // Set before the callback, so that the callback can already log events.
        isInitFirebase = true;
        action(true);
    }));
}

void KavoFirebase::logEvent(const std::string& eventName, const EventData& data) {
    if (!OutsideSdks::Instance().analytics) return;
    if (!isInitFirebase) return LogError(fmt::format("{}: SDK Not Initialized", kLog));
    LogInfo(fmt::format("{} logEvent eventName: {}", kLog, eventName));
    LogInfo(fmt::format("{} logEvent data: {}", kLog, EventJson(data)));
    OutsideSdks::Instance().analytics->LogEvent(eventName, EventTexts(data));
}

void KavoFirebase::adsRevenueEvent(double revenue) {
    static constexpr char kCache[] = "local_revenue_cache";
    auto report = [&](const char* name, double value) { logEvent(name, {{"currency", "USD"}, {"value", value}}); };
    report("Ad_Impression_Revenue", revenue);

    auto& store = PlayerPrefsEx::PreferenceStore();
    auto stored = store.Get(kCache);
    auto* text = stored ? std::get_if<std::string>(&*stored) : nullptr;
    double cache = text ? std::strtod(text->c_str(), nullptr) : 0;
    // strtod also reads "nan" and "inf", and either would stay in the store for good, so they
    // count as 0.
    double sum = (std::isfinite(cache) ? cache : 0) + revenue;
    // With 0.004 stored, earnings of 0.003 only store 0.007. Another 0.004 makes 0.011, which is
    // reported whole, and the store goes back to 0.
    if (sum >= 0.01) {
        report("Total_Ads_Revenue_001", sum);
        sum = 0;
    }
    Guard([&] { store.Set(kCache, fmt::format("{}", sum)); });
}

}  // namespace KavoGameSDK_Firebase
