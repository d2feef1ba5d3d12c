#pragma once
// What a gun gains with one of its grades.

#include "Prelude.h"
#include "engine/animation/Tween.h"
#include "engine/object/Component.h"
#include "engine/object/Prefab.h"

namespace engine {
class Image;
class Text;
}  // namespace engine

struct Static_GunTechnology_t;

class GunEntryItem : public Component {
  public:
    void InitItem(const Static_GunTechnology_t& row, int gunAptitude);
    // It has just been gained: -1 blinks for ever.
    void PlayNewEntryAnim(int playTimes);

    FIELDS(mAptitudeIcon, mDes, mUnlockedBg, mLight)

  private:
    Ref<Image> mAptitudeIcon;
    Ref<Text> mDes;
    Ref<Object> mUnlockedBg, mLight;
    Tween mSeq;
};

// All entries of the gun, in place of those that `parent` holds. Those gained since the old aptitude blink; without an
// old one (-1) none does.
void ShowGunEntries(const std::shared_ptr<const Prefab>& line, Object* parent, std::string_view gunID, int oldAptitude,
                    int newAptitude, int blinks);
