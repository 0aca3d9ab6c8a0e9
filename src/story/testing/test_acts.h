/*
 * Runs the act schedule and the act director on a clock that the test moves by hand. TestActs owns
 * the save, the fakes and the models, and wires them so that the steps answer their own visual
 * events and an unstuck fade finishes inside the call. A test moves time with Wait, ends steps
 * with FinishSteps, and reads the outcome from the story of the steps, the count of ended days and
 * the save. Kill gives a copy of the save from which a second TestActs can be built.
 */
#pragma once

#include <fmt/core.h>

#include <string>
#include <vector>

#include "base/frame_clock.h"
#include "base/json.h"
#include "catalog/characters/characters_database.h"
#include "config/testing/fixed_settings.h"
#include "orders/special/special_orders_notifier_model.h"
#include "quests/testing/no_quests.h"
#include "story/acts/act_data.h"
#include "story/acts/act_director_model.h"
#include "story/acts/act_manager_model.h"
#include "story/acts/act_step_model.h"
#include "ui/fade_to_black.h"
#include "ui/priority_trigger_manager.h"

// A fade that is over at once, unless it is stuck.
struct InstantFade : IFadeToBlackSceneTransition {
  bool isBlack = false;
  bool isStuck = false;

  bool Showing() const override { return isBlack; }
  void FadeIn(std::function<void()> done) override { Fade(true, done); }
  void FadeOut(float, std::function<void()> done) override { Fade(false, done); }
  void SetBlackScreen(bool active) override { isBlack = active; }
  void StopAll() override {}

 private:
  void Fade(bool toBlack, const std::function<void()>& done) {
    // A stuck fade drops done without calling it, so whoever waits for it goes on waiting, and
    // isBlack keeps its value.
    if (isStuck) return;
    // Set before done runs, so that a callback which asks Showing gets the new state.
    isBlack = toBlack;
    done();
  }
};

// Companion steps with a controller that answers at once. The test says when one is over.
struct ManualSteps : BaseActStepModel {
  std::vector<std::string> story;  // "play 1", "skip 2": by the ids of the steps
  bool waitsForPlayer = true;
  bool throws = false;

  ManualSteps() : BaseActStepModel(ActStepType::Companion) {
    // Each visual phase is resolved inside the event that announces it, so a step is held up by
    // waitsForPlayer and not by a missing controller.
    answers_ += OnSetupStarted.Subscribe([this] { ResolveVisualSetupComplete(); });
    answers_ += OnExecutionStarted.Subscribe([this] { ResolveVisualExecutionComplete(); });
    answers_ += OnExecutionComplete.Subscribe([this] { ResolveVisualCleanUpComplete(); });
    answers_ += OnFastForwardStarted.Subscribe([this] { ResolveVisualFastForward(); });
  }
  using BaseActStepModel::End;

 private:
  void OnExecute() override {
    // Noted before the throw, so that a broken step still appears in the story.
    Note("play");
    if (throws) throw Error("broken step");
    // The lambda reads the flag at each call, so a test can change it after the step has begun.
    WaitForPlayerWhile([this] { return waitsForPlayer; });
  }
  void OnFastForward() override { Note("skip"); }
  void Note(const char* what) {
    story.push_back(fmt::format("{} {}", what, Settings<ActCompanionSettings>().companionId));
  }

  Subscriptions answers_;
};

struct ActsSave {
  ActManagerData manager = {};
  ActDirectorData director = {};

  static constexpr auto fields =
      Fields(Field{"manager", &ActsSave::manager}, Field{"director", &ActsSave::director});
};

// The schedule and the director without a map. Quest 5 ends day 1 and plays act 1005; quest 6 has
// no act. Each act has two steps, numbered as the act times ten plus 1 and 2.
class TestActs {
 public:
  struct Quests : NoQuests {
    OrderedSet<int> completed;
    int endedDays = 0;

    const OrderedSet<int>& CompletedQuests() const override { return completed; }
    bool IsQuestLastOfDay(int) const override { return true; }
    int CurrentQuestDay() const override { return 2; }
    void HandleEndOfNewDayAct() override { ++endedDays; }
  };

  explicit TestActs(ActsSave from = {}, OrderedSet<int> completedQuests = {})
      : save(std::move(from)) {
    // The quests, the step model and the subscription below are in place before RestoreSchedule,
    // so an act that starts there at once finds them.
    quests.completed = std::move(completedQuests);
    director.AddStepModel(steps);
    schedule.Initialize();
    ends_ = director.OnAllStepsEnded.Subscribe([this] {
      // Plays the part of the camera that returns after the last step. With cameraComesBack off,
      // the act stays open until the test calls director.End itself.
      if (cameraComesBack) director.End();
    });
    schedule.RestoreSchedule();
  }
  // The body of a destructor runs while the members still exist, so the queue ends before the
  // runner it uses is gone.
  ~TestActs() { popupQueue.End(); }

  // The defaults make four frames of 0.05. A frame must be above zero, or the loop doesn't end.
  void Wait(double seconds = 0.2, double frame = 0.05) {
    for (double passed = 0; passed < seconds; passed += frame) {
      clock.Advance(frame);
      routines.Step(RoutinePhase::Frame);
      routines.Step(RoutinePhase::EndOfFrame);
    }
  }
  // Waits before each End, so that the step can begin, and once more for what follows the last.
  // FinishSteps(2) covers one act and takes three waits, 0.6 seconds on the clock.
  void FinishSteps(int count) {
    for (int i = 0; i < count; ++i) {
      Wait();
      steps.End();
    }
    Wait();
  }
  // The trip through JSON keeps what the field lists name, so state held only by the models is
  // lost, as in a restart.
  ActsSave Kill() const { return FromJson<ActsSave>(ToJson(save)); }

  // Members are built in the order of declaration, so the save, the clock and the fakes must stay
  // above the director and the schedule that take them.
  ActsSave save;
  bool cameraComesBack = true;
  FrameClock clock;
  RoutineScheduler routines{clock};
  CoroutineRunner runner{routines, "acts"};
  InstantFade fade;
  ManualSteps steps;
  Quests quests;
  SpecialOrdersNotifierModel specialOrders;
  PriorityTriggerManager popupQueue{runner};
  FixedSettings<ActCatalogSettings> acts{CatalogOf({1005, 998002, 999000, 999001, 995414, 995415})};
  FixedSettings<QuestActTriggerSettings> triggers{{{{5, 1005}}}};
  CharactersDatabase characters{CharactersDatabase::Table{}};
  ActCatalogs catalogs{acts, acts, acts, acts};
  ActDirectorModel director{save.director, fade, characters, clock, runner};
  ActManagerModel schedule{save.manager, director,      catalogs,  triggers,
                           quests,       specialOrders, popupQueue};

 private:
  static ActCatalogSettings CatalogOf(const std::vector<int>& actIds) {
    ActCatalogSettings catalog;
    for (const int id : actIds) {
      ActSettings& act = catalog.acts.emplace_back(ActSettings{id});
      for (const int number : {1, 2}) {
        ActCompanionSettings step;
        // Act 1005 gets the steps 10051 and 10052, so "play 10051" in the story tells both the act
        // and the step.
        step.companionId = id * 10 + number;
        act.steps.push_back(step);
      }
    }
    return catalog;
  }

  Subscription ends_;
};
