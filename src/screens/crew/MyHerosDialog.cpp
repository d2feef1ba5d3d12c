/*
 * Keeps sailors, owned or not, in mCrew and sends them to the post in mPost: deck, a cabin or a
 * ship of the fleet. Started reads the parameters, sets the post and fills mCrew before it picks
 * the framed sailor and draws. After that Sort alone changes the order, while RefreshList rereads
 * the entries from UserModel in place and draws them. Changes made at a seat or on a sailor's page
 * come back through RefreshOnWarAboutMsg, which redraws seats, cabin and list.
 */
#include "MyHerosDialog.h"

#include <algorithm>
#include <tuple>

#include "CabinMsgPanel.h"
#include "HeroUpOnWarItem.h"
#include "StaticData/StaticFleetBuild.h"
#include "StaticData/StaticHero.h"
#include "StaticData/StaticTranslationText.h"
#include "UpMsg.h"
#include "actions/Heroes.h"
#include "engine/animation/Tween.h"
#include "engine/assets/Pages.h"
#include "engine/controls/Text.h"
#include "engine/input/Input.h"
#include "engine/object/Register.h"
#include "model/UserModel.h"
#include "rules/Fleet.h"
#include "rules/Heroes.h"
#include "screens/fleet/FleetBuildOnWarItem.h"
#include "screens/fleet/FleetShipHead.h"
#include "screens/fleet/FleetShipListComponent.h"
#include "ui/DialogManager.h"
#include "ui/DialogWindow.h"
#include "ui/Tabs.h"

COMPONENT(MyHerosDialog)

using namespace StaticDataInterface;

namespace {

// How things are now with a kind of sailor.
CrewEntry EntryOf(const Static_Hero_t& kind) {
    // The match goes by HeroTypeID, not by row ID, so a sailor who now has another row of the same
    // type is still found. The entry then carries the owned row, uid and level; without a match it
    // holds just the given row.
    for (auto& [uid, hero] : UserModel::Instance().mMyHeroInfos) {
        auto* row = Hero->GetData(hero.heroID);
        if (row && row->HeroTypeID == kind.HeroTypeID) return {row, uid, hero.level};
    }
    return {&kind};
}

// The greater, the further up.
std::pair<float, float> Rank(const CrewEntry& entry, MyHerosDialog::AttrSortType type) {
    using enum MyHerosDialog::AttrSortType;
    float power = GameFunction::GetHeroPower(entry.row->ID, entry.level);
    float worse = float(entry.row->Quality);  // a high number is a low quality
    // Quality 1 gives -1 and quality 3 gives -3, so with the greater one first, quality 1 stands
    // higher. The second number decides between equals.
    switch (type) {
        case QualityPower:
            return {-worse, power};
        case LvPower:
            return {float(entry.level), power};
        case StarPower:
            return {float(entry.row->Star), power};
        default:
            return {power, -worse};
    }
}

}  // namespace

void MyHerosDialog::Started() {
    mEntryType = GetParameter("Type").Get<EntryType>(EntryType::Normal);
    if (mEntryType == EntryType::Cabin)
        mPost.place = mShipBuildType = GetParameter("shipBuildType").Get<ShipBuildType>(ShipBuildType::Deck);
    // Needs mEntryType. mCrew is still empty, so the RefreshFast inside frames nobody;
    // RefreshOnWarAboutMsg below runs it again with post and crew in place.
    InitFleetMsg();
    for (auto* kind : Hero->GetAllDatas()) mCrew.push_back(EntryOf(*kind));
    // None is 0 in AttrSortType, so tab 0 becomes ScorePower.
    widgetControllerAttr->Init(On(this, [this](int tab) { Sort(AttrSortType(tab + 1)); }));
    SetDefaultHero();
    // Draws just the first cards, as mIsWhole is still false; the callback below draws the full
    // list.
    RefreshOnWarAboutMsg();
    After(0, [this] {
        mIsWhole = true;
        RefreshList();
        PlayAnim();
    });
}

