/*
 * Checks whether a player has come far enough to be asked, by quests and tutorial steps.
 */
#pragma once

#include "progress/quest_progress.h"
#include "ui/popup_trigger_requirements_settings.h"

inline bool AreRequirementsComplete(const PopupTriggerRequirementsSettings& requirements,
                                    const IQuestProgress& quests,
                                    const ITutorialStepStateProvider& lessons) {
  /* With a minimum of 5, four quests fail and five pass. */
  if (quests.CompletedQuestCount() < requirements.minimumCompletedQuests) return false;
  /* Without tutorial requirements the quests alone decide. */
  return !requirements.tutorialRequirements ||
         lessons.AreStepsComplete(*requirements.tutorialRequirements);
}
