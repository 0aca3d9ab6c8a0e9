/*
 * Puts one kind of item after another on the open board and checks what the cell, the info panel
 * and the popups show for it. PutAndSelect and Select bring an item into the panel, Shows reads
 * the effects on kCell, Panel reads texts and Press works the buttons. Time moves in two ways:
 * game.clock jumps ahead, while game.journey runs frames in which the game can notice. A changed
 * cell is often read twice, once while its animation still runs and again after it.
 * BoardScreenWithAds adds an ad service that the test answers itself.
 */
#include <fmt/format.h>
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "ads/testing/fake_ads.h"
#include "app/testing/board_screen_moves.h"
#include "app/testing/test_game.h"
#include "board/cells/board_item_generator.h"
#include "board/cells/board_item_model.h"
#include "board/changes/board_actions.h"
#include "board/discovery/item_progression_model.h"
#include "board/input/item_selection_model.h"
#include "board_screen/board_view.h"
#include "board_screen/cells/board_cells.h"
#include "board_screen/cells/board_entry_view.h"
#include "board_screen/cells/cell_effect_view.h"
#include "board_screen/panel/board_item_info_view.h"
#include "board_screen/touch/item_drag_controller.h"
#include "board_screen/touch/item_selection_indicator_ui_view.h"
#include "catalog/board_item_settings_provider.h"
#include "config/remote_config_provider.h"
#include "economy/wallets/wallets.h"
#include "items/accelerators/source_accelerator_item_model.h"
#include "items/bubbles/bubble_item_model.h"
#include "items/chests/chest_model.h"
#include "items/chests/chest_speed_up_model.h"
#include "items/extra_points.h"
#include "items/generators/source_item_model.h"
#include "items/generators/source_refresh_model.h"
#include "options/game_settings_model.h"
#include "platform/engine/drawing/image.h"
#include "platform/engine/input/input.h"
#include "platform/engine/shell/device.h"
#include "toolkit/languages.h"
#include "toolkit/view/localization.h"

namespace {

using testing::AnyOf;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::Not;

class BoardScreenKinds : public testing::Test {
 protected:
  // The middle of the 9 by 7 board, so its eight neighbours all exist.
  static constexpr Vec2Int kCell = {4, 3};
  static constexpr Vec2Int kBeside = {4, 4};
  static constexpr int kToolbox = 100002;
  static constexpr int kHammer = 101003;
  static constexpr int kBriefcase = 200001;
  static constexpr int kBag = 201000;
  static constexpr int kMirror = 203000;
  static constexpr int kHourglass = 204001;
  static constexpr int kFlute = 205000;
  static constexpr int kTea = 604000;
  static constexpr int kSmallSun = 102007;

  void SetUp() override { board.StartOnAnEmptyBoard(); }
  void TearDown() override { EXPECT_THAT(game.Errors(), IsEmpty()); }

  BoardItemModel& PutAndSelect(int itemId) {
    BoardItemModel& item = board.Put(kCell, itemId);
    board.Rest();
    Select(kCell);
    return item;
  }
  // Goes through the model, as a tap might use the item as well; the wait gives the panel time to
  // follow.
  void Select(Vec2Int cell) {
    game.Get<ItemSelectionModel>().SelectEntry(board.At(cell));
    game.journey.Wait(0.3);
  }
  bool Shows(CellEffect effect) { return board.ViewAt(kCell).IsEffectShown(effect); }
  InfoPanelKind Kind() { return game.Get<BoardView>().ItemInfoView().Kind(); }
  std::string Panel(const std::string& part) { return game.journey.Label("itemInfo/" + part); }
  void Press(const std::string& name) {
    game.journey.Wait(0.4);  // a popup has to open first
    game.journey.Press(name);
  }
  int Coins() { return game.Get<IWalletsProvider>().GetActiveSoftCurrencyWallet().Current(); }
  int Gems() { return game.Get<IWalletsProvider>().CurrentHC(); }

