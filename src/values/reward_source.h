#pragma once

// Where the player got a reward from.
enum class RewardSource {
  Invalid = -1,
  Tutorial,
  Shop,
  LevelUp,
  BoardItemCollected,
  Quests,
  Orders,
  SpecialOrders,
  IAP,
  Event,
  RandomTreasure,
  ItemSelling,
  LiveOps,
  DailyRewards,
  SurpriseBox,
  InjectedDrop,
  DeliverableSources,
  Encyclopedia,
  Choices,
  Obstacle,
  CardPacks = 98,
  Migration
};

// On what occasion it was granted.
enum class RewardType {
  Quest = 1,
  Level = 3,
  Other,
  IAP,
  SaleRefund,
  RandomTreasure = 8,
  Order,
  Tutorial,
  SpecialOrder,
  Event,
  LiveOps,
  Daily,
  SurpriseBox,
  Choices,
  Encyclopedia
};
