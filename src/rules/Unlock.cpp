/*
 * Decides whether a feature is open and words what the player still lacks. Most features go
 * through IsUnlockFunction, which finds a row by key and lets IsOpen judge it against the player's
 * state. If the row is closed and a tip is wanted, UnlockCondition supplies the text. Privileges,
 * ship parts, the sea map and levels have rules of their own beside the table. The IsShow
 * functions only say whether something is to be displayed.
 */
#include "rules/Unlock.h"

#include "StaticData/StaticAdsAssistance.h"
#include "StaticData/StaticChapter.h"
#include "StaticData/StaticLevel.h"
#include "StaticData/StaticPayShop.h"
#include "StaticData/StaticPreFunctionReward.h"
#include "StaticData/StaticShipData.h"
#include "StaticData/StaticTranslationText.h"
#include "StaticData/StaticUnlock.h"
#include "core/Dialogs.h"
#include "core/Goods.h"
#include "core/Utils/Parse.h"
#include "model/UserModel.h"
#include "rules/Gifts.h"
#include "ui/DialogManager.h"

namespace {

using namespace StaticDataInterface;

bool IsOpen(const Static_Unlock_t& row) {
    auto& player = UserModel::Instance();
    // Parsed for every type, but Vip reads the text itself, since there it is the key of a
    // purchase.
    int parameter = Utils::IntParseByString(row.Parameter);
    switch (UnlockFunticonType(row.Type)) {
        case UnlockFunticonType::Level:
            // The level must be passed: parameter 12 opens once the unlocked level is 13. Clearing
            // every sea or holding the row's prop opens it as well.
            return parameter < player.mUnlcokLevelID || GameFunction::IsEverySeaCleared() ||
                   player.PropCount(row.UnlockPropID) > 0;
        case UnlockFunticonType::TaskPoint:
            return player.PropCount(Constant::TaskPoint) >= parameter;
        case UnlockFunticonType::ShipUpStage:
            return player.mShipStage >= parameter;
        case UnlockFunticonType::Vip:
            return player.mPurchaseGoodsInfos.contains(row.Parameter);
        default:
            return false;
    }
}

// "" without the row that the name would come from.
template <class Row>
std::string TextWith(std::string_view key, std::string_view part, const Row* named) {
    // An empty text is passed up to IsUnlockFunction, which then shows no tip rather than a
    // sentence with a gap.
    return named ? Translated(key, {{part, Translated(named->Name)}}) : "";
}

// A privilege that is sold: the player is led to the offer once there are such offers.
bool IsUnlockPrivilege(std::string_view propID, bool isShow) {
    // Having the entry is enough, its amount is not looked at.
    if (UserModel::Instance().mProps.contains(propID)) return true;
    if (!isShow) return false;
    if (GameFunction::IsUnlockFunctionVip())
        DialogManager::Instance().CreateDialog(Constant::NewVipPushDialog, {{"VIPType", VipType::OffLine}});
    else
        DialogManager::Instance().AddTipDialog("购买打捞助手后解锁");
    // Still locked, even though an offer may just have been opened.
    return false;
}

}  // namespace

