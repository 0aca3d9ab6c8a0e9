/*
 * Turns user property values into the text that the analytics service gets, and lists them in the
 * log.
 */
#include "online/firebase_analytics.h"

#include "base/error.h"
#include "base/log.h"

std::optional<std::string> UserPropertyText(const UserPropertyValue& value) {
  if (const auto* text = std::get_if<std::string>(&value)) {
    return text->empty() ? std::nullopt : std::optional(*text);
  }
  // The visitor is compiled for the string alternative as well, though strings have already
  // returned above.
  return std::visit([](const auto& number) { return fmt::format("{}", number); }, value);
}

void FirebaseUserPropertyManager::LogAllProperties() const {
  for (const auto& [key, property] : properties_) {
    LogInfo("<color=#FFA500>{}: {}</color>", key,
            UserPropertyText(property->ValueObject()).value_or(""));
  }
}

// Kept out of the GetOrCreate template, which needs only the type names for its message.
void FirebaseUserPropertyManager::ThrowOtherType(const std::string& key, std::string_view present,
                                                 std::string_view wanted) {
  throw InvalidOperationError(fmt::format(
      "Firebase user property with key {} already in use as {}.But you tried to access as {}.", key,
      present, wanted));
}
