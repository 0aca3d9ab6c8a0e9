#pragma once

#include <memory>
#include <optional>
#include <span>
#include <string>
#include <vector>

#include "app/testing/bound_settings.h"
#include "base/json_value.h"

// A setting with one mistake in it, such as its author makes.
struct BrokenSetting {
  std::string key;
  std::string text;
  std::string mistake;                // "rewards[].amount is -1"
  std::shared_ptr<const void> value;  // what the game reads
};

// Makes all mistakes that a setting can have, one by one: members and elements are missing, empty,
// doubled, or have a value that nobody meant.
class SettingBreaker {
 public:
  explicit SettingBreaker(BoundSetting setting);

  int Count() const { return static_cast<int>(mistakes_.size()); }
  // None: it makes no sense there, the game refuses it, or nothing is different.
  std::optional<BrokenSetting> Make(int number) const;
  std::optional<BrokenSetting> MakeFrom(int number) const;  // the next one that is left
  std::vector<int> Numbers() const;  // of all that are left, without those that mean the same

 private:
  // Member names from the root. "[]" is any element, "#" a member that is named by a number.
  using Place = std::vector<std::string>;

  struct Mistake {
    Place place;
    int change;  // which of the table
    int only;    // which of the values at that place; -1: all
  };

  void Collect(const JsonValue& value, Place& at, std::vector<std::pair<Place, int>>& places) const;
  std::shared_ptr<const void> Read(const std::string& text) const;  // null: refused

  const BoundSetting setting_;
  JsonValue whole_;
  std::shared_ptr<const void> value_;
  std::vector<Mistake> mistakes_;
};
