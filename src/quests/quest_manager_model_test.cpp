/*
 * Plays the manager against test wallets, rewards and analytics, mostly with the built-in quest
 * tables. The fixture owns the save and the settings, and Start builds a new manager over them,
 * which stands for a restart of the game. Tests earn coins, complete quests and then look at the
 * active quest, the day, the order of events and the logged warnings. Those that need special
 * cases replace the catalogue, the overrides or the limit with Set.
 */
#include "quests/quest_manager_model.h"

#include <gmock/gmock.h>

#include "base/log.h"
#include "economy/testing/test_purse.h"
#include "quests/quest_rewards_delivery.h"
#include "quests/quest_settings_provider.h"
#include "ui/priority_trigger_manager.h"

namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::ThrowsMessage;

QuestSettings QuestFor(int id, int semanticId, std::vector<int> coins = {10}) {
  QuestSettings quest = {.semanticId = SemanticId{semanticId}, .id = id};
  // Each amount becomes a cost of its own, so {100, 100} gives two costs in the same currency.
  for (const int amount : coins) quest.objectives.push_back({CurrencyType::Soft, amount});
  return quest;
}

class QuestManagerTest : public testing::Test {
 protected:
  void Start() {  // through the text of a save
    // The old manager goes first, as it works on the data that is replaced next. The data is
    // assigned in place, so references to it stay good.
    quests.reset();
    data = FromJson<QuestProgressData>(ToJson(data));
    quests.emplace(data, completed, provider, days, limit, purse.wallets, purse.analytics);
    quests->Initialize(purse.rewards);
  }
  void Earn(int coins) { purse.Coins().Earn(coins, CurrencyEarnSource::Orders); }
  void Pay(int count) {
    for (int i = 0; i < count; ++i) {
      // Earns the goal of a single cost, so it suits quests that ask for one currency. There must
      // be an active quest for every round.
      Earn(quests->CurrentQuestTracker()->Goal());
      quests->CompleteActiveQuest();
    }
  }
  std::vector<int> Today() {
    std::vector<int> ids;
    for (const QuestPtr& quest : quests->CurrentDayQuests()) ids.push_back(quest->Id());
    return ids;
  }

  std::vector<std::string> errors;
  LogListener log{[this](const LogEntry& entry) {
    // Collects warnings and worse, so a test can demand that none were logged or name the exact
    // ones.
    if (entry.level >= LogLevel::Warning) errors.push_back(entry.text);
  }};
  TestPurse purse;
  FixedSettings<QuestManagerSettings> catalogue{
      BuiltInSettings<QuestManagerSettings>("Remote/quest-settings")};
  FixedSettings<QuestOverrideSettings> overrides{{}};
  FixedSettings<QuestDaySettings> days{
      BuiltInSettings<QuestDaySettings>("Remote/quest-day-settings")};
  FixedSettings<QuestContentControlSettings> limit{{30}};
  QuestManagerSettingsProvider provider{catalogue, overrides};
  QuestProgressData data;
  CompletedQuestTracker completed{data};
  // Declared last and so destroyed first, before the settings, wallets and save that it refers to.
  std::optional<QuestManagerModel> quests;
};

}  // namespace

