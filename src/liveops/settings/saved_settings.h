#pragma once

#include <memory>
#include <string>

#include "base/json_value.h"

// The settings with which an event was made, for when the calendar no longer knows it. The save is
// copied and written at every touch, so this is one text that all copies share.
class LiveOpsSettingsData {
 public:
  bool IsThere() const { return json_ != nullptr; }
  const std::string& Json() const;  // "" when there is none
  void SetJson(std::string json);
  void Clear() { json_ = nullptr; }

  // For reading and writing the save.
  JsonValue& JsonToFill();
  const JsonValue* JsonToWrite() const { return json_.get(); }
  void FinishReading();

  friend bool operator==(const LiveOpsSettingsData& a, const LiveOpsSettingsData& b) {
    return a.Json() == b.Json();
  }

 private:
  std::shared_ptr<JsonValue> json_;
};

template <>
struct DescriptionFor<LiveOpsSettingsData> final : OptionalDescription {
  constexpr DescriptionFor() : OptionalDescription(kDescription<JsonValue>) {}
  bool IsZero(const void* data) const override { return !Get(data); }
  void SetZero(void* data) const override { static_cast<LiveOpsSettingsData*>(data)->Clear(); }
  const void* Get(const void* data) const override {
    return static_cast<const LiveOpsSettingsData*>(data)->JsonToWrite();
  }
  void* Make(void* data) const override {
    return &static_cast<LiveOpsSettingsData*>(data)->JsonToFill();
  }
};
