#pragma once

#include <optional>

#include "base/event.h"
#include "quests/choices/choice_settings.h"

// A question that the player is asked, and what he has answered.
class ChoiceModel {
 public:
  ChoiceModel(ChoiceSettings settings, bool isDecided)
      : settings_(std::move(settings)), isDecided_(isDecided) {}

  const ChoiceSettings& Settings() const { return settings_; }

  bool CanInteract(int decisionIndex) const;
  bool Interact(int decisionIndex);                        // false: refused, nothing changed
  const ChoiceDecisionSettings* SelectedDecision() const;  // null: none was taken on this one

  Event<int> OnDecisionTaken;  // its index

 private:
  const ChoiceSettings settings_;
  bool isDecided_;
  std::optional<int> selected_;
};
