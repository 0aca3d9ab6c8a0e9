/*
 * Tests the models of the bottom bar, the badges and the toasts through what a listener or a
 * button would see. The bar tests share a fixture that joins the bar to test unlocks and lessons
 * as a map would, then reads the buttons as a short string. The toast tests drive a clock or an
 * event by hand and record which notifications come out.
 */
#include <gmock/gmock.h>

#include "economy/shop/shop_state_provider.h"
#include "economy/testing/test_purse.h"
#include "hud/badge_manager_model.h"
#include "hud/bottom_bar_model.h"
#include "hud/toast_notification_model.h"
#include "hud/view/bottom_bar/badges_container_controller.h"
#include "progress/testing/fake_lessons.h"
#include "toolkit/clocks.h"

using testing::ElementsAre;

namespace {

// Has something to show at any time, so whether it is active depends on its side alone. Update is
// made public for the tests to call.
struct BadgeOfAnOffer : IBadgeModel {
  using IBadgeModel::IBadgeModel;
  using IBadgeModel::Update;
  bool HasSomething() const override { return true; }
};

class BottomBar : public testing::Test {
 protected:
  BottomBar() {
    // The unlocks and lessons are handed over before Initialize, which already reads them to pick
    // the buttons.
    bar.UpdateRewardInventory(rewardBox);
    bar.UpdateFeatureUnlock(purse.unlocks);
    bar.UpdateTutorialModel(lessons);
    bar.Initialize();
  }

  // The first letters of those that are shown; a capital one can be pressed.
  std::string Shown() const {
    std::string letters;
    const std::pair<char, const BaseHUDButtonModel*> buttons[] = {
        {'q', &quests}, {'s', &storage}, {'r', &rewardBox}, {'b', &board}};
    for (const auto& [letter, button] : buttons) {
      // Hidden buttons leave no letter. The shop and the looks are not in the list, so no expected
      // string speaks of them.
      if (button->IsActive()) letters += button->IsInteractable() ? std::toupper(letter) : letter;
    }
    return letters;
  }

  TestPurse purse;
  FakeLessons lessons;
  ShopStateProvider shopState;
  OpenQuestsModel quests;
  OpenStorageInventoryModel storage;
  OpenShopModel shop{shopState};
  OpenBoardModel board;
  RestorationSelectionUIModel looks;
  BaseHUDButtonModel rewardBox;
  // Declared last because it holds references to the buttons above, which must be built before it
  // and destroyed after it.
  BottomBarModel bar{quests, storage, shop, board, looks};
};

}  // namespace

TEST_F(BottomBar, FollowsTheBoardAndTheQuestScreen) {
  EXPECT_EQ(Shown(), "QB");
  bar.SetQuestDetailsState(true);
  EXPECT_EQ(Shown(), "");
  bar.SetBoardOpenState();
  // Ignored, since the board is open; the quest button therefore stays.
  bar.SetQuestDetailsState(true);
  EXPECT_EQ(Shown(), "QRB");
  bar.SetInteractable(false);
  // The lesson brings storage in while the bar is off, so it appears as a small letter: shown, but
  // not pressable.
  lessons.Finish(TutorialStepId::Storage);
  EXPECT_EQ(Shown(), "qsrb");
  // Quests are left out by request and the reward box is not covered by this call, so just storage
  // and board turn capital.
  bar.SetButtonsInteractableDynamic(true, {&quests});
  EXPECT_EQ(Shown(), "qSrB");
  bar.SetInteractable(true);
  bar.SetBoardClosedState();
  EXPECT_EQ(Shown(), "QB");
}

TEST_F(BottomBar, StorageThatOpensWithoutItsLessonCanBePressed) {
  bar.SetBoardOpenState();
  // Eight is one short of the unlock: storage is missing at 8 and there at 9, pressable though its
  // lesson was never finished.
  purse.quests.CompleteUpTo(8);
  EXPECT_EQ(Shown(), "QRB");
  EXPECT_FALSE(looks.IsReDoUnlocked());
  purse.quests.CompleteUpTo(9);
  EXPECT_TRUE(looks.IsReDoUnlocked());
  EXPECT_EQ(Shown(), "QSRB");
}

