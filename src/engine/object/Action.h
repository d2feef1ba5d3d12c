#pragma once
// What is stored to be called later. It names its owner, so that it does nothing once that is gone:
//   mClick = On(this, [this] { Close(); });
// Always(…) makes one without an owner, for what is due whatever happened to the screen that asked for it.

#include <functional>
#include <memory>

#include "Ref.h"

namespace engine {

template <class F>
struct OwnedCall {
    Ref<Mortal> owner;
    bool owned;
    F call;
};

template <class F>
OwnedCall<F> On(Mortal* owner, F call) {
    return {owner, true, std::move(call)};
}
template <class F>
OwnedCall<F> Always(F call) {
    return {nullptr, false, std::move(call)};
}

template <class... Args>
class Action {
  public:
    Action() = default;
    Action(std::nullptr_t) {}
    template <class F>
    Action(OwnedCall<F> made) : mShared(std::make_shared<Shared>()) {
        mShared->owner = made.owner;
        mShared->owned = made.owned;
        if constexpr (std::is_invocable_v<F&, Args...>)
            mShared->call = std::move(made.call);
        else
            mShared->call = [call = std::move(made.call)](Args...) mutable { call(); };  // it ignores the arguments
    }

    explicit operator bool() const { return mShared && (!mShared->owned || mShared->owner); }
    // An empty action, or one whose owner is gone, does nothing.
    void operator()(Args... args) const {
        if (!*this) return;
        auto keep = mShared;  // the call may replace this very action
        keep->call(std::move(args)...);
    }
    // Copies of one action are equal.
    bool operator==(const Action& other) const { return mShared == other.mShared; }

  private:
    struct Shared {
        Ref<Mortal> owner;
        bool owned = false;
        std::function<void(Args...)> call;
    };
    std::shared_ptr<Shared> mShared;
};

}  // namespace engine
