#pragma once

#include "liveops/kinds/race/race_progression.h"

class IAnalyticsManager;

// Several races in a row, each with a goal, prizes and rivals of its own.
class LiveOpsRoundsProgressionModel : public LiveOpsContestProgressionModel {
 public:
  LiveOpsRoundsProgressionModel(const LiveOpsRoundsProgressionSettings& settings,
                                LiveOpsRoundsProgressionData& data,
                                const LiveOpsScheduleModel& schedule,
                                LiveOpsPointsWalletModel& points,
                                const LiveOpsProgressionMaker& maker, IAnalyticsManager& analytics)
      : LiveOpsContestProgressionModel(data),
        settings_(settings),
        data_(data),
        schedule_(schedule),
        points_(points),
        maker_(maker),
        analytics_(analytics) {}

  static bool CanBeMadeOf(const LiveOpsRoundsProgressionSettings& settings);  // only of races

  LiveOpsClashCompetitionProgressionModel* Race() override { return round_.get(); }
  int CurrentRound() const override { return data_.currentRound; }
  const std::vector<int>& PlayerPlacements() const override { return data_.playerPlacements; }
  bool IsContestComplete() const override { return IsCompleted(); }
  void EndContest() override { OnProgressionEnded.Raise(); }
  bool HasNextRound() const;

  void Start() override;
  void Stop() override;
  void GrantPendingRewards() override;
  void ForceComplete() override;
  AnalyticsParameters GetLiveOpsEndedAnalyticsParams() const override;

 protected:
  void OnSetup() override;

 private:
  bool TryMakeRound();
  void AdvanceRound();
  void DisposeRound();
  void CompleteContest();

  const LiveOpsRoundsProgressionSettings& settings_;
  LiveOpsRoundsProgressionData& data_;
  const LiveOpsScheduleModel& schedule_;
  LiveOpsPointsWalletModel& points_;
  const LiveOpsProgressionMaker& maker_;
  IAnalyticsManager& analytics_;
  bool isForcedToEnd_ = false;

  // A round is closed by a call of its own, and the screen still shows it: it lives until the next
  // one is closed.
  LiveOpsProgressionSlot lastRecord_;
  std::shared_ptr<LiveOpsClashCompetitionProgressionModel> lastRound_;
  std::shared_ptr<LiveOpsClashCompetitionProgressionModel> round_;  // null: none is in play
  Subscriptions roundEvents_;
};