TEST_F(QuestManagerTest, AllCoinsOfTheTablePayThirtyQuestsAndThenItIsDayNine) {
  Start();
  // Nothing is completed yet, so this is the semantic id of the first quest in the catalogue.
  // After the run it is the largest completed id, 30.
  EXPECT_EQ(quests->HighestQuestId(), 1001);
  // Exactly the sum of all thirty costs, as the empty purse at the end proves.
  Earn(101'050);
  std::vector<int> dayEnds;
  for (int id = 1; id <= 30; ++id) {
    ASSERT_EQ(quests->ActiveQuestId(), id);
    ASSERT_TRUE(quests->AnyRewardAvailable());
    // The thousands of a semantic id are its day in this table: 3002 / 1000 is 3.
    ASSERT_EQ(quests->CurrentQuestDay(), ToInt(quests->ActiveQuest()->GetSemanticId()) / 1000);
    if (quests->IsQuestLastOfDay(id)) dayEnds.push_back(id);
    quests->CompleteActiveQuest();
    // Restarts after quests 7, 14, 21 and 28 show that progress survives the save.
    if (id % 7 == 0) Start();
  }
  EXPECT_THAT(dayEnds, ElementsAre(5, 8, 12, 16, 20, 24, 27, 30));
  EXPECT_EQ(purse.Coins().Current(), 0);
  EXPECT_FALSE(quests->ActiveQuest() || quests->AnyRewardAvailable());
  // Quest 30 ends day 8 and nothing follows it, hence the day after.
  EXPECT_EQ(quests->CurrentQuestDay(), 9);
  EXPECT_EQ(quests->HighestQuestId(), 30);
  EXPECT_EQ(purse.analytics.Count("total_quests_completed_25"), 1);
  EXPECT_EQ(purse.analytics.Count("total_quests_completed_24"), 0);
  EXPECT_THAT(purse.analytics.events,
              testing::Contains(R"(questline_progession {"questline_id":3,"inlineId":2})"));
  EXPECT_THAT([this] { quests->CompleteActiveQuest(); },
              ThrowsMessage<InvalidOperationError>(HasSubstr("there's none")));
  EXPECT_THAT(errors, testing::IsEmpty());
}

TEST_F(QuestManagerTest, ACompletionIsToldInItsOrder) {
  Start();
  // 19 coins are too few for the first quest. With the 31 below they make 50, which covers the
  // first and the second together.
  Earn(19);
  EXPECT_THAT([this] { quests->CompleteActiveQuest(); },
              ThrowsMessage<InvalidOperationError>(HasSubstr("isn't complete. Id: 1")));
  Earn(31);

  std::vector<std::string> told;
  const auto tell = [&told](const char* what) {
    // Takes any arguments, since the events carry different ones.
    return [&told, what](const auto&...) { told.push_back(what); };
  };
  Subscriptions listening;
  listening += quests->OnActiveQuestUpdated.Subscribe(tell("active"));
  listening += purse.Coins().OnSpend.Subscribe(tell("spent"));
  listening += purse.rewards.OnRewardsGranted.Subscribe(tell("granted"));
  listening += completed.OnQuestCompleted.Subscribe(tell("completed"));
  listening += quests->OnQuestProgressCompleted.Subscribe(tell("next can be paid"));
  listening += quests->OnQuestRewarded.Subscribe(tell("rewarded"));
  quests->CompleteActiveQuest();
  // The first "active" tells that the paid quest was dropped, the second that the next was set.
  // The next can be paid before it is active because its trackers start earlier.
  EXPECT_THAT(told, ElementsAre("active", "spent", "granted", "completed", "next can be paid",
                                "active", "rewarded"));
  EXPECT_TRUE(quests->AnyRewardAvailable());  // without a further coin
}

TEST_F(QuestManagerTest, TheListOfTheDayWaitsForTheNewDayAndKeepsToTheLimit) {
  limit.Set({7});
  Start();
  Pay(5);
  EXPECT_THAT(Today(), ElementsAre(1, 2, 3, 4, 5));
  quests->HandleEndOfNewDayAct();
  // Day 2 holds quests 6, 7 and 8, but 8 lies above the limit.
  EXPECT_THAT(Today(), ElementsAre(6, 7));
  Pay(2);
  // All allowed quests are done, yet 7 is not the last of its day, so day 2 goes on.
  EXPECT_EQ(quests->CurrentQuestDay(), 2);

  limit.Set({30});
  EXPECT_THAT(Today(), ElementsAre(6, 7, 8));
  // Raising the limit extends the list at once, while the quest itself is offered only on the next
  // start.
  EXPECT_FALSE(quests->ActiveQuest());
  Start();
  EXPECT_EQ(quests->ActiveQuestId(), 8);
}

TEST_F(QuestManagerTest, TwoCostsInOneCurrencyAreAskedForTogether) {
  catalogue.Set({{QuestFor(1, 1001, {100, 100})}});
  Start();
  // 150 would cover either cost of 100 alone, but not the 200 they make together.
  Earn(150);
  EXPECT_FALSE(quests->IsCurrentQuestRewardAvailable());
  EXPECT_EQ(quests->CurrentQuestTracker()->Goal(), 200);
  Earn(50);
  quests->CompleteActiveQuest();
  EXPECT_EQ(purse.Coins().Current(), 0);
  EXPECT_EQ(quests->CompletedQuestCount(), 1);
}

TEST_F(QuestManagerTest, AChangedCatalogueNeverOffersWhatIsDone) {
  catalogue.Set({{QuestFor(7, 1001), QuestFor(3, 1003), QuestFor(2, 1002), QuestFor(4, 1004)}});
  Start();
  EXPECT_EQ(quests->ActiveQuestId(), 7);
  Pay(1);
  EXPECT_EQ(quests->ActiveQuestId(), 3);  // the first later one of the catalogue, not the nearest

  // Quest 3 is already active and is paid all the same. In the new order 7 follows it but is done,
  // so 4 is next.
  catalogue.Set({{QuestFor(3, 1001), QuestFor(7, 1002), QuestFor(4, 1004)}});
  Pay(1);
  EXPECT_EQ(quests->ActiveQuestId(), 4);

  // Completes the active quest behind the manager's back, so that paying must throw and leave the
  // 10 coins alone.
  completed.CompleteQuest(4);
  Earn(10);
  EXPECT_THROW(quests->CompleteActiveQuest(), InvalidOperationError);
  EXPECT_EQ(purse.Coins().Current(), 10);

  catalogue.Set({{QuestFor(3, 1001), QuestFor(4, 1004), QuestFor(5, 1005)}});
  Start();
  EXPECT_EQ(quests->ActiveQuestId(), 5);
  // Quest 7 left the catalogue, so the start dropped its id. The count still holds the three
  // completions.
  EXPECT_THAT(quests->CompletedQuests(), ElementsAre(3, 4));
  EXPECT_EQ(quests->CompletedQuestCount(), 3);
}

TEST_F(QuestManagerTest, AQuestOutsideAllDaysJoinsTheNearest) {
  // Semantic id 5 lies before all days and falls to the first. 2999 lies in a gap and falls to day
  // 2, which began before it.
  catalogue.Set({{QuestFor(1, 5), QuestFor(2, 2001), QuestFor(3, 2999)}});
  Start();
  EXPECT_EQ(quests->CurrentQuestDay(), 1);
  Pay(2);
  quests->HandleEndOfNewDayAct();
  EXPECT_EQ(quests->CurrentQuestDay(), 2);
  EXPECT_THAT(Today(), ElementsAre(2, 3));
  // One warning for each quest, although their days are asked for repeatedly.
  EXPECT_THAT(errors, ElementsAre("Quest doesn't belong to any defined day. Id: 1",
                                  "Quest doesn't belong to any defined day. Id: 3"));
}

TEST_F(QuestManagerTest, OverridesReplaceInPlaceAndOnlyTheyMayBeEmpty) {
  catalogue.Set({{QuestFor(1, 1001), QuestFor(2, 1002), QuestFor(3, 1003)}});
  // Quest 9 has nothing to replace and is left out with a warning, while 2 keeps its place in the
  // middle.
  overrides.Set({{QuestFor(9, 1009), QuestFor(2, 3107)}});
  EXPECT_THAT(provider->quests,
              ElementsAre(QuestFor(1, 1001), QuestFor(2, 3107), QuestFor(3, 1003)));
  EXPECT_EQ(provider->Find(2)->CategoryId(), 310);
  EXPECT_THAT(errors, ElementsAre("No QuestSettings to override with questId 9."));

  EXPECT_NO_THROW(FromJson<QuestOverrideSettings>(R"({"quests": []})"));
  EXPECT_THROW(FromJson<QuestManagerSettings>(R"({"quests": []})"), FormatError);
  EXPECT_THROW(FromJson<QuestManagerSettings>(R"({"quests": [{"uid": 1}, {"uid": 1}]})"),
               FormatError);
}

TEST_F(QuestManagerTest, RewardsAreShownInTheirTurnCountersFirstAndOnlyOfTheLastQuest) {
  QuestSettings second = QuestFor(2, 1002);
  // The items stand before the energy here, so the expected order shows that delivery puts
  // counters first.
  second.rewards = {GenericRewardSettings::CreateItemRewardSettings(100000, 1),
                    GenericRewardSettings::CreateItemRewardSettings(100001, 1),
                    {.energyReward = EnergyRewardSettings{3}}};
  overrides.Set({{second}});
  Start();
  PriorityTriggerManager queue(purse.runner);
  QuestRewardsDeliveryInteractionModel delivery(*quests, queue, purse.runner);
  delivery.Initialize();
  std::vector<std::pair<int, double>> shown;
  const Subscription steps = delivery.OnFeedbackRewardStep.Subscribe(
      [&](const auto& reward) { shown.emplace_back(reward.GetRewardId(), purse.frames.Time()); });

  // Both quests are paid before the queue gives a turn, so the second takes the place of the
  // first.
  Pay(2);
  purse.routines.Step(RoutinePhase::EndOfFrame);
  // Six steps reach 1.5 seconds, when both items are shown but the closing delay still runs. The
  // seventh, at 1.75, ends it.
  for (int i = 0; i < 6; ++i) purse.Pass(TimeSpan::FromSeconds(0.25));
  EXPECT_THAT(shown, ElementsAre(std::pair(kEnergyItemId, 0.0), std::pair(100000, 0.0),
                                 std::pair(100001, 0.25)));
  EXPECT_TRUE(delivery.IsAnimatingFeedbacks());
  purse.Pass(TimeSpan::FromSeconds(0.25));
  EXPECT_FALSE(delivery.IsAnimatingFeedbacks());
  EXPECT_TRUE(queue.IsIdle());
}