// The one for whom the list was opened, or the first.
void MyHerosDialog::SetDefaultHero() {
    auto wanted = mCrew.begin();
    if (mEntryType == EntryType::Task) {
        auto kind = GetParameter("heroID").Get<std::string>("");
        wanted = std::ranges::find_if(mCrew, [&](auto& entry) { return entry.row->HeroTypeID == kind; });
    } else if (mEntryType == EntryType::Cabin) {
        wanted = std::ranges::find(mCrew, GetParameter("heroUid").Get<int64_t>(-1), &CrewEntry::uid);
    }
    // Without a match the first entry gets the frame, for a cabin also when the match is not
    // owned. For a task, a sailor who is not owned keeps it.
    if (wanted == mCrew.end() || (mEntryType == EntryType::Cabin && !wanted->IsOwned())) wanted = mCrew.begin();
    wanted->isChosen = true;
    if (mEntryType != EntryType::Task) return;
    // When that sailor is not aboard, somebody else shows how it is done.
    auto owned = std::ranges::count_if(mCrew, &CrewEntry::IsOwned);
    // Counts on the owned standing in front, as Sort puts them. With 5 owned, a wanted sailor at
    // index 2 opens their own page, and one at index 7 opens that of index 7 % 5 = 2.
    if (owned > 0) ShowHeroMsgPanel(mCrew[(wanted - mCrew.begin()) % owned].uid);
}

void MyHerosDialog::Close() {
    // From a sailor's page the back key leads one step back, as the page's arrow does.
    if (mHeroMsgPanel->object->IsActive()) return mHeroMsgPanel->ButtonClick("CloseBtn");
    // Whoever came aboard has been seen now.
    for (auto& entry : mCrew)
        if (entry.IsOwned()) ApiHelper::ChangeHeroIsNotNew(entry.uid);
    GetParameter("onWarCallBack").Get<Action<>>({})();
    BaseDialog::Close();
}

void MyHerosDialog::Sort(AttrSortType type) {
    if (type == mCurAttrSortType) return;
    mCurAttrSortType = type;
    // Greater goes first and true beats false: the owned, then for a cabin those without a post,
    // then the rank. Equals keep their earlier order. Levels are those of the last RefreshList,
    // which moves nobody, so training does not shift a sailor until another tab is chosen.
    std::ranges::stable_sort(mCrew, std::greater(), [&](auto& entry) {
        bool isFree = mEntryType == EntryType::Cabin && entry.IsOwned() && !GameFunction::HeroIsOnShipBuild(entry.uid);
        return std::tuple(entry.IsOwned(), isFree, Rank(entry, type));
    });
    RefreshList();
    PlayAnim();
}

void MyHerosDialog::RefreshList() {
    constexpr size_t leastPlaces = 16;   // a small crew leaves empty frames
    constexpr size_t placesAtFirst = 8;  // the others follow in the next frame: all at once would hold it up
    int owned = 0;
    auto& player = UserModel::Instance();
    for (auto& entry : mCrew) {
        // EntryOf builds a new entry and would lose the frame, so the mark is carried over.
        bool isChosen = entry.isChosen;
        entry = EntryOf(*entry.row);
        entry.isChosen = isChosen;
        if (mPost.fleetSlot && entry.IsOwned())
            entry.bonus = fmt::format("+{:.1f}%", 100 * GameFunction::GetFleetShipScorePctByHero(
                                                            mPost.fleetSlot, player.mMyHeroInfos.at(entry.uid)));
        owned += entry.IsOwned();
    }
    mAllCountTxt->SetText(fmt::format("{}/{}", owned, mCrew.size()));
    // The copy is cut or padded, so mCrew and the count above stay complete: 5 sailors give 16
    // cards, 11 of them empty, and 20 stay 20. Before mIsWhole is set it is 8 cards in either
    // case.
    auto shown = mCrew;
    shown.resize(mIsWhole ? std::max(shown.size(), leastPlaces) : placesAtFirst);
    mHeroList.Show(std::move(shown));
}

