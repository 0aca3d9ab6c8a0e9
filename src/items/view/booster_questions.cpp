/*
 * Connects two confirmation models to their popups. When a model reports that an hourglass or a
 * mirror was used, the controller asks the question with the item's large picture; the player's
 * answer goes back to the model as a confirm or a cancel. The controllers decide nothing about the
 * board themselves.
 */
#include "items/view/booster_questions.h"

#include "board/cells/board_item_model.h"
#include "board/input/confirmations.h"
#include "catalog/board_item_database.h"
#include "catalog/board_item_settings.h"
#include "items/view/collectible_durations.h"
#include "items/view/item_question_ui_view.h"
#include "toolkit/localized_text.h"
#include "ui/view/persistent_ui_view.h"

HourglassConfirmationPopupUIController::HourglassConfirmationPopupUIController(
    HourglassConfirmationModel& model, const PersistentUIView& ui,
    const BoardItemDatabase& pictures, const ILocalizationProvider& texts,
    const TimeFormatter& times)
    : question_("Items/HourglassConfirmationPopupUIView", ui.PopupsBehindTopbarContainer()) {
  // The lambda holds references to the pictures, texts and formatter, so they must live as long as
  // the subscription.
  subscriptions_ += model.OnHourglassClicked.Subscribe([&, this](const EntryRef& entry) {
    const BoardItemSettings& hourglass = entry->Item()->Settings();
    // The item must have collectible settings; one without a time skip is shown as zero seconds.
    const std::string skip = FormatTimeSkip(times, hourglass.collectible->timeSkip.value_or(0));
    question_.Ask(pictures.GetLargeById(hourglass.id))
        .SetDescriptionText(
            LocalizedText(texts, "Main/hourglass_confirmation_popup_description").Format(skip));
  });
  subscriptions_ += question_.OnConfirmed.Subscribe([&model] { model.ConfirmHourglassPopup(); });
  subscriptions_ += question_.OnClosed.Subscribe([&model] { model.CancelHourglassPopup(); });
}

MirrorConfirmationPopupUIController::MirrorConfirmationPopupUIController(
    MirrorConfirmationModel& model, const PersistentUIView& ui, const BoardItemDatabase& pictures)
    : question_("Items/MirrorConfirmationPopupUIView", ui.PriorityPopupsContainer()) {
  subscriptions_ += model.OnMirrorUsed.Subscribe([this, &pictures](const EntryRef& mirror) {
    // Shows the mirror that is being spent, not the item that it would raise.
    question_.Ask(pictures.GetLargeById(mirror->Item()->Id()));
  });
  subscriptions_ += question_.OnConfirmed.Subscribe([&model] { model.ConfirmMirrorPopup(); });
  subscriptions_ += question_.OnClosed.Subscribe([&model] { model.CancelMirrorPopup(); });
}
