// The foundries. For technology points the player enters one, is offered three guns, and takes one of them.

#include "GunChooseItem.h"
#include "GunLook.h"
#include "StaticData/StaticChapter.h"
#include "StaticData/StaticGunCardPool.h"
#include "StaticData/StaticTranslationText.h"
#include "actions/Goods.h"
#include "actions/Guns.h"
#include "core/Dialogs.h"
#include "core/GameSettings.h"
#include "core/Goods.h"
#include "core/MessageManager.h"
#include "core/Routes.h"
#include "engine/animation/Rig.h"
#include "engine/controls/Button.h"
#include "engine/controls/Image.h"
#include "engine/controls/Text.h"
#include "engine/input/Input.h"
#include "engine/object/Object.h"
#include "engine/object/Prefab.h"
#include "engine/object/Register.h"
#include "model/UserModel.h"
#include "platform/DataConstant.h"
#include "rules/Ads.h"
#include "rules/Guns.h"
#include "rules/Numbers.h"
#include "ui/BaseDialog.h"
#include "ui/DialogManager.h"
#include "ui/UnityHelper.h"

// A foundry, with the gun that only it makes.
class GunBookItem : public Component {
  public:
    void Init(const Static_GunCardPool_t& room, int lastOpenRoom);
    void SetLightObj(bool isLit);
    void GunClick();

    FIELDS(mLook, mNameTxt, mMinQualityImg, mMaxQualityImg, mLightObj, mLockObj, mUnLockSkeletonG)
    HANDLERS(GunClick)

  private:
    Ref<GunLook> mLook;
    Ref<Text> mNameTxt;
    Ref<Image> mMinQualityImg, mMaxQualityImg;
    Ref<Object> mLightObj, mLockObj;
    Ref<Rig> mUnLockSkeletonG;
    std::string mGunID;
};
COMPONENT(GunBookItem)

class BuyGunDialog : public BaseDialog {
  public:
    void Started() override;
    void Close() override;
    void ButtonClick(const std::string& name);
    void GMButtonClick(const std::string& name);
    void StartGuideEvent(const std::string& parameter);

    FIELDS(mGunTeleGTxt, mLeftBtnOBj, mRightBtnOBj, mCanBuyStateObj, mCostPropTxt, mEntryRoomBtn, mLockStateObj,
           mLockTxt, mGunCardItemPrefab, mContentTran, mMachine, mShaoDiSkeltonG, mBuyIngChooseStateOBj,
           mGunChooseItems, mBuyingObjsCanvasG, mRetryRefreshPropTxt, mRetryRefreshBtn)
    HANDLERS(ButtonClick, GMButtonClick, StartGuideEvent)

  private:
    enum class BuyState { None, Buying };

    // Null for an id without a row, which is why ShowRoom and RefreshProps test it.
    const Static_GunCardPool_t* Room() const {
        return StaticDataInterface::GunCardPool->GetGunCardData(mCurGunCardDataID);
    }
    void ChangeRoom(int roomID);
    void ShowRoom();
    void RefreshProps();
    Action<bool> CardDraw();
    bool ShowOffer();
    void ShowCards(const ApiHelper::GunCards& cards);
    void BuyCallBack();

    Ref<Text> mGunTeleGTxt;
    Ref<Object> mLeftBtnOBj, mRightBtnOBj;
    Ref<Object> mCanBuyStateObj;  // the foundries, and the way into one
    Ref<Text> mCostPropTxt;
    Ref<Button> mEntryRoomBtn;
    Ref<Object> mLockStateObj;
    Ref<Text> mLockTxt;
    std::shared_ptr<const Prefab> mGunCardItemPrefab;
    Ref<Object> mContentTran;
    Ref<Rig> mMachine, mShaoDiSkeltonG;

    Ref<Object> mBuyIngChooseStateOBj;  // the offer
    std::vector<Ref<GunChooseItem>> mGunChooseItems;
    Ref<Object> mBuyingObjsCanvasG;  // what can be done about it
    Ref<Text> mRetryRefreshPropTxt;
    Ref<Button> mRetryRefreshBtn;

