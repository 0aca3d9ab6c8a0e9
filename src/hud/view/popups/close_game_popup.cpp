/*
 * Opens the quit prompt when the model asks and carries the player's answer back to it. The view
 * is made and wired at the first request, then reused.
 */
#include "hud/view/popups/close_game_popup.h"

#include "catalog/characters/characters_sprite_database.h"
#include "hud/close_game_model.h"

CloseGamePopupUIController::CloseGamePopupUIController(CloseGameModel& model,
                                                       const ILazy<Ref<CloseGamePopupUIView>>& view,
                                                       const CharactersSpriteDatabase& portraits)
    : model_(model), view_(view), portraits_(portraits) {
  subscriptions_ += model.OnPopupOpenRequested.Subscribe([this] { Enable(); });
}

void CloseGamePopupUIController::Enable() {
  // The check must precede any other Value() call, which creates the view; once it exists,
  // portrait and handlers are taken as set.
  if (!view_.IsValueCreated()) SetupView(*view_.Value());
  view_.Value()->Open();
  OnOpen.Raise();
}

void CloseGamePopupUIController::SetupView(CloseGamePopupUIView& view) {
  view.SetPortrait(
      portraits_.GetSpecialUsagePortrait(SpecialCharacterReactionUsage::CloseGamePopup));
  subscriptions_ += view.OnAcceptClick().Subscribe([this, &view] {
    // The popup closes before the model is told to quit.
    view.Close();
    model_.QuitGame();
  });
  subscriptions_ += view.OnRejectClick().Subscribe([&view] { view.Close(); });
  // Relayed from the view, so closings that come from neither button are reported too.
  subscriptions_ += view.OnClose.Subscribe([this] { OnClose.Raise(); });
}
