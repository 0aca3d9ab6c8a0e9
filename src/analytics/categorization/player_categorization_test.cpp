/*
 * Plays the tag rules through the real model and manager, on clocks that move when a test says so.
 * TaggedPlayer keeps one save, one tag table and the clocks, and builds a new model on that same
 * save when the player returns. Its tests compare the active tags after purchases, seconds played
 * and absences. Two further tests do without it: one drives PlayerTagManager alone with random
 * tables, the other asks PlayerCategorizationEvaluator about user properties.
 */
#include <gmock/gmock.h>

#include <map>
#include <random>

#include "analytics/categorization/player_categorization_evaluator.h"
#include "analytics/categorization/player_categorization_model.h"
#include "base/testing/logged_errors.h"
#include "config/testing/fixed_settings.h"
#include "online/firebase_analytics.h"
#include "toolkit/resources_database.h"
#include "toolkit/testing/manual_clock.h"

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::UnorderedElementsAre;

using enum PlayerCategory;

namespace {

// The numbers expected below, such as seven days for BuyerWeek or two purchases for SpenderWeek,
// come from this table and have to change along with it.
UserCategorizationSettings ShippedTags() {
  return LoadRecord<UserCategorizationSettings>(Resources({"assets"}),
                                                "Settings/Remote/user-categorization-settings.json")
      .value();
}

// One save, played again and again.
class TaggedPlayer {
 public:
  explicit TaggedPlayer(UserCategorizationSettings tags = ShippedTags())
      : settings_(std::move(tags)) {
    Start();
  }

  void Play(int seconds) {
    // Both clocks move before the routines are stepped, so the model sees the new second. Play(60)
    // gives 60 such steps, not one step of a minute.
    for (int i = 0; i < seconds; ++i) {
      frames_.Advance(1);
      clock.Advance(TimeSpan::FromSeconds(1));
      routines_.Step(RoutinePhase::Frame);
    }
  }
  void StayAwayFor(TimeSpan absence) {
    // The model goes before the clock moves, so the next one has to work out the absence from the
    // save. A negative absence sets the clock back.
    run_.reset();
    clock.Advance(absence);
    Start();
  }
  void Buy() { run_->model.TriggerPurchaseComplete(); }

  std::vector<PlayerCategory> ActiveTags() const {
    std::vector<PlayerCategory> active;
    for (const PlayerTagData& tag : run_->model.CurrentTags()) {
      // A held tag with a counter of 1 and a target of 2 is still being earned, so it is left out.
      if (tag.Active()) active.push_back(static_cast<PlayerCategory>(tag.tagUid));
    }
    return active;
  }
  bool Is(PlayerCategory category) const {
    return run_->model.HasActiveTag(static_cast<int>(category));
  }

  ManualDateTimeProvider clock;
  PlayerCategorizationBehaviourData data;

 private:
  struct Run {
    explicit Run(TaggedPlayer& player)
        : runner(player.routines_, "game"),
          model(player.data, player.settings_, player.clock, runner) {}
    // Stands before model, which is given a reference to it: members are built in this order and
    // destroyed in reverse.
    CoroutineRunner runner;
    PlayerCategorizationModel model;
  };

  void Start() {
    run_ = std::make_unique<Run>(*this);
    run_->model.Initialize();
  }

  FixedSettings<UserCategorizationSettings> settings_;
  FrameClock frames_;
  RoutineScheduler routines_{frames_};
  // Declared last and so destroyed first, while the scheduler, settings and save it refers to
  // still exist.
  std::unique_ptr<Run> run_;
};

}  // namespace

