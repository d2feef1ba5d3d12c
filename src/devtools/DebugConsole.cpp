// The log on the screen, for a phone without a cable: also what the platform test answers.

#include <algorithm>

#include "core/CustomBehaviour.h"
#include "engine/controls/Text.h"
#include "engine/object/Prefab.h"
#include "engine/object/Register.h"

class DebugConsole : public CustomBehaviour {
  public:
    void Started() override {
        Every(0.5f, [this] { Refresh(); });
    }
    void Toggle() {
        mLines->SetActive(!mLines->IsActive());
        Refresh();
    }
    FIELDS(mLines, mColumn, mLine)
    HANDLERS(Toggle)

  private:
    // The newest line comes first.
    void Refresh() {
        if (!mLines->IsActive()) return;
        auto lines = LastLog();
        std::reverse(lines.begin(), lines.end());
        for (size_t i = 0; i < lines.size(); ++i) {
            if (i == mTexts.size()) mTexts.push_back(Instantiate(mLine, mColumn.get())->Get<Text>());
            mTexts[i]->SetText(lines[i].text);
            mTexts[i]->SetStyle(lines[i].level == LogLevel::Info ? "over-sea" : "short-bright");
        }
    }

    Ref<Object> mLines, mColumn;
    std::shared_ptr<const Prefab> mLine;
    std::vector<Ref<Text>> mTexts;
};
COMPONENT(DebugConsole)
