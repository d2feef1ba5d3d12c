// A picture cut into pieces and shuffled. Two neighbours change places: tap the one, then the other. Whoever puts the
// picture together gets its prize, and so does whoever watches an advertisement.

#include <cstdlib>

#include "StaticData/StaticPuzzle.h"
#include "StaticData/StaticTranslationText.h"
#include "actions/Answers.h"
#include "actions/Compass.h"
#include "actions/Goods.h"
#include "core/AudioManager.h"
#include "core/GameSettings.h"
#include "core/helpers/RandomHelper.h"
#include "engine/controls/Image.h"
#include "engine/object/Prefab.h"
#include "engine/object/Register.h"
#include "platform/DataConstant.h"
#include "rules/Goods.h"
#include "rules/RewardAds.h"
#include "ui/BaseDialog.h"
#include "ui/DialogManager.h"
#include "ui/UnityHelper.h"

// One piece of the picture. It holds the whole picture, shifted so that its own part shows, and
// passes taps on to the dialog.
class PuzzleItem : public Component {
  public:
    // `middle` is where its part lies, seen from the middle of the whole picture.
    void InitItem(const std::string& picture, Vec2 whole, Vec2 size, Vec2 middle, Action<> tap) {
        object->AsPanel()->SetSize(size);
        mPuzzleImg->SetSize(whole);
        // Shifted the opposite way: a part 100 left of and 100 above the middle needs the picture
        // moved 100 right and 100 down.
        mPuzzleImg->SetAnchoredPosition(middle * -1);
        UnityHelper::UpdateSprite(picture, mPuzzleImg);
        mTap = std::move(tap);
    }
    void Mark(bool isSelected, bool canChange) {
        mSelectImg->SetActive(isSelected);
        mCanChangeImg->SetActive(canChange);
    }
    void ButtonClick() { mTap(); }

    FIELDS(mPuzzleImg, mSelectImg, mCanChangeImg)
    HANDLERS(ButtonClick)

  private:
    Ref<Image> mPuzzleImg;
    Ref<Object> mSelectImg, mCanChangeImg;
    Action<> mTap;
};
COMPONENT(PuzzleItem)

class PuzzleDialog : public BaseDialog {
  public:
    void Started() override;
    void ButtonClick(std::string name);
    void GMButtonClick();
    void Close() override;

    FIELDS(mGridParent, mPuzzlePiecePrb, mPictureImg, mFinishBg, mBeginBtn, mPlayObj, mHint)
    HANDLERS(ButtonClick, GMButtonClick)

  private:
    static constexpr int kNone = -1;
    // In seconds. The second includes the first, so the shuffle rests 0.1 s before each swap.
    static constexpr float kSwap = 0.15f, kBetweenSwaps = 0.25f;

    Vec2 PlaceOf(int cell) const;
    std::vector<int> GetSurroundingPuzzle(int cell) const;
    bool IsAllRight() const;
    bool IsFinished() const { return mFinishBg->IsActive(); }  // it shines, and its prize is on the way
    void Tap(PuzzleItem* piece);
    void Select(int cell);
    Task<> Shuffle();
    Task<> Change(int from, int to);
    Task<> ChangePuzzleItem(int from, int to);
    Task<> FinishPuzzle();
    static void Pay(const Static_Puzzle_t& puzzle, bool& isPaid);
    void GetReword();
    void FinishGame();

    const Static_Puzzle_t* mPuzzleData = nullptr;
    Vec2 mCell;                                 // of one piece
    std::vector<Ref<PuzzleItem>> mRightOrder;   // row by row, as in the whole picture
    // The index is the cell. Both lists hold the same pieces, and the picture is right when they
    // agree in order.
    std::vector<Ref<PuzzleItem>> mPuzzleItems;  // … as they lie now
    int mChangePuzzle = kNone;                  // the chosen cell
    // Off during the shuffle and during a swap, and it stays off once the picture is right.
    bool mTakesTaps = false;
    bool mIsOver = false;
    // Outlives the dialog: an advertisement may be over later than the game.
    std::shared_ptr<bool> mIsPaid = std::make_shared<bool>(false);

    Ref<Panel> mGridParent;
    std::shared_ptr<const Prefab> mPuzzlePiecePrb;
    Ref<Image> mPictureImg;  // the whole picture, small
    Ref<Object> mFinishBg, mBeginBtn;
    Ref<Object> mPlayObj;  // what shows once it has begun
    Ref<Object> mHint;     // shows the first tap
};
COMPONENT(PuzzleDialog)

