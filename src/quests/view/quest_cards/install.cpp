/*
 * Puts the icon database into the application's scope and registers the card views with Templates,
 * each under its class name. QuestCardsDoor() only returns a Feature that carries the install
 * function; nothing is registered until that function runs.
 */
#include "base/feature.h"
#include "platform/engine/scene/templates.h"
#include "quests/view/quest_cards/quest_card.h"
#include "toolkit/resources_database.h"

static void InstallQuestCards(Scope& application) {
  AddDatabase<QuestIconDatabase>(application);

  Templates& templates = application.Get<Templates>();
  templates.Register<QuestUIElement>("QuestUIElement");
  templates.Register<QuestObjectiveEntryView>("QuestObjectiveEntryView");
  templates.Register<QuestProgressContainerView>("QuestProgressContainerView");
  templates.Register<QuestCurrencyObjectiveView>("QuestCurrencyObjectiveView");
  templates.Register<QuestLevelObjectiveView>("QuestLevelObjectiveView");
  templates.Register<GoToStationView>("GoToStationView");
}

Feature QuestCardsDoor() { return {.application = InstallQuestCards}; }
