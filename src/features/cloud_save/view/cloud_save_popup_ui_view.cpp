/*
 * Fills one game's card from its markup and values, and passes the two buttons of the confirmation
 * on to the callbacks given last.
 */
#include "features/cloud_save/view/cloud_save_popup_ui_view.h"

#include "base/scope.h"
#include "platform/engine/scene/templates.h"
#include "toolkit/localization_provider.h"
#include "toolkit/localized_date.h"

// Only keeps the attributes; OnCreated puts them into the parts, so Read has to run first.
void CloudSaveInfoUIView::Read(const Attributes& attributes) {
  sprite_ = attributes.Text("icon");
  label_ = attributes.Text("label");
}

void CloudSaveInfoUIView::OnCreated() {
  icon_->SetSprite(sprite_);
  heading_->SetText(Service<ILocalizationProvider>().GetTranslation(label_));
}

void CloudSaveInfoUIView::SetDate(const DateTime& local, std::string_view languageCode) {
  date_->SetText(ToLocalizedDate(local, languageCode));
  time_->SetText(ToLocalizedTime(local, languageCode));
}

void CloudSaveConfirmationPopupUIView::OnCreated() {
  // Each has a copy of its own: the answer may end the game, and this popup with it.
  Listen(confirmButton_->OnClick.Subscribe([this] { Answer(confirm_); }));
  Listen(cancelButton_->OnClick.Subscribe([this] { Answer(cancel_); }));
}

// Replaces both callbacks, so one popup can serve one question after another. Neither may be
// empty, since a tap calls it unchecked.
void CloudSaveConfirmationPopupUIView::Setup(std::string_view description,
                                             std::function<void()> confirm,
                                             std::function<void()> cancel) {
  descriptionText_->SetText(description);
  confirm_ = std::move(confirm);
  cancel_ = std::move(cancel);
}
