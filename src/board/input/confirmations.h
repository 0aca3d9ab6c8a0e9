#pragma once

#include "base/event.h"
#include "board/cells/board_entry_model.h"

// Two items ask before they act. Their popups answer with Confirm, and with Cancel whenever they
// close. A "yes" for an item that has gone meanwhile is a cancel.

// The item that stood on a cell when the question was asked.
class AskedItem {
 public:
  AskedItem() = default;
  explicit AskedItem(BoardEntryModel& entry);

  const EntryRef& Entry() const { return entry_; }
  bool IsStillThere() const;

 private:
  EntryRef entry_;
  ItemUniqueId uniqueId_ = 0;
};

class HourglassConfirmationModel {
 public:
  BoardEntryModel* CurrentEntry() const { return hourglass_.Entry().Get(); }

  void OpenHourglassPopup(BoardEntryModel& entry);
  void ConfirmHourglassPopup();
  void CancelHourglassPopup() { OnHourglassPopupCanceled.Raise(hourglass_.Entry()); }

  Event<EntryRef> OnHourglassClicked;
  Event<EntryRef> OnHourglassPopupConfirmed;
  Event<EntryRef> OnHourglassPopupCanceled;  // also after a confirmation

 private:
  AskedItem hourglass_;
};

struct MirrorUse {
  EntryRef mirror;
  EntryRef target;
};

class MirrorConfirmationModel {
 public:
  BoardEntryModel* CurrentEntry() const { return mirror_.Entry().Get(); }  // null: nobody is asked

  void OpenMirrorPopup(BoardEntryModel& mirror, BoardEntryModel& target);
  void ConfirmMirrorPopup() { Answer(mirror_.IsStillThere() && target_.IsStillThere()); }
  void CancelMirrorPopup() { Answer(false); }

  Event<EntryRef> OnMirrorUsed;  // the mirror's cell
  Event<MirrorUse> OnMirrorPopupConfirmed;
  Event<MirrorUse> OnMirrorPopupCancelled;

 private:
  void Answer(bool isConfirmed);

  AskedItem mirror_;
  AskedItem target_;
};
