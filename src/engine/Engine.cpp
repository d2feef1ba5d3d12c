#include "Engine.h"

#include <algorithm>

#include "Background.h"
#include "Log.h"
#include "animation/Rig.h"
#include "animation/Tween.h"
#include "contacts/Collider.h"
#include "controls/Panel.h"
#include "draw/View.h"
#include "input/Input.h"
#include "object/Prefab.h"
#include "object/Register.h"
#include "object/Task.h"
#include "time/Clock.h"

namespace engine {

Engine::Engine() {
    mRoot = Object::MakeDetached("");
    mRoot->mLive = true;
    mKept = Object::MakeDetached("kept");
    mScene = Object::MakeDetached("scene");
    // Not through SetParent: that asks for the engine, which is only just being made.
    for (auto* part : {mKept, mScene}) {
        part->mParent = mRoot;
        part->mLive = true;
        mRoot->mChildren.push_back(part);
    }
}

Engine::~Engine() { delete mRoot; }

float Engine::CanvasScale() const { return std::min(windowSize.x / 1080, windowSize.y / 1920); }

void Engine::Step(float seconds) {
    if (mRests) return;
    Clock::Instance().Advance(seconds);
    if (mHasQuit) return;
    StartComponents();
    // A new scene is much at once: it is built in one frame, starts in the next and runs from then on.
    if (!std::exchange(mSceneIsNew, false)) {
        Input::Instance().Handle();
        TickComponents();
        if (mHasQuit) return;
        RunTasks();
        Tweens::Instance().Step();
        Rig::StepAll();
        Collider::StepAll();
        if (!mSceneIsNew) StartComponents();  // what this frame has made is drawn as it means to look
    }
    Bury();
    Layout::Settle();
}

void Engine::Draw(Painter& painter) {
    View::Instance().Draw(painter);
    Input::Instance().Shown();
}

void Engine::Run(Component& component) {
    if (component.mType->ticks) {
        component.mTurn = mTicking.size();
        mTicking.push_back(&component);
    }
    if (!component.mStarted) mToStart.push_back(&component);
}

void Engine::Rest(Component& component) {
    if (component.mType->ticks) mTicking[component.mTurn] = nullptr;
}

void Engine::StartComponents() {
    // Starting may make more objects; they start in the same frame.
    for (size_t i = 0; i < mToStart.size(); ++i) {
        Component* component = mToStart[i].get();
        if (!component || component->mStarted || !component->mRunning) continue;  // queued again when it next runs
        component->mStarted = true;
        Guard([&] { component->Started(); });
    }
    mToStart.clear();
}

void Engine::TickComponents() {
    // What comes to run in this frame waits for the next one.
    size_t count = mTicking.size();
    // After the game was left, nothing is saved any more: what a player got now would be lost.
    for (size_t i = 0; i < count && !mHasQuit; ++i) {
        Component* component = mTicking[i];
        if (!component || !component->mStarted || component->object->IsStill()) continue;
        try {
            component->FrameTick();
        } catch (...) {
            // One that fails every frame is told of once a second.
            std::string failure = component->object->Path() + ": " + FailureText();
            double now = Clock::Instance().SinceStart();
            if (now - mFailuresSince >= 1) mFailures.clear(), mFailuresSince = now;
            if (mFailures.insert(failure).second) LogError(failure);
        }
    }
    size_t kept = 0;
    for (auto* component : mTicking) {
        if (!component) continue;
        component->mTurn = kept;
        mTicking[kept++] = component;
    }
    mTicking.resize(kept);
}

void Destroy(Object* object) {
    if (!object || object->mDoomed) return;
    object->mDoomed = true;
    Engine::Instance().mDoomed.push_back(object);
}

void Destroy(Component* component) {
    if (component) Engine::Instance().mDoomedComponents.push_back(component);
}

void Engine::Bury() {
    auto end = [&](const std::vector<Component*>& components) {
        for (auto* component : components) {
            if (component->mRunning) {
                component->mRunning = false;
                Rest(*component);
                Guard([&] { component->Disabled(); });
            }
            if (component->mCreated) Guard([&] { component->Destroyed(); });
        }
        // References are dead and tasks ended before any destructor runs: in there, half of the object is gone.
        for (auto* component : components) {
            component->EndTasks();
            component->Die();
        }
    };
    // Last callbacks may doom more.
    for (size_t i = 0; i < mDoomed.size(); ++i) {
        Object* object = mDoomed[i].get();
        if (!object) continue;
        end(object->GetAllBelow<Component>());
        object->SetParent(nullptr);
        delete object;
    }
    mDoomed.clear();
    for (size_t i = 0; i < mDoomedComponents.size(); ++i) {
        Component* component = mDoomedComponents[i].get();
        if (!component) continue;
        Object* object = component->object;
        end({component});
        std::erase(object->mComponents, component);
        if (component == object->mPanel) {
            object->mPanel = object->Get<Panel>();
            if (object->mParent) object->mParent->LayoutChanged();
        }
        delete component;
    }
    mDoomedComponents.clear();
    if (!mDoomed.empty()) Bury();
}

bool Engine::LoadScene(const std::string& path) {
    auto prefab = LoadAsset<Prefab>(path);
    if (!prefab) return false;
    // The caller may belong to the old scene, so that it goes at the end of the frame; but it rests from now on.
    auto old = mScene->Children();
    for (auto* object : old) {
        object->SetActive(false);
        Destroy(object);
    }
    sceneName = std::string(Stem(path.substr(path.rfind('/') + 1)));
    // A scene's root is only the list of its objects.
    Object* scene = Instantiate(prefab, mScene);
    auto roots = scene->Children();
    for (auto* root : roots) root->SetParent(mScene);
    Destroy(scene);
    return mSceneIsNew = true;
}

void KeepAlive(Object* object) { object->SetParent(&Engine::Instance().Kept()); }

void Engine::TellAll(const std::function<void(Component&)>& tell) {
    for (auto* component : mRoot->GetAllBelow<Component>())
        if (component->mRunning) Guard([&] { tell(*component); });
}

void Engine::FocusChanged(bool focused) {
    mRests = !focused;
    if (!focused) Input::Instance().LetGo();
    TellAll([=](Component& component) { component.FocusChanged(focused); });
}

void Engine::BackKeyUp() {
    Input::Instance().EndRow();
    TellAll([](Component& component) { component.BackKeyUp(); });
}

void Engine::Quit() {
    if (std::exchange(mHasQuit, true)) return;
    TellAll([](Component& component) { component.Quitting(); });
    StopBackgroundWork();
}

}  // namespace engine
