/*
 * Drives four pieces of the HUD, the cost button, the board button, the product tile and the toast
 * text, and compares what the player would see. The first three create their view from a template
 * in a TestScreens and read labels, skins, icons or opacity back; the last calls the text builder
 * directly, with two small fakes. Each test builds its own screens, so nothing carries over from
 * one to the next.
 */
#include <gmock/gmock.h>

#include "ads/testing/fake_ads.h"
#include "board/active_board.h"
#include "catalog/board_item_database.h"
#include "catalog/board_item_settings.h"
#include "catalog/card_pack_database.h"
#include "economy/view/cost_button_controllers.h"
#include "hud/view/bottom_bar_view.h"
#include "hud/view/install_views.h"
#include "hud/view/item_product_controller.h"
#include "hud/view/toasts/collectible_toast_text.h"
#include "items/collectibles/event_collectibles.h"
#include "items/collectibles/infinite_energy.h"
#include "toolkit/localization_provider.h"
#include "toolkit/testing/test_connection.h"
#include "toolkit/time_formatter.h"
#include "ui/testing/test_screens.h"

using testing::ElementsAre;
using testing::EndsWith;

TEST(CostButton, ShowsAnAdOnlyWhileOneCanBeWatched) {
  TestScreens screens;
  FakeAds ads;
  TestConnection connection;
  auto& view = screens.Get<Templates>().Create<DynamicCostButtonUI>(
      "Widgets/DynamicCostButton", screens.Get<PersistentUIView>().PopupsContainer());
  DynamicCostButtonUIController cost(ads, connection, view);
  // Finds out which of the two buttons is shown, so one string checks the choice of button, its
  // skin and its text together.
  const auto look = [&] {
    const std::string id = screens.journey.IsShown("adButton") ? "adButton" : "currencyButton";
    return screens.journey.Find(id).Get<Panel>()->Skin() + " " +
           screens.journey.Label(id + "/text");
  };

  cost.Enable(DynamicCostType::Ad);
  EXPECT_EQ(look(), "button-blue Watch");
  // Without a connection the ad button stays but turns grey; currency does not take its place,
  // though the type allows both.
  connection.Set(false);
  cost.Enable(DynamicCostType::CurrencyOrAd);
  EXPECT_EQ(look(), "button-grey Watch");
  cost.Disable();
  // Comes after Disable, so the button must no longer follow the connection and stays grey.
  connection.Set(true);
  EXPECT_EQ(look(), "button-grey Watch");
  // Without a price the button is blue and reads Free; with 1500 it is green, and the number is
  // grouped as 1,500.
  cost.Enable(DynamicCostType::Currency);
  EXPECT_EQ(look(), "button-blue Free");
  cost.Enable(DynamicCostType::Currency, {1500, CurrencyType::Hard});
  EXPECT_THAT(look(), AllOf(testing::StartsWith("button-green"), EndsWith("1,500")));
}

TEST(BoardButtonDouble, StaysUntilTheLastItemHasLanded) {
  TestScreens screens;
  // The tags go into the parent of the screen's scope, and they have to be there before Create
  // builds the bottom bar.
  InstallHudTags(*screens.Get<PersistentUIView>().GetObject().GetScope().Parent());
  auto& button = screens.Get<Templates>()
                     .Create<BottomBarView>("Hud/BottomBar",
                                            screens.Get<PersistentUIView>().BottomBarContainer())
                     .BoardButtonAnimator();
  int ends = 0;
  const auto listening = button.OnBoardItemAnimationFinished.Subscribe([&] { ++ends; });
  button.ShowBoardItemAnimation();
  button.ShowBoardItemAnimation();
  // Two items are on their way and each wiggle stands for one landing. After the first, `ends` is
  // 0 and the opacity 1; after the second, `ends` is 1 and the opacity 0.
  for (const int landed : {1, 2}) {
    button.PlayWiggleAnimation();
    screens.journey.Wait(1);
    EXPECT_EQ(ends, landed - 1);
    EXPECT_EQ(button.FindPart("moveTarget").opacity, 2 - landed);
  }
}