TEST(PlayerTags, ABuyerFallsAsleepAfterAWeekAndWakesUpWithTheNextPurchase) {
  TaggedPlayer player;
  EXPECT_THAT(player.ActiveTags(), ElementsAre(NoBuyer));
  player.StayAwayFor(TimeSpan::FromDays(400));
  EXPECT_THAT(player.ActiveTags(), ElementsAre(NoBuyer));

  player.Buy();
  EXPECT_THAT(player.ActiveTags(), UnorderedElementsAre(BuyerWeek, BuyerMonth));
  player.StayAwayFor(TimeSpan::FromDays(7));
  EXPECT_TRUE(player.Is(BuyerWeek));
  // Seven days to the second still belong to BuyerWeek. One second more ends it, and that end
  // turns DormantBuyerWeek on.
  player.Play(1);
  EXPECT_THAT(player.ActiveTags(), UnorderedElementsAre(DormantBuyerWeek, BuyerMonth));

  player.Buy();
  EXPECT_THAT(player.ActiveTags(), UnorderedElementsAre(BuyerWeek, BuyerMonth));
  EXPECT_EQ(player.data.iapsBought, 2);
  EXPECT_EQ(player.data.dateOfLastIAP, player.clock.UtcNow());

  // Without another one both sleep, for 30 and 90 days, and then he is nobody in particular.
  player.StayAwayFor(TimeSpan::FromDays(31));
  player.Play(2);
  EXPECT_THAT(player.ActiveTags(), UnorderedElementsAre(DormantBuyerWeek, DormantBuyerMonth));
  player.StayAwayFor(TimeSpan::FromDays(31));
  player.Play(2);
  EXPECT_THAT(player.ActiveTags(), ElementsAre(DormantBuyerMonth));
  // 31 and 60 days make 91, one more than the 90 for which DormantBuyerMonth lasts.
  player.StayAwayFor(TimeSpan::FromDays(60));
  player.Play(2);
  EXPECT_THAT(player.ActiveTags(), IsEmpty());
}

TEST(PlayerTags, EachPurchaseCountsOnce) {
  TaggedPlayer player;
  std::map<PlayerCategory, int> purchasesUntil;
  for (int purchase = 1; purchase <= 8; ++purchase) {
    player.Buy();
    // A minute apart, all eight purchases fall well within a week, and the seconds in between must
    // not count a purchase again.
    player.Play(60);
    // The map keeps the first purchase after which a tag was active, as try_emplace leaves an
    // existing entry alone.
    for (const PlayerCategory tag : player.ActiveTags()) purchasesUntil.try_emplace(tag, purchase);
  }
  EXPECT_THAT(purchasesUntil, ElementsAre(std::pair(BuyerWeek, 1), std::pair(BuyerMonth, 1),
                                          std::pair(SpenderWeek, 2), std::pair(SpenderMonth, 3),
                                          std::pair(WhaleWeek, 4), std::pair(WhaleMonth, 8)));

  TaggedPlayer rare;
  for (int purchase = 0; purchase < 4; ++purchase) {
    rare.Buy();
    // Eight days are longer than the week in which SpenderWeek needs its two purchases, so even
    // four of them never add up.
    rare.StayAwayFor(TimeSpan::FromDays(8));
    EXPECT_FALSE(rare.Is(SpenderWeek));
  }
}

TEST(PlayerTags, TheirTimeStandsInTheBackgroundAndNeverRunsBackwards) {
  TaggedPlayer player;
  player.Buy();
  player.Play(100);
  player.clock.Advance(TimeSpan::FromDays(8));  // minimised
  // The clock alone moved, without a step of the routines. Those eight days would have ended
  // BuyerWeek, but just the 100 and 10 seconds played count.
  player.Play(10);
  EXPECT_TRUE(player.Is(BuyerWeek));

  const auto timeOf = [&](PlayerCategory category) {
    for (const PlayerTagData& tag : player.data.currentTags) {
      if (tag.tagUid == static_cast<int>(category)) return tag.timeOnCurrentCategory;
    }
    return -1;
  };
  EXPECT_EQ(timeOf(BuyerWeek), 110);
  player.StayAwayFor(TimeSpan::FromDays(-3));  // the clock was put right
  EXPECT_EQ(timeOf(BuyerWeek), 111);
  // These are 6,307,200,000 seconds, more than the 2,147,483,647 that a 32-bit int holds. The time
  // must still come out long enough to end the tag.
  player.StayAwayFor(TimeSpan::FromDays(200 * 365));  // longer than there are seconds to count
  player.Play(2);
  EXPECT_FALSE(player.Is(BuyerWeek));
}

