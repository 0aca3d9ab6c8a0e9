#pragma once

#include <algorithm>
#include <vector>

#include "catalog/board_item_type.h"

// What it costs the player to get items of a family that generators drop, by what he holds now.
// Values count in items of level 1.
class IDropItemFamilyInfoModel {
 public:
  virtual ~IDropItemFamilyInfoModel() = default;

  virtual int FamilyId() const = 0;
  virtual BoardItemType ItemType() const = 0;
  // The other family of the same generators. Only a secondary family has the first, only a primary
  // one the second; else 0.
  virtual int PrimaryDropFamilyId() const = 0;
  virtual int SecondaryDropFamilyId() const = 0;

  virtual int TotalItemCredit() const = 0;  // held
  virtual int TotalItemDebt() const = 0;    // asked for by orders
  int ItemExcess() const { return std::max(0, TotalItemCredit() - TotalItemDebt()); }
  virtual int TotalBoardSpaceUseCount() const = 0;
  // The same of the items up to this one's level.
  virtual int GetItemUsableExcess(int itemId) const = 0;
  virtual int GetUsableBoardSpaceUseCount(int itemId) const = 0;

  virtual bool IsItemAvailable() const = 0;  // he has a generator for it; else costs are no numbers
  virtual float GetItemExpectedTapCost(int itemId) const = 0;
  virtual float GetItemExpectedTimeCost(int itemId) const = 0;  // seconds
};

// The families of the active board.
class IBoardItemFamilyInfoManager {
 public:
  virtual ~IBoardItemFamilyInfoManager() = default;

  // Null for a family of another kind, or for none, which is logged. Good until the catalog
  // changes.
  virtual const IDropItemFamilyInfoModel* GetFamilyInfoModel(int categoryId) const = 0;
  // What all that he holds of a family of collectibles would give, the reward box included.
  virtual int GetAccumulatedValue(int categoryId) const = 0;
  virtual std::vector<int> GetAvailableItemsForOrders() const = 0;
  virtual void LogAllItems() const = 0;
};
