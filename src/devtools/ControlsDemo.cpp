// The style guide: every control and widget, in every state. Open it with
//   treasure-ship --scene ControlsDemo

#include <numeric>

#include "StaticData/StaticTranslationText.h"
#include "engine/animation/Rig.h"
#include "engine/controls/Slider.h"
#include "engine/controls/Text.h"
#include "engine/object/Register.h"
#include "model/RunningManager.h"
#include "platform/PlatformHelper.h"
#include "ui/DialogManager.h"
#include "ui/HeroUISkeletonCtr.h"
#include "ui/NumberComponent.h"
#include "ui/ProgressBarComponent.h"
#include "ui/RowList.h"
#include "ui/ShowFinishedEffectComponent.h"
#include "ui/TransitionScene.h"

// One row of the long list; it shows its number.
class ControlsDemoRow : public Component {
  public:
    void Show(int number) { mNumber->SetText(std::to_string(number)); }
    FIELDS(mNumber)

  private:
    Ref<Text> mNumber;
};
COMPONENT(ControlsDemoRow)

class ControlsDemo : public Component {
  public:
    void Started() override {
        // Every kind of Chinese starts with TW, any other system language with EN.
        ChooseLanguage(PlatformHelper::SystemLanguage().starts_with("zh") ? "TW" : "EN");
        // Ten thousand rows, numbered from 1, put the list to the test.
        std::vector<int> numbers(10000);
        std::iota(numbers.begin(), numbers.end(), 1);
        mList.Show(numbers);
        // Text and bar are filled from the slider once here, so that they agree with it before
        // anybody moves it.
        ShowValue(mSlider->Value());
        NextHero();
    }

    void ChooseLanguage(std::string language) {
        auto chosen = RunningManager::LANGUAGE::EN;
        // A name that the enum does not have leaves the language as it is.
        if (EnumFromName(language, chosen)) RunningManager::SetVersionLanguage(chosen);
    }

    // --- Values
    void Switch(int index) { mSwitches.at(index)->SetActive(!mSwitches.at(index)->IsActive()); }
    // The text is rounded to a whole number, but the bar gets the exact share of the maximum: 2.6
    // of 4 shows "3" and 0.65.
    void ShowValue(float value) {
        mValue->SetText(fmt::format("{:.0f}", value));
        mProgress->SetProgress(value / mSlider->Max());
    }
    // A negative number counts down.
    void Count(int more) { mNumber->SetNumber(mNumber->GetNumber() + more); }
    // Shows the one object that is named after the state and hides the others, so the names in the
    // scene must match the states.
    void Held(std::string state) {
        for (auto& shown : mHeld) shown->SetActive(shown->name == state);
    }

    // --- What lies over everything
    void Overlay(std::string kind) {
        auto& dialogs = DialogManager::Instance();
        std::string text = Translated("扬帆起航！");
        if (kind == "toast") dialogs.AddTipDialog(text);
        if (kind == "ask") dialogs.AddPopDialog(text, nullptr, Always([] {}));
        if (kind == "cover") TransitionScene::Instance().DoMaskOut(nullptr, nullptr);
        if (kind == "banner") ShowFinishedEffectComponent::Instance().ShowEffect(text);
        // The other kinds are done by now; only "wait" needs something to happen later.
        if (kind != "wait") return;
        dialogs.AddLoadingCricle(0);
        // Runs on by itself: Overlay returns at once, and the circle goes when the task ends.
        Wait();
    }

    // Goes through 0 to 7 and then begins again at 0.
    void NextHero() { mHero->Init(mNextHero++ % 8); }

    FIELDS(mSwitches, mSlider, mValue, mProgress, mNumber, mHeld, mHero, mList)
    HANDLERS(ChooseLanguage, Switch, ShowValue, Count, Held, Overlay, NextHero)

  private:
    // Takes away the circle that Overlay added. The two calls belong together: one removal for
    // each circle.
    Task<> Wait() {
        co_await Seconds(1.5f);
        DialogManager::Instance().RemoveLoadingCricle();
    }

    std::vector<Ref<Object>> mSwitches, mHeld;
    Ref<Slider> mSlider;
    Ref<Text> mValue;
    Ref<ProgressBarComponent> mProgress;
    Ref<NumberComponent> mNumber;
    Ref<HeroUISkeletonCtr> mHero;
    int mNextHero = 0;
    RowList<ControlsDemoRow> mList;
};
COMPONENT(ControlsDemo)
