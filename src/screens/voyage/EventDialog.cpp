// A small story on board with two ways to end it. The better one costs a point, or an advertisement when none is left.

#include "StaticData/StaticConfig.h"
#include "StaticData/StaticMantisEvent.h"
#include "StaticData/StaticProp.h"
#include "StaticData/StaticTranslationText.h"
#include "actions/Events.h"
#include "actions/Goods.h"
#include "core/Routes.h"
#include "core/Utils/Time.h"
#include "engine/controls/Image.h"
#include "engine/controls/Text.h"
#include "engine/object/Object.h"
#include "engine/object/Register.h"
#include "model/UserModel.h"
#include "platform/DataConstant.h"
#include "rules/Ads.h"
#include "rules/Gifts.h"
#include "rules/Goods.h"
#include "rules/Numbers.h"
#include "ui/DialogManager.h"
#include "ui/UnityHelper.h"

// One way to end it, and what that brings.
class EventChoice : public Component {
  public:
    void Show(const std::string& description, const std::vector<GoodsInfo>& reward);
    FIELDS(mChooseDesTextMessPro, mReward, mRewardIcon, mRewardCountTxt)

  private:
    Ref<Text> mChooseDesTextMessPro;
    Ref<Object> mReward;
    Ref<Image> mRewardIcon;
    Ref<Text> mRewardCountTxt;
};
COMPONENT(EventChoice)

class EventDialog : public BaseDialog {
  public:
    void Started() override;
    void ButtonClick(std::string key);

    FIELDS(mFreeNum, mFreeTime, Free, mFunctionDayAdsRoot, mDescribe, mContentImg, mSingle, mMult, mAdsButtonDes)
    HANDLERS(ButtonClick)

  private:
    // The numbers matter: Agree is 1 and Disagree is 2, and ExectTrainEvent receives the option
    // itself.
    enum Option { Agree = 1, Disagree };

    const TrainEventInfo* Info() const;
    const Static_MantisEvent_t* Row() const;
    std::vector<GoodsInfo> Reward(Option option) const;
    void ShowPoints();
    void Accept();
    void Answer(Option option);
    static void Grant(const std::vector<GoodsInfo>& reward, RewardType type, Option option);

    Ref<Text> mFreeNum, mFreeTime;
    Ref<Object> Free, mFunctionDayAdsRoot;  // what accepting costs
    Ref<Text> mDescribe;
    Ref<Image> mContentImg;
    Ref<EventChoice> mSingle, mMult;  // to decline, and to accept
    Ref<Text> mAdsButtonDes;
    // Only the id is kept. Info and Row look the event up each time, so they give null once it is
    // gone instead of an old pointer.
    int64_t mEventUID = 0;
};
COMPONENT(EventDialog)

namespace {

// Curios are a surprise.
bool IsSurprise(int rewardType) {
    auto type = RewardType(rewardType);
    // Relies on the order of RewardType: whatever lies between these two values counts as a curio.
    return type >= RewardType::GetCollectionAnimal && type <= RewardType::GetCollectionTreasure;
}

}  // namespace

void EventChoice::Show(const std::string& description, const std::vector<GoodsInfo>& reward) {
    mChooseDesTextMessPro->SetText(Translated(description));
    // Only the first reward is shown. An empty list, or goods that are not a prop, hides the
    // reward area.
    auto* prop = reward.empty() ? nullptr : StaticDataInterface::Props->GetProps(reward[0].ID);
    mReward->SetActive(prop != nullptr);
    if (!prop) return;
    UnityHelper::UpdateSprite("Common/ImageRes/PropIcons/" + prop->SmallIcon + ".png", mRewardIcon);
    mRewardCountTxt->SetText("+" + GameFunction::GetScienceNumber(reward[0].count));
}

const TrainEventInfo* EventDialog::Info() const { return UserModel::Instance().mTrainEventInfos.Find(mEventUID); }

const Static_MantisEvent_t* EventDialog::Row() const {
    // A row therefore implies that Info isn't null, and callers who have checked Row may use both.
    return Info() ? StaticDataInterface::MantisEvent->GetMantisEvent(Info()->eventID) : nullptr;
}

