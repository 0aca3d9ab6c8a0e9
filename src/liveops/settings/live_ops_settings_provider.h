#pragma once

#include <map>
#include <memory>

#include "config/remote_settings.h"
#include "liveops/calendar/live_ops_calendar.h"
#include "liveops/settings/live_ops_settings.h"

class LiveOpsVisualsDatabase;

// What the configuration has for each template, by its number.
struct LiveOpsSettingsFamilies {
  template <class T>
  using Family = OrderedMap<int, RemoteConfigObject<T>*>;

  Family<LiveOpsTemplateScheduleCatalogSettings> schedules;
  Family<LiveOpsTemplateBalanceCatalogSettings> balances;
  Family<LiveOpsTemplateIAPCatalogSettings> offers;
  Family<LiveOpsTemplateSettings> templates;

  static LiveOpsSettingsFamilies Of(const RemoteSettings& settings);
};

// The settings of all events, for one map. Whatever is wrong with one of them is logged and stops
// that event only. What was read first holds for the whole map, except for templates; an event that
// the settings no longer know goes on with the copy in its record.
class LiveOpsSettingsProvider {
 public:
  using Templates = OrderedMap<int, std::shared_ptr<const LiveOpsTemplateSettings>>;

  struct BalanceAndTemplate {
    std::shared_ptr<const LiveOpsBalanceSettings> balance;
    std::shared_ptr<const LiveOpsTemplateSettings> settings;
  };

  LiveOpsSettingsProvider(const LiveOpsSettingsFamilies& families,
                          const LiveOpsVisualsDatabase& looks, const IDateTimeProvider& clock)
      : families_(families), looks_(looks), clock_(clock) {}

  void Initialize();

  const Templates& AvailableTemplateEntries() const { return templates_; }

  // Null: there is none, or it is wrong.
  const LiveOpsCalendar* TryGetTemplateScheduleCatalogSettings(int templateId,
                                                               bool logCacheMessage = false);
  const std::vector<LiveOpsIAPSettings>* TryGetIAPSettings(int templateId);

  // These two keep the copy in the record up to date.
  std::optional<LiveOpsScheduleSettings> TryGetScheduleSettings(LiveOpsData& event);
  std::optional<BalanceAndTemplate> TryGetBalanceAndTemplateSettings(LiveOpsData& event);

  // Dates that come back are reckoned around the present; this does so again, by the old rules.
  void UpdateRecurrentSchedules();

  // In any calendar, also in one that was refused.
  std::optional<LiveOpsScheduleSettings> ForceGetScheduleSettings(int uid) const;

  Event<> OnTemplateInstancesUpdate;
  // The new values hold from the next map on.
  Event<> OnScheduleInstancesUpdate;
  Event<> OnBalanceInstancesUpdate;
  Event<> OnIAPInstancesUpdate;

 private:
  struct Schedule {
    std::shared_ptr<const LiveOpsTemplateScheduleCatalogSettings> settings;
    LiveOpsCalendar calendar;
  };
  using Balances = std::shared_ptr<const LiveOpsTemplateBalanceCatalogSettings>;
  using Offers = std::shared_ptr<const LiveOpsTemplateIAPCatalogSettings>;

  void HandleTemplateChanged(int templateId);
  bool HasRightId(int templateId, const LiveOpsTemplateSettings* settings) const;
  bool SharesUids(const LiveOpsCalendar& calendar) const;
  const LiveOpsTemplateBalanceCatalogSettings* TryGetBalances(int templateId, bool logCacheMessage);
  bool Fit(const LiveOpsBalanceSettings& balance, const LiveOpsTemplateSettings& settings,
           bool logCacheMessage) const;

  const LiveOpsSettingsFamilies& families_;
  const LiveOpsVisualsDatabase& looks_;
  const IDateTimeProvider& clock_;

  Templates templates_;
  std::map<int, Schedule> schedules_;
  std::map<int, Balances> balances_;
  std::map<int, Offers> offers_;
  Subscriptions changes_;
};
