/*
 * Turns the texts of the settings into callbacks that work out, when called, what to remind the
 * player of and after how long. CreateAll picks one text for each kind and binds it to a RemindOf
 * method or to AskBack. These test their own condition, read the models afresh and build their
 * instances through Remind; an empty list means that there is nothing to say. So the text is
 * settled once, at creation, while conditions and times are those of the moment of the call.
 */
#include "features/reminders/local_notification_factory.h"

#include <algorithm>

#include "base/ordered_map.h"
#include "board/cells/board_item_model.h"
#include "board/changes/board_entry_indexer.h"
#include "catalog/board_item_settings.h"
#include "economy/energy/energy.h"
#include "economy/energy/energy_settings.h"
#include "economy/shop/shop_section.h"
#include "economy/unlocks/feature_unlocks.h"
#include "features/reminders/live_ops_event_notification_helper.h"
#include "items/chests/chest_manager_model.h"
#include "items/generators/source_item_model.h"
#include "orders/order_manager_model.h"
#include "progress/tutorial_step_state_provider.h"
#include "shop/sales/daily_sale_model.h"
#include "toolkit/localization_provider.h"
#include "toolkit/localized_text.h"
#include "toolkit/random_items.h"

std::vector<LocalNotifiable> LocalNotificationFactory::CreateAll() const {
  std::vector<LocalNotifiable> kinds;
  const auto settings = settings_.Value();
  const auto add = [&](LocalNotificationType type, auto remind) {
    std::vector<Entry> entries;
    std::ranges::copy_if(
        settings->localNotifications, std::back_inserter(entries),
        [type](const Entry& entry) { return entry.notificationType == static_cast<int>(type); });
    // Leaves before Random would have to pick from an empty list.
    if (entries.empty()) return;
    // The callback outlives this call, so it holds the text and the function by value. The
    // function carries a raw pointer to the factory, which is why the Ref is tested before it
    // runs.
    kinds.emplace_back([self = Ref(*this), remind, entry = Random(entries, random_)] {
      return self ? remind(entry) : Reminders();  // the map may be gone
    });
  };
  using enum LocalNotificationType;
  add(EnergyFull, [this](const Entry& entry) { return RemindOfEnergy(entry); });
  add(DailyItems, [this](const Entry& entry) { return RemindOfSale(entry); });
  add(SourceRecharged, [this](const Entry& entry) { return RemindOfSources(entry); });
  add(ChestUnlock, [this](const Entry& entry) { return RemindOfChest(entry); });
  add(NoPlay, [this](const Entry& entry) { return AskBack(entry); });
  // Each threshold gets a callback and a pick among the texts of its own: thresholds of 3600 and
  // 86400 make two callbacks.
  for (const int seconds : settings->liveOpsTimeThreshold.startThresholdNotification) {
    add(LiveOpsStartThreshold, [this, seconds](const Entry& entry) {
      return RemindOfDate(entry, liveOps_.NextEventStart(), seconds);
    });
  }
  for (const int seconds : settings->liveOpsTimeThreshold.endThresholdNotification) {
    add(LiveOpsEndThreshold, [this, seconds](const Entry& entry) {
      return RemindOfDate(entry, liveOps_.NextEventEnd(), seconds);
    });
  }
  return kinds;
}

LocalNotificationInstance LocalNotificationFactory::Remind(const Entry& entry,
                                                           TimeSpan timeToNotify,
                                                           const std::string& titleArgument) const {
  const std::string title = texts_.GetTranslation(entry.title);
  // When FillPlaces returns nothing, the translated title is used as it stands.
  return {entry.notificationType, FillPlaces(title, {titleArgument}).value_or(title),
          texts_.GetTranslation(entry.body), timeToNotify};
}

// Of the energy, and of what it is spent on.
LocalNotificationFactory::Reminders LocalNotificationFactory::RemindOfEnergy(
    const Entry& entry) const {
  if (!lessons_.MainSequenceCompleted()) return {};
  // Energy above the maximum counts as nothing missing, not as a negative time.
  const int missing = std::max(energy_.MaxEnergy() - energy_.CurrentEnergy(), 0);
  // A maxRechargeTimer of 120 with 30 units missing gives 3600 seconds.
  float seconds = energy_.Settings()->maxRechargeTimer * static_cast<float>(missing);
  const auto settings = settings_.Value();
  for (const BoardEntryModel* cell : board_.ManualSourceEntries()) {
    const int id = cell->Item()->Id();
    const bool isExcluded =
        std::ranges::count(settings->rechargeNotificationExcludedSources, id,
                           &RechargeNotificationExcludedSourceSettings::source) > 0;
    if (isExcluded) continue;
    // The slowest one decides: with 3600 seconds for the energy and 5400 for a generator, the
    // reminder waits 5400. An excluded generator never gets here and cannot delay it.
    seconds = std::max(seconds, SourceOf(*cell->Item())->TimeToMaxChargesInSeconds());
  }
  return {Remind(entry, NotificationUtils::GetSafeTimeSpan(seconds, entry.persistent))};
}

