/*
 * Shows the text that comes before the system's tracking question and passes the player's tap on
 * to the model. Initialize connects the model's request and a debug button to the same Enable,
 * which fills and opens the popup; the tap asks for permission and closes it.
 */
#include "features/consent/app_tracking_transparency_ui.h"

#include "ads/app_tracking_transparency.h"
#include "base/log.h"
#include "toolkit/localization_provider.h"
#include "toolkit/localized_text.h"

void AppTrackingTransparencyView::OnCreated() {
  AnimatedCloseableUI::OnCreated();
  Listen(button_->OnClick.Subscribe([this] { OnClick.Raise(); }));
}

void AppTrackingTransparencyController::Initialize() {
  shows_ = model_.OnPopupShow.Subscribe([this] { Enable(); });
  DebugOptions options("AppLovin");
  options.AddButton("ShowCMPForm", [this] {
    LogInfo("CMP - Requesting form");
    Enable();
  });
  form_ = panel_.Add(std::move(options));
}

void AppTrackingTransparencyController::Enable() {
  const Ref<AppTrackingTransparencyView> view = view_.Value();
  // Enable may run many times; one subscription keeps a tap from asking more than once.
  if (!clicks_.IsActive()) {
    clicks_ = view->OnClick.Subscribe([this, view] {
      model_.ForceAskForPermission();
      view->Close();
    });
  }
  view->SetText(FullText());
  view->Open();
}

// The game's name stands in the first paragraph.
std::string AppTrackingTransparencyController::FullText() const {
  const std::string first = texts_.GetTranslation("Generic/ad_tracking_popup_description_1");
  // If the name can't be filled in, the paragraph is shown as it is.
  std::string text = FillPlaces(first, {texts_.GetTranslation("Main/game_name")}).value_or(first);
  for (const char* paragraph : {"6", "7", "9"}) {
    text += "\n\n";
    text +=
        texts_.GetTranslation(std::string("Generic/ad_tracking_popup_description_") + paragraph);
  }
  return text;
}
