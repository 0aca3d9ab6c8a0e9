/*
 * Describes the single steps of a tutorial as plain data read from JSON. A common base holds what
 * the steps share, a derived struct adds what its own kind needs, and KindsOf leads from the base
 * to the concrete kinds. The table `fields` ties JSON names to members, and a derived table begins
 * with that of its base; a new member must be entered there too, or it keeps its default. The
 * defaulted comparisons cover the members whether or not a table names them.
 */
#pragma once

#include <optional>
#include <string>

#include "base/fields.h"
#include "base/geometry.h"
#include "base/json_kinds.h"
#include "tutorial/sub_step_type.h"

// One thing that a lesson says, shows or asks for.
struct TutorialSubStepSettings {
  TutorialSubStepType type = {};
  // Empty means that no dialog is named, which is not the same as id 0.
  std::optional<int> dialogId = {};
  float helperWaitTime = {};  // seconds until the hand comes
  bool enableHighlight = {};  // its target is lit
  bool enableOverlay = {};    // the screen is dimmed
  bool enableBlackoutOverlay = {};
  // Left out of the table below, so it stays false unless a derived table names it, as those of
  // TutorialFreePlaySubStepSettings and TutorialExpectMergeSubStepSettings do.
  bool enableHelpers = {};  // hints may show; only kinds of free play read it

  // Virtual, so that a step can be deleted through a pointer to the base; pure, so that the base
  // cannot be made by itself.
  virtual ~TutorialSubStepSettings() = 0;  // one that names no kind cannot be read
  // Not virtual: on two references to the base it compares the common members only. To compare
  // whole steps, use it on their concrete type.
  bool operator==(const TutorialSubStepSettings&) const = default;
  using Self = TutorialSubStepSettings;
  static constexpr auto fields =
      Fields(Field{"type", &Self::type}, Field{"dialogId", &Self::dialogId},
             Field{"helperWaitTime", &Self::helperWaitTime},
             Field{"enableHighlight", &Self::enableHighlight},
             Field{"enableOverlay", &Self::enableOverlay},
             Field{"enableBlackoutOverlay", &Self::enableBlackoutOverlay});
};

// Even a pure destructor needs a body, because the destructors of the derived structs call it.
// Being inline, it may stand in a header that several sources include.
inline TutorialSubStepSettings::~TutorialSubStepSettings() = default;

// The pointer serves to select the overload by its type.
const JsonKinds& KindsOf(const TutorialSubStepSettings*);

// Adds no member, but unlike the base it can be made, for steps that need only the common
// settings. It inherits the table as it is.
struct TutorialPlainSubStepSettings : TutorialSubStepSettings {
  bool operator==(const TutorialPlainSubStepSettings&) const = default;
};

struct TutorialFreePlaySubStepSettings : TutorialSubStepSettings {
  bool operator==(const TutorialFreePlaySubStepSettings&) const = default;
  using Self = TutorialFreePlaySubStepSettings;
  // The flag is a member of the base; this table only makes it readable from JSON.
  static constexpr auto fields =
      Fields(TutorialSubStepSettings::fields, Field{"enableHelpers", &Self::enableHelpers});
};

// Here `amount` is only written down: the gift is as large as the currency's settings say.
struct TutorialGiftGemsSubStepSettings : TutorialSubStepSettings {
  int amount = {};

  bool operator==(const TutorialGiftGemsSubStepSettings&) const = default;
  using Self = TutorialGiftGemsSubStepSettings;
  // Self is named anew in each struct that has a table of its own, since the inherited alias would
  // mean the base, which has no such member.
  static constexpr auto fields =
      Fields(TutorialSubStepSettings::fields, Field{"amount", &Self::amount});
};

// And here one free cell is always enough.
struct TutorialExpectAvailableEntrySubStepSettings : TutorialFreePlaySubStepSettings {
  int amount = {};

  bool operator==(const TutorialExpectAvailableEntrySubStepSettings&) const = default;
  using Self = TutorialExpectAvailableEntrySubStepSettings;
  // Builds on the table of free play, so enableHelpers and the common fields are read here as
  // well.
  static constexpr auto fields =
      Fields(TutorialFreePlaySubStepSettings::fields, Field{"amount", &Self::amount});
};

// The sole value is also the zero value, so a step that names no button type has
// RestorationSelection.
enum class TutorialWorldUIButtonType { RestorationSelection };

