#pragma once
// How actions answer. Each calls its Callback before it returns: with 0 when it was done, with 10 when it was refused
// and nothing has changed. A toast has then told the player why.

#include "model/GoodsInfo.h"

namespace ApiHelper {

void Tip(const std::string& text);                               // a toast; it translates itself
void Announce(const std::string& route, const Value& msg = {});  // news for everyone who shows it

// if (!row) return Refuse(callBack, "不存在的英雄ID" + heroID);
template <class... Results>
void Refuse(const Action<int, Results...>& callBack) {
    callBack(10, Results{}...);
}
template <class... Results>
void Refuse(const Action<int, Results...>& callBack, const std::string& tip) {
    Tip(tip);
    Refuse(callBack);
}
// The same, for actions whose callback comes before the toast.
template <class... Results>
void RefuseThenTip(const Action<int, Results...>& callBack, const std::string& tip) {
    Refuse(callBack);
    Tip(tip);
}

}  // namespace ApiHelper
