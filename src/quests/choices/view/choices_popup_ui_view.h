#pragma once

#include <string>
#include <vector>

#include "catalog/characters/view/sms_emoji_ui_view.h"
#include "platform/engine/input/button.h"
#include "platform/engine/text/text.h"
#include "ui/view/reward_entry_view.h"

// One thing that a decision brings or takes, on a card:
//   <ChoicesRewardEntryView positiveSkin="card" negativeSkin="quest-locked">
class ChoicesRewardEntryView : public RewardEntryView {
 public:
  using RewardEntryView::RewardEntryView;

  void UpdateOutlineSprite(bool isPositive);
  void Read(const Attributes& attributes) override;

 private:
  Part<Panel> background_{*this, "background"};
  std::string positiveSkin_;
  std::string negativeSkin_;
};

struct ChoiceOutcomeTexts {
  std::string selectedDecision;
  std::string outcome;
};

// A question with a button for each decision; then, in the same window, what has come of it.
class ChoicesPopupUIView : public View {
 public:
  using View::View;

  void Show(std::string_view portrait);
  void SetTitleText(std::string_view text) { title_->SetText(text); }
  void Hide();
  void ShowDecisions(std::string_view context, const std::vector<std::string>& buttonTexts);
  void ShowOutcome(const ChoiceOutcomeTexts& texts, SMSEmojiId emoji, size_t rewardCount);
  ChoicesRewardEntryView& Reward(size_t index) const { return *rewards_.at(index); }
  void SetTapToContinueActive(bool isActive) { tapToContinue_->SetActive(isActive); }

  Event<int> OnDecisionClick;  // its index
  Event<int> OnInfoClick;      // the item
  const Event<>& OnAttemptClose() const { return overlay_->OnClick; }

 private:
  void AddDecisionButton();
  void AddRewardCard();

  Part<Image> portrait_{*this, "portrait"};
  Part<Button> overlay_{*this, "choiceOverlay"};
  Part<Object> tapToContinue_{*this, "tapToContinue"};

  Part<Object> decisionState_{*this, "decisionState"};
  Part<Text> title_{*this, "title"};
  Part<Text> context_{*this, "context"};
  Part<Object> decisionsContainer_{*this, "decisions"};
  std::vector<Ref<Button>> decisions_;  // kept for the next choice, like the cards

  Part<Object> outcomeState_{*this, "outcomeState"};
  Part<Text> selectedDecision_{*this, "selectedDecision"};
  Part<Text> outcome_{*this, "outcome"};
  Part<SMSEmojiUIView> emoji_{*this, "emoji"};
  Part<Object> rewardsContainer_{*this, "rewards"};
  std::vector<Ref<ChoicesRewardEntryView>> rewards_;
};
