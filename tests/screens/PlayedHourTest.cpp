// From the first start into the second sea. Each part goes on from the save of the one before it.

#include "DiligentPlayer.h"

namespace {

class PlayedHour : public DiligentPlayer {};

TEST_F(PlayedHour, Part1) {
    Continue(1);
    PlayUntil([] { return Player().mGunSlotInfos.at(2).gunLevel > 0; }, 10);
}

TEST_F(PlayedHour, Part2) {
    Continue(2);
    PlayUntil([] { return Player().mShipStage > 1; }, 15);
}

TEST_F(PlayedHour, Part3) {
    Continue(3);
    PlayUntil([] { return Player().mUnlockChapterID > 1; }, 20);
}

TEST_F(PlayedHour, Part4) {
    Continue(4);
    PlayUntil([] { return Player().mUnlcokLevelID > 100201; }, 30);
}

TEST_F(PlayedHour, Part5) {
    Continue(5);
    PlayUntil([] { return Player().mUnlcokLevelID > 100203; }, 45);
}

}  // namespace
