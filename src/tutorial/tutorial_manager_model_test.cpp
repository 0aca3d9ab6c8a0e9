/*
 * Plays scripted lessons through TutorialManagerModel and checks what it saves, locks, logs and
 * takes back. The stage writes down what is played, ended or skipped, while the fixture keeps data
 * and purse through a Restart, so that a new manager meets the progress of the old one. Time
 * passes in FinishSubSteps alone; a test without it sees what happens at once. The last test reads
 * the catalog from JSON and needs no manager.
 */
#include "tutorial/tutorial_manager_model.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <optional>
#include <string>
#include <vector>

#include "base/json.h"
#include "base/testing/logged_errors.h"
#include "config/testing/fixed_settings.h"
#include "economy/testing/test_purse.h"
#include "tutorial/tutorial_manager_data.h"
#include "tutorial/tutorial_sub_step.h"

using testing::ElementsAre;
using testing::HasSubstr;

namespace {

// Each sub-step is known by its line, and waits for the test. Line 13 fails its check, 14 throws.
struct ScriptedStage : ITutorialStage {
  struct SubStep : ITutorialSubStep {
    SubStep(ScriptedStage& stage, int line) : stage(stage), line(line) {}

    Routine Execute() override {
      stage.story.push_back(fmt::format("play {}", line));
      // Made before the checks below, so "end" is written even when they throw. That shows that a
      // failing routine gives back its locals.
      const UIHold held([this] { stage.story.push_back(fmt::format("end {}", line)); });
      if (line == 13) throw SubStepValidationError("no such luck");
      if (line == 14) throw Error("no such line");
      const Subscription deed = stage.OnDeed.Subscribe([this] { OnAchieved.Raise(); });
      // The exchange clears the flag, so one isOver ends one sub-step and the next must wait for
      // its own.
      co_await Until([this] { return std::exchange(stage.isOver, false); });
    }
    void FastForward() override { stage.story.push_back(fmt::format("skip {}", line)); }

    ScriptedStage& stage;
    int line;
  };

  UIHold LockControls() override {
    ++locks;
    return UIHold([this] { --locks; });
  }
  std::shared_ptr<ITutorialSubStep> MakeSubStep(const TutorialSubStepSettings& settings) override {
    return std::make_shared<SubStep>(*this, settings.dialogId.value());
  }

  std::vector<std::string> story;
  int locks = 0;
  bool isOver = false;
  Event<> OnDeed;
};

class TutorialManager : public testing::Test {
 protected:
  TutorialManager() { Restart(); }

  void Restart() {
    // The old manager goes first: what its running sub-step writes while it is destroyed is then
    // cleared with the rest. The data, the purse and the count of ends are kept.
    manager.reset();
    stage.story.clear();
    manager.emplace(data, catalog, purse.wallets, purse.runner);
    manager->EnterStage(stage);
    ending = manager->OnTutorialEnd.Subscribe([this] { ++ends; });
  }
  void FinishSubSteps(int count) {
    for (int i = 0; i < count; ++i) {
      stage.isOver = true;
      purse.Pass(TimeSpan::FromSeconds(0.1));
    }
  }

  TestPurse purse;
  TutorialManagerData data = TutorialManagerData::New();
  FixedSettings<TutorialCatalogSettings> catalog{FromJson<TutorialCatalogSettings>(R"({"steps": [
      {"id": 1, "subSteps": [{"type": "Dialog", "dialogId": 1}, {"type": 8, "dialogId": 2, "enableHelpers": true},
                             {"type": "ExpectMerge", "dialogId": 3, "enableHelpers": true}]},
      {"id": 2, "subSteps": [{"type": "Dialog", "dialogId": 13}, {"type": "Dialog", "dialogId": 1}]},
      {"id": 3, "subSteps": [{"type": "Dialog", "dialogId": 14}, {"type": "Dialog", "dialogId": 1}]},
      {"id": 4, "subSteps": [null, {"type": "Dialog", "dialogId": 1}]}]})")};
  ScriptedStage stage;
  // Declared after the data, catalog, purse and stage it refers to, and so destroyed before them.
  std::optional<TutorialManagerModel> manager;
  int ends = 0;
  Subscription ending;
};

