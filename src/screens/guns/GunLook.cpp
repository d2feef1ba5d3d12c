/*
 * Turns a gun's static row and an aptitude into pictures and texts, filling only the parts that a
 * template has bound. The Show without an aptitude looks up the player's own and hands it to the
 * other one, which does the drawing. The free functions serve the dialogs around it: they give the
 * badge's path, the filling of the aptitude bar, and the way into the info dialog for an owned
 * gun.
 */
#include "GunLook.h"

#include <algorithm>

#include "StaticData/StaticGunAptitudeScore.h"
#include "StaticData/StaticGunType.h"
#include "StaticData/StaticTranslationText.h"
#include "core/Dialogs.h"
#include "engine/controls/Image.h"
#include "engine/controls/Text.h"
#include "engine/object/Object.h"
#include "engine/object/Register.h"
#include "model/UserModel.h"
#include "rules/Guns.h"
#include "ui/DialogManager.h"
#include "ui/UnityHelper.h"

COMPONENT(GunLook)

const Static_GunType_t* GunLook::Show(std::string_view gunID) {
    // The result is passed on as an aptitude, whatever the function's name says; kNotOwned would
    // hide the badge.
    return Show(gunID, GameFunction::GetMyGunAptitudeScoreID(gunID));
}

const Static_GunType_t* GunLook::Show(std::string_view gunID, int aptitude) {
    auto* gun = StaticDataInterface::GunType->GetGunTypeData(gunID);
    if (!gun) return nullptr;
    auto show = [](const Ref<Image>& image, const std::string& picture) {
        // The parts are optional, so each is checked before use.
        if (image) UnityHelper::UpdateSprite("Common/ImageRes/" + picture + ".png", image);
    };
    // Frames and glows are numbered from 99.
    std::string look = std::to_string(gun->Quality - 1);
    show(mGunIcon, "GunIcons/" + gun->Icon);
    show(mQualityBg, "QualityImages/img_tongyong_daojudi" + look);
    show(mQualityLight, "QualityImages/img_tongyong_pinzhiguang" + look);
    // The label uses the quality itself, unlike the frame and glow: for quality 100 they end in 99
    // and the label in 100.
    show(mQualityLabel, fmt::format("QualityImages/txt_pin_{}", gun->Quality));
    show(mGunTypeImg, fmt::format("GunType/img_huopao_leixing_{}", gun->GunType));
    if (mGunAptitudeIDIcon) {
        mGunAptitudeIDIcon->SetActive(aptitude != kNotOwned);
        if (aptitude != kNotOwned)
            UnityHelper::UpdateSprite(GradePicture(GameFunction::GetGunAptitudeScoreID(gunID, aptitude)),
                                      mGunAptitudeIDIcon);
    }
    if (mGunTypeTxt) mGunTypeTxt->SetText(GameFunction::GetGunTypeName(::GunType(gun->GunType)));
    if (mGunName) mGunName->SetText(Translated(gun->Name));
    if (mSpecialSign) mSpecialSign->SetActive(gun->GunKind == 1);
    return gun;
}

// An id without a row gives an empty path.
std::string GradePicture(int aptitudeScoreID) {
    auto* grade = StaticDataInterface::GunAptitudeScore->GetGunAptitudeScoreData(aptitudeScoreID);
    return grade ? "Common/ImageRes/QualityImages/" + grade->Icon + ".png" : "";
}

float AptitudeShare(const Static_GunType_t& gun, float aptitude) {
    auto& grades = *StaticDataInterface::GunAptitudeScore;
    float from = grades.GetNormalStage(), to = grades.GetLastStage();
    // Covers the cases in which the divisions below would have no usable divisor, and shows a full
    // bar. It also ensures from < to, which std::clamp needs in order.
    if (gun.MaxAptitude <= 0 || to <= from) return 1;
    // The stages are shares of MaxAptitude. With stages 0.2 to 1 and a maximum of 200, an aptitude
    // of 120 is 0.6, and (0.6 - 0.2) / 0.8 fills half the bar. Anything under the first stage
    // gives 0.
    return (std::clamp(aptitude / float(gun.MaxAptitude), from, to) - from) / (to - from);
}

// Does nothing for a gun that the player doesn't own.
void OpenOwnGun(const std::string& gunID, int level) {
    auto* own = UserModel::Instance().mMyGunInfos.Find(gunID);
    if (!own) return;
    Parameters parameters{{"gunID", gunID}, {"newGunAptitude", own->gunAptitude}};
    // Left out for a negative level, which makes the dialog show damage as a percentage.
    if (level >= 0) parameters["gunSlotIndex"] = level;
    DialogManager::Instance().CreateDialog(Constant::GunInfoDialog, parameters);
}
