// The bar at the bottom of the home screen, which leads to the main pages. The one that is open stands out, else the ship.

#include <algorithm>

#include "core/Dialogs.h"
#include "core/MessageManager.h"
#include "core/Routes.h"
#include "engine/controls/Panel.h"
#include "engine/object/Object.h"
#include "engine/object/Register.h"
#include "rules/EntryType.h"
#include "rules/Unlock.h"
#include "ui/DialogManager.h"

// Runs the bottom bar: its locks, the pages it opens and the button that is lit. Pages() is the
// shared table, and its order must match the object lists, since a row's position is the index
// into them. A click finds its row by the button name, opens the dialog and lights that index.
// FrameTick puts the light back on index 0 once no dialog is left.
class DownWidget : public Component {
  public:
    void Started() override;
    void ButtonClick(std::string parameter);
    void FrameTick() override;

    FIELDS(mDownImgs, mDownLights, mLocks)
    HANDLERS(ButtonClick)

  private:
    void Init();
    void RefreshBtn(size_t index);

    // In the order of the pages.
    std::vector<Ref<Object>> mDownImgs;    // their pictures
    std::vector<Ref<Object>> mDownLights;  // what lies behind the open page
    std::vector<Ref<Object>> mLocks;
    // Whether a dialog existed in the previous frame.
    bool mIsPageOpen = false;
};
COMPONENT(DownWidget)

namespace {

struct Page {
    const char* button;
    // Asked with false to set the locks and with true on a click.
    bool (*isOpen)(bool isShow);
    const char* dialog;
    Parameters parameters;
};
const std::vector<Page>& Pages() {
    static const std::vector<Page> pages = {
        {"Cabin", GameFunction::IsUnlockBuild, Constant::BuildShipDialog, {}},
        {"Deck", GameFunction::IsUnlockGun, Constant::GunDialog, {}},
        {"MyHero", GameFunction::IsUnlockCrew, Constant::MyHerosDialog, {{"Type", EntryType::Normal}}},
        {"Treasure", GameFunction::IsUnlockFunctionCabinBuild, Constant::CabinBuildOneDialog, {}},
    };
    return pages;
}

}  // namespace

void DownWidget::Started() {
    MessageManager::Hear(
        this, {Constant::MSG_NOTIFY_PASS_LEVEL, Constant::MSG_UPDATE_PROPS, Constant::MSG_NOTIFY_EVOLUTION_SHIP},
        [this] { Init(); });
    Init();
    RefreshBtn(0);
}

void DownWidget::Init() {
    // There may be fewer locks than pages but not more: with four pages, at(4) throws.
    for (size_t i = 0; i < mLocks.size(); ++i) mLocks[i]->SetActive(!Pages().at(i).isOpen(false));
}

void DownWidget::ButtonClick(std::string parameter) {
    auto page = std::ranges::find(Pages(), parameter, &Page::button);
    // The end is tested first, as it must not be dereferenced. An unknown name or a locked page
    // leaves the light where it was.
    if (page == Pages().end() || !page->isOpen(true)) return;
    DialogManager::Instance().CreateDialog(page->dialog, page->parameters);
    // The distance from the start is the index: Deck gives 1.
    RefreshBtn(page - Pages().begin());
}

void DownWidget::FrameTick() {
    bool isOpen = DialogManager::Instance().IsDialogExist();
    // exchange stores the new value and returns the old one, so this acts only in the frame where
    // true turns into false. Without it the bar would be reset in every frame that has no dialog.
    if (std::exchange(mIsPageOpen, isOpen) && !isOpen) RefreshBtn(0);
}

void DownWidget::RefreshBtn(size_t index) {
    constexpr float kLit = 1.25f, kRise = 14;
    for (size_t i = 0; i < mDownImgs.size(); ++i) {
        bool isLit = i == index;
        mDownLights.at(i)->SetActive(isLit);
        mDownImgs[i]->SetScale(isLit ? kLit : 1);
        mDownImgs[i]->SetPosition({0, isLit ? kRise : 0});
    }
}
