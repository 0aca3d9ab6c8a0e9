/*
 * Fills the screen between two days with text, switches it between its two looks, and starts and
 * stops its timeline.
 */
#include "story/animatics/view/new_day_transition_view.h"

#include <fmt/core.h>

#include "toolkit/localization_provider.h"

// The id becomes part of the keys, so chapterId has to be set before the card is enabled: 3 reads
// Main/day_transition_3_title and Main/day_transition_3_body.
void ChapterTransitionView::OnEnabled() {
  const auto& texts = Service<ILocalizationProvider>();
  titleText_->SetText(texts.GetTranslation(fmt::format("Main/day_transition_{}_title", chapterId)));
  descriptionText_->SetText(
      texts.GetTranslation(fmt::format("Main/day_transition_{}_body", chapterId)));
}

void NewDayTransitionView::ChangeState(DayTransitionState state, std::string_view dayText) {
  const bool isNewDay = state == DayTransitionState::NewDay;
  (isNewDay ? newDayText_ : completeDayText_)->SetText(dayText);
  completeDay_->SetActive(!isNewDay);
  newDay_->SetActive(isNewDay);
}

void NewDayTransitionView::Play() {
  GetObject().SetActive(true);
  director_->Play();
}

void NewDayTransitionView::Hide() {
  director_->Stop();
  GetObject().SetActive(false);
}
