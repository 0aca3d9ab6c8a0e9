/*
 * Opens the language popup, passes the player's choice to the settings and reports when the popup
 * opens and closes.
 */
#include "features/settings/view/language_ui_controller.h"

#include "features/settings/view/language_selection_ui_view.h"
#include "options/game_settings_model.h"
#include "toolkit/view/localization.h"

void LanguageUIController::Enable() {
  // The view is filled only once, as it is kept for later openings.
  if (!view_) {
    view_ = lazyView_.Value();
    view_->Fill(texts_.EnabledLanguages());
    closing_ = view_->OnClose.Subscribe([this] { OnActiveChanged.Raise(false); });
  }
  // Subscribed at each opening, because a change of language cancels it.
  choice_ =
      view_->OnLanguageButtonClick.Subscribe([this](const std::string& code) { Choose(code); });
  change_ = settings_.OnLanguageChange.Subscribe([this] { choice_.Cancel(); });
  view_->SetActiveLanguage(settings_.ActiveLanguage());
  view_->Open();
  OnActiveChanged.Raise(true);
}

void LanguageUIController::Disable() {
  choice_.Cancel();
  if (view_ && view_->IsOpen()) view_->Close();
}

// The screen stays until the game is built anew. From then on it hears no other choice.
void LanguageUIController::Choose(const std::string& code) {
  settings_.ChangeLanguage(code);
  view_->SetActiveLanguage(code);
}
