/*
 * Lets the player type into a text. A click puts mWrite into Input's typed, which makes this the
 * field that is writing; End clears it only while it is still this field's, so that another field
 * isn't cut off. Write works on a copy of the text and reports a change once for all the bytes it
 * got.
 */
#include "InputField.h"

#include <algorithm>

#include "../draw/Painter.h"
#include "../object/Prefab.h"
#include "../object/Register.h"
#include "../time/Clock.h"

namespace engine {
COMPONENT(InputField)

namespace {
// A byte of a character that has begun before it.
bool Continues(char byte) { return (uint8_t(byte) & 0xC0) == 0x80; }
}  // namespace

void InputField::Created() {
    mWrite = On(this, [this](const std::string& typed) { Write(typed); });
    if (hint.empty()) return;
    mHint = MakeText(hint, align == Align::Start ? "letter-hint" : "hint", object);
    FrameTick();
}

void InputField::FrameTick() {
    if (mHint) mHint->SetActive(GetText().empty());
}

bool InputField::IsWriting() const { return mWrite && Input::Instance().typed == mWrite; }
void InputField::PointerClick(const PointerEvent&) {
    Input::Instance().typed = mWrite;
    mTouched = Clock::Instance().SinceStart();
}
void InputField::End() {
    if (IsWriting()) Input::Instance().typed = nullptr;
}

void InputField::Write(const std::string& typed) {
    mTouched = Clock::Instance().SinceStart();
    std::string text = GetText();
    bool fits = true;
    for (char byte : typed) {
        if (byte == '\n') {
            End();
            // Bytes after Enter are dropped, but those before it still count below.
            break;
        }
        if (byte == '\b') {
            while (!text.empty() && Continues(text.back())) text.pop_back();
            // The bytes that continue a character went first; this takes its first byte, so one
            // backspace removes a whole character.
            if (!text.empty()) text.pop_back();
            continue;
        }
        // Only a character's first byte is held against the limit, and its further bytes share the
        // verdict, so none is cut in half.
        if (!Continues(byte))
            fits = limit <= 0 || text.size() - std::count_if(text.begin(), text.end(), Continues) < size_t(limit);
        if (fits) text += byte;
    }
    if (text == GetText()) return;
    SetText(text);
    changed(text);
}

void InputField::Draw(Painter& painter, const Matrix& toWindow, float alphaAround) {
    painter.BeginClip(Area(), toWindow);
    Text::Draw(painter, toWindow, alphaAround);
    // The caret shows in the first half of each second since the last input, so it stays visible
    // during steady typing.
    if (IsWriting() && std::fmod(Clock::Instance().SinceStart() - mTouched, 1) < 0.5) {
        Rect letters = Letters();
        // Only the end of a single line is known.
        if (letters.height > Measure(0).y + 1) return painter.EndClip();
        painter.Fill({letters.x + letters.width + 2, letters.y, 3, letters.height}, toWindow,
                     colour.Faded(alphaAround));
    }
    painter.EndClip();
}

}  // namespace engine
