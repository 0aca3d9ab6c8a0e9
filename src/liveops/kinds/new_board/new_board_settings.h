/*
 * Describes what an event with its own board can be configured with: order rewards, the ladder,
 * the trade, the board's items and layout, its encyclopedia and its scrolling. The settings
 * structs pair their members with a static fields table that gives the keys and some bounds, and
 * with a comparison. LiveOpsNewBoardParticipationSettings gathers them. Lists that need an order
 * get it in OnDeserialized, and lookups such as EntryOf and HighestLevel are right only after that
 * has run.
 */
#pragma once

#include <optional>
#include <vector>

#include "board/cells/first_board_settings.h"
#include "board/event_boards/board_scrolling_manager_model.h"
#include "catalog/item_catalog.h"
#include "items/encyclopedia/encyclopedia_settings.h"
#include "liveops/kinds.h"
#include "options/game_global_settings.h"
#include "orders/order_reward_threshold.h"
#include "toolkit/nearly_equal.h"
#include "values/most.h"

struct OrderData;

// What the ladder brings down at one of its levels.
struct AlternativeSourceLevelEntrySettings {
  int level = {};
  int itemId = {};
  int amount = {};

  bool operator==(const AlternativeSourceLevelEntrySettings&) const = default;
  using Self = AlternativeSourceLevelEntrySettings;
  // An entry has to bring at least one item. The item id carries no bound here.
  static constexpr auto fields =
      Fields(Field{"level", &Self::level, kMostPieces}, Field{"itemId", &Self::itemId},
             Field{"amount", &Self::amount, AtLeast(1), kMostPieces});
};

struct LiveOpsNewBoardAlternativeSourceSettings {
  // A list filled by hand has to be sorted through OnDeserialized before HighestLevel can be
  // relied on, since that simply reads the last entry.
  std::vector<AlternativeSourceLevelEntrySettings> levels = {};  // once read, from the lowest

  void OnDeserialized();  // refuses a level that stands there twice

  // A level that is not there brings what the highest does. Null: there is none at all.
  const AlternativeSourceLevelEntrySettings* EntryOf(int level) const;
  // 0 stands for an empty list. With levels 1, 2 and 5 it is 5, not the number of entries.
  int HighestLevel() const { return levels.empty() ? 0 : levels.back().level; }

  bool operator==(const LiveOpsNewBoardAlternativeSourceSettings&) const = default;
  static constexpr auto fields =
      Fields(Field{"levels", &LiveOpsNewBoardAlternativeSourceSettings::levels});
};

// One item goes in, and pays for so many of another.
struct LiveOpsNewBoardItemTradeSettings {
  // The id handed to the item remover when the slot is tapped without charges.
  int tradeableItemId = {};
  int generatedItemId = {};
  // Added to the saved count for one item taken. At 0 the item would go in for nothing, and the
  // next tap would take another.
  int chargesGenerated = {};

  bool operator==(const LiveOpsNewBoardItemTradeSettings&) const = default;
  using Self = LiveOpsNewBoardItemTradeSettings;
  static constexpr auto fields =
      Fields(Field{"tradeableItemId", &Self::tradeableItemId},
             Field{"generatedItemId", &Self::generatedItemId},
             Field{"chargesGenerated", &Self::chargesGenerated, AtLeast(0), kMostPieces});
};

// Invalid comes first and so is the value of a zeroed enum. It has a name below, but KindsOf lists
// no struct for it.
enum class LiveOpsBoardEventOrderInjectionType { Invalid, ItemReward, CurrencyReward };
template <>
struct EnumNames<LiveOpsBoardEventOrderInjectionType> {
  using enum LiveOpsBoardEventOrderInjectionType;
  static constexpr EnumName all[] = {
      {"Invalid", Invalid}, {"ItemReward", ItemReward}, {"CurrencyReward", CurrencyReward}};
};

// What orders of the main board pay for this one; "subType" says which of the two.
struct LiveOpsNewBoardBaseOrderInjectionSettings {
  // Passed to ChooseTier together with the tiers, in both kinds of injection.
  std::optional<OrderRewardThresholdSettings> thresholdSettings = {};  // what thresholds measure

  // Virtual because the kinds are handled through this base, and deleting one through it must run
  // the destructor of the derived struct.
  virtual ~LiveOpsNewBoardBaseOrderInjectionSettings() = default;
  // An empty result means that no tier was chosen and the order pays nothing for this event.
  virtual std::optional<GenericRewardSettings> CreateRewardForOrder(const OrderData&) const = 0;

  // Compares just the threshold settings. The derived structs compare this part along with their
  // own members.
  bool operator==(const LiveOpsNewBoardBaseOrderInjectionSettings&) const = default;
  static constexpr auto fields = Fields(
      Field{"thresholdSettings", &LiveOpsNewBoardBaseOrderInjectionSettings::thresholdSettings});
};
// The parameter has no name and its value is not used; its type alone picks this overload.
const JsonKinds& KindsOf(const LiveOpsNewBoardBaseOrderInjectionSettings*);

