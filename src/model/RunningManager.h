#pragma once
// What holds for this run of the game and is not saved with the player's record: the scene, the language, the strength
// of the ship, the route that it sails, and the dialogs that wait for a quiet moment. Each second it moves the record's
// timers on.

#include <map>

#include "GoodsInfo.h"
#include "SailRouteInfo.h"
#include "StaticData/AttributeType.h"
#include "core/CustomBehaviour.h"
#include "core/SettingsEnums.h"

class RunningManager : public CustomBehaviour, public SingleComponent<RunningManager> {
  public:
    using LANGUAGE = TQ::Settings::LANGUAGE;

    void Created() override;
    // Before and after the record is there.
    void InitStaticData();
    void Init();

    bool mIsInited = false;
    bool FitstEntryGame = true;  // the main screen has not been there yet
    std::string CurScene;
    int UserGroup = 0;              // players of group 1 are not sent to where they could get what they lack
    int64_t CurOnLineTime = 0;      // seconds of play
    bool IsDeleteSaveData = false;  // or replaced it: this run saves nothing any more
    bool IsShipUpStage = false;     // the main screen makes room for the ship's rebuilding
    bool IsUnlockThreeDayGift = false;
    // Chosen in the developer panel for the next draw and the next use of the compass.
    std::string GMShopHeroBoxNextHeroTypeID;
    int GMNextSailEventID = 0;

    // --- Limited activities
    bool FunctionActiveIsOpen = false;
    void UpdateFunctionActiveIsOpen();
    // How often the activity has come round before, -1 while it rests.
    int64_t IsDuringLimitActive(std::string_view activeID) const;

    // --- Language
    static LANGUAGE VersionLanguage();
    // Announces a change of language and remembers it for the next start.
    static void SetVersionLanguage(LANGUAGE language);
    static std::string LanguageString();  // "CN", "TW" or "EN"
    // Pictures that have a version for each language.
    std::vector<std::string> mTranslationResourcesList;

    // --- The ship's strength: RunningManagerAttributes.cpp
    // Everything that adds to the ship, and what it comes to. MSG_NOTIFY_REFRESH_SHIP_INFO has it worked out anew.
    AttributeMap mShipAttributes;       // by the parts' numbers: MaxHpBase, MaxHpPct
    AttributeMap mShipFinialAttribute;  // by the attributes' own: MaxHp
    void InitShipAttribute();
    float GetShipAttribute(AttributeType type) const;
    float CurFightPower() const { return mCurFightPower; }

    // --- Dialogs that wait until the main screen is idle: RunningManagerDialogs.cpp
    // Each dialog waits at most once. The highest level goes first, within a level chance decides.
    void AddDelayDialog(const std::string& dialogRes, Parameters parameters, int priorityLevel);
    void OpenDelayDialog();  // at most one
    bool IsIdle() const;     // nothing else goes on. Whatever opens by itself asks first
    void ShowFiveStarDialog();

    // --- The route and the trades at its events: RunningManagerRoute.cpp
    SailRouteInfo mSailRouteInfo;
    void UpdteSailRouteDistance(float distance);
    void AddSailRoutEvent(int sailEventID);
    void EndSailRouteEvent(const Action<int>& callBack);

    // They answer 0 or, when refused, 10, and what the player has received.
    void BuySailRoutePubHero(const std::string& heroTypeID, const GoodsCallback& callBack);
    void RefreshSailRoutePubInfo(const Action<int>& callBack);
    void BuySailRouteTrade(const std::string& goodsId, int64_t count, bool isAD, const GoodsCallback& callBack);
    void SellSailRouteTrade(const std::string& goodsId, int64_t count, bool isAD, const GoodsCallback& callBack);
    void BuySailRouteMarketGoods(const std::string& marketGoodsID, const GoodsCallback& callBack);
    void RefreshSailRouteMarketInfo(const Action<int>& callBack);
    void BuySailRouteTriber(int muiply, const GoodsCallback& callBack);
    void BuySailRouteAltar(bool isAds, const GoodsCallback& callBack);
    void ReceiveBoxIslandReward(const GoodsCallback& callBack);

  private:
    struct DelayDialogInfo {
        std::string dialogRes;
        Parameters parameters;
    };

    void Tick();
    void SetCurFightPower(float power);

    bool mIsBack = true;  // nobody has looked yet whether the clock was moved in the meantime
    float mCurFightPower = 0;
    std::map<int, std::vector<DelayDialogInfo>, std::greater<>> mDelayDialog;  // by level, the highest first
};
