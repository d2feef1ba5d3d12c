// The ship cut open: all her cabins, who works there and what is made there. A tap on a room brings it closer and opens
// its window.

#include "CabinBuildLineItem.h"
#include "CabinProductionItem.h"
#include "StaticData/StaticShipData.h"
#include "StaticData/StaticTranslationText.h"
#include "actions/Cabins.h"
#include "actions/Collectibles.h"
#include "core/AudioManager.h"
#include "core/Constant.h"
#include "core/MessageManager.h"
#include "engine/animation/Tween.h"
#include "engine/controls/Panel.h"
#include "engine/object/Register.h"
#include "model/UserModel.h"
#include "rules/Cabins.h"
#include "ui/BaseDialog.h"
#include "ui/DialogManager.h"

class CabinBuildOneDialog : public BaseDialog, public IMessageHandler {
  public:
    void Started() override;
    void Update() override;
    void MessageCallbackHandler(const std::string& route, const Value& msg) override;
    void OneGet();
    void OneKeyPlant();
    void OneKeyOnWar();
    void Collections();
    void FindMaterial();

    FIELDS(mLinePrefab, mLinesTran, mOneKeyGetRewardObj, mOneKeyPlantObj, mDownTran, mRootTran, mTargetTran)
    HANDLERS(OneGet, OneKeyPlant, OneKeyOnWar, Collections, FindMaterial)

  private:
    void RefreshOneKeyBtns();
    void OpenAnim();
    Task<> PlayAnim();
    void MoveTargetAnim(const CabinBuildCommonMsg& room, float seconds);
    void MoveRoot(Vec2 to, float scale, float seconds);

    std::shared_ptr<const Prefab> mLinePrefab;
    Ref<Object> mLinesTran;
    Ref<Object> mOneKeyGetRewardObj, mOneKeyPlantObj;  // one of them shows
    Ref<Object> mDownTran;
    Ref<Object> mRootTran, mTargetTran;  // all that comes closer, and where the chosen room then is
    std::vector<Ref<CabinBuildLineItem>> mCabinBuildLineItems;
    CabinBuildCommonMsg mFocused;
    Tween mSequeue;
    bool mIsStale = false;
};
COMPONENT(CabinBuildOneDialog)

using namespace StaticDataInterface;

namespace {

constexpr int kRoomsInLine = 4;

bool IsCabin(int type) {
    auto* row = ShipBuild->GetDefaultShipBuildData(ShipBuildType(type));
    return row && row->BuildPageType != int(BuildPageType::Deck);
}

// The rooms of the largest ship, as many lines of them as this one needs for hers.
std::vector<CabinBuildCommonMsg> Rooms() {
    int count = 0;
    for (int type : ShipData->GetUnlockShipBuildIds(UserModel::Instance().mShipStage))
        if (IsCabin(type)) count += ShipBuild->GetCollectionMaxSlotCount(ShipBuildType(type));
    std::vector<CabinBuildCommonMsg> rooms;
    auto& all = ShipData->GetUnlockShipBuildIds(ShipData->GetMaxStage());
    for (auto* row : ShipBuild->GetAllOneShipCabineBuildData()) {
        auto type = ShipBuildType(row->BuildTypeId);
        if (std::ranges::count(all, row->BuildTypeId) == 0) continue;
        for (int slot = 1; slot <= ShipBuild->GetCollectionMaxSlotCount(type); ++slot) rooms.push_back({type, slot});
    }
    rooms.resize((count + kRoomsInLine - 1) / kRoomsInLine * kRoomsInLine);
    return rooms;
}

}  // namespace

void CabinBuildOneDialog::Started() {
    auto rooms = Rooms();
    for (auto first = rooms.begin(); first != rooms.end(); first += kRoomsInLine) {
        mCabinBuildLineItems.push_back(Instantiate(mLinePrefab, mLinesTran.get())->Get<CabinBuildLineItem>());
        mCabinBuildLineItems.back()->Init({first, first + kRoomsInLine});
    }
    for (auto* route : {Constant::MSG_NOTIFY_UP_LV_CABINSHIPBUILD, Constant::MSG_NOTIFY_CHANGE_CABINSHIPBUILD,
                        Constant::MSG_NOTIFY_UPHEROUID_CABINSHIPBUILD, Constant::MSG_NOTIFY_DOWNHEROUID_CABINSHIPBUILD,
                        Constant::MSG_NOTIFY_ONEKEY_RECIEVEREWARD, Constant::MSG_NOTIFY_CABINE_BUILD_REFRESH,
                        Constant::MSG_NOTIFY_REFRESH_ONEKEYBTNS, Constant::MSG_NOTIFY_CABINBUILD_CLICK,
                        Constant::MSG_NOTIFY_CABINBUILD_CHANGE, Constant::MSG_NOTIFY_CABINEBUILD_RESETPOS})
        MessageManager::Instance().AddListener(route, this);
    StartScheduler(On(this,
                      [this] {
                          for (auto& line : mCabinBuildLineItems) line->ShowTime();
                          RefreshOneKeyBtns();
                      }),
                   1, -1);
    RefreshOneKeyBtns();
    OpenAnim();
    PlayAnim();
}

