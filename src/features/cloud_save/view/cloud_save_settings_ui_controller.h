/*
 * Declares the cloud save panel of the settings screen and the controller that feeds it. The panel
 * knows nothing of the model: the controller passes it status, time and button state, and turns
 * its button's clicks into uploads.
 */
#pragma once

#include "features/cloud_save/cloud_save_settings_ui_model.h"
#include "platform/engine/drawing/image.h"
#include "platform/engine/text/text.h"
#include "toolkit/lazy.h"
#include "toolkit/localized_text.h"
#include "ui/view/widgets/colored_button_ui.h"

class IGameSettingsModel;
class SettingsUIController;
class SettingsUIView;

// A light, when the last copy was made, and a button for the next one.
class CloudSaveSettingsUIView : public View {
 public:
  using View::View;

  const Event<>& OnSaveButtonClick() const { return saveButton_->OnClick; }
  void SetButtonInteractable(bool isInteractable) { saveButton_->SetInteractable(isInteractable); }
  void SetLastSaveText(std::string_view text) { lastSaveText_->SetText(text); }
  // Sets light and sign together, so that they can't disagree.
  void SetStatus(UploadStatus status);

 private:
  Part<ColoredButtonUI> saveButton_{*this, "saveButton"};
  Part<Text> lastSaveText_{*this, "lastSaveText"};
  Part<Panel> light_{*this, "light"};
  Part<Image> sign_{*this, "sign"};
};

// Puts the panel into the settings when they are first opened.
class CloudSaveSettingsUIController {
 public:
  CloudSaveSettingsUIController(CloudSaveSettingsUIModel& model, SettingsUIController& screen,
                                const ILazy<Ref<SettingsUIView>>& screenView,
                                const IGameSettingsModel& settings,
                                const ILocalizationProvider& texts);

 private:
  // Runs once, from the first opening; Refresh relies on the view_ it sets.
  void SetupView(CloudSaveSettingsUIView& view);
  void Refresh();

  CloudSaveSettingsUIModel& model_;
  const IGameSettingsModel& settings_;
  LocalizedText cloudLastUpdate_;
  // Empty until the settings are first opened; also the sign that the panel exists already.
  Ref<CloudSaveSettingsUIView> view_;
  Subscriptions subscriptions_;
};
