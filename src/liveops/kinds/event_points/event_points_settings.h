/*
 * Describes what earns event points, how much, and the statistics kept about it. The participation
 * settings hold a list of entries of different types derived from one base, told apart in JSON by
 * their subType, and TryGetPointSettings finds an entry by its C++ type. Each struct lists its
 * members in a fields table that carries their JSON names and, for some, the permitted range. The
 * data struct at the end holds the totals that the participation model adds to.
 */
#pragma once

#include <vector>

#include "liveops/kinds.h"
#include "toolkit/nearly_equal.h"
#include "values/most.h"

enum class LiveOpsEventPointsParticipationPointsType {
  // Stands first and so has the value zero, which is what a default subType holds.
  Invalid,
  ItemGeneration,
  FlashSale,
  BubbleAcquisition,
  OrdersCompletion
};
// These strings are the spellings used in JSON, so changing one makes existing settings
// unreadable. The last is "OrdersCompletion", although its struct says order.
template <>
struct EnumNames<LiveOpsEventPointsParticipationPointsType> {
  using enum LiveOpsEventPointsParticipationPointsType;
  static constexpr EnumName all[] = {{"Invalid", Invalid},
                                     {"ItemGeneration", ItemGeneration},
                                     {"FlashSale", FlashSale},
                                     {"BubbleAcquisition", BubbleAcquisition},
                                     {"OrdersCompletion", OrdersCompletion}};
};

// One thing that is worth points. Each of them stands in the list once at most.
struct LiveOpsBasePointsSettings {
  LiveOpsEventPointsParticipationPointsType subType = {};
  // Applied to the price for flash sales and bubbles. Taps and orders take their amounts from
  // their own members and don't read it.
  int pointsMultiplier = {};

  // Pure, so that the base can't be created by itself, and virtual, so that entries can be
  // destroyed through it.
  virtual ~LiveOpsBasePointsSettings() = 0;
  bool operator==(const LiveOpsBasePointsSettings&) const = default;
  static constexpr auto fields =
      Fields(Field{"subType", &LiveOpsBasePointsSettings::subType},
             Field{"pointsMultiplier", &LiveOpsBasePointsSettings::pointsMultiplier, AtLeast(0),
                   kMostOfACurrency});
};
// A pure destructor still needs a body, because the destructor of each derived struct calls it.
inline LiveOpsBasePointsSettings::~LiveOpsBasePointsSettings() = default;
// The pointer only selects the overload by its type; its value isn't used.
const JsonKinds& KindsOf(const LiveOpsBasePointsSettings*);

// A tap on a generator that costs energy.
struct LiveOpsItemGenerationPointsSettings : LiveOpsBasePointsSettings {
  int pointsPerItemGenerated = {};  // times the item's level
  // A random draw below this value pays, so it works as a share and not as a count: for even draws
  // between 0 and 1, 0.25 pays about one tap in four, 0 none, and 1 or more every one.
  float dropRatePerTap = {};        // one tap in so many pays

  // Written out because the rate is compared with a tolerance. A new member has to be added here
  // by hand, or differences in it go unnoticed.
  bool operator==(const LiveOpsItemGenerationPointsSettings& other) const {
    return LiveOpsBasePointsSettings::operator==(other) &&
           pointsPerItemGenerated == other.pointsPerItemGenerated &&
           NearlyEqual(dropRatePerTap, other.dropRatePerTap);
  }
  using Self = LiveOpsItemGenerationPointsSettings;
  static constexpr auto fields = Fields(
      LiveOpsBasePointsSettings::fields,
      Field{"pointsPerItemGenerated", &Self::pointsPerItemGenerated, AtLeast(0), kMostOfACurrency},
      Field{"dropRatePerTap", &Self::dropRatePerTap, AtLeast(0)});
};

struct LiveOpsFlashSaleItemLevelsSettings {
  int flashSaleItemLevel = {};
  int flashSalePoints = {};

  bool operator==(const LiveOpsFlashSaleItemLevelsSettings&) const = default;
  using Self = LiveOpsFlashSaleItemLevelsSettings;
  static constexpr auto fields = Fields(Field{"flashSaleItemLevel", &Self::flashSaleItemLevel},
                                        Field{"flashSalePoints", &Self::flashSalePoints});
};

// Points for each gem of the price.
struct LiveOpsFlashSalePointsSettings : LiveOpsBasePointsSettings {
  std::vector<LiveOpsFlashSaleItemLevelsSettings> flashSaleItemLevels = {};  // has no effect

  bool operator==(const LiveOpsFlashSalePointsSettings&) const = default;
  static constexpr auto fields =
      Fields(LiveOpsBasePointsSettings::fields,
             Field{"flashSaleItemLevels", &LiveOpsFlashSalePointsSettings::flashSaleItemLevels});
};

struct LiveOpsBubbleLevelsSettings {
  int bubbleItemLevel = {};
  int bubblePoints = {};

