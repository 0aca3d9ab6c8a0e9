/*
 * Draws the level and the share of experience, but only when the stars land. A change of either is
 * stored through HoldBack, and the stored number is never drawn: its release calls SyncView, which
 * reads the model afresh. Landing stars release through HandleDynamicUpdateSet, and
 * OnFeedbackEnded releases what still waits.
 */
#include "hud/view/counters/level_controller.h"

#include <string>

#include "economy/level/level.h"
#include "options/game_global_settings.h"

LevelController::LevelController(LevelView& view, const CollectibleArrivals& arrivals,
                                 const ILevelModel& model)
    : BaseTopBarElementController(view, arrivals,
                                  GameGlobalSettings::ItemCategories::EXPERIENCE_CATEGORIES),
      model_(model),
      view_(view) {}

void LevelController::Initialize() {
  SyncView();
  modelChanges_ +=
      model_.OnLevelChange.Subscribe([this](int level, const auto&) { HoldBack(level); });
  modelChanges_ += model_.OnExperienceChange.Subscribe(
      [this](int, int experience, int) { HoldBack(experience); });
  // No star flies for a level that new settings have made due.
  modelChanges_ += model_.OnFeedbackEnded.Subscribe([this] { ImmediateUpdate(); });
}

void LevelController::HandleDynamicUpdateSet(float, float endTime) {
  // Done before the view is tested, so that a hidden counter is brought up to date too; only the
  // shine needs an enabled one.
  heldBack_.Update();
  if (view_->IsEnabled()) dynamicUpdate_.Start(Shine(*this, endTime));
}

Routine LevelController::Shine(LevelController& self, float seconds) {
  self.view_->PlayShineAnimation();
  co_await Seconds(seconds);
  self.EndCallback();
}

void LevelController::SyncView() {
  // As floats, since 30 / 120 in whole numbers would give 0 and not 0.25.
  const auto experience = static_cast<float>(model_.Experience());
  const auto objective = static_cast<float>(model_.ExperienceObjective());
  // At the highest level the bar is full, and the objective plays no part.
  view_->SetExperienceRatio(model_.IsMaxLevel() ? 1 : experience / objective);
  view_->SetText(std::to_string(model_.Level()));
}
