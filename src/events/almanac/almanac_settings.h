/*
 * Describes the event's configurable values as plain structs, with tables that tie each stored key
 * to a member and, for many numbers, to a range. A balance entry gathers the general values, point
 * multipliers, rewards, daily tasks and monthly tasks of one event. MakeDailyMissions and
 * MakeMonthlyMission turn the task parts into missions, and ZidezadePassEventMissionsModel reads
 * the window size, toggle and reset times. The aliases at the end bind the top-level structs to
 * the keys under which they are configured.
 */
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "config/remote_facade.h"
#include "events/almanac/almanac_data.h"
#include "events/event_settings.h"
#include "values/currency_type.h"
#include "values/most.h"
#include "values/reset_type_settings.h"

// Adds no members, so the table and the comparison come from the base. Two facades below share
// this type and differ by key alone.
struct ZidezadePassEventScheduleCatalogSettings : EventScheduleCatalogSettings {};

struct ZidezadePassEventGeneralSettings : EventGeneralSettings {
  int eventSkinId = {};
  std::string standardPremiumPassProductId = {};  // empty: no edition is for sale
  std::string variantPremiumPassProductId = {};   // empty: there is only one
  // While false, the missions model reports no fulfilled tasks and hands none out, though Bind
  // still makes them.
  bool dailyMissionsToggle = {};
  bool orderPointsToggle = {};
  ResetTypeSettings resetSettings = {};  // when the day's tasks are renewed

  // Compares the base part as well as the members. A new member joins the comparison by itself,
  // but has to be added to the table below by hand.
  bool operator==(const ZidezadePassEventGeneralSettings&) const = default;
  using Self = ZidezadePassEventGeneralSettings;
  // The base's table is passed in first, so the base's keys and the ones added here describe one
  // object.
  static constexpr auto fields =
      Fields(EventGeneralSettings::fields, Field{"eventSkinId", &Self::eventSkinId},
             Field{"standardPremiumPassProductId", &Self::standardPremiumPassProductId},
             Field{"variantPremiumPassProductId", &Self::variantPremiumPassProductId},
             Field{"dailyMissionsToggle", &Self::dailyMissionsToggle},
             Field{"orderPointsToggle", &Self::orderPointsToggle},
             Field{"resetSettings", &Self::resetSettings});
};

// How many points a page takes, for those who have done at most so many quests.
struct ZidezadePassPointsRequirementMultiplierSettings {
  int questUidThreshold = {};
  float multiplier = {};

  bool operator==(const ZidezadePassPointsRequirementMultiplierSettings&) const = default;
  using Self = ZidezadePassPointsRequirementMultiplierSettings;
  // The factor has a floor of 0.01, which puts zero and negative values out of range. The
  // threshold has no bound.
  static constexpr auto fields = Fields(Field{"questUidThreshold", &Self::questUidThreshold},
                                        Field{"multiplier", &Self::multiplier, AtLeast(0.01)});
};

// One candidate for the day's list. It is dropped unless itemId is among the items available that
// day; otherwise its values are copied as they stand, without the rounding that order points get.
struct ZidezadePassItemMergeMissionSettings {
  int itemId = {};
  int quantityAsked = {};
  int pointsRewarded = {};

  bool operator==(const ZidezadePassItemMergeMissionSettings&) const = default;
  using Self = ZidezadePassItemMergeMissionSettings;
  static constexpr auto fields =
      Fields(Field{"itemId", &Self::itemId},
             Field{"quantityAsked", &Self::quantityAsked, AtLeast(0), kMostOfACurrency},
             Field{"pointsRewarded", &Self::pointsRewarded, AtLeast(0), kMostOfACurrency});
};

// A recipe, not a finished task: each order task draws its own number of orders and earns that
// number times pointRate, rounded to the interval in the daily settings.
struct ZidezadePassOrderMissionSettings {
  // An exact number here: the maker adds this many order tasks, even when that is more than
  // maxGeneratedPerDay.
  int maxOfType = {};
  int ordersMin = {};
  int ordersMax = {};  // never comes, unless both are equal
  int pointRate = {};  // for each order

