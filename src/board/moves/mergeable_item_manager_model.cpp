/*
 * Carries out one merge from check to celebration. Merge validates the pair, swaps the two items
 * for their successor, then notifies listeners, asks for rewards, plays the effects and reports
 * the batch. Since a listener can remove the board midway, what the later steps need is copied out
 * early: the merged settings before the swap, the id and level of the new item before the first
 * event.
 */
#include "board/moves/mergeable_item_manager_model.h"

#include <utility>

#include "analytics/board_events.h"
#include "board/board_haptics.h"
#include "board/cells/board_item_generator.h"
#include "board/flights/board_item_move_instances_manager.h"
#include "board/moves/merge_reward_manager_model.h"
#include "board/moves/merge_validator.h"
#include "catalog/board_item_settings.h"
#include "progress/order_needs.h"
#include "sound/sound_effects_model.h"

MergeableItemManagerModel::MergeableItemManagerModel(
    const MergeValidator& validator, BoardItemGenerator& generator,
    MergeRewardManagerModel& rewards, BoardActions& actions,
    BoardItemMoveInstancesManager& registry, const IOrderNeeds& orders,
    IAnalyticsManager& analytics, ISoundEffectsModel& sounds, BoardHaptics& haptics)
    : validator_(validator),
      generator_(generator),
      rewards_(rewards),
      actions_(actions),
      registry_(registry),
      orders_(orders),
      analytics_(analytics),
      sounds_(sounds),
      haptics_(haptics) {}

// An event may end with the very item that is made here, and take its board with it: after each
// step that others hear of, the cells are looked at again.
bool MergeableItemManagerModel::Merge(BoardEntryModel& origin, BoardEntryModel& destination) {
  const EntryWay way{origin, destination};
  if (!validator_.ValidateStrictOrder(origin, destination)) {
    OnMergeFailed.Raise(way);
    return false;
  }
  const MergeableItemSettings merged = *origin.Item()->Settings().mergeable;
  if (!ReplaceItems(way)) return false;
  const MergeResult result = ResultOn(destination);
  registry_.FinishFirstInstanceMove(destination);
  OnMergeSuccessful.Raise(way);

  const EntryList rewards = rewards_.TryCreateRewardItem(merged, way.destination);
  Celebrate(result);
  // The checked reference guards the plain ones: with the destination gone, no batch is reported.
  if (way.destination) actions_.EntryMerged(origin, destination, rewards);
  OnMergeFinished.Raise();
  return true;
}

bool MergeableItemManagerModel::ReplaceItems(const EntryWay& way) {
  const Ref<BoardItemModel> dragged = way.origin->Item();
  const Ref<BoardItemModel> partner = way.destination->Item();
  auto result = generator_.GetNextItem(dragged->Id());
  // An event that ends as the next item is made may take both old items with it, so they are
  // checked after that call.
  if (!dragged || !partner) return false;

  // Has to come before the cells change, because it reads from the two items that the next steps
  // drop.
  result->TakeOver(*dragged, *partner);
  way.origin->ClearItem();
  way.destination->SetItem(std::move(result));
  return true;
}

auto MergeableItemManagerModel::ResultOn(const BoardEntryModel& entry) -> MergeResult {
  const BoardItemModel& item = *entry.Item();
  return {.id = item.Id(),
          .level = item.Level(),
          .isReported = item.IsMaxLevel() || item.IsManualSource() || item.IsAutoSource()};
}

void MergeableItemManagerModel::Celebrate(const MergeResult& result) {
  // Analytics hears only of items at their top level and of manual or automatic sources.
  if (result.isReported) BoardEvents::MergedItem(analytics_, result.id);
  if (orders_.IsItemTracked(result.id)) {
    sounds_.PlayQuestMerge();
  } else {
    sounds_.PlayMerge(result.level);
  }
  haptics_.Merge();
}
