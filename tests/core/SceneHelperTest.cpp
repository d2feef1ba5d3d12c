/*
 * Checks changing scenes behind the transition mask, and when the mask calls back. Note makes
 * callbacks that append their text to a shared string, with "(covered)" if the mask is showing at
 * that moment, so one comparison shows both order and timing.
 */
#include "core/SceneHelper.h"

#include "GameTest.h"
#include "model/RunningManager.h"
#include "ui/TransitionScene.h"

namespace {

class SceneHelperTest : public GameTest {
  protected:
    SceneHelperTest() {
        Start();
        Run(0.5f);
    }
    Action<> Note(const std::string& text) {
        return Always([this, text] { notes += text + (IsCovered() ? "(covered) " : " "); });
    }
    static bool IsCovered() { return IsShown("TransitionScene/mCurAnim"); }

    std::string notes;
};

TEST_F(SceneHelperTest, ASceneThatFailsToLoadLeavesTheOldOneInSight) {
    // After a failed load the mask must lift even when autoHideMask is false, or it would go on
    // hiding the old scene. The completion callback is not called, but the parameters stay
    // readable.
    for (bool autoHideMask : {true, false}) {
        ExpectError("场景加载失败:Assets/Game/Scene/Nowhere.scene");
        SceneHelper::Instance().LoadSceneAsync("Nowhere", {{"from", 1}}, autoHideMask, {"Sound/SailBgm.mp3"},
                                               Note("completed"));
        EXPECT_TRUE(IsCovered());
        Run(3);
        EXPECT_FALSE(IsCovered());
        EXPECT_EQ(Engine::Instance().sceneName, "StartScene");
        EXPECT_EQ(RunningManager::Instance().CurScene, "");
        EXPECT_EQ(notes, "");
        EXPECT_EQ(SceneHelper::Instance().GetParameter().at("from").Get<int>(), 1);
    }
}

TEST_F(SceneHelperTest, TheMaskStaysUntilItIsTakenAway) {
    auto& mask = TransitionScene::Instance();
    mask.ShowMask(Note("in"));
    Run(3);
    EXPECT_TRUE(IsCovered());
    mask.ShowMaskOut(Note("out"));
    Run(3);
    EXPECT_EQ(notes, "in(covered) out ");

    notes.clear();
    ExpectError("oops");
    // The first callback runs while the mask still covers the scene, and it throws. The mask must
    // go all the same, and the second callback must run once it is gone.
    mask.DoMaskOut(Always([this] {
                       notes += IsCovered() ? "pending " : "too late ";
                       throw std::runtime_error("oops");
                   }),
                   Note("complete"));
    Run(3);
    EXPECT_EQ(notes, "pending complete ");
    EXPECT_FALSE(IsCovered());
}

TEST_F(SceneHelperTest, TheMasksNewestRequestDecidesAndEveryoneIsCalledInOrder) {
    auto& mask = TransitionScene::Instance();
    mask.ShowMask(Note("1"));
    Run(0.1f);
    // This request to lift the mask is overtaken by the next one, which wants it shown. Its
    // callback still runs, between the other two, but with the mask in place.
    mask.ShowMaskOut(Note("2"));
    Run(0.1f);
    mask.ShowMask(Note("3"));
    Run(3);
    EXPECT_EQ(notes, "1(covered) 2(covered) 3(covered) ");
    mask.ShowMask(nullptr);
    mask.ShowMaskOut(Note("4"));
    Run(3);
    EXPECT_EQ(notes, "1(covered) 2(covered) 3(covered) 4 ");
}

}  // namespace
