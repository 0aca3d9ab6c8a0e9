/*
 * Declares the factory that turns notification settings and the state of the game into callbacks
 * that yield local notifications. It keeps no state of its own besides references to the models it
 * asks, so each callback sees them as they are when it runs. Being Referable lets the callbacks
 * notice that the factory is gone and return nothing.
 */
#pragma once

#include <string>
#include <vector>

#include "ads/reminders/local_notifications.h"
#include "base/ref.h"
#include "features/reminders/local_notification_settings.h"

class BoardEntryIndexer;
class DailySaleModel;
class IChestManagerModel;
class IEnergyModel;
class IFeatureUnlockModel;
class ILocalizationProvider;
class IOrderManagerModel;
class IRandomProvider;
class ITutorialStepStateProvider;
class LiveOpsEventNotificationHelper;

// Knows what on a map the player may be reminded of.
class LocalNotificationFactory : public Referable {
 public:
  // Only references are kept, so what is passed in must outlive the factory.
  LocalNotificationFactory(const ISettings<LocalNotificationSettings>& settings,
                           const IEnergyModel& energy, const BoardEntryIndexer& board,
                           const IOrderManagerModel& orders, const IChestManagerModel& chests,
                           const LiveOpsEventNotificationHelper& liveOps,
                           const DailySaleModel& sale, const IFeatureUnlockModel& unlocks,
                           const ITutorialStepStateProvider& lessons,
                           const ILocalizationProvider& texts, IRandomProvider& random)
      : settings_(settings),
        energy_(energy),
        board_(board),
        orders_(orders),
        chests_(chests),
        liveOps_(liveOps),
        sale_(sale),
        unlocks_(unlocks),
        lessons_(lessons),
        texts_(texts),
        random_(random) {}

  // Of several texts of one kind the map keeps one.
  std::vector<LocalNotifiable> CreateAll() const;

 private:
  using Entry = LocalNotificationEntrySettings;
  using Reminders = std::vector<LocalNotificationInstance>;

  // The common last step of the methods below: it translates title and body and sets the argument
  // into the title.
  LocalNotificationInstance Remind(const Entry& entry, TimeSpan timeToNotify,
                                   const std::string& titleArgument = "") const;
  Reminders RemindOfEnergy(const Entry& entry) const;
  Reminders RemindOfSale(const Entry& entry) const;
  // May return several reminders, sorted by time and cut to the maximum of the settings.
  Reminders RemindOfSources(const Entry& entry) const;
  Reminders RemindOfChest(const Entry& entry) const;
  Reminders AskBack(const Entry& entry) const;
  // Without a value in left there is no date, and the list is empty.
  Reminders RemindOfDate(const Entry& entry, std::optional<TimeSpan> left, int secondsBefore) const;

  const ISettings<LocalNotificationSettings>& settings_;
  const IEnergyModel& energy_;
  const BoardEntryIndexer& board_;
  const IOrderManagerModel& orders_;
  const IChestManagerModel& chests_;
  const LiveOpsEventNotificationHelper& liveOps_;
  const DailySaleModel& sale_;
  const IFeatureUnlockModel& unlocks_;
  const ITutorialStepStateProvider& lessons_;
  const ILocalizationProvider& texts_;
  // Not const, because picking a text draws from it. CreateAll can still be const, as the
  // reference itself does not change.
  IRandomProvider& random_;
};
