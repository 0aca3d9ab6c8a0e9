/*
 * Gives each prompt its own popup type on top of the shared two-button view, so that each can be
 * registered and fetched by type and has its own id.
 */
#pragma once

#include "platform/engine/drawing/image.h"
#include "ui/view/generic_two_buttons_popup_ui_view.h"

class NotificationUIView : public GenericTwoButtonsPopupUIView {
 public:
  using GenericTwoButtonsPopupUIView::GenericTwoButtonsPopupUIView;
  std::string UIId() const override { return "notification_popup"; }
  /* The controller sets it once, when it first creates the view. */
  void SetPortraitSprite(std::string_view sprite) { portrait_->SetSprite(sprite); }

 private:
  /* Bound by name, so the layout's part must be called portrait too. */
  Part<Image> portrait_{*this, "portrait"};
};

class ReviewIncentiveUIView : public GenericTwoButtonsPopupUIView {
 public:
  using GenericTwoButtonsPopupUIView::GenericTwoButtonsPopupUIView;
  std::string UIId() const override { return "review_incentive_popup"; }
};

class FeedbackIncentiveUIView : public GenericTwoButtonsPopupUIView {
 public:
  using GenericTwoButtonsPopupUIView::GenericTwoButtonsPopupUIView;
  std::string UIId() const override { return "feedback_incentive_popup"; }
  void SetPortraitSprite(std::string_view sprite) { portrait_->SetSprite(sprite); }

 private:
  Part<Image> portrait_{*this, "portrait"};
};
