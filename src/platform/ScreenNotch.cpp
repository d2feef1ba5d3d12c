/*
 * Tells whether a cutout or a safe area takes a part of the phone's screen. The platform picks one
 * of three bodies at compile time: a chain of JNI calls on Android, messages to the Objective-C
 * runtime on iOS, and a plain false elsewhere.
 */
#include "ScreenNotch.h"

#ifdef __ANDROID__
#include <SDL_system.h>
#include <jni.h>
#elif defined(__APPLE__)
#include <TargetConditionals.h>
#if TARGET_OS_IPHONE
#include <objc/message.h>
#include <objc/runtime.h>
#endif
#endif

namespace PlatformHelper {

#ifdef __ANDROID__

bool ScreenHasNotch() {
    auto* java = static_cast<JNIEnv*>(SDL_AndroidGetJNIEnv());
    // The frame collects nine local references, the activity and then a class and a result for
    // each getter, and PopLocalFrame frees them together.
    if (!java || java->PushLocalFrame(16) != 0) return false;
    // activity.getWindow().getDecorView().getRootWindowInsets().getDisplayCutout(), where each may be null
    auto* found = static_cast<jobject>(SDL_AndroidGetActivity());
    static constexpr struct {
        const char *name, *signature;
    } getters[] = {{"getWindow", "()Landroid/view/Window;"},
                   {"getDecorView", "()Landroid/view/View;"},
                   {"getRootWindowInsets", "()Landroid/view/WindowInsets;"},
                   {"getDisplayCutout", "()Landroid/view/DisplayCutout;"}};
    for (auto& getter : getters) {
        if (!found) break;
        jmethodID method = java->GetMethodID(java->GetObjectClass(found), getter.name, getter.signature);
        found = method ? java->CallObjectMethod(found, method) : nullptr;
        // GetMethodID and the other calls aren't allowed while an exception is pending, so it is
        // cleared before the loop goes on.
        if (java->ExceptionCheck()) {  // before Android 9 there is no such method
            java->ExceptionClear();
            found = nullptr;
        }
    }
    bool notch = found;
    java->PopLocalFrame(nullptr);
    return notch;
}

#elif defined(__APPLE__) && TARGET_OS_IPHONE

bool ScreenHasNotch() {
    // This is returned by value, so order and size of the fields must match UIEdgeInsets.
    struct Insets {
        double top, left, bottom, right;
    };
    auto ask = [](id object, const char* getter) {
        return reinterpret_cast<id (*)(id, SEL)>(objc_msgSend)(object, sel_registerName(getter));
    };
    // UIApplication.sharedApplication.windows.firstObject.safeAreaInsets
    id application = ask(reinterpret_cast<id>(objc_getClass("UIApplication")), "sharedApplication");
    id window = ask(ask(application, "windows"), "firstObject");
    // A message to nil gives nil, so this one check also covers a missing application or an empty
    // list of windows.
    if (!window) return false;
    auto insets = reinterpret_cast<Insets (*)(id, SEL)>(objc_msgSend)(window, sel_registerName("safeAreaInsets"));
    return insets.top + insets.bottom > 0;
}

#else

bool ScreenHasNotch() { return false; }

#endif

}  // namespace PlatformHelper
