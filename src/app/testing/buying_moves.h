#pragma once

#include "app/testing/test_game.h"
#include "economy/wallets/wallets.h"
#include "platform/services/test_store.h"
#include "shop/purchases/store_listener.h"

// Buys with real money, as any screen does.
struct BuyingMoves {
  static std::string Id(const std::string& product) { return "com.duskward.game." + product; }

  TestStore& Store() { return game.Get<TestStore>(); }
  IVantorelStoreListener& Till() { return game.Get<IVantorelStoreListener>(); }
  int Gems() { return game.Get<IWalletsProvider>().CurrentHC(); }

  void StartAndOpen() {
    game.Start();
    if (!game.WaitUntil([&] { return Till().Initialized(); })) throw Error("the store stays shut");
  }
  void Buy(const std::string& product) { Till().InitiatePurchase(Id(product)); }
  void Buy(const std::string& product, StoreAnswer answer) {
    Store().SetAnswer(answer);
    Buy(product);
  }

  // Taps away what was bought, card by card, and says how many there were.
  int TakeCards() {
    int cards = 0;
    while (game.WaitUntil([&] { return game.journey.IsShown("EarnedItemView"); }, 1)) {
      game.journey.Wait(1);
      game.journey.Press("tapCatcher");
      game.journey.Wait(0.5);
      ++cards;
    }
    return cards;
  }

  TestGame& game;
};
