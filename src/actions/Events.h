#pragma once
// Chance events on board, and the game of three bowls.

#include "Answers.h"

struct SanXianGuiDongInfo {
    int times = 0;  // how often two bowls change places
    float speed = 0;
    std::vector<int> actionTypes;      // the way in which they do so, from 1, for each time
    std::vector<GoodsInfo> goodsList;  // under each bowl; under one of them None
};

namespace ApiHelper {

// Option 1 costs one event point.
void ExectTrainEvent(int64_t eventUID, int option, const Callback& callBack = nullptr);
void AddTrainAdsTimes(int count);

// Grants nothing: that is up to the bowl that the player picks. The guided game is always the same.
void StartPlaySanXianGuiDong(bool isGuide, const Action<int, SanXianGuiDongInfo>& callBack);

}  // namespace ApiHelper
