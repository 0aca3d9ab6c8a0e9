#pragma once

#include <optional>
#include <string>
#include <vector>

#include "base/event.h"

class IBoardItemSettingsProvider;
class IItemDiscoveryTracker;
struct BoardItemSettings;

struct ProgressionItem {
  int id = {};
  bool isKnown = {};  // else a question mark stands for it

  bool operator==(const ProgressionItem&) const = default;
};

using ProgressionItems = std::vector<ProgressionItem>;

// What the page of an item shows.
struct ItemProgressionSettings {
  int selectedItemId = {};
  ProgressionItems itemProgression;  // its family
  ProgressionItems dropItems;
  ProgressionItems nextLevelDropItems;
  ProgressionItems generatedBy;  // one generator of each family that gives it
  std::string categoryNameTag;
};

// Every info button of the game opens the page of an item here.
class ItemProgressionModel {
 public:
  ItemProgressionModel(const IBoardItemSettingsProvider& catalog,
                       const IItemDiscoveryTracker& discovery)
      : catalog_(catalog), discovery_(discovery) {}

  bool IsOpenEnabled() const { return isOpenEnabled_; }
  void SetOpenEnabled(bool isEnabled) { isOpenEnabled_ = isEnabled; }

  bool HasPage(int itemId) const;  // the shown board knows it; Open throws for all others
  void Open(int itemId);
  void Close() { firstItemId_.reset(); }

  Event<ItemProgressionSettings> OnOpened;

 private:
  const BoardItemSettings& SettingsOf(int itemId) const;
  ProgressionItems FamilyOf(const BoardItemSettings& item) const;
  ProgressionItems DropsOf(const BoardItemSettings& item) const;
  ProgressionItems GeneratorsOf(const BoardItemSettings& item) const;

  const IBoardItemSettingsProvider& catalog_;
  const IItemDiscoveryTracker& discovery_;
  std::optional<int> firstItemId_;  // counts as known while the player browses on from it
  bool isOpenEnabled_ = true;
};
