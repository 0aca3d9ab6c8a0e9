#include <gmock/gmock.h>

#include <cmath>

#include "analytics/testing/fake_categories.h"
#include "board/board.h"
#include "config/testing/fixed_settings.h"
#include "economy/shop/shop_layout_settings.h"
#include "economy/testing/test_purse.h"
#include "offers/bundle_choices.h"
#include "offers/bundle_info_manager.h"
#include "offers/bundle_offer_manager_model.h"
#include "offers/bundle_requirement_model.h"
#include "offers/bundle_selectors.h"
#include "offers/bundle_trigger_moment_manager_model.h"
#include "offers/custom_offer_linker.h"
#include "offers/order_bundle_fulfillment.h"
#include "offers/order_bundles.h"
#include "orders/testing/no_orders.h"
#include "quests/testing/no_quests.h"
#include "shop/bundles/bundle_iap_model.h"
#include "shop/products/iap_state_provider.h"
#include "shop/products/player_iap_tier.h"
#include "shop/products/reward_payouts.h"
#include "shop/purchases/pending_iap_manager.h"
#include "shop/purchases/store_listener.h"
#include "shop/shop.h"
#include "toolkit/testing/scripted_random.h"
#include "ui/priority_trigger_manager.h"

namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using testing::Pair;
using testing::SizeIs;

constexpr int kRain = 211;
constexpr int kToolbox = 212;
constexpr int kMarket = 213;
constexpr int kFestival = 215;

// One object plays all the store's roles, so they cannot disagree. A purchase is only written down
// here; the test itself raises the event that completes it or lets it fail.
struct TestTill : IVantorelStoreListener,
                  IIAPStateProvider,
                  IPendingIAPManagerModel,
                  IIAPProductManagerModel {
  bool Initialized() const override { return true; }
  void InitiatePurchase(const std::string& productId, PurchaseNote note) override {
    asked.push_back({.productId = productId, .additionalData = std::move(note)});
  }
  void RestorePurchase() override {}
  bool IsAvailable() const override { return isOpen; }
  void AddIAP(const std::string&) override {}
  const std::vector<std::unique_ptr<IAPProductModel>>& IAPModels() const override { return models; }

  void SetOpen(bool opens) {
    // The flag is set before the event, so that a listener who asks IsAvailable gets the new
    // answer.
    isOpen = opens;
    OnAvailabilityChanged.Raise();
  }

  bool isOpen = true;
  std::vector<CompletePurchaseData> asked;
  std::vector<std::unique_ptr<IAPProductModel>> models;
};

struct TestShop : IShopModel {
  bool IsOpen() const override { return false; }
  bool IsSectionEnabled(ShopSection) const override { return true; }
  void Open(ShopSection) override {}
  void RaiseNotEnoughCurrencyOfferRejected() override {}
  const std::vector<ShopSection>& ShopSections() const override { return sections; }
  bool IsAvailable() const override { return true; }
  void Open() override {}
  void Close() override {}
  void InitiatePurchase(const std::string&) override {}
  void TellNews() override { ++news; }
  bool ViewedSaleItems() const override { return true; }
  void SetNewItemsViewed() override {}

  std::vector<ShopSection> sections;
  int news = 0;
};

struct TestBoardScreen : IBoardModel {
  // Throws instead of returning a made-up grid: the offers need only the board's closing event,
  // and a test that reaches for cells should fail loudly.
  BoardGrid& Entries() const override { throw Error("there are no cells"); }
  BoardEntryModel* LastChangedEntry() const override { return nullptr; }
  bool UseAlternativeBoardEntryBackground() const override { return false; }
  void Move(BoardEntryModel&, BoardEntryModel&) override {}
  bool IsOpen() const override { return false; }
  void Open() override {}
  void Close() override {}
  void SetBoardMeasurements() override {}
};

// Requirements and moments look at these quests, while purse.quests opens the sections. The two
// are not linked, so a test that needs both has to move both.
struct TestQuests : NoQuests {
  int CompletedQuestCount() const override { return completed; }
  std::optional<int> ActiveQuestId() const override { return active; }
  int completed = 0;
  std::optional<int> active;
};

struct TestTier : IPlayerIAPTierModel {
  int CurrentTier() const override { return 0; }
  float InGameTimeSinceLastPurchase() const override { return seconds; }
  float seconds = 100'000;
};

