#pragma once

#include <optional>
#include <vector>

#include "base/fields.h"
#include "base/ordered_set.h"
#include "config/settings.h"
#include "values/most.h"

struct FeatureUnlockData;

struct RiggedDrop {
  int id = {};
  int amount = {};  // taps in a row

  bool operator==(const RiggedDrop&) const = default;
  static constexpr auto fields = Fields(
      Field{"id", &RiggedDrop::id}, Field{"amount", &RiggedDrop::amount, AtLeast(0), kMostPieces});
};

struct RiggedSourceSettings {
  static constexpr int kUsualStacks = -1;

  int sourceId = {};
  int initialStacks = {};  // of the first such generator that the player meets
  std::vector<RiggedDrop> riggedDrops = {};

  bool operator==(const RiggedSourceSettings&) const = default;
  static constexpr auto fields =
      Fields(Field{"sourceId", &RiggedSourceSettings::sourceId},
             Field{"initialStacks", &RiggedSourceSettings::initialStacks, kMostPieces},
             Field{"riggedDrops", &RiggedSourceSettings::riggedDrops});
};

struct RiggedItemsCatalogSettings {
  std::vector<RiggedSourceSettings> riggedSources = {};

  bool operator==(const RiggedItemsCatalogSettings&) const = default;
  static constexpr auto fields =
      Fields(Field{"riggedSources", &RiggedItemsCatalogSettings::riggedSources});
};

struct SourceDropCounterData {
  OrderedMap<int, int> manualSources = {};  // taps on all generators of an id
  OrderedSet<int> discoveredSources = {};

  bool operator==(const SourceDropCounterData&) const = default;
  static constexpr auto fields =
      Fields(Field{"manualSources", &SourceDropCounterData::manualSources},
             Field{"discoveredSources", &SourceDropCounterData::discoveredSources});
};

// The script of a new player's first taps. All generators of one id share theirs, and it moves on
// also while it is switched off.
class RiggedItemGenerator {
 public:
  RiggedItemGenerator(const FeatureUnlockData& unlocks,
                      const ISettings<RiggedItemsCatalogSettings>& settings,
                      SourceDropCounterData& counts)
      : unlocks_(unlocks), settings_(settings), counts_(counts) {}

  std::optional<int> GetRiggedItemId(int sourceId) const;  // none: the script is over
  int GetDropCount(int sourceId) const;
  void UpdateDropCounter(int sourceId) { ++counts_.manualSources[sourceId]; }

  // Answers only the first time that it hears of an id.
  std::optional<int> TakeSourceInitialStacks(int sourceId);

 private:
  std::optional<RiggedSourceSettings> ScriptOf(int sourceId) const;

  const FeatureUnlockData& unlocks_;
  const ISettings<RiggedItemsCatalogSettings>& settings_;
  SourceDropCounterData& counts_;
};
