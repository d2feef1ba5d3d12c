// The crew festival: who recruits sailors earns points, points pay boat tickets, and tickets bring a sailor of choice.

#include "RecruitPage.h"
#include "StaticData/StaticTranslationText.h"
#include "core/Goods.h"
#include "core/MessageManager.h"
#include "core/Routes.h"
#include "engine/controls/Text.h"
#include "engine/object/Register.h"
#include "engine/store/Archive.h"
#include "model/UserModel.h"
#include "rules/Gifts.h"
#include "ui/BaseDialog.h"
#include "ui/Tabs.h"

class RecruitActivityDialog : public BaseDialog {
  public:
    // The numbers count: a tab's index is cast to a State, and the State is the index into
    // mStatePanel. A new or moved state needs the tabs and the list of pages in the same order.
    enum class State { Task, Shop, Store };

    void Started() override;

    FIELDS(mOverTxt, mDes, mTabs, mStatePanel)

  private:
    void ChangeState(State state);
    void ShowTime();

    State mState = State::Task;
    // The tasks and points as last drawn, written as one string. It is empty until the first
    // ShowTime.
    std::string mShownProgress;
    Ref<Text> mOverTxt, mDes;
    Ref<TabWightItems> mTabs;
    std::vector<Ref<RecruitPage>> mStatePanel;  // one for each state
};
COMPONENT(RecruitActivityDialog)

void RecruitActivityDialog::Started() {
    UserModel::Writable().SeeHeroFestival();
    // The page that is open is drawn again, without changing to another.
    MessageManager::Hear(this, {Constant::MSG_NOTIFY_NEW_DAY, Constant::MSG_NOTIFY_REFRESH_TABREDOBJ_SEVENTASK},
                         [this] { ChangeState(mState); });
    mTabs->Init(On(this, [this](int tab) { ChangeState(State(tab)); }));
    // Called once directly, so that the time left and the first page do not depend on the timer.
    ShowTime();
    Every(1, [this] { ShowTime(); });
}

void RecruitActivityDialog::ShowTime() {
    mOverTxt->SetText(GameFunction::GetActiveLeftText(Constant::Active_HeroScore));
    // It changes when the festival begins or ends.
    auto& player = UserModel::Instance();
    // A cheap way to notice any change in the record: all tasks and the points become one text. It
    // holds at least the space between them, so it always differs from the empty start value, and
    // the first call draws the page.
    std::string progress =
        fmt::format("{} {}", engine::Save(player.mActiveHeroTaskInfos), player.PropCount(Constant::GachaPoints));
    // The exchange stores the new text and returns the old one, so a change redraws the page once
    // and the next second finds both equal.
    if (std::exchange(mShownProgress, progress) != progress) ChangeState(mState);
}

void RecruitActivityDialog::ChangeState(State state) {
    mState = state;
    mDes->SetText(Translated(state == State::Task   ? "招募船员获得积分，累积积分可以换船票"
                             : state == State::Shop ? "用船票在这里兑换船员！"
                                                    : "每日免费福利，限时超值礼包！"));
    // A state without a page makes at() throw instead of reading past the list.
    mStatePanel.at(size_t(state))->Refresh();
}
