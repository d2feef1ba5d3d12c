/*
 * Declares the event row, the kinds of reward and a table keyed by BubbleId. An event is fetched
 * by its id or drawn at random by TriggerWeight, and the row then carries the texts and rewards of
 * both answers.
 */
#pragma once
// The small events of the ship train: two answers, each with a reward.

#include "Table.h"
#include "core/helpers/RandomHelper.h"

// Counts from 1, so the 0 that a row's field starts with matches none of these.
enum class RewardType {
    GetGold = 1,
    GetDiamond,
    GetFood,
    GetWood,
    GetTechnology,
    GetCollectionAnimal,
    GetCollectionPlant,
    GetCollectionTreasure,
    GetPinion,
    GetMinTimeProp
};
ENUM_NAMES(RewardType, GetGold, GetDiamond, GetFood, GetWood, GetTechnology, GetCollectionAnimal, GetCollectionPlant,
           GetCollectionTreasure, GetPinion, GetMinTimeProp)

struct Static_MantisEvent_t {
    int BubbleId = 0, EventType = 0;
    std::string Icon;
    int TriggerWeight = 0;
    int Unlock = 0;      // the first chapter
    // Inside the struct this field hides the enumeration of the same name, which therefore needs
    // the leading :: there.
    int RewardType = 0;  // ::RewardType
    int Reward1Types = 0;
    std::string Reward1IDs;
    int64_t Reward1Count = 0;
    int Reward2Types = 0;
    std::string Reward2IDs;
    int64_t Reward2Count = 0;
    int IsShowAdsDes = 0;
    std::string RewardDes, UnlockDes, Describe, OptionDescribe1, FinaleDescribe1, OptionDescribe2, FinaleDescribe2,
        Remarks;
    FIELDS(BubbleId, EventType, Icon, TriggerWeight, Unlock, RewardType, Reward1Types, Reward1IDs, Reward1Count,
           Reward2Types, Reward2IDs, Reward2Count, IsShowAdsDes, RewardDes, UnlockDes, Describe, OptionDescribe1,
           FinaleDescribe1, OptionDescribe2, FinaleDescribe2, Remarks)
};

class StaticMantisEvent : public KeyedTable<"MantisEvent", &Static_MantisEvent_t::BubbleId> {
  public:
    const Row* GetMantisEvent(int eventID) const { return Find(eventID); }
    const OrderedMap<int, Row>& GetAllDatas() const { return All(); }
    const Row* GetRandomEventByWeight() const {
        // Weights are taken from Rows() in its own order, so the drawn index fits back into it:
        // index 2 is the third row. Only the weight counts in the draw, not Unlock. An empty table
        // gives null before anything is drawn.
        return Rows().empty() ? nullptr : Rows()[RandomHelper::RandomWeightsIndex(Column(Rows(), &Row::TriggerWeight))];
    }
};

namespace StaticDataInterface {
inline constexpr Holder<StaticMantisEvent> MantisEvent;
}
