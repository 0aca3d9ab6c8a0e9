/*
 * Stores a setting first and raises the event afterwards, so a listener that reads it back finds
 * the new value. PlayerPrefsValue also updates its own copy before raising.
 */
#include "toolkit/spare/player_prefs_notifier.h"

#include <utility>

void PlayerPrefsNotifier::SetFloat(const std::string& key, float value) {
  PlayerPrefs::SetFloat(key, value);
  OnValueChanged.Raise(key);
}
void PlayerPrefsNotifier::SetInt(const std::string& key, int value) {
  PlayerPrefs::SetInt(key, value);
  OnValueChanged.Raise(key);
}
void PlayerPrefsNotifier::SetString(const std::string& key, const std::string& value) {
  PlayerPrefs::SetString(key, value);
  OnValueChanged.Raise(key);
}

// The reads use key_, since the parameter has been moved from; key_ must therefore stay declared
// before the three values.
PlayerPrefsValue::PlayerPrefsValue(IPlayerPrefs& playerPrefs, std::string key)
    : playerPrefs_(playerPrefs),
      key_(std::move(key)),
      intValue_(playerPrefs.GetInt(key_)),
      floatValue_(playerPrefs.GetFloat(key_)),
      stringValue_(playerPrefs.GetString(key_)) {}

void PlayerPrefsValue::SetFloat(float value) {
  playerPrefs_.SetFloat(key_, value);
  floatValue_ = value;
  OnValueChanged.Raise();
}
void PlayerPrefsValue::SetInt(int value) {
  playerPrefs_.SetInt(key_, value);
  // The copies of the other two types keep their old values.
  intValue_ = value;
  OnValueChanged.Raise();
}
void PlayerPrefsValue::SetString(const std::string& value) {
  playerPrefs_.SetString(key_, value);
  stringValue_ = value;
  OnValueChanged.Raise();
}
