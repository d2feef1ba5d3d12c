#pragma once
// A player of few principles: they take whatever is free, buy the cheapest improvement they can pay, and fight when
// the game says that they are strong enough. All they do are actions of the game, noted in their ledger. Many of
// their attempts are refused, which must change nothing.

#include "Ledger.h"
#include "actions/ActionTest.h"

class Captain : public ActionTest {
  protected:
    Captain();

    void Morning();      // what can be had once a day
    void SpendMinute();  // at sea
    void Sleep(int64_t seconds);

    virtual bool WantsNextShip() const { return true; }

    Ledger mLedger;
    std::string mFaults;  // when their books didn't agree with the record for the first time
    int mMinute = 0;      // of play
    int mLostFights = 0;

  private:
    static RunningManager& Session() { return RunningManager::Instance(); }

    // One attempt, and whether it worked. Then its price is due and its reward has come in.
    template <class F, class... A>
    bool Try(const Deal& deal, F action, A... arguments) {
        std::string answer = Call(action, arguments...);
        bool isDone = answer.starts_with('0');
        if (isDone) mLedger.Book(deal, mReceived);
        Check(deal, answer);
        return isDone;
    }
    void Take(const GoodsList& goods);  // what screens hand out themselves
    void Check(const std::string& after);
    void Check(const Deal& deal, const std::string& answer);

    void Wait(int seconds);
    void Salvage();
    void TakeRewards();
    void Improve();
    void FinishBuilding();
    void TrainCrew();
    void CallSailors(int times);
    void SpendBadges();
    int64_t SpareSailor();
    void DrawGuns();
    void OpenSeaMaps();
    void TendCabins();
    void Explore();
    void Visit(const SailRouteEventInfo& event);
    void Barter(const TradeInfo& port);
    void Fight();
    void RunFleet();
    void RunFleetShip(int place, const FleetSlotInfo& ship);

    int mNextFight = 0;
    std::map<ShipBuildType, int64_t> mUnderConstruction;  // until when
};
