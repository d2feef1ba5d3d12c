// The ship that raises technologies, one at a time. Layers open one after the other, the first at the bottom.

#include "FleetHurry.h"
#include "FleetJobButtons.h"
#include "FleetPanel.h"
#include "StaticData/StaticFleetLayer.h"
#include "StaticData/StaticFleetTech.h"
#include "StaticData/StaticTranslationText.h"
#include "actions/Fleet.h"
#include "battle/BattleManager.h"
#include "battle/ship/FleetCabins.h"
#include "core/Dialogs.h"
#include "core/Utils/Parse.h"
#include "core/Utils/Time.h"
#include "engine/controls/Image.h"
#include "engine/controls/ScrollView.h"
#include "engine/controls/Slider.h"
#include "engine/controls/Text.h"
#include "engine/object/Register.h"
#include "ui/DialogManager.h"
#include "ui/PropCosts.h"
#include "ui/RowList.h"
#include "ui/UnityHelper.h"

using StaticDataInterface::FleetLayer;
using StaticDataInterface::FleetTech;

// One technology of a layer.
class ResearchItem : public Component {
  public:
    // Called anew each time its layer is shown, so one item can come to stand for another
    // technology; whatever it shows has to be set here or in FrameTick.
    void Init(const std::string& id, bool isLocked);
    void FrameTick() override;
    void ButtonClick();
    FIELDS(mImageIcon, mTextName, mTextResearchLevel, mTextResearchTime, mObjectSelect, mObjectFinish, mObjectLock)
    HANDLERS(ButtonClick)

  private:
    Ref<Image> mImageIcon;
    Ref<Text> mTextName, mTextResearchLevel, mTextResearchTime;  // the last two on a surface of their own
    Ref<Object> mObjectSelect, mObjectFinish, mObjectLock;
    std::string mId;
    // A locked technology can't be chosen and shows neither a running nor a finished study.
    bool mIsLock = false;
};
COMPONENT(ResearchItem)

class ResearchLevelItem : public Component {
  public:
    void Show(int layer);
    FIELDS(mTextLayer, mImageResearchNum, mTextUnlockNum, mTextLock, mResearchItemList)

  private:
    Ref<Text> mTextLayer;
    Ref<Slider> mImageResearchNum;  // towards the next layer
    Ref<Text> mTextUnlockNum, mTextLock;
    std::vector<Ref<ResearchItem>> mResearchItemList;
};
COMPONENT(ResearchLevelItem)

class FleetResearchPanel : public FleetPanel {
  public:
    // Called by the items when tapped. They find the panel by walking up from their own object, so
    // an item must lie below it.
    void SelectTech(const std::string& id);
    const std::string& Selected() const { return mCurSelectTech; }
    FIELDS(Base<FleetPanel>, mLayers, mLayerView, mObjectResearchNeedSelect, mObjectResearchMsg, mImageResearchIcon,
           mTextResearchLevel, mTextResearchName, mTextResearchEffect, mTextBonusDes, mTextBonus, mTextNextBonus,
           mImageResearchingValue, mObjectResearchMax, mCosts, mJob)

  private:
    void Init() override;
    void Refresh() override;
    void ShowSelected();
    void Begin() override;
    void Skip() override;
    void Collect() override;

    RowList<ResearchLevelItem> mLayers;
    Ref<ScrollView> mLayerView;
    Ref<Text> mObjectResearchNeedSelect;
    Ref<Object> mObjectResearchMsg;
    Ref<Image> mImageResearchIcon;
    Ref<Text> mTextResearchLevel, mTextResearchName, mTextResearchEffect;
    Ref<Text> mTextBonusDes, mTextBonus, mTextNextBonus;
    Ref<Slider> mImageResearchingValue;
    Ref<Object> mObjectResearchMax;
    Ref<PropCosts> mCosts;
    Ref<FleetJobButtons> mJob;
    // The technology that is explained, "" for none. A tap sets it, a study of this ship overrides
    // it in Refresh, and Collect clears it.
    std::string mCurSelectTech;
};
COMPONENT(FleetResearchPanel)

// --- A technology

void ResearchItem::Init(const std::string& id, bool isLocked) {
    // Kept first, since FrameTick at the end looks up the study by it.
    mId = object->name = id;
    mIsLock = isLocked;
    int level = BattleManager::Instance().GetTechLevelById(id);
    // At level 0 the row of level 1 gives the icon and the name.
    auto* row = FleetTech->GetFleetTech(id, std::max(level, 1));
    // An id without a row hides the item and leaves its texts alone; Show had just switched it on.
    SetActive(row);
    if (!row) return LogError("不存在的科技" + id);
    UnityHelper::UpdateSprite("Common/ImageRes/Skill/" + row->TechIcon + ".png", mImageIcon);
    mImageIcon->colour = isLocked ? Colour{0x6E, 0x7F, 0x96} : Colour{};
    mTextName->SetText(Translated(row->TechName));
    mTextResearchLevel->SetText(fmt::format("{}/{}", level, FleetTech->GetFleetTechMaxLevel(id)));
    // The text's parent is switched, so that the surface under it goes too.
    mTextResearchLevel->object->Parent()->SetActive(!isLocked);
    mObjectLock->SetActive(isLocked);
    // Sets the marks at once, so the item doesn't show those of its former technology until the
    // next frame.
    FrameTick();
}

