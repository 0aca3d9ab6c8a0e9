#pragma once

#include <optional>
#include <vector>

#include "quests/choices/choices_manager.h"
#include "quests/choices/view/quest_day_element_choice_indicator.h"
#include "quests/quest_model.h"
#include "ui/view/reward_entry_view.h"

class IQuestManagerModel;
class RewardUtils;

enum class QuestStopState { Complete, Current, Locked };

// One stop on the road of the day.
class QuestDayElementUIView : public View {
 public:
  using View::View;

  // The last stop shows the day's item instead of its sign, until it is done.
  void ChangeState(QuestStopState state, bool showsItem);
  void SetStarIconActive(bool isActive) { star_->SetActive(isActive); }
  void SetSelected(bool isSelected) { selected_->SetActive(isSelected); }
  void PlayCompleteAnimation();

  Button& GetButton() const { return *button_; }
  RewardEntryView& ItemIcon() const { return *item_; }
  QuestDayElementChoiceIndicator& ChoiceIndicator() const { return *choice_; }

 private:
  Part<Button> button_{*this, "button"};
  Part<Object> selected_{*this, "selected"};
  Part<Object> complete_{*this, "complete"};
  Part<Object> current_{*this, "current"};
  Part<Object> currentSign_{*this, "currentSign"};
  Part<Object> locked_{*this, "locked"};
  Part<Object> lockedSign_{*this, "lockedSign"};
  Part<RewardEntryView> item_{*this, "item"};
  Part<Object> star_{*this, "star"};
  Part<QuestDayElementChoiceIndicator> choice_{*this, "choice"};
};

// The quests of the day, on the quest screen. The player picks one to read it.
class DayQuestTrackUIController {
 public:
  DayQuestTrackUIController(const IQuestManagerModel& quests, const IChoicesManagerModel& choices,
                            const RewardUtils& rewards)
      : quests_(quests), choices_(choices), rewards_(rewards) {}

  void SetView(Object& container) { container_ = container; }
  void Enable();  // selects the current quest, unless one is selected
  void Disable() { selectedIndex_.reset(); }
  void ShowCurrentAsPaid();

  Event<QuestPtr> OnQuestSelected;

 private:
  void FindCurrentQuest();
  void AddElement();
  void SetUpElement(int index);

  const IQuestManagerModel& quests_;
  const IChoicesManagerModel& choices_;
  const RewardUtils& rewards_;
  Ref<Object> container_;
  std::vector<Ref<QuestDayElementUIView>> elements_;
  std::vector<QuestPtr> dayQuests_;
  int currentIndex_ = 0;
  std::optional<int> selectedIndex_;
  Subscriptions subscriptions_;
};
