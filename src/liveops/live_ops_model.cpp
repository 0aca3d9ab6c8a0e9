/*
 * Moves one event through its statuses in answer to its schedule, its player and its participation
 * and progression models. Initialize subscribes to them and has to run before LateInitialize,
 * which evaluates the schedule and resumes or joins the event. Joining starts the models, and the
 * end stops them again. Status and flags are kept in the saved record, so a restart goes on from
 * there.
 */
#include "liveops/live_ops_model.h"

#include <algorithm>

#include "analytics/live_ops_events.h"
#include "liveops/offers/live_ops_iap_model.h"

void LiveOpsModel::Initialize() {
  subscriptions_ += schedule_.OnStatusChanged.Subscribe(
      [this](LiveOpsScheduleStatus status) { HandleScheduleChanged(status); });
  subscriptions_ += kinds_.participation->OnEventEngaged.Subscribe([this] { HandleEngaged(); });
  subscriptions_ +=
      kinds_.progression->OnProgressionCompleted.Subscribe([this] { HandleCompleted(); });
  subscriptions_ += kinds_.progression->OnProgressionEnded.Subscribe([this] { SetAsEnded(); });
  for (const BaseLiveOpsBadgeModel* badge : {MapBadge(), BoardBadge()}) {
    if (badge) subscriptions_ += badge->OnClick.Subscribe([this] { OnBadgeClicked.Raise(); });
  }
  kinds_.participation->Setup();
  kinds_.interaction->Setup();
}

void LiveOpsModel::LateInitialize() {
  kinds_.progression->Setup();
  schedule_.EvaluateStatus();
  // An event restored in progress starts its models here, since Participate turns it away. One
  // that EvaluateStatus has just ended takes neither branch.
  if (Status() == LiveOpsInstanceStatus::InProgress) {
    StartModels();
  } else if (AutoParticipate() && Status() <= LiveOpsInstanceStatus::ReadyToStart) {
    Participate();
  }
  ShowStatusOnBadges();
}

void LiveOpsModel::SetStatus(LiveOpsInstanceStatus status) {
  // A step back is ignored: a Preview from the schedule does not undo an early join. The same
  // status again raises no event but still refreshes the badges.
  if (status < Status()) return;
  if (std::exchange(data_.liveOpsStatus, status) != status) OnStatusChanged.Raise(status);
  ShowStatusOnBadges();
}

void LiveOpsModel::ShowStatusOnBadges() {
  for (BaseLiveOpsBadgeModel* badge : {MapBadge(), BoardBadge()}) {
    if (badge) badge->SetStatus(Status());
  }
}

void LiveOpsModel::HandleScheduleChanged(LiveOpsScheduleStatus status) {
  switch (status) {
    case LiveOpsScheduleStatus::Preview:
      return SetStatus(LiveOpsInstanceStatus::Preview);
    case LiveOpsScheduleStatus::Running:
      return GetReadyToStart();
    case LiveOpsScheduleStatus::Ended:
      return HandleEndDateReached();
    case LiveOpsScheduleStatus::Pending:
      return;
  }
}

void LiveOpsModel::GetReadyToStart() {
  // An event that joined during its preview stops here, so its startTime stays unset and
  // TimeAfterStart falls back on the start date.
  if (Status() > LiveOpsInstanceStatus::Preview) return;
  LiveOpsEvents::OnLiveOpsStarted(analytics_, Uid(), TemplateId());
  data_.startTime = schedule_.CurrentTime();
  // An event that joins by itself skips ReadyToStart and is left for LateInitialize to join.
  if (!AutoParticipate()) SetStatus(LiveOpsInstanceStatus::ReadyToStart);
}

void LiveOpsModel::Participate() {
  if (Status() >= LiveOpsInstanceStatus::InProgress ||
      (Status() < LiveOpsInstanceStatus::ReadyToStart && !AutoParticipate()))
    return;
  // Set before StartModels, which refuses to start without it.
  data_.hasParticipated = true;
  StartModels();
  // If a model has ended the event while starting, this is a step back and changes nothing. Hence
  // the second look at the status before the instructions are enabled.
  SetStatus(LiveOpsInstanceStatus::InProgress);
  if (Status() == LiveOpsInstanceStatus::InProgress) instructions_.Enable();
}