// Ties the value to its text. A new enumerator needs an entry here too, or it has no name to be
// read by.
template <>
struct EnumNames<TutorialWorldUIButtonType> {
  static constexpr EnumName all[] = {
      {"RestorationSelection", TutorialWorldUIButtonType::RestorationSelection}};
};

// There is one type of marker so far, so nobody asks for it.
struct TutorialWorldUIButtonSubStepSettings : TutorialSubStepSettings {
  TutorialWorldUIButtonType worldUIButtonType = {};

  bool operator==(const TutorialWorldUIButtonSubStepSettings&) const = default;
  using Self = TutorialWorldUIButtonSubStepSettings;
  static constexpr auto fields =
      Fields(TutorialSubStepSettings::fields, Field{"worldUIButtonType", &Self::worldUIButtonType});
};

// Carries just the name of the event, which is empty until it is read.
struct TutorialSendAnalyticsSubStepSettings : TutorialSubStepSettings {
  std::string eventName = {};

  bool operator==(const TutorialSendAnalyticsSubStepSettings&) const = default;
  using Self = TutorialSendAnalyticsSubStepSettings;
  static constexpr auto fields =
      Fields(TutorialSubStepSettings::fields, Field{"eventName", &Self::eventName});
};

// Of a cell, x is the row and y the column. Where one is left out, the item is looked for.
struct TutorialMergeSubStepSettings : TutorialSubStepSettings {
  int itemId = {};
  // Optional, since a default cell could not be told from one that was given. With x = 2 and y = 5
  // the cell lies in row 2, column 5.
  std::optional<Vec2Int> origin = {};
  std::optional<Vec2Int> destination = {};
  bool imposeOrder = {};  // only the origin can be dragged

  bool operator==(const TutorialMergeSubStepSettings&) const = default;
  using Self = TutorialMergeSubStepSettings;
  static constexpr auto fields =
      Fields(TutorialSubStepSettings::fields, Field{"itemId", &Self::itemId},
             Field{"origin", &Self::origin}, Field{"destination", &Self::destination},
             Field{"imposeOrder", &Self::imposeOrder});
};

// Both cells are plain values here, not optional as in the merge step, so the struct cannot mark
// one as left out. Give both.
struct TutorialEnableMergeHighlightSubStepSettings : TutorialSubStepSettings {
  Vec2Int origin = {};
  Vec2Int destination = {};

  bool operator==(const TutorialEnableMergeHighlightSubStepSettings&) const = default;
  using Self = TutorialEnableMergeHighlightSubStepSettings;
  static constexpr auto fields =
      Fields(TutorialSubStepSettings::fields, Field{"origin", &Self::origin},
             Field{"destination", &Self::destination});
};

// Derives from the common base and not from the free-play kind, so its table has to name
// enableHelpers itself.
struct TutorialExpectMergeSubStepSettings : TutorialSubStepSettings {
  int orderId = {};  // for which it is made
  int itemId = {};
  float hideDialogCooldown = {};  // seconds
  int sourceId = {};
  int maxSourceTaps = {};

  bool operator==(const TutorialExpectMergeSubStepSettings&) const = default;
  using Self = TutorialExpectMergeSubStepSettings;
  static constexpr auto fields =
      Fields(TutorialSubStepSettings::fields, Field{"orderId", &Self::orderId},
             Field{"itemId", &Self::itemId}, Field{"hideDialogCooldown", &Self::hideDialogCooldown},
             Field{"sourceId", &Self::sourceId}, Field{"maxSourceTaps", &Self::maxSourceTaps},
             Field{"enableHelpers", &Self::enableHelpers});
};

// The first that is asked for counts.
struct TutorialSelectItemSubStepSettings : TutorialSubStepSettings {
  bool depletedSource = {};
  bool bubbleItem = {};
  int itemId = {};
  // Empty means no override, so that 0 remains a cost that can be given.
  std::optional<int> overrideRechargeCost = {};

  bool operator==(const TutorialSelectItemSubStepSettings&) const = default;
  using Self = TutorialSelectItemSubStepSettings;
  static constexpr auto fields =
      Fields(TutorialSubStepSettings::fields, Field{"depletedSource", &Self::depletedSource},
             Field{"bubbleItem", &Self::bubbleItem}, Field{"itemId", &Self::itemId},
             Field{"overrideRechargeCost", &Self::overrideRechargeCost});
};

