/*
 * Runs one month of the Almanac, from its announcement through the earning of points to its end.
 * Coins paid for orders and finished tasks both arrive in AchievePoints, which updates the record
 * and its milestones, keeps count of what is still to be shown and then tells the listeners.
 * Opening the screen pays the ready tasks and hands over the pending points; closing it marks them
 * as seen. The missions model works on the record of the active month, so it is released when
 * another month is bound or this one ends.
 */
#include "events/almanac/almanac_model.h"

#include "analytics/local_analytics.h"
#include "analytics/season_events.h"
#include "base/log.h"
#include "economy/wallets/wallets.h"
#include "events/event_rewards.h"
#include "progress/quest_progress.h"
#include "progress/tutorial_step_state_provider.h"

void AlmanacKind::FillNew(Data& month, const Balance& balance) {
  month.pendingEventRewardsData = PendingEventRewardsData::Of(balance.rewards);
  month.visuals.skinId = balance.generalSettings.eventSkinId;
}

std::string ZidezadePassEventModel::EventTitleTag() const {
  return GetBalance() ? GetBalance()->generalSettings.eventName : "";
}

bool ZidezadePassEventModel::IsTutorialComplete() const {
  return lessons_.IsStepComplete(TutorialStepId::ZidezadePassStart);
}
bool ZidezadePassEventModel::IsTutorialInProgress() const {
  return lessons_.IsStepInProgress(TutorialStepId::ZidezadePassStart);
}

std::string ZidezadePassEventModel::StandardPremiumPassProductId() const {
  return GetBalance() ? GetBalance()->generalSettings.standardPremiumPassProductId : "";
}
std::string ZidezadePassEventModel::VariantPremiumPassProductId() const {
  return GetBalance() ? GetBalance()->generalSettings.variantPremiumPassProductId : "";
}

void ZidezadePassEventModel::Initialize() {
  // Silent earnings raise another event and give no points. Otherwise each coin is one point: an
  // order that pays 7 coins gives 7.
  subscriptions_ += wallets_.GetActiveSoftCurrencyWallet().OnEarn.Subscribe(
      [this](int coins, CurrencyEarnSource source, auto&) {
        const bool isPay =
            source == CurrencyEarnSource::Orders || source == CurrencyEarnSource::Tutorial;
        if (isPay && IsEventInProgress()) AchievePoints(coins, ZidezadePassPointsType::Orders);
      });
  // Subscribed before the base is initialised, so that a status change raised in there is heard;
  // the call at the end covers the case that none is.
  subscriptions_ += OnEventStatusUpdated.Subscribe([this](auto) { UpdateTracking(); });
  TrackEventModel::Initialize();
  UpdateTracking();
}

void ZidezadePassEventModel::Dispose() {
  subscriptions_.Cancel();
  missions_.Release();
  TrackEventModel::Dispose();
}

void ZidezadePassEventModel::BindInstance() {
  // Without the release, BindMissions would find the missions bound and leave them on the record
  // of the previous month.
  missions_.Release();
  BindMissions();
}

// Whoever cannot open the book yet gets no tasks: by then they would not fit what he has.
void ZidezadePassEventModel::BindMissions() {
  if (!IsInstanceActive() || !IsEventUnlocked()) return;
  if (!missions_.IsBound()) missions_.Bind(*EventRecord(), *GetBalance());
  UpdateTracking();
}

void ZidezadePassEventModel::HandleEnded() {
  missions_.Release();
  recentlyEarnedPoints_ = 0;
  TrackEventModel::HandleEnded();
}

void ZidezadePassEventModel::Start() {
  // Chosen before the base starts the event, so whatever runs from there on already finds the
  // multiplier of this month.
  if (IsInstanceActive()) EventRecord()->pointsRequiredMultiplier = ChoosePointsMultiplier();
  TrackEventModel::Start();
  OnProgressUpdated.Raise();
  OnClaimableRewardsUpdated.Raise();
  SeasonEvents::ZidezadePassEventStart(Services().analytics, EventId(),
                                       static_cast<int>(Rewards().size()));
}

void ZidezadePassEventModel::SetAsPending() {
  // The announcement below checks for the Pending status, so it has to follow the base call.
  TrackEventModel::SetAsPending();
  TryCallEventReadyToBeDisplayed();
}

