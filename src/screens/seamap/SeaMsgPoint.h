#pragma once
// A fight of the chapter, on its road across the sea map.

#include "Prelude.h"
#include "engine/assets/Asset.h"
#include "engine/object/Component.h"

namespace engine {
class Image;
class Text;
}  // namespace engine
struct Static_Chapter_t;

class SeaMsgPoint : public Component {
  public:
    enum class State { Open, Passed, Current, Hidden };
    // The last of a chapter shows its boss.
    void Init(const Static_Chapter_t& chapter, int index, State state, bool isBoss);

    FIELDS(mPointIcons, mPointIcon, mBossObj, mBossIcon, mBossPassedObj, mChapterTxt)

  private:
    std::vector<std::shared_ptr<const Picture>> mPointIcons;  // by state
    Ref<Image> mPointIcon;
    Ref<Object> mBossObj, mBossPassedObj;
    Ref<Image> mBossIcon;
    Ref<Text> mChapterTxt;
};