TEST(ItemProduct, ShowsTheFirstPartOfARewardAndTellsATapOnce) {
  TestScreens screens;
  screens.Get<PersistentUIView>().GetObject().GetScope().Parent()->Add<CardPackDatabase>();
  const BoardItemDatabase pictures(
      {"Item-100001", "Item-900000", "Item-901000", "Item-902000", "Item-903004"}, {}, {});
  const ActiveBoardChangeNotifier boards;
  auto& view = screens.Get<Templates>().Create<ItemProductUIView>(
      "Widgets/ItemProduct", screens.Get<PersistentUIView>().CenterScreenPoint());
  ItemProductController tile(view, pictures, boards);
  std::vector<int> taps;
  const auto listening = tile.OnInfoClick.Subscribe([&](int id) { taps.push_back(id); });

  GenericRewardSettings reward = GenericRewardSettings::CreateItemRewardSettings(100001, 3);
  tile.SetupReward(reward);
  // A second setup of the same tile must not double the tap: one press gives one id. It also
  // brings the check mark.
  tile.SetupReward(reward, true);
  screens.journey.Press("info");
  EXPECT_THAT(taps, ElementsAre(100001));
  EXPECT_EQ(screens.journey.Label("text"), "x3");
  EXPECT_TRUE(screens.journey.IsShown("claimedCheckMark"));

  reward.currencyReward = {CurrencyType::Hard, 5};
  tile.SetupReward(reward);
  // Item, currency and IAP part are now all set. The last call passes true, yet no check mark is
  // shown, and over all the setups so far just one error has been written.
  reward.genericIAPReward.emplace();
  tile.SetupReward(reward, true);
  EXPECT_EQ(view.Icon().Sprite(), "Item-900000");
  EXPECT_FALSE(screens.journey.IsShown("info"));
  EXPECT_FALSE(screens.journey.IsShown("claimedCheckMark"));
  EXPECT_THAT(screens.errors, ElementsAre("Trying to setup invalid item product."));

  // Currency and energy have a small sprite before the number. Experience and items have an x,
  // which stays even for a single item.
  const std::pair<GenericRewardSettings, const char*> kAmounts[] = {
      {{.currencyReward = {{CurrencyType::Soft, 1500}}},
       "<size=80%><sprite name=Soft0> </size>1,500"},
      {{.currencyReward = {{CurrencyType::Hard, 5}}}, "<size=80%><sprite name=Hard> </size>5"},
      {{.energyReward = {{20}}}, "<size=80%><sprite name=Energy> </size>20"},
      {{.experienceReward = {{3}}}, "x3"},
      {GenericRewardSettings::CreateItemRewardSettings(100001, 1), "x1"}};
  for (const auto& [shown, amount] : kAmounts) {
    tile.SetupReward(shown);
    EXPECT_EQ(screens.journey.Label("text"), amount);
  }
}

TEST(CollectibleToast, SaysWhatAnItemGives) {
  // Gives 10 points for each level, so the level 2 that all the cases share makes +20.
  struct Weekend : IEventCollectibles {
    bool IsDashInProgress() const override { return true; }
    int GetDashPoints(int itemLevel) const override { return 10 * itemLevel; }
    void CollectEventItem(int) override {}
  };
  // Returns the id as the duration, so a case sets its seconds through its id: 60 reads 1m, and 61
  // reads 1m 01s.
  struct Tea : IInfiniteEnergyItemManagerModel {
    bool TryUseItem(int) override { return true; }
    int GetDurationById(int itemId) const override { return itemId; }
  };
  TestScreens screens;
  const auto& texts = screens.Get<ILocalizationProvider>();
  const TimeFormatter times(DefaultTimeLocalizer(texts));
  const Weekend weekend;
  const Tea tea;
  const CollectibleToastText text(texts, times, weekend, tea);

  using Reward = GenericRewardSettings;
  // At 3600 seconds the hour stands alone; at 3601 the minutes appear as 00m and the odd second is
  // dropped. The event card pack gives an empty text.
  const std::tuple<int, CollectibleItemSettings, std::string> cases[] = {
      {1, {.timeSkip = 3600}, "+<nobr>1h</nobr> <sprite name=Clock>"},
      {1, {.timeSkip = 3601}, "+<nobr>1h 00m</nobr> <sprite name=Clock>"},
      {60, {.infiniteEnergy = true}, "+<nobr>1m</nobr> <sprite name=Energy>"},
      {61, {.infiniteEnergy = true}, "+<nobr>1m 01s</nobr> <sprite name=Energy>"},
      {1, {.dashEventCollectible = true}, "+20"},
      {1, {Reward{.currencyReward = {{CurrencyType::Soft, 8}}}}, "+8 <sprite name=Soft0>"},
      {1, {Reward{.experienceReward = {{3}}}}, "+3 <sprite name=star>"},
      {1, {Reward{.genericLiveOpsReward = {{.eventCardPackId = 2}}}}, ""},
  };
  for (const auto& [id, gives, expected] : cases) {
    EXPECT_EQ(text.Of({.id = id, .level = 2, .collectible = gives}), expected);
  }
  // Settings that give nothing at all throw, unlike the card pack above, whose text is merely
  // empty.
  EXPECT_THROW(text.Of({.collectible = CollectibleItemSettings()}), InvalidOperationError);
}
