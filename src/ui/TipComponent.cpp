/*
 * Makes notes from two templates and takes them away again. AddTip appends toasts to
 * mTipPrefabObjects, pushing older ones up where they would overlap, and FrameTick lifts them all
 * until they reach the top and are destroyed. ShowTip keeps a single tip, which its own tween
 * sequence ends. MakeWay shifts the whole panel, so the notes in it move along.
 */
#include "TipComponent.h"

#include "core/MessageManager.h"
#include "core/Routes.h"
#include "engine/controls/Panel.h"
#include "engine/controls/Text.h"
#include "engine/object/Prefab.h"
#include "engine/object/Register.h"
#include "engine/time/Clock.h"

COMPONENT(TipComponent)

namespace {

constexpr float kSpeed = 350;     // units a second
constexpr float kDistance = 500;  // above the template a toast vanishes

void Raise(Object& toast, float by) {
    Vec3 place = toast.Position();
    toast.SetPosition({place.x, place.y + by, place.z});
}

}  // namespace

void TipComponent::Created() {
    // What has been said in the old language has been said.
    MessageManager::Hear(this, {Constant::MSG_CHANGE_LANGUAGE}, [this] {
        for (auto& toast : mTipPrefabObjects) Destroy(toast.get());
        mTipPrefabObjects.clear();
        RemoveTip();
    });
}

void TipComponent::MakeWay(Rect light) {
    constexpr float kRoom = 40;
    Panel& panel = *object->AsPanel();
    // The home height is noted once, before the first shift; read later, it could be a height that
    // this method had set itself.
    if (!mPlace) mPlace = panel.AnchoredPosition().y;
    float top = object->Parent()->AsPanel()->Size().y / 2;
    float way = object->Scale().y * (mTipPrefab->Position().y + kDistance);
    // Two spans overlap if each starts before the other ends. With top 960, place -960 and way 700
    // the notes use 0 to 700, so a light from 300 to 500 covers them. The panel then goes to 300 -
    // 960 - 700 - 40 = -1400, and the notes end at 260, 40 below the light.
    bool isCovered = light.height > 0 && light.y < top + *mPlace + way && light.y + light.height > top + *mPlace;
    panel.SetAnchoredPosition({0, isCovered ? light.y - top - way - kRoom : *mPlace});
}

void TipComponent::AddTip(const std::string& content) {
    Object* toast = Instantiate(*mTipPrefab, object);
    toast->SetScale(1);
    toast->SetPosition({0, 200, 0});
    auto* text = toast->Find("TextTip")->Get<Text>();
    text->SetText(content);
    toast->SetActive(true);  // and translated
    // The same note again takes the place of the one that still shows.
    std::erase_if(mTipPrefabObjects, [&](Ref<Object>& older) {
        // Compares with the text read back from the new toast, since activating it may have
        // changed what was set. Entries whose object is gone are dropped as well. The new toast
        // isn't in the list yet, so it can't match itself.
        if (older && older->Find("TextTip")->Get<Text>()->GetText() != text->GetText()) return false;
        Destroy(older.get());
        return true;
    });
    mTipPrefabObjects.push_back(toast);
    SetTipOffPosition();
}

// The older ones make room for the newest.
void TipComponent::SetTipOffPosition() {
    size_t count = mTipPrefabObjects.size();
    if (count < 2) return;
    auto &older = *mTipPrefabObjects[count - 2], &newest = *mTipPrefabObjects[count - 1];
    // Half of both heights is the least distance between two centres. Two toasts of 80 that are 50
    // apart need 30 more.
    float apart = (older.AsPanel()->Size().y + newest.AsPanel()->Size().y) / 2;
    float gap = older.Position().y - newest.Position().y;
    if (apart <= gap) return;
    // All older toasts rise by the same amount, which keeps the gaps between them.
    for (size_t i = 0; i + 1 < count; ++i) Raise(*mTipPrefabObjects[i], apart - gap);
}

void TipComponent::FrameTick() {
    float top = mTipPrefab->Position().y + kDistance;
    std::erase_if(mTipPrefabObjects, [&](auto& toast) {
        if (!toast) return true;
        // Scaled by the frame time, so the speed doesn't depend on the frame rate.
        Raise(*toast, kSpeed * Clock::Instance().FrameTime());
        if (toast->Position().y < top) return false;
        Destroy(toast.get());
        return true;
    });
}

void TipComponent::RemoveTip() {
    // The sequences stop before the tips that they animate are destroyed.
    for (auto& sequence : mTipSeqs) sequence.Kill();
    for (auto& tip : mTips) Destroy(tip.get());
    mTipSeqs.clear();
    mTips.clear();
}

void TipComponent::ShowTip(const std::string& content) {
    RemoveTip();
    Ref<Object> tip = Instantiate(*mTip, object);
    tip->SetPosition(mTip->Position());
    tip->SetScale(1.2f);
    tip->Get<Text>()->SetText(content);
    tip->SetActive(true);
    mTips.push_back(tip);
    // Shrinks from 1.2 to 1, stays for a second and fades: 1.4 seconds in all.
    mTipSeqs.push_back(Tween::Sequence()
                           .Append(Tween::Scale(tip, 1, 0.2f))
                           .Interval(1)
                           .Append(Tween::Fade(tip, 0, 0.2f))
                           .Call(On(this, [tip] { Destroy(tip.get()); })));
    SetTipOffPosition();
}
