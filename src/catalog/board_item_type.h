#pragma once

enum class BoardItemType {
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

constexpr bool IsSourceType(BoardItemType type) {
  return type >= BoardItemType::Source && type <= BoardItemType::SpecialSource;
}

// Ordinary orders may ask for it.
constexpr bool IsOrderItem(BoardItemType type) {
  return type >= BoardItemType::PrimaryDrop && type <= BoardItemType::IntermediateDrop;
}

constexpr bool IsDropType(BoardItemType type) {
  return IsOrderItem(type) || type == BoardItemType::IntermediateSource ||
         type == BoardItemType::SpecialDrop;
}

enum class CollectibleType {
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