    std::vector<Ref<GunBookItem>> mGunBookItems;  // in the order of the foundries, whose ids count from 1
    // ChangeRoom lets in ids from 1 to the number of cards, and the card of an id lies one lower:
    // foundry 3 is mGunBookItems[2].
    int mCurGunCardDataID = 1, mUnLockMaxGunCardDataID = 1;
    // Buying while an offer is on the screen. It makes Close ask first, and lets ShowCards tell a
    // new offer from a refreshed one.
    BuyState mBuyState = BuyState::None;
    // True until the first offer since the dialog opened, which gets an extra animation and a
    // longer wait.
    bool mIsFirstEntry = true;
    int mGuideIndex = 0;  // 1: the next offer is that of the lesson
};
COMPONENT(BuyGunDialog)

using namespace StaticDataInterface;

// --- A foundry's card

void GunBookItem::Init(const Static_GunCardPool_t& room, int lastOpenRoom) {
    mGunID = room.ExclusiveGunId;
    mLook->Show(mGunID);
    mNameTxt->SetText(Translated(room.Name));
    auto show = [](int quality, const Ref<Image>& image) {
        UnityHelper::UpdateSprite(fmt::format("Common/ImageRes/QualityImages/txt_pin_{}.png", quality), image);
    };
    show(room.MinQuality, mMinQualityImg);
    show(room.MaxQuality, mMaxQualityImg);
    // Foundries up to lastOpenRoom are open: with 3, the cards 1 to 3 show no lock, and 4 and
    // later do. The newest open one is lit at first.
    mLockObj->SetActive(room.ID > lastOpenRoom);
    SetLightObj(room.ID == lastOpenRoom);
    // The lock of the newest one falls off before the player's eyes, once.
    if (room.ID != lastOpenRoom || std::ranges::count(UserModel::Instance().mGunTechnologyUnlockQualitys, room.ID))
        return;
    // The general rule above has just hidden this lock, but the animation needs it in sight. It
    // goes again when "jiesuo" has played to its end.
    mLockObj->SetActive(true);
    // Noted before the animation starts, not in its callback, so the note doesn't depend on the
    // player watching to the end.
    ApiHelper::AddPlayUnlockAnimGun(room.ID);
    mUnLockSkeletonG->Play(0, "jiesuo", false, On(this, [this] {
                               mLockObj->SetActive(false);
                               mUnLockSkeletonG->Play("daiji");
                           }));
}

void GunBookItem::SetLightObj(bool isLit) {
    mLightObj->SetActive(isLit);
    object->SetScale(isLit ? 1 : 0.9f);
}

void GunBookItem::GunClick() { DialogManager::Instance().CreateDialog(Constant::GunInfoDialog, {{"gunID", mGunID}}); }

// --- The way in

void BuyGunDialog::Started() {
    MessageManager::Hear(this, {Constant::MSG_UPDATE_PROPS}, [this] { RefreshProps(); });
    auto& rooms = GunCardPool->GetAllGunCardData();
    // A chapter without a row opens them all.
    mUnLockMaxGunCardDataID =
        std::min(Chapter->GetGunTechnologyQuality(UserModel::Instance().mUnlockChapterID), int(rooms.size()));
    for (auto* room : rooms) {
        mGunBookItems.push_back(Instantiate(mGunCardItemPrefab, mContentTran.get())->Get<GunBookItem>());
        mGunBookItems.back()->Init(*room, mUnLockMaxGunCardDataID);
    }
    mBuyIngChooseStateOBj->SetActive(false);
    mCurGunCardDataID = mUnLockMaxGunCardDataID;
    // Shows the newest open foundry first. ShowOffer comes after it because an offer hides the way
    // in, which ShowRoom switches on.
    ShowRoom();
    // Without a parameter the room is 0, which ChangeRoom turns away, so the newest open foundry
    // stays. An unfinished offer goes before a room that a task names.
    if (!ShowOffer()) ChangeRoom(GetParameter("room").Get<int>(0));  // a task may name one
}

void BuyGunDialog::ChangeRoom(int roomID) {
    // The arrows and the parameter pass their ids unchecked, so this is where a step past either
    // end is stopped.
    if (roomID < 1 || roomID > int(mGunBookItems.size())) return;
    // The old card has to go dark while its id is still known; ShowRoom lights the new one but
    // darkens none.
    mGunBookItems[mCurGunCardDataID - 1]->SetLightObj(false);
    mCurGunCardDataID = roomID;
    ShowRoom();
}

