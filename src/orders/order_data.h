#pragma once

#include <optional>
#include <string>
#include <vector>

#include "base/date_time.h"
#include "base/fields.h"
#include "base/json_kinds.h"
#include "base/one_of.h"
#include "base/ordered_map.h"
#include "base/ordered_set.h"
#include "orders/order_type.h"

// One order as it is saved. Some kinds keep more: timed/timed_order_data.h.
struct OrderData {
  int id = {};
  OrderType orderType = {};
  DateTime createdAt = {};  // of a staged order: when it may be shown
  std::string characterId = {};
  std::optional<int> sourceId = {};        // the generator that a special order lends
  std::optional<int> productsFamily = {};  // and what that one makes
  std::vector<int> itemObjectives = {};    // an id for each piece
  bool isEventActive = {};
  float difficultyScore = {};  // not a number while the player cannot make one of the items
  std::optional<int> price = {};
  std::optional<SectionDifficulty> sectionDifficulty = {};

  virtual ~OrderData() = default;

  SectionDifficulty Section() const {
    return sectionDifficulty.value_or(SectionDifficulty::Invalid);
  }

  bool operator==(const OrderData&) const = default;
  static constexpr auto fields = Fields(
      Field{"id", &OrderData::id}, Field{"orderType", &OrderData::orderType},
      Field{"createdAt", &OrderData::createdAt}, Field{"characterId", &OrderData::characterId},
      Field{"sourceId", &OrderData::sourceId}, Field{"productsFamily", &OrderData::productsFamily},
      Field{"itemObjectives", &OrderData::itemObjectives},
      Field{"isEventActive", &OrderData::isEventActive},
      Field{"difficultyScore", &OrderData::difficultyScore}, Field{"price", &OrderData::price},
      Field{"sectionDifficulty", &OrderData::sectionDifficulty});
};
const JsonKinds& KindsOf(const OrderData*);

// A record keeps its address while it moves on: buffer, staged, bar, and out with its model.
using OrderRecord = OneOf<OrderData>;
using OrderRecords = std::vector<OrderRecord>;

struct SpecialOrdersData {
  std::optional<int> pendingSpecialOrderId = {};  // waits for the player's tap
  std::optional<int> activeSpecialOrderId = {};
  bool hasNotifiedCompletion = {};  // the active one is paid, and its last act is not over yet

  bool operator==(const SpecialOrdersData&) const = default;
  static constexpr auto fields =
      Fields(Field{"pendingSpecialOrderId", &SpecialOrdersData::pendingSpecialOrderId},
             Field{"activeSpecialOrderId", &SpecialOrdersData::activeSpecialOrderId},
             Field{"hasNotifiedCompletion", &SpecialOrdersData::hasNotifiedCompletion});
};

struct ConvenientOrdersData {
  DateTime lastIntervalTriggered = {};

  bool operator==(const ConvenientOrdersData&) const = default;
  static constexpr auto fields =
      Fields(Field{"lastIntervalTriggered", &ConvenientOrdersData::lastIntervalTriggered});
};

// The orders of one map. Both dictionaries have a list for every kind of order.
struct OrderManagerData {
  OrderedMap<OrderType, OrderRecords> activeOrders = {};
  OrderedMap<OrderType, OrderRecords> completedOrders = {};  // scripted and special ones only
  int completedOrderCount = {};
  int sessionCompletedOrderCount = {};
  OrderedSet<int> completedRiggedGroups = {};
  OrderedSet<int> unlockedRiggedGroups = {};
  SpecialOrdersData specialOrdersData = {};
  ConvenientOrdersData convenientOrdersData = {};

  static OrderManagerData New();
  void Clear() { *this = New(); }
  void OnDeserialized();

  bool operator==(const OrderManagerData&) const = default;
  static constexpr auto fields =
      Fields(Field{"activeOrders", &OrderManagerData::activeOrders},
             Field{"completedOrders", &OrderManagerData::completedOrders},
             Field{"completedOrderCount", &OrderManagerData::completedOrderCount},
             Field{"sessionCompletedOrderCount", &OrderManagerData::sessionCompletedOrderCount},
             Field{"completedRiggedGroups", &OrderManagerData::completedRiggedGroups},
             Field{"unlockedRiggedGroups", &OrderManagerData::unlockedRiggedGroups},
             Field{"specialOrdersData", &OrderManagerData::specialOrdersData},
             Field{"convenientOrdersData", &OrderManagerData::convenientOrdersData});
};

struct OrderDifficultySectionData {
  OrderRecords orderBuffer = {};  // first in, first out
  DateTime lastBufferTime = {};

  void OnDeserialized();

  bool operator==(const OrderDifficultySectionData&) const = default;
  static constexpr auto fields =
      Fields(Field{"orderBuffer", &OrderDifficultySectionData::orderBuffer},
             Field{"lastBufferTime", &OrderDifficultySectionData::lastBufferTime});
};

// Generated orders that are not shown yet.
struct OrderDifficultySectionManagerData {
  // In the order in which the sections take turns.
  OrderedMap<SectionDifficulty, OrderDifficultySectionData> difficultySections = {};
  OrderRecords stagedDelayedOrders = {};

  static OrderDifficultySectionManagerData New();
  void OnDeserialized();

  bool operator==(const OrderDifficultySectionManagerData&) const = default;
  static constexpr auto fields =
      Fields(Field{"difficultySections", &OrderDifficultySectionManagerData::difficultySections},
             Field{"stagedDelayedOrders", &OrderDifficultySectionManagerData::stagedDelayedOrders});
};

// What the choice of items remembers.
struct OrderItemInfoData {
  static constexpr bool mayBeLost = true;

  OrderedMap<int, int> itemAbsenceCounter = {};  // by item: how many others were chosen since
  OrderedMap<int, int> highestDeliveredLevelByFamily = {};

  bool operator==(const OrderItemInfoData&) const = default;
  static constexpr auto fields = Fields(
      Field{"itemAbsenceCounter", &OrderItemInfoData::itemAbsenceCounter},
      Field{"highestDeliveredLevelByFamily", &OrderItemInfoData::highestDeliveredLevelByFamily});
};

bool HasOrderWithId(const OrderRecords& records, int orderId);
// Takes this very record out of the list; absent when it is not there.
OrderRecord TakeOrderRecord(OrderRecords& records, const OrderData& record);