TEST_F(TutorialManager, ClosedInItsThirdSubStepItGoesOnThere) {
  manager->StartTutorial(1);
  FinishSubSteps(1);
  EXPECT_FALSE(manager->EnableHelpers());  // a line does not read that flag
  FinishSubSteps(1);
  Restart();
  EXPECT_EQ(stage.locks, 0);

  manager->StartTutorial(1);
  EXPECT_THAT(stage.story, ElementsAre("skip 1", "skip 2", "play 3"));
  EXPECT_EQ(stage.locks, 1);
  EXPECT_TRUE(manager->EnableHelpers());
  FinishSubSteps(1);
  // Restart does not reset this count, so 1 also proves that closing the game in mid-lesson raised
  // no end.
  EXPECT_EQ(ends, 1);
  EXPECT_EQ(stage.locks, 0);
  EXPECT_EQ(data, TutorialManagerData::New());
}

TEST_F(TutorialManager, WhatThePlayerHasDoneIsNotAskedAgainWhileItStillFlies) {
  manager->StartTutorial(1);
  // isOver stays false, so sub-step 1 is still running when the manager is replaced. The deed
  // alone moves the saved place on.
  stage.OnDeed.Raise();
  Restart();
  manager->StartTutorial(1);
  EXPECT_THAT(stage.story, ElementsAre("skip 1", "play 2"));
}

TEST_F(TutorialManager, AfterARestartItTakesBackOnlyWhatItHasLent) {
  manager->StartTutorial(1);
  FinishSubSteps(1);
  purse.Gems().Earn(10, CurrencyEarnSource::Tutorial);
  purse.Gems().Earn(80, CurrencyEarnSource::Shop);
  Restart();
  purse.Gems().EarnSilent(3, CurrencyEarnSource::Unknown);
  manager->StartTutorial(1);
  // Of 50 + 10 + 80 + 3 = 143 gems the 10 from the lesson are taken back. Those from the shop
  // stay, and so do the 3 that came silently before the start.
  EXPECT_EQ(purse.Gems().Current(), 50 + 80 + 3);

  EXPECT_TRUE(purse.Gems().Spend(100));
  Restart();
  manager->StartTutorial(1);
  // 133 - 100 = 33: the 10 were settled above and are not taken a second time.
  EXPECT_EQ(purse.Gems().Current(), 33);
}

TEST_F(TutorialManager, ALessonThatCannotGoOnEndsAndUnlocks) {
  const std::pair<int, const char*> cases[] = {
      {2, "Validation failed on tutorial with Id 2"},
      {3, "no such line"},
      {4, "a sub-step is empty"},
      {5, "Couldn't find settings for tutorial with id 5"}};
  for (const auto& [lesson, error] : cases) {
    const LoggedErrors errors;
    ends = 0;
    // The unknown lesson 5 is refused, yet it too raises the end. The others return true although
    // they have failed by then, as no time passes here.
    EXPECT_EQ(manager->StartTutorial(lesson), lesson != 5);
    EXPECT_THAT(errors.texts, testing::Contains(HasSubstr(error)));
    EXPECT_EQ(ends, 1) << error;
    EXPECT_EQ(stage.locks, 0) << error;
    EXPECT_EQ(data, TutorialManagerData::New()) << error;
  }
  // Lessons 4 and 5 leave no trace, since they fail before a sub-step is made.
  EXPECT_THAT(stage.story, ElementsAre("play 13", "end 13", "play 14", "end 14"));
}

TEST(TutorialCatalog, KnowsItsKindsOnlyAsTheyAreSpelt) {
  for (const std::string subStep :
       {R"({"type": "merge"})", R"({"type": 99})", R"({"dialogId": 1})"}) {
    EXPECT_ANY_THROW(FromJson<TutorialStepSettings>(R"({"subSteps": [)" + subStep + "]}"))
        << subStep;
  }
  for (const EnumName& kind : EnumNames<TutorialSubStepType>::all) {
    // Doubled braces are how fmt writes a single one. Each name must come back as it went in.
    const auto catalog = FromJson<TutorialCatalogSettings>(fmt::format(
        R"({{"tutorialStepSettings": [{{"subSteps": [{{"type": "{}"}}]}}]}})", kind.name));
    EXPECT_EQ(NameOf(catalog.steps.at(0).subSteps.at(0)->type), kind.name);
  }
}

}  // namespace
