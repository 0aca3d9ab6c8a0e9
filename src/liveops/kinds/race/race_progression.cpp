/*
 * Runs a race between the player and rivals that move by the clock, from setup to the paid reward.
 * OnSetup builds models over the saved records, and Start listens to the player's points and
 * evaluates the rivals once a second. Both paths lead through Evaluate and Finish to Decide, which
 * fixes the places and completes the race. The reward can be claimed only after that. finished_ is
 * shared by all of this: its size gives the next free place.
 */
#include "liveops/kinds/race/race_progression.h"

#include <fmt/ranges.h>

#include <algorithm>

#include "economy/rewards/reward_manager.h"
#include "liveops/avatars.h"
#include "options/game_global_settings.h"
#include "toolkit/clocks.h"
#include "toolkit/random_items.h"

const std::vector<int>& LiveOpsContestProgressionModel::PlayerPlacements() const {
  // The result is a reference, so the empty list has to outlive the call.
  static const std::vector<int> none;
  return none;
}

LiveOpsClashCompetitionProgressionModel::LiveOpsClashCompetitionProgressionModel(
    const LiveOpsClashCompetitionProgressionSettings& settings,
    LiveOpsClashCompetitionProgressionData& data, LiveOpsPointsWalletModel& points,
    IRewardManagerModel& rewards, const LiveOpsScheduleModel& schedule,
    const IDateTimeProvider& clock, IRandomProvider& random, const LiveOpsAvatarDatabase& avatars,
    ICoroutineRunner& runner)
    : LiveOpsContestProgressionModel(data),
      settings_(settings),
      data_(data),
      points_(points),
      rewards_(rewards),
      schedule_(schedule),
      clock_(clock),
      random_(random),
      avatars_(avatars),
      rivalSteps_(runner) {
  // From here on the save decides what the podium pays.
  if (data_.aiCompetitorDatas.empty()) {
    // No rivals in the save means that the race has not been set up yet. Afterwards the saved copy
    // stays, even if the settings change.
    data_.rewards.assign(settings.podiumRewards.begin(), settings.podiumRewards.end());
  }
}

void LiveOpsClashCompetitionProgressionModel::OnSetup() {
  const int goal = settings_.pointsGoal;
  // The player goes in first. Other methods find him with front(), and the stable sort puts him
  // ahead on equal points because of it.
  competitors_.push_back(
      std::make_unique<LiveOpsCompetitorModel>(data_.playerCompetitorData, goal));
  // The rivals must all exist before the loop below, because each model keeps a reference to its
  // record and a growing vector would move the records.
  if (data_.aiCompetitorDatas.empty()) MakeRivals();
  const std::vector<int> faces = Faces();
  for (LiveOpsAICompetitorData& rival : data_.aiCompetitorDatas) {
    // His own may have left the game since he set off.
    if (std::ranges::count(faces, rival.avatarId) == 0) rival.avatarId = faces[0];
    auto model = std::make_unique<LiveOpsAICompetitorModel>(rival, goal);
    rivals_.push_back(model.get());
    competitors_.push_back(std::move(model));
  }
  for (const auto& competitor : competitors_) {
    // The places themselves are in the save. Here just the membership and the number of those who
    // arrived matter, not their order.
    if (competitor->HasReachedGoal()) finished_.push_back(competitor.get());
  }
}

std::vector<int> LiveOpsClashCompetitionProgressionModel::Faces() const {
  std::vector<int> faces;
  for (const auto& avatar : avatars_.entries) faces.push_back(avatar.avatarId);
  // The list is never empty, which faces[0] and the modulo in MakeRivals rely on.
  if (faces.empty()) faces.push_back(avatars_.PlayerAvatarId());
  return faces;
}

