/*
 * Plays the items of the board with a finger: generators, chests, bags, tools, presents, tea,
 * bubbles and the storage. A fixed layout and a list of steps that build on it are shared by two
 * tests, one that plays the list through and one that kills the game somewhere in it. Both compare
 * the state as one text, made from the wallets, the stored and waiting items and the cells. The
 * other tests lay out their own few items and follow a single feature through its windows.
 * Settings are written before the game starts.
 */
#include <fmt/format.h>
#include <gmock/gmock.h>

#include <set>

#include "app/testing/board_screen_moves.h"
#include "app/testing/test_game.h"
#include "app/testing/town_moves.h"
#include "board/cells/board_item_generator.h"
#include "board/changes/board_actions.h"
#include "board/input/item_selection_model.h"
#include "board/reward_box/reward_inventory_model.h"
#include "economy/energy/energy.h"
#include "economy/rewards/reward_manager.h"
#include "items/accelerators/source_accelerator_item_model.h"
#include "items/bubbles/bubble_item_model.h"
#include "items/chests/chest_model.h"
#include "items/collectibles/infinite_energy.h"
#include "items/generators/source_item_model.h"
#include "items/storage/storage_inventory_model.h"
#include "items/testing/test_items.h"
#include "items/tools/backpack_item_model.h"
#include "platform/engine/drawing/image.h"

using testing::ElementsAre;
using testing::IsEmpty;

namespace {

// Does not look at the error log by itself. Tests that want it empty compare game.Errors() at
// their end.
class ItemsJourney : public testing::Test, public Items {
 protected:
  using Step = std::function<void()>;

  ItemsJourney() {
    game.WriteAsset("Settings/Remote/inventory-force-unlock-settings.json", "{}");
    game.WriteAsset("Settings/Remote/cobweb-feature-unlock-settings.json", "{}");
  }

  void OpenEmptyBoard();
  void LayOutEveryKind();
  std::vector<Step> EveryKindAtWork();  // each step changes the game at one moment
  // Equal texts are taken to mean an equal game. Stored items, waiting rewards and the contents of
  // an item go in as counts, so an exchange of one for another of them would not be seen. Empty
  // cells are left out.
  std::string Belongings();

  // Gives the button two seconds to appear, then waits before and after the press so that windows
  // can finish moving. A failed ASSERT ends this helper and not its caller; a loop that repeats it
  // has to use ASSERT_NO_FATAL_FAILURE, or it could run forever.
  void Press(const std::string& button) {
    ASSERT_TRUE(journey.WaitUntil([&] { return journey.IsShown(button); }, 2)) << button;
    journey.Wait(0.4);
    journey.Press(button);
    journey.Wait(0.4);
  }
  // Taps the cell just when it is not selected yet, so a selected item gets no further tap. The
  // price is measured as the change in gems, and 0 stands for a free action.
  void PayInThePanel(Vec2Int cell, int gems) {
    const int before = Gems();
    if (game.Get<ItemSelectionModel>().SelectedEntry() != &board.At(cell)) board.Tap(cell);
    Press("itemInfo/primary");
    EXPECT_EQ(before - Gems(), gems);
  }
  // Drops the item on the storage button, so the board must be open. With a full storage the item
  // stays on its cell.
  void Store(Vec2Int cell) {
    board.Lift(cell);
    board.MoveTo(journey.Find("storage/body").WorldCenter());
    board.Release();
  }
  void Grant(const GenericRewardSettings& reward) {
    game.Get<IRewardManagerModel>().GrantRewards(std::vector{reward}, true, RewardType::Other,
                                                 RewardSource::Quests);
  }

