/*
 * Runs the weekend from joining the orders to the last reward. Initialize, Start and the feature
 * unlock each try to join, and JoinOrders acts only when an event is in progress and not joined
 * yet. Collected items become points on the track, and its rewards are then claimed in turn, the
 * last claim ending the event. Ending lets go of the orders and clears the event's items from the
 * main board.
 */
#include "events/dash/dash_event_model.h"

#include <set>

#include "analytics/local_analytics.h"
#include "analytics/season_events.h"
#include "catalog/board_item_settings_provider.h"
#include "events/dash/dash_event_smart_model.h"
#include "events/event_rewards.h"
#include "items/removal/item_remover.h"
#include "options/game_global_settings.h"

static constexpr int kMainBoard = 0;

void DashKind::FillNew(Data& weekend, const Balance& balance) {
  const DashEventGeneralSettings& settings = balance.generalSettings;
  // What pays nothing is no step: nobody counts up to it.
  std::vector<EventRewardSettings> steps = balance.rewards;
  // Works on the copy, so the balance keeps its empty steps.
  std::erase_if(steps, [](const EventRewardSettings& step) { return step.rewards.empty(); });
  weekend.pendingEventRewardsData = PendingEventRewardsData::Of(steps);
  weekend.collectibleId = settings.collectibleId;
  // The settings hold terms without their prefix, the record holds them whole: an eventName of
  // "Spring" becomes "Main/Spring".
  weekend.visuals =
      DashEventVisuals{.skinId = settings.eventSkinId,
                       .titleText = "Main/" + settings.eventName,
                       .descriptionText = "Main/" + settings.eventDescription,
                       .completedMessageText = "Main/" + settings.eventCompletedMessage,
                       .endedMessageText = "Main/" + settings.eventEndedMessage};
}

DashEventModel::DashEventModel(const EventServices& services,
                               const EventCatalogs<DashKind>& catalogs,
                               const ISettings<EventOrderCollectibleSettings>& collectibles,
                               const IBoardItemSettingsProvider& items,
                               IItemRemoverManager& remover, OrderEventManagerModel& orders,
                               const LiveOpsSmartModelFactory& smartRewards)
    : EventOf(services, catalogs),
      collectibles_(collectibles),
      items_(items),
      remover_(remover),
      orders_(orders),
      smartRewards_(smartRewards) {}

// Defined here because the unique_ptr needs the complete DashEventSmartModel to delete it, and the
// header only declares that class.
DashEventModel::~DashEventModel() = default;

int DashEventModel::CollectibleId() const {
  return GetBalance() ? GetBalance()->generalSettings.collectibleId : 0;
}

const DashEventVisuals& DashEventModel::VisualsOf(const DashEventData* weekend) {
  using Texts = GameGlobalSettings::DashEvent;
  // Static, so that a reference to it can be returned. It serves for a null weekend as well as for
  // one without visuals.
  static const DashEventVisuals usual = {.titleText = Texts::TITLE_TEXT,
                                         .descriptionText = Texts::DESCRIPTION_TEXT,
                                         .completedMessageText = Texts::COMPLETED_MESSAGE_TEXT,
                                         .endedMessageText = Texts::ENDED_MESSAGE_TEXT};
  return weekend && weekend->visuals ? *weekend->visuals : usual;
}

std::optional<LiveOpsSmartRewardConsumerSettings> DashEventModel::ConsumerSettings(
    const TrackEventData& weekend) const {
  const auto balance = BalanceOf(weekend);
  return balance ? balance->smartConsumerSettings : std::nullopt;
}

void DashEventModel::Initialize() {
  TrackEventModel::Initialize();
  JoinOrders();
  // A running weekend keeps its items on the board; in any other state they are leftovers.
  if (!IsEventInProgress()) RemoveAllCollectibles();
}

void DashEventModel::Dispose() {
  // Orders stop paying collectibles before the base winds down.
  smartModel_ = nullptr;
  TrackEventModel::Dispose();
}

