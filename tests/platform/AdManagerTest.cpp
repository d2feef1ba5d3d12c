/*
 * Tests when AdManager loads an advertisement, whom it pays for a view, and what it blocks or
 * silences meanwhile. ScriptedAds stores the callbacks that the manager hands over, and the tests
 * call them in whatever order, number or delay a case needs, while Run moves the game's time. A
 * view therefore takes a load, its answer, Watch and one or more ends. The numbers given to Run
 * lie closely around the manager's delays, so changing those delays breaks the tests.
 */
#include "platform/AdManager.h"

#include "ReportedGame.h"
#include "core/AudioManager.h"
#include "core/GameSettings.h"
#include "engine/input/Input.h"
#include "engine/object/Prefab.h"

namespace {

struct ScriptedAds : AdInterface {
    bool IsReadying(const std::string&) override { return isReady; }
    // Counts as ready even before the answer, so a test that answers false shows that the manager
    // heeds the answer.
    void LoadAd(const Action<bool>& callback) override { ++loads, isReady = true, answer = callback; }
    void ShowAd(const std::string&, const Action<AdCloseType, double>& callback, const Action<>& onAdShow) override {
        isReady = false;
        end = callback;
        show = onAdShow;
        // A slow one leaves it to the test to call show, or never to do so.
        if (!isSlow) show();
    }
    int loads = 0;
    bool isReady = false, isSlow = false;
    Action<bool> answer;
    Action<> show;
    Action<AdCloseType, double> end;
};

class AdManagerTest : public ReportedGame {
  protected:
    AdManagerTest() {
        GameSettings::Instance().AdShowType = TQ::Settings::AD_SHOW_TYPE::Real;
        AdManager::Instance().Init(ads);
    }
    // The name is added to paid with the reward, which tells whose callback was called when
    // several have tapped.
    void Watch(std::string who = "") {
        AdManager::Instance().ShowRewardAd("here", Always([this, who](AdCloseType) { ++rewards, paid += who; }));
    }
    // Tells two ends for one view, as a real service may report both the reward and the closing;
    // the second must not pay again.
    void WatchToTheEnd() {
        Watch();
        ads->end(AdCloseType::FINISHED, 0.5);
        ads->end(AdCloseType::CLOSE, 0);
    }

