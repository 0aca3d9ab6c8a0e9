/*
 * Pairs a popup that has a portrait and two buttons with the controller that opens it. The view
 * just exposes its clicks; the controller decides what they mean, and tells its own listeners
 * through OnOpen and OnClose.
 */
#pragma once

#include "platform/engine/drawing/image.h"
#include "toolkit/lazy.h"
#include "ui/view/popup_ui.h"

class CharactersSpriteDatabase;
class CloseGameModel;

class CloseGamePopupUIView : public OverlayedCloseableUI {
 public:
  using OverlayedCloseableUI::OverlayedCloseableUI;

  std::string UIId() const override { return "close_game"; }
  bool CloseEverythingOnTop() const override { return false; }  // a prompt below it may refuse
  void SetPortrait(std::string_view sprite) { portrait_->SetSprite(sprite); }
  const Event<>& OnAcceptClick() const { return acceptButton_->OnClick; }
  const Event<>& OnRejectClick() const { return rejectButton_->OnClick; }

 private:
  Part<Image> portrait_{*this, "portrait"};
  Part<Button> acceptButton_{*this, "acceptButton"};
  Part<Button> rejectButton_{*this, "rejectButton"};
};

// One for the game session.
class CloseGamePopupUIController {
 public:
  CloseGamePopupUIController(CloseGameModel& model, const ILazy<Ref<CloseGamePopupUIView>>& view,
                             const CharactersSpriteDatabase& portraits);

  // Raised after the view has been told to open.
  Event<> OnOpen;
  Event<> OnClose;

 private:
  void Enable();
  void SetupView(CloseGamePopupUIView& view);

  CloseGameModel& model_;
  // A reference to the lazy holder, which must outlive the controller; the view isn't built until
  // the first opening.
  const ILazy<Ref<CloseGamePopupUIView>>& view_;
  const CharactersSpriteDatabase& portraits_;
  // Declared last and so destroyed first, while the events and references above still exist.
  Subscriptions subscriptions_;
};
