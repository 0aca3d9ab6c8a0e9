#include "hud/view/popups/disconnect_popup.h"

#include "analytics/system_events.h"
#include "base/scope.h"
#include "catalog/characters/characters_sprite_database.h"
#include "config/game_session_settings.h"
#include "toolkit/connection_verifier.h"
#include "toolkit/localized_text.h"

namespace {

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
                                           IAnalyticsManager& analytics, ICoroutineRunner& runner)
    : connection_(connection),
      view_(view),
      portraits_(portraits),
      analytics_(analytics),
      noConnectionTime_(settings.Value()->disconnectTime),
      wait_(runner) {}

void DisconnectController::Initialize() {
  connectionChanges_ = connection_.OnConnectionStatusChanged.Subscribe(
      [this](bool hasConnection) { hasConnection ? Close() : wait_.Start(OpenLater(*this)); });
}

Routine DisconnectController::OpenLater(DisconnectController& self) {
  co_await Seconds(self.noConnectionTime_);
  DisconnectPopupUIView& view = *self.view_.Value();
  view.SetPortraitSprite(
      self.portraits_.GetSpecialUsagePortrait(SpecialCharacterReactionUsage::Disconnected));
  view.SetErrorCode(kNoConnectionCode);
  view.Open();
  SystemEvents::GameDisconnect(self.analytics_, InitializationPauseError{kNoConnectionCode});
}

void DisconnectController::Close() {
  wait_.Stop();
  if (!view_.IsValueCreated() || !view_.Value()->IsOpen()) return;
  view_.Value()->Close();
  SystemEvents::GameReconnect(analytics_, InitializationPauseError{kNoConnectionCode});
}
