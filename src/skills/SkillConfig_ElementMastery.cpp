// Calls one of several helpers, drawn by weight, to a place not far from its caster.

#include <algorithm>

#include "BattleSkillExecution.h"
#include "battle/BattleManager.h"
#include "core/helpers/RandomHelper.h"
#include "engine/object/Register.h"

struct ElementConfig {
    std::string mElementId;  // a row of the table Enemy
    // Counts only in relation to the others: with 100 and 300 the second is drawn three times as
    // often.
    int mElementWeight = 100;
    FIELDS(mElementId, mElementWeight)
};

struct SkillConfig_ElementMastery : SkillConfigBase {
    // Each axis draws its own distance and sign. With 1 and 2 the place lies in one of four
    // squares off the caster's corners, at most about 2.8 away.
    float mCreateMinRange = 1, mCreateMaxRange = 1;  // from the caster, across and up or down
    std::vector<ElementConfig> mCanCreateItemList;
    int mMaxExistNum = 10;  // of them at a time
    FIELDS(Base<SkillConfigBase>, mCreateMinRange, mCreateMaxRange, mCanCreateItemList, mMaxExistNum)
};
RECORD(SkillConfig_ElementMastery)

namespace {

class BattleElementMasteryExecution : public BattleSkillExecution {
  protected:
    void ExecuteUpdate(float) override {
        // The flag is set before the checks, so an execution that finds the limit reached does not
        // try again later.
        if (std::exchange(mIsAlreadyCreate, true)) return;
        auto& config = static_cast<const SkillConfig_ElementMastery&>(*mSkillConfig);
        if (config.mCanCreateItemList.empty() || CountExisting(config) >= config.mMaxExistNum) return;
        // Kept in the order of the list, so that the drawn index fits both.
        std::vector<int32_t> weights;
        for (auto& element : config.mCanCreateItemList) weights.push_back(element.mElementWeight);
        auto& element = config.mCanCreateItemList[RandomHelper::RandomWeightsIndex(weights)];
        BattleManager::Instance().CreateEnemyUnit(element.mElementId, DrawPlace(config), mCreater);
    }

  private:
    // Counts active summons of the caster's whole camp by their id, whoever called them. Casters
    // that share ids therefore share the limit.
    int CountExisting(const SkillConfig_ElementMastery& config) const {
        auto isElement = [&](const BattleUnitObjectData* unit) {
            return unit->mIsActive && unit->mIsSummon &&
                   std::ranges::any_of(config.mCanCreateItemList,
                                       [&](auto& element) { return element.mElementId == unit->mUnitId; });
        };
        return int(
            std::ranges::count_if(BattleManager::Instance().GetAppointCampUnitList(mCreater->mCampType), isElement));
    }

    Vec2 DrawPlace(const SkillConfig_ElementMastery& config) const {
        auto draw = [&] {
            float distance = RandomHelper::RandomRange(config.mCreateMinRange, config.mCreateMaxRange);
            return RandomHelper::RandomRange(0, 2) ? distance : -distance;
        };
        auto& session = BattleManager::Instance();
        Vec2 place;
        // A draw is good when the boundary leaves it unchanged. The number of tries is bounded
        // because near an edge or with a wide range good places can be rare.
        for (int tries = 0; tries < 32; ++tries) {
            place = {mCreater->mPos.x + draw(), mCreater->mPos.y + draw()};
            if (session.KeepInBoundary(place) == place) return place;
        }
        // The last draw is moved inside, which can bring it nearer to the caster than the minimum.
        return session.KeepInBoundary(place);
    }

    bool mIsAlreadyCreate = false;
};

}  // namespace

PLAYED_BY(SkillConfig_ElementMastery, BattleElementMasteryExecution)