// The models hold references to these members, so the text made from it shows their present state
// without a separate step to save.
struct OfferSave {
  BundleIapManagerData offers;
  BundleSelectorData selectors;
  BundleRequirementData requirements;
  BundleTriggerMomentManagerData moments;

  static constexpr auto fields = Fields(
      Field{"offers", &OfferSave::offers}, Field{"selectors", &OfferSave::selectors},
      Field{"requirements", &OfferSave::requirements}, Field{"moments", &OfferSave::moments});
};

// Adds the unlock rules of the shop's sections to the purse's built-in settings, so that
// completing quests in Start can open them.
PurseSettings WithShop() {
  PurseSettings settings = PurseSettings::BuiltIn();
  const auto layout = BuiltInSettings<ShopLayoutCatalogSettings>("Remote/shop-layout-settings");
  for (const ShopLayoutSettings& section : layout.shopLayoutSettings) {
    settings.unlocks.shopSections.Add(section.section, section.featureUnlockSettings);
  }
  return settings;
}

// Offers with the game's settings, and a popup that the test closes. One made from another one's
// save is the next start.
struct TestOffers {
  explicit TestOffers(const std::string& save = "{}",
                      DateTime now = ManualDateTimeProvider().UtcNow())
      : save(FromJson<OfferSave>(save)), purse(PurseSave{.now = now}, WithShop()) {
    subscriptions += offers.OnOfferTriggered.Subscribe(
        [this](const CyclicalBundleOfferModel& offer, bool& isShown) {
          // Noted even if the popup does not open, so shown lists the attempts. The answer goes
          // back through isShown and decides whether the offer keeps the screen.
          shown.push_back(offer.Info().bundleId);
          isShown = opensPopups;
        });
  }

  // The quests come first because they open the sections. The offers follow before the moments and
  // the selectors, which are both built on them, and the closing Frame lets saved bundles that
  // still wait appear.
  void Start(int quest = 13) {
    purse.quests.CompleteUpTo(quest);  // this opens the sections
    offers.Initialize();
    moments.Initialize();
    requirements.Initialize();
    selectors.Initialize();
    Frame();
  }
  // Bundles wait after they are registered and are shown at the end of a frame. Each call also
  // takes a second off running offers, which the time checks below have to allow for.
  void Frame() {
    purse.Pass(TimeSpan::FromSeconds(1));
    purse.routines.Step(RoutinePhase::EndOfFrame);
  }
  void Offer(int bundleId, BundleType type = BundleType::Raffle,
             std::optional<int> seconds = 3600) {
    offers.RegisterBundle({bundleId, type, seconds});
    Frame();
  }
  void ClosePopup() { offers.HandleClose(); }
  // The event makes the moment ask for an offer, the frame shows it, and closing the popup frees
  // the screen for the next call.
  void LeaveBoard() {
    board.OnClosedByPlayer.Raise();
    Frame();
    ClosePopup();
  }
  // Counts only offers that have begun; bundles that still wait to be shown are not among them.
  std::vector<int> Running() const {
    std::vector<int> ids;
    for (const auto* offer : offers.ActiveOffers()) ids.push_back(offer->Info().bundleId);
    return ids;
  }
  std::string Save() const { return ToJson(save); }

  // Members are built in the order in which they stand here, and the models below keep references
  // to those above, so a model must stay behind everything it is given.
  OfferSave save;
  TestPurse purse;
  RandomProvider random{3};
  TestTill till;
  // The till is handed over four times, once for each role that the counter asks for.
  StoreCounter counter{till, till, till, till, purse.catalog.provider};
  TestShop shop;
  TestBoardScreen board;
  TestQuests quests;
  TestTier tier;
  FakeCategories categories;
  NoOrders orders;
  PriorityTriggerManager queue{purse.runner};

