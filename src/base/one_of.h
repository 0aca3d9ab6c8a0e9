#pragma once

#include <concepts>
#include <type_traits>
#include <utility>

#include "base/error.h"

// One value of a family of records: a Base or something that extends it, absent at first. It owns
// the value, copies it whole and compares it by content, so a record that holds one stays a plain
// record.
//   OneOf<Reward> reward = CoinReward{5};
//   if (const auto* coins = reward.As<CoinReward>()) …
template <class Base>
class OneOf {
 public:
  OneOf() = default;
  template <std::derived_from<Base> T>
  OneOf(T value) : value_(new T(std::move(value))), type_(&kType<T>) {
    static_assert(std::is_same_v<T, Base> || std::has_virtual_destructor_v<Base>);
  }
  OneOf(const OneOf& other)
      : value_(other.value_ ? other.type_->copy(*other.value_) : nullptr), type_(other.type_) {}
  OneOf(OneOf&& other) noexcept { Swap(other); }
  OneOf& operator=(OneOf other) noexcept {
    Swap(other);
    return *this;
  }
  ~OneOf() { delete value_; }

  explicit operator bool() const { return value_ != nullptr; }
  Base* Get() { return value_; }
  const Base* Get() const { return value_; }
  // They throw while it is absent.
  Base* operator->() { return &Value(); }
  const Base* operator->() const { return &Value(); }
  Base& operator*() { return Value(); }
  const Base& operator*() const { return Value(); }

  // The value when it is exactly a T, else null.
  template <std::derived_from<Base> T>
  T* As() {
    return type_ == &kType<T> ? static_cast<T*>(value_) : nullptr;
  }
  template <std::derived_from<Base> T>
  const T* As() const {
    return type_ == &kType<T> ? static_cast<const T*>(value_) : nullptr;
  }

  friend bool operator==(const OneOf& a, const OneOf& b) {
    return a.type_ == b.type_ && (!a.value_ || a.type_->equal(*a.value_, *b.value_));
  }

 private:
  struct Type {
    Base* (*copy)(const Base&);
    bool (*equal)(const Base&, const Base&);
  };
  template <class T>
  static constexpr Type kType = {
      [](const Base& value) -> Base* { return new T(static_cast<const T&>(value)); },
      [](const Base& a, const Base& b) {
        return static_cast<const T&>(a) == static_cast<const T&>(b);
      }};

  Base& Value() const {
    if (!value_) ThrowAbsent();
    return *value_;
  }

  void Swap(OneOf& other) noexcept {
    std::swap(value_, other.value_);
    std::swap(type_, other.type_);
  }

  Base* value_ = nullptr;  // owned
  const Type* type_ = nullptr;
};
