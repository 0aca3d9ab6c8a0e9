/*
 * Runs the choices model against a purse, an empty save and the built-in catalogue, and checks
 * what a player could notice: the payment, the status and the wording. Each test gets a fresh
 * fixture whose model is already initialized, so later catalogue changes reach a running model.
 */
#include "quests/choices/choices_manager_model.h"

#include <gmock/gmock.h>

#include "economy/testing/test_purse.h"
#include "quests/completed_quest_tracker.h"

namespace {

// Member order matters: choices takes references to everything above it and is therefore built
// last and destroyed first.
struct StoryChoices : testing::Test {
  StoryChoices() { choices.Initialize(); }

  TestPurse purse;
  ChoicesManagerData data;
  QuestProgressData progress;
  CompletedQuestTracker quests{progress};
  FixedSettings<ChoicesCatalogSettings> catalog{
      BuiltInSettings<ChoicesCatalogSettings>("Remote/choices-catalog-settings")};
  ChoicesManagerModel choices{data, catalog, quests, purse.rewards, purse.analytics};
};

TEST_F(StoryChoices, PayOnceHoweverOftenTheyAreAnswered) {
  const int gems = purse.Gems().Current();
  choices.OnOpenChoiceInteract(21);
  // Index 2 is refused without closing the question, since index 1 is accepted right after. From
  // then on other answers are refused too, also when the choice is opened again.
  EXPECT_FALSE(choices.ActiveChoice()->Interact(2));
  EXPECT_TRUE(choices.ActiveChoice()->Interact(1));
  EXPECT_FALSE(choices.ActiveChoice()->Interact(0));
  choices.OnOpenChoiceInteract(21);
  EXPECT_FALSE(choices.ActiveChoice()->Interact(1));

  EXPECT_EQ(purse.Gems().Current(), gems + 2);
  EXPECT_EQ(choices.GetActiveChoiceStatus(), ChoiceStatus::Complete);
  EXPECT_EQ(purse.analytics.Count("choice_taken"), 1);
  EXPECT_THAT(purse.analytics.events.back(),
              testing::EndsWith(R"("choice_id":2,"decision_taken":1})"));
}

TEST_F(StoryChoices, AreNotAskedAfterTheirQuest) {
  EXPECT_EQ(choices.GetChoiceStatus(12), ChoiceStatus::Disabled);
  EXPECT_EQ(choices.GetChoiceStatus(13), ChoiceStatus::Pending);
  quests.CompleteQuest(13);
  EXPECT_EQ(choices.GetChoiceStatus(13), ChoiceStatus::Complete);
  EXPECT_FALSE(choices.GetChoice(13)->Interact(0));
}

TEST_F(StoryChoices, AreAskedAsTheCatalogSaysByThen) {
  ChoicesCatalogSettings later = *catalog.Value();
  for (ChoiceSettings& choice : later.choices) choice.choiceSummaryTerm = "other words";
  catalog.Set(later);
  choices.OnOpenChoiceInteract(13);
  EXPECT_EQ(choices.ActiveChoice()->Settings().choiceSummaryTerm, "other words");

  // The empty catalogue no longer holds a choice for quest 13, yet the choice still opens and
  // takes an answer.
  catalog.Set({});
  choices.OnOpenChoiceInteract(13);
  EXPECT_TRUE(choices.ActiveChoice()->Interact(0));
}

TEST_F(StoryChoices, OneThatCannotBeAnsweredDoesNotHoldItsQuest) {
  // The record names its quest but has no decisions, so its status is Disabled rather than
  // Pending.
  const FixedSettings<ChoicesCatalogSettings> broken({{{.id = 1, .questId = 13}}});
  ChoicesManagerModel others(data, broken, quests, purse.rewards, purse.analytics);
  others.Initialize();
  EXPECT_EQ(others.GetChoiceStatus(13), ChoiceStatus::Disabled);
}

}  // namespace