TEST_F(BottomBar, WhatUnlocksOnAnEventsBoardBringsNoButtonBack) {
  bar.SetBoardOpenState();
  bar.SetBoardButtonActive(false);
  // The unlock applies the whole bar again while the board is open; the board button must stay
  // hidden through that and return on closing.
  purse.quests.CompleteUpTo(9);
  EXPECT_EQ(Shown(), "QSR");
  bar.SetBoardClosedState();
  EXPECT_EQ(Shown(), "QB");
}

TEST_F(BottomBar, TheShopsButtonDoesNothingOnABoardWithoutAShop) {
  shop.Toggle();
  EXPECT_TRUE(shopState.IsOpen());
  purse.unlocks.UpdateBoardConfig(kAlternateBoardFeatures);
  // With the alternate features neither Toggle nor Close may change the state, so the shop stays
  // open as it was.
  shop.Toggle();
  shop.Close();
  EXPECT_TRUE(shopState.IsOpen());
}

TEST_F(BottomBar, BadgesAreThoseOfTheSideThatIsSeen) {
  BadgeManagerModel badges;
  BadgeOfAnOffer onMap(BadgeId::DashEvent);
  BadgeOfAnOffer onBoard(BadgeId::BoardZidezadePassEvent, BadgeLocation::Board);
  // This badge dies at the end of the statement. Its id is then free, so the next line must not
  // throw, while registering the living badge twice must.
  badges.RegisterBadge(*std::make_unique<BadgeOfAnOffer>(onMap.Id()));  // last map's
  badges.RegisterBadge(onMap);
  badges.RegisterBadge(onBoard);
  EXPECT_THROW(badges.RegisterBadge(onMap), ArgumentError);
  BadgesContainerController controller(badges, bar);
  controller.Initialize();

  const auto sides = [&] { return std::pair(onMap.IsActive(), onBoard.IsActive()); };
  bar.SetBoardOpenState();
  EXPECT_EQ(sides(), std::pair(false, true));
  // The badge has something to show, but its side is not seen, so an update must not bring it up.
  onMap.Update();
  EXPECT_EQ(sides(), std::pair(false, true));
  bar.SetBoardClosedState();
  EXPECT_EQ(sides(), std::pair(true, false));
  bar.SetQuestDetailsState(true);
  EXPECT_EQ(sides(), std::pair(false, true));
}

TEST(ToastModel, AFullBoardIsToldToWhoInsists) {
  using enum ToastNotificationType;
  FrameClock clock;
  const TimeProvider time(clock);
  ToastNotificationModel model(time);
  std::string told;
  // Overwrites the dash that the loop adds before each report, so a dash that remains means that
  // nothing was told.
  const auto listening = model.OnNotificationTriggered.Subscribe(
      [&](ToastNotificationType type, bool) { told.back() = type == FullBoard ? '!' : '?'; });
  for (const auto& [pause, type] : {std::pair(5.0, FullBoard),
                                    {2.1, FullBoard},
                                    {0.1, FullBoardForce},
                                    {1.8, FullBoard},
                                    {1.0, FullBoard},
                                    {1.0, FullBoard}}) {
    clock.Advance(pause);
    told += '-';
    model.Report(type);
  }
  // The reports come at 5.0, 7.1, 7.2, 9.0, 10.0 and 11.0 seconds. The forced one at 7.2 is told
  // at once, and as a plain FullBoard, or it would read as a question mark. Of the plain ones,
  // those at 9.0 and 11.0 are told.
  EXPECT_EQ(told, "--!!-!");
}

TEST(ToastModel, ElbowGreaseIsToldByItsLevel) {
  using enum ToastNotificationType;
  FrameClock clock;
  const TimeProvider time(clock);
  ToastNotificationModel model(time);
  Event<int> levels;
  model.ListenToSuperCharge(levels);
  std::vector<ToastNotificationType> told;
  const auto listening = model.OnNotificationTriggered.Subscribe(
      [&](ToastNotificationType type, bool) { told.push_back(type); });
  // Level 4 has no notice of its own and is told as level three; -1 is told as inactive.
  for (const int level : {-1, 1, 3, 4}) levels.Raise(level);
  EXPECT_THAT(told, ElementsAre(SuperChargeInactive, SuperChargeLevelOne, SuperChargeLevelThree,
                                SuperChargeLevelThree));
}
