/*
 * Collects the popup's options at creation and shows which one is chosen.
 */
#include "items/view/surprise_box_ui_view.h"

void SurpriseBoxOptionUIView::Setup(std::string_view sprite, std::string_view amount) {
  icon_->SetSprite(sprite);
  amount_->SetText(amount);
}

void SurpriseBoxOptionUIView::SetSelected(bool isSelected) { selected_->SetActive(isSelected); }

void SurpriseBoxUIView::OnCreated() {
  OverlayedCloseableUI::OnCreated();
  Listen(confirm_->OnClick.Subscribe([this] { OnConfirm.Raise(); }));
  for (SurpriseBoxOptionUIView* option : GetObject().Collect<SurpriseBoxOptionUIView>()) {
    // The index is the count before push_back, so the first option gets 0 and each index matches
    // its place in options_.
    Listen(option->OnClick().Subscribe(
        [this, index = MaxOptionsSize()] { OnOptionClick.Raise(index); }));
    options_.push_back(option);
  }
}

void SurpriseBoxUIView::ShowChoice(std::optional<int> chosen) {
  // An empty optional equals no index, so without a choice all marks go off.
  for (int i = 0; i < MaxOptionsSize(); ++i) options_[i]->SetSelected(i == chosen);
  hint_->SetActive(!chosen);
  confirmPlace_->SetActive(chosen.has_value());
}
