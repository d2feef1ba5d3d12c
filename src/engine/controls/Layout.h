#pragma once
// Layout is lazy: what has changed is laid out when somebody next reads a place or size, and at the end of each frame.

#include <vector>

#include "../Singleton.h"
#include "../object/Ref.h"

namespace engine {

class Panel;

class Layout : public Singleton<Layout> {
  public:
    static void Settle() {
        if (Exists() && !Instance().mUnsettled.empty() && Instance().mPauses == 0) Instance().SettleAll();
    }
    // While one of these lives nothing is laid out: a template's controls are still being told what they are.
    struct Pause {
        Pause() { ++Instance().mPauses; }
        ~Pause() { --Instance().mPauses; }
    };
    void Add(Panel* panel);

  private:
    void SettleAll();
    std::vector<Ref<Panel>> mUnsettled;
    int mPauses = 0;
};

}  // namespace engine