void MyHerosDialog::RefreshOnWarAboutMsg() {
    int seats = CrewDuty::MostSeats(mShipBuildType);
    for (int i = 0; i < int(mHeroUpOnWarItems.size()); ++i) {
        mHeroUpOnWarItems[i]->SetActive(i < seats);
        if (i < seats) mHeroUpOnWarItems[i]->Init(i, mShipBuildType, On(this, [this] { RefreshOnWarAboutMsg(); }));
    }
    mCabinMsgPanel->Refresh(mShipBuildType);
    // Must come before RefreshList, because it can move the frame that RefreshList draws.
    RefreshFast();
    RefreshList();
}

// The uid must be that of an owned sailor, since UpMsg looks it up in the crew gathered here. This
// crew has the order of the list, so the arrows follow it.
void MyHerosDialog::ShowHeroMsgPanel(int64_t uid) {
    std::vector<int64_t> crew;
    for (auto& entry : mCrew)
        if (entry.IsOwned()) crew.push_back(entry.uid);
    mHeroMsgPanel->SetActive(true);
    mHeroMsgPanel->Init(mPost, std::move(crew), uid, On(this, [this] { RefreshOnWarAboutMsg(); }),
                        On(this, [this](int64_t last) { ShowAllHeroPanel(last); }));
    TurnToPage();
}

// The list gives way once all that the sailor's page shows is there.
Task<> MyHerosDialog::TurnToPage() {
    auto* page = mHeroMsgPanel->object->AsPanel();
    page->rehearses = true;
    ExpectPictures();
    auto isReady = [] {
        Input::Instance().Pause();
        return PicturesAreReady();
    };
    co_await Until(isReady);
    page->rehearses = false;
    mContentViewBgObj->SetActive(!page->object->IsActive());  // the back key may have been faster
}

// The sailor last shown gets the frame, but RefreshFast may pass it on to the first idle one when
// the ship's seat is free.
void MyHerosDialog::ShowAllHeroPanel(int64_t uid) {
    mHeroMsgPanel->SetActive(false);
    mContentViewBgObj->SetActive(true);
    for (auto& entry : mCrew) entry.isChosen = entry.uid == uid;
    RefreshOnWarAboutMsg();
}

// The sailors pop up, row after row.
void MyHerosDialog::PlayAnim() {
    int shown = 0;
    for (auto* cell : object->GetAllBelow<HeroUIItem>()) {
        // A pop still running from an earlier call would go on changing the scale set below.
        Tween::KillAll(cell);
        cell->object->SetScale(0);
        // Whole-number division makes rows of four: cells 0 to 3 start at once, 4 to 7 after 0.15
        // s, cell 9 after 0.3 s.
        Tween::Scale(cell, 1, 0.15f).SetEase(Ease::OutBack).SetDelay(0.15f * float(shown++ / 4));
    }
}

// --- For a ship of the fleet

void MyHerosDialog::InitFleetMsg() {
    bool isForShip = mEntryType == EntryType::Fleet_Hero || mEntryType == EntryType::Fleet_Ship;
    mCrewMsgObj->SetActive(!isForShip);
    mFleetMsgObj->SetActive(isForShip);
    ShowShips(mEntryType == EntryType::Fleet_Ship);
    if (!isForShip) return;
    auto ship = GetParameter("FleetSlotInfo").Get<std::shared_ptr<FleetSlotInfo>>();
    mPost = {ShipBuildType::Fleet, ship->slotId};
    mFleetButtonsObj->SetActive(FleetBuild->FleetBuildIsCanOnWar(ship->slotId));  // some sail without a sailor
    mFleetMsgObj->Show(ship);
    // The seat is looked up at the tap, not now, so it fits whoever holds it by then.
    mFleetMsgObj->mSeat->OnTap(On(this, [this, ship] {
        UserModel::Instance().mMyHeroInfos.contains(ship->heroUId) ? ShowHeroMsgPanel(ship->heroUId) : Suggest();
    }));
}

