/*
 * Sets up the whole path of a purchase for tests, from the test store to the gems in the purse.
 * BuyingDevice holds what outlasts a session, namely the save, the store and the connection, and
 * BuyingSession builds the shop's models over the loaded save. BuyingGame joins the two and moves
 * time on by draining the main thread. A test usually makes a game on a folder, calls Start() or
 * PlayOn(), and then takes further steps; a later game on the same folder meets what the earlier
 * one left there.
 */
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
  // In the order they were asked for: a currency as its name, a space and the amount, a board item
  // as the digits of its id, a bundle as its sprite.
  std::vector<std::string> cards;

  void ShowCurrencyItem(const CurrencyInfo& amount, const std::string&) override {
    cards.push_back(amount.EmojiName() + " " + std::to_string(amount.value));
  }
  void ShowEnergyItem(const EnergyRewardSettings&) override { cards.push_back("energy"); }
  void ShowBoardItem(int itemId) override { cards.push_back(std::to_string(itemId)); }
  void ShowEventItem(EventType) override { cards.push_back("event"); }
  void ShowBundle(const std::string& sprite) override { cards.push_back(sprite); }
  // Hands out nothing, so the list above keeps every card for the test to compare.
  std::optional<EarnableItem> TryGetNextItem() override { return {}; }
};

// Pays `rewards` of the product, and refuses while the test says so.
struct TestPayout : CurrencyFulfillment {
  TestPayout(PurchasedRewards& rewards) : CurrencyFulfillment(rewards, pictures) {}
  // The flag can be flipped in mid-test: a purchase refused while it is set can be paid after it
  // is cleared, if the base class agrees.
  bool CanPay(const BoughtProduct& bought) const override {
    return !isBroken && CurrencyFulfillment::CanPay(bought);
  }

  CurrencySpriteDatabase pictures;
  bool isBroken = false;
};

// A device with a save of its own and the test store, all in one folder.
struct BuyingDevice {
  explicit BuyingDevice(const std::string& folder)
      : machine(folder),
        store(
            folder + "/store.json", StoreAnswer::Buy(),
            [this] { return connection.HasConnection(); }, workers, machine.entropy) {
    // The session reads the loaded save in its own constructor, so the machine has to be started
    // by the end of this one.
    machine.Start();
    // Lets the draining of the main thread do the workers' jobs as well, so that a test decides
    // when they run.
    machine.mainThread.doesWorkersJobs = true;
  }

  // The order matters: `workers` needs the machine's main thread, and the store needs the machine,
  // `workers` and the connection.
  SaveMachine machine;
  TaskRunner workers{machine.mainThread, 1};
  TestConnection connection;
  TestStore store;
};

// The shop and the purse of one session, for the save that is loaded. It ends as if killed.
struct BuyingSession {
  static constexpr const char* kPocketful = "com.duskward.game.hardcurrency.pocketful";
  using Rewards = std::vector<GenericRewardSettings>;
  static Rewards EightyGems() { return {{.currencyReward = {{CurrencyType::Hard, 80}}}}; }

  // Needs a save that is loaded already, as it takes a reference into it at once. The catalog gets
  // a single consumable product that pays `pays`, 80 gems unless the test says otherwise.
  BuyingSession(IPersistence& persistence, TestStore& store, Preferences& onDisk,
                const TestConnection& connection, const IDateTimeProvider& calendar,
                const IEntropy& entropy, ITaskRunner& workers, Rewards pays = EightyGems())
      : save(persistence.SaveFile()->model),
        catalog(ProductCatalogSettings{{{.id = kPocketful, .consumable = true, .payouts = pays}}}),
        preferences(onDisk),
        log(purchases, calendar, entropy),
        listener(store, log, persistence, wallets, purse.analytics, purse.counters),
        payments(listener, store, log, persistence, preferences, cards, workers),
        manager(listener, payments, catalog, connection, reloads) {
    // The text ".hardcurrency" occurs in kPocketful; this row ties it to its product model and to
    // the payout that the next line puts into the scope.
    rows.Add<HardCurrencyIAPModel, TestPayout>(".hardcurrency");
    map.AddExisting(payout);
  }

  // Kept apart from the constructor, so that a test can look at a purchase that arrives before the
  // factory is initialized.
  void BeginPlay() { factory.Initialize(); }
  int Gems() { return wallets.CurrentHC(); }

  // The members below are built in the order of their declaration, and many take earlier ones as
  // arguments. Moving one up can hand it something that is not built yet.
  GameSaveData& save;
  PlayerData& player = *save.playerData;
  IReloadSource reloads;

  TestPurse purse;
  WalletsProviderModel wallets{player, purse.gemSettings};
  RewardManagerModel rewards{wallets, purse.level, purse.energy, purse.rewardBox, purse.analytics};
  PurchasedRewards purchased{rewards, purse.catalog.provider};
  TestPayout payout{purchased};

  FixedSettings<ProductCatalogSettings> catalog;
  ProductRows rows;
  Scope map{"map"};
  PlayerPrefs preferences;
  RecordedCards cards;
  // Creates the purchase data in the save if it has none, so a fresh player works too.
  UserIAPData& purchases = player.iapData.OrNew();
  IAPLogger log;
  StoreListener listener;
  IAPProductManagerModel products{listener, rows};
  IAPFulfillmentModel payments;
  PendingIAPManagerModel pending{*save.gameSessionData->pendingIAPData, listener, payments};
  IAPManager manager;
  IAPFulfillmentFactory factory{map, rows, catalog, purse.catalog.provider, payments};
};

// One start of a game. Each Step does what the disk and the store were asked for in the one before.
struct BuyingGame : BuyingDevice, BuyingSession {
  // The device is the first base, so its save is loaded before the session is built on it. At the
  // end the session goes first, while the store and the save it refers to still exist.
  explicit BuyingGame(const std::string& folder, Rewards pays = EightyGems())
      : BuyingDevice(folder),
        BuyingSession(machine.persistence, store, machine.preferences, connection, machine.calendar,
                      machine.entropy, workers, std::move(pays)) {}

  // Stops short of BeginPlay(), with four rounds for what the manager set going.
  void Start() {
    manager.Initialize();
    Steps(4);
  }
  // One drain is one round. Work that passes through the store and then the disk needs several,
  // which is why the callers count steps.
  void Step() { machine.mainThread.Drain(); }
  void Steps(int count) {
    while (count-- > 0) Step();
  }
  void PlayOn() {
    Start();
    BeginPlay();
    Steps(20);
  }
};
