/*
 * Shows the popup's two states, the question and the outcome, one of them active at a time.
 * Buttons and cards are created on demand, kept, and hidden when a later choice needs fewer.
 * Clicks are passed on as events, so the view decides nothing itself.
 */
#include "quests/choices/view/choices_popup_ui_view.h"

#include <fmt/core.h>

#include "platform/engine/input/input.h"
#include "platform/engine/scene/templates.h"

void ChoicesRewardEntryView::UpdateOutlineSprite(bool isPositive) {
  background_->SetSkin(isPositive ? positiveSkin_ : negativeSkin_);
}

void ChoicesRewardEntryView::Read(const Attributes& attributes) {
  positiveSkin_ = attributes.Text("positiveSkin");
  negativeSkin_ = attributes.Text("negativeSkin");
}

void ChoicesPopupUIView::Show(std::string_view portrait) {
  portrait_->SetSprite(portrait);
  Object& popup = GetObject();
  // Moves the popup to the last place among its siblings: with five children, to index 4.
  popup.SetSiblingIndex(static_cast<int>(popup.Parent()->Children().size()) - 1);
  popup.SetActive(true);
}

void ChoicesPopupUIView::Hide() {
  GetObject().SetActive(false);
  Service<Input>().MarkNew();
}

void ChoicesPopupUIView::ShowDecisions(std::string_view context,
                                       const std::vector<std::string>& buttonTexts) {
  context_->SetText(context);
  while (decisions_.size() < buttonTexts.size()) AddDecisionButton();
  // Goes over all buttons made so far, not just the needed ones. After a choice with three
  // decisions, one with two hides the third button and leaves its old text alone.
  for (size_t i = 0; i < decisions_.size(); ++i) {
    Object& button = decisions_[i]->GetObject();
    button.SetActive(i < buttonTexts.size());
    if (button.IsActive()) button.InChildren<Text>()->SetText(buttonTexts[i]);
  }
  outcomeState_->SetActive(false);
  decisionState_->SetActive(true);
  SetTapToContinueActive(false);
}

void ChoicesPopupUIView::ShowOutcome(const ChoiceOutcomeTexts& texts, SMSEmojiId emoji,
                                     size_t rewardCount) {
  decisionState_->SetActive(false);
  outcomeState_->SetActive(true);
  SetTapToContinueActive(true);
  Service<Input>().MarkNew();

  selectedDecision_->SetText(texts.selectedDecision);
  outcome_->SetText(texts.outcome);
  emoji_->Show(emoji);
  emoji_->PlayAnimations();
  while (rewards_.size() < rewardCount) AddRewardCard();
  // Cards follow the same rule as the buttons, and with no rewards the whole container is hidden.
  for (size_t i = 0; i < rewards_.size(); ++i) rewards_[i]->SetActive(i < rewardCount);
  rewardsContainer_->SetActive(rewardCount > 0);
}

void ChoicesPopupUIView::AddDecisionButton() {
  // Taken before the button is added, so it equals the button's place in decisions_. The click
  // handler keeps a copy, which stays right because buttons are never removed or reordered.
  const int index = static_cast<int>(decisions_.size());
  Button& button =
      Service<Templates>().Create<Button>("Choices/ChoiceDecisionEntryView", *decisionsContainer_);
  button.GetObject().name = fmt::format("decision{}", index);
  Listen(button.OnClick.Subscribe([this, index] { OnDecisionClick.Raise(index); }));
  decisions_.push_back(button);
}

void ChoicesPopupUIView::AddRewardCard() {
  auto& card = Service<Templates>().Create<ChoicesRewardEntryView>("Choices/ChoicesRewardEntryView",
                                                                   *rewardsContainer_);
  // Passes the item's id through, so listeners need to subscribe just once to the popup and not to
  // each card.
  Listen(card.OnInfoClick.Subscribe([this](int itemId) { OnInfoClick.Raise(itemId); }));
  rewards_.push_back(card);
}
