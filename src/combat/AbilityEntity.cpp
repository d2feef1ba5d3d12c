/*
 * Ties an ability to the unit it hangs from, and the buffs it brings to its own end.
 */
#include "AbilityEntity.h"

#include "BuffAbilityEntity.h"
#include "UnitEntity.h"

namespace TQ::Combat {

void AbilityEntity::OnSetParent(Entity& parent) {
    if (auto* unit = dynamic_cast<UnitEntity*>(&parent)) mOwnerUnit = unit;
}

void AbilityEntity::AddChildBuffs(const std::vector<std::shared_ptr<const BuffDataObject>>& buffs, UnitEntity* caster) {
    for (auto& data : buffs) {
        if (IsDisposed()) return;  // the last one has seen to that
        if (!data) continue;
        auto& buff = OwnerUnit().AttachBuffAbility(data);
        mChildBuffs.push_back(&buff);
        // Set before activation, which may already ask for the caster.
        buff.mCasterUnit = caster;
        buff.ActivateAbility();
    }
}

void AbilityEntity::EndAbility() {
    // The list is emptied first, so nothing that Destroy sets off can change it during the loop.
    for (auto& buff : std::exchange(mChildBuffs, {}))
        if (buff) buff->Destroy();
}

}  // namespace TQ::Combat
