/*
 * Hands each call unchanged to the Preferences store given at construction. Nothing is cached,
 * checked or converted here, so what a missing key, a value of another type or a failed save leads
 * to is decided by the store alone.
 */
#include "toolkit/player_prefs.h"

#include "platform/storage/preferences.h"

void PlayerPrefs::DeleteAll() { store_.DeleteAll(); }
void PlayerPrefs::DeleteKey(const std::string& key) { store_.DeleteKey(key); }
float PlayerPrefs::GetFloat(const std::string& key, float defaultValue) {
  return store_.GetFloat(key, defaultValue);
}
int PlayerPrefs::GetInt(const std::string& key, int defaultValue) {
  return store_.GetInt(key, defaultValue);
}
std::string PlayerPrefs::GetString(const std::string& key, const std::string& defaultValue) {
  return store_.GetString(key, defaultValue);
}
bool PlayerPrefs::HasKey(const std::string& key) { return store_.HasKey(key); }
void PlayerPrefs::Save() { store_.Save(); }
void PlayerPrefs::SetFloat(const std::string& key, float value) { store_.SetFloat(key, value); }
void PlayerPrefs::SetInt(const std::string& key, int value) { store_.SetInt(key, value); }
void PlayerPrefs::SetString(const std::string& key, const std::string& value) {
  store_.SetString(key, value);
}
