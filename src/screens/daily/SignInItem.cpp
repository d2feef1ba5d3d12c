/*
 * Fills one cell of the sign-in calendar and takes its gift when it is today's. Show draws
 * everything that depends on the day and ends in SetState, which sets only the marks for taken and
 * claimable. After a successful tap SetState alone runs again, as the rest of the cell has not
 * changed.
 */
#include "SignInItem.h"

#include "StaticData/StaticHero.h"
#include "StaticData/StaticSignIn.h"
#include "StaticData/StaticTranslationText.h"
#include "actions/Tasks.h"
#include "engine/controls/Image.h"
#include "engine/controls/Text.h"
#include "engine/object/Register.h"
#include "model/UserModel.h"
#include "rules/Goods.h"
#include "screens/crew/HeroLook.h"
#include "ui/GoodsItem.h"
#include "ui/UnityHelper.h"

COMPONENT(SignInItem)

int SignInItem::CurrentDay() {
    auto& player = UserModel::Instance();
    // Once today's gift is taken the index is already one ahead, so one is subtracted to stay on
    // the same cell.
    int day = player.mSignInDayIndex - player.mIsSignIn;
    // Days after 14 go round within 8 to 14: day 15 gives 8, day 21 gives 14 and day 22 gives 8
    // again.
    return day <= 14 ? day : 8 + (day - 15) % 7;
}

void SignInItem::Show(int day) {
    mDay = day;
    object->name = std::to_string(day);
    auto* row = StaticDataInterface::SignIn->GetSignInData(day);
    if (!row) return LogError(fmt::format("不存在的签到天数{}", day));
    UnityHelper::UpdateSprite(fmt::format("Dialog/SignInDialog/Res/txt_qiandao_tian{}.png", day % 7), mItemIndexIcon);
    bool isSailor = mSailor && GoodsType(row->GoodsType) == GoodsType::Hero;
    if (mSailor) mSailor->SetActive(isSailor);
    if (mNormalObj) mNormalObj->SetActive(!isSailor);
    auto goods = GameFunction::GetGoodsInfo(GoodsType(row->GoodsType), row->GoodsID, row->GoodsCount);
    if (!goods.empty()) mGoodItem->Init(goods[0], false);
    if (auto* hero = isSailor ? StaticDataInterface::Hero->GetDataByTypeID(row->GoodsID) : nullptr) {
        mSailor->Show(*hero);
        // The second week comes again and again, but the days count on.
        int today = UserModel::Instance().mSignInDayIndex - UserModel::Instance().mIsSignIn;
        // On day 17 CurrentDay is 10, so cell 14 reads 17 + 14 - 10 = 21.
        mDayTxt->SetText(Translated("第{day}天上船", {{"day", today + day - CurrentDay()}}));
    }
    SetState();
}

void SignInItem::SetState() {
    bool isToday = mDay == CurrentDay(), isSignedIn = UserModel::Instance().mIsSignIn;
    mGetSignObj->SetActive(mDay < CurrentDay() || (isToday && isSignedIn));
    mLightFrame->SetActive(isToday && !isSignedIn);
}

void SignInItem::ButtonClick() {
    // The gift is requested only for today's cell while it is untaken; other taps are passed on to
    // the goods item.
    if (mDay != CurrentDay() || UserModel::Instance().mIsSignIn) return mGoodItem->ButtonClick();
    ApiHelper::SignIn(GameFunction::ShowReceived(On(this, [this] { SetState(); })));
}
