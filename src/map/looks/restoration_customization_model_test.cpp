/*
 * Checks the choice of looks from selection to save: what is counted, paid, unlocked and reported,
 * and when the save event comes. LooksTest runs the real model against a fake story and a test
 * purse, with flights that end when a test says so. The remaining tests cover the uids of looks
 * and the pushing apart of overlapping markers.
 */
#include "map/looks/restoration_customization_model.h"

#include <gmock/gmock.h>

#include <map>

#include "board/flights/screen_flights.h"
#include "economy/testing/test_purse.h"
#include "map/act_records.h"
#include "map/looks/customization_option.h"
#include "map/looks/restoration_customization_data.h"
#include "map/view/looks/marker_spacing.h"
#include "progress/act_state.h"

namespace {

using testing::ElementsAre;

constexpr ActId kBed{2002};
// By the rules of CustomizationOption, 1002 is the simple look 2, and 9901 and 9902 are the
// premium looks 1 and 2.
constexpr int kTulips = 1002;
constexpr int kFlamingos = 9901;
constexpr int kStoneHead = 9902;

// One object stands in for both the records and the state of the acts. With playing at -1 no act
// matches, so the model takes a choice for a redo on the map.
struct LookTestStory : IActRecords, IActState {
  bool IsActComplete(ActId) const override { return false; }
  std::optional<int> GetSelectedRestorationOption(ActId) const override { return {}; }
  std::vector<ActId> ActsWithRestorationOption() const override {
    std::vector<ActId> acts;
    for (const auto& [act, look] : looks) acts.push_back(act);
    return acts;
  }
  void RegisterRestorationOption(ActId act, int option) override { looks[act] = option; }

  bool IsActPlaying() const override { return playing > 0; }
  bool IsActInCameraTransition() const override { return false; }
  bool IsInTutorialStep() const override { return false; }
  int CurrentActId() const override { return playing; }
  ActType CurrentActType() const override { return {}; }

  std::map<ActId, int> looks;
  int playing = -1;
};

class LooksTest : public testing::Test {
 protected:
  // A whole visit: it starts the choice anew, which also clears a flight the model was waiting
  // for.
  void Buy(int option, int preselect = 0) {
    model.StartRestorationCustomization(kBed, preselect);
    model.SetRestorationOption(option);
    model.PurchasePremiumRestoration();
  }
  int TimesChanged() { return data.restorationsUniqueData.At(ToInt(kBed)).timesChanged; }

  TestPurse purse;
  // The built-in catalog supplies the prices, so the sums expected below change with it.
  FixedSettings<RestorationCatalogSettings> catalog{
      BuiltInSettings<RestorationCatalogSettings>("Remote/restoration-customization-settings")};
  RestorationCustomizationData data;
  LookTestStory story;
  TimeProvider time{purse.frames};
  RestorationItemMoveModel flights{purse.runner, time};
  // Members are built in the order of declaration: the model needs the ones above it, and the
  // subscription below needs the model.
  RestorationCustomizationModel model{catalog,       data,    story,           story,
                                      purse.wallets, flights, purse.analytics, purse.spending};
  int saves = 0;
  Subscription saved = model.OnRestorationSave.Subscribe([this] { ++saves; });
};

}  // namespace

TEST_F(LooksTest, TheFirstChoiceCountsAsAChangeAndKeepingItDoesNot) {
  // The act itself is being played, so this first visit is no redo and sends no
  // redo_customization_mode. The second visit, with -1, accounts for the single one counted at the
  // end.
  story.playing = ToInt(kBed);
  model.StartRestorationCustomization(kBed, 0);
  model.SetRestorationOption(kTulips);
  purse.analytics.events.clear();
  model.SaveRestorationOption();
  EXPECT_EQ(story.looks[kBed], kTulips);
  // The rebuild_amount is 0 because the new entry starts at -1 and the change adds one.
  EXPECT_THAT(
      purse.analytics.events,
      ElementsAre(
          R"(redo_customization_change {"customization_option_id":1002,"act_id":2002,"is_premium":false,"total_in_app_time":0})",
          R"(customizationOptionChosen {"choice_id":1002,"customization_id":2002,"rebuild_amount":0})"));

  story.playing = -1;
  // The look already standing there is preselected and kept: the save event comes again, but
  // neither the count nor the change event does.
  model.StartRestorationCustomization(kBed, kTulips);
  model.SaveRestorationOption();
  EXPECT_EQ(TimesChanged(), 0);
  EXPECT_EQ(purse.analytics.Count("redo_customization_mode"), 1);
  EXPECT_EQ(purse.analytics.Count("redo_customization_change"), 1);
  EXPECT_EQ(saves, 2);
}

