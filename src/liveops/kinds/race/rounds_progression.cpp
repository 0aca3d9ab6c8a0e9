/*
 * Plays a list of races one at a time. Setup takes up the race in the save or makes a new one, and
 * Start passes its events on as those of the contest. When the player has seen how a race ended,
 * AdvanceRound stores its result, empties the wallet and makes the next one; after the last, or
 * after a forced end, the contest completes instead. Index, results and the race's own record live
 * in the saved data, so a restart continues in the same round.
 */
#include "liveops/kinds/race/rounds_progression.h"

#include <fmt/ranges.h>

#include "analytics/live_ops_events.h"
#include "liveops/kind_rows.h"

bool LiveOpsRoundsProgressionModel::CanBeMadeOf(const LiveOpsRoundsProgressionSettings& settings) {
  if (settings.roundType == NameOf(LiveOpsProgressionType::ClashCompetition)) return true;
  LogLiveOpsFault("Invalid sub step type. Type: {}", settings.roundType);
  return false;
}

// With three rounds, 0 and 1 have a next one. The size is signed, so an empty list gives -1 and
// the answer is no.
bool LiveOpsRoundsProgressionModel::HasNextRound() const {
  return !isForcedToEnd_ && data_.currentRound < std::ssize(settings_.roundsSettings) - 1;
}

void LiveOpsRoundsProgressionModel::OnSetup() {
  if (IsCompleted()) return;
  if (!TryMakeRound()) return CompleteContest();
  round_->Setup();
}

// The one in the save, or a new one.
bool LiveOpsRoundsProgressionModel::TryMakeRound() {
  const int index = data_.currentRound;
  // Read before the maker gets the slot, which may be filled afterwards.
  const bool isNew = !data_.currentRoundData;
  const auto& all = settings_.roundsSettings;
  const bool exists = index >= 0 && index < std::ssize(all) && all[index];
  if (exists && all[index]->type == settings_.roundType) {
    round_ =
        maker_.TryMake<LiveOpsClashCompetitionProgressionModel>(all[index], data_.currentRoundData);
  }
  if (!round_) {
    LogLiveOpsFault("Could not create round {} of type {}.", index, settings_.roundType);
    return false;
  }
  // A race from the save keeps its start, so the reported duration includes the time between
  // restarts.
  if (isNew) data_.currentRoundStartTime = schedule_.CurrentTime();
  return true;
}

void LiveOpsRoundsProgressionModel::Start() {
  if (!round_) return;
  // Subscribed before the race starts, because a race that caught up on lost time can be decided
  // within its Start.
  roundEvents_ += round_->OnRoundCompleted.Subscribe([this] { OnRoundCompleted.Raise(); });
  roundEvents_ += round_->OnProgressionEnded.Subscribe([this] { AdvanceRound(); });
  roundEvents_ += round_->OnProgressionUpdated.Subscribe([this] { OnProgressionUpdated.Raise(); });
  roundEvents_ += round_->OnRewardsCollected.Subscribe(
      [this](const LiveOpsRewards& rewards) { OnRewardsCollected.Raise(rewards); });
  round_->Start();
  OnRoundStarted.Raise();
}

void LiveOpsRoundsProgressionModel::Stop() {
  roundEvents_.Cancel();
  if (round_) round_->Stop();
}

void LiveOpsRoundsProgressionModel::AdvanceRound() {
  if (!HasNextRound()) return CompleteContest();
  DisposeRound();
  ++data_.currentRound;
  if (!TryMakeRound()) return CompleteContest();
  // Race() is already the new one here but not yet set up; listeners that draw it wait for
  // OnRoundStarted.
  OnProgressionUpdated.Raise();
  OnAdvanceRound.Raise();
  round_->Setup();
  Start();
}

void LiveOpsRoundsProgressionModel::DisposeRound() {
  if (!round_) return;
  Stop();
  data_.playerPlacements.push_back(round_->PlayerPlacement());
  data_.playerPoints.push_back(round_->PlayerPoints());
  // With round_ null a second call returns at once, so a next round that cannot be made does not
  // store the last result twice. The older race goes here, before its record is replaced below.
  lastRound_ = std::exchange(round_, nullptr);
  lastRecord_ = std::exchange(data_.currentRoundData, {});
  points_.ResetWallet();
  // The index still names the closed round: it is raised after this call.
  LiveOpsEvents::OnLiveOpsRoundEnded(
      analytics_, data_.liveOpsUid, data_.liveOpsTemplateId, data_.currentRound,
      schedule_.GetTimeSince(data_.currentRoundStartTime), schedule_.TimeToEnd(),
      lastRound_->GetLiveOpsEndedAnalyticsParams());
}

void LiveOpsRoundsProgressionModel::CompleteContest() {
  DisposeRound();
  Complete();
  OnContestEnded.Raise();
}

// The race in play is decided now; the contest is over when the player has seen it.
void LiveOpsRoundsProgressionModel::ForceComplete() {
  if (IsCompleted()) return;
  // Set first, so that whatever follows from the forced end finds no next round.
  isForcedToEnd_ = true;
  if (round_) round_->ForceComplete();
}

void LiveOpsRoundsProgressionModel::GrantPendingRewards() {
  if (round_) round_->GrantPendingRewards();
}

AnalyticsParameters LiveOpsRoundsProgressionModel::GetLiveOpsEndedAnalyticsParams() const {
  AnalyticsParameters parameters;
  // Places 1 and 3 become "1:3".
  parameters.Add("player_placements", fmt::format("{}", fmt::join(data_.playerPlacements, ":")));
  parameters.Add("player_points", fmt::format("{}", fmt::join(data_.playerPoints, ":")));
  parameters.Add("last_round", data_.currentRound);
  return parameters;
}