// Compares with the panel's selection each time instead of being told, so a new choice moves the
// mark without any call to the items.
void ResearchItem::FrameTick() {
    auto* panel = object->GetAbove<FleetResearchPanel>();
    auto* study = BattleManager::Instance().GetFleetTechnologyShipInfo(mId);
    // No study and a lock both give None. So Pending below also means that there is a study to
    // read the time from.
    auto status = study && !mIsLock ? study->studyStatue : TaskStatus::None;
    mObjectSelect->SetActive(panel->Selected() == mId);
    mObjectFinish->SetActive(status == TaskStatus::Completed);
    mTextResearchTime->object->Parent()->SetActive(status == TaskStatus::Pending);
    if (status == TaskStatus::Pending) mTextResearchTime->SetText(Utils::GetTimeShort(study->downTime));
}

void ResearchItem::ButtonClick() {
    if (mIsLock) return ApiHelper::Tip("科技未解锁");
    object->GetAbove<FleetResearchPanel>()->SelectTech(mId);
}

// --- A layer

void ResearchLevelItem::Show(int layer) {
    auto& session = BattleManager::Instance();
    auto* ship = session.GetResearchShipInfo();
    int total = session.GetAlreadyResearchTechLevel();
    auto *row = FleetLayer->GetFleetLayer(layer), *next = FleetLayer->GetFleetLayer(layer + 1);
    // Two conditions open a layer: the ship's level must reach the number of the layer, and the
    // levels researched so far must reach its UnlockLevel. The row is read unchecked, so the layer
    // has to be one from the table, as it is in Init.
    bool isLocked = ship->level < layer || total < row->UnlockLevel;
    // The last layer has no next one to work towards, so it gets no bar; the block below can rely
    // on next.
    bool isCurrent = layer == session.GetCurResearchLayer() && next;
    mTextLayer->SetText(Translated("第{level}层", {{"level", layer}}));
    mTextLock->SetActive(isLocked);
    // When both conditions fail, the ship's level is named first.
    mTextLock->SetText(ship->level < layer ? Translated("舰船升至{level}级可研发", {{"level", layer}})
                                           : Translated("研发{level}级科技可解锁", {{"level", row->UnlockLevel}}));
    mImageResearchNum->SetActive(isCurrent);
    if (isCurrent) {
        int needed = next->UnlockLevel - row->UnlockLevel;
        mTextUnlockNum->SetText(fmt::format("{}/{}", total, next->UnlockLevel));
        // The bar counts from this layer's threshold, the text from zero. With thresholds of 10
        // and 30 and 15 levels done, the text says 15/30 while the bar stands at 5 / 20 = 0.25.
        // Equal thresholds would divide by zero, so they give a full bar.
        mImageResearchNum->SetValue(needed > 0 ? float(total - row->UnlockLevel) / float(needed) : 1);
    }
    auto ids = FleetTech->GetFleetTechsByLayer(layer);
    // The items are a fixed set that is used again; those beyond the technologies of the layer are
    // switched off.
    for (size_t i = 0; i < mResearchItemList.size(); ++i) {
        mResearchItemList[i]->SetActive(i < ids.size());
        if (i < ids.size()) mResearchItemList[i]->Init(ids[i], isLocked);
    }
}

// --- The ship

void FleetResearchPanel::Init() {
    // Has to be read before the rows are shown. Only a view without content is moved to its
    // starting position, so a later Init leaves the player where he had scrolled to.
    bool isFirst = !mLayerView->content;
    std::vector<int> layers;
    for (auto* layer : FleetLayer->GetFleetLayerList()) layers.push_back(layer->TechLayer);
    mLayers.highest = 610;
    mLayers.Show(std::move(layers));
    if (isFirst) mLayerView->SetNormalisedPosition({0, 0});
    ShowSelected();
}

// Goes through three cases in turn: nothing is chosen, something is chosen but nothing is studied,
// or a study is there. In the last case the study decides what is shown, whatever was chosen
// before.
void FleetResearchPanel::Refresh() {
    std::string current = GameFunction::GetFleetTechnologyShipIsPendingTch(Ship().slotId);
    // The details are filled in only when the selection really changes, not at every refresh.
    if (!current.empty() && current != mCurSelectTech) {
        mCurSelectTech = current;
        ShowSelected();
    }
    mImageResearchingValue->SetActive(!current.empty());
    if (mCurSelectTech.empty()) {
        // With nothing chosen the buttons stay as long as there is something left to research;
        // Begin then asks for a choice. The -1 stands in for a duration.
        mJob->SetActive(!GameFunction::IsFleetResearchComplete(Ship()));
        return mJob->ShowIdle(-1);
    }
    if (current.empty()) {
        int level = BattleManager::Instance().GetTechLevelById(mCurSelectTech);
        auto* step = FleetTech->GetFleetTech(mCurSelectTech, level);
        // At the highest level there is nothing to begin, so the buttons go.
        mJob->SetActive(step && level < FleetTech->GetFleetTechMaxLevel(mCurSelectTech));
        if (step) mJob->ShowIdle(GameFunction::GetFleetTechnologyTime(Ship().slotId, mCurSelectTech, level));
        return;
    }
    mJob->SetActive(true);
    auto& study = *BattleManager::Instance().GetFleetTechnologyShipInfo(current);
    // The study returned as current can also be a completed one, which offers the result instead
    // of a countdown.
    if (study.studyStatue == TaskStatus::Completed)
        mJob->ShowFinished();
    else
        mJob->ShowRunning(Ship(), study.downTime);
    // downTime is what remains, so the share is turned round: 50 left of 200 gives 1 - 0.25 =
    // 0.75. A total of 0 gives a full bar instead of a division by zero.
    mImageResearchingValue->SetValue(study.totalTime > 0 ? 1 - float(study.downTime) / float(study.totalTime) : 1);
}

