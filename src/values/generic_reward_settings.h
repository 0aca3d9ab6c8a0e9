/*
 * Describes rewards as plain data that is read from and written to JSON. Each kind of reward is a
 * small struct, and GenericRewardSettings holds them as optionals, where being present is what
 * counts, even with an amount of 0. The `fields` lists tie members to their JSON keys and set the
 * limits of amounts. KindOf and the methods of GenericRewardSettings then decide which part speaks
 * for the whole.
 */
#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <utility>

#include "base/enum_names.h"
#include "base/fields.h"
#include "persistence/map_id.h"
#include "values/currency_type.h"
#include "values/most.h"
#include "values/reward_items.h"
#include "values/reward_source.h"

// An amount of one currency: a reward, or a price.
struct CurrencyRewardSettings {
  CurrencyType currencyType = {};
  int currencyAmount = {};
  MapId mapId = {};

  // Compares in the order of declaration: type, then amount, then map. So 1000 coins sort below 1
  // gem, and moving a member changes the order.
  auto operator<=>(const CurrencyRewardSettings&) const = default;
  // A member at its default is left out of the JSON: 50 coins are written without `currencyType`,
  // because Soft is 0.
  static constexpr auto fields =
      Fields(Field{"currencyType", &CurrencyRewardSettings::currencyType},
             Field{"currencyAmount", &CurrencyRewardSettings::currencyAmount, AtLeast(0),
                   kMostOfACurrency},
             Field{"mapId", &CurrencyRewardSettings::mapId});
};

// Wins over the other parts when an icon and a quantity are chosen, though not in KindOf, where
// currency and items come first.
struct EnergyRewardSettings {
  int amount = {};

  bool operator==(const EnergyRewardSettings&) const = default;
  static constexpr auto fields =
      Fields(Field{"amount", &EnergyRewardSettings::amount, AtLeast(0), kMostOfACurrency});
};

// Shown through the catalog item kExperienceItemId, since experience is no item itself.
struct ExperienceRewardSettings {
  int amount = {};

  bool operator==(const ExperienceRewardSettings&) const = default;
  static constexpr auto fields =
      Fields(Field{"amount", &ExperienceRewardSettings::amount, AtLeast(0), kMostOfACurrency});
};

// A number of pieces of one catalog item. Its limit is kMostPieces, 10,000, far below that of
// currencies, because pieces are made one by one.
struct ItemRewardSettings {
  int id = {};
  int amount = {};
  std::optional<RewardSource> source = {};  // absent: that of the grant

  bool operator==(const ItemRewardSettings&) const = default;
  // The key of `id` is "itemId", so the member's name cannot be used to find it in the JSON.
  static constexpr auto fields =
      Fields(Field{"itemId", &ItemRewardSettings::id},
             Field{"amount", &ItemRewardSettings::amount, AtLeast(0), kMostPieces},
             Field{"source", &ItemRewardSettings::source});
};

// JSON holds the number, so the order matters: ZidezadePass is 0 and Dash is 1. A new event
// belongs at the end, or stored numbers change their meaning.
enum class EventType { Invalid = -1, ZidezadePass, Dash, Findings, MergeEvent };
template <>
struct EnumNames<EventType> {
  using enum EventType;
  static constexpr EnumName all[] = {{"Invalid", Invalid},
                                     {"ZidezadePass", ZidezadePass},
                                     {"Dash", Dash},
                                     {"Findings", Findings},
                                     {"MergeEvent", MergeEvent}};
};

// Unlocks the premium pass of the event that is running.
struct EventPremiumPassRewardSettings {
  // Defaults to ZidezadePass, the zero value, and not to Invalid, which is -1.
  EventType eventType = {};

  bool operator==(const EventPremiumPassRewardSettings&) const = default;
  static constexpr auto fields =
      Fields(Field{"eventType", &EventPremiumPassRewardSettings::eventType});
};

// What only products of the store pay out.
struct GenericIAPRewardSettings {
  // Its presence asks for the pass; the event type inside only says which event is meant.
  std::optional<EventPremiumPassRewardSettings> eventPremiumPassReward = {};
  bool isEventFindingsReward = {};

  bool operator==(const GenericIAPRewardSettings&) const = default;
  static constexpr auto fields =
      Fields(Field{"eventPremiumPassReward", &GenericIAPRewardSettings::eventPremiumPassReward},
             Field{"isEventFindingsReward", &GenericIAPRewardSettings::isEventFindingsReward});
};

// The one event part whose amount GetRewardQuantityOrDefault reports.
struct EventPointsRewardSettings {
  int amount = {};

  bool operator==(const EventPointsRewardSettings&) const = default;
  static constexpr auto fields =
      Fields(Field{"amount", &EventPointsRewardSettings::amount, AtLeast(0), kMostOfACurrency});
};