LocalNotificationFactory::Reminders LocalNotificationFactory::RemindOfSale(
    const Entry& entry) const {
  // Holds only while the section is enabled and nothing has been bought from the sale. No wait is
  // worked out, so the time span is zero.
  if (!unlocks_.IsShopSectionEnabled(ShopSection::DailySale) || !sale_.NoItemsPurchased()) {
    return {};
  }
  return {Remind(entry, TimeSpan())};
}

// Of those generators that somebody waits for, the earliest first.
LocalNotificationFactory::Reminders LocalNotificationFactory::RemindOfSources(
    const Entry& entry) const {
  if (!lessons_.MainSequenceCompleted()) return {};
  const auto settings = settings_.Value();
  const auto& rules = settings->sourceRechargeNotification;
  // Finds the generator of a family that will be full first. Full ones and those that do not
  // recharge are passed over, and null means that none is left. On a tie the one found first
  // stays.
  const auto nextToFill = [this](int family) {
    const BoardItemModel* next = nullptr;
    for (const BoardEntryModel* cell : board_.ManualSourceEntries()) {
      const BoardItemModel& item = *cell->Item();
      const BaseSourceItemModel& source = *SourceOf(item);
      if (GetItemCategory(item.Id()) != family) continue;
      if (source.IsFull() || !source.IsRechargeable()) continue;
      if (!next || source.TimeToMaxCharges() < SourceOf(*next)->TimeToMaxCharges()) next = &item;
    }
    return next;
  };
  // Keyed by the generator's item id, so that several orders waiting for the same one do not each
  // bring a reminder.
  OrderedMap<int, const BoardItemModel*> sources;
  for (const OrderPtr& order : orders_.ActiveOrders()) {
    for (const auto& [itemId, progress] : order->Progress()) {
      if (progress.IsComplete()) continue;
      // The first rule for the item's category names the family of generators to look for. An item
      // without a rule brings no reminder.
      const auto rule = std::ranges::find(rules.sourceTrigger, GetItemCategory(itemId),
                                          &SourceTriggerNotificationSettings::questFamily);
      if (rule == rules.sourceTrigger.end()) continue;
      const BoardItemModel* source = nextToFill(rule->sourceFamily);
      if (source) sources.Add(source->Id(), source);
    }
  }
  Reminders reminders;
  for (const auto& [id, source] : sources) {
    const TimeSpan time = SourceOf(*source)->TimeToMaxCharges();
    reminders.push_back(Remind(entry, NotificationUtils::GetSafeTimeSpan(time, entry.persistent),
                               texts_.GetTranslation(source->NameTag())));
  }
  // Sorting must come before the cut, so that the generators dropped are those that fill last.
  // With 30, 10 and 20 minutes and a maximum of 2, those of 10 and 20 remain.
  std::ranges::stable_sort(reminders, {}, &LocalNotificationInstance::timeToNotify);
  // A negative maximum counts as zero. Cast directly to size_t it would become a huge number and
  // cut nothing.
  const auto most = static_cast<size_t>(std::max(rules.maximumSourceNotifications, 0));
  if (reminders.size() > most) reminders.resize(most);
  return reminders;
}

LocalNotificationFactory::Reminders LocalNotificationFactory::RemindOfChest(
    const Entry& entry) const {
  const ChestModel* chest = chests_.CurrentOpeningChestOnBoard();
  if (!chest) return {};
  // The time left goes in as it is; the persistent flag of the entry plays no part here.
  return {Remind(entry, chest->OpenTimeLeft())};
}

LocalNotificationFactory::Reminders LocalNotificationFactory::AskBack(const Entry& entry) const {
  if (!lessons_.MainSequenceCompleted()) return {};
  Reminders reminders;
  // Each configured delay gives a reminder of its own, all with the same text.
  for (const int seconds : settings_->noPlayTimeNotification) {
    reminders.push_back(
        Remind(entry, NotificationUtils::GetSafeTimeSpan(seconds, entry.persistent)));
  }
  return reminders;
}

LocalNotificationFactory::Reminders LocalNotificationFactory::RemindOfDate(
    const Entry& entry, std::optional<TimeSpan> left, int secondsBefore) const {
  if (!left) return {};
  // With 5 hours left and a threshold of 7200 seconds the reminder is due in 3 hours. Once the
  // threshold has passed the difference is negative, and GetSafeTimeSpan receives it together with
  // the persistent flag.
  const TimeSpan time = NotificationUtils::GetSafeTimeSpan(
      *left - TimeSpan::FromSeconds(secondsBefore), entry.persistent);
  // The title gets whole hours, rounded down: 7200 becomes 2, and 5400 becomes 1.
  LocalNotificationInstance reminder = Remind(entry, time, std::to_string(secondsBefore / 3600));
  // Keeps the full time to the date itself, not the earlier time of the reminder.
  reminder.isOver = *left;
  return {std::move(reminder)};
}