void EventDialog::Started() {
    mEventUID = GetParameter("eventUid").Get<int64_t>(0);
    // Comes before the event is looked up, so the points are shown and counted down even if it is
    // missing.
    ShowPoints();
    Every(1, [this] { ShowPoints(); });
    auto* row = Row();
    if (!row) return;
    mDescribe->SetText(Translated(row->Describe));
    UnityHelper::UpdateSprite("Dialog/EventDialog/Res/" + row->Icon + ".png", mContentImg);
    bool isSurprise = IsSurprise(Info()->rewardType);
    // For a surprise the list is empty, which makes EventChoice hide the icon and the amount. The
    // texts are crossed over: the second option of the row declines, the first accepts.
    mSingle->Show(row->OptionDescribe2, isSurprise ? std::vector<GoodsInfo>() : Reward(Disagree));
    mMult->Show(row->OptionDescribe1, isSurprise ? std::vector<GoodsInfo>() : Reward(Agree));
    mAdsButtonDes->SetText(Translated(row->RewardDes));
    mAdsButtonDes->SetActive(row->IsShowAdsDes > 0);
}

void EventDialog::ShowPoints() {
    auto& player = UserModel::Instance();
    int64_t points = player.mTrainEventPointCount;
    int64_t most = StaticDataInterface::Configs->GetLongDataById("EventPointMax");
    mFreeNum->SetText(fmt::format("{}: {}/{}", Translated("免费次数"), points, most));
    // The countdown to the next point is shown only below the maximum; at the maximum the text is
    // empty.
    mFreeTime->SetText(points < most
                           ? Translated("{time}后次数+1", {{"time", Utils::GetTimeMS(player.mTrainEventPointDownTime)}})
                           : "");
    // Just one of the two is visible: with 0 points the advertisement, from 1 point on the free
    // way.
    mFunctionDayAdsRoot->SetActive(points < 1);
    Free->SetActive(points > 0);
}

std::vector<GoodsInfo> EventDialog::Reward(Option option) const {
    // Uses the row without a check, so the event must still exist. Started and Answer make sure of
    // that first.
    auto& row = *Row();
    if (option == Disagree)
        return GameFunction::GetGoodsInfo(GoodsType(row.Reward2Types), row.Reward2IDs, row.Reward2Count);
    // Wood counts half as long as the player has got no further than chapter 2: a reward of 80
    // becomes 40. The preview and the goods granted both come from here, so they match.
    bool isHalf = Info()->rewardType == int(RewardType::GetWood) && UserModel::Instance().mUnlockChapterID <= 2;
    return GameFunction::GetGoodsInfo(GoodsType(row.Reward1Types), row.Reward1IDs, row.Reward1Count / (isHalf ? 2 : 1));
}

void EventDialog::ButtonClick(std::string key) {
    if (key == "GoToPrivilege") GameFunction::OpenPrivileges();
    if (key == "disagree") Answer(Disagree);
    if (key == "agree") Accept();
}

void EventDialog::Accept() {
    // With a point in hand the answer goes out at once, without an advertisement.
    if (UserModel::Instance().mTrainEventPointCount >= 1) return Answer(Agree);
    if (!Info()) return;
    Action<> agree = On(this, [this] { Answer(Agree); });
    GameFunction::StartPlayFunctionDayAds(FunctionDayAdsType::Event, DataConstant::AdPosition_GetEventPointCount,
                                          Always([agree] {
                                              // The advertisement earns a point and then answers
                                              // like the free way. The point is added before agree
                                              // runs, so that it is there when the answer is sent.
                                              UserModel::Writable().UpdateTrainPoint(1);
                                              agree();
                                          }));
}

void EventDialog::Answer(Option option) {
    auto* row = Row();
    if (!row) return;
    // Worked out before the request, because afterwards the event may be gone from the model and
    // Reward couldn't find its row.
    auto reward = Reward(option);
    auto type = RewardType(row->RewardType);
    // Reward, type and option are copied into the callback, which runs after this method has
    // returned.
    ApiHelper::ExectTrainEvent(mEventUID, option, On(this, [=, this](int error) {
                                   if (error) return;
                                   // Goods are granted only after a successful answer, and before
                                   // the message, so that listeners already see them.
                                   Grant(reward, type, option);
                                   ApiHelper::Announce(Constant::MSG_NOTIFY_EXEC_TRAIN_EVENT);
                                   DialogManager::Instance().DestroyDialog(this);
                               }));
}

void EventDialog::Grant(const std::vector<GoodsInfo>& reward, RewardType type, Option option) {
    // This too depends on the order of RewardType: types outside the range get no goods from here.
    if (type < RewardType::GetGold || type > RewardType::GetMinTimeProp) return;
    auto channel = option == Agree ? PropChannelType::EventAgree : PropChannelType::EventDisagree;
    auto received = ApiHelper::UpdateGoods(reward, channel);
    // From the curios on, the player sees what came in a dialog of its own. Types before them,
    // such as gold, are added without one.
    if (type >= RewardType::GetCollectionAnimal) GameFunction::OpenRewardDialog(received);
}
