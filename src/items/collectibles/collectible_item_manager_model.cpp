/*
 * Uses up collectible items: gives the reward, skips time, counts for an event or starts infinite
 * energy, and then takes the item off the board. Collect does this in one call, except for a time
 * skip: there it opens a question, and the confirmed answer returns through SkipTime. All removals
 * pass through TakeOffBoard, which clears the cell before it tells anyone. Listeners may change or
 * end the board, so settings are copied and entries are tested again after such calls.
 */
#include "items/collectibles/collectible_item_manager_model.h"

#include <memory>

#include "analytics/item_events.h"
#include "base/log.h"
#include "board/changes/board_actions.h"
#include "board/flights/board_item_move_instances_manager.h"
#include "board/input/confirmations.h"
#include "economy/collect_announcer.h"
#include "economy/rewards/reward_manager.h"
#include "items/collectibles/event_collectibles.h"
#include "items/collectibles/infinite_energy.h"
#include "items/collectibles/time_booster_model.h"
#include "sound/sound_effects_model.h"
#include "ui/toast_notification_type.h"

// Outlives the item, which whoever hears of its reward may end.
static ItemRecord CollectibleOn(const BoardEntryModel& entry) {
  const BoardItemModel* item = entry.Item();
  // An empty cell, an ordinary item and one that is still locked all give null, which the callers
  // take as nothing to collect.
  if (!item || !item->IsCollectible() || !item->IsFree()) return nullptr;
  return std::make_shared<const BoardItemSettings>(item->Settings());
}

CollectibleItemManagerModel::CollectibleItemManagerModel(
    BoardActions& actions, BoardItemMoveInstancesManager& flights, IRewardManagerModel& rewards,
    CollectAnnouncer& announcer, HourglassConfirmationModel& hourglass,
    ITimeBoosterModel& timeBooster, IInfiniteEnergyItemManagerModel& tea,
    IEventCollectibles& events, ISoundEffectsModel& sounds, IAnalyticsManager& analytics)
    : actions_(actions),
      flights_(flights),
      rewards_(rewards),
      announcer_(announcer),
      hourglass_(hourglass),
      timeBooster_(timeBooster),
      tea_(tea),
      events_(events),
      sounds_(sounds),
      analytics_(analytics) {
  subscriptions_ += hourglass.OnHourglassPopupConfirmed.Subscribe(
      [this](const EntryRef& entry) { SkipTime(entry); });
}

bool CollectibleItemManagerModel::Collect(BoardEntryModel& entry) {
  const ItemRecord item = CollectibleOn(entry);
  if (!item) return false;
  // Remembers which item was asked for, since granting its reward can change the board before the
  // item is removed.
  const AskedItem collected(entry);
  // An item of a live event skips TryUse, which reads the collectible settings; its points are
  // announced after it has left the board.
  if (!item->liveOpsCollectible && !TryUse(entry, *item)) return false;
  if (collected.IsStillThere()) ClearCollectible(collected.Entry());
  if (item->liveOpsCollectible) OnLiveOpsItemCollected.Raise(item);
  return true;
}

void CollectibleItemManagerModel::FakeCollect(BoardEntryModel& entry) {
  // Goes straight to the removal: the sound and the announcements are the same, but there is no
  // reward and no analytics report.
  if (CollectibleOn(entry)) TakeOffBoard(entry);
}

bool CollectibleItemManagerModel::TryUse(BoardEntryModel& entry, const BoardItemSettings& item) {
  const CollectibleItemSettings& gift = *item.collectible;
  if (gift.reward) {
    flights_.FinishInstanceMove(entry);
    rewards_.GrantReward(*gift.reward, false, RewardType::Other, RewardSource::BoardItemCollected);
    return true;
  }
  if (gift.timeSkip) {
    AskToSkipTime(entry);
    // False keeps the item on the board until the question is confirmed; cancelling it costs
    // nothing.
    return false;
  }
  if (gift.dashEventCollectible) {
    // Counts as used even when no dash is running: the item then leaves the board and an error is
    // logged.
    CollectForDash(item.level);
    return true;
  }
  return gift.infiniteEnergy && tea_.TryUseItem(item.id);
}

void CollectibleItemManagerModel::AskToSkipTime(BoardEntryModel& entry) {
  // With nothing to hurry, the question is not asked and the item is kept for later.
  if (timeBooster_.IsAnythingWaiting()) return hourglass_.OpenHourglassPopup(entry);
  OnInvalidInputTriggered.Raise(ToastNotificationType::NothingWaits);
}

void CollectibleItemManagerModel::CollectForDash(int level) {
  if (events_.IsDashInProgress()) return events_.CollectEventItem(level);
  LogError("Dash event is not in progress, but an event item was being collected.");
}

void CollectibleItemManagerModel::SkipTime(const EntryRef& entry) {
  const ItemRecord item = CollectibleOn(*entry);
  // The cell is examined again because it may have changed since the question was asked. A second
  // confirmation finds it empty and skips no more time.
  if (!item || !item->collectible || !item->collectible->timeSkip) return;
  timeBooster_.BoostTime(*item->collectible->timeSkip);
  // Tested after the boost, whose effects may have ended the entry.
  if (entry) ClearCollectible(entry);
}

void CollectibleItemManagerModel::ClearCollectible(const EntryRef& entry) {
  // The id has to be read before the removal empties the cell.
  ItemEvents::CollectibleItemCollected(analytics_, entry->Item()->Id());
  TakeOffBoard(entry);
}

// It has left the board before anybody hears of it: an event may count it, and end the board.
void CollectibleItemManagerModel::TakeOffBoard(const EntryRef& entry) {
  // Settings and position are taken while the item is still there; the announcement needs them
  // after the cell is cleared.
  const ItemRecord item = CollectibleOn(*entry);
  const Vec3 origin = FlightToGround(entry->WorldPosition());
  PlaySound(item->GetCollectibleType());
  entry->ClearItem();
  actions_.ItemCollected(*entry);
  announcer_.OnItemCollected.Raise({origin, item, true});
  if (entry) OnBoardItemCollected.Raise(entry);
}

void CollectibleItemManagerModel::PlaySound(CollectibleType type) {
  using enum CollectibleType;
  // Types that are not named here are collected without a sound.
  if (type == SoftCurrency) sounds_.PlayEarnSoftCurrency();
  if (type == HardCurrency) sounds_.PlayEarnHardCurrency();
  if (type == Energy) sounds_.PlayEarnEnergy();
  if (type == Experience || type == DashEvent) sounds_.PlayEarnExperience();
}
