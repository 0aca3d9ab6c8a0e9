/*
 * Shows a popup once the connection has been gone for a set time, and keeps it up until the
 * connection returns. Initialize starts the wait, OpenLater opens the popup and reports the loss,
 * and Close undoes both. If something else closes the view meanwhile, its OnClose leads to
 * OpenAgain. The flag isOpen_ tells such a closing from the controller's own.
 */
#include "hud/view/popups/disconnect_popup.h"

#include <utility>

#include "analytics/system_events.h"
#include "base/scope.h"
#include "catalog/characters/characters_sprite_database.h"
#include "config/game_session_settings.h"
#include "toolkit/connection_verifier.h"
#include "toolkit/localized_text.h"
#include "ui/closeable_ui_manager.h"

namespace {

// Shown in the popup's text and sent with both analytics events, so the two can be matched.
constexpr int kNoConnectionCode = 100;

}  // namespace

void DisconnectPopupUIView::SetErrorCode(int code) {
  const LocalizedText text(Service<ILocalizationProvider>(), "Main/generic_no_internet_text");
  text_->SetText(text.Format(code));
}

DisconnectController::DisconnectController(const IConnectionVerifier& connection,
                                           const ILazy<Ref<DisconnectPopupUIView>>& view,
                                           const ISettings<GameSessionSettings>& settings,
                                           const CharactersSpriteDatabase& portraits,
                                           ICloseableUIManager& screens,
                                           IAnalyticsManager& analytics, ICoroutineRunner& runner)
    : connection_(connection),
      view_(view),
      portraits_(portraits),
      screens_(screens),
      analytics_(analytics),
      noConnectionTime_(settings.Value()->disconnectTime),
      wait_(runner) {}

void DisconnectController::Initialize() {
  // With a wait of 5 seconds, a connection that returns after 3 goes to Close, which stops the
  // wait: no popup appears and neither event is sent.
  subscriptions_ += connection_.OnConnectionStatusChanged.Subscribe(
      [this](bool hasConnection) { hasConnection ? Close() : wait_.Start(OpenLater(*this)); });
  // The event reports changes, so a game that starts offline has to begin its wait here.
  if (!connection_.HasConnection()) wait_.Start(OpenLater(*this));
}

Routine DisconnectController::OpenLater(DisconnectController& self) {
  co_await Seconds(self.noConnectionTime_);
  self.SetupView();
  self.Open();
  SystemEvents::GameDisconnect(self.analytics_, InitializationPauseError{kNoConnectionCode});
}

void DisconnectController::SetupView() {
  // Later losses reuse the view; without this return each would add another OnClose handler.
  if (view_.IsValueCreated()) return;
  DisconnectPopupUIView& view = *view_.Value();
  view.SetPortraitSprite(
      portraits_.GetSpecialUsagePortrait(SpecialCharacterReactionUsage::Disconnected));
  view.SetErrorCode(kNoConnectionCode);
  subscriptions_ += view.OnClose.Subscribe([this] {
    // Still true when something other than Close() shut the view, so the popup comes back.
    if (isOpen_) wait_.Start(OpenAgain(*this));
  });
}

void DisconnectController::Open() {
  isOpen_ = true;
  backKey_ = screens_.HoldBackButton();
  view_.Value()->Open();
}

// An act closes all screens before it begins, and this one with them.
Routine DisconnectController::OpenAgain(DisconnectController& self) {
  // Lets the closing that raised OnClose finish first. No second GameDisconnect is sent, as the
  // loss is the same one.
  co_await NextFrame();
  self.Open();
}

void DisconnectController::Close() {
  wait_.Stop();
  // Cleared before the view closes, or the OnClose handler would open it again. If the popup never
  // opened, there is nothing to undo or report.
  if (!std::exchange(isOpen_, false)) return;
  backKey_ = {};
  view_.Value()->Close();
  SystemEvents::GameReconnect(analytics_, InitializationPauseError{kNoConnectionCode});
}
