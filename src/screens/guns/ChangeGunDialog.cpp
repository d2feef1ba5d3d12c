/*
 * Fills a grid with the guns of one quality and marks the chosen one. Init opens the page of a
 * given gun; the arrows turn the page and hand the best mountable gun to the callback. A tap on a
 * cell also does no more than call back, so the owner has to answer with ShowSelectFlag for the
 * mark to move.
 */
#include "ChangeGunDialog.h"

#include "StaticData/StaticGunType.h"
#include "engine/controls/Image.h"
#include "engine/controls/Text.h"
#include "engine/object/Object.h"
#include "engine/object/Register.h"
#include "model/UserModel.h"
#include "rules/Guns.h"
#include "ui/UnityHelper.h"

COMPONENT(ChangeGunItem)
COMPONENT(ChangeGunDialog)

namespace {

// Qualities count downwards: a smaller number is better, and GetMaxQuality gives the smallest.
constexpr int kLowestQuality = 107;
constexpr size_t kLeastCells = 8;

}  // namespace

void ChangeGunItem::Init(const std::string& gunID, Action<std::string> picked) {
    mGunID = gunID;
    mChangeItemCallBack = std::move(picked);
    mHaveGunObj->SetActive(true);
    mLook->Show(gunID);
    mLockRoot->SetActive(GameFunction::JudgeGunIsNew(gunID));
    int free = GameFunction::GetGunFreeMounts(gunID);
    // Free places over the limit: a gun allowed on 4 places and standing on 3 reads 1/4.
    mOnWarCount->SetText(fmt::format("{}/{}", free, GameFunction::GetGunMountLimit(gunID)));
    mOnWarCount->SetStyle(free > 0 ? "number" : "short-bright");
    SetGunRed();
}

void ChangeGunItem::SetEmpty() {
    // The empty id keeps ButtonClick from calling back and ShowSelectFlag from lighting the cell.
    mGunID.clear();
    mHaveGunObj->SetActive(false);
    mChangeGunChooseLight->SetActive(false);
}

void ChangeGunItem::SetGunRed() {
    auto* isNew = UserModel::Instance().mNewGunRedIds.Find(mGunID);
    mGunRed->SetActive(isNew && *isNew);
}

void ChangeGunItem::ShowSelectFlag(const std::string& gunID) {
    bool isChosen = !mGunID.empty() && mGunID == gunID;
    mChangeGunChooseLight->SetActive(isChosen);
    if (!isChosen) return;
    // Being chosen counts as being seen, so the red dot goes, and SetGunRed then reads the new
    // state.
    UserModel::Writable().ClearNewGunRed(mGunID);
    SetGunRed();
}

void ChangeGunItem::ButtonClick() {
    if (mGunID.empty()) return;
    mChangeItemCallBack(mGunID);
}

void ChangeGunDialog::Init(const std::string& gunID, Action<std::string> picked) {
    auto* gun = StaticDataInterface::GunType->GetGunTypeData(gunID);
    if (!gun) return;
    mSelectGunID = gunID;
    mCallBack = std::move(picked);
    InitByQuality(gun->Quality);
}

void ChangeGunDialog::InitByQuality(int quality) {
    mCurQuality = quality;
    UnityHelper::UpdateSprite(fmt::format("Common/ImageRes/QualityImages/txt_pin_{}.png", quality), mGunQulityImg);
    auto guns = StaticDataInterface::GunType->GetGunDatasByQuality(quality);
    // Cells are added but not removed. Five guns make 8 cells, 3 of them empty; a page of ten adds
    // 2, which are hidden again on the way back.
    while (mChangeGunItemList.size() < std::max(guns.size(), kLeastCells))
        mChangeGunItemList.push_back(Instantiate(mGunItem, mChangeGunParent.get())->Get<ChangeGunItem>());
    for (size_t i = 0; i < mChangeGunItemList.size(); ++i) {
        auto& cell = *mChangeGunItemList[i];
        cell.SetActive(i < std::max(guns.size(), kLeastCells));
        if (i < guns.size())
            cell.Init(guns[i]->ID, mCallBack);
        else
            cell.SetEmpty();
    }
    ShowSelectFlag(mSelectGunID);
}

void ChangeGunDialog::ShowSelectFlag(const std::string& gunID) {
    mSelectGunID = gunID;
    for (auto& cell : mChangeGunItemList) cell->ShowSelectFlag(gunID);
}

void ChangeGunDialog::TurnTo(int quality) {
    if (quality > kLowestQuality || quality < StaticDataInterface::GunType->GetMaxQuality()) return;
    InitByQuality(quality);
    // The best free gun may be of a lower quality than this page, in which case no cell here is
    // marked.
    if (auto best = GetMaxGunID(quality); !best.empty()) mCallBack(best);
}

// The smallest number from bestQuality upwards wins, and the first gun on a tie. Asked for 103
// with free guns of 104 and 106, it gives the 104; asked for 0, it considers all qualities.
std::string ChangeGunDialog::GetMaxGunID(int bestQuality) {
    const Static_GunType_t* best = nullptr;
    for (auto* gun : StaticDataInterface::GunType->GetAllGunTypeDatas())
        if (gun->Quality >= bestQuality && (!best || gun->Quality < best->Quality) &&
            GameFunction::IsGunCanOnWar(gun->ID))
            best = gun;
    return best ? best->ID : "";
}
