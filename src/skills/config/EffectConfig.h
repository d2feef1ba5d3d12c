#pragma once
// Something that is shown for a while: on a unit, or where it happens. Without a template it is nothing.

#include "Prelude.h"
#include "engine/object/Prefab.h"

// The points of a figure that effects and shots are tied to.
enum class ViewPointType { Root, HardTop, Body, Foot, BulletLaunch, WeaponBind };
ENUM_NAMES(ViewPointType, Root, HardTop, Body, Foot, BulletLaunch, WeaponBind)

// Whether it looks where the team of its creator does, or the other way.
enum class EffectDirectionType { None, Froward, Backward };
ENUM_NAMES(EffectDirectionType, None, Froward, Backward)

struct EffectConfig {
    std::shared_ptr<const Prefab> EffectRes;
    bool IsAttachUnit = false;
    ::ViewPointType ViewPointType = ::ViewPointType::Root;
    float Scale = 1;  // 0: that of the template
    bool IsAutoDestory = true;
    float AutoDestoryTime = 2;
    EffectDirectionType EffectDirection = EffectDirectionType::None;
    FIELDS(EffectRes, IsAttachUnit, ViewPointType, Scale, IsAutoDestory, AutoDestoryTime, EffectDirection)
};
