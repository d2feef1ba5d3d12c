#pragma once
// The keys under which things are saved, the scenes, and a few more values that code shares. Nearly each is spelt like
// its name. Routes.h, Dialogs.h and Goods.h name the rest.

#include <cstdint>

#include "SettingsEnums.h"

namespace Constant {

#define SAME(name) inline constexpr char name[] = #name

inline constexpr auto VersionLanguage = TQ::Settings::LANGUAGE::CN;

// Keys of the local store.
SAME(KEY_VERSION_LANGUARE);
inline constexpr char KEY_USER_SAVE_DATA[] = "KEY_USER_SAVE_DATA_TOLVERANISKETH";
SAME(KEY_GM_OFFLINE_TIME);
SAME(KEY_DAY_REFLASH_DATA);
SAME(KEY_LASH_LOGIN_TIME_KYE);
SAME(KEY_LAST_LOGIN_TYPE);
SAME(KEY_LAST_LOGIN_USER_ID);
SAME(KEY_FAKE_DEVICE_ID);

// Keys of the record's per-day data, which is emptied when the day changes.
SAME(KEY_SIDE_BAR_REWARD);
SAME(KEY_DAY_LOTTERY);
SAME(KEY_SHOW_FIVE_STAR);
SAME(KEY_LOGIN_DAY_COUNT);
SAME(KEY_SIGN_IN);
SAME(KEY_7_DAY_CHALLENGE_TASK);
SAME(KEY_SMALL_GAME_TIMES);
SAME(KEY_SHOP_ADS_BOX_TIMES);
SAME(KEY_SHIP_COMPASS_TIMES);
SAME(KEY_CABINBUILD_MULT_SPEED);
SAME(KEY_SEAMAP_TIMES);
SAME(KEY_HERO_BADGE_SHOP_REFRESH);
SAME(KEY_DUNGEON_TIMES_REFRESH);
SAME(KEY_DUNGEON_REWARD_REFRESH);
SAME(KEY_LIMIT_ACTIVE_ONLINE);
SAME(KEY_LIMIT_ACTIVE_GOFISHING);
SAME(KEY_RECOVER_FISH_TIMES);
SAME(KEY_SHOP_GOODS_DATAS);
SAME(KEY_THREE_DAY_GIFT_SIGN);
SAME(KEY_DAY_ADS_TIMES);
SAME(KEY_VIP_DAY_REWARD);
SAME(KEY_GIFT_PUST_TIMES);
SAME(KEY_DAYILY_AD_RESOURCE_TIMES);
SAME(KEY_SHOP_HERO_BOX_SHARE_TIMES);
SAME(KEY_FLEET_ALCHEMY_DAY_TIMES);
SAME(KEY_FUNCTION_DAY_ADS_TIMES);

// Scenes.
SAME(TestScene);
SAME(StartScene);
SAME(MainScene);
SAME(BattleScene);
SAME(SpiritPlantScene);
SAME(CatchMiniGameScene);
SAME(FishScene);

// The list of pictures that have a version for each language.
inline constexpr char TranslationResourceFileName[] = "TranslationResourceFileName.txt";

inline constexpr float SailIntervalDistance = 15;
inline constexpr char Lock_SkillID[] = "20000";
inline constexpr int32_t FleetReconnaissanceIslandsMaxPosition = 8;
SAME(ObjectPoolName_Stable_Horse_Item);

#undef SAME

}  // namespace Constant
