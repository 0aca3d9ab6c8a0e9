/*
 * Shows the state of the cloud copy in the settings screen and starts an upload from its button.
 * The first opening of the screen creates the panel in its slot and subscribes it to the model;
 * from then on a status or sign-in change redraws light and time through Refresh.
 */
#include "features/cloud_save/view/cloud_save_settings_ui_controller.h"

#include "base/scope.h"
#include "features/settings/view/settings_ui_controller.h"
#include "features/settings/view/settings_ui_view.h"
#include "options/game_settings_model.h"
#include "platform/engine/scene/templates.h"
#include "toolkit/localized_date.h"

void CloudSaveSettingsUIView::SetStatus(UploadStatus status) {
  struct Look {
    const char* light;
    const char* sign;
  };
  // Indexed by the value of UploadStatus, so the rows have to keep the enum's order, and a new
  // status needs a row here.
  constexpr Look kLooks[] = {{"light-saved", "light-tick"},     // #42D622
                             {"light-saving", "light-dots"},    // #FDCA00
                             {"light-failed", "light-cross"}};  // #F06374
  const Look& look = kLooks[static_cast<int>(status)];
  light_->SetSkin(look.light);
  sign_->SetSprite(look.sign);
}

CloudSaveSettingsUIController::CloudSaveSettingsUIController(
    CloudSaveSettingsUIModel& model, SettingsUIController& screen,
    const ILazy<Ref<SettingsUIView>>& screenView, const IGameSettingsModel& settings,
    const ILocalizationProvider& texts)
    : model_(model), settings_(settings), cloudLastUpdate_(texts, "Main/cloud_save_last_update") {
  subscriptions_ += screen.OnOpen.Subscribe([this, &screenView](auto&) {
    // The screen can open many times; a second panel would double the subscriptions too.
    if (view_) return;
    Object& slot = *screenView.Value()->cloudSaveSlot;
    SetupView(slot.GetScope().Get<Templates>().Create<CloudSaveSettingsUIView>(
        "CloudSave/CloudSaveSettingsUIView", slot));
  });
}

void CloudSaveSettingsUIController::SetupView(CloudSaveSettingsUIView& view) {
  view_ = view;
  subscriptions_ += model_.OnStatusUpdated.Subscribe([this] { Refresh(); });
  subscriptions_ += model_.OnAuthChanged.Subscribe([this](bool) { Refresh(); });
  subscriptions_ += model_.OnButtonInteractionChange.Subscribe(
      [this](bool isInteractable) { view_->SetButtonInteractable(isInteractable); });
  subscriptions_ += view.OnSaveButtonClick().Subscribe([this] { model_.UploadCloudSave(); });
  Refresh();
  // The event reports only later changes, so the present state is read once here.
  view.SetButtonInteractable(model_.Interactable());
}

void CloudSaveSettingsUIController::Refresh() {
  // Signed out looks like a failed upload, whatever the model's status is.
  view_->SetStatus(model_.IsAuthenticated() ? model_.Status() : UploadStatus::Failed);
  std::string time;
  const DateTime utc = model_.LastUpdatedTime();
  // Without a sign-in or a stored time, the text is formatted with an empty time.
  if (model_.IsAuthenticated() && utc != DateTime()) {
    const std::string& language = settings_.ActiveLanguage();
    const DateTime local = utc.ToLocalTime();
    time = ToLocalizedDate(local, language) + " " + ToLocalizedTime(local, language);
  }
  view_->SetLastSaveText(cloudLastUpdate_.Format(time));
}
