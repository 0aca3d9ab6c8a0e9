#pragma once

#include <concepts>
#include <memory>
#include <optional>

#include "config/settings.h"
#include "economy/unlocks/feature_unlocks.h"
#include "events/event_calendar.h"
#include "events/event_history_data.h"
#include "events/event_model.h"

// What tells one kind of event from another:
//
//   struct DashKind {
//     using Base = TrackEventModel;                 // or BaseEventModel, for one without a track
//     using Data = DashEventData;                   // its record in the save
//     using Balance = DashEventBalanceSettings;     // has generalSettings
//     using Schedules = RemoteDashEventScheduleCatalogSettings;
//     using MockSchedules = RemoteDashEventScheduleCatalogMockSettings;
//     using Balances = RemoteDashEventBalanceCatalogSettings;
//     static constexpr EventType kType = EventType::Dash;
//     static constexpr FeatureSwitch kFeature = FeatureSwitch::DashEvent;
//     static constexpr auto kRecords = &EventHistoryData::dashEvents;
//     static constexpr const char* kMockSwitch = "DashEventsUseMock";
//     static void FillNew(Data& record, const Balance& balance);  // beyond what all records have
//   };
//   class DashEventModel : public EventOf<DashKind> { … };
template <class Kind>
struct EventCatalogs {
  EventCatalogs(const typename Kind::Schedules& schedules,
                const typename Kind::MockSchedules& mockSchedules,
                const typename Kind::Balances& balances)
      : schedules(schedules), mockSchedules(mockSchedules), balances(balances) {}

  const typename Kind::Schedules& schedules;
  const typename Kind::MockSchedules& mockSchedules;
  const typename Kind::Balances& balances;
};

template <class Kind>
class EventOf : public Kind::Base {
 public:
  using Data = typename Kind::Data;
  using Balance = typename Kind::Balance;

  EventOf(const EventServices& services, const EventCatalogs<Kind>& catalogs)
      : Kind::Base(services), catalogs_(catalogs) {
    const auto changed = [this] { this->OnSettingsChanged.Raise(); };
    changes_ += catalogs.schedules.OnUpdate.Subscribe(changed);
    changes_ += catalogs.mockSchedules.OnUpdate.Subscribe(changed);
    changes_ += catalogs.balances.OnUpdate.Subscribe(changed);
  }

  EventType ModelEventType() const final { return Kind::kType; }
  bool IsEventUnlocked() const final { return this->Services().unlocks.IsEnabled(Kind::kFeature); }

  // Both are null while the calendar has no event.
  const Data* GetEventData() const { return EventRecord(); }
  const Balance* GetBalance() const { return balance_.get(); }

  void ChooseEvent() final {
    const auto calendar = IsMockSwitchedOn(this->Services(), Kind::kMockSwitch)
                              ? CalendarOf(catalogs_.mockSchedules)
                              : CalendarOf(catalogs_.schedules);
    const EventScheduleSettings* entry = FindCurrentEvent(*calendar, this->Services());
    balance_ = entry ? FindBalance(entry->balanceId) : nullptr;
    this->SetRecord(balance_ ? FindOrCreateRecord(*entry) : nullptr);
    if (!balance_) return;
    if constexpr (std::derived_from<Data, TrackEventData>) {
      this->ReplaceLostRewards(balance_->rewards);
    }
    this->Services().unlocks.UpdateEventSettings(Kind::kFeature,
                                                 balance_->generalSettings.featureUnlockSettings);
  }

 protected:
  std::vector<EventData*> Records() const final {
    std::vector<EventData*> records;
    for (auto& [id, record] : History()) records.push_back(&record);
    return records;
  }
  Data* EventRecord() const { return static_cast<Data*>(this->Record()); }
  auto AllBalances() const { return catalogs_.balances.Value(); }

  // Also of an event that is over. When the calendar has forgotten it, the first of its template
  // has to do.
  std::shared_ptr<const Balance> BalanceOf(const EventData& event) const {
    if (&event == this->Record()) return balance_;
    const std::optional<int> balanceId = BalanceIdOf(event.eventId);
    const auto own = FindBalanceWhere(
        [balanceId](const auto& settings) { return settings.balanceId == balanceId; });
    return own ? own : FindBalanceWhere([&event](const auto& settings) {
      return settings.templateId == event.templateId;
    });
  }

 private:
  auto& History() const { return this->Services().history.*Kind::kRecords; }

  template <class Catalog>
  static std::shared_ptr<const EventScheduleCatalogSettings> CalendarOf(const Catalog& catalog) {
    return catalog.Value();
  }

  std::optional<int> BalanceIdOf(int eventId) const {
    for (const auto& calendar :
         {CalendarOf(catalogs_.schedules), CalendarOf(catalogs_.mockSchedules)}) {
      for (const EventScheduleSettings& entry : calendar->entries) {
        if (entry.uid == eventId) return entry.balanceId;
      }
    }
    return {};
  }

  std::shared_ptr<const Balance> FindBalanceWhere(const auto& isMeant) const {
    const auto catalog = catalogs_.balances.Value();
    for (const Balance& balance : catalog->entries) {
      if (isMeant(balance.generalSettings)) return {catalog, &balance};
    }
    return nullptr;
  }

  std::shared_ptr<const Balance> FindBalance(int balanceId) const {
    auto balance = FindBalanceWhere(
        [balanceId](const auto& settings) { return settings.balanceId == balanceId; });
    if (!balance) LogMissingBalance(balanceId);
    return balance;
  }

  Data* FindOrCreateRecord(const EventScheduleSettings& entry) {
    if (Data* known = History().Find(entry.uid)) {
      if (!known->templateId) known->templateId = balance_->generalSettings.templateId;
      return known;
    }
    const auto dates = this->Services().time.CreateDates(entry);
    if (!dates) return nullptr;
    Data& record = History()[entry.uid];
    record.eventId = entry.uid;
    record.eventStatus = EventStatus::Unavailable;
    record.dates = *dates;
    record.templateId = balance_->generalSettings.templateId;
    Kind::FillNew(record, *balance_);
    return &record;
  }

  const EventCatalogs<Kind> catalogs_;
  std::shared_ptr<const Balance> balance_;
  Subscriptions changes_;
};
