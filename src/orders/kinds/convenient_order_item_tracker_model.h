#pragma once

#include <vector>

#include "config/settings.h"

class BoardGrid;
class BoardItemModel;
class IAnalytics;
class IDateTimeProvider;
class IFeatureUnlockModel;
struct ConvenientOrderCollectionSettings;
struct OrderManagerData;

// Knows whether it is time for a convenient order, and which items have lain long enough for one.
class ConvenientOrderItemTrackerModel {
 public:
  ConvenientOrderItemTrackerModel(OrderManagerData& data,
                                  const ISettings<ConvenientOrderCollectionSettings>& settings,
                                  const IFeatureUnlockModel& unlocks, const BoardGrid& grid,
                                  const IAnalytics& playTime, const IDateTimeProvider& clock)
      : data_(data),
        settings_(settings),
        unlocks_(unlocks),
        grid_(grid),
        playTime_(playTime),
        clock_(clock) {}

  bool IsDue() const;
  bool HasRoom() const;
  void StartInterval();

  std::vector<int> TrackAvailableItems() const;  // the oldest first; none while it is switched off

 private:
  bool Qualifies(const BoardItemModel& item) const;

  OrderManagerData& data_;
  const ISettings<ConvenientOrderCollectionSettings>& settings_;
  const IFeatureUnlockModel& unlocks_;
  const BoardGrid& grid_;
  const IAnalytics& playTime_;
  const IDateTimeProvider& clock_;
};
