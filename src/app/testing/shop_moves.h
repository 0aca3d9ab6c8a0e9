/*
 * Drives the shop through the screen: a test starts the game after a quest, earns what it needs,
 * opens the shop, picks a card and buys it with a scroll and a tap. The shop must be open before
 * View, Cards or Touch is used, for they look up its objects.
 */
#pragma once

#include "app/testing/hud_moves.h"
#include "app/testing/test_game.h"
#include "app/testing/town_moves.h"
#include "economy/wallets/wallets.h"
#include "shop/view/card_item_purchase_view.h"
#include "shop/view/shop_view.h"

// What a player does in Toast's shop.
struct ShopMoves {
  void StartAfter(int quest) {
    TownMoves(game).StartAfter(quest);
    game.journey.Wait(2);  // the store opens too
  }
  void Earn(int coins, int gems) {
    auto& wallets = game.Get<IWalletsProvider>();
    wallets.GetActiveSoftCurrencyWallet().EarnSilent(coins, CurrencyEarnSource::Unknown);
    wallets.GetHardCurrencyWallet().EarnSilent(gems, CurrencyEarnSource::Unknown);
  }
  void Open() {
    game.journey.Press("openShop");
    game.journey.Wait(1);
  }
  void Close() {
    HudMoves(game).Escape();
    game.journey.Wait(0.5);
  }
  ShopView& View() { return *game.journey.Find("ShopView").Get<ShopView>(); }

  // The cards of one section, as they stand.
  std::vector<CardItemPurchaseView*> Cards(const std::string& section) {
    std::vector<CardItemPurchaseView*> cards;
    for (auto* card : game.journey.Find(section).Collect<CardItemPurchaseView>()) {
      if (card->IsEnabled()) cards.push_back(card);
    }
    return cards;
  }
  // Scrolls there first, as a finger must.
  void Touch(const Object& object) {
    // Climbs to the ancestor that sits directly on the shelves, so the object must lie somewhere
    // below them, in a section with a ScrollTarget.
    const Object* section = &object;
    while (section->Parent() != &View().Shelves()) section = section->Parent();
    View().ScrollTo(*section->Find("ScrollTarget"));
    game.journey.Wait(1);
    // The centre is read only now, because scrolling has moved the object.
    game.journey.Tap(object.WorldCenter());
    game.journey.Wait(0.2);
  }
  void Buy(CardItemPurchaseView& card) { Touch(card.PurchaseButton().GetObject()); }
  std::string TextOf(const CardItemPurchaseView& card) {
    return std::string(card.FindPart("amountContainer").Get<Text>()->GetText());
  }

  TestGame& game;
};