void MyHerosDialog::ShowShips(bool isShown) {
    mWindow->SetTitle(Translated(isShown ? "小船" : "船员"));
    mHeroPageObj->SetActive(!isShown);
    mFleetShipListComponent->SetActive(isShown);
    if (isShown) mFleetShipListComponent->Refresh();
    mChangeShipObj->SetActive(!isShown && !UserModel::Instance().mFleetShipInfos.empty());
    mChangeHeroObj->SetActive(isShown);
    // Comes last because it asks whether the list page is active.
    RefreshFast();
}

void MyHerosDialog::RefreshFast() {
    auto* ship = GameFunction::GetFleetSlot(mPost.fleetSlot);
    // A seat is free when its heroUId is not among the player's sailors. Without a ship the button
    // is hidden and the frame stays where it is.
    bool isFree = ship && !UserModel::Instance().mMyHeroInfos.contains(ship->heroUId);
    mFleetFastHero->SetActive(isFree && mHeroPageObj->IsActive());
    if (!isFree) return;
    auto idle = GameFunction::GetHeroNotOnShipBuild();  // the first one goes, so the frame is theirs
    for (auto& entry : mCrew) entry.isChosen = !idle.empty() && entry.uid == idle.front();
}

// Any name but "Fast" and "ChangeShip" leads back to the sailors.
void MyHerosDialog::ButtonClick(const std::string& name) {
    if (name == "Fast") return Fast();
    ShowShips(name == "ChangeShip");
}

// An idle sailor goes at once, a busy one after the player agrees. Suggest is reached just when
// FindLeastBusy found nobody, so it ends in its tip.
void MyHerosDialog::Fast() {
    auto refresh = On(this, [this] { RefreshOnWarAboutMsg(); });
    auto idle = GameFunction::GetHeroNotOnShipBuild();
    if (!idle.empty()) return CrewDuty::PutOn(mPost, idle.front(), refresh);
    auto* sailor = FindLeastBusy();
    if (!sailor) return Suggest();
    // Keeps the uid and not the pointer, as Sort can put somebody else in that place of mCrew
    // while the question is open.
    DialogManager::Instance().AddPopDialog(
        Translated("没有空闲的船员。要让{name}离开原来的岗位，到这艘船上来吗？",
                   {{"name", Translated(sailor->row->Name)}}),
        On(this, [this, uid = sailor->uid, refresh] { CrewDuty::Change(mPost, uid, refresh); }), Always([] {}));
}

// Whoever has nothing to do. When all are busy, the one who does the least in a room, rather than on deck, and on
// another ship last. Null when all are here.
const CrewEntry* MyHerosDialog::FindLeastBusy() const {
    auto loss = [this](const CrewEntry& entry) {
        using enum ShipBuildType;
        auto place = GameFunction::HeroOnShipBuildType(entry.uid);
        bool isThere = place == mPost.place && place != Fleet;
        // The lowest rank wins: 0 idle, 1 in a room, 2 on deck, 3 on a ship, 4 out of the
        // question. For a post on deck, those on deck get 4 and those in rooms 1. Within a rank
        // the lower second number wins, then the earlier place in the list.
        int rank = !entry.IsOwned() || isThere ? 4 : place == Fleet ? 3 : place == Deck ? 2 : place == None ? 0 : 1;
        return std::pair(rank, GameFunction::HeroAttrIsAboutShipBuild(entry.uid, place));
    };
    auto best = std::ranges::min_element(mCrew, {}, loss);
    return loss(*best).first == 4 ? nullptr : &*best;
}

void MyHerosDialog::Suggest() {
    auto* sailor = FindLeastBusy();
    if (!sailor) return ApiHelper::Tip("所有船员都在这儿了");
    // The idle rank first, so a post here means that nobody is idle. The page opens all the same.
    if (GameFunction::HeroIsOnShipBuild(sailor->uid)) ApiHelper::Tip("没有空闲的船员");
    ShowHeroMsgPanel(sailor->uid);
}
