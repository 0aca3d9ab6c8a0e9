#pragma once

#include <string>
#include <string_view>

#include "platform/engine/drawing/image.h"
#include "platform/engine/scene/templates.h"
#include "platform/engine/text/text.h"
#include "ui/view/generic_two_buttons_popup_ui_view.h"
#include "ui/view/widgets/colored_button_ui.h"

// Asks before an item is given up: its picture, two lines, and two answers. Its template says as
// which `screen` it is reported.
class ItemQuestionUIView : public GenericTwoButtonsPopupUIView {
 public:
  using GenericTwoButtonsPopupUIView::GenericTwoButtonsPopupUIView;

  std::string UIId() const override { return uiId_; }
  void SetDescriptionSprite(std::string_view sprite) { icon_->SetSprite(sprite); }
  void SetDescriptionText(std::string_view text) { description_->SetText(text); }
  void SetConfirmText(std::string_view text) { confirm_->SetPriceText(text); }

  void Read(const Attributes& attributes) override {
    GenericTwoButtonsPopupUIView::Read(attributes);
    uiId_ = attributes.Text("screen");
  }

 private:
  Part<Image> icon_{*this, "icon"};
  Part<Text> description_{*this, "description"};
  Part<ColoredButtonUI> confirm_{*this, "positiveButton"};
  std::string uiId_;
};