  FixedSettings<BundlePropertySettings> products{
      BuiltInSettings<BundlePropertySettings>("Remote/bundle-property-settings")};
  FixedSettings<RaffleBundleGeneralSettings> raffle{
      BuiltInSettings<RaffleBundleGeneralSettings>("Remote/raffle-bundle-settings")};
  FixedSettings<ProgressionBundleCatalogSettings> progression{
      BuiltInSettings<ProgressionBundleCatalogSettings>("Remote/progression-bundle-settings")};
  FixedSettings<OrderBundleCatalogSettings> orderCatalog{
      BuiltInSettings<OrderBundleCatalogSettings>("Remote/order-bundle-settings")};
  FixedSettings<LiveOpsBundleCatalogSettings> liveOpsCatalog{
      BuiltInSettings<LiveOpsBundleCatalogSettings>("Remote/live-ops-bundle-settings")};
  FixedSettings<UserCategorizationBundleCatalogSettings> categoryCatalog{
      BuiltInSettings<UserCategorizationBundleCatalogSettings>(
          "Remote/user-categorization-bundle-settings")};
  FixedSettings<BundleTriggerMomentCatalogSettings> momentCatalog{
      BuiltInSettings<BundleTriggerMomentCatalogSettings>("Remote/bundle-trigger-moment-settings")};
  FixedSettings<BundleTypePrioritySettings> priorities{
      BuiltInSettings<BundleTypePrioritySettings>("Remote/bundle-type-priority-settings")};
  FixedSettings<OrderBundleItemRewardSettings> itemPrices{
      BuiltInSettings<OrderBundleItemRewardSettings>("Remote/order-bundle-item-reward-settings")};
  FixedSettings<OrderBundleBackfillRewardSettings> backfill{
      BuiltInSettings<OrderBundleBackfillRewardSettings>(
          "Remote/order-bundle-backfill-reward-settings")};
  FixedSettings<OrderBundleTierPriceCatalogSettings> tiers{
      BuiltInSettings<OrderBundleTierPriceCatalogSettings>(
          "Remote/order-bundle-tier-price-settings")};

  // One blank look for each layout is needed, because a layout without entries gives no look at
  // all.
  CyclicalBundleVisualDatabase database{.oldLayoutFallbackEntries = {{}},
                                        .newLayoutFallbackEntries = {{}}};
  BundleLooks looks{database};
  BundleInfoManager infos{products,     raffle,         progression,
                          orderCatalog, liveOpsCatalog, categoryCatalog};
  BundleOfferManagerModel offers{save.offers,  infos, looks, counter,        purse.clock,
                                 purse.runner, queue, shop,  purse.analytics};
  MomentSources sources{quests, shop, board, purse.energy, purse.lessons};
  BundleTriggerMomentManagerModel moments{save.moments, momentCatalog, sources,
                                          till,         offers,        purse.clock};
  BundleRequirementModel requirements{
      quests, purse.energy, tier, purse.counters, save.requirements, purse.clock, categories};
  BundleChoices catalogs{raffle,       progression, liveOpsCatalog, categoryCatalog,
                         requirements, offers,      random};
  LiveOpsBundles liveOps{purse.unlocks, offers};
  CustomOfferLinker linker{orderCatalog, itemPrices, backfill, tiers, random};
  OrderBundles orderBundles{orders, offers, linker};
  BundleSelectorModel::Tools tools{infos,  priorities,   purse.unlocks, moments,
                                   offers, requirements, save.selectors};
  BundleSelectors selectors{tools, catalogs, orderBundles, linker, liveOps};

  bool opensPopups = true;
  std::vector<int> shown;
  // Stands last so that it is destroyed first: the handler is gone before the list it writes to
  // and the offers it listens to.
  Subscriptions subscriptions;
};

struct Offers : testing::Test, TestOffers {};

}  // namespace

