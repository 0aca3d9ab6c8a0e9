#pragma once

#include <string>
#include <vector>

#include "economy/rewards/currency_sprite_database.h"
#include "economy/testing/test_purse.h"
#include "hud/item_earned.h"
#include "persistence/testing/save_machine.h"
#include "platform/services/test_store.h"
#include "shop/products/currency_products.h"
#include "shop/products/iap_fulfillment_factory.h"
#include "shop/products/reward_payouts.h"
#include "shop/purchases/iap_fulfillment_model.h"
#include "shop/purchases/iap_logger.h"
#include "shop/purchases/iap_manager_model.h"
#include "shop/purchases/iap_product_manager_model.h"
#include "shop/purchases/pending_iap_manager_model.h"
#include "shop/purchases/store_listener_model.h"
#include "shop/purchases/user_iap_data.h"
#include "toolkit/player_prefs.h"
#include "toolkit/reload_source.h"
#include "toolkit/testing/test_connection.h"

// Keeps the names of the cards that were asked for.
struct RecordedCards : IItemEarnedModel {
  std::vector<std::string> cards;

  void ShowCurrencyItem(const CurrencyInfo& amount, const std::string&) override {
    cards.push_back(amount.EmojiName() + " " + std::to_string(amount.value));
  }
  void ShowEnergyItem(const EnergyRewardSettings&) override { cards.push_back("energy"); }
  void ShowBoardItem(int itemId) override { cards.push_back(std::to_string(itemId)); }
  void ShowEventItem(EventType) override { cards.push_back("event"); }
  void ShowBundle(const std::string& sprite) override { cards.push_back(sprite); }
  std::optional<EarnableItem> TryGetNextItem() override { return {}; }
};

// Pays `rewards` of the product, and refuses while the test says so.
struct TestPayout : CurrencyFulfillment {
  TestPayout(PurchasedRewards& rewards) : CurrencyFulfillment(rewards, pictures) {}
  bool CanPay(const BoughtProduct& bought) const override {
    return !isBroken && CurrencyFulfillment::CanPay(bought);
  }

  CurrencySpriteDatabase pictures;
  bool isBroken = false;
};

// One start of a game that has a save, a purse and the test store, all in one folder. It ends as if
// killed. Each Step does what the disk and the store were asked for in the one before.
struct BuyingGame {
  static constexpr const char* kPocketful = "com.duskward.game.hardcurrency.pocketful";

  explicit BuyingGame(
      const std::string& folder,
      std::vector<GenericRewardSettings> pays = {{.currencyReward = {{CurrencyType::Hard, 80}}}})
      : machine(folder),
        store(
            folder + "/store.json", StoreAnswer::Buy(),
            [this] { return connection.HasConnection(); }, workers, machine.entropy),
        catalog(ProductCatalogSettings{{{.id = kPocketful, .consumable = true, .payouts = pays}}}) {
    rows.Add<HardCurrencyIAPModel, TestPayout>(".hardcurrency");
    map.AddExisting(payout);
  }

  PlayerData& Load() {
    machine.Start();
    machine.mainThread.doesWorkersJobs = true;
    return *machine.Save().playerData;
  }
  void Start() {
    manager.Initialize();
    Steps(4);
  }
  void BeginPlay() { factory.Initialize(); }
  void Step() { machine.mainThread.Drain(); }
  void Steps(int count) {
    while (count-- > 0) Step();
  }
  void PlayOn() {
    Start();
    BeginPlay();
    Steps(20);
  }
  int Gems() { return wallets.CurrentHC(); }

  SaveMachine machine;
  PlayerData& player = Load();
  TaskRunner workers{machine.mainThread, 1};
  TestConnection connection;
  TestStore store;
  IReloadSource reloads;

  TestPurse purse;
  WalletsProviderModel wallets{player, purse.gemSettings};
  RewardManagerModel rewards{wallets, purse.level, purse.energy, purse.rewardBox, purse.analytics};
  PurchasedRewards purchased{rewards, purse.catalog.provider};
  TestPayout payout{purchased};

  FixedSettings<ProductCatalogSettings> catalog;
  ProductRows rows;
  Scope map{"map"};
  PlayerPrefs preferences{machine.preferences};
  RecordedCards cards;
  UserIAPData& purchases = player.iapData.OrNew();
  IAPLogger log{purchases, machine.calendar, machine.entropy};
  StoreListener listener{store, log, machine.persistence, wallets, purse.analytics, purse.counters};
  IAPProductManagerModel products{listener, rows};
  IAPFulfillmentModel payments{listener,    store, log,    machine.persistence,
                               preferences, cards, workers};
  PendingIAPManagerModel pending{*machine.Save().gameSessionData->pendingIAPData, listener,
                                 payments};
  IAPManager manager{listener, payments, catalog, connection, reloads};
  IAPFulfillmentFactory factory{map, rows, catalog, purse.catalog.provider, payments};
};
