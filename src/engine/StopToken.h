#pragma once
// Tells work in another thread that nobody wants its result any more. The standard library of phones has no
// std::stop_token yet.

#include <atomic>
#include <memory>

namespace engine {

class StopToken {
  public:
    bool IsStopped() const { return mStopped && *mStopped; }

  private:
    friend class StopAtEnd;
    std::shared_ptr<std::atomic<bool>> mStopped;  // null: nobody ever stops it
};

class StopAtEnd {
  public:
    StopAtEnd() { token.mStopped = std::make_shared<std::atomic<bool>>(false); }
    ~StopAtEnd() { Stop(); }
    StopAtEnd(const StopAtEnd&) = delete;
    StopAtEnd& operator=(const StopAtEnd&) = delete;

    void Stop() { *token.mStopped = true; }

    StopToken token;
};

}  // namespace engine