  TestGame game;
  BoardScreenMoves board{game};
};

TEST_F(BoardScreenKinds, AGeneratorGlowsRunsEmptyAndOffersItsRefill) {
  BaseSourceItemModel& toolbox = *SourceOf(PutAndSelect(kToolbox));
  EXPECT_TRUE(Shows(CellEffect::SourceGlow) && Shows(CellEffect::SourceEnergy));
  EXPECT_FALSE(Shows(CellEffect::GenerationTimer));
  game.Shot("kind-generator-full");
  game.Get<IGameSettingsModel>().ToggleBoardEffectsEnabled(false);
  EXPECT_FALSE(Shows(CellEffect::SourceGlow) || Shows(CellEffect::SourceEnergy));
  game.Get<IGameSettingsModel>().ToggleBoardEffectsEnabled(true);

  // Order matters: the timer is set anew once the charges are gone, and then put at half the
  // cooldown, which is what the fill of 0.5 shows. The tolerance takes in the 1.1 seconds of
  // waiting.
  toolbox.EmptyCharges();
  toolbox.ResetRechargeTimer();
  toolbox.OverrideRechargeTimer(toolbox.RechargeCooldown() / 2);
  game.journey.Wait(1.1);
  EXPECT_FALSE(Shows(CellEffect::SourceGlow));
  EXPECT_NEAR(board.ViewAt(kCell).Effect(CellEffect::GenerationTimer).Fill(), 0.5, 0.02);
  EXPECT_EQ(Panel("description"), "Empty. Wait, or refill it.");
  const std::string time = Panel("time");
  game.journey.Wait(1.1);
  EXPECT_NE(Panel("time"), time);
  game.Shot("kind-generator-empty");

  // Ten taps at most, so the loop ends even if the refill does not appear.
  for (int tap = 0; tap < 10 && !game.journey.IsShown("refill"); ++tap) board.Tap(kCell);
  game.journey.Wait(0.5);
  game.Shot("popup-refill");
  EXPECT_EQ(game.journey.Label("refill/description"),
            "An ad fills some of it.\nGems fill it right up.");
  const int gems = Gems();
  Press("refill/currencyButton");
  EXPECT_FALSE(game.journey.IsShown("refill"));
  EXPECT_LT(Gems(), gems);
  EXPECT_TRUE(Shows(CellEffect::SourceEnergy));
  EXPECT_NEAR(board.ViewAt(kCell).Effect(CellEffect::SourceEnergy).Fill(), 0.5, 0.05);

  toolbox.SetBlocked(true);
  game.journey.Wait(1);
  game.Shot("kind-generator-held");
  EXPECT_EQ(game.journey.Find("cell-4-3/icon").Get<Image>()->Sprite(), "dial-pause");
  toolbox.SetBlocked(false);

  // Emptied again because the refill is offered for an empty generator. At a price of 0 the panel
  // says Free and shows no second button.
  toolbox.EmptyCharges();
  game.Get<ISourceRefreshModel>().SetRechargeCostOverride(0);
  Select(kCell);
  EXPECT_EQ(Panel("primary/amount"), "Free");
  EXPECT_FALSE(game.journey.IsShown("itemInfo/secondary"));
}

TEST_F(BoardScreenKinds, AHenWithoutRoomSaysSoBesideHerPrice) {
  constexpr int kHen = 112002;
  PutAndSelect(kHen);  // she lays at once
  // Walks the 3 by 3 block row by row: index 4 is kCell itself and is left out, index 5 is
  // kBeside.
  for (int index = 0; index < 9; ++index) {
    const Vec2Int cell = {kCell.x - 1 + index / 3, kCell.y - 1 + index % 3};
    if (cell != kCell) board.Put(cell, kHammer);
  }
  game.Shot("kind-hen-without-room");
  EXPECT_EQ(Panel("description"), "Needs room beside it.");
  EXPECT_TRUE(game.journey.IsShown("itemInfo/primary"));
  // One free neighbour is enough, and the panel has to notice it without a new selection.
  board.Clear(kBeside);
  EXPECT_EQ(Panel("description"), "Empty. Wait, or refill it.");
}

TEST_F(BoardScreenKinds, LuggageIsLockedOpensAndSpringsOpen) {
  PutAndSelect(kBriefcase);
  EXPECT_TRUE(Shows(CellEffect::ChestReady));
  EXPECT_FALSE(Shows(CellEffect::ChestTimer) || Shows(CellEffect::GenerationTimer));
  game.Shot("kind-luggage-locked");

  Press("itemInfo/primary");
  // Half of the bar after 900 seconds means 1800 in all. The wait takes about one second more, so
  // some 899 are left, shown as 14m 59s.
  game.clock.Advance(TimeSpan::FromSeconds(900));
  game.journey.Wait(1.1);
  EXPECT_NEAR(board.ViewAt(kCell).Effect(CellEffect::ChestTimer).Fill(), 0.5, 0.02);
  EXPECT_THAT(Panel("time"), HasSubstr("14m 59s"));
  game.Shot("kind-luggage-opening");

  // The panel's button now opens it at once, yet the closed picture stays until the filmed frames
  // have run.
  Press("itemInfo/primary");
  EXPECT_EQ(board.SpriteAt(kCell), "Item-200001");
  game.Film("luggage", 16, 3);
  EXPECT_EQ(board.SpriteAt(kCell), "OpenChest-200001");
  EXPECT_TRUE(Shows(CellEffect::ChestReadyGlow) && Shows(CellEffect::SpecialGlow));
  EXPECT_FALSE(Shows(CellEffect::ChestReady) || Shows(CellEffect::ChestTimer));
  EXPECT_FALSE(game.journey.IsShown("itemInfo/primary"));
}

TEST_F(BoardScreenKinds, LuggageWithoutAPriceOpensInItsOwnTime) {
  game.folder.Write("data/Backend/config.json", R"({"hardCurrencySettings":{}})");
  game.Get<IRemoteConfigProvider>().LoadRemoteConfig();
  const BoardItemModel& briefcase = PutAndSelect(kBriefcase);
  // The new settings need not be in force at once, so the test waits for the price to go before it
  // presses.
  ASSERT_TRUE(
      game.WaitUntil([&] { return !game.Get<IChestSpeedUpModel>().HasPrice(briefcase); }, 5));
  Press("itemInfo/primary");
  game.Shot("kind-luggage-without-price");
  EXPECT_THAT(Panel("time"), HasSubstr("Opens in "));
  EXPECT_FALSE(game.journey.IsShown("itemInfo/primary"));
}

TEST_F(BoardScreenKinds, NoTimeIsBelowZeroAfterANight) {
  PutAndSelect(kBriefcase);
  Press("itemInfo/primary");
  board.Put(kBeside, kFlute).Part<SourceAcceleratorItemModel>()->Activate();
  // Eight hours go far past the luggage's half hour, but no frame has run that could end it. The
  // entries are therefore selected straight on the model: Select would also wait 0.3 seconds and
  // let the game catch up, and the text for an end that lies in the past would go unread.
  game.clock.Advance(TimeSpan::FromHours(8));
  auto& selection = game.Get<ItemSelectionModel>();
  selection.SelectEntry(board.At(kBeside));
  EXPECT_THAT(Panel("description"), Not(HasSubstr("-")));
  selection.SelectEntry(board.At(kCell));
  EXPECT_THAT(Panel("time"), Not(HasSubstr("-")));
}

TEST_F(BoardScreenKinds, ABubbleIsSeenToBurstWhenItIsBoughtOrRunsOut) {
  board.PutBubble(kCell, kHammer, 7);
  Select(kCell);
  game.Shot("kind-bubble");
  EXPECT_EQ(Panel("primary/amount"), "7");
  EXPECT_EQ(Panel("description"), "Keep it, or pop it.");
  const std::string time = Panel("time");
  EXPECT_THAT(time, HasSubstr("Pops in "));
  game.journey.Wait(1.1);
  EXPECT_NE(Panel("time"), time);
  const int gems = Gems();
  Press("itemInfo/primary");
  EXPECT_EQ(Gems(), gems - 7);
  // Paid for, but the bubble is still seen while it bursts.
  EXPECT_TRUE(Shows(CellEffect::Bubble));
  game.Film("bubble-bought", 8, 4);
  board.Rest();
  EXPECT_EQ(board.SpriteAt(kCell), "Item-101003");

  board.PutBubble(kCell, kHammer, 7);
  Select(kCell);
  EXPECT_TRUE(game.journey.IsShown("itemInfo/time"));
  game.clock.Advance(TimeSpan::FromSeconds(61));
  game.journey.Wait(1);
  game.Shot("kind-bubble-over");
  ASSERT_TRUE(board.At(kCell).Item()->IsBubble()) << "it stays while it is selected";
  EXPECT_EQ(Panel("time"), "Waits while you look.");
  // The selection alone holds the bubble past its end; within 2 seconds after it is cleared the
  // cell has to change, and another item takes the hammer's place.
  game.Get<ItemSelectionModel>().ClearSelection();
  ASSERT_TRUE(game.journey.WaitUntil([&] { return board.IdAt(kCell) != kHammer; }, 2));
  EXPECT_TRUE(Shows(CellEffect::Bubble));
  game.Film("bubble-expired", 8, 5);
  board.Rest();
  EXPECT_EQ(board.SpriteAt(kCell), "Item-901000");
  EXPECT_FALSE(Shows(CellEffect::Bubble));
}

TEST_F(BoardScreenKinds, ABubbleMayBurstInTheHand) {
  board.PutBubble(kCell, kHammer, 7);
  board.Lift(kCell);
  // A selected bubble outlives its time, so the selection has to go although the item stays in the
  // hand.
  game.Get<ItemSelectionModel>().ClearSelection();
  game.clock.Advance(TimeSpan::FromSeconds(61));
  ASSERT_TRUE(game.journey.WaitUntil([&] { return board.IdAt(kCell) != kHammer; }, 2));
  // Looks at the copy in the hand, not at the cell's view. It needs a running drag, since the copy
  // is used without a test for null.
  const auto isSeen = [&] {
    const auto* copy = game.Get<ItemDragController>().DraggedCopyOf(board.At(kCell));
    return copy->View().IsEffectShown(CellEffect::Bubble);
  };
  game.journey.Frames(2);
  EXPECT_TRUE(isSeen());
  game.Film("bubble-in-hand", 8, 3);
  game.journey.Wait(0.5);
  EXPECT_FALSE(isSeen());
}

TEST_F(BoardScreenKinds, AButtonWaitsForItsAdAndAFreeBubbleOpensForNothing) {
  const InfoPanelButton& button = game.Get<BoardView>().ItemInfoView().PrimaryButton();
  // Without a connection the ad cannot be watched; the wait lets the game notice the loss before
  // the bubble is put down.
  game.Get<Device>().SetReachable(false);
  game.journey.Wait(1.5);
  board.PutBubble(kCell, kToolbox, 7, DynamicCostType::Ad);
  Select(kCell);
  game.Shot("kind-bubble-ad");
  EXPECT_EQ(Panel("primary/text"), "Watch");
  EXPECT_FALSE(button.IsInteractable());

  board.PutBubble(kCell, kHammer, 7, DynamicCostType::Free);
  board.At(kCell).Item()->PersistentData().bubbleItemData->cost.reset();  // it needs no price
  Select(kCell);
  // A missing cost has to read as 0 and take no gems.
  EXPECT_EQ(Panel("primary/amount"), "0");
  const int gems = Gems();
  Press("itemInfo/primary");
  EXPECT_FALSE(board.At(kCell).Item()->IsBubble());
  EXPECT_EQ(Gems(), gems);
}

class BoardScreenWithAds : public BoardScreenKinds {
 protected:
  // A constructor runs before SetUp, so settings and service are in place when SetUp starts the
  // board. The callback is kept for the time when the services are put together, and there swaps
  // the ad manager for ads. The adLimit of 1 is why the second button is gone after one refill.
  BoardScreenWithAds() {
    game.WriteAsset("Settings/Remote/source-refresh-settings.json", R"({
      "adQuantitySettings": {"default": {"adLimit": 1, "adResetSettings": {"resetType": 0}}},
      "recoveryAdAmount": -1, "recoveryCurrencyAmount": -1,
      "sourceRechargeSettings": [{"sourceId": 100002, "minThresholdForAd": 12,
        "refreshCostAmount": {"currencyType": 1, "currencyAmount": 12}}]})");
    game.installers.services.push_back([this](Scope& services) {
      services.Remove<IAdManager>();
      services.AddExisting<IAdManager>(ads);
    });
  }
  // ads belongs to the derived class and would be destroyed before game, which is in the base; a
  // living game would then hold a manager that is gone.
  ~BoardScreenWithAds() override { game.Kill(); }  // before the ads go

