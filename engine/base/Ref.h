#pragma once

#include <concepts>
#include <memory>

namespace ink {

/// Something that a Ref can watch.
class Watched {
 public:
    Watched() = default;
    Watched(const Watched&) {}
    Watched& operator=(const Watched&) { return *this; }

 protected:
    ~Watched() = default;
    /// Empties every Ref now; for a node that is gone for its users before its memory is.
    void forgetRefs() { alive_.reset(); }

 private:
    template <typename T>
    friend class Ref;

    std::shared_ptr<char> alive_ = std::make_shared<char>();
};

/// A reference that empties itself when what it names is destroyed. Whoever may outlive a node keeps one of these.
template <typename T>
class Ref {
 public:
    Ref() = default;
    Ref(std::nullptr_t) {}
    Ref(T& target) : target_(&target), alive_(static_cast<Watched&>(target).alive_) {}
    Ref(T* target) {
        if (target) *this = Ref(*target);
    }
    template <typename Derived>
    requires std::derived_from<Derived, T> Ref(const Ref<Derived>& other) : Ref(other.get()) {}

    T* get() const { return alive_.expired() ? nullptr : target_; }
    T* operator->() const { return get(); }
    T& operator*() const { return *get(); }
    explicit operator bool() const { return get() != nullptr; }
    bool operator==(const Ref& other) const { return get() == other.get(); }

 private:
    T* target_ = nullptr;
    std::weak_ptr<char> alive_;
};

}  // namespace ink
