/*
 * Collects signals of a map's models, turns each into a toast type and sends it through Report.
 * Report raises it at once, except for a full board, which has to be reported several times in
 * quick succession. The count and the deadline for that are kept from one report to the next.
 */
#include "hud/toast_notification_model.h"

#include "economy/super_charge/super_charge.h"
#include "options/game_global_settings.h"
#include "toolkit/clocks.h"

namespace {

// The highest stands for all above it.
ToastNotificationType ToastOfSuperCharge(int level) {
  using enum ToastNotificationType;
  switch (level) {
    case ISuperChargeModel::kNoLevel:
      return SuperChargeInactive;
    case 1:
      return SuperChargeLevelOne;
    case 2:
      return SuperChargeLevelTwo;
    default:
      return SuperChargeLevelThree;
  }
}

}  // namespace

void ToastNotificationModel::Report(ToastNotificationType type) {
  using enum ToastNotificationType;
  if (type == FullBoard) return EvaluateBoardFullToast();
  // FullBoardForce skips the counting and appears as an ordinary FullBoard. EventTaskCompleted is
  // the one type that a toast of another type may not replace.
  OnNotificationTriggered.Raise(type == FullBoardForce ? FullBoard : type,
                                type != EventTaskCompleted);
}

void ToastNotificationModel::ListenTo(const Event<ToastNotificationType>& refusals) {
  subscriptions_ += refusals.Subscribe([this](ToastNotificationType type) { Report(type); });
}

void ToastNotificationModel::ListenToOpenedChests(const Event<>& opened) {
  subscriptions_ += opened.Subscribe([this] { Report(ToastNotificationType::ChestOpenFeedback); });
}

void ToastNotificationModel::ListenToSuperCharge(const Event<int>& levels) {
  subscriptions_ += levels.Subscribe([this](int level) { Report(ToastOfSuperCharge(level)); });
}

void ToastNotificationModel::ListenToMissingCoins(const Event<int>& missing) {
  subscriptions_ +=
      missing.Subscribe([this](int) { Report(ToastNotificationType::NotEnoughCoins); });
}

// Who taps once too often sees for himself that the board is full: only who insists is told.
void ToastNotificationModel::EvaluateBoardFullToast() {
  using Toast = GameGlobalSettings::Toast;
  const double now = time_.Time();
  // Each report moves the deadline on, so the interval runs from the last report and not from the
  // first.
  if (now >= nextBoardFullTimer_) boardFullCount_ = 0;
  nextBoardFullTimer_ = now + Toast::BOARD_FULL_INTERVAL;
  // If BOARD_FULL_TAPS were 3, the first two reports would pass in silence and the third would
  // raise the toast. The count then starts from 0, and the next toast takes three more.
  if (++boardFullCount_ < Toast::BOARD_FULL_TAPS) return;
  boardFullCount_ = 0;
  OnNotificationTriggered.Raise(ToastNotificationType::FullBoard, true);
}
