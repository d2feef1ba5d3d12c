// The window of a cabin: who works there, and either one of its places for collectibles or what its next level takes.

#include "CabinBuildNoProductionSpecialItem.h"
#include "CabinBuildOnWarItem.h"
#include "CabinBuildProductionSpecialItem.h"
#include "StaticData/StaticJob.h"
#include "StaticData/StaticTranslationText.h"
#include "actions/Answers.h"
#include "core/AudioManager.h"
#include "core/Constant.h"
#include "core/MessageManager.h"
#include "core/Utils/Parse.h"
#include "engine/controls/Text.h"
#include "engine/object/Object.h"
#include "engine/object/Register.h"
#include "model/UserModel.h"
#include "rules/Cabins.h"
#include "rules/EntryType.h"
#include "ui/BaseDialog.h"
#include "ui/DialogActionDoMoveY.h"
#include "ui/DialogManager.h"

class CollectionBuildDialog : public BaseDialog, public IMessageHandler {
  public:
    void Started() override;
    void Update() override;
    void MessageCallbackHandler(const std::string&, const Value&) override { mIsStale = true; }
    void Close() override;
    void LeftBtn() { TurnTo(mRoom.slotIndex - 1); }
    void RightBtn() { TurnTo(mRoom.slotIndex + 1); }

    FIELDS(mNameTxt, mLvTxt, mJobNameTxt, mJobNeedAttrTxt, mCabinBuildOnWarItems, mCabinBuildProductionSpecialItem,
           mCabinBuildNoProducitonSpecialItem)
    HANDLERS(LeftBtn, RightBtn)

  private:
    void RefreshState();
    void ShowJob(int jobID);
    void OnWarHeroBtnCallBack(int64_t heroUid);
    void TurnTo(int slot);

    Ref<Text> mNameTxt, mLvTxt, mJobNameTxt, mJobNeedAttrTxt;
    std::vector<Ref<CabinBuildOnWarItem>> mCabinBuildOnWarItems;
    Ref<CabinBuildProductionSpecialItem> mCabinBuildProductionSpecialItem;
    Ref<CabinBuildNoProductionSpecialItem> mCabinBuildNoProducitonSpecialItem;
    CabinBuildCommonMsg mRoom;
    bool mIsStale = false;
};
COMPONENT(CollectionBuildDialog)

using namespace StaticDataInterface;

namespace {

std::string Translated(const std::string& key) { return StaticTranslationText::GetText(key); }

// "(手艺、智力)"
std::string GetJobNeedAttrText(const std::vector<int>& abilities) {
    std::string text;
    for (int ability : abilities) {
        constexpr const char* names[] = {"", "火炮", "手艺", "智力"};
        if (ability < 1 || ability > 3) continue;
        text += (text.empty() ? "" : Translated("、")) + Translated(names[ability]);
    }
    return "(" + text + ")";
}

}  // namespace

void CollectionBuildDialog::Started() {
    object->Get<DialogActionDoMoveY>()->OpenAnim();
    mRoom = {GetParameter("shipBuildType").Get<ShipBuildType>(), GetParameter("slotIndex").Get<int>()};
    for (auto* route : {Constant::MSG_NOTIFY_UP_LV_CABINSHIPBUILD, Constant::MSG_NOTIFY_CHANGE_CABINSHIPBUILD,
                        Constant::MSG_NOTIFY_UPHEROUID_CABINSHIPBUILD, Constant::MSG_NOTIFY_DOWNHEROUID_CABINSHIPBUILD,
                        Constant::MSG_NOTIFY_CABINE_BUILD_REFRESH, Constant::MSG_UPDATE_PROPS})
        MessageManager::Instance().AddListener(route, this);
    RefreshState();
}

void CollectionBuildDialog::Update() {
    if (std::exchange(mIsStale, false)) RefreshState();
}

void CollectionBuildDialog::RefreshState() {
    auto type = mRoom.shipBuildType;
    auto* cabin = UserModel::Instance().mShipBuildInfos.Find(type);
    int level = cabin ? cabin->buildLevel : 0;
    auto* row = ShipBuild->GetShipBuildData(type, level);
    if (!row) row = ShipBuild->GetShipBuildData(type, ShipBuild->GetShipBuildMaxLevel(type));
    if (!row) return;
    mNameTxt->SetText(Translated(row->Name));
    mLvTxt->SetText(fmt::format("Lv.{}", level));
    ShowJob(row->Job);
    int seats = ShipBuild->GetMaxOnWarHeroCount(type);
    for (int i = 0; i < int(mCabinBuildOnWarItems.size()); ++i) {
        mCabinBuildOnWarItems[i]->SetActive(i < seats);
        if (i < seats)
            mCabinBuildOnWarItems[i]->Init(i + 1, type, On(this, [this](int64_t uid) { OnWarHeroBtnCallBack(uid); }));
    }
    bool isHouse = row->BuildPageType == int(BuildPageType::Cabin);
    mCabinBuildProductionSpecialItem->SetActive(isHouse);
    mCabinBuildNoProducitonSpecialItem->SetActive(!isHouse);
    if (isHouse)
        mCabinBuildProductionSpecialItem->Init(mRoom);
    else
        mCabinBuildNoProducitonSpecialItem->Init(type);
}

void CollectionBuildDialog::ShowJob(int jobID) {
    auto* job = Job->GetJobData(jobID);
    if (!job) return;
    mJobNameTxt->SetText(Translated(job->JobName));
    mJobNeedAttrTxt->SetText(GetJobNeedAttrText(Utils::ParseIntStrings(job->NeedAttrType, ';')));
}

void CollectionBuildDialog::OnWarHeroBtnCallBack(int64_t heroUid) {
    DialogManager::Instance().CreateDialog(
        Constant::MyHerosDialog,
        {{"shipBuildType", mRoom.shipBuildType}, {"heroUid", heroUid}, {"Type", EntryType::Cabin}});
}

// After the last place comes the first.
void CollectionBuildDialog::TurnTo(int slot) {
    AudioManager::Instance().PlayDefaultClickSound();
    int count = GameFunction::GetUnLockCabinBuildSlotCount(mRoom.shipBuildType);
    mRoom.slotIndex = slot < 1 ? count : slot > count ? 1 : slot;
    ApiHelper::Announce(Constant::MSG_NOTIFY_CABINBUILD_CHANGE, mRoom);
    RefreshState();
}

void CollectionBuildDialog::Close() {
    if (GetDestroy()) return;
    AudioManager::Instance().PlayDefaultClickSound();
    SetDestroy(true);
    ApiHelper::Announce(Constant::MSG_NOTIFY_CABINEBUILD_RESETPOS);
    object->Get<DialogActionDoMoveY>()->CloseAnim(this);
}
