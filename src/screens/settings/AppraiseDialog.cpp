// A letter to the game's makers.

#include <algorithm>

#include "actions/Answers.h"
#include "core/WorldTimeManager.h"
#include "engine/controls/InputField.h"
#include "engine/object/Register.h"
#include "platform/NetAPI.h"
#include "ui/BaseDialog.h"
#include "ui/DialogManager.h"

namespace {

constexpr int kLongest = 200;
constexpr int64_t kBetweenLetters = 60'000;

// Kept outside the dialog, so closing and reopening it doesn't shorten the wait between two
// letters.
struct LastLetter : Singleton<LastLetter> {
    int64_t sent = 0;  // when; the server has it
};

// What lies beyond the common characters, like most emojis, counts twice.
int64_t Length(const std::string& text) {
    // In UTF-8 each byte that isn't a continuation byte begins a character, and one from 0xF0
    // begins a four-byte character, which is counted again. So "a" is 1, a three-byte Chinese
    // character is 1 and a four-byte emoji is 2.
    return std::ranges::count_if(text, [](char byte) { return (uint8_t(byte) & 0xC0) != 0x80; }) +
           std::ranges::count_if(text, [](char byte) { return uint8_t(byte) >= 0xF0; });
}

}  // namespace

class AppraiseDialog : public BaseDialog {
  public:
    void Started() override { Written(""); }
    void Written(std::string text) {
        mLength->SetText(fmt::format("{}/{}", Length(text), kLongest));
        mLength->SetStyle(Length(text) > kLongest ? "short" : "small");
    }
    void Commit();

    FIELDS(mInput, mLength)
    HANDLERS(Written, Commit)

  private:
    Ref<InputField> mInput;
    Ref<Text> mLength;
};
COMPONENT(AppraiseDialog)

void AppraiseDialog::Commit() {
    const std::string& text = mInput->GetText();
    if (text.empty()) return ApiHelper::Tip("请填写您的意见和建议");
    // Written merely shows that the text is too long; it is stopped here.
    if (Length(text) > kLongest) return ApiHelper::Tip("字数过长，请适当精简");
    if (WorldTimeManager::TimestampNow() - LastLetter::Instance().sent < kBetweenLetters)
        return ApiHelper::Tip("请勿频繁提交");
    DialogManager::Instance().AddLoadingCricle(0.5f);
    // The answer may come after the dialog is gone, so the callback holds a Ref and tests it
    // before closing. The time and the loading circle have to be dealt with either way.
    auto sent = [self = Ref<AppraiseDialog>(this)] {
        // The wait starts with a letter that arrived, so a failed one can be sent again at once.
        LastLetter::Instance().sent = WorldTimeManager::TimestampNow();
        DialogManager::Instance().RemoveLoadingCricle();
        ApiHelper::Tip("提交成功，感谢您的宝贵意见~");
        if (self) self->Close();
    };
    // What the player has written stays for another try.
    auto failed = [] {
        DialogManager::Instance().RemoveLoadingCricle();
        ApiHelper::Tip("连接超时，请检查网络后重试");
    };
    NetAPI::commitIssue(text, Always(sent), Always(failed));
}