TEST_F(Offers, AskForWhatTheyRequireAtItsEdge) {
  using enum BundleRequirementType;
  Start();
  quests.completed = 5;
  quests.active = 40;
  tier.seconds = 3600;
  categories.Hold(PlayerCategory::BuyerWeek);
  const int tag = static_cast<int>(PlayerCategory::BuyerWeek);
  const int energy = purse.energy.CurrentEnergy();
  // The cast cuts off a fraction, so this number has been reached and the next one has not.
  const int played = static_cast<int>(purse.counters.TotalTimePlayed());
  // Each row has the last value that still holds and a neighbour that fails. The side on which the
  // neighbour lies shows the direction: 39 for an exact match with 40, 41 for at least, and one
  // less energy for at most.
  const struct {
    BundleRequirementType type;
    int holds;
    int fails;
  } kCases[] = {{SpecificQuestUid, 40, 39},
                {SpecificQuestAmount, 5, 4},
                {QuestUid, 40, 41},
                {QuestAmount, 5, 6},
                {EnergyThreshold, energy, energy - 1},
                {LastPurchase, 3600, 3601},
                {ElapsedTime, played, played + 1},
                {UserCategorization, tag, tag + 1}};
  for (const auto& [type, holds, fails] : kCases) {
    EXPECT_TRUE(requirements.RequirementAchieved(BundleType::Raffle, {type, holds}))
        << NameOf(type);
    EXPECT_FALSE(requirements.RequirementAchieved(BundleType::Raffle, {type, fails}))
        << NameOf(type);
  }
  // Without an active quest even 0 fails, so a missing quest does not count as quest 0. An empty
  // list of requirements holds.
  quests.active.reset();
  EXPECT_FALSE(requirements.RequirementAchieved(BundleType::Raffle, {QuestUid, 0}));
  EXPECT_TRUE(requirements.RequirementsAchieved(BundleType::Raffle, {}));

  const BundleRequirements hourly = {{RepeatedElapsedTime, 3600}};
  const auto isDue = [&](BundleType type) {
    return requirements.RequirementsAchieved(type, hourly);
  };
  // No bundle has been chosen yet, so there is nothing to wait for.
  EXPECT_TRUE(isDue(BundleType::Raffle));
  // Choosing a bundle that has no repeated requirement starts no wait.
  requirements.HandleBundleSelected(BundleType::Raffle, {{QuestAmount, 1}});
  EXPECT_TRUE(isDue(BundleType::Raffle));
  requirements.HandleBundleSelected(BundleType::Raffle, hourly);
  // One second short of the hour the raffle still waits, while the progression type, which has a
  // time of its own, is due. The next second makes up the 3600.
  purse.clock.Advance(TimeSpan::FromSeconds(3599));
  EXPECT_FALSE(isDue(BundleType::Raffle));
  EXPECT_TRUE(isDue(BundleType::Progression));
  purse.clock.Advance(TimeSpan::FromSeconds(1));
  EXPECT_TRUE(isDue(BundleType::Raffle));
  requirements.HandleBundleSelected(BundleType::Raffle, hourly);
  // The saved time now lies 400 days ahead. It counts as due, or the player would wait all those
  // days and an hour.
  purse.clock.Advance(TimeSpan::FromDays(-400));  // it was ahead
  EXPECT_TRUE(isDue(BundleType::Raffle));
}

TEST_F(Offers, FollowEachOtherInOneTurn) {
  Start();
  // Both are registered without a frame between them, so they wait together. A waiting bundle
  // already fills its type's limit of 1, and its id cannot be registered again.
  offers.RegisterBundle({kRain, BundleType::Raffle, 3600});
  offers.RegisterBundle({kToolbox, BundleType::Progression, 3600});
  EXPECT_FALSE(offers.CanRegisterBundleByType(BundleType::Raffle, 1));
  EXPECT_FALSE(offers.CanRegisterBundleById(kToolbox));
  Frame();
  // One frame shows only the first, which then holds the screen.
  EXPECT_THAT(shown, ElementsAre(kRain));
  EXPECT_EQ(queue.First(), PriorityTriggerType::Bundle);
  EXPECT_EQ(shop.news, 1);

  // Killed here: the first one has its time left, the second still comes.
  TestOffers later(Save(), purse.clock.UtcNow() + TimeSpan::FromMinutes(20));
  later.Start();
  EXPECT_THAT(later.Running(), ElementsAre(kRain, kToolbox));
  EXPECT_THAT(later.shown, ElementsAre(kToolbox));
  // 60 minutes less the 20 that passed between the starts; the tolerance takes in the seconds that
  // the frames use.
  EXPECT_NEAR(later.offers.ActiveOffers()[0]->FinishTimer().TotalMinutes(), 40, 1);

  // Back in the first game: closing the first popup brings the second at once, without another
  // frame. Closing the second leaves nothing to wait for.
  ClosePopup();
  EXPECT_THAT(shown, ElementsAre(kRain, kToolbox));
  ClosePopup();
  EXPECT_TRUE(queue.IsIdle());
  ClosePopup();  // of a badge
  EXPECT_THAT(shown, SizeIs(2));
  EXPECT_EQ(purse.analytics.Count("limited_time_offer_trigger"), 2);
}

