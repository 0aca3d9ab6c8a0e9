#pragma once

#include <memory>
#include <optional>
#include <vector>

#include "base/event.h"
#include "items/families/family_census.h"
#include "items/families/family_info.h"

class BoardActions;
class BoardGrid;
class IBoardItemSettingsProvider;
class IOrderNeeds;
class RewardInventoryModel;
class IStorageInventoryModel;

// Counts what the player holds when somebody asks after a change. Only the debt is kept: it follows
// the orders that have come since the catalog last changed.
class BoardItemFamilyInfoManager final : public IBoardItemFamilyInfoManager {
 public:
  BoardItemFamilyInfoManager(const IBoardItemSettingsProvider& catalog, const BoardGrid& grid,
                             const BoardActions& actions, const IStorageInventoryModel& storage,
                             const RewardInventoryModel& rewardBox, const IOrderNeeds& orders);

  const IDropItemFamilyInfoModel* GetFamilyInfoModel(int categoryId) const override;
  int GetAccumulatedValue(int categoryId) const override;
  std::vector<int> GetAvailableItemsForOrders() const override;
  void LogAllItems() const override;

 private:
  using DropFamilies = OrderedMap<int, std::unique_ptr<IDropItemFamilyInfoModel>>;

  void ForgetCount() { census_.reset(); }
  void Rebuild();
  void Settle(const std::vector<int>& order);
  const FamilyCensus& Census() const;
  Holdings CountHoldings() const;
  const DropFamilies& Families() const;

  const IBoardItemSettingsProvider& catalog_;
  const BoardGrid& grid_;
  const IStorageInventoryModel& storage_;
  const RewardInventoryModel& rewardBox_;
  std::vector<std::vector<int>> openOrders_;
  mutable std::optional<FamilyCensus> census_;
  mutable std::optional<DropFamilies> families_;  // by kind, then as in the catalog
  Subscriptions subscriptions_;
};
