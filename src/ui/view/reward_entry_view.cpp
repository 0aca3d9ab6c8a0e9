/*
 * Passes calls on to the optional parts and ignores those for parts the template lacks.
 */
#include "ui/view/reward_entry_view.h"

void RewardEntryView::OnCreated() {
  // Reads itemId at the click, so a reused row reports its current item.
  if (info_) Listen(info_->OnClick.Subscribe([this] { OnInfoClick.Raise(itemId); }));
}

void RewardEntryView::SetRewardText(std::string_view text) {
  if (text_) text_->SetText(text);
}

void RewardEntryView::SetRewardTextActive(bool isActive) {
  if (text_) text_->GetObject().SetActive(isActive);
}

void RewardEntryView::SetInfoButtonActive(bool isActive) {
  if (info_) info_->GetObject().SetActive(isActive);
}