// Each with a face of his own, as long as there are enough.
void LiveOpsClashCompetitionProgressionModel::MakeRivals() {
  using Names = GameGlobalSettings::ZidezadeClash;
  std::vector<int> faces = Faces();
  Shuffle(faces, random_);
  std::vector<LiveOpsAICompetitorData>& rivals = data_.aiCompetitorDatas;
  for (const LiveOpsCompetitorSettings& settings : settings_.competitors) {
    LiveOpsAICompetitorData rival;
    rival.progressionRate = settings.progressionRate;
    rival.updateRate = settings.updateRate;
    rival.name = fmt::format("{}{}", Names::PLAYER_STRING,
                             random_.Range(Names::MIN_FAKE_ID, Names::MAX_FAKE_ID));
    // Faces repeat when they run out: five rivals and three faces take the indexes 0, 1, 2, 0, 1.
    rival.avatarId = faces[rivals.size() % faces.size()];
    rivals.push_back(std::move(rival));
  }
  Shuffle(rivals, random_);
}

void LiveOpsClashCompetitionProgressionModel::Start() {
  // A race that is over in the save must not move again.
  if (IsCompleted()) return;
  earnings_ = points_.OnChange.Subscribe([this](int points) { HandlePlayerPoints(points); });
  rivalSteps_.Start(Run(*this));
}

void LiveOpsClashCompetitionProgressionModel::Stop() {
  earnings_.Cancel();
  rivalSteps_.Stop();
}

Routine LiveOpsClashCompetitionProgressionModel::Run(
    LiveOpsClashCompetitionProgressionModel& self) {
  while (true) {
    self.Evaluate();
    co_await Seconds(1);
  }
}

// All rivals together, so that they arrive in the order of their dates, also those of a whole
// night. What would come after the end of the event costs the player no place.
void LiveOpsClashCompetitionProgressionModel::Evaluate() {
  if (IsCompleted()) return;
  // Time stops at the end of the event, however late the game is opened.
  const DateTime now = std::min(clock_.UtcNow(), schedule_.EndDate());
  std::vector<LiveOpsAICompetitorModel*> arrived;
  bool hasAnyMoved = false;
  for (auto* rival : rivals_) {
    if (rival->HasReachedGoal()) continue;
    // Does nothing for a rival who has his dates already, so it can be called each time.
    rival->SetOff(now);
    hasAnyMoved |= rival->CatchUpTo(now);
    if (rival->HasReachedGoal()) arrived.push_back(rival);
  }
  // The dates decide, not the order of the list: one who arrived at 02:00 gets his place before
  // one of 03:00, though both are found in the same call. Equal dates keep the list order.
  std::ranges::stable_sort(arrived, {}, &LiveOpsAICompetitorModel::ArrivalTime);
  for (auto* rival : arrived) Finish(*rival);
  if (IsDecided()) return Decide();
  if (hasAnyMoved) EvaluatePlacements(false);
}

void LiveOpsClashCompetitionProgressionModel::HandlePlayerPoints(int points) {
  Evaluate();  // whoever was faster by a blink
  // The rivals may just have filled the podium, and then these points come too late.
  if (IsCompleted()) return;
  LiveOpsCompetitorModel& player = *competitors_.front();
  // The value replaces the earlier one and is not added to it.
  player.SetPointsEarned(points);
  if (player.HasReachedGoal()) Finish(player);
  if (IsDecided()) return Decide();
  EvaluatePlacements(false);
}

void LiveOpsClashCompetitionProgressionModel::Finish(LiveOpsCompetitorModel& competitor) {
  finished_.push_back(&competitor);
  // The size is taken after the insertion, so the first to arrive gets place 1.
  competitor.SetPlacement(static_cast<int>(finished_.size()));
}

bool LiveOpsClashCompetitionProgressionModel::HasFinished(
    const LiveOpsCompetitorModel& competitor) const {
  return std::ranges::count(finished_, &competitor) > 0;
}

bool LiveOpsClashCompetitionProgressionModel::IsDecided() const {
  const size_t places = data_.rewards.size();
  // The race ends when the player arrives or the podium is full: with three paid places, at the
  // third arrival. Without paid places, only the player's arrival decides it.
  return HasFinished(*competitors_.front()) || (places > 0 && finished_.size() >= places);
}

