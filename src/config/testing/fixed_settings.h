/*
 * Holds one settings value in memory. Set replaces the whole object before it raises OnUpdate, so
 * listeners already read the new value.
 */
#pragma once

#include <utility>

#include "config/settings.h"

// Settings that only the test changes.
template <class T>
class FixedSettings final : public ISettings<T> {
 public:
  explicit FixedSettings(T value) { Set(std::move(value)); }

  std::shared_ptr<const T> Value() const override { return value_; }
  void Set(T value) {
    value_ = std::make_shared<const T>(std::move(value));
    this->OnUpdate.Raise();
  }

 private:
  std::shared_ptr<const T> value_;
};