TEST_F(Offers, LetOthersHaveTheScreenWhenNothingIsShown) {
  Start();
  // The offer begins although no popup opens, as the last check shows, but it must not block the
  // queue for others.
  opensPopups = false;
  Offer(kRain);
  EXPECT_TRUE(queue.IsIdle());
  Offer(999);  // nothing sells it
  EXPECT_TRUE(queue.IsIdle());
  opensPopups = true;
  Offer(kToolbox, BundleType::Progression);
  EXPECT_EQ(queue.First(), PriorityTriggerType::Bundle);
  EXPECT_THAT(Running(), ElementsAre(kRain, kToolbox));
}

TEST_F(Offers, EndWithTheirTimeAndNeverHaveMoreThanTheirs) {
  Start();
  Offer(kRain);
  const DateTime now = purse.clock.UtcNow();
  // The saved end now lies 500 days and an hour ahead. The time left is cut to the bundle's own
  // hour, so turning the clock gains nothing.
  TestOffers back(Save(), now - TimeSpan::FromDays(500));  // the clock was ahead
  back.Start();
  EXPECT_LE(back.offers.ActiveOffers().at(0)->FinishTimer(), TimeSpan::FromHours(1));

  // 3500 seconds leave 100 of the 3600. Another 101 end the offer, and it has to leave the save as
  // well, or the next start would find it again.
  purse.Pass(TimeSpan::FromSeconds(3500));
  EXPECT_THAT(Running(), ElementsAre(kRain));
  purse.Pass(TimeSpan::FromSeconds(101));
  EXPECT_THAT(Running(), IsEmpty());
  EXPECT_THAT(save.offers.activeBundles[BundleType::Raffle], IsEmpty());

  // This offer ran out while the game was closed, so it is dropped at the start and not shown once
  // more.
  TestOffers late(back.Save(), now + TimeSpan::FromDays(1));
  late.Start();
  EXPECT_THAT(late.Running(), IsEmpty());
  EXPECT_THAT(late.shown, IsEmpty());
}

TEST_F(Offers, WaitForTheStoreAfterAStart) {
  Start();
  Offer(kRain);
  TestOffers next(Save());
  // While the store is closed, the saved offer does not run but still holds its id, so the same
  // bundle cannot come twice. The opening event alone brings it back, without a frame.
  next.till.isOpen = false;
  next.Start();
  EXPECT_THAT(next.Running(), IsEmpty());
  EXPECT_FALSE(next.offers.CanRegisterBundleById(kRain));
  next.till.SetOpen(true);
  EXPECT_THAT(next.Running(), ElementsAre(kRain));
}

TEST_F(Offers, AreShownAgainAtTheStartWhereTheirTypeSaysSo) {
  Start();
  Offer(kRain, BundleType::Raffle, {});
  TestOffers next(Save());
  // This is a copy, so the change counts only after Set, which has to come before Start reads the
  // settings.
  auto settings = *next.raffle.Value();
  settings.generalSettings.showOnInitialize = true;
  next.raffle.Set(settings);
  next.Start();
  EXPECT_THAT(next.shown, ElementsAre(kRain));
  EXPECT_EQ(next.shop.news, 2);  // it is there again, and it is shown again
  EXPECT_TRUE(next.offers.ActiveOffers()[0]->IsOneTimeOffer());
}

