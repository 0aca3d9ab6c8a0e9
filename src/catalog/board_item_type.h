/*
 * Sorts board items into kinds and answers which kinds generate, which are dropped and which may
 * be ordered. The questions are answered by comparing enumerator values, so the order of
 * BoardItemType is part of the logic. Each enum has a table of names beside it that must grow
 * together with it.
 */
#pragma once

#include "base/enum_names.h"

enum class BoardItemType {
  // Source is 0 and the rest count up to Obstacle at 14. A kind inserted between two others joins
  // the ranges below that span its place.
  Invalid = -1,
  Source,
  AutoSource,
  IntermediateSource,  // dropped by one generator, and a generator itself
  SpecialSource,
  ChestSource,
  PrimaryDrop,
  SecondaryDrop,
  AutoDrop,
  IntermediateDrop,
  SpecialDrop,
  UtilityItem,
  Collectable,
  EventCollectable,
  LiveOpsCollectable,
  Obstacle
};
template <>
struct EnumNames<BoardItemType> {
  using enum BoardItemType;
  // A kind left out here still compiles, but has no name in the table.
  static constexpr EnumName all[] = {{"Invalid", Invalid},
                                     {"Source", Source},
                                     {"AutoSource", AutoSource},
                                     {"IntermediateSource", IntermediateSource},
                                     {"SpecialSource", SpecialSource},
                                     {"ChestSource", ChestSource},
                                     {"PrimaryDrop", PrimaryDrop},
                                     {"SecondaryDrop", SecondaryDrop},
                                     {"AutoDrop", AutoDrop},
                                     {"IntermediateDrop", IntermediateDrop},
                                     {"SpecialDrop", SpecialDrop},
                                     {"UtilityItem", UtilityItem},
                                     {"Collectable", Collectable},
                                     {"EventCollectable", EventCollectable},
                                     {"LiveOpsCollectable", LiveOpsCollectable},
                                     {"Obstacle", Obstacle}};
};

constexpr bool IsSourceType(BoardItemType type) {
  // Covers 0 to 3, so ChestSource at 4 is not a source here.
  return type >= BoardItemType::Source && type <= BoardItemType::SpecialSource;
}

// Ordinary orders may ask for it.
constexpr bool IsOrderItem(BoardItemType type) {
  // Covers 5 to 8, which leaves out SpecialDrop at 9.
  return type >= BoardItemType::PrimaryDrop && type <= BoardItemType::IntermediateDrop;
}

constexpr bool IsDropType(BoardItemType type) {
  // IntermediateSource lies in the source range, so it has to be named here; it is the one kind
  // that is both source and drop.
  return IsOrderItem(type) || type == BoardItemType::IntermediateSource ||
         type == BoardItemType::SpecialDrop;
}

enum class CollectibleType {
  // Being 0, this is what a value-initialised field holds.
  None,
  SoftCurrency,
  HardCurrency,
  Energy,
  Experience,
  TimeBooster,
  EnergyBooster,
  DashEvent,
  LiveOps,
  InfiniteEnergy,
  LiveOpsPoints
};
template <>
struct EnumNames<CollectibleType> {
  using enum CollectibleType;
  static constexpr EnumName all[] = {{"None", None},
                                     {"SoftCurrency", SoftCurrency},
                                     {"HardCurrency", HardCurrency},
                                     {"Energy", Energy},
                                     {"Experience", Experience},
                                     {"TimeBooster", TimeBooster},
                                     {"EnergyBooster", EnergyBooster},
                                     {"DashEvent", DashEvent},
                                     {"LiveOps", LiveOps},
                                     {"InfiniteEnergy", InfiniteEnergy},
                                     {"LiveOpsPoints", LiveOpsPoints}};
};