  FakeAds ads;
};

TEST_F(BoardScreenWithAds, AnAdOpensABubbleAndRefillsAGenerator) {
  board.PutBubble(kCell, kHammer, 7, DynamicCostType::Ad);
  Select(kCell);
  Press("itemInfo/primary");
  // Set once an ad has been asked for; Watch has nothing to answer without it.
  ASSERT_TRUE(ads.reward);
  ads.Watch();
  board.Rest();
  EXPECT_EQ(board.SpriteAt(kCell), "Item-101003");

  BaseSourceItemModel& toolbox = *SourceOf(PutAndSelect(kToolbox));
  toolbox.EmptyCharges();
  game.journey.Wait(1.1);
  game.Shot("kind-generator-ad");
  const int gems = Gems();
  Press("itemInfo/secondary");
  ASSERT_TRUE(ads.reward);
  ads.Watch();
  EXPECT_TRUE(toolbox.HasChargesAvailable());
  EXPECT_EQ(Gems(), gems);
  toolbox.EmptyCharges();
  EXPECT_FALSE(game.journey.IsShown("itemInfo/secondary"));  // that was the only one for today
}

TEST_F(BoardScreenKinds, ABubbleWearsTheBadgesOfRunningEventsOnly) {
  game.WriteAsset("Board/TestBadge.xml", R"(<Image stretch="both"/>)");
  auto& events = game.Get<ExtraPointCallbackProvider>();
  events.SubscribeBubblePop(1, {.itemBadgeSetup = [](const BoardItemModel&) {
                              return BadgeSetup{
                                  .id = 7,
                                  .activeState = true,
                                  .badge = CardAdditionalBadge{{}, "Board/TestBadge", "coin"}};
                            }});
  board.PutBubble(kCell, kHammer, 7);
  // Replaces the first bubble in the same cell. One child and not two shows that the first one's
  // badge went with it.
  board.PutBubble(kCell, kToolbox, 7);
  const Object& badges = board.ViewAt(kCell).Effect(CellEffect::Bubble).FindPart("MergeEvent");
  ASSERT_EQ(badges.Children().size(), 1);
  EXPECT_EQ(game.journey.Find("cell-4-3/badge-7").Get<Image>()->Sprite(), "coin");

  board.At(kBeside).SetItem(
      game.Get<BoardItemGenerator>().GenerateItem(kHammer, {.lockedRegion = 2}));
  // The item was set straight on the entry, so its change is announced here for the view to
  // follow.
  game.Get<BoardActions>().EntryChanged(board.At(kBeside));
  board.Put({2, 2}, kHammer);
  game.Get<BoardCells>().GetControllerByModel(&board.At({2, 2}))->SetGodrayEffectActive(true);
  EXPECT_TRUE(board.ViewAt(kBeside).IsEffectShown(CellEffect::RegionCover));
  game.journey.Wait(0.5);
  game.Shot("kind-badge-region-godray");

  // The bubble already there is not looked at: a new one is put down after the event has gone.
  events.Unsubscribe(1);
  board.PutBubble(kCell, kHammer, 7);
  EXPECT_FALSE(game.journey.IsShown("cell-4-3/badge-7"));
}

