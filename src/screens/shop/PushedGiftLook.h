#pragma once
// A sailor or a gun that the game offers for a while: who or what it is, what comes along, its price and the time left.

#include "core/CustomBehaviour.h"

namespace engine {
class Image;
class Text;
}  // namespace engine
class GunLook;
class HeroUISkeletonCtr;
class OfferLook;
struct GiftPushInfo;
struct Static_GunType_t;
struct Static_Hero_t;

class PushedGiftLook : public CustomBehaviour {
  public:
    void Started() override;
    // False when it isn't offered any more, or the player has got it elsewhere.
    bool Show(const std::string& giftID);
    void Buy();

    const std::string& GiftID() const { return mGiftId; }
    const Static_Hero_t* Hero() const { return mHero; }
    const Static_GunType_t* Gun() const { return mGun; }
    // The lowest that the gun may have.
    int Aptitude() const;

    FIELDS(mObjectHero, mObjectGun, mHeroUISkeletonCtr, mImageHeroQuality, mGunLook, mTextName, mTextLeftTime, mOffer)
    HANDLERS(Buy)

  private:
    void ShowTime();

    Ref<Object> mObjectHero, mObjectGun;
    Ref<HeroUISkeletonCtr> mHeroUISkeletonCtr;
    Ref<Image> mImageHeroQuality;
    Ref<GunLook> mGunLook;
    Ref<Text> mTextName, mTextLeftTime;
    Ref<OfferLook> mOffer;

    std::string mGiftId;
    const Static_Hero_t* mHero = nullptr;  // one of the two is there
    const Static_GunType_t* mGun = nullptr;
};