// Counts levels, hence the limit for pieces and not the one for currencies.
struct EventLevelUpgradeRewardSettings {
  int amount = {};

  bool operator==(const EventLevelUpgradeRewardSettings&) const = default;
  static constexpr auto fields =
      Fields(Field{"amount", &EventLevelUpgradeRewardSettings::amount, AtLeast(0), kMostPieces});
};

// Limited like pieces as well. In KindOf it comes after packs, points and level upgrades, and
// before a smart reward.
struct EventProgressionRewardSettings {
  int amount = {};

  bool operator==(const EventProgressionRewardSettings&) const = default;
  static constexpr auto fields =
      Fields(Field{"amount", &EventProgressionRewardSettings::amount, AtLeast(0), kMostPieces});
};

// Worth so many points; the event makes something concrete of it.
struct SmartRewardSettings {
  int points = {};

  bool operator==(const SmartRewardSettings&) const = default;
  static constexpr auto fields =
      Fields(Field{"points", &SmartRewardSettings::points, AtLeast(0), kMostOfACurrency});
};

// The parts of a reward that belong to live events. Several may be set at once; KindOf picks one,
// with the card pack first.
struct GenericLiveOpsRewardsSettings {
  std::optional<EventPointsRewardSettings> eventPointsReward = {};
  std::optional<EventLevelUpgradeRewardSettings> eventLevelUpgradeReward = {};
  std::optional<SmartRewardSettings> smartReward = {};
  // A plain int, unlike its neighbours, so 0 has to mean absence and cannot be the id of a pack.
  int eventCardPackId = {};  // 0: none
  std::optional<EventProgressionRewardSettings> eventProgressionReward = {};

  bool operator==(const GenericLiveOpsRewardsSettings&) const = default;
  static constexpr auto fields = Fields(
      Field{"eventPointsReward", &GenericLiveOpsRewardsSettings::eventPointsReward},
      Field{"eventLevelUpgradeReward", &GenericLiveOpsRewardsSettings::eventLevelUpgradeReward},
      Field{"smartReward", &GenericLiveOpsRewardsSettings::smartReward},
      Field{"eventCardPackId", &GenericLiveOpsRewardsSettings::eventCardPackId},
      Field{"eventProgressionReward", &GenericLiveOpsRewardsSettings::eventProgressionReward});
};

// The kinds GetRewardInfo can name. Event and store rewards have no value here, which is why it
// throws for them.
enum class GenericRewardType { SC, HC, Energy, Experience, Item };

// What the player receives, wherever the game gives something. One member is there as a rule.
struct GenericRewardSettings {
  std::optional<CurrencyRewardSettings> currencyReward = {};
  std::optional<EnergyRewardSettings> energyReward = {};
  std::optional<ExperienceRewardSettings> experienceReward = {};
  std::optional<ItemRewardSettings> itemReward = {};
  std::optional<GenericIAPRewardSettings> genericIAPReward = {};
  std::optional<GenericLiveOpsRewardsSettings> genericLiveOpsReward = {};
  // Optional because 0 is a value of its own: a reward with board 0 is not equal to one without a
  // board, and the JSON keeps the 0.
  std::optional<int> boardId = {};  // gets the items when the grant names no board

  // Sets the item part alone; source and board stay absent.
  static GenericRewardSettings CreateItemRewardSettings(int id, int amount);

  bool CanSetupItemProduct() const;        // the shop can show it as the card of an item
  int GetRewardId() const;                 // the item that it is, or that stands for it; 0: none
  int GetRewardQuantityOrDefault() const;  // 0: nothing to count
  std::string GetXQuantityString() const;  // x1500
  std::string GetQuantityString() const;   // 1500
  // For amounts behind an icon: 1,500 in English.
  static std::string ToFormattedString(int value, std::string_view languageCode);

  // Its kind and amount, "5003#2" for items. Throws when it is none of these kinds.
  std::pair<GenericRewardType, std::string> GetRewardInfo() const;

  // Compares all parts, absent ones included, so two rewards that look the same to the player can
  // still differ by source or board.
  bool operator==(const GenericRewardSettings&) const = default;
  // These keys are the stored format. Renaming a member is harmless as long as its string stays
  // the same.
  static constexpr auto fields =
      Fields(Field{"currencyReward", &GenericRewardSettings::currencyReward},
             Field{"energyReward", &GenericRewardSettings::energyReward},
             Field{"experienceReward", &GenericRewardSettings::experienceReward},
             Field{"itemReward", &GenericRewardSettings::itemReward},
             Field{"genericIAPReward", &GenericRewardSettings::genericIAPReward},
             Field{"genericLiveOpsReward", &GenericRewardSettings::genericLiveOpsReward},
             Field{"boardId", &GenericRewardSettings::boardId});
};
