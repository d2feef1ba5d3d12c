// The chest at the end of a chapter, with what the new sea brings. Emptying it is what ends the chapter.

#include "NewDiscoveriesItem.h"
#include "StaticData/StaticChapter.h"
#include "StaticData/StaticTranslationText.h"
#include "actions/Battles.h"
#include "core/AudioManager.h"
#include "core/MessageManager.h"
#include "core/Routes.h"
#include "engine/animation/Rig.h"
#include "engine/animation/Tween.h"
#include "engine/controls/Text.h"
#include "engine/object/Object.h"
#include "engine/object/Prefab.h"
#include "engine/object/Register.h"
#include "model/UserModel.h"
#include "rules/Goods.h"
#include "ui/BaseDialog.h"

class NewDiscoveriesDialog : public BaseDialog {
  public:
    void Started() override;
    void OpenBox();
    // A lesson could close it, too, with "StartCabinGuide" of BattleGuide; none does.
    void Close() override;

    FIELDS(m_ItemPrefab, m_Parent, mRoot1, mRoot2, mName, mBoxSpine, mBoxIcon)
    HANDLERS(OpenBox)

  private:
    void ShowItem(const GoodsInfo& prop);

    std::shared_ptr<const Prefab> m_ItemPrefab;
    Ref<Object> m_Parent;
    Ref<Object> mRoot1, mRoot2;  // before it is opened and afterwards
    Ref<Text> mName;             // of the sea
    Ref<Rig> mBoxSpine;
    Ref<Object> mBoxIcon;  // where the chest flies when it opens
    bool mIsDone = false;
};
COMPONENT(NewDiscoveriesDialog)

void NewDiscoveriesDialog::Started() {
    mName->SetText(Translated(StaticDataInterface::Chapter->GetChapter(UserModel::Instance().mUnlockChapterID)->Name));
    MessageManager::Hear(this, {Constant::MSG_NOTIFY_CLOSE_NEWDISCOVER_DIALOG}, [this] { Close(); });
}

void NewDiscoveriesDialog::OpenBox() {
    constexpr float kDelayTime = 0.3f;  // from one card to the next
    mRoot1->SetActive(false);
    AudioManager::Instance().PlaySound("Sound/NewChapterProp1.mp3", true, 1);
    auto* chapter = StaticDataInterface::Chapter->GetChapter(UserModel::Instance().mUnlockChapterID);
    auto show = Tween::Sequence()
                    .Append(Tween::MoveWorld(mBoxSpine, mBoxIcon->WorldPosition(), 0.5f))
                    .Call(On(this, [this] { mRoot2->SetActive(true); }))
                    .SetTarget(this);
    for (auto& prop : GameFunction::GetGoodsInfo(chapter->UnlockPropIDs, chapter->UnlockPropCounts))
        show.Call(On(this, [this, prop] { ShowItem(prop); })).Interval(kDelayTime);
    show.Call(On(this, [this] { mBoxSpine->Play(0, "idle3", false); }));
}

void NewDiscoveriesDialog::ShowItem(const GoodsInfo& prop) {
    mBoxSpine->Play(0, "open2", false);
    Instantiate(m_ItemPrefab, m_Parent.get())->Get<NewDiscoveriesItem>()->Init(prop);
}

void NewDiscoveriesDialog::Close() {
    if (std::exchange(mIsDone, true)) return;
    BaseDialog::Close();
    ApiHelper::EndBattleState();
    ApiHelper::Announce(Constant::MSG_NOTIFY_SHOW_MAIN_DIALOG);
}
