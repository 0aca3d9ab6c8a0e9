/*
 * Drives the trigger model with hand-raised announcements and reads the results from the saved act
 * schedule and the lesson data. The trackers are a fake, while acts and lesson states come from
 * the shared test acts and the real state provider. Each test sets earlier progress in data, calls
 * Begin once, then announces.
 */
#include "tutorial/triggers/tutorial_trigger_model.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <set>

#include "base/testing/logged_errors.h"
#include "story/testing/test_acts.h"
#include "tutorial/tutorial_manager_data.h"
#include "tutorial/tutorial_progress.h"

using testing::ElementsAre;
using testing::IsEmpty;

namespace {

using TrackerId = TutorialTrackerEventId;

// The full board is live; all else holds from its announcement on.
struct ManualTrackers : ITutorialTrackers {
  TutorialRequirement Create(const TutorialTrackerEventSettings& settings) const override {
    const TrackerId id = settings.trackerEventId;
    // Stands in for the throw that the interface promises for an unknown id, such as 99 cast to
    // the enum.
    if (NameOf(id).empty()) throw Error("Invalid Requirement Id");
    const bool isLive = id == TrackerId::FullBoard;
    return {id, [this, isLive] { return !isLive || isBoardFull; }, isLive};
  }
  // Keeps only the latest set, as each call replaces the one before.
  void TrackOnly(const std::set<TrackerId>& ids) override { tracked = ids; }

  bool isBoardFull = false;
  std::set<TrackerId> tracked;
};

class TutorialTriggers : public testing::Test {
 protected:
  using enum TutorialStepId;

  // The catalog must be set first, because Initialize reads it once. Lessons put into data before
  // this call count as learnt earlier.
  void Begin(std::vector<TutorialTriggerSettings> triggers) {
    catalog.Set({std::move(triggers)});
    model.Initialize();
  }
  std::vector<int> Queued() const {
    std::vector<int> ids;
    for (const ActEntry& act : acts.save.manager.tutorialSchedule) ids.push_back(act.actId);
    return ids;
  }
  // Goes straight to the model and ignores the tracked set, so an id that is no longer listened
  // for can be raised too.
  void Announce(TrackerId id) { trackers.OnTrackerEventTriggered.Raise(id); }

  // The order matters: model refers to everything above it, so it is built last and destroyed
  // first.
  TestActs acts;
  TutorialManagerData data = TutorialManagerData::New();
  TutorialStepStateProvider lessons{data, acts.save.manager, acts.director};
  FixedSettings<TutorialTriggerCatalogSettings> catalog{{}};
  ManualTrackers trackers;
  TutorialTriggerModel model{data, lessons, catalog, trackers, acts.schedule, acts.director};
};

TEST_F(TutorialTriggers, TwoLessonsInARowAreEachRecordedWhenTheyEnd) {
  Begin({{SourceUpgrade, {{TrackerId::Chest}}}});
  Announce(TrackerId::Chest);
  EXPECT_THAT(Queued(), ElementsAre(999000, 999001));
  EXPECT_THAT(trackers.tracked, IsEmpty());

  // Two steps finish one act here: the first two end MainTutorial and start SourceUpgrade, the
  // next two end that.
  acts.FinishSteps(2);
  EXPECT_THAT(data.completedTutorials, ElementsAre(MainTutorial));
  EXPECT_EQ(data.currentTutorialStep, SourceUpgrade);
  EXPECT_TRUE(lessons.IsStepInProgress(SourceUpgrade));
  acts.FinishSteps(2);
  EXPECT_THAT(data.completedTutorials, ElementsAre(MainTutorial, SourceUpgrade));
  EXPECT_EQ(data.currentTutorialStep, Invalid);
}

TEST_F(TutorialTriggers, AllConditionsMustHoldAndALiveOneNow) {
  data.completedTutorials = {MainTutorial};
  Begin({{Storage, {{TrackerId::FullBoard}, {TrackerId::Bubble}}}, {Chest, {}}});
  EXPECT_THAT(Queued(), IsEmpty());
  trackers.isBoardFull = true;
  Announce(TrackerId::FullBoard);
  EXPECT_THAT(Queued(), ElementsAre(999008));  // one without conditions comes with the first other
  // Bubble is remembered from its announcement, but the live FullBoard is asked again and is now
  // false, so Storage stays back. Once the board is full again, the remembered Bubble completes
  // it.
  trackers.isBoardFull = false;
  Announce(TrackerId::Bubble);
  EXPECT_THAT(Queued(), ElementsAre(999008));
  trackers.isBoardFull = true;
  Announce(TrackerId::FullBoard);
  EXPECT_THAT(Queued(), ElementsAre(999008, 999005));
}

TEST_F(TutorialTriggers, NobodyListensForWhatIsLearntAndABrokenTriggerCostsOneLesson) {
  const LoggedErrors errors;
  data.completedTutorials = {Energy};
  Begin({{Energy, {{TrackerId::EnergyDepleted}}},
         {Bubble, {{TrackerId::Bubble}, {static_cast<TrackerId>(99)}}},
         {Invalid, {{TrackerId::LevelUp}}},
         {Chest, {{TrackerId::Chest}}},
         {Chest, {{TrackerId::FullBoard}}}});
  // Energy is already learnt, Bubble fails on id 99 and Invalid fails as a step, which makes the
  // two logged errors. The second Chest trigger is a duplicate, so FullBoard is not tracked.
  EXPECT_THAT(trackers.tracked, ElementsAre(TrackerId::Chest));
  EXPECT_THAT(Queued(), ElementsAre(999000));
  EXPECT_EQ(errors.texts.size(), 2);
}

TEST_F(TutorialTriggers, ThoseFoundBehindOneThatWasTriggeredWaitForTheNextEvent) {
  data.completedTutorials = {MainTutorial};
  Begin({{Bubble, {{TrackerId::Bubble}}},
         {Chest, {{TrackerId::Bubble}}},
         {Shop, {{TrackerId::Bubble}}}});
  // Learnt after tracking began, so the first announcement merely removes Bubble and stops there.
  // The second one finds Chest and Shop and queues both in catalog order.
  data.completedTutorials.push_back(Bubble);
  Announce(TrackerId::Bubble);
  EXPECT_THAT(Queued(), IsEmpty());
  Announce(TrackerId::Bubble);
  EXPECT_THAT(Queued(), ElementsAre(999008, 999007));
}

}  // namespace
