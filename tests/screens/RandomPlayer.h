#pragma once
// Somebody who taps without a plan, and what has seldom been tapped first. It proves that nothing in the game can be
// driven into an error, a count below zero, a wrong text or a screen without a way out; that no tap is lost, wherever on
// a button it lands; that a finger that comes down beside what it means takes nothing from the player; that whoever is in
// a hurry buys and closes nothing unseen; that a slow phone shows figures whole and keeps the time; and that a restart
// changes nothing on deck. To let it loose somewhere:
//
//   TEST_F(RandomPlayer, InTheShop) {
//       EnterGame();
//       Prosper(100301);
//       Play([] { DialogManager::Instance().CreateDialog(Constant::ShopDialog); });
//   }
//
// RANDOM_PLAYER_ACTS says how long, RANDOM_PLAYER_SEED which way, and RANDOM_PLAYER_SAVE on whose
// save: build/played-hour/5, or tests/screens/voyage/sea3.json. The same seed does the same again.

#include <deque>
#include <random>

#include "NewPlayer.h"

namespace engine {
class PageKeeper;
}

class RandomPlayer : public NewPlayer {
  protected:
    RandomPlayer();
    ~RandomPlayer() override;

    // Whenever the player is at sea with no screen open, `begin` leads on. Ends with the first failure, and tells what
    // led to it.
    void Play(const std::function<void()>& begin = [] {});
    // Goods in plenty, good rooms and guns, and the story as far as this fight.
    void Prosper(int level);

    // Below that number.
    int Pick(int count) { return int(mDraw() % uint64_t(count)); }

  private:
    void Act();
    // Until the game is left.
    void Wait(float seconds);
    void NextPicture();
    void Tap(Object& control);
    void TapOn(Object& control);
    void PlayOnSlowPhone();
    Vec2 PlaceOn(Object& control);
    Vec2 PlaceBeside(const Object& meant);
    void Slip();
    void Restart();
    void Tell(const std::string& act);
    static std::vector<Object*> Controls();
    Object* Choose();
    void ExpectSoundRecord();

    std::mt19937_64 mDraw;
    std::map<std::string, int> mTapped;
    std::deque<std::string> mActs;               // the last ones
    std::shared_ptr<engine::PageKeeper> mPages;  // on a slow phone
    float mPicture = 0;                          // seconds that a slow phone takes for one; 0: it's a fast one
    float mLate = 0;                             // since its last one
};
