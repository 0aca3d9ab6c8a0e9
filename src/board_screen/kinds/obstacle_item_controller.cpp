/*
 * Shows how much of an obstacle is left, and holds back the model's TryBreak until the cloud of a
 * sweep is over. Without effects the call comes at once.
 */
#include "board_screen/kinds/obstacle_item_controller.h"

#include "items/obstacles/obstacle_item_model.h"

void ObstacleItemController::Enable() {
  subscriptions_ += PartOfItem<ObstacleItemModel>()->OnStagesAdvanced.Subscribe(
      [this](int, int) { HandleStagesAdvanced(); });
  SyncView();
  // An obstacle may come on show with its stages already done, and no event would follow to break
  // it.
  TryBreak();
}

void ObstacleItemController::SyncView() {
  const auto* obstacle = PartOfItem<ObstacleItemModel>();
  if (!obstacle || !services_.UseEffects()) return;
  view_.ShowEffect(CellEffect::ObstacleItem, true);
  // At stage 1 of 4 this is 0.25, and the effect is filled to 0.75.
  const float swept = static_cast<float>(obstacle->CurrentStageIndex()) / obstacle->TotalStages();
  view_.Effect(CellEffect::ObstacleItem).SetFill(1 - swept);
}

// A transition that is cut short never loses the break.
void ObstacleItemController::Disable() {
  if (transition_.IsActive()) TryBreak();
}

void ObstacleItemController::HandleStagesAdvanced() {
  SyncView();
  if (!services_.UseEffects()) return TryBreak();
  const Ending dust = view_.Effect(CellEffect::ObstacleStageTransition)
                          .Play("ObstacleStageTransitionEffectAnimation");
  transition_ = dust.OnOver().Subscribe([this] {
    view_.ShowEffect(CellEffect::ObstacleStageTransition, false);
    TryBreak();
  });
}

void ObstacleItemController::TryBreak() {
  // Cleared before the call, which may end this controller: Disable must not find the transition
  // active and try again.
  transition_ = {};
  if (auto* obstacle = PartOfItem<ObstacleItemModel>()) obstacle->TryBreak();
}
