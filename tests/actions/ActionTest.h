#pragma once
// A new player who acts. Call(ApiHelper::SignIn) tells in one line what came of it: "0 Gold 360", or "10" and the toast
// that the player saw.

#include <any>
#include <functional>

#include "actions/Goods.h"
#include "core/TextLanguage.h"
#include "model/PlayerTest.h"

// "Gold 60;Hero:Hero1002 1"
inline std::string Listed(const std::vector<GoodsInfo>& list) {
    std::string text;
    for (auto& goods : list) {
        text += text.empty() ? "" : ";";
        if (goods.type != GoodsType::Props) text += fmt::format("{}:", EnumName(goods.type));
        text += fmt::format("{} {}", goods.ID, goods.count);
    }
    return text;
}

class ActionTest : public PlayerTest {
  protected:
    ActionTest() {
        TextLanguage::Instance().language = TQ::Settings::LANGUAGE::CN;  // the texts as the code names them
        User().Init();
        RunningManager::Instance().UserGroup = 1;  // shortages are toasts
        Toasts();
    }

    // The action's last parameter, its callback, is left out.
    template <class F, class... A>
    std::string Call(F action, A... arguments) {
        mAnswer = "no answer";
        mReceived.clear();
        std::invoke(action, arguments..., Answer{this});
        std::string toasts = Toasts();
        return mAnswer + (toasts.empty() ? "" : " " + toasts);
    }

    // What the last call has answered besides its code.
    GoodsList mReceived;
    int64_t mNumber = 0;
    template <class T>
    const T& Result() const {
        return *std::any_cast<T>(&mResult);
    }

    static void Give(const std::string& propsID, int64_t count) { User().mProps[propsID] = count; }
    static int64_t Own(const std::string& heroID, int level = 1) {
        return User().AddMyHero(HeroBaseInfo{0, heroID, level});
    }
    // Hours of gold or wood are worth what the cabins bring in.
    static void BuildCabins() {
        for (auto& [type, cabin] : User().mShipBuildInfos) cabin.buildLevel = 1;
    }

  private:
    // Stands for whatever callback the action takes.
    struct Answer {
        ActionTest* test;
        template <class... R>
        operator Action<int, R...>() const {
            return Always([test = test](int code, R... results) {
                test->mAnswer = std::to_string(code);
                (test->Add(results), ...);
            });
        }
    };
    void Add(const GoodsList& goods) {
        if (!goods.empty()) mAnswer += " " + Listed(goods);
        mReceived = goods;
    }
    void Add(int64_t number) {
        mAnswer += fmt::format(" {}", number);
        mNumber = number;
    }
    template <class T>
    void Add(const T& other) {
        mResult = other;
    }

    std::string mAnswer;
    std::any mResult;
};
