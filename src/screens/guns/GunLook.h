#pragma once
// What a gun looks like on any screen. A template binds the parts that it shows.

#include "Prelude.h"
#include "engine/object/Component.h"

namespace engine {
class Image;
class Text;
}  // namespace engine

struct Static_GunType_t;

class GunLook : public Component {
  public:
    static constexpr int kNotOwned = -1;

    // With the grade that it has at this aptitude. Answers its row, null for an unknown gun.
    const Static_GunType_t* Show(std::string_view gunID, int aptitude);
    // With the grade of the player's own, if they have it.
    const Static_GunType_t* Show(std::string_view gunID);

    FIELDS(mGunIcon, mQualityBg, mQualityLabel, mQualityLight, mGunAptitudeIDIcon, mGunTypeImg, mGunTypeTxt, mGunName,
           mSpecialSign)
    OPTIONAL(mGunIcon, mQualityBg, mQualityLabel, mQualityLight, mGunAptitudeIDIcon, mGunTypeImg, mGunTypeTxt, mGunName,
             mSpecialSign)

  private:
    Ref<Image> mGunIcon, mQualityBg, mQualityLabel, mQualityLight, mGunAptitudeIDIcon, mGunTypeImg;
    Ref<Text> mGunTypeTxt, mGunName;
    Ref<Object> mSpecialSign;
};

// The grade's badge.
std::string GradePicture(int aptitudeScoreID);
// How far the aptitude has come on the bar between the lowest and the highest grade, 0 to 1.
float AptitudeShare(const Static_GunType_t& gun, float aptitude);
// With the aptitude of the player's own; another one tells nothing.
void OpenOwnGun(const std::string& gunID, int level = -1);