TEST_F(BoardScreenKinds, CobwebsBagsAndMusicShowTheirStates) {
  board.PutLocked(kCell, kHammer);
  Select(kCell);
  game.Shot("kind-cobweb");
  EXPECT_EQ(Kind(), InfoPanelKind::Cobweb);
  Press("itemInfo/primary");
  EXPECT_FALSE(Shows(CellEffect::LockedItem));
  EXPECT_EQ(Kind(), InfoPanelKind::Common);

  PutAndSelect(kBag);
  EXPECT_FALSE(Shows(CellEffect::Backpack));
  board.Put(kBeside, kHammer);
  // The bag takes the hammer in and shows it as its own picture.
  board.Drag(kBeside, kCell);
  board.Rest();
  Select(kCell);
  game.Shot("kind-bag");
  EXPECT_EQ(board.SpriteAt(kCell), "Item-101003");
  EXPECT_TRUE(Shows(CellEffect::Backpack));
  EXPECT_THAT(Panel("description"), HasSubstr("Hammer"));

  // Gives the flute something to work on: this empty generator has to play the accelerated
  // animation once the flute is started.
  SourceOf(board.Put(kBeside, kToolbox))->EmptyCharges();
  PutAndSelect(kFlute);
  game.Shot("kind-flute");
  Press("itemInfo/primary");
  game.journey.Wait(1.3);
  game.Shot("kind-flute-playing");
  EXPECT_TRUE(Shows(CellEffect::SourceAccelerator));
  // While the flute plays, the effect takes the place of its picture.
  EXPECT_EQ(board.SpriteAt(kCell), "");
  EXPECT_FALSE(game.journey.IsShown("itemInfo/primary"));
  EXPECT_TRUE(board.ViewAt(kBeside).IsPlaying(BoardEntryView::kSourceAccelerated));
}

