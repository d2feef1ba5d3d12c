#pragma once
// The game's shared vocabulary: keys, message routes, scene names, dialog paths and the goods that code names directly.
// Nearly every value is spelt like its name.

#include <array>
#include <cstdint>
#include <string_view>

#include "SettingsEnums.h"

namespace Constant {

#define SAME(name) inline constexpr char name[] = #name
#define DIALOG(folder, name) inline constexpr char name[] = "Dialog/" folder "/" #name ".prefab"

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

// Routes of the message bus.
SAME(MSG_NOTIFY_UPRETA_SHORTCUT_TT);
SAME(MSG_SAVE_DATA);
SAME(MSG_CHANGE_LANGUAGE);
SAME(MSG_SHAKE_SCREEN);
SAME(MSG_NOTIFY_UPLOAD_REMOTE_DATA);
SAME(MSG_UPDATE_PROPS);
SAME(MSG_NOTIFY_REFRESH_MAIN_TASK);
SAME(MSG_NOTIFY_EXEC_TASK);
SAME(MSG_NOTIFY_SHOW_GUIDERHAND);
SAME(MSG_NOTIFY_UPHEROLV);
SAME(MSG_NOTIFY_UPHEROSTAR);
SAME(MSG_NOTIFY_REFRESH_SHIP_INFO);
SAME(MSG_NOTIFY_REFRESH_SHIP_HP);
SAME(MSG_NOTIFY_UPDATE_WARDURM);
SAME(MSG_NOTIFY_UPDATE_WARFLAG);
SAME(MSG_NOTIFY_UPDATE_SALVAGE);
SAME(MSG_NOTIFY_CHANGE_HERO);
SAME(MSG_NOTIFY_CHANGE_HERO_ABILITY);
SAME(MSG_NOTIFY_CHANGE_SHIP_ABILITY);
SAME(MSG_NOTIFY_REFRESH_HEROMSGDIALOG);
SAME(MSG_NOTIFY_BUILD_SHIP);
SAME(MSG_NOTIFY_REFRESH_SHIP);
SAME(MSG_NOTIFY_EVOLUTION_SHIP);
SAME(MSG_NOTIFY_REFRESH_SHOP);
SAME(MSG_NOTIFY_REFRESH_CHAPTERNAME);
SAME(MSG_NOTIFY_REFRESH_TREASURECOUNT);
SAME(MSG_NOTIFY_REFRESH_TABREDOBJ_SEVENTASK);
SAME(MSG_NOTIFY_REFRESH_SAIL_ROUTE_EVENT_POINT);
SAME(MSG_NOTIFY_CHAPTER_SAIL_END);
SAME(MSG_NOTIFY_OPEN_SAIL_ROUTE_EVENT_UI);
SAME(MSG_NOTIFY_OPENORCLOSE_SAIL_CONTINUE_UI);
SAME(MSG_NOTIFY_CHANGE_SHIP_CREW);
SAME(MSG_NOTIFY_REFRESH_BUILDITEM_RED);
SAME(MSG_NOTIFY_CHANGE_SHIP_TURRET);
SAME(MSG_NOTIFY_SHOW_MAIN_DIALOG);
SAME(MSG_NOTIFY_HIDE_MAIN_DIALOG);
SAME(MSG_NOTIFY_REFRESH_SHIPSAILSPEED);
SAME(MSG_NOTIFY_REFRESH_BUILDSHIP_STATEEND);
SAME(MSG_NOTIFY_REFRESH_GUN_RED);
SAME(MSG_NOTIFY_REFRESH_TOCONTINUESAIL);
SAME(MSG_NOTIFY_FIND_EVENTLAND);
SAME(MSG_NOTIFY_FINISH_MAINTASK);
SAME(MSG_NOTIFY_EXEC_TRAIN_EVENT);
SAME(MSG_NOTIFY_PASS_LEVEL);
SAME(MSG_NOTIFY_SHOW_SAILMAP);
SAME(MSG_NOTIFY_SHOW_COMPASS_ANIM);
SAME(MSG_NOTIFY_CHANGE_CABINSHIPBUILD);
SAME(MSG_NOTIFY_UP_LV_CABINSHIPBUILD);
SAME(MSG_NOTIFY_UPHEROUID_CABINSHIPBUILD);
SAME(MSG_NOTIFY_DOWNHEROUID_CABINSHIPBUILD);
SAME(MSG_NOTIFY_REFRESH_ONEKEYBTNS);
SAME(MSG_NOTIFY_REFRESH_GUN_TECHNOLOGY);
SAME(MSG_NOTIFY_GET_NWE_GUN);
SAME(MSG_NOTIFY_ONEKEY_RECIEVEREWARD);
inline constexpr char MSG_NOTIFY_CABINE_BUILD_REFRESH[] = "MSG_NOTIFY_CABINE_BUILD_STSRD";
SAME(MSG_NOTIFY_UP_GETPROPS_ABS);
SAME(MSG_NOTIFY_CABINBUILD_CLICK);
SAME(MSG_NOTIFY_CABINBUILD_CHANGE);
SAME(MSG_NOTIFY_CABINEBUILD_RESETPOS);
SAME(MSG_NOTIFY_CHECK_ADS_ASSISTANCE_RED);
SAME(MSG_NOTIFY_GUN_TECHNOLOGY_IS_CAN_UPLEVEL);
SAME(MSG_NOTIFY_CLICK_NEW_GUN);
SAME(MSG_NOTIFY_REFRESH_GUN_SAMPLE_ITEM_SELECT);
SAME(MSG_NOTIFY_REFRESG_DUNGEONSWAVE_RED);
SAME(MSG_NOTIFY_CLOSE_CERTIFICATION_DIALOG);
SAME(MSG_NOTIFY_CLOSE_NEWDISCOVER_DIALOG);
SAME(MSG_NOTIFY_REFRESH_PREFERENTIAL_GIFT_DIALOG);
SAME(MSG_NOTIFY_REFRESH_THREEDAY_GIFT_RED);
SAME(MSG_NOTIFY_REFRESH_FLEET_DISPATCH_QUEUE_TASK);
SAME(MSG_NOTIFY_REFRESH_FLEET_DISPATCH_DIALOG);
SAME(MSG_NOTIFY_CHANGEHERO_FLEET_DISPATCH_DIALOG);
SAME(MSG_NOTIFY_REFRESH_FLEET_PRODUCT_DIALOG);
SAME(MSG_NOTIFY_REFRESH_FLEET);
SAME(MSG_NOTIFY_INIT_FLEET);
SAME(MSG_NOTIFY_CHANGE_FLEET_LEVEL);
SAME(MSG_NOTIFY_FLEET_SHIP_LVUP);
SAME(MSG_NOTIFY_UPDATE_FUNCTION_DAY_ADS);
SAME(MSG_NOTIFY_REFRESH_NEW_VIP_PREFAB);
SAME(MSG_NOTFY_REFRESH_BUILD_FLEET_COUNT);
SAME(MSG_NOTIFY_PAY_VIP);
SAME(MSG_NOTIFY_NEW_DAY);

// Scenes.
SAME(TestScene);
SAME(StartScene);
SAME(MainScene);
SAME(BattleScene);
SAME(SpiritPlantScene);
SAME(CatchMiniGameScene);
SAME(FishScene);

// Templates of the dialogs, which open by these paths.
DIALOG("TikTok", TikTokCreateShortcutDialog);
DIALOG("TikTok", TikTokSideBarDialog);
DIALOG("GMTool", GMPropsListDialog);
DIALOG("GMTool", GMShipAllAttributeDialog);
DIALOG("Test", TestDialog);
DIALOG("FiveStarAppraise", FiveStarAppraiseDialog);
DIALOG("FiveStarAppraise", AppraiseDialog);
DIALOG("SuitableAge", SuitableAgeDialog);
DIALOG("SettingDialog", SettingDialog);
DIALOG("SettingDialog", ChangeLanguageDialog);
DIALOG("MainTask", MainTaskDialog);
DIALOG("Shop", ShopDialog);
DIALOG("Shop", ExChangeHeroDialog);
DIALOG("Shop", ExChangeHeroMsgDialog);
DIALOG("Shop", CommonPushGiftDialog);
DIALOG("MyHerosDialog", MyHerosDialog);
DIALOG("HeroUpStarDialog", HeroUpStarDialog);
DIALOG("HeroMsgDialog", HeroMsgDialog);
DIALOG("Common", ShowRewardPropsDialog);
DIALOG("Common", TenLotteriesDialog);
DIALOG("Common", PropMsgDialog);
DIALOG("Common", SkillMsgDialog);
DIALOG("Common", SturdyCrewDialog);
DIALOG("Common", CompassAdDialog);
DIALOG("Common", MiniGameExplainDialog);
DIALOG("Common", CommonAdGetRewardDialog);
DIALOG("Common", GetFunctionDialog);
DIALOG("Common", ShipPartRemainDialog);
DIALOG("Common", SkillInformationDialog);
DIALOG("Common", ShipFleetRemainDialog);
DIALOG("Common", RewardSkinDialog);
DIALOG("ChapterEndDialog", ChapterEndDialog);
DIALOG("BuildShipDialog", BuildShipDialog);
DIALOG("BuildShipDialog", BuildShipUpStageDialog);
DIALOG("BuildShipDialog", ShipPartEffectDialog);
DIALOG("BuildShipDialog", ShipPartDialog);
DIALOG("BuildShipDialog", AllShipPartDialog);
DIALOG("TreasureDialog", TreasureDialog);
DIALOG("TreasureDialog", TreasureChooseOnceDialog);
DIALOG("SignInDialog", SignInDialog);
DIALOG("SeaMapDialog", SeaMapDialog);
DIALOG("SevenDayTaskDialog", SevenDayTaskDialog);
DIALOG("VoyageSettlementDialog", VoyageSettlementDialog);
DIALOG("SalvageClearDialog", SalvageClearDialog);
DIALOG("GunDialog", GunDialog);
DIALOG("GunDialog", ChangeGunDialog);
DIALOG("GunSample", GunSampleDialog);
DIALOG("GunSample", GunInfoDialog);
DIALOG("GunSample", GetNweGunDialog);
DIALOG("EventDialog", PubDialog);
DIALOG("EventDialog", TradeDialog);
DIALOG("EventDialog", MarketDialog);
DIALOG("EventDialog", TribeDialog);
DIALOG("EventDialog", IslandDialog);
DIALOG("EventDialog", AltarDialog);
DIALOG("EventDialog", TradeDealDialog);
DIALOG("EventDialog", RatInfestationDialog);
DIALOG("EventDialog", FireDialog);
DIALOG("EventDialog", DiscoveryRewardDialog);
DIALOG("EventDialog", BoxInTheGroundDialog);
DIALOG("EventDialog", ChallengeDialog);
DIALOG("EventDialog", EventDialog);
DIALOG("EventDialog", SailEventEntryDialog);
DIALOG("CommonTipDialog", CommonTipDialog);
DIALOG("SalvageDialog", SalvageDialog);
DIALOG("SalvageDialog", SalvageDetail);
DIALOG("QuickBuildDialog", QuickBuildDialog);
DIALOG("SanYuanGuiDongDialog", SanYuanGuiDongDialog);
DIALOG("HuangJinKuangGong", HuangJinKuangGongDialog);
DIALOG("PuzzleDialog", PuzzleDialog);
inline constexpr char BoatGameOverDialog[] = "Dialog/JiuYuanXiaoChuan/JYXCBoatGameOverDialog.prefab";
inline constexpr char LogisticsDialog[] = "Dialog/JiuYuanXiaoChuan/JiuYuanXiaoChuan.prefab";
DIALOG("CollctionDialog", CollectionDialog);
DIALOG("CabinBuildMsgDialog", CabinBuildMsgDialog);
DIALOG("CollectionBuildDialog", CollectionBuildDialog);
DIALOG("ResearchMaterialDialog", ResearchMaterialDialog);
DIALOG("MiniGameClearDialog", MiniGameClearDialog);
DIALOG("MiniGameClearDialog", CollectionShowDialog);
DIALOG("MiniGameClearDialog", DevelopmentShowDialog);
DIALOG("NewDiscoveriesDialog", NewDiscoveriesDialog);
DIALOG("NewDiscoveriesDialog", FleetNewDiscoveriesDialog);
DIALOG("CabinBuildDialog", CabinBuildOneDialog);
DIALOG("AdsAssistanceDialog", AdsAssistanceDialog);
DIALOG("NewListDialog", NewListDialog);
DIALOG("DungeonsDialog", DungeonsChooseDialog);
DIALOG("DungeonsDialog", DungeonsWaveDialog);
DIALOG("DungeonsDialog", DungeonsBossDialog);
DIALOG("DungeonsDialog", DungeonsOverDialog);
DIALOG("BuyGunDialog", BuyGunDialog);
DIALOG("BuyGunDialog", GunStrengthenDialog);
DIALOG("GameplayTrailerDialog", GameplayTrailerDialog);
DIALOG("FishDialog", GetFishOneDialog);
DIALOG("FishDialog", FishDialog);
DIALOG("FishDialog", DayFishDialog);
DIALOG("FishDialog", FishAchievementDialog);
DIALOG("FishDialog", FishStoreDialog);
DIALOG("FishDialog", FishGameDialog);
DIALOG("RecruitActivityDialog", RecruitActivityDialog);
DIALOG("OnlineRewardDialog", OnlineRewardDialog);
DIALOG("ChapterProcessRewardDialog", ChapterProcessRewardDialog);
DIALOG("InvitationRewardDialog", InvitationRewardDialog);
DIALOG("CertificationDialog", CertificationDialog);
DIALOG("PrivacyDialog", PrivacyDialog);
DIALOG("ThreeDayDialog", ThreeDayDialog);
DIALOG("PrivilegeDialog", PrivilegeDialog);
DIALOG("BattlePassDialog", BattlePassDialog);
DIALOG("ProbabilityDialog", ProbabilityDialog);
DIALOG("FleetLevelDialog", FleetLevelDialog);
DIALOG("FleetDispatchDialog", FleetDispatchDialog);
DIALOG("FleetDispatchFinishDialog", FleetDispatchFinishDialog);
DIALOG("FleetDispatchQueueTaskDialog", FleetDispatchQueueTaskDialog);
DIALOG("FleetDispatchMsgDialog", FleetDispatchMsgDialog);
DIALOG("ListOfFleetsDialog", ListOfFleetsDialog);
DIALOG("CommonAccelerateDialog", CommonAccelerateDialog);
DIALOG("FleetAlchemyDialog", FleetAlchemyDialog);
DIALOG("SupervisorDialog", SupervisorDialog);
DIALOG("FleetSkinDialog", FleetSkinDialog);
DIALOG("SkinSelectSelfDialog", SkinSelectSelfDialog);
DIALOG("Login", LoginDialog);
DIALOG("Login", WhichRecordDialog);
DIALOG("OffLine", OffLineDialog);
DIALOG("PreferentialGiftDialog", PreferentialGiftDialog);
DIALOG("PreferentialGiftDialog", PreferentialGiftMsgDialog);
DIALOG("FleetShipQuickDialog", FleetShipQuickDialog);
DIALOG("FleetShipQuickDialog", FleetAttributeInfoDialog);
DIALOG("FleetHandBookDialog", FleetHandBookDialog);
DIALOG("FleetHandBookDialog", FleetHandBookMsgDialog);
DIALOG("PrivilegeDialog/NewVip", NewPrivacyDialog);
DIALOG("PrivilegeDialog/NewVip", NewVipPushDialog);

// The list of pictures that have a version for each language.
inline constexpr char TranslationResourceFileName[] = "TranslationResourceFileName.txt";

// Goods, activities and a few numbers that code names directly.
inline constexpr char Food_ID[] = "Food";
inline constexpr char Wood_ID[] = "Wood";
inline constexpr char Gold_ID[] = "Gold";
inline constexpr char Diamond_ID[] = "Diamond";
inline constexpr std::array<std::string_view, 3> AdsVip4IncludePropPct = {Food_ID, Wood_ID, Gold_ID};
inline constexpr char SeaMap_ID[] = "SeaMap";
inline constexpr char ChallengeTaskRewardPoint[] = "ChallengeRewardPoint";
SAME(TaskPoint);
SAME(ShipCompassTicket);
SAME(TechnologyPoint);
SAME(Pinion);
SAME(OnlineTimePoint);
SAME(FishingRod);
SAME(GoFishingTaskPoint);
inline constexpr float SailIntervalDistance = 15;
inline constexpr char MinTimeProp_ID[] = "MinTimeProp";
inline constexpr char HeroBadge_ID[] = "HeroBadge";
inline constexpr char Lock_SkillID[] = "20000";
inline constexpr char Pinion_ID[] = "Pinion";
inline constexpr char Active_Online[] = "OnLine";
inline constexpr char Active_GoFishing[] = "GoFishing";
inline constexpr char Active_HeroScore[] = "HeroScore";
inline constexpr int32_t FleetReconnaissanceIslandsMaxPosition = 8;
inline constexpr char OrangeHeroVoucher_ID[] = "OrangeHeroVoucher";
inline constexpr char RedHeroVoucher_ID[] = "RedHeroVoucher";
inline constexpr char GachaPoints_ID[] = "GachaPoints";
inline constexpr char OptionalSkin_ID[] = "OptionalSkin";
SAME(GachaPoints);
SAME(AdsVip1);
SAME(AdsVip2);
SAME(FreeGift);
inline constexpr char AdsSkipTimes[] = "AdsSkip";
inline constexpr char BattlePassVIP[] = "BattlePass";
SAME(ObjectPoolName_Stable_Horse_Item);

#undef SAME
#undef DIALOG

}  // namespace Constant
