/*
 * Offers two ways to follow settings: a store that announces the key of whatever is set through
 * it, and a single value that announces its own setters.
 */
#pragma once

#include <string>

#include "base/event.h"
#include "toolkit/player_prefs.h"

// Tells of every value that is set, not of deleted ones.
class PlayerPrefsNotifier : public PlayerPrefs {
 public:
  using PlayerPrefs::PlayerPrefs;
  void SetFloat(const std::string& key, float value) override;
  void SetInt(const std::string& key, int value) override;
  void SetString(const std::string& key, const std::string& value) override;

  Event<std::string> OnValueChanged;  // the key
};

// One key, read once.
class PlayerPrefsValue {
 public:
  PlayerPrefsValue(IPlayerPrefs& playerPrefs, std::string key);
  float GetFloat() const { return floatValue_; }
  int GetInt() const { return intValue_; }
  std::string GetString() const { return stringValue_; }
  void SetFloat(float value);
  void SetInt(int value);
  void SetString(const std::string& value);

  Event<> OnValueChanged;

 private:
  // Must outlive this object. What is set there directly neither changes the copies below nor
  // raises the event.
  IPlayerPrefs& playerPrefs_;
  const std::string key_;
  int intValue_;
  float floatValue_;
  std::string stringValue_;
};