TEST_F(BoardScreenKinds, ASaleIsSeenAndUndoneAndSomethingRareAsksFirst) {
  PutAndSelect(kHammer);
  game.Shot("kind-common");
  Press("itemInfo/primary");
  // The wallet starts at 0, as the undo below shows, so what it holds now is the price.
  const int price = Coins();
  EXPECT_GT(price, 0);
  EXPECT_EQ(board.SpriteAt(kCell), "Item-101003");  // it is still shrinking
  board.Rest();
  EXPECT_EQ(board.SpriteAt(kCell), "");
  EXPECT_EQ(Panel("primary/amount"), std::to_string(price));
  game.Shot("kind-sold");
  Press("itemInfo/primary");
  EXPECT_EQ(Coins(), 0);
  EXPECT_EQ(board.SpriteAt(kCell), "Item-101003");

  PutAndSelect(kMirror);
  Press("itemInfo/primary");
  game.journey.Wait(0.5);
  game.Shot("popup-sale-free");
  // Back has to close the question without a sale; the mirror is asked about a second time before
  // it goes.
  game.Engine().input.Key(InputKey::Back);
  game.journey.Frames(2);
  EXPECT_EQ(board.IdAt(kCell), kMirror);
  Press("itemInfo/primary");
  Press("saleQuestion/positiveButton");
  EXPECT_EQ(board.IdAt(kCell), 0);
  EXPECT_EQ(Kind(), InfoPanelKind::UndoSale);

  PutAndSelect(kSmallSun);
  Press("itemInfo/primary");
  game.journey.Wait(0.5);
  game.Shot("popup-sale");
  EXPECT_THAT(game.journey.Label("saleQuestion/positiveButton/text"), HasSubstr("+185"));
}