  bool operator==(const LiveOpsBubbleLevelsSettings&) const = default;
  static constexpr auto fields =
      Fields(Field{"bubbleItemLevel", &LiveOpsBubbleLevelsSettings::bubbleItemLevel},
             Field{"bubblePoints", &LiveOpsBubbleLevelsSettings::bubblePoints, AtLeast(0),
                   kMostOfACurrency});
};

// Points for each gem that the thing in the bubble is worth.
struct LiveOpsBubbleAcquisitionPointsSettings : LiveOpsBasePointsSettings {
  // Decides which bubbles show a badge on the board. Whether a popped bubble pays depends on the
  // item having a price, not on this list.
  std::vector<LiveOpsBubbleLevelsSettings> bubbleLevels = {};  // those whose bubbles say so

  bool operator==(const LiveOpsBubbleAcquisitionPointsSettings&) const = default;
  static constexpr auto fields =
      Fields(LiveOpsBasePointsSettings::fields,
             Field{"bubbleLevels", &LiveOpsBubbleAcquisitionPointsSettings::bubbleLevels});
};

struct LiveOpsOrderCompletionPointSettings {
  // The least price at which the entry applies; a price equal to it is enough.
  int scThreshold = {};
  // Still to be multiplied by the event's multiplier. It replaces the points of an earlier
  // matching entry and isn't added to them.
  int points = {};

  bool operator==(const LiveOpsOrderCompletionPointSettings&) const = default;
  static constexpr auto fields = Fields(
      Field{"scThreshold", &LiveOpsOrderCompletionPointSettings::scThreshold},
      Field{"points", &LiveOpsOrderCompletionPointSettings::points, AtLeast(0), kMostOfACurrency});
};

struct LiveOpsOrderCompletionPointsSettings : LiveOpsBasePointsSettings {
  // The last one counts whose coins the order pays, whatever their order.
  std::vector<LiveOpsOrderCompletionPointSettings> pointSettings = {};

  bool operator==(const LiveOpsOrderCompletionPointsSettings&) const = default;
  static constexpr auto fields =
      Fields(LiveOpsBasePointsSettings::fields,
             Field{"pointSettings", &LiveOpsOrderCompletionPointsSettings::pointSettings});
};

struct LiveOpsEventPointsParticipationSettings : BaseLiveOpsParticipationSettings {
  // Applied after the source's own calculation, so it scales taps, sales, bubbles and orders
  // alike: 7 points at 1.5 make 10.5 before conversion to whole points.
  float pointsMultiplier = {};  // of all
  bool activeOnEventBoards = {};
  // Each element can hold any struct of the KindsOf table, which is why they are looked up by type
  // and not by position.
  std::vector<OneOf<LiveOpsBasePointsSettings>> pointsSettings = {};

  // Null when this thing is worth none.
  template <class T>
  const T* TryGetPointSettings() const {
    // The first match wins, so a second entry of the same type would have no effect. The result
    // points into the list and is good only while the list stays unchanged; the participation
    // model keeps such pointers in its callbacks.
    for (const auto& each : pointsSettings) {
      if (const T* found = each.template As<T>()) return found;
    }
    return nullptr;
  }

  // By hand for the same reason as above: the multiplier is a float and is compared with a
  // tolerance.
  bool operator==(const LiveOpsEventPointsParticipationSettings& other) const {
    return BaseLiveOpsParticipationSettings::operator==(other) &&
           NearlyEqual(pointsMultiplier, other.pointsMultiplier) &&
           activeOnEventBoards == other.activeOnEventBoards &&
           pointsSettings == other.pointsSettings;
  }
  using Self = LiveOpsEventPointsParticipationSettings;
  static constexpr auto fields =
      Fields(BaseLiveOpsParticipationSettings::fields,
             Field{"pointsMultiplier", &Self::pointsMultiplier, kMostOfACurrency},
             Field{"activeOnEventBoards", &Self::activeOnEventBoards},
             Field{"pointsSettings", &Self::pointsSettings});
};

// Statistics, by where the points came from.
struct LiveOpsEventPointsParticipationData : ILiveOpsParticipationData {
  // The four totals count points after all multipliers, as they were paid to the wallet. They stop
  // at the limit of int and go into the report at the end of the event.
  int itemGenerationTotalPoints = {};
  int orderCompletionEventPoints = {};
  int bubbleAcquisitionTotalPoints = {};
  int flashSalePurchaseEventPoints = {};

  bool operator==(const LiveOpsEventPointsParticipationData&) const = default;
  using Self = LiveOpsEventPointsParticipationData;
  // The names under which the totals are stored; a renamed one would no longer match data written
  // before.
  static constexpr auto fields =
      Fields(ILiveOpsParticipationData::fields,
             Field{"itemGenerationTotalPoints", &Self::itemGenerationTotalPoints},
             Field{"orderCompletionEventPoints", &Self::orderCompletionEventPoints},
             Field{"bubbleAcquisitionTotalPoints", &Self::bubbleAcquisitionTotalPoints},
             Field{"flashSalePurchaseEventPoints", &Self::flashSalePurchaseEventPoints});
};
