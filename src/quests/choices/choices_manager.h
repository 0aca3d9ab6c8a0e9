#pragma once

#include "base/event.h"

class ChoiceModel;

enum class ChoiceStatus { Disabled, Pending, Complete };  // Disabled: the quest has no choice

// The questions that some quests ask when they are about to be paid. Each is decided once. Quests
// are named by their Id, 1 to 30.
class IChoicesManagerModel {
 public:
  virtual ~IChoicesManagerModel() = default;

  virtual ChoiceStatus GetChoiceStatus(int questId) const = 0;
  virtual ChoiceStatus GetActiveChoiceStatus() const = 0;
  virtual ChoiceModel* ActiveChoice() const = 0;    // null: none
  virtual ChoiceModel* GetChoice(int questId) = 0;  // it becomes the active one

  virtual void OnOpenChoiceInteract(int questId) = 0;  // asks; only while the choice is pending
  virtual void OnCloseChoiceInteract() = 0;            // the outcome has been seen

  Event<> OnOpen;
  Event<> OnDecisionTaken;  // recorded and paid
  Event<> OnDecisionFlowFinished;
};