void BuyGunDialog::ShowRoom() {
    auto* room = Room();
    if (!room) return;
    // A locked foundry can be looked at as well. It shows what unlocks it in place of the button
    // that leads in.
    bool isOpen = mCurGunCardDataID <= mUnLockMaxGunCardDataID;
    mCanBuyStateObj->SetActive(true);
    mLeftBtnOBj->SetActive(mCurGunCardDataID > 1);
    mRightBtnOBj->SetActive(mCurGunCardDataID < int(mGunBookItems.size()));
    mGunBookItems[mCurGunCardDataID - 1]->SetLightObj(true);
    // Quick taps on the arrows would otherwise leave two slides pulling at the same content.
    Tween::KillAll(mContentTran);
    // Moving the content by the negative of the card's own x brings that card to the middle point
    // of the content's parent: a card at 600 needs the content at -600.
    Tween::MoveX(mContentTran, -mGunBookItems[mCurGunCardDataID - 1]->object->Position().x, 0.2f);
    mEntryRoomBtn->SetActive(isOpen);
    mLockStateObj->SetActive(!isOpen);
    // The text names the chapter to pass, which is the one before the chapter that opens the
    // foundry: if chapter 5 opens it, the player reads 4.
    auto* chapter = Chapter->GetGunTechnologyUnlcokByQuality(mCurGunCardDataID);
    auto* before = chapter ? Chapter->GetChapter(chapter->Id - 1) : nullptr;
    if (!isOpen && before) {
        mLockTxt->SetText(Translated("通过第{chapter}章 <color=#A0561E>{name}</color> 解锁",
                                     {{"chapter", before->Id}, {"name", Translated(before->Name)}}));
    }
    RefreshProps();
}

void BuyGunDialog::RefreshProps() {
    mGunTeleGTxt->SetText(GameFunction::GetScienceNumber(UserModel::Instance().PropCount(Constant::TechnologyPoint)));
    auto* room = Room();
    if (!room) return;
    // The price is asked about as a loss, so 50 points go in as -50. Gold also needs at least one
    // gun that this foundry can still forge.
    bool isEnough = ApiHelper::PropsIsEnough(Constant::TechnologyPoint, -room->CostTechnologyCount, false) &&
                    !GameFunction::GetGunsToForge(room->ID).empty();
    for (auto& price : {mCostPropTxt, mRetryRefreshPropTxt})
        price->SetText(GameFunction::GetScienceNumber(room->CostTechnologyCount));
    // Only the look changes here. ButtonClick starts a draw whatever the colour.
    mEntryRoomBtn->SetStyle(isEnough ? "gold" : "grey");
    mRetryRefreshBtn->SetStyle(isEnough ? "gold" : "grey");
}

// --- The offer

// What it costs, and who hasn't enough of it, is the action's business.
Action<bool> BuyGunDialog::CardDraw() {
    Action<int, ApiHelper::GunCards> drawn = On(this, [this](int error, const ApiHelper::GunCards& cards) {
        if (error) return;
        // Cleared only after a draw that worked; after an error the next try is still the
        // lesson's.
        mGuideIndex = 0;
        ShowCards(cards);
    });
    // The foundry and the lesson are copied when the action is made, not when it runs. An
    // advertisement started at foundry 3 therefore still draws from 3, even if the dialog has
    // moved on meanwhile.
    return Always([room = mCurGunCardDataID, guide = mGuideIndex, drawn](bool isAdRefresh) {
        ApiHelper::StartDrawGunCard(room, guide, isAdRefresh, drawn);
    });
}

// Guns from which the player hasn't chosen yet: they left the game before, or an advertisement brought them late.
bool BuyGunDialog::ShowOffer() {
    auto& rooms = UserModel::Instance().mGunRoomInfos;
    auto open = std::ranges::find_if(rooms, [](auto& room) { return !room.second.offer.empty(); });
    if (open == rooms.end()) return false;
    // ChangeRoom has to come first: it ends in ShowRoom, which switches the foundries on, and
    // ShowCards then hides them. It also makes a later refresh draw from the foundry of this
    // offer.
    ChangeRoom(open->first);
    ShowCards(open->second.offer);
    return true;
}

