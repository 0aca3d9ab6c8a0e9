#include "items/view/booster_questions.h"

#include "board/cells/board_item_model.h"
#include "board/input/confirmations.h"
#include "catalog/board_item_database.h"
#include "catalog/board_item_settings.h"
#include "items/view/item_question_ui_view.h"
#include "toolkit/localized_text.h"
#include "toolkit/time_formatter.h"
#include "ui/view/persistent_ui_view.h"

std::string FormatTimeSkip(const TimeFormatter& times, float seconds) {
  constexpr float kLongestInOneUnit = 3600;
  return seconds > kLongestInOneUnit ? times.Format(seconds) : times.FormatSingleUnit(seconds);
}

HourglassConfirmationPopupUIController::HourglassConfirmationPopupUIController(
    HourglassConfirmationModel& model, const PersistentUIView& ui,
    const BoardItemDatabase& pictures, const ILocalizationProvider& texts,
    const TimeFormatter& times)
    : question_("Items/HourglassConfirmationPopupUIView", ui.PopupsBehindTopbarContainer()) {
  subscriptions_ += model.OnHourglassClicked.Subscribe([&, this](const EntryRef& entry) {
    const BoardItemSettings& hourglass = entry->Item()->Settings();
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
    question_.Ask(pictures.GetLargeById(mirror->Item()->Id()));
  });
  subscriptions_ += question_.OnConfirmed.Subscribe([&model] { model.ConfirmMirrorPopup(); });
  subscriptions_ += question_.OnClosed.Subscribe([&model] { model.CancelMirrorPopup(); });
}