// Two at one price: each purchase ends the offer that it was made for.
TEST_F(Offers, EndWhenTheyAreBoughtThemselves) {
  Start();
  // Both bundles share the id 221 and so the product; only the items tell them apart.
  const OrderedMap<int, int> roses = {{105003, 2}}, bulbs = {{102004, 1}};
  offers.RegisterBundle({221, BundleType::Order, 3600, roses});
  offers.RegisterBundle({221, BundleType::Order, 3600, bulbs});
  Frame();
  // The second offer begins when the first popup closes, so this second gives the two different
  // start times.
  purse.clock.Advance(TimeSpan::FromSeconds(1));
  ClosePopup();
  ClosePopup();
  auto running = offers.ActiveOffers(BundleType::Order);
  ASSERT_THAT(running, SizeIs(2));
  running[1]->InitiatePurchase();
  ASSERT_THAT(till.asked, SizeIs(1));
  // The items travel in the purchase's note, which later leads the completed purchase back to its
  // own offer.
  EXPECT_EQ(till.asked[0].additionalData->At(kItemsNote), ToJson(bulbs));
  // A failed purchase takes back the pending mark and leaves the offer running, so it can be
  // bought after all. The base is named to pick which of the till's events is meant.
  till.IVantorelStoreListener::OnPurchaseError.Raise(
      {till.asked[0].productId, {}, *till.asked[0].additionalData});
  EXPECT_FALSE(running[1]->Data().hasPendingIAPPurchase);
  // The product alone would fit both offers; thanks to the note the bulbs go and the roses stay.
  till.OnPurchaseComplete.Raise(till.asked[0]);
  ASSERT_THAT(offers.ActiveOffers(), SizeIs(1));
  EXPECT_EQ(offers.ActiveOffers()[0]->Info().offeredItems, roses);

  till.OnPurchaseComplete.Raise({.productId = "another"});
  EXPECT_THAT(offers.ActiveOffers(), SizeIs(1));
  // Without a note, the product and the time decide. The empty start time lies before the offer's
  // own and ends nothing; once dateStarted is set to now, the purchase ends the offer.
  CompletePurchaseData unknown = {.productId = till.asked[0].productId};  // nobody knows for which
  till.OnPurchaseComplete.Raise(unknown);  // begun before there was this one
  EXPECT_THAT(offers.ActiveOffers(), SizeIs(1));
  unknown.dateStarted = purse.clock.UtcNow();
  till.OnPurchaseComplete.Raise(unknown);
  EXPECT_THAT(offers.ActiveOffers(), IsEmpty());
  EXPECT_EQ(purse.analytics.Count("limited_time_offer_buy"), 2);
}

TEST_F(Offers, BeginThePauseOfTheMomentThatHasAskedForThem) {
  Start();
  // Registered directly and not through a moment, so no pause may begin.
  Offer(kRain);  // asked for by nobody
  ClosePopup();
  const auto& pauses = save.moments.triggers;
  const auto isPaused = [&](BundleTriggerMoment moment) {
    return pauses.At(moment).startTriggerTime != DateTime();
  };
  EXPECT_FALSE(isPaused(BundleTriggerMoment::CloseBoard));
  liveOps.SubscribeOffers({kFestival});
  LeaveBoard();
  EXPECT_THAT(Running(), ElementsAre(kRain, kFestival));
  // Only the moment that asked is paused; the others can still bring offers.
  EXPECT_TRUE(isPaused(BundleTriggerMoment::CloseBoard));
  EXPECT_FALSE(isPaused(BundleTriggerMoment::QuestComplete));
  EXPECT_EQ(shop.news, 2);
  offers.TryClearOffers({kFestival});
  EXPECT_EQ(shop.news, 2);  // there is no other of its type
  // The pause has to be lifted first. Otherwise it alone would explain why nothing comes, and the
  // check would not prove that the type no longer listens.
  moments.ForceResetTriggers();
  moments.UnsubscribeBundle(selectors.Get(BundleType::LiveOps));
  LeaveBoard();
  EXPECT_THAT(Running(), ElementsAre(kRain));
}

TEST_F(Offers, GiveWhatWasSeenOrElseGems) {
  PurchasedRewards rewards(purse.rewards, purse.catalog.provider);
  OrderBundleFulfillment payout(rewards);
  // The 60 gems are what the product pays by itself, if the note does not say which items the
  // player saw.
  const ProductSettings product = {.id = "com.duskward.game.bundle.ordertier.small",
                                   .payouts = {{.currencyReward = {{CurrencyType::Hard, 60}}}}};
  const int gems = purse.wallets.CurrentHC();
  // Two pieces of one item make two entries in the reward box, and no gems are added on top.
  const BoughtProduct seen = {product, {{kItemsNote, ToJson(OrderedMap<int, int>{{101003, 2}})}}};
  ASSERT_TRUE(payout.CanPay(seen));
  payout.Pay(seen);
  EXPECT_EQ(purse.wallets.CurrentHC(), gems);
  ASSERT_THAT(purse.rewardBox.entries, SizeIs(2));
  EXPECT_EQ(purse.rewardBox.entries[0].id, 101003);
  // No note, broken text, and an item that does not exist. Each falls back to the 60 gems, which
  // makes 180 in all, and puts nothing into the box.
  const PurchaseNote kUseless[] = {{}, {{kItemsNote, "{"}}, {{kItemsNote, R"({"999999":1})"}}};
  for (const PurchaseNote& note : kUseless) {
    ASSERT_TRUE(payout.CanPay({product, note}));
    payout.Pay({product, note});
  }
  EXPECT_EQ(purse.wallets.CurrentHC(), gems + 180);
  EXPECT_THAT(purse.rewardBox.entries, SizeIs(2));
}

