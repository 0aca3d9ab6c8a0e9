/*
 * Lists the occasions for a toast and gives each a text name, so that code and data can refer to
 * the same one.
 */
#pragma once

#include "base/enum_names.h"

// Why an action of the player was refused, or what else he is told in passing.
enum class ToastNotificationType {
  // The values count from 0 in this order: FullBoard is 0, FullBoardForce 14, NothingWaits 23. One
  // inserted in the middle shifts the numbers of all that follow; one added at the end leaves them
  // as they are.
  FullBoard,
  EmptySource,
  FullInventory,
  MergeMaxLevel,
  ChestOpening,
  ChestLocked,
  EventTaskCompleted,
  ChestOpenFeedback,
  QuestAnimationBlockDoubleClick,
  AcceleratorActive,
  BackpackIsFull,
  BackpackIncompatibleItem,
  CantCutItemForbidden,
  CantCutItemLevelOne,
  FullBoardForce,  // told at the first try, as FullBoard
  SuperChargeLevelOne,
  SuperChargeLevelTwo,
  SuperChargeLevelThree,
  SuperChargeInactive,
  SuperChargeWithInfiniteEnergy,
  InfiniteEnergyWithSuperCharge,
  MirrorItemForbidden,
  NotEnoughCoins,
  NothingWaits,
};

// Stands beside the enum so that whoever sees the enum also sees its names; a specialization must
// be declared before its first use.
template <>
struct EnumNames<ToastNotificationType> {
  using enum ToastNotificationType;
  // A new enumerator needs a row here as well. The compiler does not ask for it, and a search
  // through the table would not find the value. Rows carry name and value together, so their order
  // need not follow the enum.
  static constexpr EnumName all[] = {
      {"FullBoard", FullBoard},
      {"EmptySource", EmptySource},
      {"FullInventory", FullInventory},
      {"MergeMaxLevel", MergeMaxLevel},
      {"ChestOpening", ChestOpening},
      {"ChestLocked", ChestLocked},
      {"EventTaskCompleted", EventTaskCompleted},
      {"ChestOpenFeedback", ChestOpenFeedback},
      {"QuestAnimationBlockDoubleClick", QuestAnimationBlockDoubleClick},
      {"AcceleratorActive", AcceleratorActive},
      {"BackpackIsFull", BackpackIsFull},
      {"BackpackIncompatibleItem", BackpackIncompatibleItem},
      {"CantCutItemForbidden", CantCutItemForbidden},
      {"CantCutItemLevelOne", CantCutItemLevelOne},
      {"FullBoardForce", FullBoardForce},
      {"SuperChargeLevelOne", SuperChargeLevelOne},
      {"SuperChargeLevelTwo", SuperChargeLevelTwo},
      {"SuperChargeLevelThree", SuperChargeLevelThree},
      {"SuperChargeInactive", SuperChargeInactive},
      {"SuperChargeWithInfiniteEnergy", SuperChargeWithInfiniteEnergy},
      {"InfiniteEnergyWithSuperCharge", InfiniteEnergyWithSuperCharge},
      {"MirrorItemForbidden", MirrorItemForbidden},
      {"NotEnoughCoins", NotEnoughCoins},
      {"NothingWaits", NothingWaits},
  };
};
