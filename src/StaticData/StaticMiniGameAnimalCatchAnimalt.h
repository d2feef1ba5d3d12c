/*
 * Looks up animals by id and splits the rows by AnimalType. Type 1 is reached through GetBossData,
 * while the ids and weights of the others are handed out as two separate lists. Both lists start
 * from the private GetAnimals, which keeps them in step.
 */
#pragma once
// The animals of the hunt and their boss.

#include "Table.h"

struct Static_MiniGameAnimalCatchAnimal_t {
    std::string AnimalId;
    int AnimalType = 0;  // 1: the boss
    int Weight = 0, AiType = 0, Hp = 0;
    float Scale = 0, Speed = 0;
    int LeaveTime = 0;
    std::string RewardType, RewardIDs, RewardCount;
    FIELDS(AnimalId, AnimalType, Weight, AiType, Hp, Scale, Speed, LeaveTime, RewardType, RewardIDs, RewardCount)
};

class StaticMiniGameAnimalCatchAnimalt
    : public ListTable<"MiniGameAnimalCatchAnimal", Static_MiniGameAnimalCatchAnimal_t> {
  public:
    const Row* GetAnimalData(std::string_view animalId) const {
        return FirstWhere([&](auto& row) { return row.AnimalId == animalId; });
    }
    // Those without the boss, and their weights.
    std::vector<std::string> GetAnimalAllId() const { return Column(GetAnimals(), &Row::AnimalId); }
    // Entry i is the weight of entry i in GetAnimalAllId, so an index drawn from these weights
    // also picks the id. A filter or sort added to only one of the two would break that.
    std::vector<int> GetAnimalWeight() const { return Column(GetAnimals(), &Row::Weight); }
    const Row* GetBossData() const {
        return FirstWhere([](auto& row) { return row.AnimalType == 1; });
    }

  private:
    std::vector<const Row*> GetAnimals() const {
        return Where([](auto& row) { return row.AnimalType != 1; });
    }
};

namespace StaticDataInterface {
inline constexpr Holder<StaticMiniGameAnimalCatchAnimalt> StaticMiniGameAnimalCatchAnimalt;
}
