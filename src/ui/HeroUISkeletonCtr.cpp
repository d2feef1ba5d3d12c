/*
 * Puts the rig with a given index on a figure and plays its clips; ShowFighters does so for a
 * whole row of figures from the battle data.
 */
#include "HeroUISkeletonCtr.h"

#include <cmath>

#include "StaticData/StaticHero.h"
#include "battle/BattleManager.h"
#include "engine/object/Object.h"
#include "engine/object/Register.h"
#include "rules/BattleData.h"

COMPONENT(HeroUISkeletonCtr)

void HeroUISkeletonCtr::Init(int spineIndex) {
    // Returning here lets the running clip go on instead of starting idle again.
    if (spineIndex == mOldIndex) return;
    mSkeletonG->SetRig(mSkeletonDataAsset.at(spineIndex));
    mOldIndex = spineIndex;
    SetIdleState();
}

void HeroUISkeletonCtr::SetScale(float scaleValue) {
    Vec3 scale = object->Scale();
    // The absolute value keeps a repeated -1 mirrored rather than flipping it back. The size does
    // add up, though: 2 given twice makes the figure four times as wide.
    object->SetScale({std::abs(scale.x) * scaleValue, scale.y, scale.z});
}

void HeroUISkeletonCtr::ShowFighters(const std::vector<Ref<HeroUISkeletonCtr>>& places, std::string_view clip) {
    for (auto& place : places) place->object->SetActive(false);
    auto fighters = BattleManager::Instance().mCurBattleChapterData.heroDataInfos;
    if (fighters.empty()) fighters = GameFunction::GetBattleData(0, BattleType::LevelId).heroDataInfos;
    // Fills from the back: with five places and three fighters, the first takes the fifth place
    // and the last the third. Fighters without a row use up no place, and those beyond the first
    // place are left out.
    auto place = places.rbegin();
    for (auto& [uid, hero] : fighters) {
        auto* row = StaticDataInterface::Hero->GetData(hero.heroID);
        if (!row) continue;
        if (place == places.rend()) return;
        (*place)->object->SetActive(true);
        (*place)->Init(row->SpineIndex);
        (*place++)->Play(clip);
    }
}