void ZidezadePassEventModel::HandleFeatureUnlock() {
  BindMissions();
  TrackEventModel::HandleFeatureUnlock();
  TryCallEventReadyToBeDisplayed();
}

bool ZidezadePassEventModel::TryCallEventReadyToBeDisplayed() {
  if (!IsEventReady() || CurrentEventStatus() != EventStatus::Pending) return false;
  OnEventReadyToBeDisplayed.Raise();
  return true;
}

// The first that fits, in the order of the settings; it stays for the month.
float ZidezadePassEventModel::ChoosePointsMultiplier() const {
  const int quests = quests_.CompletedQuestCount();
  for (const auto& entry : GetBalance()->pointsRequirementMultipliers) {
    // With thresholds of 10 and 50, for example, 10 quests take the first entry, 11 the second,
    // and 51 find none and get 1. The entries must rise, or a large threshold hides the smaller
    // ones after it.
    if (entry.questUidThreshold >= quests) return entry.multiplier;
  }
  return 1;
}

void ZidezadePassEventModel::AchievePoints(int points, ZidezadePassPointsType type) {
  if (!IsInstanceActive()) return;
  ZidezadePassEventData& month = *EventRecord();
  // With the toggle off, order points are dropped before anything is counted. Forced points go
  // into the total without being listed for display.
  if (type == ZidezadePassPointsType::Orders) {
    if (!GetBalance()->generalSettings.orderPointsToggle) return;
    month.orderPointsPendingToShow += points;
  }
  if (type == ZidezadePassPointsType::Missions) month.missionsPointsPendingToShow += points;
  month.pointsEarned += points;
  recentlyEarnedPoints_ += points;
  RecordMilestone();
  // The last page in the list stands for the whole book. The check for an empty list comes first
  // because back() needs an element.
  if (!month.Rewards().empty() && month.IsReached(month.Rewards().back())) {
    month.hasCompleted = true;
  }
  OnProgressUpdated.Raise();
  OnClaimableRewardsUpdated.Raise();
  OnRecordChanged.Raise();
}

// Of pages that take equally many points, only the first is celebrated.
void ZidezadePassEventModel::RecordMilestone() {
  ZidezadePassEventData& month = *EventRecord();
  int points = 0;
  // Runs on to the end of the list, so a jump over several pages records just the last one
  // reached: from 50 to 250 points, with pages at 100 and 200, gives 200.
  for (const EventRewardSettings& reward : month.Rewards()) {
    if (month.IsReached(reward)) points = month.ProgressOf(reward.id).requiredPoints;
  }
  if (points <= month.lastUnlockedMilestonePoints) return;
  month.lastUnlockedMilestonePoints = points;
  month.milestonePointsPendingToShow = points;
}

int ZidezadePassEventModel::MilestonePointsPendingToShow() const {
  return GetEventData() ? GetEventData()->milestonePointsPendingToShow : 0;
}

bool ZidezadePassEventModel::IsNewlyUnlockedReward(int rewardId) const {
  const EventRewardSettings* reward = TrackData() ? TrackData()->FindReward(rewardId) : nullptr;
  // Compares with the total before the recent points: with 120 in all and 40 of them recent, a
  // page at 100 is new because 80 < 100, and one at 70 is not.
  return reward && TrackData()->IsReached(*reward) &&
         PointsEarned() - recentlyEarnedPoints_ < TrackData()->PointsNeeded(*reward);
}

void ZidezadePassEventModel::HandleClaimed(EventRewardClaimType side,
                                           const EventRewardSettings& reward) {
  const auto& paid =
      side == EventRewardClaimType::CommonReward ? reward.rewards : reward.premiumRewards;
  Services().counters.OnPassRewardClaimed();
  SeasonEvents::ZidezadePassEventProgressionRewards(Services().analytics, EventId(), reward.id,
                                                    CreateRewardDictionary(paid), HasPremium());
}

// Looks for the named month among the records first and falls back to the active one, whichever
// month was asked for. Null means that no month can take the pass. A record qualifies only while
// it still has its reward data, and GrantPremium relies on that when it writes there.
ZidezadePassEventData* ZidezadePassEventModel::MonthWithoutPremium(int month) const {
  const auto lacksIt = [](const TrackEventData& event) {
    return event.pendingEventRewardsData && !event.HasPremium();
  };
  for (EventData* record : Records()) {
    auto& event = static_cast<ZidezadePassEventData&>(*record);
    if (event.eventId == month && lacksIt(event)) return &event;
  }
  return IsInstanceActive() && lacksIt(*Track()) ? EventRecord() : nullptr;
}