// Of equal points, the player is ahead.
void LiveOpsClashCompetitionProgressionModel::EvaluatePlacements(bool countNonParticipants) {
  std::vector<LiveOpsCompetitorModel*> running;
  for (const auto& competitor : competitors_) {
    // During the race those with no points are left out and keep the place they have; at the
    // decision they are ranked too.
    const bool counts = countNonParticipants || competitor->HasEarnedPoints();
    if (counts && !HasFinished(*competitor)) running.push_back(competitor.get());
  }
  std::ranges::stable_sort(running, std::greater(), &LiveOpsCompetitorModel::PointsEarned);
  // Places go on after those who arrived. With one finished, 40, 40 and 10 points give places 2, 3
  // and 4.
  int place = static_cast<int>(finished_.size());
  for (auto* competitor : running) competitor->SetPlacement(++place);
}

void LiveOpsClashCompetitionProgressionModel::Decide() {
  Stop();
  EvaluatePlacements(true);
  // The race has to be complete before the events go out, since a listener such as the
  // notification evaluator asks for exactly that.
  Complete();
  OnProgressionUpdated.Raise();
  OnRoundCompleted.Raise();
}

void LiveOpsClashCompetitionProgressionModel::ForceComplete() {
  Evaluate();  // a game that was closed has seen nobody arrive
  // Evaluate may have decided the race already, and a second Decide would raise the events twice.
  if (!IsCompleted()) Decide();
}

bool LiveOpsClashCompetitionProgressionModel::HasRewards(int placement) const {
  // Places count from 1, so kNoPlace, which is -1, is refused along with places beyond the podium.
  return placement >= 1 && placement <= std::ssize(data_.rewards);
}

const std::vector<GenericRewardSettings>& LiveOpsClashCompetitionProgressionModel::GetRewards(
    int placement) const {
  static const std::vector<GenericRewardSettings> none;
  return HasRewards(placement) ? data_.rewards[placement - 1].rewards : none;
}

bool LiveOpsClashCompetitionProgressionModel::HasClaimableRewards() const {
  return IsCompleted() && HasRewards(PlayerPlacement()) && !data_.hasClaimedRewards;
}

void LiveOpsClashCompetitionProgressionModel::TryGrantPlayerReward(bool silent) {
  if (!HasClaimableRewards()) return;
  // Set before the grant, so that a call made while the rewards are handed out finds nothing left
  // to claim.
  data_.hasClaimedRewards = true;
  const LiveOpsRewards rewards = GetRewards(PlayerPlacement());
  rewards_.GrantRewards(rewards, silent, RewardType::LiveOps, RewardSource::LiveOps);
  OnProgressionUpdated.Raise();
  OnRewardsCollected.Raise(rewards);
}

AnalyticsParameters LiveOpsClashCompetitionProgressionModel::GetLiveOpsEndedAnalyticsParams()
    const {
  std::vector<int> points;
  for (const auto* rival : rivals_) points.push_back(rival->PointsEarned());
  std::vector<std::string> podium;
  for (size_t place = 0; place < data_.rewards.size(); ++place) {
    std::vector<std::string> rewards;
    for (const GenericRewardSettings& reward : data_.rewards[place].rewards) {
      rewards.push_back(
          fmt::format("{}#{}", reward.GetRewardId(), reward.GetRewardQuantityOrDefault()));
    }
    // With rewards a and b for place 1 and c for place 2, round_rewards reads like
    // "1:a#5/b#1:2:c#3".
    podium.push_back(fmt::format("{}:{}", place + 1, fmt::join(rewards, "/")));
  }
  AnalyticsParameters parameters;
  parameters.Add("player_placement", fmt::format("{}", PlayerPlacement()));
  parameters.Add("player_points", PlayerPoints());
  parameters.Add("competitor_points", fmt::format("{}", fmt::join(points, ":")));
  parameters.Add("round_rewards", fmt::format("{}", fmt::join(podium, ":")));
  return parameters;
}
