/*
 * Switches the parts of a quest card between looks that exclude each other: in progress or
 * complete, objectives or level, name in its usual place or in the middle.
 */
#include "quests/view/quest_cards/quest_card.h"

void QuestProgressContainerView::SetProgress(std::string_view text) {
  // Both labels get the text, so the state can change later without setting it again.
  inProgress_->SetText(text);
  completeText_->SetText(text);
}

void QuestProgressContainerView::ShowComplete(bool isComplete) {
  inProgress_->GetObject().SetActive(!isComplete);
  complete_->SetActive(isComplete);
}

void QuestUIElement::ShowLevel(bool showsLevel) {
  objectives_->SetActive(!showsLevel);
  if (level_) level_->GetObject().SetActive(showsLevel);
  background_->SetSkin(showsLevel ? "quest-locked" : "card");
}

void QuestUIElement::SetQuestName(std::string_view name, bool isCentralized) {
  // The label not in use is emptied, so a card used again keeps no old name.
  name_->SetText(isCentralized ? "" : name);
  centralName_->SetText(isCentralized ? name : "");
}

void QuestUIElement::SetNewQuestNotificationActive(bool isActive) {
  notification_->SetActive(isActive);
  if (notification_->IsEnabled()) notification_->PlayShowAndShakeAnimation();
}
