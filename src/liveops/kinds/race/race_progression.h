#pragma once

#include <memory>

#include "liveops/kinds/race/competitor.h"
#include "liveops/live_op.h"

class IRandomProvider;
class IRewardManagerModel;
class LiveOpsClashCompetitionProgressionModel;
struct LiveOpsAvatarDatabase;

// What a race's event plays: one race, or a contest of several rounds.
class LiveOpsContestProgressionModel : public BaseLiveOpsProgressionModel {
 public:
  using BaseLiveOpsProgressionModel::BaseLiveOpsProgressionModel;

  virtual LiveOpsClashCompetitionProgressionModel* Race() = 0;  // in play; null: there is none
  virtual int CurrentRound() const { return -1; }               // from 0; -1: there are no rounds
  virtual const std::vector<int>& PlayerPlacements() const;     // in the rounds that are over
  virtual bool IsContestComplete() const { return false; }      // all rounds are over
  virtual void EndContest() {}                                  // the player has seen it

  Event<> OnRoundCompleted;  // the race is decided
  Event<> OnAdvanceRound;    // another race is there
  Event<> OnRoundStarted;
  Event<> OnContestEnded;
};

// The player against rivals, to one goal. Who arrives first stands on the podium; it is decided
// when the player arrives, when the podium is full, or when the time is up.
class LiveOpsClashCompetitionProgressionModel : public LiveOpsContestProgressionModel {
 public:
  LiveOpsClashCompetitionProgressionModel(
      const LiveOpsClashCompetitionProgressionSettings& settings,
      LiveOpsClashCompetitionProgressionData& data, LiveOpsPointsWalletModel& points,
      IRewardManagerModel& rewards, const LiveOpsScheduleModel& schedule,
      const IDateTimeProvider& clock, IRandomProvider& random, const LiveOpsAvatarDatabase& avatars,
      ICoroutineRunner& runner);

  LiveOpsClashCompetitionProgressionModel* Race() override { return this; }
  int PointsGoal() const { return settings_.pointsGoal; }
  // The player comes first.
  const std::vector<std::unique_ptr<LiveOpsCompetitorModel>>& CompetitorModels() const {
    return competitors_;
  }
  int PlayerPlacement() const { return data_.playerCompetitorData.placement; }
  int PlayerPoints() const { return data_.playerCompetitorData.pointsEarned; }

  bool HasRewards(int placement) const;  // it is on the podium
  const std::vector<GenericRewardSettings>& GetRewards(int placement) const;
  bool HasClaimableRewards() const;
  void GrantReward() { TryGrantPlayerReward(false); }  // once
  void GrantPendingRewards() override { TryGrantPlayerReward(true); }

  void Start() override;
  void Stop() override;
  void ForceComplete() override;
  void EndRound() { OnProgressionEnded.Raise(); }  // the player has seen how it ended
  AnalyticsParameters GetLiveOpsEndedAnalyticsParams() const override;

 protected:
  void OnSetup() override;

 private:
  std::vector<int> Faces() const;
  void MakeRivals();
  static Routine Run(LiveOpsClashCompetitionProgressionModel& self);
  void Evaluate();
  void HandlePlayerPoints(int points);
  void Finish(LiveOpsCompetitorModel& competitor);
  bool HasFinished(const LiveOpsCompetitorModel& competitor) const;
  bool IsDecided() const;
  void EvaluatePlacements(bool countNonParticipants);
  void Decide();
  void TryGrantPlayerReward(bool silent);

  const LiveOpsClashCompetitionProgressionSettings& settings_;
  LiveOpsClashCompetitionProgressionData& data_;
  LiveOpsPointsWalletModel& points_;
  IRewardManagerModel& rewards_;
  const LiveOpsScheduleModel& schedule_;
  const IDateTimeProvider& clock_;
  IRandomProvider& random_;
  const LiveOpsAvatarDatabase& avatars_;

  std::vector<std::unique_ptr<LiveOpsCompetitorModel>> competitors_;
  std::vector<LiveOpsAICompetitorModel*> rivals_;
  std::vector<const LiveOpsCompetitorModel*> finished_;  // who has reached the goal, in that order
  UniqueCoroutine rivalSteps_;
  Subscription earnings_;
};