  bool operator==(const ZidezadePassOrderMissionSettings&) const = default;
  using Self = ZidezadePassOrderMissionSettings;
  static constexpr auto fields =
      Fields(Field{"maxOfType", &Self::maxOfType, AtLeast(0), kMostPieces},
             Field{"ordersMin", &Self::ordersMin, AtLeast(0), kMostPieces},
             Field{"ordersMax", &Self::ordersMax, AtLeast(0), kMostPieces},
             Field{"pointRate", &Self::pointRate, AtLeast(0), kMostOfACurrency});
};

// One candidate that counts coins, not transactions: earning 50 at once moves it by 50. Soft and
// Hard are the currencies accepted; an entry with another one is logged and skipped.
struct ZidezadePassCurrencyMissionSettings {
  // A task moves only when the wallet reports the same kind of transaction, so spending does
  // nothing for an Earn task.
  TransactionType transactionType = {};
  CurrencyType currencyType = {};
  int quantityAsked = {};
  int pointsRewarded = {};

  bool operator==(const ZidezadePassCurrencyMissionSettings&) const = default;
  using Self = ZidezadePassCurrencyMissionSettings;
  static constexpr auto fields = Fields(
      Field{"transactionType", &Self::transactionType}, Field{"currencyType", &Self::currencyType},
      Field{"quantityAsked", &Self::quantityAsked, AtLeast(0), kMostOfACurrency},
      Field{"pointsRewarded", &Self::pointsRewarded, AtLeast(0), kMostOfACurrency});
};

struct ZidezadePassCurrencyMissionCatalogSettings {
  // A ceiling, unlike the order tasks' field of the same name: with 5 entries and 2 here, two
  // different entries are drawn; with 1 entry, just that one.
  int maxOfType = {};
  std::vector<ZidezadePassCurrencyMissionSettings> missions = {};

  bool operator==(const ZidezadePassCurrencyMissionCatalogSettings&) const = default;
  using Self = ZidezadePassCurrencyMissionCatalogSettings;
  static constexpr auto fields =
      Fields(Field{"maxOfType", &Self::maxOfType, AtLeast(0), kMostPieces},
             Field{"missions", &Self::missions});
};

struct ZidezadePassDailyMissionsSettings {
  // The length to fill up to, not a strict limit. With 6 here, 2 orders and 1 currency task leave
  // room for 3 merges; if too few merges fit, repeats make up the rest. Orders and currency tasks
  // are kept even beyond it.
  int maxGeneratedPerDay = {};
  // How many tasks are marked premium, counted from the last visible place onwards.
  int maxPremiumActive = {};
  // The size of the window at the front of the list. Tasks behind it make no progress until
  // earlier ones are collected and they move up.
  int maxVisibleMissions = {};
  // Applies to order points alone. Below 1 it turns rounding off.
  int pointsRewardedRoundInterval = {};
  std::vector<ZidezadePassItemMergeMissionSettings> itemMergeMissions = {};
  // Absent means that the day has no order tasks; the same holds for the currency tasks below.
  std::optional<ZidezadePassOrderMissionSettings> orderMissions = {};
  std::optional<ZidezadePassCurrencyMissionCatalogSettings> currencyMissions = {};

  bool operator==(const ZidezadePassDailyMissionsSettings&) const = default;
  using Self = ZidezadePassDailyMissionsSettings;
  // The keys type1, type2 and type3 stand for merges, orders and currencies. Members can be
  // renamed freely, but a key has to change together with the stored settings.
  static constexpr auto fields =
      Fields(Field{"maxGeneratedPerDay", &Self::maxGeneratedPerDay, AtLeast(0), kMostPieces},
             Field{"maxPremiumActive", &Self::maxPremiumActive, AtLeast(0), kMostPieces},
             Field{"maxVisibleMissions", &Self::maxVisibleMissions, AtLeast(0), kMostPieces},
             Field{"pointsRewardedRoundInterval", &Self::pointsRewardedRoundInterval},
             Field{"type1", &Self::itemMergeMissions}, Field{"type2", &Self::orderMissions},
             Field{"type3", &Self::currencyMissions});
};

