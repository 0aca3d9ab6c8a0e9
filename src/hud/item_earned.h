#pragma once

#include <optional>
#include <string>

#include "base/event.h"
#include "base/geometry.h"
#include "base/ref.h"
#include "catalog/board_item_type.h"

enum class EventType;
struct CurrencyInfo;
struct EnergyRewardSettings;
struct GenericRewardSettings;

enum class EarnableItemType {
  Currency,
  Energy,
  InventoryItem,
  BoardItem,
  Event,
  Bundle,
  PortraitBundle
};

// One card: "It's yours".
struct EarnableItem {
  EarnableItemType type = {};
  std::string sprite;
  CollectibleType counter = {};  // of the top bar that has counted it; None for things
};

// The cards of what was paid for, one after the other, each until it is tapped. The player owns it
// already: what has no picture is logged and gets no card.
class IItemEarnedModel : public Referable {
 public:
  virtual ~IItemEarnedModel() = default;

  virtual void ShowCurrencyItem(const CurrencyInfo& amount, const std::string& productId = "") = 0;
  virtual void ShowEnergyItem(const EnergyRewardSettings& energy) = 0;
  virtual void ShowBoardItem(int itemId) = 0;
  virtual void ShowEventItem(EventType event) = 0;
  virtual void ShowBundle(const std::string& sprite) = 0;
  // The card of its kind, where it has one.
  void ShowReward(const GenericRewardSettings& reward);

  // For the screen.
  virtual std::optional<EarnableItem> TryGetNextItem() = 0;
  void HandleAnimationEnd() { OnAnimationEnd.Raise(); }

  Event<> OnShow;                     // once for each
  Event<EarnableItem, Vec2> OnTaken;  // it was tapped, and lay there on the screen
  Event<> OnAnimationEnd;             // the last one was tapped
};
