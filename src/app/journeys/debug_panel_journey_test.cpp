/*
 * Works the rows of the debug panel in a running game and checks their effect on wallets, energy,
 * levels, quests, saves and the board. The fixture decides before each start whether the machine
 * counts as a developer's, and the panel helper sets, reads and presses rows by name. Some rows
 * reload the game: the test must wait for that and then look its models up again. The last test
 * goes through the rows on the map and on the board and compares what each one logs or throws with
 * a list.
 */
#include <gmock/gmock.h>

#include "app/testing/board_screen_moves.h"
#include "app/testing/debug_moves.h"
#include "app/testing/story_moves.h"
#include "board/board.h"
#include "board/board_context_data_provider.h"
#include "devtools/save_states/save_states_ui_controller.h"
#include "economy/energy/energy.h"
#include "economy/level/level.h"
#include "economy/wallets/wallets.h"
#include "online/user.h"
#include "options/developer_detection.h"
#include "orders/order_manager_model.h"
#include "platform/engine/shell/sdl_window.h"
#include "platform/engine/shell/shell.h"
#include "quests/quest_manager.h"
#include "toolkit/clocks.h"

namespace {

class DebugPanelJourney : public testing::Test {
 protected:
  DebugPanelJourney() {
    // The flag is read when the services are built and not when this is registered, so one test
    // can start the same game first as a developer and then as somebody else.
    game.installers.services.push_back([this](Scope& services) {
      if (isDeveloper_) services.Add<DeveloperMachine>();
    });
  }
  void Start(bool isDeveloper = true) {
    isDeveloper_ = isDeveloper;
    game.Start();
  }
  // Choosing the local save only opens a question, which the second press confirms.
  void KeepThisGame() {  // where the cloud has another one
    game.journey.Press("localSaveInfo/button");
    game.journey.Wait(0.6);
    game.journey.Press("confirmButton");
    game.journey.Wait(0.6);
  }
  bool IsTriggerEnabled() {
    return game.root->GetScope().Get<DebugPanelModel>().IsTriggerEnabled();
  }

  TestGame game;
  DebugMoves panel{game};

 private:
  bool isDeveloper_ = false;
};

}  // namespace

TEST_F(DebugPanelJourney, OpensToDevelopersAndForgetsThemWhenSomebodyElseSignsIn) {
  Start(false);
  EXPECT_FALSE(IsTriggerEnabled());
  game.Close();
  Start();
  EXPECT_TRUE(IsTriggerEnabled());
  game.Close();
  Start(false);
  // The developer of the start before may still be remembered for a while, so the change is waited
  // for and not expected at once.
  EXPECT_TRUE(game.WaitUntil([this] { return !IsTriggerEnabled(); }));
}

TEST_F(DebugPanelJourney, GivesGemsEnergyAndTime) {
  Start();
  // Chosen first, because the Currency row works on the type that is set at that moment.
  panel.Set("CurrencyType", CurrencyType::Hard);
  panel.Set("Currency", 500);
  EXPECT_EQ(game.Get<IWalletsProvider>().CurrentHC(), 500);
  // The row takes a total and not a gift: after 500, setting 20 reads back 20 and not 520.
  panel.Set("Currency", 20);
  EXPECT_EQ(panel.Read<int>("Currency"), 20);

  auto& energy = game.Get<IEnergyModel>();
  panel.Set("Energy", 3);
  EXPECT_EQ(energy.CurrentEnergy(), 3);
  panel.Press("RechargeEnergy");
  EXPECT_EQ(energy.CurrentEnergy(), energy.MaxEnergy());
  // More than the cap is cut down to it: 1000 becomes 200.
  panel.Set("Energy", 1000);
  EXPECT_EQ(energy.CurrentEnergy(), 200);

  panel.Set("TimeScale", 10);
  auto& time = game.Get<ITimeProvider>();
  const double before = time.Time();
  // 60 frames are one second at normal speed, so at ten times the speed the clock gains about 10.
  game.journey.Frames(60);
  EXPECT_NEAR(time.Time() - before, 10, 0.3);
  panel.Set("TimeScale", 1);
}

TEST_F(DebugPanelJourney, OpensFromTheSettingsToo) {
  for (const bool isDeveloper : {false, true}) {
    Start(isDeveloper);
    StoryMoves(game).SkipActs();
    game.journey.Wait(3);
    game.journey.Press("SettingsButtonUIView/button");
    game.journey.Wait(1);
    game.Shot("panel-in-settings");
    // The button in the settings is there for developers only. The other round has nothing to
    // press, and its panel stays closed.
    EXPECT_EQ(game.journey.IsShown("debugger"), isDeveloper);
    if (isDeveloper) game.journey.Press("debugger");
    EXPECT_EQ(game.root->GetScope().Get<DebugPanelModel>().IsOpen(), isDeveloper);
    game.Close();
  }
}

