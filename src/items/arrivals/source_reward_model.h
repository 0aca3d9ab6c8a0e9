/*
 * Holds the settings, the saved state and the model for presenting new generators. The settings
 * say which ids are worth presenting, and the saved set remembers which have been. The model
 * listens to board changes and writes to that set, which is what limits each id to one event.
 */
#pragma once

#include <vector>

#include "base/fields.h"
#include "base/ordered_set.h"
#include "board/board_change_notifier.h"
#include "config/settings.h"

struct SourceRewardData {
  // Only grows here: an id stays in it even after the generator has left the board.
  OrderedSet<int> discoveredSources = {};  // have been presented

  bool operator==(const SourceRewardData&) const = default;
  static constexpr auto fields =
      Fields(Field{"discoveredSources", &SourceRewardData::discoveredSources});
};

struct SourceRewardSettings {
  int sourceId = {};
  std::vector<int> exampleItems = {};  // of what it drops

  bool operator==(const SourceRewardSettings&) const = default;
  static constexpr auto fields = Fields(Field{"sourceId", &SourceRewardSettings::sourceId},
                                        Field{"exampleItems", &SourceRewardSettings::exampleItems});
};

struct SourceRewardManagerSettings {
  std::vector<SourceRewardSettings> items = {};

  bool operator==(const SourceRewardManagerSettings&) const = default;
  // The stored key differs from the member's name, so renaming the member must not change the
  // string.
  static constexpr auto fields =
      Fields(Field{"newSourcePopup", &SourceRewardManagerSettings::items});
};

// Tells, once in the life of a save, that a generator worth presenting has reached the board.
class SourceRewardModel {
 public:
  SourceRewardModel(SourceRewardData& data, const ISettings<SourceRewardManagerSettings>& settings,
                    const IBoardChangeNotifierModel& changes)
      : data_(data), settings_(settings), changes_(changes) {}
  // Nothing is heard before this call, and earlier changes are not looked at afterwards.
  void Initialize();

  // Carries the whole settings entry, so a listener has the example items at hand without a
  // search.
  Event<SourceRewardSettings> OnNewSourceRewarded;

 private:
  void HandleChanges(const EntryChanges& changes);
  void Evaluate(int itemId);

  // A reference to data owned elsewhere, which has to outlive this model; additions are written
  // straight into it.
  SourceRewardData& data_;
  const ISettings<SourceRewardManagerSettings>& settings_;
  const IBoardChangeNotifierModel& changes_;
  Subscriptions subscriptions_;
};
