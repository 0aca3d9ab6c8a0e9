/*
 * Asks for consent to two web pages on top of the loading scene and lets the caller wait for the
 * answer. The button settles a task that Show awaits, and Show then takes the screen away.
 */
#include "app/view/privacy_consent_ui.h"

#include "app/view/loading_scene.h"
#include "options/addresses.h"
#include "platform/engine/scene/scenes.h"
#include "platform/engine/scene/templates.h"
#include "toolkit/localized_text.h"
#include "toolkit/rich_text.h"
#include "toolkit/view/localization.h"
#include "toolkit/view/scene_utils.h"
#include "toolkit/web_text.h"

bool PrivacyConsentUI::IsNeeded(const Addresses& addresses, const PrivacyConsentData& saved) {
  return !saved.privacyConsentAgreed && IsWebPage(addresses.privacyPage) &&
         IsWebPage(addresses.termsPage);
}

Task<> PrivacyConsentUI::Show(Scope& services) {
  const Object* scene = services.Get<Scenes>().Find("Loading");
  const LoadingScene* loading = scene ? FindRootObjectOfType<LoadingScene>(*scene) : nullptr;
  if (!loading) throw InvalidOperationError("there is no loading screen to ask on");
  // A screen that is already on the canvas is used again, so later callers wait for the same
  // answer.
  Ref<PrivacyConsentUI> screen = loading->Canvas().InChildren<PrivacyConsentUI>();
  if (!screen) {
    screen = services.Get<Templates>().Create<PrivacyConsentUI>("Popups/PrivacyConsentUI",
                                                                loading->Canvas());
  }
  co_await screen->agreement_.GetTask();
  // With several callers waiting, the first to wake destroys the screen, so the others must check
  // their reference.
  if (screen) screen->GetObject().Destroy();
}

void PrivacyConsentUI::OnCreated() {
  const auto& pages = Service<Addresses>();
  const std::string text =
      Service<LocalizationProvider>().GetTranslation("Main/terms_by_continuing");
  // When the places cannot be filled, the translated text is shown with them still open.
  description_->SetText(
      SanitizeQuotes(FillPlaces(text, {pages.privacyPage, pages.termsPage}).value_or(text)));
  Listen(agree_->OnClick.Subscribe([this] { agreement_.SetResult(); }));
}