  // The cell must hold an item. The reference is good until the item on the cell is replaced, so
  // the steps fetch it anew.
  BoardItemModel& ItemAt(Vec2Int cell) { return *Ref(board.At(cell).Item()); }
  int Count(int itemId) { return static_cast<int>(board.FreeCellsWith(itemId).size()); }
  int Gems() { return game.Get<IWalletsProvider>().CurrentHC(); }
  int Coins() { return game.Get<IWalletsProvider>().GetActiveSoftCurrencyWallet().Current(); }
  int Energy() { return game.Get<IEnergyModel>().CurrentEnergy(); }
  IStorageInventoryModel& Storage() { return game.Get<IStorageInventoryModel>(); }
  // Keeps the order of the slots, which the test about sorting reads from both ends.
  std::vector<int> StoredIds() {
    std::vector<int> ids;
    for (const PersistentBoardItemData& item : Storage().Items()) ids.push_back(item.id);
    return ids;
  }

  TestGame game;
  Journey& journey = game.journey;
  BoardScreenMoves board{game};
};

// Clears the cells while the board is still closed and then gives the screen half a second to
// open.
void ItemsJourney::OpenEmptyBoard() {
  for (const BoardEntryModel& cell : game.Get<BoardGrid>()) {
    if (cell.HasItem()) board.Clear(cell.Position());
  }
  board.Open();
  journey.Wait(0.5);
}

// Items that are dragged onto each other are neighbours: packed item and bag, scissors and what
// they cut, mirror and target, and the two that merge into the hen. The cells not named here are
// room for what the items bring out.
constexpr Vec2Int kGeneratorCell{0, 0}, kLuggageCell{0, 6}, kBagCell{2, 0}, kPackedCell{2, 1},
    kScissorsCell{2, 3}, kCutCell{2, 4}, kMirrorCell{4, 0}, kRaisedCell{4, 1}, kBubbleCell{4, 3},
    kCobwebCell{4, 5}, kMusicCell{6, 0}, kStopwatchCell{6, 2}, kPresentCell{6, 4}, kTeaCell{6, 6},
    kGemCell{8, 0}, kChickCell{8, 2}, kHenCell{8, 3}, kStoredCell{8, 6};

// Prepares all that the steps need and can be repeated on a game already played. The 50 gems
// granted cover the prices of one pass: 12 + 3 + 4 + 8 = 27.
void ItemsJourney::LayOutEveryKind() {
  Grant({.currencyReward = {{CurrencyType::Hard, 50}}});
  Grant({.energyReward = {{10}}});  // above its limit it does not recharge
  while (!Storage().Items().empty()) Storage().RetrieveItem(0);
  // Comes after the storage has been emptied, because what is taken out may land on the board and
  // has to be cleared with the rest.
  OpenEmptyBoard();

  const std::pair<Vec2Int, int> items[] = {{kGeneratorCell, kToolbox}, {kLuggageCell, kBriefcase},
                                           {kBagCell, kPaperBags},     {kPackedCell, 107003},
                                           {kScissorsCell, kCrab},     {kCutCell, 107006},
                                           {kMirrorCell, kMirror},     {kRaisedCell, kTorch},
                                           {kMusicCell, kFlute},       {kStopwatchCell, kStopwatch},
                                           {kPresentCell, kPresent},   {kTeaCell, kTea},
                                           {kGemCell, kGem},           {kChickCell, kHen - 1},
                                           {kHenCell, kHen - 1},       {kStoredCell, kToolSet}};
  for (const auto& [cell, id] : items) board.Put(cell, id);
  // With a single charge the first use empties the generator, so the second step has a refill to
  // pay for.
  SourceOf(ItemAt(kGeneratorCell))->OverrideCharges(1);

  auto& maker = game.Get<BoardItemGenerator>();
  // Starts at the game's own clock and costs the 4 gems that the step for the bubble expects to
  // pay.
  const BubbleItemData offer = {game.clock.UtcNow(), {}, {{CurrencyType::Hard, 4}}, 3600};
  board.At(kBubbleCell).SetItem(maker.GenerateBubbleItem(kWrench, offer));
  // An item set directly on a cell is followed by this notice, here and for the cobweb below. The
  // two calls belong together.
  game.Get<BoardActions>().EntryChanged(board.At(kBubbleCell));
  board.At(kCobwebCell).SetItem(maker.GenerateItem(kHammer, kCobweb));
  game.Get<BoardActions>().EntryChanged(board.At(kCobwebCell));
}

// The steps have to run in order from the first. The luggage is started, hurried by the stopwatch,
// bought open and only then used; the bag is filled before it is emptied; the tea comes before the
// generator works for free. Each lambda looks up what it needs when it runs, so the list may be
// made before the game starts and used again after a restart.
std::vector<ItemsJourney::Step> ItemsJourney::EveryKindAtWork() {
  return {
      [this] {
        const int energy = Energy();
        board.Use(kGeneratorCell);
        EXPECT_EQ(Energy(), energy - 1);
      },
      [this] { PayInThePanel(kGeneratorCell, 12); },
      [this] { board.Use(kLuggageCell); },
      [this] {
        board.Use(kStopwatchCell);
        Press("hourglassQuestion/positiveButton");
        EXPECT_LT(ItemAt(kLuggageCell).Part<ChestModel>()->OpenTimeLeft().TotalMinutes(), 15);
      },
      [this] { PayInThePanel(kLuggageCell, 3); },
      [this] {
        board.Use(kLuggageCell);
        // Once open, the luggage gives out items like a generator. This use has taken one, and 6
        // are left.
        EXPECT_EQ(SourceOf(ItemAt(kLuggageCell))->CurrentItemCharges(), 6);
      },
      [this] {
        board.Drag(kPackedCell, kBagCell);
        EXPECT_EQ(Count(107003), 0);
      },
      [this] {
        board.Use(kBagCell);
        EXPECT_EQ(Count(107003), 1);
      },
      [this] {
        board.Drag(kScissorsCell, kCutCell);
        // The cut item comes apart into two of the level below, 107006 into twice 107005.
        EXPECT_EQ(Count(107005), 2);
      },
      [this] {
        board.Drag(kMirrorCell, kRaisedCell);
        Press("mirrorQuestion/positiveButton");
        EXPECT_EQ(board.IdAt(kRaisedCell), kTorch + 1);
      },
      [this] { PayInThePanel(kBubbleCell, 4); },
      [this] { PayInThePanel(kCobwebCell, 8); },
      [this] {
        PayInThePanel(kMusicCell, 0);
        // Costs nothing, so the gems cannot show that it worked; the item itself must be active.
        EXPECT_TRUE(IsActiveAccelerator(ItemAt(kMusicCell)));
      },
      [this] {
        const int coins = Coins();
        board.Use(kPresentCell);
        Press("present/option1/body");
        Press("present/confirm");
        EXPECT_EQ(Coins(), coins + 60);
      },
      [this] {
        const int gems = Gems();
        board.Use(kGemCell);
        EXPECT_EQ(Gems(), gems + 1);
      },
      [this] { board.Use(kTeaCell); },
      [this] {
        const int energy = Energy();
        board.Use(kGeneratorCell);
        // The same use cost 1 energy in the first step. Under the tea it costs none.
        EXPECT_EQ(Energy(), energy);
      },
      [this] {
        Store(kStoredCell);
        EXPECT_THAT(StoredIds(), ElementsAre(kToolSet));
      },
      [this] {
        board.Drag(kChickCell, kHenCell);
        journey.Wait(0.5);
        // A new kind of generator is presented once per game. The step is repeated in games where
        // that has already happened, so the window may or may not be there.
        if (journey.IsShown("newGenerator")) Press("newGenerator/ok");
        EXPECT_EQ(Count(kEgg), 4);
      },
  };
}

// Without what the passing of a few minutes changes.
std::string ItemsJourney::Belongings() {
  std::string text =
      fmt::format("{} gems, {} coins, {} energy, tea {}, {} stored, {} waiting\n", Gems(), Coins(),
                  Energy(), game.Get<IInfiniteEnergyModel>().IsActive(), StoredIds().size(),
                  game.Get<RewardInventoryModel>().Count());
  for (const BoardEntryModel& cell : game.Get<BoardGrid>()) {
    const BoardItemModel* item = cell.Item();
    if (!item) continue;
    const PersistentBoardItemData& saved = item->PersistentData();
    text += fmt::format("{},{}: {} {} {} {} {} {} {}\n", cell.Position().x, cell.Position().y,
                        saved.id, item->IsFree(), saved.manualSource.currentItemCharges,
                        saved.autoSource.currentItemCharges, ContentsOf(saved).size(),
                        static_cast<int>(saved.currentChestState), IsActiveAccelerator(*item));
  }
  return text;
}

// After each step the items in the air are allowed to settle, and the state must differ from
// before. The first step without effect ends the test, since later steps build on it.
TEST_F(ItemsJourney, EveryKindDoesItsJobUnderAFinger) {
  game.Start();
  LayOutEveryKind();
  // The list is a temporary, but the range-based for keeps it alive for the whole loop.
  for (int number = 0; const Step& step : EveryKindAtWork()) {
    SCOPED_TRACE(fmt::format("step {}", number++));
    const std::string before = Belongings();
    step();
    board.Settle();
    ASSERT_NE(Belongings(), before);
  }
  journey.Wait(2);
  game.Shot("items-every-kind");
  EXPECT_THAT(board.WrongCells(), IsEmpty());
  EXPECT_THAT(game.Errors(), IsEmpty());
}

// Plays a random number of steps, kills the game up to 20 frames into the last one and starts it
// again. The last step may be saved or not, but nothing in between: the state has to equal the one
// before or the one after it. The seed is fixed, so the same kills come again.
TEST_F(ItemsJourney, KilledAtAnyMomentNothingIsLostDoubledOrPaidTwice) {
  RandomProvider chance(12);
  const std::vector<Step> steps = EveryKindAtWork();
  game.Start();
  for (int kill = 0; kill < Rounds(3, 200); ++kill) {
    game.clock.Advance(TimeSpan::FromHours(1));
    journey.Wait(1.1);
    LayOutEveryKind();
    // Puts the layout on the disk. If the kill came before the first step was saved, the game
    // would otherwise return to a state older than both texts.
    game.SaveNow();
    std::string beforeTheLast;
    // This counts steps, so it may equal the size of the list but not exceed it. The indexing
    // below relies on Range leaving its upper bound out.
    const int played = chance.Range(1, static_cast<int>(steps.size()) + 1);
    for (int step = 0; step < played; ++step) {
      // Done before each step and not after the last, so earlier steps are complete while the last
      // may be killed in flight.
      board.Settle();
      beforeTheLast = Belongings();
      steps[step]();
    }
    journey.Frames(chance.Range(0, 20));
    const std::string last = Belongings();
    game.Kill();

    game.Start();
    ASSERT_THAT(Belongings(), testing::AnyOf(last, beforeTheLast)) << "after step " << played;
  }
  EXPECT_THAT(game.Errors(), IsEmpty());
}

// Begins with an item whose id the catalog does not know, as if it had been removed from the game.
// It must keep its slot through buying, sorting and tapping.
TEST_F(ItemsJourney, TheStorageSellsSlotsSortsAndKeepsWhatTheCatalogHasLost) {
  constexpr int kLost = 777000, kFirstOrdered = 102002;
  game.Start();
  journey.Wait(2);
  OpenEmptyBoard();
  Storage().AddItem(PersistentBoardItemData::New(kLost));
  EXPECT_FALSE(journey.IsShown("storage/check"));
  // Five slots are free at the start and the unknown item has one, so four of these fit. The
  // fifth, the torch, is refused and stays on the cell. The bag goes in with something inside it.
  for (const int id : {kToolSet, kToolbox, kFirstOrdered, kPaperBags, kTorch}) {
    auto* bag = board.Put({4, 3}, id).Part<BackpackItemModel>();
    if (bag) bag->AddItem(PersistentBoardItemData::New(kHammer));
    Store({4, 3});
    journey.Wait(0.5);
  }
  EXPECT_EQ(board.IdAt({4, 3}), kTorch) << "five slots are free";
  EXPECT_TRUE(journey.IsShown("storage/check"));
  game.Shot("storage-button");

  Press("storage/body");
  game.Shot("storage");
  journey.Press("backRoom/slot5/buy");
  game.Film("storage-purchase", 8, 4);
  // The sixth slot costs 10 of the 50 gems and leaves room again.
  EXPECT_EQ(Gems(), 40);
  EXPECT_FALSE(Storage().IsFull());

  Press("backRoom/sort");
  // Sorting puts the unknown item last, which makes it the one in slot 4.
  EXPECT_EQ(StoredIds().back(), kLost);
  // Tapping the unknown item must not take it out. Together with the next tap this leaves four of
  // five items, not three.
  Press("backRoom/slot4/stored");
  const int first = StoredIds().front();
  journey.Press("backRoom/slot0/stored");
  EXPECT_EQ(board.ItemsInTheAir(), 1) << "it is seen on its way";
  game.Film("storage-retrieval", 16, 3);
  EXPECT_EQ(board.ItemsInTheAir(), 0);
  EXPECT_EQ(Count(first), 1);
  EXPECT_EQ(StoredIds().size(), 4u);
  EXPECT_EQ(StoredIds().back(), kLost);

  EXPECT_FALSE(journey.IsShown("maxUpgrades"));
  // More than enough for the remaining slots. The loop that follows stops the test if a purchase
  // fails, because the offer would then stay open without end.
  Grant({.currencyReward = {{CurrencyType::Hard, 100000}}});
  while (Storage().HasEntryPurchaseAvailable()) ASSERT_TRUE(Storage().PurchaseEntry());
  journey.Wait(1);
  game.Shot("storage-all-bought");
  EXPECT_TRUE(journey.IsShown("maxUpgrades"));
}

// Choosing does not yet spend the present. Closing the window keeps it on its cell and drops the
// choice; only the confirmation removes it and pays, here 100 + 15 = 115 energy.
TEST_F(ItemsJourney, APresentStaysUntilHeHasChosen) {
  game.Start();
  journey.Wait(2);
  OpenEmptyBoard();
  board.Put({4, 3}, kPresent);
  board.Use({4, 3});
  journey.Wait(0.5);
  game.Shot("present");
  Press("present/option0/body");
  game.Shot("present-chosen");
  Press("present/closeButton");
  EXPECT_EQ(board.IdAt({4, 3}), kPresent);

  board.Use({4, 3});
  journey.Wait(0.5);
  EXPECT_TRUE(journey.IsShown("present/hint")) << "the choice is forgotten";
  Press("present/option0/body");
  // Pressed without the fixture's helper, whose wait afterwards would let the beginning of the
  // flight pass before the filming.
  journey.Press("present/confirm");
  game.Film("present-taken", 12, 5);
  EXPECT_EQ(board.IdAt({4, 3}), 0);
  EXPECT_EQ(Energy(), 115);
  EXPECT_THAT(game.Errors(), IsEmpty());
}

// The present offers a card pack and some energy. The pack appears as an envelope and, unlike a
// sum of energy, has no amount beside it.
TEST_F(ItemsJourney, APresentShowsAnEnvelopeAsOne) {
  game.WriteAsset("Settings/Remote/surprise-box-settings.json", R"({"itemProperties": [{
      "itemId": 206000, "possibleRewards": [{"chance": 1, "rewards": [
          {"genericLiveOpsReward": {"eventCardPackId": 1}}, {"energyReward": {"amount": 15}}]}]}]})");
  game.Start();
  OpenEmptyBoard();
  board.Put({4, 3}, kPresent);
  board.Use({4, 3});
  journey.Wait(0.5);
  game.Shot("present-envelope");
  EXPECT_EQ(journey.Find("present/option0/icon").Get<Image>()->Sprite(), "envelope-green");
  EXPECT_EQ(journey.Label("present/option0/amount"), "");
}