static PremiumPassType TypeIn(const ZidezadePassEventBalanceSettings& month,
                              const std::string& productId) {
  const ZidezadePassEventGeneralSettings& sold = month.generalSettings;
  if (productId == sold.standardPremiumPassProductId) return PremiumPassType::Standard;
  if (productId == sold.variantPremiumPassProductId) return PremiumPassType::Variant;
  return PremiumPassType::None;
}

// It may have been bought in another month, and this one does not sell it.
PremiumPassType ZidezadePassEventModel::TypeOf(const std::string& productId) const {
  PremiumPassType type = GetBalance() ? TypeIn(*GetBalance(), productId) : PremiumPassType::None;
  const auto months = AllBalances();
  for (const ZidezadePassEventBalanceSettings& month : months->entries) {
    // The first match stays, and the current month, asked before the loop, takes precedence.
    if (type == PremiumPassType::None) type = TypeIn(month, productId);
  }
  return type;
}

void ZidezadePassEventModel::GrantPremium(int month, const std::string& productId) {
  ZidezadePassEventData* event = MonthWithoutPremium(month);
  if (!event) return;
  const PremiumPassType type = TypeOf(productId);
  if (type == PremiumPassType::None) {
    LogError("No premium pass found for productId {}.", productId);
  }
  event->pendingEventRewardsData->premiumPassType = type;
  event->pendingEventRewardsData->hasPremiumRewards = true;
  // For a past month only the change of the record is announced; the other events and the
  // analytics concern the active one.
  if (event == EventRecord() && IsInstanceActive()) {
    OnClaimableRewardsUpdated.Raise();
    ReportPremium(type);
    OnPremiumReceived.Raise();
  }
  OnRecordChanged.Raise();
}

void ZidezadePassEventModel::ReportPremium(PremiumPassType type) const {
  const EventRewardSettings* next = TrackData()->NextReward();
  const int nextId = next ? next->id : 0;
  // The time to the start is negative once the event runs, so -3 days become 3 days passed.
  const double daysPassed = -TimeSpans().timeToStart.TotalDays();
  const double daysLeft = TimeSpans().timeToEnd.TotalDays();
  if (type == PremiumPassType::Standard) {
    SeasonEvents::ZidezadePassEventStandardGoldenTicket(Services().analytics, EventId(), nextId,
                                                        daysPassed, daysLeft);
  } else if (type == PremiumPassType::Variant) {
    SeasonEvents::ZidezadePassEventVariantGoldenTicket(Services().analytics, EventId(), nextId,
                                                       daysPassed, daysLeft);
  } else {
    LogError("Trying to send Premium Pass analytics, but type is invalid. Event id {}", EventId());
  }
}

void ZidezadePassEventModel::EnergyRecoveryGoldenTicketButtonInteract() {
  OnDisplayRewardTrack.Raise();
  if (!HasPremium()) OnDisplayGoldenTicketIAP.Raise();
}

void ZidezadePassEventModel::OpenScreenInteract() {
  if (!IsInstanceActive()) return;
  // Has to come before the counters are emptied, because the tasks add to them here. With 40
  // points waiting from orders and a task that pays 25, the listeners get 40 and 25, and both
  // counters are back at 0.
  const Missions completed = missions_.CompleteReadyMissions();
  for (const ZidezadePassMissionInstance& mission : completed) {
    AchievePoints(mission.pointsRewarded, ZidezadePassPointsType::Missions);
  }
  if (!completed.empty()) OnRecordChanged.Raise();
  const int orders = std::exchange(EventRecord()->orderPointsPendingToShow, 0);
  const int tasks = std::exchange(EventRecord()->missionsPointsPendingToShow, 0);
  if (orders + tasks > 0) OnDisplayEarnedPoints.Raise(completed, orders, tasks);
}

void ZidezadePassEventModel::CloseEarnedPointsInteract() {
  // Raised before anything is cleared, so listeners can still ask which rewards are new and which
  // milestone is pending.
  OnEarnedPointsClosed.Raise();
  recentlyEarnedPoints_ = 0;
  if (!EventRecord()) return;
  EventRecord()->milestonePointsPendingToShow = 0;
  OnRecordChanged.Raise();
}
