/*
 * Keeps the cards that wait for the screen, and finds their pictures in four databases. It only
 * refers to these, so they must outlive it. New cards join at the back of the queue and
 * TryGetNextItem takes them from the front.
 */
#pragma once

#include <deque>

#include "hud/item_earned.h"

class BoardItemDatabase;
class RemoteRewardModel;
struct CurrencySpriteDatabase;
struct EnergySpriteDatabase;
struct EventIconDatabase;

class ItemEarnedModel : public IItemEarnedModel {
 public:
  ItemEarnedModel(const CurrencySpriteDatabase& currencies, const EnergySpriteDatabase& energy,
                  const BoardItemDatabase& items, const EventIconDatabase& events)
      : currencies_(currencies), energy_(energy), items_(items), events_(events) {}

  void ShowCurrencyItem(const CurrencyInfo& amount, const std::string& productId) override;
  void ShowEnergyItem(const EnergyRewardSettings& energy) override;
  void ShowBoardItem(int itemId) override;
  void ShowEventItem(EventType event) override;
  void ShowBundle(const std::string& sprite) override;
  std::optional<EarnableItem> TryGetNextItem() override;

  void ShowGifts(const RemoteRewardModel& gifts);  // of each map

 private:
  // Its body stands in the source file, which is enough because only the methods there call it.
  template <class FindSprite>
  void Show(EarnableItemType type, FindSprite findSprite, CollectibleType counter = {});

  const CurrencySpriteDatabase& currencies_;
  const EnergySpriteDatabase& energy_;
  const BoardItemDatabase& items_;
  const EventIconDatabase& events_;
  std::deque<EarnableItem> queue_;
  // One handle only: a new call of ShowGifts overwrites the subscription of the last.
  Subscription gifts_;
};
