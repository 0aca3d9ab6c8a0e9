/*
 * Keeps the state of one map, with its boards in a map by number and the other features as
 * sections beside them. Two layouts meet here: the current one puts the main board under number 0,
 * the older one had its parts directly in the context. Both New and OnDeserialized end in the
 * current layout by way of MoveMainBoard. GameSaveData stores one such context for each MapId.
 */
#pragma once

#include <optional>

#include "persistence/map_id.h"
#include "persistence/saved.h"
#include "persistence/session_time_data.h"

// Declarations are enough for the Saved and MaybeSaved members below. Code that reads or changes a
// section needs its full definition.
struct BoardData;
struct BubbleData;
struct BundleIapManagerData;
struct BundleRequirementData;
struct BundleSelectorData;
struct BundleTriggerMomentManagerData;
struct ChoicesManagerData;
struct DailyBundleData;
struct DailyRewardsData;
struct EncyclopediaData;
struct FeatureUnlockData;
struct InfiniteEnergyData;
struct ItemDiscoveryData;
struct OrderDifficultySectionManagerData;
struct OrderItemInfoData;
struct OrderManagerData;
struct PendingRewardsData;
struct PlayerIAPTierData;
struct QuestProgressData;
struct RandomTreasureData;
struct RewardInventoryData;
struct ShopData;
struct SoftCurrencyDropData;
struct SourceDropCounterData;
struct SourceRefreshData;
struct StorageInventoryData;
struct SuperChargeData;

// What one board holds. Board 0 is the map's main one, events bring others.
struct BoardContextData {
  MaybeSaved<BoardData> boardData = {};
  MaybeSaved<RewardInventoryData> rewardInventoryData = {};
  MaybeSaved<ItemDiscoveryData> itemDiscoveryData = {};
  // Saved here but MaybeSaved in the old place in GameContextData, so MoveMainBoard converts
  // between the two.
  Saved<EncyclopediaData> encyclopediaData = {};

  // Makes a board with its sections new. Board 0 does not come from here: MoveMainBoard puts it
  // together from the old members.
  static BoardContextData New();
  void OnDeserialized();

  // Keys inside one entry of indexedBoardContextDatas. They are the same four names that the old
  // layout used one level higher.
  static constexpr auto fields =
      Fields(Field{"boardData", &BoardContextData::boardData},
             Field{"rewardInventoryData", &BoardContextData::rewardInventoryData},
             Field{"itemDiscoveryData", &BoardContextData::itemDiscoveryData},
             Field{"encyclopediaData", &BoardContextData::encyclopediaData});
};

// The state of one map.
struct GameContextData {
  // Stored in the context as well as being its key in gameContextsData. New sets it from the same
  // id under which CreateGameContextData files the context.
  MapId id = {};
  MaybeSaved<SessionTimeData> timeData = {};
  MaybeSaved<ShopData> shopData = {};
  // Holds at least number 0 after New and after reading. Being empty is the sign of an old save,
  // so it must not be filled before OnDeserialized has checked it.
  OrderedMap<int, BoardContextData> indexedBoardContextDatas = {};  // by number of the board
  MaybeSaved<StorageInventoryData> storageInventoryData = {};
  MaybeSaved<QuestProgressData> questData = {};
  Saved<PendingRewardsData> pendingRewardsData = {};
  Saved<BundleIapManagerData> bundleIapManagerData = {};
  Saved<SourceRefreshData> sourceRefreshData = {};
  Saved<FeatureUnlockData> featureUnlockData = {};
  Saved<BubbleData> bubbleData = {};
  Saved<SourceDropCounterData> sourceDropCounterData = {};
  Saved<PlayerIAPTierData> playerIAPTierData = {};
  Saved<OrderManagerData> orderManagerData = {};
  Saved<OrderItemInfoData> orderItemInfoData = {};
  Saved<SoftCurrencyDropData> softCurrencyDropData = {};
  Saved<RandomTreasureData> randomTreasureData = {};
  Saved<InfiniteEnergyData> infiniteEnergyData = {};
  Saved<OrderDifficultySectionManagerData> orderDifficultySectionManagerData = {};
  Saved<BundleTriggerMomentManagerData> bundleTriggerMomentManagerData = {};
  Saved<BundleSelectorData> bundleSelectorData = {};
  Saved<DailyBundleData> dailyBundleData = {};
  Saved<DailyRewardsData> dailyRewardsData = {};
  Saved<BundleRequirementData> bundleRequirementData = {};
  Saved<SuperChargeData> superChargeData = {};
  Saved<ChoicesManagerData> choicesManagerData = {};

