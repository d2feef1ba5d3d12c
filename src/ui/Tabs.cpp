/*
 * Runs two kinds of tab bar. TabWidgetController restyles the tabs in mButtonBgs with frames and
 * text pictures; TabWightItems makes its tabs from a list of texts, recolours them and shows the
 * page with the chosen number. In both, a click ends in RefreshButton, which marks one tab and
 * passes its index to mCallBack.
 */
#include "Tabs.h"

#include <algorithm>

#include "core/AudioManager.h"
#include "engine/controls/Button.h"
#include "engine/controls/Image.h"
#include "engine/controls/Text.h"
#include "engine/object/Prefab.h"
#include "engine/object/Register.h"

COMPONENT(TabWidgetController)
COMPONENT(TabWightItems)

namespace {
// An empty list hides all tabs; numbers without a tab have no effect.
void ShowOnly(const std::vector<Ref<Panel>>& tabs, const std::vector<int>& shown) {
    for (size_t i = 0; i < tabs.size(); ++i)
        tabs[i]->SetActive(std::find(shown.begin(), shown.end(), int(i)) != shown.end());
}
}  // namespace

void TabWidgetController::ButtonClick(std::string parameter) {
    AudioManager::Instance().PlaySound("Sound/UI_ClickTab.mp3", true, 1);
    int index = 0;
    ParseText(parameter, index);
    RefreshButton(index);
}

void TabWidgetController::RefreshButton(int index) {
    for (int i = 0; i < int(mButtonBgs.size()); ++i) {
        bool chosen = i == index;
        auto& surface = chosen ? mSelectSprites : mNormalSprite;
        if (surface) mButtonBgs[i]->SetFrame(surface);
        // Without a frame for its state the background turns transparent, or the frame of the
        // other state would stay visible.
        mButtonBgs[i]->colour = surface ? Colour() : Colour().Faded(0);
        mButtonTexts.at(i)->SetPicture((chosen ? mTextSelectSprites : mTextNormalSprites).at(i));
        mButtonTexts[i]->SetNativeSize();
    }
    mCallBack(index);
}

void TabWidgetController::SetActiveTabs(const std::vector<int>& tabIndexs) { ShowOnly(mButtonBgs, tabIndexs); }

void TabWightItems::Created() {
    for (auto& text : tabs) {
        Object* tab = Instantiate(mTab, object);
        // Taken before the push, so the first tab gets 0; the handler keeps its own copy.
        int index = int(mTabBgImgs.size());
        tab->name = std::to_string(index);
        tab->Get<Button>()->click = On(this, [this, index] { ButtonClick(index); });
        mTabBgImgs.push_back(tab->AsPanel());
        mTabTxts.push_back(MakeText(text, "tab", tab)->Get<Text>());
    }
}

// Pages need nobody who listens.
void TabWightItems::Started() {
    // If Init has already chosen a tab, a second refresh would repeat the callback.
    if (mChosen < 0 && !pages.empty()) RefreshButton(0);
}

void TabWightItems::Init(Action<int> action) {
    InitNoSetDefault(std::move(action));
    // Calls back with 0 at once, before any click.
    RefreshButton(0);
}

void TabWightItems::ButtonClick(int index) { RefreshButton(index); }

void TabWightItems::RefreshButton(int index) {
    mChosen = index;
    // An index beyond the last page hides them all.
    for (int i = 0; i < int(pages.size()); ++i) pages[i]->SetActive(i == index);
    for (int i = 0; i < int(mTabBgImgs.size()); ++i) {
        bool chosen = i == index;
        mTabBgImgs[i]->SetFrame(chosen ? mTabBgLightSprite : mTabBgNormalSprite);
        mTabTxts.at(i)->colour = chosen ? mTabTxtLightColor32 : mTabTxtNormalColor32;
        mTabTxts[i]->SetOutlineColour(chosen ? mTabTxtOutlineLightColor32 : mTabTxtOutlineNormalColor32);
    }
    // Also runs when the tab was already the chosen one.
    mCallBack(index);
}

void TabWightItems::SetActiveTabs(const std::vector<int>& tabIndexs) { ShowOnly(mTabBgImgs, tabIndexs); }
