/*
 * Decides for each triggered notification whether it is shown or dropped, and dresses the one
 * shared view for it. The type leads to a localization term and, through the database, to a skin
 * and a sound. The type and the interruptible flag of the last shown toast are kept between calls,
 * since they decide whether the next may replace it.
 */
#include "hud/view/toasts/toast_notification_controller.h"

#include <fmt/core.h>

#include <algorithm>
#include <utility>

#include "base/error.h"
#include "hud/toast_notification_model.h"
#include "hud/view/toasts/toast_notification_view.h"
#include "sound/sound_effects_model.h"
#include "toolkit/localization_provider.h"

namespace {

std::string_view TermOfToast(ToastNotificationType type) {
  using enum ToastNotificationType;
  // A type needs a row here before it can be triggered, because one without a row throws. Types
  // may share a term, as the three SuperCharge levels do.
  static constexpr std::pair<ToastNotificationType, std::string_view> kTerms[] = {
      {FullBoard, "Main/illegal_action_full_board"},
      {EmptySource, "Main/illegal_action_empty_source"},
      {FullInventory, "Main/illegal_action_full_inventory"},
      {MergeMaxLevel, "Main/illegal_action_max_level_item"},
      {ChestOpening, "Main/illegal_action_chest_opening"},
      {ChestLocked, "Main/illegal_action_chest_locked"},
      {EventTaskCompleted, "Main/event_task_completed"},
      {ChestOpenFeedback, "Main/chest_open_feedback"},
      {QuestAnimationBlockDoubleClick, "Main/illegal_action_wait_quest_animation"},
      {AcceleratorActive, "Main/illegal_action_store_pocketwatch"},
      {BackpackIsFull, "Main/illegal_action_backpack_full"},
      {BackpackIncompatibleItem, "Main/illegal_action_backpack_incompatible"},
      {CantCutItemForbidden, "Main/illegal_action_cant_cut_item"},
      {CantCutItemLevelOne, "Main/illegal_action_level_low"},
      {SuperChargeLevelOne, "Main/adrenaline_rush_toast_turbo_enabled"},
      {SuperChargeLevelTwo, "Main/adrenaline_rush_toast_turbo_enabled"},
      {SuperChargeLevelThree, "Main/adrenaline_rush_toast_turbo_enabled"},
      {SuperChargeInactive, "Main/adrenaline_rush_toast_turbo_disabled"},
      {SuperChargeWithInfiniteEnergy, "Main/adrenaline_rush_toast_item_turbo_unable"},
      {InfiniteEnergyWithSuperCharge, "Main/adrenaline_rush_toast_item_force_disable"},
      {MirrorItemForbidden, "Main/illegal_action_mirror_item_forbidden"},
      {NotEnoughCoins, "Main/illegal_action_not_enough_coins"},
      {NothingWaits, "Main/illegal_action_nothing_waits"},
  };
  for (const auto& [known, term] : kTerms) {
    if (known == type) return term;
  }
  throw ArgumentError(fmt::format("Invalid notification type {}.", NameOf(type)));
}

}  // namespace

const ToastNotificationDatabaseEntry& ToastNotificationDatabase::GetByType(
    ToastNotificationType type) const {
  const auto entry = std::ranges::find(entries, type, &ToastNotificationDatabaseEntry::type);
  // Types without an entry get the default look. Of two entries for one type the first wins.
  return entry == entries.end() ? defaultEntry : *entry;
}

void ToastNotificationController::Initialize() {
  toasts_ = model_.OnNotificationTriggered.Subscribe(
      [this](ToastNotificationType type, bool isInterruptible) {
        HandleNotificationTriggered(type, isInterruptible);
      });
}

void ToastNotificationController::HandleNotificationTriggered(ToastNotificationType type,
                                                              bool isInterruptible) {
  ToastNotificationView& view = *view_.Value();
  // A toast is dropped only if it is of another type, the last one was not interruptible and its
  // clip still plays. So during an uninterruptible FullBoard toast a second FullBoard restarts it,
  // while EmptySource is dropped.
  if (type != previousType_ && !wasInterruptible_ && view.IsShowing()) return;
  // Stored only after the check, so that a dropped toast leaves the state of the shown one alone.
  previousType_ = type;
  wasInterruptible_ = isInterruptible;
  view.Show(texts_.GetTranslation(TermOfToast(type)));
  const ToastNotificationDatabaseEntry& look = looks_.GetByType(type);
  view.SetSkin(look.skin);
  sounds_.PlayNamed(look.sound);
  // Set for each toast, so that the indicator of an EmptySource toast does not stay on for the
  // next.
  view.SetIndicatorActive(type == ToastNotificationType::EmptySource);
}
