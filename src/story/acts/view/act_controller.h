/*
 * After construction it needs one call of Initialize; from then on it acts only through event
 * callbacks. Everything passed in is kept by reference and must outlive it. What it carries from
 * one event to the next is the pair of holds that HideHud fills and ShowHud empties.
 */
#pragma once

#include "base/event.h"
#include "ui/ui_hold.h"

class ActContainerView;
class ActDirectorController;
class ActDirectorModel;
class ActStageController;
class ActTutorialStepModel;
class IActManagerModel;
class ICloseableUIManager;
class IInfiniteEnergyModel;
class IQuestManagerModel;
class MapView;
class PersistentUIView;

// Clears the screen of bars and markers while acts play. At a start it shows the map as the acts
// that are over have left it.
class ActController {
 public:
  ActController(ActDirectorController& directorController, const ActDirectorModel& director,
                const ActTutorialStepModel& tutorialStep, const IActManagerModel& schedule,
                const IQuestManagerModel& quests, ActStageController& stage, MapView& map,
                const PersistentUIView& ui, ICloseableUIManager& screens,
                IInfiniteEnergyModel& tea);

  void Initialize();

 private:
  void SyncActs();
  void SyncAct(ActContainerView& act);
  void ActivateChosenLook(const ActContainerView& act);
  bool IsLatest(const ActContainerView& act) const;

  void StartAct();
  // May do nothing: while another act is scheduled or playing, the screen stays cleared.
  void EndAct();
  void HideHud();
  void ShowHud();

  ActDirectorController& directorController_;
  const ActDirectorModel& director_;
  const ActTutorialStepModel& tutorialStep_;
  const IActManagerModel& schedule_;
  const IQuestManagerModel& quests_;
  ActStageController& stage_;
  MapView& map_;
  const PersistentUIView& ui_;
  ICloseableUIManager& screens_;
  IInfiniteEnergyModel& tea_;
  UIHold hudInput_;
  UIHold warmTea_;
  // Declared last and so destroyed first, before the holds that its callbacks change.
  Subscriptions subscriptions_;
};
