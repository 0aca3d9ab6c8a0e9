/*
 * Cuts an item into two of the id below it. CutItem checks the drop through RefuseCut, which
 * changes nothing, and then Cut spends a charge, empties the target and lays two pieces by
 * LayPiece. The order in Cut matters, because each emptied cell becomes room for a piece.
 */
#include "items/tools/scissor_item_manager_model.h"

#include "board/cells/board_item_generator.h"
#include "board/cells/empty_entry_finder.h"
#include "board/flights/board_flights.h"
#include "items/item_parts.h"
#include "items/tools/backpack_item_model.h"
#include "items/tools/scissor_item_model.h"
#include "ui/toast_notification_type.h"

bool ScissorItemManagerModel::CutItem(BoardEntryModel& origin, BoardEntryModel& destination) {
  const auto* scissors = PartOn<ScissorItemModel>(origin);
  if (!scissors || !origin.Item()->IsFree() || !destination.HasItem()) return false;
  const BoardItemModel& target = *destination.Item();
  if (const auto why = RefuseCut(target, scissors->Charges())) {
    // Scissors on equal scissors are about to merge, so the refusal is kept quiet and the false
    // lets the drop go on.
    const bool willMerge = target.Id() == origin.Item()->Id() && !target.IsBubble();
    if (!willMerge) OnInvalidInputTriggered.Raise(*why);
    return false;
  }
  Cut({origin, destination});
  return true;
}

std::optional<ToastNotificationType> ScissorItemManagerModel::RefuseCut(
    const BoardItemModel& target, int charges) const {
  using enum ToastNotificationType;
  const bool isFilled = !ContentsOf(target.PersistentData()).empty();
  if (target.IsBubble() || isFilled || settings_->Spares(target.Settings())) {
    return CantCutItemForbidden;
  }
  if (target.Level() < 2) return CantCutItemLevelOne;
  // Level n is cut into the item whose id is one lower, so that id has to exist.
  if (!generator_.CanGenerateItem(target.Id() - 1)) return CantCutItemForbidden;
  // At their last cut the scissors make room themselves.
  if (charges > 1 && !finder_.HasAvailableEntry()) return FullBoardForce;
  return {};
}

void ScissorItemManagerModel::Cut(const EntryWay& way) {
  // Comes first: it throws when no charge is left, and then the board is still untouched.
  const bool isUsedUp = PartOn<ScissorItemModel>(*way.origin)->UseCharge();
  // Used-up scissors leave before the pieces are laid, which frees their cell on a full board.
  if (isUsedUp) way.origin->ClearItem();
  // ClearItem hands over the removed item, so its id can still be read while its cell is already
  // free for the first piece.
  const int pieceId = way.destination->ClearItem()->Id() - 1;
  const EntryRef first = LayPiece(pieceId, way.destination);
  const EntryRef second = LayPiece(pieceId, way.destination);

  ScissorUsageResult result =
      isUsedUp ? ScissorUsageResult::Destroyed : ScissorUsageResult::StillLive;
  if (second == way.origin) result = ScissorUsageResult::Replaced;
  actions_.ScissorCut(*way.origin, *first, *second, result);
  // Tested again, since ScissorCut has run in between.
  if (!way.origin) return;
  if (!isUsedUp) flights_.Fly(BoardFlightKind::Scissor, way.destination, way.origin);
  OnCutFinished.Raise(way, result);
}

EntryRef ScissorItemManagerModel::LayPiece(int itemId, const EntryRef& cut) {
  const EntryRef free = finder_.GetNextAvailableEntry(*cut);
  free->SetItem(generator_.GenerateItem(itemId));
  flights_.Fly(BoardFlightKind::Scissor, cut, free);
  OnCutItemSuccessful.Raise({cut, free});
  return free;
}
