/*
 * Runs a ladder with goals 100, 200 and 300 against a real wallet and purse. Ladder writes the
 * events of the track to `log` as short words, so the tests can check their order as well as the
 * resulting state. One test follows unlocking, paying and completion, the other carries a save
 * over to changed settings.
 */
#include "liveops/reward_track.h"

#include <gmock/gmock.h>

#include "base/json.h"
#include "economy/testing/test_purse.h"

namespace {

using testing::ElementsAre;

struct Ladder {
  // `more` lands inside the JSON object behind the rewards, so it has to begin with a comma. The
  // steps are listed out of order to show that the track sorts them.
  explicit Ladder(const std::string& more = "")
      : settings(FromJson<LiveOpsSimpleRewardTrackProgressionSettings>(
            R"({"rewards": [
              {"rewardId": 3, "pointsGoal": 300, "rewards": [{"energyReward": {"amount": 3}}]},
              {"rewardId": 1, "pointsGoal": 100, "rewards": [{"energyReward": {"amount": 1}}]},
              {"rewardId": 2, "pointsGoal": 200, "rewards": [{"energyReward": {"amount": 2}}]}])" +
            more + "}")) {}

  // Kept apart from the constructor so that a test can first earn points or put in a save. The
  // subscriptions come before Setup, which may already raise events.
  void Build() {
    track = std::make_unique<LiveOpsSimpleRewardTrackProgressionModel>(settings, data, schedule,
                                                                       points, purse.rewards);
    subscriptions += track->OnRewardsStateChanged.Subscribe([this] { log.push_back("state"); });
    subscriptions += track->OnProgressionCompleted.Subscribe([this] { log.push_back("complete"); });
    subscriptions += track->OnPointsEarned.Subscribe(
        [this](SourcePosition, int count) { log.push_back("earned " + std::to_string(count)); });
    subscriptions += track->OnRewardsCollected.Subscribe([this](const LiveOpsRewards& rewards) {
      log.push_back("paid " + std::to_string(rewards.size()));
    });
    track->Setup();
  }
  // Hands out the log and empties it, so each check sees only what happened since the last one.
  std::vector<std::string> Log() { return std::exchange(log, {}); }

  const LiveOpsSimpleRewardTrackProgressionSettings settings;
  LiveOpsSimpleRewardTrackProgressionData data;
  TestPurse purse;
  LiveOpsScheduleModel schedule{{}, purse.clock};
  LiveOpsWalletData wallet;
  LiveOpsPointsWalletModel points{wallet};
  std::vector<std::string> log;
  // Stands below all that it refers to, so it is destroyed before them.
  std::unique_ptr<LiveOpsSimpleRewardTrackProgressionModel> track;
  Subscriptions subscriptions;
};

}  // namespace

TEST(RewardTrack, UnlocksStepByStepAndPaysAllThatWaitAtOnce) {
  Ladder ladder;
  // 250 points pass the goals 100 and 200, hence two times "state", and stand 50 into the step
  // from 200 to 300.
  ladder.points.Earn(250);
  ladder.Build();
  EXPECT_THAT(ladder.Log(), ElementsAre("state", "state"));
  EXPECT_EQ(ladder.track->NextLockedRewardIndex(), 2);
  EXPECT_EQ(ladder.track->CurrentIntervalPoints(), 50);
  EXPECT_EQ(ladder.track->CurrentIntervalGoalPoints(), 100);
  EXPECT_EQ(ladder.track->UnclaimedRewards().size(), 2u);

  const int energy = ladder.purse.energy.CurrentEnergy();
  ladder.track->GrantPendingRewards();
  // The second call finds nothing waiting and raises nothing. Energy grows by 1 + 2 = 3.
  ladder.track->GrantPendingRewards();
  EXPECT_THAT(ladder.Log(), ElementsAre("paid 2", "state"));
  EXPECT_EQ(ladder.purse.energy.CurrentEnergy(), energy + 3);

  ladder.track->Start();
  // 350 points pass the last goal, so the step unlocks, the track completes, and only then is the
  // gain reported.
  ladder.points.Earn(100, {}, true);
  EXPECT_THAT(ladder.Log(), ElementsAre("state", "complete", "earned 100"));
  EXPECT_EQ(ladder.track->CurrentPoints(), 300);  // never beyond the last step
  ladder.points.Earn(100);
  // The completed track no longer listens.
  EXPECT_THAT(ladder.Log(), ElementsAre());
  EXPECT_EQ(ladder.track->NextReward(), nullptr);
  EXPECT_FALSE(ladder.track->AllRewardsClaimed());
}

TEST(RewardTrack, KeepsTheLadderWithWhichItBegan) {
  Ladder first;
  first.Build();
  first.track->Start();
  first.points.Earn(120);
  first.track->GrantPendingRewards();

  Ladder changed(R"(, "autoCompleteEnabled": false)");
  // Removes the step with goal 200, which is last in the text. The saved ladder still has it.
  const_cast<std::vector<RewardTrackRewardSettings>&>(changed.settings.rewards).pop_back();
  changed.data = FromJson<LiveOpsSimpleRewardTrackProgressionData>(ToJson(first.data));
  changed.wallet = first.wallet;
  changed.Build();
  EXPECT_EQ(changed.track->Rewards().size(), 3u);
  EXPECT_TRUE(changed.track->Rewards().front()->Claimed());
  EXPECT_FALSE(changed.track->HasUnclaimedRewards());

  changed.track->Start();
  // 620 points unlock the steps 200 and 300. Without auto completion the track stays open until it
  // is forced.
  changed.points.Earn(500);
  EXPECT_FALSE(changed.track->IsCompleted());  // it says so
  changed.track->ForceComplete();
  changed.track->ForceComplete();
  // The setup added no "state", as 120 points reach only the step already unlocked in the save.
  // The second ForceComplete did nothing.
  EXPECT_THAT(changed.Log(), ElementsAre("state", "state", "earned 500", "complete"));
}
