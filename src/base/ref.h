#pragma once

#include <concepts>
#include <utility>

// Something that a Ref can point at.
class Referable {
 public:
  Referable(const Referable&) = delete;
  Referable& operator=(const Referable&) = delete;

 protected:
  Referable() = default;
  ~Referable() { EmptyRefs(); }
  void EmptyRefs();  // every Ref to this object is empty from now on

 private:
  friend class RefLink;
  struct Life {
    int links = 0;
    bool isOver = false;
  };
  mutable Life* life_ = nullptr;  // made for the first Ref
};

// The part of a Ref that does not depend on its type.
class RefLink {
 public:
  RefLink() = default;
  explicit RefLink(const Referable* target);
  RefLink(const RefLink& other);
  RefLink(RefLink&& other) noexcept : life_(std::exchange(other.life_, nullptr)) {}
  RefLink& operator=(RefLink other) noexcept {
    std::swap(life_, other.life_);
    return *this;
  }
  ~RefLink();

  bool IsAlive() const { return life_ && !life_->isOver; }
  [[noreturn]] static void ThrowEmpty();

 private:
  Referable::Life* life_ = nullptr;
};

// A handle that turns empty when its object is destroyed: the only way to keep a scene object
// across frames. Using an empty one throws. Main thread only.
template <class T>
class Ref {
 public:
  Ref() = default;
  Ref(T* object) : object_(object), link_(object) {}  // NOLINT: meant to convert
  Ref(T& object) : Ref(&object) {}                    // NOLINT
  template <class U>
    requires std::convertible_to<U*, T*>
  Ref(const Ref<U>& other) : Ref(other.Get()) {}  // NOLINT

  T* Get() const { return link_.IsAlive() ? object_ : nullptr; }
  explicit operator bool() const { return link_.IsAlive(); }
  T* operator->() const { return &**this; }
  T& operator*() const {
    if (!link_.IsAlive()) RefLink::ThrowEmpty();
    return *object_;
  }
  friend bool operator==(const Ref& a, const Ref& b) { return a.Get() == b.Get(); }

 private:
  T* object_ = nullptr;
  RefLink link_;
};