// One tier of the item reward: from what difficulty it counts, and which item level it pays in
// what amount.
struct LiveOpsNewBoardOrderParticipationSettings {
  float difficultyThreshold = {};
  // Counted from 1, as CreateRewardForOrder subtracts one: level 1 of family 12 is item 12000 and
  // level 4 is 12003.
  int itemLevel = {};
  int amount = {};

  // Written out because the threshold is a float: two that differ by a rounding error count as
  // equal, while level and amount must match exactly.
  bool operator==(const LiveOpsNewBoardOrderParticipationSettings& other) const {
    return NearlyEqual(difficultyThreshold, other.difficultyThreshold) &&
           itemLevel == other.itemLevel && amount == other.amount;
  }
  using Self = LiveOpsNewBoardOrderParticipationSettings;
  static constexpr auto fields = Fields(Field{"difficultyThreshold", &Self::difficultyThreshold},
                                        Field{"itemLevel", &Self::itemLevel, kMostPieces},
                                        Field{"amount", &Self::amount, AtLeast(0), kMostPieces});
};

struct LiveOpsNewBoardItemInjectionSettings : LiveOpsNewBoardBaseOrderInjectionSettings {
  // The thousands of the item id. The chosen tier's level supplies the rest, so one family serves
  // the whole list of tiers.
  int rewardedFamilyId = {};
  std::vector<LiveOpsNewBoardOrderParticipationSettings> orderCompleteSettings = {};

  void OnDeserialized();  // sorts them by their thresholds
  std::optional<GenericRewardSettings> CreateRewardForOrder(const OrderData& order) const override;

  // The vectors are compared tier by tier with the tolerant comparison above, so the order of the
  // tiers matters.
  bool operator==(const LiveOpsNewBoardItemInjectionSettings&) const = default;
  using Self = LiveOpsNewBoardItemInjectionSettings;
  // The base's fields are put in first; without them thresholdSettings would be missing from this
  // struct's table.
  static constexpr auto fields =
      Fields(LiveOpsNewBoardBaseOrderInjectionSettings::fields,
             Field{"rewardedFamilyId", &Self::rewardedFamilyId},
             Field{"orderCompleteSettings", &Self::orderCompleteSettings});
};

// One tier of the currency reward. It names no item, so a difficulty and an amount are enough.
struct LiveOpsNewBoardCurrencyInjectionEntrySettings {
  float difficultyThreshold = {};
  // Becomes the amount of eventPointsReward, which is also the number OrderBadge shows: 5 gives
  // "+5".
  int amount = {};

  bool operator==(const LiveOpsNewBoardCurrencyInjectionEntrySettings& other) const {
    return NearlyEqual(difficultyThreshold, other.difficultyThreshold) && amount == other.amount;
  }
  using Self = LiveOpsNewBoardCurrencyInjectionEntrySettings;
  static constexpr auto fields = Fields(Field{"difficultyThreshold", &Self::difficultyThreshold},
                                        Field{"amount", &Self::amount, AtLeast(0), kMostPieces});
};

// Pays in event points, where the item kind pays in items of one family. Both choose their tier in
// the same way.
struct LiveOpsNewBoardCurrencyInjectionSettings : LiveOpsNewBoardBaseOrderInjectionSettings {
  std::vector<LiveOpsNewBoardCurrencyInjectionEntrySettings> orderCompleteSettings = {};

  void OnDeserialized();  // sorts them by their thresholds
  std::optional<GenericRewardSettings> CreateRewardForOrder(const OrderData& order) const override;

  bool operator==(const LiveOpsNewBoardCurrencyInjectionSettings&) const = default;
  using Self = LiveOpsNewBoardCurrencyInjectionSettings;
  static constexpr auto fields =
      Fields(LiveOpsNewBoardBaseOrderInjectionSettings::fields,
             Field{"orderCompleteSettings", &Self::orderCompleteSettings});
};

// Only the names are given here; the enum itself is declared elsewhere. The strings have to match
// those in the settings data.
template <>
struct EnumNames<BoardScrollDirection> {
  using enum BoardScrollDirection;
  static constexpr EnumName all[] = {{"Down", Down}, {"Up", Up}};
};

enum class BoardScrollTriggerType { LastRowsWithObstacle, RegionUnlocked };
template <>
struct EnumNames<BoardScrollTriggerType> {
  using enum BoardScrollTriggerType;
  static constexpr EnumName all[] = {{"LastRowsWithObstacle", LastRowsWithObstacle},
                                     {"RegionUnlocked", RegionUnlocked}};
};

struct LiveOpsNewBoardScrollingTriggerSettings {
  // An untouched trigger is LastRowsWithObstacle, the first value of the enum. The type decides
  // how amount is read, so the two have to be changed together.
  BoardScrollTriggerType type = {};
  int amount = {};  // how many rows may still hold obstacles; or the region

