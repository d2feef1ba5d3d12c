#pragma once
// What a red dot can tell: that behind a button something can be taken or raised, or is new.

#include "Prelude.h"

enum class RedType {
    None,
    MainTask,
    SevenTask,
    HangUp,
    SignIn,
    Build,
    Gun,
    Treasure,
    Hero,
    Shop,
    Compass,
    BuildUpStage,
    AdsAssistance,
    CabinBuild,
    GunTechnology,
    ChangeGun,
    Dungeons,
    GunIsNew,
    GunTechnologyNew,
    PreGameReward,
    ShipPartUp,
    Fish,
    Recruit,
    OnlineReward,
    ThreeDayGift,
    BattlePass,
    PreferentialGift,
    Fleet,
    FleetBuild,
    OffRewardTime,
    Privilege,
    ChapterReward
};
ENUM_NAMES(RedType, None, MainTask, SevenTask, HangUp, SignIn, Build, Gun, Treasure, Hero, Shop, Compass, BuildUpStage,
           AdsAssistance, CabinBuild, GunTechnology, ChangeGun, Dungeons, GunIsNew, GunTechnologyNew, PreGameReward,
           ShipPartUp, Fish, Recruit, OnlineReward, ThreeDayGift, BattlePass, PreferentialGift, Fleet, FleetBuild,
           OffRewardTime, Privilege, ChapterReward)

struct RedNotice {
    RedType type;
    bool (*isRed)();                 // null: never
    bool (*isUnlocked)() = nullptr;  // null: always, or isRed asks by itself
    const char* news = nullptr;      // the message that may change it, besides those that may change any
    bool isCheap = false;            // asked every second, whether there was news or not
};
// Null for a number that is none.
const RedNotice* FindRedNotice(RedType type);
