/*
 * Splits the making of bubbles in two: BubbleStateManager says whether one may come, from unlocks,
 * the stacks used and the bubbles on the board, and BubbleSpawner picks and places it. The spawner
 * has to ask CanSpawnItem first and report ItemCreated after, since the stacks are kept on the
 * manager's side.
 */
#pragma once

#include <optional>

#include "board/moves/item_state_manager.h"
#include "config/settings.h"
#include "items/bubbles/bubble_settings.h"

class BoardEntryModel;
class BoardGrid;
class BoardItemGenerator;
class EmptyEntryFinder;
class IAnalyticsManager;
class IFeatureUnlockModel;
class IOrderNeeds;
class IRandomProvider;

// Whether another bubble may come at all.
class BubbleStateManager final : public BaseItemStateManager {
 public:
  // The settings, unlocks and grid are kept as references, so they must outlive this object.
  BubbleStateManager(BubbleData& data, const IDateTimeProvider& clock, ICoroutineRunner& runner,
                     const ISettings<BubbleSettings>& settings, const IFeatureUnlockModel& unlocks,
                     const BoardGrid& grid)
      : BaseItemStateManager(data, settings.OnUpdate, clock, runner),
        settings_(settings),
        unlocks_(unlocks),
        grid_(grid) {}

  bool CanSpawnItem() const override;
  int ActiveBubbleCount() const;

 private:
  // Reached at equality: with bubbleStacks at 3, a third stack blocks the next bubble.
  bool ReachedMaxStacks() const override { return Stacks() >= settings_->general.bubbleStacks; }
  // Seconds, read anew at each call, so changed settings count from the next one.
  int ItemRecharge() const override { return settings_->general.bubbleRecharge; }

  const ISettings<BubbleSettings>& settings_;
  const IFeatureUnlockModel& unlocks_;
  const BoardGrid& grid_;
};

// Lets a merge leave a bubble: with a copy of what it has made, or with the random item.
class BubbleSpawner {
 public:
  BubbleSpawner(BubbleStateManager& ration, const ISettings<BubbleSettings>& settings,
                const EmptyEntryFinder& finder, BoardItemGenerator& generator,
                const IOrderNeeds& orders, IRandomProvider& random, const IDateTimeProvider& clock,
                IAnalyticsManager& analytics);

  // Its cell, for the merge to announce; null: there is none this time.
  BoardEntryModel* TryCreateBubble(const BoardEntryModel& merged);

 private:
  // Empty when the draws give no bubble. Takes one draw or two.
  std::optional<int> ChooseItem(const BubbleItemSettings& chances,
                                const BubbleGeneralSettings& general) const;
  bool HelpsAnOrder(int itemId) const;

  BubbleStateManager& ration_;
  const ISettings<BubbleSettings>& settings_;
  const EmptyEntryFinder& finder_;
  BoardItemGenerator& generator_;
  const IOrderNeeds& orders_;
  IRandomProvider& random_;
  const IDateTimeProvider& clock_;
  IAnalyticsManager& analytics_;
};