// Any step may already end the event.
void LiveOpsModel::StartModels() {
  if (kinds_.progression->IsCompleted()) return;
  if (!data_.hasParticipated) {
    return LogLiveOpsFault("Trying to Start LiveOps but the player has not yet participated.");
  }
  kinds_.participation->Start();
  if (Status() != LiveOpsInstanceStatus::Ended) kinds_.interaction->Start();
  if (Status() != LiveOpsInstanceStatus::Ended) kinds_.progression->Start();
  if (Status() != LiveOpsInstanceStatus::Ended) offers_.Start();
}

void LiveOpsModel::StopModels() {
  kinds_.participation->Stop();
  kinds_.progression->Stop();
  kinds_.interaction->Stop();
  offers_.Stop();
}

void LiveOpsModel::HandleEndDateReached() {
  // Without a player in it there is nothing to complete. Otherwise points stop first, and the end
  // comes through OnProgressionEnded once the progression has been forced to complete.
  if (Status() != LiveOpsInstanceStatus::InProgress) return SetAsEnded();
  kinds_.participation->CleanUp();
  kinds_.progression->ForceComplete();
}

void LiveOpsModel::SetAsEnded() {
  StopModels();
  // The check needs the old status, so it stands before SetStatus. Offers are withdrawn only on
  // the way into Ended, and only if joining could have brought them.
  if (data_.hasParticipated && Status() != LiveOpsInstanceStatus::Ended) offers_.Withdraw();
  SetStatus(LiveOpsInstanceStatus::Ended);
  LiveOpsEvents::OnLiveOpsEnded(analytics_, Uid(), TemplateId(), data_.hasParticipated,
                                EndedParameters());
}

// Of one name, the progression's value counts.
AnalyticsParameters LiveOpsModel::EndedParameters() const {
  if (!data_.hasParticipated) return {};
  AnalyticsParameters parameters = kinds_.progression->GetLiveOpsEndedAnalyticsParams();
  for (const auto& [name, value] : kinds_.participation->GetLiveOpsEndedAnalyticsParams()) {
    parameters.Add(name, value);
  }
  return parameters;
}

// Who has joined in the preview counts from the start date.
TimeSpan LiveOpsModel::TimeAfterStart() const {
  const bool isKnown = data_.startTime != DateTime();
  return schedule_.GetTimeSince(isKnown ? data_.startTime : schedule_.StartDate());
}

// Completion is not yet the end: the status stays as it is until OnProgressionEnded arrives.
void LiveOpsModel::HandleCompleted() {
  data_.hasCompleted = true;
  kinds_.participation->CleanUp();
  LiveOpsEvents::OnLiveOpsCompleted(analytics_, Uid(), TemplateId(), TimeAfterStart(),
                                    schedule_.TimeToEnd());
}

void LiveOpsModel::HandleEngaged() {
  // The flag is in the saved record, so the first engagement is reported once, not once per start.
  if (std::exchange(data_.hasEngaged, true)) return;
  LiveOpsEvents::OnLiveOpsEngaged(analytics_, Uid(), TemplateId(), TimeAfterStart(),
                                  AutoParticipate(),
                                  kinds_.participation->GetLiveOpsEngagedAnalyticsParams());
}

void LiveOpsModel::Terminate() { OnLiveOpsTerminated.Raise(*this); }

// Pending rewards are granted before the models stop. The status is left alone and no ended event
// is reported, as this path does not go through SetAsEnded. Terminate comes last because its
// listeners take the event out of the game.
void LiveOpsModel::CloseDown() {
  if (data_.hasParticipated) {
    kinds_.participation->CleanUp();
    kinds_.progression->GrantPendingRewards();
    offers_.Withdraw();
  }
  StopModels();
  Terminate();
}
