#pragma once
// Everything of which there is one. All of it lives here, so that a game can end and start again in one process.

#include <stdexcept>
#include <string>
#include <typeinfo>
#include <utility>

namespace engine {

// Ends every plain singleton, the newest first. Component singletons end with their objects.
void EndSingletons();
void OnEndSingletons(void (*end)());

struct MissingSingleton : std::logic_error {
    explicit MissingSingleton(const std::type_info& type);
};

struct EarlySingleton : std::logic_error {
    explicit EarlySingleton(const std::type_info& type);
};

// class MessageManager : public Singleton<MessageManager>: made when first asked for.
template <class T>
class Singleton {
  public:
    static T& Instance() {
        if (!sInstance) {
            Making making;
            sInstance = new T;
            OnEndSingletons([] {
                delete sInstance;
                sInstance = nullptr;
            });
        }
        return *sInstance;
    }
    static bool Exists() { return sInstance != nullptr; }

  protected:
    Singleton() = default;
    Singleton(const Singleton&) = delete;

  private:
    struct Making {
        Making() {
            if (std::exchange(sMaking, true)) throw EarlySingleton(typeid(T));
        }
        ~Making() { sMaking = false; }
    };
    static inline T* sInstance = nullptr;
    static inline bool sMaking = false;
};

// class AudioManager : public Component, public SingleComponent<AudioManager>: there from its creation to its end.
template <class T>
class SingleComponent {
  public:
    static T& Instance() {
        if (!sInstance) throw MissingSingleton(typeid(T));
        return *static_cast<T*>(sInstance);
    }
    static bool Exists() { return sInstance != nullptr; }

  protected:
    SingleComponent() { sInstance = this; }
    ~SingleComponent() {
        if (sInstance == this) sInstance = nullptr;
    }
    SingleComponent(const SingleComponent&) = delete;

  private:
    static inline SingleComponent* sInstance = nullptr;
};

}  // namespace engine
