// The log on the screen, for a phone without a cable: also what the platform test answers.

#include <ranges>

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
        size_t count = 0;
        for (auto& line : LastLog() | std::views::reverse) {
            if (count == mTexts.size()) mTexts.push_back(Instantiate(mLine, mColumn.get())->Get<Text>());
            mTexts[count]->SetText(line.text);
            mTexts[count++]->SetStyle(line.level == LogLevel::Info ? "over-sea" : "short-bright");
        }
    }

    Ref<Object> mLines, mColumn;
    std::shared_ptr<const Prefab> mLine;
    std::vector<Ref<Text>> mTexts;
};
COMPONENT(DebugConsole)