struct TutorialTapSourceSubStepSettings : TutorialSubStepSettings {
  int sourceId = {};
  // False unless it is given, and then sourceId says what is to be tapped.
  bool selectedItem = {};  // instead
  bool waitForItemMovement = {};

  bool operator==(const TutorialTapSourceSubStepSettings&) const = default;
  using Self = TutorialTapSourceSubStepSettings;
  static constexpr auto fields =
      Fields(TutorialSubStepSettings::fields, Field{"sourceId", &Self::sourceId},
             Field{"selectedItem", &Self::selectedItem},
             Field{"waitForItemMovement", &Self::waitForItemMovement});
};

struct TutorialGetRewardItemSubStepSettings : TutorialSubStepSettings {
  int itemId = {};

  bool operator==(const TutorialGetRewardItemSubStepSettings&) const = default;
  using Self = TutorialGetRewardItemSubStepSettings;
  static constexpr auto fields =
      Fields(TutorialSubStepSettings::fields, Field{"itemId", &Self::itemId});
};

// Nothing here ties the two ids together: whoever changes what the order asks for first has to
// change itemId as well.
struct TutorialDeliverOrderSubStepSettings : TutorialSubStepSettings {
  int orderId = {};
  int itemId = {};  // the first that it asks for

  bool operator==(const TutorialDeliverOrderSubStepSettings&) const = default;
  using Self = TutorialDeliverOrderSubStepSettings;
  static constexpr auto fields =
      Fields(TutorialSubStepSettings::fields, Field{"orderId", &Self::orderId},
             Field{"itemId", &Self::itemId});
};

struct TutorialItemProgressionDialogSubStepSettings : TutorialSubStepSettings {
  // May be empty, when no order belongs to the dialog; the two item ids below have no such state.
  std::optional<int> orderId = {};  // its card stays lit
  int baseItemId = {};
  int goalItemId = {};

  bool operator==(const TutorialItemProgressionDialogSubStepSettings&) const = default;
  using Self = TutorialItemProgressionDialogSubStepSettings;
  static constexpr auto fields =
      Fields(TutorialSubStepSettings::fields, Field{"orderId", &Self::orderId},
             Field{"baseItemId", &Self::baseItemId}, Field{"goalItemId", &Self::goalItemId});
};

struct TutorialPressButtonSubStepSettings : TutorialSubStepSettings {
  // A step that leaves it out keeps false and so stands for the closing press.
  bool isOpenAction = {};  // else the press closes

  bool operator==(const TutorialPressButtonSubStepSettings&) const = default;
  using Self = TutorialPressButtonSubStepSettings;
  static constexpr auto fields =
      Fields(TutorialSubStepSettings::fields, Field{"isOpenAction", &Self::isOpenAction});
};

struct TutorialPressOrderInfoButtonSubStepSettings : TutorialSubStepSettings {
  int itemFamilyId = {};  // whose page is opened again after a restart

  bool operator==(const TutorialPressOrderInfoButtonSubStepSettings&) const = default;
  using Self = TutorialPressOrderInfoButtonSubStepSettings;
  static constexpr auto fields =
      Fields(TutorialSubStepSettings::fields, Field{"itemFamilyId", &Self::itemFamilyId});
};

// Has the same override as TutorialSelectItemSubStepSettings, but as a setting of its own: a cost
// given in one step says nothing about the other.
struct TutorialBuySourceRechargeSubStepSettings : TutorialSubStepSettings {
  std::optional<int> overrideRechargeCost = {};

  bool operator==(const TutorialBuySourceRechargeSubStepSettings&) const = default;
  using Self = TutorialBuySourceRechargeSubStepSettings;
  static constexpr auto fields = Fields(TutorialSubStepSettings::fields,
                                        Field{"overrideRechargeCost", &Self::overrideRechargeCost});
};

struct TutorialBuyOpenChestSubStepSettings : TutorialSubStepSettings {
  // A plain number, unlike the optional recharge cost, so a missing override and a cost of 0 look
  // the same here.
  int speedupCostOverride = {};
  float overrideOpenTimer = {};  // seconds; 0: its own

  bool operator==(const TutorialBuyOpenChestSubStepSettings&) const = default;
  using Self = TutorialBuyOpenChestSubStepSettings;
  static constexpr auto fields = Fields(TutorialSubStepSettings::fields,
                                        Field{"speedupCostOverride", &Self::speedupCostOverride},
                                        Field{"overrideOpenTimer", &Self::overrideOpenTimer});
};