// An item won from a present goes to the reward box and not to the board. The marker it flies to
// must be invisible again after the landing.
TEST_F(ItemsJourney, WhatWasInAPresentFliesToTheRewardBox) {
  game.WriteAsset("Settings/Remote/surprise-box-settings.json", R"({"itemProperties": [{
      "itemId": 206000, "possibleRewards": [{"chance": 1, "rewards": [
          {"itemReward": {"itemId": 101003, "amount": 1}}]}]}]})");
  game.Start();
  OpenEmptyBoard();
  board.Put({4, 3}, kPresent);
  board.Use({4, 3});
  Press("present/option0/body");
  journey.Press("present/confirm");
  game.Film("present-flies", 6, 6);
  EXPECT_EQ(journey.Find("boardButtonAnimator/moveTarget").opacity, 0);
  EXPECT_TRUE(game.Get<RewardInventoryModel>().ContainsItem(101003));
}

// One more paid quest brings the basket, and it must still be waiting after a restart. Other
// rewards may lie before it in the box, so the box is pressed until the basket is out. After
// another restart a second basket on the board must not be presented again.
TEST_F(ItemsJourney, TheBasketComesWithTheSixthQuestAndIsPresentedOnce) {
  const auto waiting = [this] {
    return std::ranges::count(game.Get<RewardInventoryModel>().Items(), kBasket);
  };
  TownMoves town(game);
  town.StartAfter(4);
  EXPECT_EQ(waiting(), 0);
  town.EarnCoins(10'000);
  town.PayQuest();
  game.Close();
  game.Start();
  ASSERT_EQ(waiting(), 1);

  town.Settle();
  OpenEmptyBoard();
  while (waiting() > 0) ASSERT_NO_FATAL_FAILURE(Press("rewardBox"));
  journey.Wait(1.5);
  game.Shot("new-generator");
  EXPECT_EQ(journey.Label("newGenerator/title"), "Basket");
  Press("newGenerator/ok");
  game.Close();

  game.Start();
  EXPECT_EQ(waiting(), 0);
  town.Settle();
  board.Open();
  board.Put({4, 3}, kBasket);
  journey.Wait(1);
  EXPECT_FALSE(journey.IsShown("newGenerator"));
  EXPECT_THAT(game.Errors(), IsEmpty());
}

// The settings give no positive amount for either way of refilling, so the text must not name one.
// Both ways are still offered.
TEST_F(ItemsJourney, TheWindowForRefillsPromisesOnlyWhatTheyBring) {
  game.WriteAsset("Settings/Remote/source-refresh-settings.json", R"({
      "adQuantitySettings": {"default": {"adLimit": 3}}, "showRefreshPopupClickCount": 2,
      "recoveryAdAmount": -1, "recoveryCurrencyAmount": -1, "sourceRechargeSettings": [{
          "sourceId": 100002, "minThresholdForAd": 20,
          "refreshCostAmount": {"currencyType": 1, "currencyAmount": 12}}]})");
  game.Start();
  OpenEmptyBoard();
  board.Put({4, 3}, kToolbox);
  SourceOf(ItemAt({4, 3}))->EmptyCharges();
  // The window comes after repeated taps on an empty generator. The loop ends as soon as it is
  // there, so that no tap falls on the window, and after five taps at the latest.
  for (int tap = 0; tap < 5 && !journey.IsShown("refill"); ++tap) board.Tap({4, 3});
  EXPECT_TRUE(journey.IsShown("refill/adButton") && journey.IsShown("refill/currencyButton"));
  EXPECT_EQ(journey.Label("refill/description"), "It fills up by itself.\nOr faster, like this.");
}

// With empty settings for the tea its title still has to come from the item. The hammer is tapped
// first, so the panel must change to the tea and cannot show a title from an earlier selection.
TEST_F(ItemsJourney, TeaThatTheSettingsNoLongerKnowIsStillShownAsTea) {
  game.WriteAsset("Settings/Remote/infinite-energy-settings.json", "{}");
  game.Start();
  OpenEmptyBoard();
  board.Put({4, 3}, kHammer);
  board.Put({4, 4}, kTea);
  board.Tap({4, 3});
  board.Tap({4, 4});
  EXPECT_THAT(journey.Label("itemInfo/title"), testing::StartsWith("Cup of tea"));
}

}  // namespace
