/*
 * Holds the question of a popup until it is answered. An item is known by its cell and unique id,
 * so another one of the same kind on that cell does not count as it.
 */
#include "board/input/confirmations.h"

#include <utility>

AskedItem::AskedItem(BoardEntryModel& entry)
    : entry_(entry), uniqueId_(entry.HasItem() ? entry.Item()->UniqueId() : 0) {}

bool AskedItem::IsStillThere() const {
  return entry_ && entry_->HasItem() && entry_->Item()->UniqueId() == uniqueId_;
}

void HourglassConfirmationModel::OpenHourglassPopup(BoardEntryModel& entry) {
  hourglass_ = AskedItem(entry);
  OnHourglassClicked.Raise(entry);
}

void HourglassConfirmationModel::ConfirmHourglassPopup() {
  if (hourglass_.IsStillThere()) {
    OnHourglassPopupConfirmed.Raise(hourglass_.Entry());
  } else {
    CancelHourglassPopup();
  }
}

void MirrorConfirmationModel::OpenMirrorPopup(BoardEntryModel& mirror, BoardEntryModel& target) {
  mirror_ = AskedItem(mirror);
  target_ = AskedItem(target);
  OnMirrorUsed.Raise(mirror);
}

void MirrorConfirmationModel::Answer(bool isConfirmed) {
  // Both are emptied before the event, so the cancel of a closing popup finds no mirror and stays
  // silent after a confirmation.
  const MirrorUse use{std::exchange(mirror_, {}).Entry(), std::exchange(target_, {}).Entry()};
  if (use.mirror) (isConfirmed ? OnMirrorPopupConfirmed : OnMirrorPopupCancelled).Raise(use);
}