// The month has one such task at a time, picked by its position in the list. Moving entries
// therefore changes which task a running month gets next.
struct ZidezadePassMonthlyMissionSettings {
  int missionOrder = {};  // only for those who read the list
  // Counts successful merges of whatever item, not of a particular one.
  int mergeAmountNeeded = {};
  int pointsRewarded = {};

  bool operator==(const ZidezadePassMonthlyMissionSettings&) const = default;
  using Self = ZidezadePassMonthlyMissionSettings;
  static constexpr auto fields =
      Fields(Field{"missionOrder", &Self::missionOrder},
             Field{"mergeAmountNeeded", &Self::mergeAmountNeeded, AtLeast(0), kMostOfACurrency},
             Field{"pointsRewarded", &Self::pointsRewarded, AtLeast(0), kMostOfACurrency});
};

// The missions model keeps a pointer to the entry it is bound to, so that entry must stay in place
// until Release or the next Bind.
struct ZidezadePassEventBalanceSettings {
  ZidezadePassEventGeneralSettings generalSettings = {};
  std::vector<ZidezadePassPointsRequirementMultiplierSettings> pointsRequirementMultipliers = {};
  std::vector<EventRewardSettings> rewards = {};
  ZidezadePassDailyMissionsSettings dailyMissions = {};
  std::vector<ZidezadePassMonthlyMissionSettings> monthlyMissions = {};

  bool operator==(const ZidezadePassEventBalanceSettings&) const = default;
  using Self = ZidezadePassEventBalanceSettings;
  // The keys pointsControl and rewardSettings differ from the names of their members.
  static constexpr auto fields =
      Fields(Field{"generalSettings", &Self::generalSettings},
             Field{"pointsControl", &Self::pointsRequirementMultipliers},
             Field{"rewardSettings", &Self::rewards}, Field{"dailyMissions", &Self::dailyMissions},
             Field{"monthlyMissions", &Self::monthlyMissions});
};

struct ZidezadePassEventBalanceCatalogSettings {
  std::vector<ZidezadePassEventBalanceSettings> entries = {};

  bool operator==(const ZidezadePassEventBalanceCatalogSettings&) const = default;
  static constexpr auto fields =
      Fields(Field{"entries", &ZidezadePassEventBalanceCatalogSettings::entries});
};

struct ZidezadePassEventBadgeSettings {
  bool activateByUsingNotification = {};  // the board's badge comes only with news

  bool operator==(const ZidezadePassEventBadgeSettings&) const = default;
  static constexpr auto fields = Fields(Field{
      "activateByUsingNotification", &ZidezadePassEventBadgeSettings::activateByUsingNotification});
};

using RemoteZidezadePassEventScheduleCatalogSettings =
    RemoteFacade<ZidezadePassEventScheduleCatalogSettings,
                 "zidezadePassEventScheduleCatalogSettings">;
using RemoteZidezadePassEventScheduleCatalogMockSettings =
    RemoteFacade<ZidezadePassEventScheduleCatalogSettings,
                 "zidezadePassEventScheduleCatalogMockSettings">;
using RemoteZidezadePassEventBalanceCatalogSettings =
    RemoteFacade<ZidezadePassEventBalanceCatalogSettings,
                 "zidezadePassEventBalanceCatalogSettings">;
using RemoteZidezadePassEventBadgeSettings =
    RemoteFacade<ZidezadePassEventBadgeSettings, "zidezadePassEventBadgeSettings">;