TEST_F(LooksTest, ALookIsPaidOnceHoweverOftenItIsBought) {
  purse.Gems().Earn(100, CurrencyEarnSource::Hack);
  purse.analytics.events.clear();
  Buy(kFlamingos);
  EXPECT_EQ(story.looks[kBed], kFlamingos);  // before the gems have landed
  // Event 0 is the opening of the redo; the unlock follows it, ahead of the spending.
  EXPECT_THAT(purse.analytics.events.at(1), testing::StartsWith("premium_customization_buy"));
  // The payment is still flying, so these four calls do nothing: the stone head is neither
  // selected nor bought, and no save is raised.
  model.PurchasePremiumRestoration();
  model.SetRestorationOption(kStoneHead);
  model.PurchasePremiumRestoration();
  model.SaveRestorationOption();
  EXPECT_EQ(saves, 0);
  flights.RaiseAnimationFinished();
  EXPECT_EQ(saves, 1);

  // A round trip through JSON shows that the purchase survives in the save. Buying again then only
  // saves, at once and without a flight.
  data = FromJson<RestorationCustomizationData>(ToJson(data));
  Buy(kFlamingos, kTulips);
  EXPECT_EQ(saves, 2);
  // The purse starts with 50 gems: 50 + 100 - 40 = 110, so the price of 40 was taken once.
  EXPECT_EQ(purse.Gems().Current(), 110);
  EXPECT_EQ(purse.analytics.Count("premium_customization_buy"), 1);
  EXPECT_FALSE(model.IsUnlockedOption(kStoneHead));
}

TEST_F(LooksTest, WithTooFewGemsNothingChanges) {
  int failures = 0;
  const Subscription failed = model.OnPremiumPurchaseFail.Subscribe([&failures] { ++failures; });
  // Leaves 50 - 11 = 39 gems, one short of the price.
  EXPECT_TRUE(purse.Gems().Spend(11));
  Buy(kFlamingos);
  model.SaveRestorationOption();  // nor is it his by confirming it
  EXPECT_FALSE(model.CanPurchasePremium());
  EXPECT_EQ(failures, 1);
  EXPECT_EQ(purse.Gems().Current(), 39);
  // Neither an unlocked look nor a count may remain, not even an empty entry for the place.
  EXPECT_EQ(data, RestorationCustomizationData());
  EXPECT_TRUE(story.looks.empty());
}

TEST_F(LooksTest, APremiumLookWithoutAPriceIsSavedAtOnce) {
  // The look is premium by being listed, but has no price. Purchasing still unlocks it, and with
  // nothing to fly the save comes immediately.
  catalog.Set({{{kBed, true, {{{kFlamingos, {}}}}}}});
  Buy(kFlamingos);
  EXPECT_TRUE(model.IsFreeOption() && model.IsUnlockedOption(kFlamingos));
  EXPECT_EQ(saves, 1);
  EXPECT_EQ(purse.Gems().Current(), 50);
}

TEST_F(LooksTest, ChoicesOfAnOlderSaveBeginToCount) {
  story.looks = {{kBed, kTulips}, {ActId{7001}, 1004}};
  data.restorationsUniqueData.Add(7001, {3});
  model.Initialize();
  // The count of 3 is kept and the new entry has the default 0, which is not written out. Act 7001
  // comes first because it was added first; the order is not by number.
  EXPECT_EQ(ToJson(data.restorationsUniqueData), R"({"7001":{"timesChanged":3},"2002":{}})");
}

TEST(CustomizationOption, IsKnownByItsUid) {
  using enum CustomizationType;
  EXPECT_EQ((CustomizationOption{0, Simple}.ToUid()), 1000);
  EXPECT_EQ((CustomizationOption{5, Premium}.ToUid()), 9905);
  EXPECT_EQ((CustomizationOption{123, Simple}.ToUid()), 10123);
  EXPECT_EQ(CustomizationOption::FromUid(9900), (CustomizationOption{0, Premium}));
  // Only the last two digits come back: 10123 % 100 is 23, so ids from 100 up do not survive the
  // round trip.
  EXPECT_EQ(CustomizationOption::FromUid(10123), (CustomizationOption{23, Simple}));
}

TEST(MarkerSpacing, OnlyTheFirstOfTwoGivesWay) {
  const Rect first = {0, 100, 100, 40};
  const Rect rightAndAbove = {30, 90, 100, 40};
  // The markers overlap by 70 in x and 30 in y. With the factor 0.5 the first moves by 35 and 15,
  // away from the second: x from 0 to -35, y from 100 to 115.
  EXPECT_THAT(PushMarkersApart({first, rightAndAbove}, 0.5f),
              ElementsAre(Rect{-35, 115, 100, 40}, rightAndAbove));
  // Equal markers overlap by their full 100 by 40, so the first moves by 50 and 20. Sharing only
  // an edge, as below, is no overlap.
  EXPECT_THAT(PushMarkersApart({first, first}, 0.5f), ElementsAre(Rect{-50, 120, 100, 40}, first));
  const Rect touching = {100, 100, 100, 40};
  EXPECT_THAT(PushMarkersApart({first, touching}, 0.5f), ElementsAre(first, touching));
}

TEST_F(LooksTest, OnlyALookForGemsWearsOne) {
  using Price = std::optional<CurrencyRewardSettings>;
  for (const auto& [price, wearsGem] : {std::pair(Price(), false),
                                        {Price({CurrencyType::Soft, 500}), false},
                                        {Price({CurrencyType::Hard, 40}), true}}) {
    // Set before the choice starts, since the model copies the settings of the place at that
    // moment.
    catalog.Set({{{kBed, true, {{{kFlamingos, price}}}}}});
    model.StartRestorationCustomization(kBed, kTulips);
    EXPECT_EQ(model.CostsGems(kFlamingos), wearsGem);
  }
}
