// A turn at the helm speeds up the compass: little wheels fly over to it, and it lights up.

#include "core/MessageManager.h"
#include "core/Routes.h"
#include "engine/animation/Tween.h"
#include "engine/controls/Panel.h"
#include "engine/draw/Camera.h"
#include "engine/draw/View.h"
#include "engine/object/Object.h"
#include "engine/object/Register.h"
#include "ui/ShowRewardComponent.h"

class MainEffectCtrl : public Component {
  public:
    void Created() override {
        // Hidden through alpha and not SetActive, since the fade in ShowCompass raises it from 0.
        mShipRudderIconLight->AsPanel()->alpha = 0;
        MessageManager::Hear(this, {Constant::MSG_NOTIFY_SHOW_COMPASS_ANIM},
                             [this](const Value& place) { ShowCompass(place.Get<Vec3>()); });
    }

    FIELDS(mShipRudderIcon, mShipRudderIconLight, mCompassEndPoint)

  private:
    void ShowCompass(Vec3 place);

    Ref<Object> mShipRudderIcon, mShipRudderIconLight, mCompassEndPoint;
};
COMPONENT(MainEffectCtrl)

void MainEffectCtrl::ShowCompass(Vec3 place) {
    // Nothing flies while the home screen is hidden.
    if (!object->IsActiveInTree()) return;
    // The place comes in world coordinates. It is turned into a window pixel, and the inverse of
    // the view around the icon turns that into the position the icon needs.
    Vec2 pixel = Camera::Instance().ToWindow() * Vec2(place);
    mShipRudderIcon->SetPosition(View::Around(*mShipRudderIcon).Inverse() * pixel);
    // The wheels start from the icon's world position, so the icon has to be moved first.
    for (int i = 0; i < 4; ++i)
        SwingToCounter(*mShipRudderIcon, mShipRudderIcon->WorldPosition(), mCompassEndPoint->WorldPosition(), i);
    // The light waits 1.4 s for the wheels, then takes 0.5 s to come and 0.5 s to go, 2.4 s in
    // total.
    Tween::Sequence()
        .Interval(1.4f)
        .Append(Tween::Fade(mShipRudderIconLight, 1, 0.5f))
        .Append(Tween::Fade(mShipRudderIconLight, 0, 0.5f))
        .SetTarget(mShipRudderIconLight);
}
