/*
 * Switches the parts of the quest screen on and off and looks up the colours of a state. The
 * methods keep no state of their own: each call sets every part it governs, so calls may come in
 * any order and be repeated.
 */
#include "quests/view/screen/quest_details_view.h"

#include <fmt/core.h>

#include "toolkit/sequences.h"
#include "ui/view/canvas_sorting.h"

const QuestDetailsGradientsEntry& QuestDetailsDatabase::GetByState(QuestState state) const {
  return First(
      entries, [state](const QuestDetailsGradientsEntry& entry) { return entry.state == state; },
      fmt::format("Could not find QuestDetailsGradientsEntry of state {}!", NameOf(state)));
}

// Each part belongs to one state and all four are set on each call, so at most one is visible and
// nothing is left over from the state before.
void QuestDetailsObjectivesUIView::ChangeState(QuestState state) {
  locked_->SetActive(state == QuestState::Locked);
  completed_->SetActive(state == QuestState::Completed);
  completeButton_->GetObject().SetActive(state == QuestState::ReadyToComplete);
  inProgress_->SetActive(state == QuestState::Current);
}

void QuestDetailsObjectivesUIView::SetProgress(int current, int goal, std::string_view icon) {
  fillBar_->UpdateSlider(static_cast<float>(current), static_cast<float>(goal));
  fillBarIcon_->SetSprite(icon);
}

void QuestDetailsUIView::SetHasQuest(bool hasQuest) {
  activeQuest_->GetObject().SetActive(hasQuest);
  noMoreQuests_->SetActive(!hasQuest);
}

void QuestDetailsUIView::SetPurseInFront(bool isInFront) {
  // Coins fly on the particle layer, so the purse is lifted there while they do.
  SetCanvas(*purse_, isInFront ? CanvasId::UIParticles : CanvasId::PersistentUIPopupOverlays);
}

void QuestDetailsUIView::SetChoiceStatus(ChoiceStatus status) {
  ShowChoiceStatus(*choice_, status);
}

// Disabled hides the sign, Pending shows it without the mark, and Complete shows it with the mark.
void ShowChoiceStatus(QuestDayElementChoiceIndicator& indicator, ChoiceStatus status) {
  indicator.GetObject().SetActive(status != ChoiceStatus::Disabled);
  indicator.SetChoiceStatus(status == ChoiceStatus::Complete);
}