  bool operator==(const LiveOpsNewBoardScrollingTriggerSettings&) const = default;
  using Self = LiveOpsNewBoardScrollingTriggerSettings;
  static constexpr auto fields = Fields(Field{"type", &Self::type}, Field{"amount", &Self::amount});
};

// One move of the rows.
struct LiveOpsNewBoardScrollingConfigurationSettings {
  int id = {};  // the move that comes after so many others
  // Bounded below by 1 in the table, so that a move shifts at least one row. The direction is kept
  // apart and not put in the sign.
  int scrollingRowAmount = {};
  BoardScrollDirection scrollDirection = {};
  LiveOpsNewBoardScrollingTriggerSettings trigger = {};

  bool operator==(const LiveOpsNewBoardScrollingConfigurationSettings&) const = default;
  using Self = LiveOpsNewBoardScrollingConfigurationSettings;
  static constexpr auto fields = Fields(
      Field{"id", &Self::id}, Field{"scrollingRowAmount", &Self::scrollingRowAmount, AtLeast(1)},
      Field{"scrollDirection", &Self::scrollDirection}, Field{"trigger", &Self::trigger});
};

// The cells that come in, one after the other; their own places don't count.
struct LiveOpsNewBoardScrollingItemSettings {
  std::vector<FirstItemSettings> items = {};

  bool operator==(const LiveOpsNewBoardScrollingItemSettings&) const = default;
  static constexpr auto fields =
      Fields(Field{"items", &LiveOpsNewBoardScrollingItemSettings::items});
};

struct LiveOpsNewBoardScrollingSettings {
  int displayMultiplier = {};  // metres for each row
  LiveOpsNewBoardScrollingItemSettings scrollingItemSettings = {};
  std::vector<LiveOpsNewBoardScrollingConfigurationSettings> scrollingConfiguration = {};
  // Starts from the shared constant. OnDeserialized replaces it by 1 if it lies within 0.01 of
  // zero, so 0.5 stays 0.5.
  float scrollingDelay = GameGlobalSettings::BoardAnimationSettings::DEFAULT_SCROLLING_DELAY;
  // Treated like the delay, but with 2 as the replacement.
  float scrollingDuration = GameGlobalSettings::BoardAnimationSettings::DEFAULT_SCROLLING_DURATION;

  void OnDeserialized();  // next to nothing stands for what is left out

  // The two times are compared exactly here, unlike the difficulty thresholds, which allow for
  // rounding.
  bool operator==(const LiveOpsNewBoardScrollingSettings&) const = default;
  using Self = LiveOpsNewBoardScrollingSettings;
  static constexpr auto fields =
      Fields(Field{"displayMultiplier", &Self::displayMultiplier},
             Field{"scrollingItemSettings", &Self::scrollingItemSettings},
             Field{"scrollingConfiguration", &Self::scrollingConfiguration},
             Field{"scrollingDelay", &Self::scrollingDelay},
             Field{"scrollingDuration", &Self::scrollingDuration});
};

// An event that brings a board of its own. What is absent, that board doesn't have.
struct LiveOpsNewBoardParticipationSettings : BaseLiveOpsParticipationSettings {
  // Holds one of the two injection kinds, told apart by "subType".
  OneOf<LiveOpsNewBoardBaseOrderInjectionSettings> orderInjectionSettings = {};
  std::optional<LiveOpsNewBoardAlternativeSourceSettings> alternativeSourceSettings = {};
  // Without it EventBoardTrade::Start opens no slot and Trade does nothing.
  std::optional<LiveOpsNewBoardItemTradeSettings> itemTradeSettings = {};
  // Serves twice: the board's items are registered from it, and the payout at the end looks up in
  // it what the leftovers are worth. An item dropped from this catalog while it still lies on a
  // board is no longer paid for.
  BoardItemsCatalogSettings boardItemsSettings = {};
  FirstBoardCatalogSettings firstBoardSettings = {};
  // When absent, EventBoards::Add registers no encyclopedia for the board.
  std::optional<EncyclopediaSettings> encyclopediaSettings = {};
  std::optional<LiveOpsNewBoardScrollingSettings> scrollingCatalogSettings = {};

  bool operator==(const LiveOpsNewBoardParticipationSettings&) const = default;
  using Self = LiveOpsNewBoardParticipationSettings;
  // Starts with the base's fields, so the settings shared with other kinds of events are read
  // along with these.
  static constexpr auto fields =
      Fields(BaseLiveOpsParticipationSettings::fields,
             Field{"orderInjectionSettings", &Self::orderInjectionSettings},
             Field{"alternativeSourceSettings", &Self::alternativeSourceSettings},
             Field{"itemTradeSettings", &Self::itemTradeSettings},
             Field{"boardItemsSettings", &Self::boardItemsSettings},
             Field{"firstBoardSettings", &Self::firstBoardSettings},
             Field{"encyclopediaSettings", &Self::encyclopediaSettings},
             Field{"scrollingCatalogSettings", &Self::scrollingCatalogSettings});
};
