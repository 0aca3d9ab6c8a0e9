/*
 * Keeps typed user properties and passes their changes on to the analytics service.
 * FirebaseUserPropertyManager makes one FirebaseUserProperty per key and owns it; callers keep the
 * returned reference and call SetValue, which sends the value as text. The common base lets
 * properties of different types share one map.
 */
#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <variant>

#include "base/ordered_map.h"
#include "base/scope.h"
#include "platform/services/analytics_service.h"
#include "platform/services/firebase_module.h"

class FirebaseAnalytics : public IFirebaseModule {
 public:
  explicit FirebaseAnalytics(IAnalyticsService& service) : service_(service) {}
  // Nothing to fetch from the backend, as the service came with the constructor.
  void Initialize(BackendApp&) override {}
  void SetAnalyticsCollectionEnabled(bool isEnabled) {
    service_.SetAnalyticsCollectionEnabled(isEnabled);
  }

 private:
  IAnalyticsService& service_;
};

using UserPropertyValue = std::variant<int32_t, float, int64_t, std::string>;

// What the backend knows about a player, by which players are grouped.
class IFirebaseUserProperty {
 public:
  virtual ~IFirebaseUserProperty() = default;
  virtual UserPropertyValue ValueObject() const = 0;
  virtual std::string_view ValueType() const = 0;  // for messages
};

template <class T>
class FirebaseUserProperty : public IFirebaseUserProperty {
 public:
  FirebaseUserProperty(IAnalyticsService& service, std::string key, T value)
      : service_(service), key_(std::move(key)) {
    // Goes through SetValue, which compares with the empty value_. A first value of 5 is sent,
    // while 0 or an empty text equals the default and sends nothing.
    SetValue(std::move(value));
  }

  const std::string& Key() const { return key_; }
  const T& Value() const { return value_; }
  void SetValue(T value);  // tells the backend when it is another one

  UserPropertyValue ValueObject() const override { return value_; }
  std::string_view ValueType() const override { return NameOf<T>(); }

 private:
  IAnalyticsService& service_;
  // Set before the constructor's body runs, which already sends under this key.
  const std::string key_;
  T value_ = {};
};

class FirebaseUserPropertyManager {
 public:
  explicit FirebaseUserPropertyManager(IAnalyticsService& service) : service_(service) {}

  using PropertyMap = OrderedMap<std::string, std::unique_ptr<IFirebaseUserProperty>>;
  const PropertyMap& Properties() const { return properties_; }

  // The value counts only for a new property.
  template <class T>
  FirebaseUserProperty<T>& GetOrCreate(const std::string& key, T value = {});
  void LogAllProperties() const;

 private:
  [[noreturn]] static void ThrowOtherType(const std::string& key, std::string_view present,
                                          std::string_view wanted);

  IAnalyticsService& service_;
  PropertyMap properties_;
};

// Numbers read the same in every language; an empty text clears the property.
std::optional<std::string> UserPropertyText(const UserPropertyValue& value);

template <class T>
void FirebaseUserProperty<T>::SetValue(T value) {
  // Setting the same value again costs no call to the service.
  if (value == value_) return;
  value_ = std::move(value);
  service_.SetUserProperty(key_, UserPropertyText(value_));
}

template <class T>
FirebaseUserProperty<T>& FirebaseUserPropertyManager::GetOrCreate(const std::string& key, T value) {
  // A key keeps the type it was first made with. Once made as int32_t, asking for it as float or
  // int64_t throws; nothing is converted. For a present key of the right type the given value is
  // ignored.
  if (const auto* present = properties_.Find(key)) {
    if (auto* property = dynamic_cast<FirebaseUserProperty<T>*>(present->get())) return *property;
    ThrowOtherType(key, (*present)->ValueType(), NameOf<T>());
  }
  auto made = std::make_unique<FirebaseUserProperty<T>>(service_, key, std::move(value));
  // Taken before the pointer moves into the map. The property itself stays where it is, so the
  // reference remains good when the map grows.
  FirebaseUserProperty<T>& property = *made;
  properties_[key] = std::move(made);
  return property;
}