namespace GameFunction {

bool IsUnlockFunction(std::string_view key, bool isShow) {
    auto* row = Unlock->GetUnlockValue(key);
    // A key without a row is closed and gives no tip. The returned pointer only tells whether
    // there is a row.
    if (!row || IsOpen(*row)) return row;
    // A feature planned for later gets no tip here, though UnlockCondition has a text for it.
    std::string missing = isShow && row->Type != int(UnlockFunticonType::Future) ? UnlockCondition(key) : "";
    if (!missing.empty()) DialogManager::Instance().AddTipDialog(missing);
    return false;
}

std::string UnlockCondition(std::string_view key) {
    auto* row = Unlock->GetUnlockValue(key);
    // An empty text does not mean open. It also stands for a missing row, so ask IsUnlockFunction
    // for that.
    if (!row || IsOpen(*row) || UserModel::Instance().PropCount(row->UnlockPropID) > 0) return "";
    auto& player = UserModel::Instance();
    // Some features also open early, by a prop that comes for watching advertisements.
    int advertisements = row->UnlockPropID.empty() ? 0 : AdsAssistance->GetAdsTimesByUnlokProp(row->UnlockPropID);
    // Enough has been watched but the prop is not held yet, so the player is sent to claim it.
    if (advertisements > 0 && player.mAdsAsstanceTimes >= advertisements) return Translated("请前往远航助力领取特权");

    int parameter = Utils::IntParseByString(row->Parameter);
    switch (UnlockFunticonType(row->Type)) {
        case UnlockFunticonType::Level: {
            std::string level = GetLevelTitle(parameter);
            // Without a name for the level neither of the two sentences below can be formed.
            if (level.empty()) return "";
            if (advertisements == 0) return Translated("通过{levelData}解锁", {{"levelData", level}});
            int more = AdsAssistance->GetDisNextTimesByPropsID(player.mReceiveAdsAsstanceTimes, row->UnlockPropID);
            return Translated("再观看{count}个广告或通过{levelData}解锁", {{"count", more}, {"levelData", level}});
        }
        case UnlockFunticonType::TaskPoint:
            return Translated("需要{count}任务点解锁", {{"count", parameter}});
        case UnlockFunticonType::ShipUpStage:
            return TextWith("船只类型达到{shipData}解锁", "shipData", ShipData->GetShipData(parameter));
        case UnlockFunticonType::Vip:
            return TextWith("购买{payVipName}解锁", "payVipName", PayShop->GetPayShop(row->Parameter));
        case UnlockFunticonType::Future:
            return Translated("后续解锁");
        default:
            return "";
    }
}

std::string GetLevelTitle(int levelID) {
    auto* level = Level->GetChapter(levelID);
    if (!level) return "";
    return Translated("“{number} {name}”",
                      {{"number", Chapter->GetLevelNumber(levelID)}, {"name", Translated(level->Name)}});
}

bool IsUnlockFunctionSeaMap(bool isShow) {
    // A rudder that has been built opens the map by itself. The table, and with it the tip, only
    // comes in without one.
    auto* rudder = UserModel::Instance().mShipBuildInfos.Find(ShipBuildType::Rudder);
    return (rudder && rudder->buildLevel > 0) || IsUnlockFunction("FunctionSeaMap", isShow);
}

// Open from the last stage of the ship on. The argument is ignored, so no tip appears even when
// one is asked for.
bool IsUnlockShipPart(bool) { return UserModel::Instance().mShipStage >= ShipData->GetMaxStage(); }
bool IsUnlockFunctionAutoFight(bool isShow) { return IsUnlockPrivilege("U1008", isShow); }
bool IsUnlockFunctionMultSpeed(bool isShow) { return IsUnlockPrivilege("U1007", isShow); }

// True only in the time between: the feature is still locked, but its row for showing is open
// already. Once it unlocks, this turns false again.
bool IsShowFunctionFleet() { return !IsUnlockFunctionFleet(false) && IsUnlockFunction("FunctionFleet_Show", false); }
bool IsShowFunctionShipPart() { return !IsUnlockShipPart(false) && IsUnlockFunction("FunctionShipSuit_Show", false); }

bool IsShowFunctionPreferentialGift() { return IsUnlockFunctionPreferentialGift() && !GetPreferentialGifts().empty(); }

bool IsShowFunctionThreeDayGift() { return IsUnlockFunctionThreeDayGift() && !GetThreeDayGifts().empty(); }

// The unlocked chapter runs one past the end: if the last Id is 30, all is cleared from 31 on.
bool IsEverySeaCleared() { return UserModel::Instance().mUnlockChapterID > Chapter->GetLastChapter()->Id; }

bool IsUnlockLevelID(int levelID, bool isShow) {
    // A level without a row requires 0, so it takes no exploring to open.
    int required = GetLevelIdRequireExplore(levelID);
    bool explored = UserModel::Instance().mSailExplore >= float(required);
    if (!explored && isShow)
        DialogManager::Instance().AddTipDialog(Translated("需要探索度达到{point}才可解锁", {{"point", required}}));
    return explored;
}

int GetLevelIdRequireExplore(int levelID) {
    auto* level = Level->GetChapter(levelID);
    return level ? level->LevelProgress : 0;
}

bool IsGetAllPreGameReward() {
    auto& taken = UserModel::Instance().mPreFunctionRewardIDs;
    // Every row must have been taken. With no rows at all this is true.
    return std::ranges::all_of(PreFunctionReward->GetAllData(),
                               [&](auto* row) { return std::ranges::find(taken, row->Id) != taken.end(); });
}

}  // namespace GameFunction
