/*
 * Makes the question's popup on the first Ask, reuses it on later ones and turns its buttons into
 * OnConfirmed and OnClosed.
 */
#include "items/view/item_question.h"

#include <utility>

#include "items/view/item_question_ui_view.h"
#include "toolkit/view/view_registration.h"

ItemQuestion::ItemQuestion(std::string viewTemplate, Object& container)
    : viewTemplate_(std::move(viewTemplate)), container_(container) {}

ItemQuestion::~ItemQuestion() {
  // Dropped before the view is destroyed, so that nothing it raises on the way out reaches this
  // object.
  subscriptions_.Drop();
  DestroyView(view_.Get());
}

ItemQuestionUIView& ItemQuestion::Ask(std::string_view sprite) {
  if (!view_) CreateView();
  view_->SetDescriptionSprite(sprite);
  view_->Open();
  return *view_;
}

void ItemQuestion::CreateView() {
  view_ = ResourceInstantiate<ItemQuestionUIView>(viewTemplate_, *container_);
  subscriptions_ += view_->OnPositiveButtonClick.Subscribe([this] {
    // Raised before the close, so listeners hear of the confirmation ahead of OnClosed.
    OnConfirmed.Raise();
    view_->Close();
  });
  subscriptions_ += view_->OnNegativeButtonClick.Subscribe([this] { view_->Close(); });
  subscriptions_ += view_->OnClose.Subscribe([this] { OnClosed.Raise(); });
}
