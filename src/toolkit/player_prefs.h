/*
 * An interface for typed settings under string keys, and an implementation that works on a
 * Preferences store. Code that takes the interface can be given another implementation.
 */
#pragma once

#include <string>

// Declared only, since a reference needs no more; users of this header do not pull in the storage
// header.
class Preferences;

// Small settings and switches that outlive the game. Main thread only.
class IPlayerPrefs {
 public:
  virtual ~IPlayerPrefs() = default;
  virtual void DeleteAll() = 0;
  virtual void DeleteKey(const std::string& key) = 0;
  // Default arguments follow the type through which a call is made, not the object. Keep those of
  // the getters equal here and in PlayerPrefs, or the same call would fall back to different
  // values.
  virtual float GetFloat(const std::string& key, float defaultValue = 0) = 0;
  virtual int GetInt(const std::string& key, int defaultValue = 0) = 0;
  virtual std::string GetString(const std::string& key, const std::string& defaultValue = "") = 0;
  virtual bool HasKey(const std::string& key) = 0;
  virtual void Save() = 0;
  virtual void SetFloat(const std::string& key, float value) = 0;
  virtual void SetInt(const std::string& key, int value) = 0;
  virtual void SetString(const std::string& key, const std::string& value) = 0;
};

class PlayerPrefs : public IPlayerPrefs {
 public:
  explicit PlayerPrefs(Preferences& store) : store_(store) {}
  void DeleteAll() override;
  void DeleteKey(const std::string& key) override;
  float GetFloat(const std::string& key, float defaultValue = 0) override;
  int GetInt(const std::string& key, int defaultValue = 0) override;
  std::string GetString(const std::string& key, const std::string& defaultValue = "") override;
  bool HasKey(const std::string& key) override;
  void Save() override;
  void SetFloat(const std::string& key, float value) override;
  void SetInt(const std::string& key, int value) override;
  void SetString(const std::string& key, const std::string& value) override;

 private:
  // Not owned: the store has to outlive this object.
  Preferences& store_;
};