TEST_F(BoardScreenKinds, HourglassAndMirrorAskBeforeTheyAct) {
  // Stands far from kCell and is emptied next, so that the hourglass has something to refill and
  // the refill can be seen.
  const BaseSourceItemModel& toolbox = *SourceOf(board.Put({8, 0}, kToolbox));
  SourceOf(*board.At({8, 0}).Item())->EmptyCharges();
  PutAndSelect(kHourglass);
  board.Tap(kCell);
  game.journey.Wait(0.5);
  game.Shot("popup-hourglass");
  // The tap must not close the question, or the next press would find no button.
  game.journey.Tap({540, 1700});  // beside it
  Press("hourglassQuestion/negativeButton");
  EXPECT_EQ(board.IdAt(kCell), kHourglass);
  board.Tap(kCell);
  Press("hourglassQuestion/positiveButton");
  EXPECT_EQ(board.IdAt(kCell), 0);
  EXPECT_TRUE(toolbox.HasChargesAvailable());
  EXPECT_TRUE(board.ViewAt({8, 0}).IsPlaying(BoardEntryView::kSingleBounceAnimation));
  game.journey.Wait(0.3);
  game.Shot("hourglass-used");
  EXPECT_EQ(game.journey.Find("boardButtonAnimator/moveTarget").opacity, 0) << "it is put away";
  game.journey.Wait(1.2);

  board.Put(kCell, kHammer);
  board.Put(kBeside, kMirror);
  board.Drag(kBeside, kCell);
  game.journey.Wait(0.5);
  game.Shot("popup-mirror");
  EXPECT_EQ(board.SpriteAt(kBeside), "") << "it lies on the hammer";
  // No sends the mirror back to its own cell; yes, further down, uses it up and raises the hammer
  // from 101003 to 101004.
  Press("mirrorQuestion/negativeButton");
  board.Rest();
  EXPECT_EQ(board.SpriteAt(kBeside), "Item-203000");
  const Object& frame = game.Get<BoardView>().ItemSelectionView().GetObject();
  EXPECT_TRUE(frame.IsBelow(board.ViewAt(kBeside).GetObject())) << "as the panel describes it";
  board.Drag(kBeside, kCell);
  Press("mirrorQuestion/positiveButton");
  board.Rest();
  EXPECT_EQ(board.SpriteAt(kCell), "Item-101004");
  EXPECT_THAT(board.WrongCells(), IsEmpty());
}