// Two months in which he leaves the board every hour, always short of energy.
TEST_F(Offers, ComeTwiceAWeekAtMost) {
  Start(8);
  std::vector<DateTime> comings;
  subscriptions += offers.OnOfferStarted.Subscribe(
      [&](const CyclicalBundleOfferModel&) { comings.push_back(purse.clock.UtcNow()); });
  // 1440 hours are 60 days. A quest is done every 8 hours from 8 on, so 12 is reached at hour 32
  // and the cap of 30 at hour 176; both quest sources are moved together.
  for (int hour = 0; hour < 60 * 24; ++hour) {
    quests.completed = std::min(30, 8 + hour / 8);
    purse.quests.CompleteUpTo(quests.completed);
    // Still raised every 8 hours after the cap, so this moment keeps asking to the end.
    if (hour % 8 == 0) quests.OnQuestRewarded.Raise(quests.completed);
    Frame();
    ClosePopup();
    // True for eight hours in a row, so the same id is subscribed again and again, which must do
    // no harm.
    if (quests.completed == 12)
      liveOps.SubscribeOffers({kFestival});  // from then on there are events
    while (purse.energy.CurrentEnergy() > 20) ASSERT_TRUE(purse.energy.Consume());
    LeaveBoard();
    purse.Pass(TimeSpan::FromHours(1));
  }
  EXPECT_EQ(std::ranges::count(shown, kToolbox), 1);
  EXPECT_GT(std::ranges::count(shown, kRain), 0);
  EXPECT_GT(std::ranges::count(shown, kMarket), 0);
  EXPECT_GT(std::ranges::count(shown, kFestival), 2);
  // Makes sure that the loop below has gaps to compare; with fewer than two offers it would pass
  // without checking anything.
  EXPECT_GT(comings.size(), 9u);
  for (size_t i = 1; i < comings.size(); ++i) {
    // Twice a week means 84 hours between two beginnings, whatever the types of the two offers
    // are.
    EXPECT_GE(comings[i] - comings[i - 1], TimeSpan::FromDays(3.5)) << i;
  }
}

TEST_F(Offers, GoWithTheLiveEventThatBroughtThem) {
  Start();
  liveOps.SubscribeOffers({kFestival});
  LeaveBoard();
  EXPECT_THAT(Running(), ElementsAre(kFestival));
  // Ends even an offer that is running. The pause is lifted afterwards, so only the missing
  // subscription can keep the bundle from coming back.
  liveOps.UnsubscribeOffers({kFestival});
  EXPECT_THAT(Running(), IsEmpty());
  moments.ForceResetTriggers();
  LeaveBoard();
  EXPECT_EQ(std::ranges::count(shown, kFestival), 1);
}

TEST_F(Offers, BeginWithTheFirstOfTheirTypeWhateverItRequires) {
  auto settings = *raffle.Value();
  settings.generalSettings.firstBundleId = kMarket;
  raffle.Set(settings);
  TestOffers game(Save());
  game.raffle.Set(settings);
  // New selectors are built after the settings have changed. The game's own are never initialized
  // here, so they register nothing that could disturb the counts.
  BundleSelectors fresh(game.tools, game.catalogs, game.orderBundles, game.linker, game.liveOps);
  BundleSelectorModel& selector = fresh.Get(BundleType::Raffle);
  game.offers.Initialize();
  game.requirements.Initialize();
  EXPECT_TRUE(selector.TryRegisterBundle());
  EXPECT_FALSE(selector.TryRegisterBundle());  // one at a time
  // No frame has passed, so the bundle still waits. It has the day that the settings give it, and
  // the mark for the first offer is set already now, not when the offer is shown.
  EXPECT_THAT(game.save.offers.registeredBundles, ElementsAre(BundleInfo{kMarket, {}, 86400}));
  EXPECT_TRUE(game.save.selectors.viewedFirstOffer.At(BundleType::Raffle));
}