TEST(PlayerTags, WhateverTheTableEachEventEnds) {
  // The fixed seed gives the same tables in each run, so the table named in a failure can be found
  // again.
  std::mt19937 random(7);
  const auto below = [&](int limit) { return static_cast<int>(random() % limit); };
  const auto trigger = [&]() -> std::optional<TagTriggerSettings> {
    if (below(4) == 0) return {};
    // Targets are drawn from the same nine uids as the tags, so tags may point at themselves or at
    // each other in circles.
    return TagTriggerSettings{.counterType = static_cast<PlayerCategorizationTriggerType>(below(3)),
                              .counterExpirationTime = below(5),
                              .counterAmount = below(3),
                              .targetTurnOffTag = below(9),
                              .targetExpiredTag = below(9)};
  };
  const ManualDateTimeProvider clock;
  for (int table = 0; table < 100'000; ++table) {
    UserCategorizationSettings tags;
    for (int uid = 0; uid < 9; ++uid) {
      tags.userCategorization.push_back({.tagUid = uid,
                                         .turnOnSettings = TurnOnSettings{trigger()},
                                         .turnOffSettings = TurnOffSettings{trigger(), below(4)}});
      if (below(2)) tags.defaultTags.push_back(uid);
    }
    PlayerCategorizationBehaviourData data;
    const FixedSettings settings(tags);
    PlayerTagManager manager(data, settings, clock);
    manager.Initialize();
    for (int event = 0; event < 4; ++event) {
      std::map<int, int> counted;
      for (const PlayerTagData& tag : data.currentTags) counted[tag.tagUid] = tag.counter;
      // With no tag held there is none to expire, and below(0) would divide by zero.
      if (below(2) || data.currentTags.empty()) {
        manager.CountPurchase();
      } else {
        manager.Expire(data.currentTags[below(std::ssize(data.currentTags))].tagUid);
      }
      for (const PlayerTagData& tag : data.currentTags) {
        // For a tag that came with this event counted yields 0, so its counter may be 1 at most.
        ASSERT_LE(tag.counter, counted[tag.tagUid] + 1) << "table " << table;
      }
    }
  }
}

TEST(PlayerGroups, AreDescribedByWhatTheBackendKnows) {
  struct NoService : IAnalyticsService {
    void SetAnalyticsCollectionEnabled(bool) override {}
    void SetUserProperty(const std::string&, const std::optional<std::string>&) override {}
  } service;
  FirebaseUserPropertyManager properties(service);
  auto& purchases = properties.GetOrCreate<int32_t>("total_purchases");
  properties.GetOrCreate<std::string>("most_active_days", "53");
  const ComparisonEvaluator comparisons;
  const PlayerCategorizationEvaluator evaluator(properties, comparisons);

  const auto rule = [](const char* tag) {
    return PlayerCategorizationRuleSettings{
        tag, ComparisonGroupSettings{{{0, ComparisonType::GreaterThan}}, {}}};
  };
  EXPECT_FALSE(evaluator.BelongsToCategory({}));
  EXPECT_FALSE(evaluator.BelongsToCategory({{rule("total_purchases")}}));
  purchases.SetValue(1);
  EXPECT_TRUE(evaluator.BelongsToCategory({{rule("total_purchases")}}));

  const LoggedErrors errors;
  EXPECT_FALSE(evaluator.BelongsToCategory({{rule("total_purchases"), rule("unknown")}}));
  // The value is the text "53", which is not compared as a number: the rule fails and an error is
  // logged.
  EXPECT_FALSE(evaluator.BelongsToCategory({{rule("most_active_days")}}));
  EXPECT_THAT(errors.texts, ElementsAre(HasSubstr("Invalid User property tag. Tag: unknown."),
                                        HasSubstr("Unsupported ValueObject type '")));
}
