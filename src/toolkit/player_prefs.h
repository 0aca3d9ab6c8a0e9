#pragma once

#include <functional>
#include <memory>
#include <string>
#include <type_traits>

#include "base/event.h"
#include "base/main_thread.h"
#include "base/task.h"

class Preferences;

// Small settings and switches that outlive the game. Main thread only.
class IPlayerPrefs {
 public:
  virtual ~IPlayerPrefs() = default;
  virtual void DeleteAll() = 0;
  virtual void DeleteKey(const std::string& key) = 0;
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
  Preferences& store_;
};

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
  IPlayerPrefs& playerPrefs_;
  const std::string key_;
  int intValue_;
  float floatValue_;
  std::string stringValue_;
};

// The same from any thread: one operation after another, all on the main thread. Called there while
// no other is under way, it is done when the call returns.
class AsyncPlayerPrefs {
 public:
  AsyncPlayerPrefs(Preferences& store, MainThread& mainThread);
  ~AsyncPlayerPrefs();
  Task<> DeleteAll();
  Task<> DeleteKey(std::string key);
  Task<float> GetFloat(std::string key, float defaultValue = 0);
  Task<int> GetInt(std::string key, int defaultValue = 0);
  Task<std::string> GetString(std::string key, std::string defaultValue = "");
  Task<bool> HasKey(std::string key);
  Task<> Save();
  Task<> SetFloat(std::string key, float value);
  Task<> SetInt(std::string key, int value);
  Task<> SetString(std::string key, std::string value);

 private:
  class Queue;
  using Answer = std::function<void()>;  // tells who asked

  template <class F>
  auto DoSafeTask(F operation) -> Task<std::invoke_result_t<F&, Preferences&>>;

  MainThread& mainThread_;
  std::shared_ptr<Queue> queue_;  // operations that were asked for are carried out without us
};