void DashEventModel::Start() {
  // Set ahead of the base's Start, so whatever that reads from the record already finds 1.
  if (IsInstanceActive()) EventRecord()->pointsRequiredMultiplier = 1;
  TrackEventModel::Start();
  JoinOrders();
  OnProgressUpdated.Raise();
  OnClaimableRewardsUpdated.Raise();
  SeasonEvents::DashEventStart(Services().analytics, EventId(), static_cast<int>(Rewards().size()));
}

void DashEventModel::HandleFeatureUnlock() {
  // Joins an event that is already in progress. For one that is not, this does nothing and Start
  // tries again.
  JoinOrders();
  TrackEventModel::HandleFeatureUnlock();
}

void DashEventModel::JoinOrders() {
  if (smartModel_ || !IsEventInProgress()) return;
  smartModel_ = std::make_unique<DashEventSmartModel>(EventId(), *GetBalance(), collectibles_,
                                                      orders_, smartRewards_);
}

void DashEventModel::HandleEnded() {
  // The orders go first, so they cannot pay new items while the old ones are being removed.
  smartModel_ = nullptr;
  remover_.RemoveItemsFromCategory(std::vector{GetItemCategory(EventRecord()->collectibleId)},
                                   kMainBoard);
  TrackEventModel::HandleEnded();
}

// Those of an event that ended while he was away.
void DashEventModel::RemoveAllCollectibles() {
  // Removal goes by category, and a set keeps each one once however many flagged items share it.
  std::set<int> categories;
  for (const auto& [id, item] : items_.GetItemsFromBoardId(kMainBoard)) {
    const auto& collectible = item->collectible;
    if (collectible && collectible->dashEventCollectible.value_or(false)) {
      categories.insert(GetItemCategory(id));
    }
  }
  if (categories.empty()) return;
  remover_.RemoveItemsFromCategory(std::vector(categories.begin(), categories.end()), kMainBoard);
}

void DashEventModel::CollectEventItem(int itemLevel) {
  // Items collected outside the event are worth nothing, and a level without configured points
  // adds 0.
  if (IsEventInProgress()) AddPoints(GetDashPoints(itemLevel));
}

const EventRewardSettings* DashEventModel::CurrentReward() const {
  return IsEventInProgress() ? Track()->GetFirstUnclaimedReward(EventRewardClaimType::CommonReward)
                             : nullptr;
}

bool DashEventModel::CanTakeCurrentReward() const {
  const EventRewardSettings* reward = CurrentReward();
  // The first unclaimed reward may still be out of reach, so having one is not enough.
  return reward && CanClaim(EventRewardClaimType::CommonReward, reward->id);
}

bool DashEventModel::TakeCurrentReward() {
  if (!CanTakeCurrentReward()) return false;
  // Claiming moves CurrentReward on, so id and payment are taken beforehand. With steps 1 and 2
  // unclaimed, it points at 2 once 1 is claimed; after the last step it is null. A refused claim
  // raises no event.
  const int id = CurrentReward()->id;
  const auto payment =
      ResolveRewards(*Track(), EventRewardClaimType::CommonReward, *CurrentReward());
  if (!Claim(EventRewardClaimType::CommonReward, id)) return false;
  if (IsInstanceActive()) OnDisplayRewardTrack.Raise();  // else its end has opened it
  OnDisplayEarnedItem.Raise(payment);
  return true;
}

void DashEventModel::HandleClaimed(EventRewardClaimType, const EventRewardSettings& reward) {
  Services().counters.OnDashRewardClaimed();
  const EventRewardSettings& paid = *Track()->FindReward(reward.id);
  SeasonEvents::DashEventProgressionRewards(Services().analytics, EventId(), reward.id,
                                            CreateRewardDictionary(paid.rewards));
  // While a step is left, the weekend goes on. After the last one, completion is recorded before
  // End, so whatever ending sets off can already see it. This runs within the claim, which is why
  // TakeCurrentReward checks afterwards whether the event is still active.
  if (Track()->GetFirstUnclaimedReward(EventRewardClaimType::CommonReward)) return;
  Track()->hasCompleted = true;
  End();
}