void BuyGunDialog::ShowCards(const ApiHelper::GunCards& cards) {
    // An offer that follows another without BuyCallBack between them is a refresh. The buttons
    // then stay in sight instead of fading in anew.
    bool isEntry = std::exchange(mBuyState, BuyState::Buying) == BuyState::None;
    mCanBuyStateObj->SetActive(false);
    mLockStateObj->SetActive(false);
    mBuyIngChooseStateOBj->SetActive(true);
    if (isEntry) mBuyingObjsCanvasG->AsPanel()->alpha = 0;
    mMachine->Play(0, "animation", false, On(this, [this] { mMachine->Play("idle"); }));
    if (mIsFirstEntry) mShaoDiSkeltonG->Play(0, "qingsao", false);

    // The guns wait 1 s for the first offer since opening, 0.3 s when a foundry is entered again,
    // and 0.04 s on a refresh.
    auto fly = Tween::Sequence().Interval(isEntry ? mIsFirstEntry ? 1.f : 0.3f : 0.04f).SetTarget(this);
    for (size_t i = 0; i < mGunChooseItems.size(); ++i) {
        auto& place = mGunChooseItems[i];
        // Places without a card are hidden: two cards for three places leave the third one off.
        place->SetActive(i < cards.size());
        if (i >= cards.size()) continue;
        place->Init(cards[i], On(this, [this] { BuyCallBack(); }));
        // Append puts the first flight after the wait; Join lets the others fly along with it
        // rather than one after another.
        i == 0 ? fly.Append(place->FlyIn()) : fly.Join(place->FlyIn());
    }
    // Runs when the guns have landed. Input rests for 0.2 s, just as long as the buttons take to
    // fade in.
    fly.Call(Always([] { Input::Instance().Pause(0.2); })).Append(Tween::Fade(mBuyingObjsCanvasG, 1, 0.2f));
    // Cleared last, since both the extra animation and the wait above read it.
    mIsFirstEntry = false;
}

// A gun was taken, or the offer left.
void BuyGunDialog::BuyCallBack() {
    // Back to None before ShowOffer, so that an offer found there counts as a new entry in
    // ShowCards.
    mBuyState = BuyState::None;
    mBuyIngChooseStateOBj->SetActive(false);
    ShowRoom();
    // Another foundry may still hold an offer. If so, it comes up at once in place of the
    // foundries.
    ShowOffer();
}

void BuyGunDialog::ButtonClick(const std::string& name) {
    // Entering and refreshing are the same draw at the same price; only the advertisement passes
    // true.
    if (name == "EntryRoom" || name == "RetryRefresh")
        CardDraw()(false);
    else if (name == "AdExchangeBtn")
        GameFunction::StartPlayFunctionDayAds(FunctionDayAdsType::ChangeGun, DataConstant::AdPosition_Refresh_OnBuyGun,
                                              Always([draw = CardDraw()] { draw(true); }));
    else if (name == "LeftBtn")
        ChangeRoom(mCurGunCardDataID - 1);
    else if (name == "RightBtn")
        ChangeRoom(mCurGunCardDataID + 1);
    else if (name == "Sample")
        DialogManager::Instance().CreateDialog(Constant::GunSampleDialog);
}

void BuyGunDialog::Close() {
    if (GetDestroy()) return;
    // While an offer is open, closing means leaving the offer. After a yes the player is back
    // among the foundries, and the dialog stays until the next Close.
    if (mBuyState == BuyState::Buying) {
        Action<> leave = On(this, [this] {
            // The offer has to end before BuyCallBack, whose search for open offers would
            // otherwise bring it up again.
            ApiHelper::EndGunOffer();
            BuyCallBack();
        });
        return DialogManager::Instance().AddPopDialog(Translated("当前正在购买选择中,是否确定退出？"), leave,
                                                      Always([] {}));
    }
    ApiHelper::Announce(Constant::MSG_NOTIFY_CHANGE_SHIP_TURRET);
    BaseDialog::Close();
}

void BuyGunDialog::StartGuideEvent(const std::string& parameter) {
    // Takes effect with the next CardDraw, which copies the index into its action.
    if (parameter == "firstDrawGun") mGuideIndex = 1;
}

void BuyGunDialog::GMButtonClick(const std::string&) {
    if (!GameSettings::Instance().GM_TOOL_ENBALE) return;
    ApiHelper::UpdateProps(Constant::TechnologyPoint, 999999, PropChannelType::None, ShowRewardEffectType::Fly);
    ApiHelper::Tip("GM:获得999999科技点");
}