void PuzzleDialog::Started() {
    mPuzzleData = StaticDataInterface::Puzzle->GetRandomPuzzle();
    // Without a row or a column the cell size and PlaceOf would divide by zero.
    if (!mPuzzleData || mPuzzleData->Row < 1 || mPuzzleData->Column < 1) {
        LogError("there is no picture to put together");
        return FinishGame();
    }
    Vec2 whole = mGridParent->Size();
    mCell = {whole.x / float(mPuzzleData->Column), whole.y / float(mPuzzleData->Row)};
    std::string picture = "Dialog/PuzzleDialog/Res/" + mPuzzleData->ID + ".png";
    UnityHelper::UpdateSprite(picture, mPictureImg);
    for (int cell = 0; cell < mPuzzleData->Row * mPuzzleData->Column; ++cell) {
        auto* piece = Instantiate(mPuzzlePiecePrb, mGridParent->object)->Get<PuzzleItem>();
        piece->InitItem(picture, whole, mCell, PlaceOf(cell), On(this, [this, piece] { Tap(piece); }));
        piece->object->AsPanel()->SetAnchoredPosition(PlaceOf(cell));
        mPuzzleItems.push_back(piece);
    }
    // Copied while every piece still lies in its own cell; later swaps change mPuzzleItems alone.
    mRightOrder = mPuzzleItems;
}

// Cells are counted from the upper left, places from the middle with y upwards. With 3 columns and
// 2 rows, cell 4 is row 1, column 1: 0 across and half a cell down.
Vec2 PuzzleDialog::PlaceOf(int cell) const {
    int row = cell / mPuzzleData->Column, column = cell % mPuzzleData->Column;
    return Vec2{float(column) - 0.5f * float(mPuzzleData->Column - 1),
                0.5f * float(mPuzzleData->Row - 1) - float(row)} *
           mCell;
}

// Rows and columns are compared apart, so a line's end doesn't touch the next line's start: with 3
// columns, cells 2 and 3 differ by 1 row and 2 columns, which makes 3, not 1.
std::vector<int> PuzzleDialog::GetSurroundingPuzzle(int cell) const {
    int columns = mPuzzleData->Column;
    std::vector<int> around;
    for (int other = 0; other < int(mPuzzleItems.size()); ++other)
        if (std::abs(other / columns - cell / columns) + std::abs(other % columns - cell % columns) == 1)
            around.push_back(other);
    return around;
}

bool PuzzleDialog::IsAllRight() const { return mPuzzleItems == mRightOrder; }

// --- The play

void PuzzleDialog::ButtonClick(std::string name) {
    // The button hides at once, so a second "begin" can't start another shuffle beside the first.
    if (name == "begin" && mBeginBtn->IsActive()) {
        mBeginBtn->SetActive(false);
        mPlayObj->SetActive(true);
        Shuffle();
    }
    if (name != "ad" || IsFinished()) return;
    // The callback holds copies of the puzzle pointer and of the shared paid flag, so it can pay
    // without the dialog. It closes the dialog only if that still exists.
    GameFunction::ShowRewardAd(DataConstant::AdPosition_GetPuzzleReward,
                               Always([puzzle = mPuzzleData, isPaid = mIsPaid, self = Ref<PuzzleDialog>(this)] {
                                   Pay(*puzzle, *isPaid);
                                   if (self) self->FinishGame();
                               }));
}

Task<> PuzzleDialog::Shuffle() {
    // Swaps can undo each other, so it goes on past the count until the picture is wrong. Even a
    // count of 0 gives one swap.
    for (int left = mPuzzleData->DisruptedCount; left > 0 || IsAllRight(); --left) {
        co_await Seconds(kBetweenSwaps - kSwap);
        int cell = RandomHelper::RandomRange(0, int(mPuzzleItems.size()));
        auto around = GetSurroundingPuzzle(cell);
        // A single piece has no neighbour and would stay right for ever, so the loop must end
        // here.
        if (around.empty()) break;
        int other = RandomHelper::RandomItem(around);
        co_await ChangePuzzleItem(cell, other);
    }
    mTakesTaps = true;
    mHint->SetActive(true);
}

