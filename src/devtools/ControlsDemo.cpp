// The style guide: every control and widget, in every state. Open it with
//   treasure-ship --scene ControlsDemo

#include "engine/animation/Rig.h"
#include "engine/controls/ScrollView.h"
#include "engine/controls/Slider.h"
#include "engine/controls/Text.h"
#include "engine/object/Prefab.h"
#include "engine/object/Register.h"
#include "model/RunningManager.h"
#include "platform/PlatformHelper.h"
#include "ui/DialogManager.h"
#include "ui/HeroUISkeletonCtr.h"
#include "ui/NumberComponent.h"
#include "ui/ProgressBarComponent.h"
#include "ui/ReuseScrollRectCtrl.h"
#include "ui/ShowFinishedEffectComponent.h"
#include "ui/Tabs.h"
#include "ui/TransitionScene.h"

class ControlsDemo : public Component, public IReuseScrollRect {
  public:
    void Started() override {
        ChooseLanguage(PlatformHelper::SystemLanguage().starts_with("zh") ? "TW" : "EN");
        mTabs->Init(On(this, [this](int page) {
            for (int i = 0; i < int(mPages.size()); ++i) mPages[i]->SetActive(i == page);
            // A list has its size once it is seen.
            if (mItems.empty() && mList->object->IsActiveInTree()) mList->InitComponent(this);
        }));
        ShowValue(mSlider->Value());
        NextHero();
    }

    void ChooseLanguage(std::string language) {
        auto chosen = RunningManager::LANGUAGE::EN;
        if (EnumFromName(language, chosen)) RunningManager::SetVersionLanguage(chosen);
    }

    // --- Values
    void Switch(int index) { mSwitches.at(index)->SetActive(!mSwitches.at(index)->IsActive()); }
    void ShowValue(float value) {
        mValue->SetText(fmt::format("{:.0f}", value));
        mProgress->SetProgress(value / mSlider->Max());
    }
    void Count(int more) { mNumber->SetNumber(mNumber->GetNumber() + more); }
    void Held(std::string state) {
        for (auto& shown : mHeld) shown->SetActive(shown->name == state);
    }

    // --- What lies over everything
    void Overlay(std::string kind) {
        auto& dialogs = DialogManager::Instance();
        if (kind == "toast") dialogs.AddTipDialog(mTip->GetText());
        if (kind == "ask") dialogs.AddPopDialog(mTip->GetText(), nullptr, Always([] {}));
        if (kind == "cover") TransitionScene::Instance().DoMaskOut(nullptr, nullptr);
        if (kind == "banner") ShowFinishedEffectComponent::Instance().ShowEffect(mTip->GetText());
        if (kind != "wait") return;
        dialogs.AddLoadingCricle(0);
        Wait();
    }

    void NextHero() { mHero->Init(mNextHero++ % 8); }

    // --- The long list
    Vec2 GetItemSize() override { return {890, 130}; }
    Vec2 GetItemGap() override { return {0, 12}; }
    int GetAllDataCount() override { return 10000; }
    std::vector<Ref<Object>> CreateUIItems(int count) override {
        std::vector<Ref<Object>> made;
        for (int i = 0; i < count; ++i) made.push_back(Instantiate(mRow, &*mList->object->Get<ScrollView>()->content));
        mItems.insert(mItems.end(), made.begin(), made.end());
        return made;
    }
    void UpdateItem(int itemIndex, int dataIndex) override {
        mItems.at(itemIndex)->Find("number")->Get<Text>()->SetText(std::to_string(dataIndex + 1));
    }

    FIELDS(mTabs, mPages, mSwitches, mSlider, mValue, mProgress, mNumber, mHeld, mTip, mHero, mList, mRow)
    HANDLERS(ChooseLanguage, Switch, ShowValue, Count, Held, Overlay, NextHero)

  private:
    Task<> Wait() {
        co_await Seconds(1.5f);
        DialogManager::Instance().RemoveLoadingCricle();
    }

    Ref<TabWightItems> mTabs;
    std::vector<Ref<Object>> mPages, mSwitches, mHeld;
    Ref<Slider> mSlider;
    Ref<Text> mValue, mTip;
    Ref<ProgressBarComponent> mProgress;
    Ref<NumberComponent> mNumber;
    Ref<HeroUISkeletonCtr> mHero;
    int mNextHero = 0;
    Ref<ReuseScrollRectCtrl> mList;
    std::shared_ptr<const Prefab> mRow;
    std::vector<Ref<Object>> mItems;
};
COMPONENT(ControlsDemo)