TEST(CustomOfferLinker, FillsUpAndPricesWhatIsWanted) {
  FixedSettings<OrderBundleCatalogSettings> catalog({});
  FixedSettings<OrderBundleItemRewardSettings> prices({{{1, 10}, {2, 5}, {3, 1}, {4, 1}}});
  FixedSettings<OrderBundleBackfillRewardSettings> backfill({{{8, 7}, {9, 7}}});
  FixedSettings<OrderBundleTierPriceCatalogSettings> tiers({});
  using Items = OrderedMap<int, int>;
  // The first three rows share a price of 2.56 and differ in the order and height of the tiers.
  // The other three have no offer: too few priced items, four kinds where three fit, and no tier
  // to sell at.
  const struct {
    Items wanted;
    int least;
    std::vector<OfferTierPriceSettings> tiers;
    int offer;  // 0: none
  } kCases[] = {
      {{{1, 2}, {2, 1}}, 1, {{1, 0.99f}, {2, 1.99f}, {3, 4.99f}}, 2},  // 32 gems: 2.56
      {{{1, 2}, {2, 1}}, 1, {{1, 4.99f}, {2, 1.99f}, {3, 0.99f}}, 3},  // the last that fits
      {{{1, 2}, {2, 1}}, 1, {{7, 4.99f}, {8, 9.99f}}, 7},
      {{{1, 2}, {77, 1}}, 2, {{1, 0.99f}}, 0},                 // one of them has no price
      {{{1, 1}, {2, 1}, {3, 1}, {4, 1}}, 1, {{1, 0.99f}}, 0},  // too many
      {{{1, 1}}, 1, {}, 0},
  };
  for (const auto& each : kCases) {
    // The four numbers are given by position: three kinds, 0.1 per gem, a fifth off, and the least
    // number of wanted kinds. They must follow the order of the struct's members.
    catalog.Set({.orderBundleConfigSettings = {3, 0.1f, 0.2f, each.least}});
    tiers.Set({each.tiers});
    // Made anew for each row, so that every row begins with the same draws and picks item 8 as its
    // filler.
    ScriptedRandom random{0, 0};
    const auto offer =
        CustomOfferLinker(catalog, prices, backfill, tiers, random).TryLinkOffer(each.wanted);
    EXPECT_EQ(offer ? offer->offerId : 0, each.offer);
    if (offer) EXPECT_EQ(offer->selectedItems, (Items{{1, 2}, {2, 1}, {8, 1}}));
  }
}

TEST(BundleLooks, AreLentAsLongAsThereAreOthers) {
  using enum BundleType;
  // Three fallback looks to lend, one of them for orders, and two that have to be asked for by id.
  // The new layout is left empty on purpose for the last check.
  const CyclicalBundleVisualDatabase database = {
      .oldLayoutFallbackEntries = {{1, Order}, {2, Raffle}, {3, Raffle}},
      .oldLayoutEntries = {{7, Order}, {8, Raffle}}};
  BundleLooks looks(database);
  const auto look = [&](std::optional<int> id, const BundleInfo& bundle) {
    return looks.GetBundleVisual(CyclicalBundleVisualSettings{id}, bundle)->visualsId;
  };
  EXPECT_EQ(look(8, {1, Raffle}), 8);
  EXPECT_EQ(look(7, {1, Raffle}), 2);  // that one is for orders
  // Look 2 is lent to bundle 1, so bundle 2 gets 3. Then no raffle look is free, and bundle 3 has
  // to share 2, while bundle 1 keeps what it had.
  EXPECT_EQ(looks.GetBundleVisual({}, {2, Raffle})->visualsId, 3);
  EXPECT_EQ(look({}, {3, Raffle}), 2);  // shared
  EXPECT_EQ(look({}, {1, Raffle}), 2);
  // Gives look 3 back, so the next raffle bundle gets it instead of sharing. A live ops bundle has
  // no look of its own type here and takes 1, which nobody has borrowed.
  looks.CleanUpEntry({2, Raffle});
  EXPECT_EQ(look({}, {4, Raffle}), 3);
  EXPECT_EQ(look({}, {5, LiveOps}), 1);
  EXPECT_EQ(looks.GetBundleVisual(CyclicalBundleVisualSettings{{}, true}, {9, Order}), nullptr);
}
