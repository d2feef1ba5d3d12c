// Small windows that explain one thing: goods, a sailor's skill, a technology of the fleet, the rules of a mini-game.

#include "StaticData/StaticCollectibles.h"
#include "StaticData/StaticDrift.h"
#include "StaticData/StaticFleetTech.h"
#include "StaticData/StaticHero.h"
#include "StaticData/StaticProp.h"
#include "StaticData/StaticShipPart.h"
#include "StaticData/StaticSkill.h"
#include "StaticData/StaticTranslationText.h"
#include "StaticData/StaticTreasure.h"
#include "core/Utils/Text.h"
#include "engine/controls/Image.h"
#include "engine/controls/Text.h"
#include "engine/object/Register.h"
#include "model/UserModel.h"
#include "ui/BaseDialog.h"
#include "ui/GoodsItem.h"
#include "ui/SkillUiItem.h"
#include "ui/UnityHelper.h"

// What content/Common/Explanation.prefab says of a thing.
class Explanation : public Component {
  public:
    // Both texts must already be translated; only the line breaks of the description are converted
    // here.
    void Describe(const std::string& name, const std::string& description) {
        mNameTxt->SetText(name);
        mDesTxt->SetText(Lines(description));
    }
    // The tables write line breaks as two characters.
    static std::string Lines(const std::string& text) { return Utils::Replace(text, "\\n", "\n"); }
    FIELDS(mNameTxt, mDesTxt)

  private:
    Ref<Text> mNameTxt, mDesTxt;
};
COMPONENT(Explanation)

// --- Goods

class PropMsgDialog : public BaseDialog {
  public:
    // The type of the goods chooses the table that name and description come from. Some types then
    // replace the description with one of their own. An empty name afterwards means that no row
    // was found, and the dialog is left unfilled.
    void Started() override;
    FIELDS(mExplanation, mGoodItem)

  private:
    static std::string ShipPartText(const Static_ShipPart_t& part, const GoodsInfo& goods);
    Ref<Explanation> mExplanation;
    Ref<GoodsItem> mGoodItem;
};
COMPONENT(PropMsgDialog)

void PropMsgDialog::Started() {
    using namespace StaticDataInterface;
    auto goods = GetParameter("goodsInfo").Get<GoodsInfo>();
    const std::string& id = goods.ID;
    std::string name, description;
    // Generic because each table has its own row type; a row only needs Name and Des. For a
    // missing row it logs the id and leaves both strings empty, which the check after the switch
    // relies on.
    auto read = [&](auto* row, const char* missing) {
        if (!row) return LogError(missing + id);
        name = Translated(row->Name);
        description = Translated(row->Des);
    };
    switch (goods.type) {
        case GoodsType::None:
            return;
        case GoodsType::Hero:
            read(Hero->GetDataByTypeID(id), "Hero表中不存在");
            break;
        case GoodsType::Treasure:
            read(Treasure->GetTreasure(id), "不存在的");
            // Replaces the description just read, so from the row itself only the name is kept.
            description = Treasure->GetTreasureDes(id, 1);
            break;
        case GoodsType::Salvage:
            read(Drift->GetDrift(id), "不存在的");
            break;
        case GoodsType::Collection:
            read(Collectibles->GetCollectibles(id), "不存在的");
            break;
        case GoodsType::ShipPart: {
            auto* owned = UserModel::Instance().mNewShipPartInfos.Find(id);
            // A part that the player owns is described at its own quality level, one not owned at
            // level 1.
            auto* part = ShipPart->GetShipPartData(id, owned ? owned->qualityLevel : 1);
            read(part, "不存在的");
            if (part) description = ShipPartText(*part, goods);
            break;
        }
        // Types without a case of their own are looked up as props.
        default:
            read(Props->GetProps(id), "Prop表中不存在");
    }
    // Covers all the failed lookups at once. The error has been logged by then.
    if (name.empty()) return;
    mExplanation->Describe(name, description);
    mGoodItem->Init(goods, false);
    // Must follow Init, which sets the item up. Heroes are the only goods that keep their count.
    if (goods.type != GoodsType::Hero) mGoodItem->PropHideCount();
}

