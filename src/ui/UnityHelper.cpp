#include "UnityHelper.h"

#include <net/if.h>

#include <algorithm>
#include <chrono>
#include <fstream>
#include <future>
#include <thread>

#include "engine/controls/Image.h"
#include "engine/controls/Text.h"
#include "engine/draw/Sprite.h"
#include "engine/net/Mail.h"
#include "model/RunningManager.h"

namespace {

// The plain path is that of the traditional Chinese picture.
std::string InLanguageIfListed(const std::string& path) {
    if (RunningManager::VersionLanguage() == RunningManager::LANGUAGE::TW) return path;
    auto& listed = RunningManager::Instance().mTranslationResourcesList;
    if (std::find(listed.begin(), listed.end(), path) == listed.end()) return path;
    return "ImageText/" + RunningManager::LanguageString() + "/" + path;
}

}  // namespace

namespace UnityHelper {

void UpdateSprite(const std::string& resPath, Ref<Image> image, bool isSetNativeSize,
                  Action<AssetRef<Picture>> callback) {
    Guard([&] {
        ResourceManager::UpdateSprite(InLanguageIfListed(resPath), image, Always([=](const AssetRef<Picture>& picture) {
                                          if (!image) return;
                                          if (isSetNativeSize && picture) image->SetNativeSize();
                                          callback(picture);
                                      }));
    });
}

void UpdateSprite(const std::string& resPath, Ref<Sprite> spriteRenderer) {
    Guard([&] { ResourceManager::UpdateSprite(InLanguageIfListed(resPath), spriteRenderer); });
}

void SetObjectFadeOut(Object* gameObj, float time, Action<> callBack) {
    auto fade = [&](Panel* control) {
        if (control) Tween::FadeColour(control, 0, time).OnComplete(callBack);
    };
    fade(gameObj->Get<Image>());
    for (auto* child : gameObj->Children()) {
        fade(child->Get<Image>());
        fade(child->Get<Text>());
        if (!child->Children().empty()) SetObjectFadeOut(child, time, callBack);
    }
}

Task<> WaitUntilTweenCompeletd(Tween tween) {
    Task<> completed;
    tween.OnComplete(Always([completed] { completed.Complete(); }));
    return completed;
}

void PassEvent(const PointerEvent& data, void (PointerTarget::*function)(const PointerEvent&)) {
    Object* next = Input::HitAt(data.position, data.hit.get());
    if (!next) return;
    auto components = next->Components();
    for (auto* component : components)
        if (auto* target = dynamic_cast<PointerTarget*>(component)) (target->*function)(data);
}

std::string GetMacAddress() {
    struct if_nameindex* devices = if_nameindex();
    std::string address;
    for (auto* device = devices; device && device->if_name && address.empty(); ++device) {
        LogInfo(device->if_name);
        std::ifstream("/sys/class/net/" + std::string(device->if_name) + "/address") >> address;
        if (device->if_name == std::string_view("en0")) break;
        if (address.find_first_not_of("0:") == address.npos) address.clear();  // a device within this device
    }
    if_freenameindex(devices);
    return address;
}

Task<> SendEmail(std::string smtpAddress, int port, std::string subject, std::string toEmail, std::string fromEmail,
                 std::string password, std::string content) {
    Mail mail{toEmail, fromEmail, subject, content};
    std::packaged_task<void()> send([=] { SendMail(smtpAddress, port, password, mail); });
    auto sent = send.get_future();
    std::thread(std::move(send)).detach();
    auto isOver = [&] { return sent.wait_for(std::chrono::seconds(0)) == std::future_status::ready; };
    co_await Until(isOver);
    sent.get();  // throws what the thread threw
}

}  // namespace UnityHelper