// One tap may change many rooms: what they show follows once, in the next frame.
void CabinBuildOneDialog::Update() {
    if (!std::exchange(mIsStale, false)) return;
    for (auto& line : mCabinBuildLineItems) line->RefreshState();
    RefreshOneKeyBtns();
}

void CabinBuildOneDialog::RefreshOneKeyBtns() {
    bool isReady = GameFunction::CabinBuildIsCanGetReward();
    mOneKeyGetRewardObj->SetActive(isReady);
    mOneKeyPlantObj->SetActive(!isReady);
}

void CabinBuildOneDialog::MessageCallbackHandler(const std::string& route, const Value& msg) {
    constexpr float approach = 0.4f, step = 0.2f, retreat = 0.2f;
    if (route == Constant::MSG_NOTIFY_CABINBUILD_CLICK)
        MoveTargetAnim(msg.Get<CabinBuildCommonMsg>(), approach);
    else if (route == Constant::MSG_NOTIFY_CABINBUILD_CHANGE) {
        auto room = msg.Get<CabinBuildCommonMsg>();
        MoveTargetAnim(room, step * float(std::abs(room.slotIndex - mFocused.slotIndex)));
    } else if (route == Constant::MSG_NOTIFY_CABINEBUILD_RESETPOS)
        MoveRoot({}, 1, retreat);
    else
        mIsStale = true;
}

// --- Motion

void CabinBuildOneDialog::OpenAnim() {
    constexpr float rise = 0.3f, growth = 0.5f;
    mRootTran->SetScale(0.8f);
    MoveRoot({}, 1, growth);
    Vec3 place = mDownTran->Position();
    mDownTran->SetPosition({place.x, place.y - mDownTran->AsPanel()->Size().y});
    Tween::MoveY(mDownTran, place.y, rise);
}

// The lamps go on, deck after deck.
Task<> CabinBuildOneDialog::PlayAnim() {
    co_await WaitAsync(0.3f);
    for (auto& line : mCabinBuildLineItems) {
        line->PlayLightAnim();
        co_await WaitAsync(0.1f);
    }
}

void CabinBuildOneDialog::MoveTargetAnim(const CabinBuildCommonMsg& room, float seconds) {
    constexpr float scale = 2;
    for (auto& line : mCabinBuildLineItems)
        if (auto* item = line->Find(room)) {
            mFocused = room;
            Vec2 onShip = Vec2(item->object->WorldPosition() - mRootTran->WorldPosition()) * (1 / mRootTran->Scale().x);
            return MoveRoot(Vec2(mTargetTran->Position()) - onShip * scale, scale, seconds);
        }
}

void CabinBuildOneDialog::MoveRoot(Vec2 to, float scale, float seconds) {
    mSequeue.Kill();
    mSequeue = Tween::Sequence()
                   .Append(Tween::Move(mRootTran, {to.x, to.y}, seconds))
                   .Join(Tween::Scale(mRootTran, scale, seconds))
                   .SetTarget(this);
}

// --- Buttons

void CabinBuildOneDialog::OneGet() {
    CabinProductionItem::CollectAll();
    ApiHelper::Tip(StaticTranslationText::GetText("全部收取完成"));
}

void CabinBuildOneDialog::OneKeyPlant() {
    AudioManager::Instance().PlayDefaultClickSound();
    ApiHelper::OneKeyCanbinPlant(Always([](int error, const std::vector<GoodsInfo>&) {
        if (!error) ApiHelper::Tip("一键开始生产");
    }));
}

void CabinBuildOneDialog::OneKeyOnWar() {
    AudioManager::Instance().PlayDefaultClickSound();
    ApiHelper::ShipBuildOneKeyOnWarHero(Always([](int error) {
        if (!error) ApiHelper::Tip("一键排班完成");
    }));
}

void CabinBuildOneDialog::Collections() {
    AudioManager::Instance().PlayDefaultClickSound();
    DialogManager::Instance().CreateDialog(Constant::CollectionDialog);
}

void CabinBuildOneDialog::FindMaterial() {
    AudioManager::Instance().PlayDefaultClickSound();
    DialogManager::Instance().CreateDialog(Constant::ResearchMaterialDialog);
}