void PuzzleDialog::Tap(PuzzleItem* piece) {
    if (!mTakesTaps) return;
    mHint->SetActive(false);
    // Looked up on each tap, because a piece changes its cell with every swap.
    int cell = int(std::ranges::find(mPuzzleItems, Ref<PuzzleItem>(piece)) - mPuzzleItems.begin());
    if (mChangePuzzle == kNone) return Select(cell);
    // A neighbour of the chosen cell changes places with it, the chosen cell itself is let go, and
    // a cell farther off becomes the chosen one.
    if (std::ranges::count(GetSurroundingPuzzle(mChangePuzzle), cell))
        Change(mChangePuzzle, cell);
    else
        Select(cell == mChangePuzzle ? kNone : cell);
}

void PuzzleDialog::Select(int cell) {
    mChangePuzzle = cell;
    // Old marks go first, so kNone simply clears the board.
    for (auto& piece : mPuzzleItems) piece->Mark(false, false);
    if (cell == kNone) return;
    mPuzzleItems[size_t(cell)]->Mark(true, false);
    for (int other : GetSurroundingPuzzle(cell)) mPuzzleItems[size_t(other)]->Mark(false, true);
}

Task<> PuzzleDialog::Change(int from, int to) {
    // A tap during the movement could start a second swap with cells that are about to change.
    mTakesTaps = false;
    Select(kNone);
    co_await ChangePuzzleItem(from, to);
    mTakesTaps = !IsAllRight();
    if (!mTakesTaps) FinishPuzzle();
}

Task<> PuzzleDialog::ChangePuzzleItem(int from, int to) {
    AudioManager::Instance().PlaySound("Sound/UI_ClickTab.mp3", true, 1);
    // References into the list, held across the wait: nothing may add or remove pieces meanwhile.
    auto &one = mPuzzleItems[size_t(from)], &other = mPuzzleItems[size_t(to)];
    one->object->SetLast();
    Tween::MoveAnchored(one, PlaceOf(to), kSwap);
    Tween there = Tween::MoveAnchored(other, PlaceOf(from), kSwap);
    // Both movements last equally long, so waiting for one is enough. The list follows after that,
    // and IsAllRight sees the new order only then.
    co_await there.Finished();
    std::swap(one, other);
}

// --- The end

Task<> PuzzleDialog::FinishPuzzle() {
    AudioManager::Instance().PlaySound("Sound/BattleWin.mp3", true, 1);
    // From here on IsFinished holds, which turns away Close and new advertisements during the 1.75
    // s of the flash.
    mFinishBg->SetActive(true);
    mFinishBg->AsPanel()->alpha = 0;
    Tween flash = Tween::Sequence()
                      .Append(Tween::Fade(mFinishBg, 1, 0.75f).SetEase(Ease::Linear))
                      .Interval(0.5f)
                      .Append(Tween::Fade(mFinishBg, 0, 0.5f).SetEase(Ease::Linear));
    co_await flash.Finished();
    GetReword();
}

void PuzzleDialog::Pay(const Static_Puzzle_t& puzzle, bool& isPaid) {
    // The flag is set before the goods are given, so whichever comes second, advertisement or
    // finished picture, pays nothing.
    if (std::exchange(isPaid, true)) return;
    GameFunction::OpenRewardDialog(ApiHelper::UpdateGoods(puzzle.FinishRewardTypes, puzzle.FinishRewardID,
                                                          puzzle.FinishRewardCounts, PropChannelType::Puzzle));
}

void PuzzleDialog::GetReword() {
    Pay(*mPuzzleData, *mIsPaid);
    FinishGame();
}

void PuzzleDialog::Close() {
    if (mIsOver || IsFinished()) return;
    auto leave = On(this, [this] {
        // Asked again, because a swap under way may have completed the picture while the question
        // stood open. FinishPuzzle then closes the dialog after paying.
        if (!IsFinished()) FinishGame();
    });
    DialogManager::Instance().AddPopDialog(Translated("是否确定退出？"), leave, Always([] {}));
}

void PuzzleDialog::FinishGame() {
    // Advertisement, prize and leaving all end here; the first one closes the dialog and sails on,
    // later ones do nothing.
    if (std::exchange(mIsOver, true)) return;
    DialogManager::Instance().DestroyDialog(this);
    ApiHelper::GoOnSail();
}

void PuzzleDialog::GMButtonClick() {
    if (!GameSettings::Instance().GM_TOOL_ENBALE) return;
    ApiHelper::Tip("GM 跳过小游戏");
    // Pays through the same flag as a solved picture, so it can't add a second prize.
    GetReword();
}
