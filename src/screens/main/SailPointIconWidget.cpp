/*
 * Picks which of four icons marks a level on the route, and dims it once the player is past it.
 * InitPointIcon has to run before SetPos, since it reads from the level table the percentage that
 * SetPos turns into an x position. Refresh compares the same percentage with the player's progress
 * and can be repeated whenever that changes.
 */
#include "SailPointIconWidget.h"

#include "StaticData/StaticLevel.h"
#include "engine/controls/Panel.h"
#include "engine/object/Object.h"
#include "engine/object/Register.h"
#include "model/UserModel.h"

COMPONENT(SailPointIconWidget)

void SailPointIconWidget::InitPointIcon(int chapterLevelID, bool isLast) {
    mChapterLevelId = chapterLevelID;
    mIsBoss = isLast;
    if (auto* level = StaticDataInterface::Level->GetChapter(chapterLevelID))
        mNeedProgress = float(level->LevelProgress);
    Refresh();
}

void SailPointIconWidget::SetPos(float startX, float width) {
    Vec3 place = object->Position();
    object->SetPosition({startX + mNeedProgress * width / 100, place.y, place.z});
}

void SailPointIconWidget::Refresh() {
    constexpr float kPassed = 0.4f;
    auto& player = UserModel::Instance();
    bool isReached = player.mSailExplore >= mNeedProgress;
    bool isPassed = isReached && mChapterLevelId < player.mUnlcokLevelID;
    // A reached boss gives 0 + 1 = 1, a plain level still ahead 2 + 0 = 2, so mPointIcons must
    // keep its order.
    size_t icon = (isReached ? 0 : 2) + (mIsBoss ? 1 : 0);
    for (size_t i = 0; i < mPointIcons.size(); ++i) {
        mPointIcons[i]->SetActive(i == icon);
        mPointIcons[i]->AsPanel()->alpha = isPassed ? kPassed : 1;
    }
    mPassedObj->SetActive(isPassed);
}
