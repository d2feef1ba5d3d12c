/*
 * Turns the cabins unlocked at the player's ship stage into lists of rooms, one list to a deck,
 * and builds a line object from each. Started chooses between the two layouts, then listens for
 * cabin messages, starts a one-second timer and lights the lamps. A message only sets a flag,
 * which Update takes up to refresh lines and buttons, so several messages within a frame cost one
 * refresh.
 */
#include "CabinBuildDialog.h"

#include "CabinProductionItem.h"
#include "StaticData/StaticShipBuild.h"
#include "StaticData/StaticShipData.h"
#include "actions/Answers.h"
#include "core/Dialogs.h"
#include "core/MessageManager.h"
#include "core/Routes.h"
#include "engine/object/Register.h"
#include "model/UserModel.h"
#include "ui/DialogManager.h"

COMPONENT(CabinBuildDialog)

using namespace StaticDataInterface;

namespace {

using Deck = std::vector<CabinBuildCommonMsg>;
// Common decks are cut to exactly this many rooms; special decks take it as their least width.
constexpr int kRoomsInLine = 4;

// The cabins of the player's ship, in her own order.
std::vector<ShipBuildType> Cabins() {
    std::vector<ShipBuildType> cabins;
    for (int type : ShipData->GetUnlockShipBuildIds(UserModel::Instance().mShipStage)) {
        auto* row = ShipBuild->GetDefaultShipBuildData(ShipBuildType(type));
        // Deck pages are not drawn as rooms, and a type without a data row is passed over as well.
        if (row && row->BuildPageType != int(BuildPageType::Deck)) cabins.push_back(ShipBuildType(type));
    }
    return cabins;
}

void AddRooms(Deck& deck, ShipBuildType type) {
    for (int slot = 1; slot <= ShipBuild->GetCollectionMaxSlotCount(type); ++slot) deck.push_back({type, slot});
}

// The rooms of the largest ship, as many lines of them as this one needs for hers.
std::vector<Deck> CommonDecks() {
    Deck own, rooms;
    for (auto type : Cabins()) AddRooms(own, type);
    auto& all = ShipData->GetUnlockShipBuildIds(ShipData->GetMaxStage());
    for (auto* row : ShipBuild->GetAllOneShipCabineBuildData())
        if (std::ranges::count(all, row->BuildTypeId) > 0) AddRooms(rooms, ShipBuildType(row->BuildTypeId));
    // Rounded up: 10 rooms of her own give (10 + 3) / 4 = 3 decks, and the largest ship's list is
    // then cut, or filled with default rooms, to 12. Rooms of cabins this ship has not unlocked
    // keep their place and show as locked.
    std::vector<Deck> decks((own.size() + kRoomsInLine - 1) / kRoomsInLine);
    rooms.resize(decks.size() * kRoomsInLine);
    for (size_t i = 0; i < rooms.size(); ++i) decks[i / kRoomsInLine].push_back(rooms[i]);
    return decks;
}

// No cabin is spread over two decks; small ones share one.
std::vector<Deck> SpecialDecks() {
    std::vector<Deck> decks;
    for (auto type : Cabins()) {
        // With 2 rooms on the deck a cabin of 2 still fits, while one of 3 makes 5 and opens a new
        // deck. A cabin of more than four gets a deck to itself.
        if (decks.empty() || decks.back().size() + ShipBuild->GetCollectionMaxSlotCount(type) > kRoomsInLine)
            decks.emplace_back();
        AddRooms(decks.back(), type);
    }
    // Short decks are filled up with default rooms; the maximum keeps a wider deck from losing
    // any.
    for (auto& deck : decks) deck.resize(std::max<size_t>(deck.size(), kRoomsInLine));
    return decks;
}

}  // namespace

bool CabinBuildDialog::IsSpecial() {
    auto* ship = ShipData->GetShipData(UserModel::Instance().mShipStage);
    return ship && ship->CabinBGIndex == 1;
}

void CabinBuildDialog::Started() {
    for (auto& deck : IsSpecial() ? SpecialDecks() : CommonDecks()) {
        auto* line = Instantiate(IsSpecial() ? mSpecialLinePrefab : mLinePrefab, mLinesTran.get());
        mCabinBuildLineItems.push_back(line->Get<CabinBuildLineItem>());
        mCabinBuildLineItems.back()->Init(deck);
    }
    MessageManager::Hear(this,
                         {Constant::MSG_NOTIFY_UP_LV_CABINSHIPBUILD, Constant::MSG_NOTIFY_CHANGE_CABINSHIPBUILD,
                          Constant::MSG_NOTIFY_UPHEROUID_CABINSHIPBUILD,
                          Constant::MSG_NOTIFY_DOWNHEROUID_CABINSHIPBUILD, Constant::MSG_NOTIFY_ONEKEY_RECIEVEREWARD,
                          Constant::MSG_NOTIFY_CABINE_BUILD_REFRESH, Constant::MSG_NOTIFY_REFRESH_ONEKEYBTNS},
                         [this] { mIsStale = true; });
    Every(1, [this] {
        for (auto& line : mCabinBuildLineItems) line->ShowTime();
        RefreshOneKeyBtns();
    });
    RefreshOneKeyBtns();
    PlayAnim();
}

// One tap may change many rooms: what they show follows once, in the next frame.
void CabinBuildDialog::Update() {
    // The flag is cleared before the refresh, so a message that arrives during it is kept for the
    // next frame.
    if (!std::exchange(mIsStale, false)) return;
    for (auto& line : mCabinBuildLineItems) line->RefreshState();
    RefreshOneKeyBtns();
}

// The lamps go on, deck after deck or cabin after cabin.
Task<> CabinBuildDialog::PlayAnim() {
    constexpr float nextDeck = 0.1f, nextCabin = 0.3f;
    co_await WaitAsync(0.3f);
    // A cabin's rooms light together, the third cabin after 0.3 + 2 * 0.3 = 0.9 seconds; on common
    // ships the third deck lights after 0.5.
    if (IsSpecial()) {
        for (auto type : Cabins()) {
            for (auto& line : mCabinBuildLineItems) line->PlayLightAnim(type);
            co_await WaitAsync(nextCabin);
        }
    } else {
        for (auto& line : mCabinBuildLineItems) {
            line->PlayLightAnim();
            co_await WaitAsync(nextDeck);
        }
    }
}

void CabinBuildDialog::OneGet() {
    CabinProductionItem::CollectAll();
    ApiHelper::Tip("收取并继续生产完成");
}

void CabinBuildDialog::Collections() { DialogManager::Instance().CreateDialog(Constant::CollectionDialog); }

void CabinBuildDialog::FindMaterial() { DialogManager::Instance().CreateDialog(Constant::ResearchMaterialDialog); }
