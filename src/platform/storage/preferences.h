#pragma once

#include <map>
#include <mutex>
#include <string>
#include <string_view>
#include <variant>

// Small values under a name that outlive the program: whole numbers, floats and texts. A value
// answers only for its own type. Nothing is written before Save. Any thread may use them.
class Preferences {
 public:
  // Without a file they last as long as this object. A damaged file is set aside.
  explicit Preferences(std::string file = "");  // throws when it cannot be read now

  int GetInt(std::string_view key, int otherwise = 0) const;
  float GetFloat(std::string_view key, float otherwise = 0) const;
  std::string GetString(std::string_view key, std::string_view otherwise = "") const;
  bool HasKey(std::string_view key) const;

  void SetInt(std::string_view key, int value) { Set(key, value); }
  void SetFloat(std::string_view key, float value) { Set(key, value); }
  void SetString(std::string_view key, std::string_view value) { Set(key, std::string(value)); }
  void DeleteKey(std::string_view key);
  void DeleteAll();

  void Reload();  // takes what another program has saved since, unless there are changes here
  void Save();    // throws Error when it cannot be written; the old file is still whole then
  bool HasChanges() const;  // since the last Save

 private:
  using Value = std::variant<int, float, std::string>;
  using Values = std::map<std::string, Value, std::less<>>;

  void Set(std::string_view key, Value value);
  template <class T>
  T Get(std::string_view key, T otherwise) const;
  void Load();
  static Values Parse(std::string_view text);
  static std::string ToText(const Values& values);

  const std::string file_;
  mutable std::mutex lock_;
  std::mutex writing_;  // one file at a time, in the order of the calls
  Values values_;
  bool hasChanges_ = false;
};