// Works with two rows: the one of the level reached, and the one after it. Without a next row the
// panel shows a request to choose, or says that all is researched.
void FleetResearchPanel::ShowSelected() {
    int level = BattleManager::Instance().GetTechLevelById(mCurSelectTech),
        most = FleetTech->GetFleetTechMaxLevel(mCurSelectTech);
    // The next level is capped at the highest. At 3 of 5 the rows are those of 3 and 4; at 5 of 5
    // both are the row of 5, so the details remain and only the next bonus and the costs are
    // hidden.
    auto *row = FleetTech->GetFleetTech(mCurSelectTech, level),
         *next = FleetTech->GetFleetTech(mCurSelectTech, std::min(level + 1, most));
    mObjectResearchNeedSelect->SetActive(!next);
    mObjectResearchNeedSelect->SetText(
        Translated(GameFunction::IsFleetResearchComplete(Ship()) ? "所有科技都已研发完成" : "请先选择要研发的科技"));
    mObjectResearchMsg->SetActive(next);
    mObjectResearchMax->SetActive(next && level >= most);
    mCosts->SetActive(row && level < most);
    if (!row || !next) return;
    // The table holds the bonus as a fraction in a string: "0.125" becomes "+12.5%".
    auto bonus = [](auto& step) {
        return fmt::format("+{:.4g}%", Utils::FloatParseByString(step.AttributeValue) * 100);
    };
    UnityHelper::UpdateSprite("Common/ImageRes/Skill/" + next->TechIcon + ".png", mImageResearchIcon);
    mTextResearchLevel->SetText(fmt::format("{}/{}", next->TechLevel, most));
    mTextResearchName->SetText(Translated(next->TechName));
    mTextResearchEffect->SetText(Translated(next->TechDes));
    mTextBonusDes->SetText(Translated(next->BonusDes));
    mTextBonus->SetText(bonus(*row));
    mTextNextBonus->SetText(bonus(*next));
    mTextNextBonus->object->Parent()->SetActive(level < most);
    // The costs of a step stand in the row of the level it starts from, not in the one it leads
    // to. Ids and counts are two lists separated by ';' that belong together by position.
    mCosts->Show(Utils::ParseStrings(row->UseGoodsIDs, ';'), Utils::ParseLongStrings(row->UseGoodsCounts, ';'));
}

void FleetResearchPanel::SelectTech(const std::string& id) {
    // The one that is studied stays; a tap on any other explains it.
    if (!GameFunction::GetFleetTechnologyShipIsPendingTch(Ship().slotId).empty())
        return DialogManager::Instance().CreateDialog(
            Constant::SkillInformationDialog,
            {{"skillID", mCurSelectTech},
             {"skillLevel", std::max(BattleManager::Instance().GetTechLevelById(mCurSelectTech), 1)}});
    // Reached only when this ship has no study, so the choice can't drift away from what is being
    // researched.
    mCurSelectTech = id;
    ShowSelected();
}

void FleetResearchPanel::Begin() {
    if (mCurSelectTech.empty()) return ApiHelper::Tip("请先选择要研发的科技");
    ApiHelper::FleetShipStartUpLevelTechnology(Ship().slotId, mCurSelectTech, Begun("研发开始"));
}

// Hands over two functions: one finds the time left in the ship's record, the other sends the
// request. Both hold the id, and the second also the slot, by value, so a later change of
// selection or ship doesn't turn them to another study.
void FleetResearchPanel::Skip() {
    Hurry(
        Ship().slotId,
        [id = mCurSelectTech](auto& ship) {
            auto* study = ship.technologyInfos.Find(id);
            // A study that is no longer in the record counts as having no time left.
            return study ? study->downTime : 0;
        },
        [slot = Ship().slotId, id = mCurSelectTech](int64_t count, const Callback& answer) {
            ApiHelper::FleetSkipTecDevelopDownTime(slot, id, count, answer);
        });
}

void FleetResearchPanel::Collect() {
    EndResearch(Ship());
    // Cleared before the window is set up anew, so that this doesn't start from the technology
    // just finished.
    mCurSelectTech.clear();
    Window().Init();
}
