#pragma once
// A fight of the chapter, marked on the route.

#include "Prelude.h"
#include "engine/object/Component.h"

class SailPointIconWidget : public Component {
  public:
    void InitPointIcon(int chapterLevelID, bool isLast);
    // On a track that begins at startX, at the place that the level has in the chapter.
    void SetPos(float startX, float width);
    void Refresh();

    FIELDS(mPointIcons, mPassedObj)

  private:
    std::vector<Ref<Object>> mPointIcons;  // reached, the boss reached; still ahead, the boss ahead
    Ref<Object> mPassedObj;
    float mNeedProgress = 0;  // percent of the chapter
    bool mIsBoss = false;
    int mChapterLevelId = 0;
};