    std::shared_ptr<ScriptedAds> ads = std::make_shared<ScriptedAds>();
    int rewards = 0;
    std::string paid;
};

TEST_F(AdManagerTest, OneViewPaysOnceAndTheNextIsLoaded) {
    // The first load falls between 1.9 and 2.1 seconds after the start.
    Run(1.9f);
    EXPECT_EQ(ads->loads, 0);
    Run(0.2f);
    EXPECT_EQ(ads->loads, 1);
    ads->answer(true);
    Run(20);
    EXPECT_EQ(ads->loads, 1) << "one is enough";
    WatchToTheEnd();
    EXPECT_EQ(rewards, 1);
    Run(2.1f);
    EXPECT_EQ(ads->loads, 2);
    ads->answer(true);
    WatchToTheEnd();
    EXPECT_EQ(rewards, 2);

    // The number of views shown has to outlast a restart, while the advertisements must be handed
    // to the manager anew.
    Restart();
    AdManager::Instance().Init(ads);
    EXPECT_EQ(AdManager::Instance().GetTotalShowAdsNum(), 2);
}

TEST_F(AdManagerTest, ClosedEarlyPaysNothing) {
    Run(2.1f);
    ads->answer(true);
    // Takes away the earlier reports, so that the two counted below are the beginning and the end
    // of this view.
    Reports();
    Watch();
    ads->end(AdCloseType::LOAD_FAILED, 0);
    EXPECT_EQ(rewards, 0);
    auto reports = Reports();
    ASSERT_EQ(reports.size(), 2u);
    EXPECT_NE(reports[0].find("wendal_game_show {"), std::string::npos);
    EXPECT_NE(reports[1].find(R"("result1":"失败")"), std::string::npos);
    Run(10.1f);
    EXPECT_EQ(ads->loads, 2);
    ads->answer(true);
    WatchToTheEnd();
    // By now this view has been told FINISHED, CLOSE and FINISHED again.
    ads->end(AdCloseType::FINISHED, 0);
    EXPECT_EQ(rewards, 1) << "told twice, paid once";
}

TEST_F(AdManagerTest, WithoutOneTheNextIsLoadedSooner) {
    Run(2.1f);
    // After a refused load a tap only brings a toast, and it isn't remembered: the load that
    // succeeds later pays nobody.
    ads->answer(false);
    Toasts();
    Watch();
    EXPECT_EQ(Toasts(), "廣告正在載入中...");
    Run(2.1f);
    EXPECT_EQ(ads->loads, 2);
    ads->answer(true);
    EXPECT_EQ(rewards, 0) << "nobody waits for it any more";
}

TEST_F(AdManagerTest, WhoTapsWhileOneIsShownIsPaidForIt) {
    using enum AdCloseType;
    const struct {
        // What the service tells after both have tapped. The later tap, b, takes the place of a; a
        // reward counts even if it comes after the closing, and the last case tells nothing.
        std::vector<AdCloseType> end;
        const char* paid;
    } cases[] = {{{FINISHED, CLOSE}, "b"}, {{FINISHED}, "b"}, {{CLOSE, FINISHED}, "b"}, {{LOAD_FAILED}, ""}, {{}, ""}};
    for (auto& [end, expected] : cases) {
        SCOPED_TRACE(end.size());
        // Longer than the wait for any next load in these tests, including the one after a view
        // whose end was never told.
        Run(42);
        ads->answer(true);
        Watch("a");
        Watch("b");
        for (auto told : end) ads->end(told, 0);
        // Empties paid for the next case as well.
        EXPECT_EQ(std::exchange(paid, ""), expected);
    }
    Run(42);
    ads->answer(true);
    Watch("c");
    ads->end(FINISHED, 0);
    EXPECT_EQ(paid, "c") << "nobody was told how the one before ended";
}

TEST_F(AdManagerTest, NothingElseCanBeTappedUntilItShows) {
    Object* cover = Engine::Instance().Scene().Find("LoadingCricleComponent/rootNode");
    // From here on show isn't called by itself, so the cover stays until one of the ways below
    // removes it.
    ads->isSlow = true;
    const std::function<void()> ways[] = {[&] { ads->show(); }, [&] { ads->end(AdCloseType::LOAD_FAILED, 0); },
                                          [&] { ads->end(AdCloseType::FINISHED, 0); }, [] { Run(1.1f); }};
    for (auto& goOn : ways) {
        SCOPED_TRACE(&goOn - ways);
        Run(42);
        ads->answer(true);
        Watch();
        // Still covered after 9 seconds; the last way adds 1.1, so the cover gives up by itself
        // somewhere between 9 and 10.1 seconds.
        Run(9);
        EXPECT_TRUE(cover->IsActive());
        goOn();
        EXPECT_FALSE(cover->IsActive());
    }
}

// Where it lies over the game, that goes on below.
TEST_F(AdManagerTest, TheMusicWaitsUntilItIsClosed) {
    // A minimal audio manager with the one source it needs for music, so that the test can look at
    // that source directly.
    auto prefab = std::make_shared<Prefab>();
    prefab->file = ParseElements("test", R"(<AudioManager><AudioSource bind="mBgmAudioSource"/></AudioManager>)");
    prefab->root = RootOf(*prefab->file);
    auto& music = *Instantiate(prefab)->GetBelow<AudioSource>();
    const std::function<void()> ways[] = {[&] { ads->end(AdCloseType::FINISHED, 0); },
                                          [&] { ads->end(AdCloseType::LOAD_FAILED, 0); },
                                          [] {  // nobody told, but the player is back
                                              Input::Instance().Press(0, {5, 5});
                                              Run(0.1f);
                                              Input::Instance().Release(0, {5, 5});
                                          }};
    for (auto& end : ways) {
        SCOPED_TRACE(&end - ways);
        AudioManager::Instance().PlayBgMusic("Sound/SailBgm.mp3", true, 1);
        Run(42);
        ads->answer(true);
        EXPECT_FALSE(music.IsSilent());
        Watch();
        // Music that is begun during the advertisement must stay silent, too.
        AudioManager::Instance().PlayBgMusic("Sound/BattleBgm.mp3", true, 1);
        Run(1);
        EXPECT_TRUE(music.IsSilent());
        // Losing and regaining the focus isn't taken as the end of the advertisement.
        Engine::Instance().FocusChanged(false);
        Engine::Instance().FocusChanged(true);
        EXPECT_TRUE(music.IsSilent());
        end();
        EXPECT_FALSE(music.IsSilent());
        EXPECT_TRUE(music.IsPlaying());
    }
}

TEST_F(AdManagerTest, ALoadThatNeverAnswersIsTriedAgain) {
    Run(2.1f);
    // Copied, since the second load overwrites the stored answer.
    auto late = ads->answer;
    // At 31.1 seconds the first load, begun at about 2, is still waited for; at 42.1 it has been
    // given up and another begun.
    Run(29);
    EXPECT_EQ(ads->loads, 1);
    Run(11);
    EXPECT_EQ(ads->loads, 2);
    // The first load's answer still counts although a second is under way, and the view it allows
    // is paid once.
    late(true);
    WatchToTheEnd();
    EXPECT_EQ(rewards, 1);
}

}  // namespace
