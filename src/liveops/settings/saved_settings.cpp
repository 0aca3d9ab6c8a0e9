#include "liveops/settings/saved_settings.h"

#include <utility>

const std::string& LiveOpsSettingsData::Json() const {
  static const std::string none;
  const auto* text = json_ ? std::get_if<JsonValue::Number>(&json_->content) : nullptr;
  return text ? text->digits : none;
}

// The digits of a number are written as they stand, and so is a text in their place.
void LiveOpsSettingsData::SetJson(std::string json) {
  json_ = std::make_shared<JsonValue>();
  json_->content = JsonValue::Number{std::move(json)};
}

JsonValue& LiveOpsSettingsData::JsonToFill() {
  json_ = std::make_shared<JsonValue>();
  return *json_;
}

void LiveOpsSettingsData::FinishReading() {
  if (json_) SetJson(ToJson(*json_));
}
