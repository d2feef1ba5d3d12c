/*
 * Passes news about units on to the one display of the scene. The static calls do nothing without
 * a display, and names and ranges must also be switched on there. The base shows a range by
 * itself, with a marker that is removed after a while; the derived kind here shows damage and
 * misses as texts above the unit.
 */
#include "ShowBattleInfo.h"

#include <cmath>
#include <iterator>

#include "BattleContext.h"
#include "Finders.h"
#include "core/Log.h"
#include "core/RisingTexts.h"
#include "engine/draw/Painter.h"
#include "engine/object/Register.h"
#include "skills/config/SkillDataObject.h"

namespace TQ::Combat {

COMPONENT(ShowBattleInfo)

void ShowBattleInfo::ShowDamage(const UnitEntity& unit, int32_t damage, bool isCrit) {
    if (Exists()) Instance()._showDamage(unit, damage, isCrit);
}

void ShowBattleInfo::ShowMiss(const UnitEntity& unit) {
    if (Exists()) Instance()._showMiss(unit);
}

void ShowBattleInfo::ShowSkillName(const UnitEntity& unit, const SkillDataObject& skillData) {
    if (Exists() && Instance().mIsShowSkillName) Instance()._showSkillName(unit, skillData);
}

// --- Whom a blow reaches

// A disc, or a part of it, with a radius of 1.
class DamageRangeMarker : public engine::Component {
  public:
    // Draws a fan of 32 triangles around the centre, half of mAngel to each side of mRotation.
    // With 90 and a rotation of 0 it reaches from -45 to 45 degrees, where 0 is up and positive
    // angles turn left.
    void Draw(Painter& painter, const Matrix& toWindow, float alpha) override {
        constexpr int kParts = 32;
        auto at = [&](int part) {
            // The last factor turns degrees into radians.
            float angle = (mRotation + mAngel * (float(part) / kParts - 0.5f)) * 0.017453292f;
            return Vec2{-std::sin(angle), std::cos(angle)};
        };
        std::vector<Painter::Corner> corners;
        // Each triangle ends at the corner where the next begins, so the fan has no gaps.
        for (int part = 0; part < kParts; ++part)
            for (Vec2 corner : {Vec2(), at(part), at(part + 1)}) corners.push_back({corner, mColour.Faded(alpha)});
        painter.Triangles(corners, toWindow);
    }

    float mAngel = 360, mRotation = 0;
    Colour mColour{255, 255, 255, 90};
    FIELDS(mAngel, mRotation, mColour)
};
COMPONENT(DamageRangeMarker)

void ShowBattleInfo::ShowDamageRange(Vec2 position, float rotation, const DamageRangeConfig& range, float showTime) {
    if (Exists() && Instance().mIsShowDamageRange) Instance()._showDamageRange(position, rotation, range, showTime);
}

void ShowBattleInfo::_showDamageRange(Vec2 position, float rotation, const DamageRangeConfig& range, float showTime) {
    if (!mShowTemplate) return Log::Warning("DamageRange 未设置预设体");
    if (range.mDamageRangeType == DamageRangeType::Single) return;
    Object* marker = Instantiate(mShowTemplate, BattleContext::Instance().object);
    // Only x and y come from the blow; the depth stays that of the template.
    marker->SetWorldPosition(Vec3(position, marker->Position().z));
    // The template has a radius of 1, so a mMaxRange of 3 makes it 3 wide to each side.
    marker->SetScale(range.mMaxRange);
    if (auto* shape = marker->GetBelow<DamageRangeMarker>();
        shape && range.mDamageRangeType == DamageRangeType::Sector) {
        // Other kinds of range keep the template's own angle, which is a full disc by default.
        shape->mAngel = range.mAngel;
        shape->mRotation = rotation;
    }
    // The marker can be gone before its time is over, so a Ref is kept and not a bare pointer.
    After(showTime > 0 ? showTime : mDefaultShowTime, [marker = Ref(marker)] { Destroy(marker.get()); });
}

// --- As rising texts

class ShowRisingNumbers : public ShowBattleInfo {
  public:
    std::shared_ptr<const Prefab> mDamage, mCrit, mOwnDamage, mMiss;  // the third for the own team
    FIELDS(mDamage, mCrit, mOwnDamage, mMiss)

  protected:
    void _showDamage(const UnitEntity& unit, int32_t damage, bool isCrit) override {
        bool isOwn = unit.mGroupType == GroupType::SelfTeam;
        // A critical hit comes first: on a unit of the own team it has the look of mCrit, not of
        // mOwnDamage.
        Show(unit, std::to_string(damage), isCrit ? mCrit : isOwn ? mOwnDamage : mDamage);
    }
    void _showMiss(const UnitEntity& unit) override { Show(unit, "", mMiss); }

  private:
    void Show(const UnitEntity& unit, const std::string& text, const std::shared_ptr<const Prefab>& look) {
        auto* view = unit.mUnitViewComponent;
        auto* top = view ? view->GetPointObject(ViewPointType::HardTop) : nullptr;
        // A unit without a view, or without such a point, has its text at its own position.
        Vec2 place = top ? Vec2(top->WorldPosition()) : unit.mPosition;
        constexpr float kAside[] = {-0.3f, 0.4f, 0, -0.5f, 0.2f};  // several at once stay readable
        // The counter is shared by all units and goes round: the first text is moved by -0.3, the
        // second by 0.4, and the sixth by -0.3 again.
        place.x += kAside[mShown++ % std::size(kAside)];
        mTexts.Show(Vec3(place, -30), text, look, 0.8f, object->Parent());
    }
    RisingTexts mTexts;
    size_t mShown = 0;
};
COMPONENT(ShowRisingNumbers)

}  // namespace TQ::Combat
