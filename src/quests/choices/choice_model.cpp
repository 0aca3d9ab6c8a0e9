/*
 * Lets a choice be decided once: Interact closes it before raising OnDecisionTaken, so a listener
 * that calls Interact again is refused.
 */
#include "quests/choices/choice_model.h"

bool ChoiceModel::CanInteract(int decisionIndex) const {
  return !isDecided_ && decisionIndex >= 0 && decisionIndex < std::ssize(settings_.decisions);
}

bool ChoiceModel::Interact(int decisionIndex) {
  if (!CanInteract(decisionIndex)) return false;
  isDecided_ = true;
  selected_ = decisionIndex;
  OnDecisionTaken.Raise(decisionIndex);
  return true;
}

const ChoiceDecisionSettings* ChoiceModel::SelectedDecision() const {
  return selected_ ? &settings_.decisions[*selected_] : nullptr;
}
