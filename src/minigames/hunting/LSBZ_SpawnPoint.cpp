/*
 * Creates an animal, chosen by weight, whenever m_CreateTime has passed, and adds up in
 * m_GoodsCount what the animals report through the callback given to Init.
 */
#include "LSBZ_SpawnPoint.h"

#include "LSBZ_Animals.h"
#include "StaticData/StaticMiniGameAnimalCatchAnimalt.h"
#include "core/helpers/RandomHelper.h"
#include "engine/object/Prefab.h"
#include "engine/object/Register.h"
#include "engine/time/Clock.h"

COMPONENT(LSBZ_SpawnPoint)

void LSBZ_SpawnPoint::FrameTick() {
    mTime += Clock::Instance().FrameTime();
    if (mTime < m_CreateTime) return;
    // Reset before the checks below, so a failed attempt waits a full interval too.
    mTime = 0;
    auto& table = *StaticDataInterface::StaticMiniGameAnimalCatchAnimalt;
    auto ids = table.GetAnimalAllId();
    if (ids.empty()) return;
    std::string id = RandomHelper::RandomItemByWeights(ids, table.GetAnimalWeight());
    auto prefab = LoadAsset<Prefab>("Scene/CatchMiniGameScene/" + id + ".prefab");
    if (!prefab) return;  // the log has told
    auto& gate = RandomHelper::RandomRange(0, 2) ? m_LeftSpawnPoint : m_RightSpawnPoint;
    auto* animal = Instantiate(prefab, object)->Get<LSBZ_Animals>();
    // The position must be set before Init, which compares it with the first target to choose the
    // facing.
    animal->object->SetPosition(gate->Position());
    animal->Init(*table.GetAnimalData(id), On(this, [this](int64_t goods) { m_GoodsCount += goods; }));
}