TEST_F(DebugPanelJourney, MakesAnOrderThatIsSoonGone) {
  Start();
  panel.Press("CreateTimedOrder");
  const auto isThere = [this] {
    // The order is known by its type and by the item it still lacks, so other active orders don't
    // count.
    return std::ranges::any_of(game.Get<IOrderManagerModel>().ActiveOrders(), [](auto& order) {
      return order->Type() == OrderType::TimedOrder && order->MissingItems().Find(104005);
    });
  };
  EXPECT_TRUE(isThere());
  EXPECT_TRUE(game.WaitUntil([&] { return !isThere(); }, 17));
}

TEST_F(DebugPanelJourney, ChangesTheLevelWithinItsLimits) {
  Start();
  auto& level = game.Get<ILevelModel>();
  panel.Set("Level", 4);
  EXPECT_EQ(level.Level(), 4);
  // Experience has a lowest value of 1, and so has the level: 0 becomes 1 in both rows. A level
  // that is too high ends at the highest one.
  panel.Set("Experience", 0);
  EXPECT_EQ(level.Experience(), 1);
  panel.Press("LevelUp");
  EXPECT_EQ(level.Level(), 5);
  panel.Set("Level", 0);
  EXPECT_EQ(level.Level(), 1);
  panel.Set("Level", 100'000);
  EXPECT_EQ(level.Level(), level.MaxLevel());
}

TEST_F(DebugPanelJourney, TheTutorialCanBeSkipped) {
  // Comes before the start, which would otherwise begin with the tutorial already behind the
  // player.
  game.BeginAsStranger();
  Start();
  panel.Press("SkipTutorial");
  ASSERT_TRUE(game.WaitForReload());
  EXPECT_TRUE(game.Get<ITutorialStepStateProvider>().IsStepComplete(TutorialStepId::MainTutorial));
  EXPECT_TRUE(game.Get<ITutorialStepStateProvider>().IsStepComplete(TutorialStepId::Shop));
}

TEST_F(DebugPanelJourney, WhoeverJumpsBetweenQuestsHasDoneEachBeforeItOnce) {
  Start();
  // Goes forward to 5 and 9, then 0 stands for completing all quests, and 3 goes back again. The
  // completed quests must number 4, 8 and 2: those before the active one, each counted once even
  // after the jump back.
  for (const int quest : {5, 9, 0, 3}) {
    if (quest > 0) panel.Set("QuestId", quest);
    panel.Press(quest > 0 ? "AdvanceToQuest" : "CompleteAllQuests");
    ASSERT_TRUE(game.WaitForReload());
    if (quest > 0) EXPECT_EQ(panel.Read<int>("CompleteQuestCount"), quest - 1);
  }
  EXPECT_EQ(game.Get<IQuestManagerModel>().ActiveQuest()->Id(), 3);
}

TEST_F(DebugPanelJourney, ASaveThatBuildsNoMapCanBeCleared) {
  // A map that can't be built for one kind of save. The first start has another karma and
  // succeeds; 13 is set afterwards and is kept when the game closes, so the next start fails at
  // the map.
  game.installers.map.models.push_back([this](Scope&) {
    if (game.Karma() == 13) throw Error("no map");
  });
  Start();
  game.Karma() = 13;
  game.Close();
  // Starts without expecting to reach play, since this start ends at the retry button. The panel
  // has to work there, with no map at all.
  game.journey.Start();
  ASSERT_TRUE(game.WaitUntil([this] { return game.journey.IsShown("retryButton"); }));
  panel.Press("ClearSave");
  ASSERT_TRUE(game.WaitUntil([this] { return game.IsPlaying(); }));
  EXPECT_EQ(game.Karma(), 0);
}

TEST_F(DebugPanelJourney, WhatIsClearedLeavesThePictureToo) {
  constexpr Vec2Int kHammer = {4, 3}, kToolbox = {4, 4};
  BoardScreenMoves board(game);
  board.StartOnAnEmptyBoard();
  board.Put(kHammer, 101003);
  board.Put(kToolbox, 100003);
  board.Rest();
  // The hammer goes and the toolbox stays. The sprites are read, not the board's data, so a cell
  // that was emptied but is still drawn would be noticed.
  panel.Press("ClearNonSources");
  board.Rest();
  EXPECT_EQ(board.SpriteAt(kHammer), "");
  EXPECT_NE(board.SpriteAt(kToolbox), "");
}

TEST_F(DebugPanelJourney, ABoardThatIsShownKeepsItsData) {
  Start();
  panel.Press("ChangeToAlternativeBoard");  // which no event has brought
  panel.Press("RemoveEventConfigs");
  // Board 1 is the one on show, so its data must outlive the removal of the event settings.
  EXPECT_TRUE(game.Get<BoardContextDataProvider>().GetBoardContextData(1));
}

TEST_F(DebugPanelJourney, SnapshotsBringTheOldGameBack) {
  Start();
  auto& shell = game.journey.GetShell();
  game.root->GetScope().Get<DebugPanelModel>().Open();
  game.journey.Frames(3);
  game.Shot("panel");
  // A real press at a place on the window, down and then up with frames between them, to unfold
  // the first heading. The place depends on the layout of the panel.
  for (const auto kind : {WindowEvent::Kind::PointerDown, WindowEvent::Kind::PointerUp}) {
    shell.Handle({.kind = kind, .at = {55, 331}});  // the heading of the first rows
    game.journey.Frames(2);
  }
  game.Shot("panel-gameplay");
  panel.Set("CurrencyType", CurrencyType::Hard);
  panel.Set("Currency", 77);
  panel.Press("SaveState01");
  game.journey.Wait(1);
  panel.Press("OpenSaveStatesUIView");
  auto& window = game.Get<SaveStatesUIController>();
  window.ShowSection(SaveStatesSectionType::LocalSaves);
  EXPECT_TRUE(game.WaitUntil([&] { return !window.IsLoading(); }));
  game.journey.Frames(3);
  game.Shot("save-states");
  EXPECT_EQ(window.CurrentModel().SaveFiles().size(), 1u);

  // Changed after the snapshot, so that the 77 at the end can only come from loading it.
  panel.Set("Currency", 5);
  panel.Press("LoadState01");
  ASSERT_TRUE(game.WaitForReload());
  EXPECT_EQ(game.Get<IWalletsProvider>().CurrentHC(), 77);
}
TEST_F(DebugPanelJourney, SnapshotsLieInTheCloudToo) {
  Start();
  auto& window = game.Get<SaveStatesUIController>();
  // Hands a task to the window, waits until it has finished and returns its failure text, which is
  // empty when all went well.
  const auto request = [&](Task<> task) {
    window.Request(std::move(task));
    EXPECT_TRUE(game.WaitUntil([&] { return !window.IsLoading(); }));
    return window.LastFailure();
  };
  // The cloud folders need a signed-in user, so nothing is requested before the connection stands.
  ASSERT_TRUE(game.WaitUntil(
      [this] { return game.Get<User>().FirebaseAuthState() == AuthState::Connected; }));
  SaveStatesModel& own = window.Model(SaveStatesSectionType::CloudSaves);
  SaveStatesModel& shared = window.Model(SaveStatesSectionType::GlobalSaves);
  game.Karma() = 41;
  const std::string name = "mine.json.gzip";  // as its file is called there
  EXPECT_EQ(request(own.SaveState(name)), "");
  EXPECT_THAT(own.SaveNames(), testing::ElementsAre(name));
  EXPECT_EQ(request(shared.SaveState("ours")), "The shared folder is only read");
  EXPECT_EQ(request(shared.GetOrCreateSaveFiles()), "");
  EXPECT_THAT(shared.SaveNames(), testing::IsEmpty());

  game.Karma() = 2;
  // Not sent through the helper above: loading reloads the game, and the helper would go on asking
  // a window of the old one.
  window.Request(own.LoadState(name));
  ASSERT_TRUE(game.WaitForReload());
  EXPECT_EQ(game.Karma(), 41);
}

// What the game says by itself meanwhile.
static bool IsOfTheGame(const std::string& text) {
  return text.starts_with("Failed to upload cloud save") ||
         text.starts_with("No IAPCatalogSettings found") || text.starts_with("LogException Type") ||
         text.starts_with("No item found for flash sale");
}

// Whatever a row has to say stands here; the others say nothing.
TEST_F(DebugPanelJourney, EveryRowWorksOnTheMapAndOnTheBoard) {
  const std::string noEvent =
      "thrown: Trying to participate in an event that hasn't started yet.\n";
  const std::string wanted = "Could not find reward to claim! Reward Id: 0\n";
  // The same failure is heard twice, once in the log and once as the exception, and both go into
  // one text in that order.
  const std::string noReward = "Exception caused when using First! Log Info: " + wanted +
                               "thrown: The sequence holds no " + wanted;
  const std::string noLiveOp = "No ScheduleSettings found for liveOps uid 0!\n";
  const std::string noBoard = "No BoardItemSettings found for this id: 1\n";
  // The texts must match exactly, line breaks and order included. A row that begins to say
  // something needs an entry here, and so does a new row that isn't silent.
  const std::map<std::string, std::string> kSayings = {
      {"ChangeToAlternativeBoard", noBoard + "No FirstBoard settings found for this id: 1\n"},
      {"GrantItemForDifferentBoardInventory",
       noBoard + "Tried to reward an item with id 206001 that doesn't exist. \n"},
      {"ClaimEventRewardInZidezadePassEvent", noReward},
      {"ClaimEventPremiumRewardInZidezadePassEvent", noReward},
      {"ClaimEventRewardInDashEvent", noReward},
      {"StartDashEvent", noEvent},
      {"StartFindingsEvent", noEvent},
      {"StartPreview", noLiveOp},
      {"StartLiveOps", noLiveOp},
      {"EndLiveOps", noLiveOp},
      {"DownloadCustomSave", "Can't load custom save, CustomId is empty.\n"},
      {"ForceShowBundle", "Offer from type Raffle not found in settings for bundleId 0.\n"},
      {"PlaySMS", "Unable to start SMS, chatId 0 was not found.\n"},
      {"PlayAnimatic", "thrown: There is no animatic 0\n"},
      {"PlayTimeline", "thrown: No timeline found for TimelineId 0.\n"},
  };
  // Rows after which a reload is waited for. Without the wait the next row would run in a game
  // that is just being replaced, and a row listed here that doesn't reload fails.
  const std::set<std::string> kReloading = {"SkipTutorial",      "English",     "Portuguese",
                                            "ClearSave",         "Reload",      "AdvanceToQuest",
                                            "CompleteAllQuests", "LoadState01", "LoadState02"};
  Start();
  // Gives the rows that need an item, a category, a time or a quest something to work on. Numbers
  // not set here, such as the chat's, stay 0 and lead to some of the sayings above.
  panel.Set("ItemId", 101004);
  panel.Set("CustomShakeName", std::string("Default"));
  panel.Set("ItemCategory", 100);
  panel.Set("TimeAmount", 60);
  panel.Set("QuestId", 5);
  // Names are kept and not the options, because a reload replaces the options they point to.
  std::vector<std::string> names;
  for (const auto& category : panel.Categories()) {
    for (const DebugOption* option : category.options) names.push_back(option->name);
  }
  EXPECT_GT(names.size(), 150u);

  for (const bool isOnBoard : {false, true}) {
    for (const std::string& name : names) {
      if (name == "ForceCrash") continue;
      // Checked before every row and not once a round, since a row or a reload may have opened or
      // closed the board.
      if (isOnBoard != game.Get<IBoardModel>().IsOpen()) {
        isOnBoard ? game.Get<IBoardModel>().Open() : game.Get<IBoardModel>().Close();
        game.journey.Wait(1);
      }
      std::string said;
      // Listens until the end of this round of the loop, so what is logged during a reload or the
      // short wait still counts for this row. It is declared after the text it writes to and
      // therefore ends before it.
      const LogListener log([&](const LogEntry& entry) {
        if (entry.level != LogLevel::Info && !IsOfTheGame(entry.text)) said += entry.text + "\n";
      });
      try {
        const DebugOption row = panel.Find(name);
        if (row.press) {
          panel.Press(name);
        } else if (row.write) {
          // Writes back the value just read, which tries the row without changing the numbers set
          // above.
          row.Set(row.read());
        } else {
          row.read();
        }
      } catch (const std::exception& error) {
        said += std::string("thrown: ") + error.what() + "\n";
      }
      if (kReloading.contains(name)) EXPECT_TRUE(game.WaitForReload()) << name;
      game.journey.Wait(0.2);
      // After a reload the game may ask which save to keep, and that question would cover the next
      // rows.
      if (game.journey.IsShown("localSaveInfo")) KeepThisGame();
      // The rows that follow expect the main board. This press is heard too, so it must add
      // nothing to the saying.
      if (name == "ChangeToAlternativeBoard") panel.Press("ChangeToMainBoard");
      const auto saying = kSayings.find(name);
      EXPECT_EQ(said, saying == kSayings.end() ? "" : saying->second)
          << name << (isOnBoard ? " on the board" : " on the map");
    }
  }
}
