/*
 * Builds the list of what a gun's grades bring and makes freshly gained entries blink.
 * ShowGunEntries empties the parent, then creates one entry per technology row of the gun. It
 * calls InitItem on each, and PlayNewEntryAnim after that for the rows whose grade lies between
 * the old and new aptitude.
 */
#include "GunEntryItem.h"

#include "GunLook.h"
#include "StaticData/StaticGunTechnology.h"
#include "StaticData/StaticTranslationText.h"
#include "engine/controls/Image.h"
#include "engine/controls/Text.h"
#include "engine/object/Object.h"
#include "engine/object/Register.h"
#include "rules/Guns.h"
#include "ui/UnityHelper.h"

COMPONENT(GunEntryItem)

void GunEntryItem::InitItem(const Static_GunTechnology_t& row, int gunAptitude) {
    mDes->SetText(Translated(row.Des));
    UnityHelper::UpdateSprite(GradePicture(row.UnlockGunAptitudeScoreID), mAptitudeIcon);
    // Grades are compared, not raw aptitudes: a gun that has reached grade 3 has the rows of
    // grades 1, 2 and 3 unlocked.
    bool isUnlocked = GameFunction::GetGunAptitudeScoreID(row.GunId, gunAptitude) >= row.UnlockGunAptitudeScoreID;
    mUnlockedBg->SetActive(isUnlocked);
    mDes->colour = isUnlocked ? Colour{0x5A, 0x3A, 0x1E, 0xFF} : Colour{0xA8, 0x93, 0x78, 0xFF};
}

void GunEntryItem::PlayNewEntryAnim(int playTimes) {
    // Ends a running blink first, so that two sequences never drive the same alpha. One loop takes
    // a second, half up and half down.
    mSeq.Kill();
    mLight->AsPanel()->alpha = 0;
    mSeq = Tween::Sequence()
               .Append(Tween::Fade(mLight, 0.5f, 0.5f))
               .Append(Tween::Fade(mLight, 0, 0.5f))
               .SetTarget(this)
               .SetLoops(playTimes);
}

void ShowGunEntries(const std::shared_ptr<const Prefab>& line, Object* parent, std::string_view gunID, int oldAptitude,
                    int newAptitude, int blinks) {
    // Walks a copy, so the loop doesn't depend on what Destroy does to the parent's own list.
    for (auto* old : std::vector(parent->Children())) Destroy(old);
    int before = GameFunction::GetGunAptitudeScoreID(gunID, oldAptitude);
    int now = GameFunction::GetGunAptitudeScoreID(gunID, newAptitude);
    for (auto* row : StaticDataInterface::GunTechnology->GetGunTechnologyData(gunID)) {
        auto* entry = Instantiate(line, parent)->Get<GunEntryItem>();
        entry->InitItem(*row, newAptitude);
        int grade = row->UnlockGunAptitudeScoreID;
        // The lower bound is exclusive and the upper inclusive: going from grade 2 to 4 blinks
        // rows 3 and 4, not 2. An old aptitude of 0 or less blinks nothing, whatever `blinks`
        // says.
        if (oldAptitude > 0 && before < grade && grade <= now) entry->PlayNewEntryAnim(blinks);
    }
}