// <0> is replaced by what the part adds. One with attributes of its own adds those.
std::string PropMsgDialog::ShipPartText(const Static_ShipPart_t& part, const GoodsInfo& goods) {
    // The table's value is the default. If the goods carry "Attributes", that map decides alone:
    // when it lacks this part's attribute type the value is 0 and the text says "0%", not the
    // number from the table.
    float value = part.AttributeValue;
    if (auto* attributes = goods.parameters.Find("Attributes")) {
        auto own = attributes->Get<AttributeMap>();
        auto* found = own.Find(AttributeType(part.AttributeType));
        value = found ? *found : 0;
    }
    // Values are fractions, so 0.25 reads "25%". The tiny addend makes up for float rounding: a
    // product that lands just below a whole number would otherwise lose a full percent when it
    // becomes an integer.
    return Utils::Replace(Translated(part.Des), "<0>", fmt::format("{}%", ToInt(value * 100 + 0.00001f)));
}

// --- Skills

class SkillMsgDialog : public BaseDialog {
  public:
    // An unknown id is logged, and the window keeps what its template holds.
    void Started() override {
        auto id = GetParameter("skillID").Get<std::string>();
        auto* skill = StaticDataInterface::Skill->GetSkillByID(id);
        if (!skill) return LogError("不存在的" + id);
        // The row's Type is passed on one lower, so type 1 arrives as 0.
        mSkillUiItem->Init(id, false, skill->Type - 1, false);
        mExplanation->Describe(Translated(skill->SkillName), Translated(skill->SkillDes));
    }
    FIELDS(mExplanation, mSkillUiItem)

  private:
    Ref<Explanation> mExplanation;
    Ref<SkillUiItem> mSkillUiItem;
};
COMPONENT(SkillMsgDialog)

// A technology of the fleet.
class SkillInformationDialog : public BaseDialog {
  public:
    // The row belongs to one id at one level, so both must exist together; otherwise the error
    // names both and nothing is filled in. Level 3 of 10 is shown as "3/10".
    void Started() override {
        auto id = GetParameter("skillID").Get<std::string>();
        int level = GetParameter("skillLevel").Get<int>();
        auto* row = StaticDataInterface::FleetTech->GetFleetTech(id, level);
        if (!row) return LogError(fmt::format("不存在的{}或{}", id, level));
        mTextResearchLevel->SetText(
            fmt::format("{}/{}", level, StaticDataInterface::FleetTech->GetFleetTechMaxLevel(id)));
        UnityHelper::UpdateSprite("Common/ImageRes/Skill/" + row->TechIcon + ".png", mImageIcon);
        mExplanation->Describe(Translated(row->TechName), Translated(row->TechDes));
    }
    FIELDS(mExplanation, mImageIcon, mTextResearchLevel)

  private:
    Ref<Explanation> mExplanation;
    Ref<Image> mImageIcon;
    Ref<Text> mTextResearchLevel;
};
COMPONENT(SkillInformationDialog)

// --- Rules

class MiniGameExplainDialog : public BaseDialog {
  public:
    void Started() override {
        // Translation comes first, because "des" is the key to look up and has to stay as the
        // tables write it. Line breaks are converted only in the result. Lines is static, so it
        // works here without an Explanation object.
        mDesTxt->SetText(Explanation::Lines(Translated(GetParameter("des").Get<std::string>())));
    }
    FIELDS(mDesTxt)

  private:
    Ref<Text> mDesTxt;
};
COMPONENT(MiniGameExplainDialog)

// A hint that the template holds.
class CommonTipDialog : public BaseDialog {};
COMPONENT(CommonTipDialog)
