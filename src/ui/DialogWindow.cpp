#include "DialogWindow.h"

#include "engine/controls/Button.h"
#include "engine/controls/Panel.h"
#include "engine/controls/Text.h"
#include "engine/object/Prefab.h"
#include "engine/object/Register.h"

COMPONENT(DialogWindow)

void DialogWindow::Created() {
    SetTitle(title);
    mCloseButton->SetActive(closable);
    // The mask covers the whole dialog and stays while the window pops up, so it lies beside the window, not in it.
    Object* mask = Instantiate(mMask, object);
    mask->SetParent(object->Parent());
    mask->SetIndex(0);
    mask->Get<Button>()->interactable = closable;
    mMaskImage = mask->AsPanel();
}

void DialogWindow::SetTitle(const std::string& text) {
    mTitle->SetText(text);
    for (auto& part : mTitleParts) part->SetActive(!text.empty());
}
