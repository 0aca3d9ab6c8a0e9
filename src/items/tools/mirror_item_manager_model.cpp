/*
 * Raises an item by one level with a mirror, in two phases. TryEvolveItem checks the drop and
 * opens the popup without touching either cell; the confirmation model later hands back the same
 * pair of cells, and Evolve or Cancel finishes the job. The constructor wires those two answers,
 * so nothing here calls Evolve or Cancel directly.
 */
#include "items/tools/mirror_item_manager_model.h"

#include <algorithm>
#include <utility>

#include "board/cells/board_item_generator.h"
#include "board/changes/board_actions.h"
#include "board/flights/board_flights.h"
#include "catalog/board_item_settings.h"
#include "items/item_parts.h"
#include "items/tools/backpack_item_model.h"
#include "items/tools/mirror_item_model.h"
#include "ui/toast_notification_type.h"

MirrorItemManagerModel::MirrorItemManagerModel(const ISettings<MirrorSettings>& settings,
                                               BoardItemGenerator& generator, BoardActions& actions,
                                               BoardFlights& flights,
                                               MirrorConfirmationModel& confirmation)
    : settings_(settings),
      generator_(generator),
      actions_(actions),
      flights_(flights),
      confirmation_(confirmation) {
  subscriptions_ +=
      confirmation.OnMirrorPopupConfirmed.Subscribe([this](const MirrorUse& use) { Evolve(use); });
  subscriptions_ +=
      confirmation.OnMirrorPopupCancelled.Subscribe([this](const MirrorUse& use) { Cancel(use); });
}

bool MirrorItemManagerModel::TryEvolveItem(BoardEntryModel& origin, BoardEntryModel& destination) {
  const auto* mirror = PartOn<MirrorItemModel>(origin);
  if (!mirror || !origin.Item()->IsFree()) return false;
  // An empty cell or a second mirror is turned down without a toast, unlike the refusals below.
  if (!destination.HasItem() || destination.Item()->IsMirror()) return false;
  if (const auto why = RefuseUse(*mirror, *destination.Item())) {
    OnInvalidInputTriggered.Raise(*why);
    return false;
  }
  OnItemEvolved.Raise(destination);
  confirmation_.OpenMirrorPopup(origin, destination);
  return true;
}

std::optional<ToastNotificationType> MirrorItemManagerModel::RefuseUse(
    const MirrorItemModel& mirror, const BoardItemModel& target) const {
  // Checked first, so an item at its top level gets MergeMaxLevel even where this mirror could not
  // be used on it anyway.
  if (target.IsMaxLevel()) return ToastNotificationType::MergeMaxLevel;
  // A temporary source counts as a common item, so canUseOnCommonItems decides for it.
  const bool isPermanentSource = target.IsManualSource() && !target.IsTemporarySource();
  const bool isPermitted =
      isPermanentSource ? mirror.CanUseOnPermanentSources() : mirror.CanUseOnCommonItems();
  const bool isFilled = !ContentsOf(target.PersistentData()).empty();
  const bool isSpared = target.IsBubble() || isFilled ||
                        std::ranges::count(settings_->forbiddenFamilies, target.CategoryId()) > 0;
  // Needs a next item in the catalog as well, or there would be nothing for Evolve to raise the
  // target to.
  if (isPermitted && !isSpared && generator_.HasNextItem(target.Id())) return {};
  return ToastNotificationType::MirrorItemForbidden;
}

void MirrorItemManagerModel::Evolve(const MirrorUse& use) {
  // Made before the mirror is cleared, so that a missing next item does not cost the player his
  // mirror.
  BoardItemGenerator::NewItem raised = generator_.GetNextItem(use.target->Item()->Id());
  if (!raised || !use.target) return;
  use.mirror->ClearItem();
  use.target->SetItem(std::move(raised));
  flights_.Fly(BoardFlightKind::Mirror, use.target, use.target);
  OnItemEvolved.Raise(use.target);
  // Tested again because the listeners of OnItemEvolved have run since the item was set.
  if (use.target) actions_.MirrorEvolve(*use.mirror, *use.target);
}

void MirrorItemManagerModel::Cancel(const MirrorUse& use) {
  // The mirror never left its cell, so the flight back is for show and is left out when that cell
  // has been emptied meanwhile.
  if (use.mirror->HasItem()) flights_.Fly(BoardFlightKind::Mirror, use.target, use.mirror);
  OnMirrorCancelled.Raise(use);
}