  // Old saves keep the main board here.
  MaybeSaved<BoardData> boardData = {};
  // This and its three neighbours are empty once MoveMainBoard has run. They must stay in the
  // field list, or the main board of an old save would not be read and could not be moved.
  MaybeSaved<RewardInventoryData> rewardInventoryData = {};
  MaybeSaved<ItemDiscoveryData> itemDiscoveryData = {};
  MaybeSaved<EncyclopediaData> encyclopediaData = {};

  // Makes the sections new, the old board members among them, and then moves those to number 0. A
  // fresh context thus has the same shape as a converted one.
  static GameContextData New(MapId id);
  // Converts only a context without any numbered board. For example, one with "boardData" and no
  // "indexedBoardContextDatas" gets its board as number 0, while one that already has number 0
  // keeps it untouched.
  void OnDeserialized();
  // Overwrites number 0 with whatever the old members hold. Calling it a second time would replace
  // the main board with empty sections, hence the check for an empty map in OnDeserialized.
  void MoveMainBoard();  // from there to number 0

  // Lists the current keys first and the four old board keys last. Both layouts can be read
  // through this one table.
  static constexpr auto fields = Fields(
      Field{"id", &GameContextData::id}, Field{"timeData", &GameContextData::timeData},
      Field{"shopData", &GameContextData::shopData},
      Field{"indexedBoardContextDatas", &GameContextData::indexedBoardContextDatas},
      Field{"storageInventoryData", &GameContextData::storageInventoryData},
      Field{"questData", &GameContextData::questData},
      Field{"pendingRewardsData", &GameContextData::pendingRewardsData},
      Field{"bundleIapManagerData", &GameContextData::bundleIapManagerData},
      Field{"sourceRefreshData", &GameContextData::sourceRefreshData},
      Field{"featureUnlockData", &GameContextData::featureUnlockData},
      Field{"bubbleData", &GameContextData::bubbleData},
      Field{"sourceDropCounterData", &GameContextData::sourceDropCounterData},
      Field{"playerIAPTierData", &GameContextData::playerIAPTierData},
      Field{"orderManagerData", &GameContextData::orderManagerData},
      Field{"orderItemInfoData", &GameContextData::orderItemInfoData},
      Field{"softCurrencyDropData", &GameContextData::softCurrencyDropData},
      Field{"randomTreasureData", &GameContextData::randomTreasureData},
      Field{"infiniteEnergyData", &GameContextData::infiniteEnergyData},
      Field{"orderDifficultySectionManagerData",
            &GameContextData::orderDifficultySectionManagerData},
      Field{"bundleTriggerMomentManagerData", &GameContextData::bundleTriggerMomentManagerData},
      Field{"bundleSelectorData", &GameContextData::bundleSelectorData},
      Field{"dailyBundleData", &GameContextData::dailyBundleData},
      Field{"dailyRewardsData", &GameContextData::dailyRewardsData},
      Field{"bundleRequirementData", &GameContextData::bundleRequirementData},
      Field{"superChargeData", &GameContextData::superChargeData},
      Field{"choicesManagerData", &GameContextData::choicesManagerData},
      Field{"boardData", &GameContextData::boardData},
      Field{"rewardInventoryData", &GameContextData::rewardInventoryData},
      Field{"itemDiscoveryData", &GameContextData::itemDiscoveryData},
      Field{"encyclopediaData", &GameContextData::encyclopediaData});
};
