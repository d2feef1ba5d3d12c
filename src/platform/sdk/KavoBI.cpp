/*
 * Posts an advertisement's earnings to the publisher's server under the uid of the player, and
 * drops them with an error in the log before the login.
 */
#include "KavoBI.h"

#include "KavoGameServerLogin.h"
#include "KavoLogUtil.h"

namespace KavoGameSDK_Core {

void KavoBI::Event(const KVBIParam& biParam) {
    auto& login = KavoGameServerLogin::Instance();
    if (!login.isLogin()) return KavoLogUtil::logE("KavoBI", biParam.eventType + "Event: user do not login");
    Texts body{{"uid", login.getUid()}};
    if (biParam.eventType == "ads") {
        body.Add("ecpm", biParam.revenue);
        body.Add("countryCode", biParam.countryCode);
        body.Add("networkName", biParam.networkName);
        body.Add("adUnitId", biParam.adUnitId);
        body.Add("adFormat", biParam.adFormat);
        body.Add("placement", biParam.placement);
        body.Add("networkPlacement", biParam.networkPlacement);
    }
    body.Add("currency", "USD");
    // The header carries the login's token. No callback is passed, so the caller hears nothing of
    // the outcome.
    NetManager::Instance().sendPostJson("api/v1.user/ads", body, login.getHeader(false), nullptr);
}

}  // namespace KavoGameSDK_Core
