#pragma once
// A change of one attribute that lasts for a while.

#include "StaticData/AttributeType.h"

class BattleUnitObjectData;
struct AttributeBuffData;

struct BattleBuffData {
    BattleBuffData(AttributeType type, float value, float duration)
        : mAttributeType(type), mAttributeValue(value), mDuration(duration), mBuffTimer(duration) {}
    BattleBuffData(const AttributeBuffData& data, int level);

    AttributeType mAttributeType{};
    float mAttributeValue = 0;  // of each stack
    float mDuration = 0;        // 0 or less: for ever
    float mBuffTimer = 0;       // left
    std::string mUniquenessId;  // no other of that name beside it; "": any number
    int mCanStackableNum = 1;
    int mCurStackableNum = 1;
    bool mIsBeneficial = false;

    // True once its time is up.
    bool BattleUpdate(float time) { return mDuration > 0 && (mBuffTimer -= time) <= 0; }
};

// Moves a unit against its will.
struct BattleForceData {
    float mForcePower = 0;  // units a second
    float mForceDir = 0;    // degrees
    float mForceDuration = 0;
    float mForceTimer = 0;
};
