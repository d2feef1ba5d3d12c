/*
 * Fills one gauge per attribute and then joins the ends of the bars with lines. Each gauge is set
 * first, since the place of its dot follows from the value of its bar; the dots gathered on the
 * way then give the lines their position, angle and length.
 */
#include "HeroAttributes.h"

#include <algorithm>
#include <cmath>

#include "StaticData/StaticHero.h"
#include "StaticData/StaticHeroQuality.h"
#include "StaticData/StaticHeroUpLevel.h"
#include "StaticData/StaticTranslationText.h"
#include "engine/controls/Image.h"
#include "engine/controls/Slider.h"
#include "engine/controls/Text.h"
#include "engine/object/Object.h"
#include "engine/object/Register.h"
#include "rules/Heroes.h"
#include "rules/Numbers.h"
#include "ui/UnityHelper.h"

COMPONENT(HeroAttrItem)
COMPONENT(HeroAttributes)

using namespace StaticDataInterface;

namespace {
// This list and the one below share an index with the gauges, so all three must keep the same
// order.
constexpr JobNeedAttrType kAttributes[] = {JobNeedAttrType::Gun, JobNeedAttrType::Craft, JobNeedAttrType::Intelligence};
constexpr float Static_Hero_t::* kGrowth[] = {&Static_Hero_t::GunneryUp, &Static_Hero_t::CraftUp,
                                              &Static_Hero_t::WisdomUp};
}  // namespace

void HeroAttrItem::SetDefaultValue(const Static_Hero_t& row, int level, int index) {
    float value = GameFunction::GetHeroBaseAttribute(row.ID, level, kAttributes[index]), most = 0;
    // The scale is the best of the three attributes at the highest level, and is the same for each
    // gauge, so that the bars can be compared. If that best is 200, a value of 50 fills a quarter.
    for (auto attribute : kAttributes)
        most = std::max(most, GameFunction::GetHeroBaseAttribute(row.ID, HeroUpLevel->GetMaxLv(), attribute));
    mAttrText->SetText(std::to_string(ToInt(std::floor(value))));
    mBar->SetValue(most > 0 ? value / most : 0);

    auto* grade = HeroQuality->GetHeroQualityByUpLevel(row.*kGrowth[index]);
    mQualityLabelTxt->SetText(Translated(grade->QualityName));
    UnityHelper::UpdateSprite("Common/ImageRes/QualityImages/img_chuanyuan_shuxingfangdi" + grade->Quality + ".png",
                              mQualityBgImg);
}

void HeroAttrItem::SetLight(bool isShown) { mLightObj->SetActive(isShown); }

Vec2 HeroAttrItem::GetCirclePos() const {
    Rect bar = mBar->Area();
    // The fill has round ends.
    Vec2 end{bar.x + bar.height / 2 + (bar.width - bar.height) * mBar->Value(), 0};
    return object->Position() + mBar->object->Position() + end;
}

void HeroAttributes::Show(const Static_Hero_t& row, int level, const std::vector<int>& needed) {
    std::vector<Vec2> dots;
    for (int i = 0; i < int(mHeroAttrItems.size()); ++i) {
        auto& gauge = mHeroAttrItems[i];
        gauge->SetDefaultValue(row, level, i);
        gauge->SetLight(std::ranges::count(needed, int(kAttributes[i])) > 0);
        dots.push_back(gauge->GetCirclePos());
        mCircles.at(i)->SetPosition(dots.back());
    }
    // Each line needs the dot after its own, so there must be at least one more gauge than lines;
    // otherwise at() throws. Dots at (0, 0) and (30, 40) give a line of length 50 placed at (15,
    // 20).
    for (size_t i = 0; i < mLines.size(); ++i) {
        Vec2 from = dots.at(i), to = dots.at(i + 1);
        mLines[i]->object->SetPosition((from + to) * 0.5f);
        mLines[i]->object->SetTurn(GameFunction::GetAngleByPoint(to, from));
        mLines[i]->SetSize({GameFunction::getDistanceByPoint(from, to), 8});
    }
}
