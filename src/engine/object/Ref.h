#pragma once
// A reference to a scene object or component. It is false once its target is gone, and using it then throws: nothing
// ever reads freed memory. References belong to the main thread.

#include <cstdint>
#include <stdexcept>
#include <string>
#include <typeinfo>

namespace engine {

// Slots are reused but never freed, so asking an old reference is always safe.
struct LifeSlot {
    uint32_t generation = 1;
    LifeSlot* nextFree = nullptr;
};

class Mortal {
  public:
    virtual ~Mortal() { Die(); }
    LifeSlot* Life() const;
    // All references to this become false.
    void Die();

  protected:
    Mortal() = default;
    Mortal(const Mortal&) = delete;
    Mortal& operator=(const Mortal&) = delete;

  private:
    mutable LifeSlot* mLife = nullptr;
};

struct NullReference : std::logic_error {
    explicit NullReference(const std::type_info& type);
};

template <class T>
class Ref {
  public:
    Ref() = default;
    Ref(std::nullptr_t) {}
    Ref(T* target) : mTarget(target), mLife(target ? target->Life() : nullptr) {
        if (mLife) mGeneration = mLife->generation;
    }
    template <class D>
        requires std::is_convertible_v<D*, T*>
    Ref(const Ref<D>& other) : Ref(other.get()) {}

    explicit operator bool() const { return mLife && mLife->generation == mGeneration; }
    // The target, or null when it is gone.
    T* get() const { return *this ? mTarget : nullptr; }
    T* operator->() const { return &**this; }
    T& operator*() const {
        if (!*this) throw NullReference(typeid(T));
        return *mTarget;
    }
    bool operator==(const Ref& other) const { return get() == other.get(); }
    bool operator==(const T* other) const { return get() == other; }
    bool operator==(std::nullptr_t) const { return !*this; }

  private:
    T* mTarget = nullptr;
    LifeSlot* mLife = nullptr;
    uint32_t mGeneration = 0;
};

}  // namespace engine
