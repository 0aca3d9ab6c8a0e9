/*
 * Bundles references to the shared models that an event uses. BaseEventModel keeps a copy of the
 * bundle, but a copy still refers to the same objects, which must outlive the event. The types are
 * only declared here, so code that calls one needs its own header.
 */
#pragma once

class EventTimeProcessorModel;
class IAnalytics;
class IAnalyticsManager;
class IBoardItemSettingsProvider;
class IFeatureUnlockModel;
class IPlayerPrefs;
class IRewardManagerModel;
class LiveOpsRewardResolver;
struct EventHistoryData;

// What every event works with; all are found in the scope of the map.
struct EventServices {
  EventServices(EventTimeProcessorModel& time, EventHistoryData& history,
                IFeatureUnlockModel& unlocks, const LiveOpsRewardResolver& resolver,
                IRewardManagerModel& rewards, const IBoardItemSettingsProvider& items,
                IPlayerPrefs& preferences, IAnalyticsManager& analytics, IAnalytics& counters)
      : time(time),
        history(history),
        unlocks(unlocks),
        resolver(resolver),
        rewards(rewards),
        items(items),
        preferences(preferences),
        analytics(analytics),
        counters(counters) {}

  EventTimeProcessorModel& time;
  // EventOf finds the map of its kind in here through Kind::kRecords, and the events hold pointers
  // to the records inside.
  EventHistoryData& history;  // of the save
  IFeatureUnlockModel& unlocks;
  const LiveOpsRewardResolver& resolver;
  IRewardManagerModel& rewards;
  const IBoardItemSettingsProvider& items;
  IPlayerPrefs& preferences;
  IAnalyticsManager& analytics;
  IAnalytics& counters;
};