TEST_F(BoardScreenKinds, TheItemPageLeadsFromItemToItem) {
  // Put one over the other in the same cell, which is enough to make them known. 100003 is not put
  // down and so stays unknown.
  for (const int known : {100000, 100001, 101000, 101001, 101002}) board.Put(kCell, known);
  PutAndSelect(kToolbox);
  Press("itemInfo/info");
  game.journey.Wait(0.5);
  game.Shot("page-toolbox");
  EXPECT_EQ(game.journey.Label("itemPage/title"), "Toolbox");
  EXPECT_TRUE(game.journey.IsShown("category/item-100003/unknown"));

  Press("producesGrid/item-101000");
  game.journey.Wait(0.3);
  game.Shot("page-bolt");
  EXPECT_EQ(game.journey.Label("itemPage/title"), "Bolt");
  // A bolt makes nothing, so that part of the page is missing, while the list of what makes it
  // leads back.
  EXPECT_FALSE(game.journey.IsShown("itemPage/produces"));
  Press("generatedByGrid/item-100002");
  EXPECT_EQ(game.journey.Label("itemPage/title"), "Toolbox");
  Press("itemPage/closeButton");
  EXPECT_FALSE(game.journey.IsShown("itemPage"));
}

// It may have been opened from a price.
TEST_F(BoardScreenKinds, TheItemPageSaysWhatAThingIsGoodForBeforeAnybodyHasOne) {
  // Opens the page by id with no such item on the board, so its words cannot come from the state
  // of an item that lies there.
  const auto pageOf = [&](int itemId) {
    game.Get<ItemProgressionModel>().Open(itemId);
    game.journey.Wait(0.5);
    game.Shot(fmt::format("page-{}", itemId));
    return game.journey.Label("itemPage/description");
  };
  EXPECT_THAT(pageOf(kTea), HasSubstr("taps are free for"));
  EXPECT_EQ(pageOf(202000), "Cuts a thing into two smaller ones. Cuts left: 1.");
  EXPECT_EQ(pageOf(kMirror), "Drop it on a thing: one level up.");
  EXPECT_EQ(pageOf(kBag), "Holds 3 of one thing. Two bags hold more.");
  EXPECT_EQ(pageOf(206000), "Look inside. Take one thing.");
}

TEST_F(BoardScreenKinds, ThePanelHasWordsThatFitForEveryItem) {
  const Rect panel = game.journey.Find("itemInfo").WorldRect();
  // Works without frames, as it runs three times for each item in each language; so the layout is
  // done by hand before places are read. "Main/" in the words would be a key without a
  // translation, "{" a gap that was not filled. A title above the panel's top means that the words
  // need too much height.
  const auto selectAndRead = [&] {
    game.Get<ItemSelectionModel>().SelectEntry(board.At(kCell));
    game.Engine().stage.Layout();
    const std::string words = Panel("title") + " / " + Panel("description");
    EXPECT_THAT(words, Not(AnyOf(HasSubstr("Main/"), HasSubstr("{"))));
    EXPECT_GE(game.journey.Find("itemInfo/title").WorldRect().Top(), panel.Top()) << words;
  };
  board.Put({0, 0}, 100005);  // beside a better one, a generator can be sold

  for (const LanguageInfo& language : kLanguages) {
    SCOPED_TRACE(language.name);
    game.Get<LocalizationProvider>().SetCurrentLanguage(std::string(language.code));
    ASSERT_EQ(game.Get<LocalizationProvider>().CurrentLanguage(), language.code);
    for (const auto& [id, record] : game.Get<IBoardItemSettingsProvider>().Items()) {
      // Null for whatever is not a generator; the second reading then repeats the first.
      BaseSourceItemModel* source = SourceOf(board.Put(kCell, id));
      selectAndRead();
      if (source) source->EmptyCharges();
      selectAndRead();
      board.PutBubble(kCell, id, 7);  // with two buttons
      selectAndRead();
    }
  }
}

}  // namespace
