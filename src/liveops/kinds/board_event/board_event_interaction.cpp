/*
 * Runs an event that is played on a board of its own. OnSetup makes the listeners that pay pending
 * rewards when the board is left or the progression completes; OnStart registers the header and
 * asks for a track under the visuals id, and OnStop takes both away. Earned points are paid first,
 * then a fresh snapshot goes to the track. With a progression that is not counted in points,
 * points_ is null and the steps that need it are skipped.
 */
#include "liveops/kinds/board_event/board_event_interaction.h"

#include "board/board.h"
#include "board/tracks/simple_rewarded_track_model.h"

// What the panel of the board writes.
struct LiveOpsBoardEventInteractionModel::Header : IBoardEventVisualInstanceModel {
  explicit Header(LiveOpsBoardEventInteractionModel& event) : event(event) {}
  std::string BoardName() const override { return event.Title(); }
  std::string BoardDescription() const override { return event.Description(); }
  TimeSpan TimeToEnd() const override { return event.TimeToEnd(); }
  void HandleBoardInfoClicked() override { event.instructions_.Enable(); }

  LiveOpsBoardEventInteractionModel& event;
};

// The cast settles once which sort of ladder this is: a progression of another type gives null,
// and points_ stays null for good. Header only stores the reference it is given, so it can be made
// while this constructor still runs.
LiveOpsBoardEventInteractionModel::LiveOpsBoardEventInteractionModel(
    const LiveOpsBoardEventInteractionSettings& settings, const LiveOpsGeneralSettings& event,
    const LiveOpsScheduleModel& schedule, LiveOpsNewBoardParticipationModel& participation,
    LiveOpsRewardTrackProgressionModel& progression, LiveOpsInstructionsModel& instructions,
    BoardEventVisualsManagerModel& headers, SimpleRewardedTrackManagerModel& tracks,
    IBoardChangeModel& boards, ICoroutineRunner& runner)
    : BaseLiveOpsInteractionModel(schedule, progression, runner),
      settings_(settings),
      event_(event),
      participation_(participation),
      progression_(progression),
      points_(dynamic_cast<LiveOpsSimpleRewardTrackProgressionModel*>(&progression)),
      instructions_(instructions),
      headers_(headers),
      tracks_(tracks),
      boards_(boards),
      header_(std::make_unique<Header>(*this)) {}

// Stands here because unique_ptr needs the whole of Header to delete it, and the class only
// declares it.
LiveOpsBoardEventInteractionModel::~LiveOpsBoardEventInteractionModel() = default;

void LiveOpsBoardEventInteractionModel::OnSetup() {
  setup_ += participation_.OnBoardLeaving.Subscribe([this] {
    wasPlayerThere_ = participation_.IsBoardShown();
    GrantPendingRewards();
  });
  if (!points_) return;
  setup_ += points_->OnProgressionCompleted.Subscribe([this] { HandleCompleted(); });
  // A progression may already be complete when it is set up, so that is asked here as well.
  setup_ += points_->OnProgressionSetup.Subscribe([this] {
    if (points_->IsCompleted()) HandleCompleted();
  });
}

void LiveOpsBoardEventInteractionModel::OnStart() {
  isRunning_ = true;
  subscriptions_ += OnTimerUpdated.Subscribe([this] { header_->OnTimerUpdated.Raise(); });
  progression_.SetupVisualsId(VisualsId());
  headers_.SubscribeEvent(VisualsId(), *header_);
  track_ = tracks_.RequestTrack(VisualsId());
  if (!points_) return;
  subscriptions_ +=
      points_->OnPointsEarned.Subscribe([this](const auto&...) { HandlePointsEarned(); });
  subscriptions_ += points_->OnRewardsCollected.Subscribe([this](const LiveOpsRewards& rewards) {
    if (track_) track_->HandleRewardsCollected(rewards, RewardType::LiveOps);
  });
  // The track gets its first numbers now, without waiting for points to be earned.
  RefreshTrack();
}

void LiveOpsBoardEventInteractionModel::OnStop() {
  // Stopping twice, or without a start, does nothing: exchange clears the flag and returns what it
  // was.
  if (!std::exchange(isRunning_, false)) return;
  subscriptions_.Cancel();
  headers_.UnsubscribeEvent(VisualsId());
  tracks_.RemoveTrack(VisualsId());
  track_ = nullptr;
}

void LiveOpsBoardEventInteractionModel::HandleBadgeClicked() {
  if (isRunning_ && !IsProgressionCompleted()) boards_.TryChangeBoard(VisualsId());
}

void LiveOpsBoardEventInteractionModel::HandlePointsEarned() {
  // Granting runs code outside this class, so self is tested before a member is used again, in
  // case this object is gone by then.
  const Ref<LiveOpsBoardEventInteractionModel> self = this;
  GrantPendingRewards();
  if (self) RefreshTrack();
}

// What is reached is paid before the event is over.
void LiveOpsBoardEventInteractionModel::HandleCompleted() {
  const Ref<LiveOpsBoardEventInteractionModel> self = this;
  GrantPendingRewards();
  // No null test is needed, since OnSetup subscribes this method only when points_ is set.
  if (self) points_->EndTrack();
}

void LiveOpsBoardEventInteractionModel::RefreshTrack() {
  if (!track_) return;
  track_->HandleTrackUpdated({.hasRemainingRewards = points_->HasRemainingRewards(),
                              .currentPoints = points_->CurrentIntervalPoints(),
                              .goalPoints = points_->CurrentIntervalGoalPoints(),
                              .nextLockedRewardIndex = points_->NextLockedRewardIndex(),
                              .finalRewardIndex = points_->FinalRewardIndex(),
                              .rewards = points_->Rewards(),
                              .nextClaimableReward = points_->NextReward(),
                              .rewardTrackTitle = settings_.rewardTrackTitle,
                              .isPopupEnabled = points_->IsPopupEnabled()});
}

void LiveOpsBoardEventNotificationEvaluator::Enable() {
  // Without this, enabling twice would leave two listeners on each event.
  Disable();
  subscriptions_ += board_.OnRewardInventoryChanged.Subscribe([this] { Evaluate(); });
  subscriptions_ += board_.OnSourceChargesUpdated.Subscribe([this] { Evaluate(); });
  // The events tell of changes only, so what already waits is looked up once here.
  Evaluate();
}

void LiveOpsBoardEventNotificationEvaluator::Evaluate() {
  SetNotificationActive(board_.HasItemsInRewardInventory() || board_.HasAlternativeSourceCharges());
}
