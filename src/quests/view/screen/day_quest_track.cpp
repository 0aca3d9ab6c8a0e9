/*
 * Shows the quests of a day as a row of stops and reports the one that is clicked. Enable() finds
 * the current quest if nothing is selected, adds stops until there are enough, and fills them in.
 * Stop i stands for dayQuests_[i], and currentIndex_ and selectedIndex_ count along the same list.
 */
#include "quests/view/screen/day_quest_track.h"

#include <algorithm>

#include "economy/view/reward_rows/reward_utils.h"
#include "platform/engine/scene/templates.h"
#include "quests/quest_manager.h"
#include "quests/view/screen/quest_details_view.h"

void QuestDayElementUIView::ChangeState(QuestStopState state, bool showsItem) {
  complete_->SetActive(state == QuestStopState::Complete);
  current_->SetActive(state == QuestStopState::Current);
  locked_->SetActive(state == QuestStopState::Locked);
  item_->SetActive(showsItem && state != QuestStopState::Complete);
  // The item takes the place of both signs, whatever the state.
  currentSign_->SetActive(!showsItem);
  lockedSign_->SetActive(!showsItem);
}

void QuestDayElementUIView::PlayCompleteAnimation() {
  ChangeState(QuestStopState::Complete, false);
  complete_->Get<ClipPlayer>()->Play();
}

void DayQuestTrackUIController::Enable() {
  // An existing selection also keeps dayQuests_ and currentIndex_ as they were; they are read anew
  // only when it is empty.
  if (!selectedIndex_) FindCurrentQuest();
  while (elements_.size() < dayQuests_.size()) AddElement();
  // Stops are hidden, not removed: after a day of 5 quests, a day of 3 leaves stops 3 and 4
  // switched off for later use.
  for (int i = 0; i < std::ssize(elements_); ++i) {
    elements_[i]->GetObject().SetActive(i < std::ssize(dayQuests_));
    if (i < std::ssize(dayQuests_)) SetUpElement(i);
  }
}

void DayQuestTrackUIController::ShowCurrentAsPaid() {
  // The index is -1 for an empty day without an active quest, and equals the size when all the
  // quests listed come before the active one. Neither has a stop.
  if (currentIndex_ < 0 || currentIndex_ >= std::ssize(dayQuests_)) return;
  elements_[currentIndex_]->PlayCompleteAnimation();
}

void DayQuestTrackUIController::FindCurrentQuest() {
  dayQuests_ = quests_.CurrentDayQuests();
  const QuestPtr active = quests_.ActiveQuest();
  const auto isEarlier = [&active](const QuestPtr& quest) {
    return quest->GetSemanticId() < active->GetSemanticId();
  };
  // The number of earlier quests is the index: if the active one is third in order, two are
  // earlier and the result is 2. This needs dayQuests_ sorted by semantic id. Without an active
  // quest the last stop counts as current.
  currentIndex_ = static_cast<int>(active ? std::ranges::count_if(dayQuests_, isEarlier)
                                          : std::ssize(dayQuests_) - 1);
  selectedIndex_ = currentIndex_;
}

void DayQuestTrackUIController::AddElement() {
  // Taken before the element is added, so it is the new stop's own index. The click handler copies
  // it and looks up the quest only when clicked, so a stop used again reports the quest it now
  // stands for.
  const int index = static_cast<int>(elements_.size());
  auto& element = container_->GetScope().Get<Templates>().Create<QuestDayElementUIView>(
      "Quests/DayStop", *container_);
  element.GetObject().name = "stop" + std::to_string(index);
  subscriptions_ += element.GetButton().OnClick.Subscribe([this, index] {
    selectedIndex_ = index;
    OnQuestSelected.Raise(dayQuests_[index]);
  });
  elements_.emplace_back(element);
}

void DayQuestTrackUIController::SetUpElement(int index) {
  const QuestModel& quest = *dayQuests_[index];
  QuestDayElementUIView& element = *elements_[index];
  const bool isLast = quests_.IsQuestLastOfDay(quest.Id());
  const std::vector<GenericRewardSettings> rewards = rewards_.Existing(quest.Rewards());
  // Points into the local rewards, which must therefore live until SetupReward() has used it. With
  // several items, the first is shown.
  const auto item = std::ranges::find_if(
      rewards, [](const GenericRewardSettings& reward) { return reward.itemReward.has_value(); });
  const bool showsItem = isLast && item != rewards.end();
  if (showsItem) rewards_.SetupReward(*item, element.ItemIcon(), {.enableText = false});

  element.ChangeState(index < currentIndex_    ? QuestStopState::Complete
                      : index == currentIndex_ ? QuestStopState::Current
                                               : QuestStopState::Locked,
                      showsItem);
  // The star needs a quest that is not the day's last and the item needs the last, so a stop never
  // shows both.
  element.SetStarIconActive(!isLast && quest.HasSpecialReward());
  element.SetSelected(index == selectedIndex_);
  ShowChoiceStatus(element.ChoiceIndicator(), choices_.GetChoiceStatus(quest.Id()));
}
