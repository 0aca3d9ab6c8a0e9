#pragma once

#include "base/coroutine_runner.h"
#include "features/cloud_save/cloud_save_model.h"
#include "toolkit/lazy.h"
#include "toolkit/localized_text.h"
#include "ui/ui_hold.h"

class CloudSaveConfirmationPopupUIView;
class CloudSaveInfoUIView;
class CloudSavePopupUIView;
class IActState;
class IFadeToBlackSceneTransition;
class IGameSettingsModel;
class IIAPManager;
class IPopupManager;
class IPriorityTriggerManager;
class ITimeProvider;
class Input;
class QuestDays;
class Scenes;

// Holds the game while another save may take its place: its time stands, and nothing is paid.
class StandStill {
 public:
  StandStill(ITimeProvider& time, IIAPManager& payments) : time_(time), payments_(payments) {}
  ~StandStill() { End(); }
  void Begin();
  void End();

 private:
  ITimeProvider& time_;
  IIAPManager& payments_;
  float timeScale_ = 1;
  bool isHolding_ = false;
  UIHold hold_;
};

// Asks the player which of his two games goes on, between two scenes of the story. There is no way
// past the question.
class CloudSaveController {
 public:
  CloudSaveController(CloudSaveModel& model, const ILazy<Ref<CloudSavePopupUIView>>& popup,
                      const ILazy<Ref<CloudSaveConfirmationPopupUIView>>& confirmation,
                      IPersistence& persistence, const IDateTimeProvider& clock,
                      const IGameSettingsModel& settings, const ILocalizationProvider& texts,
                      IPopupManager& alerts, IFadeToBlackSceneTransition& fade, Scenes& scenes,
                      const Input& input, ICoroutineRunner& runner, StandStill& standStill,
                      const QuestDays& days);

  // Those of the map, which live as long as the session. No scene begins before it is clear whose
  // game it belongs to.
  void JoinStory(const IActState& acts, IPriorityTriggerManager& popups);

 private:
  static Routine OpenWhenSeen(CloudSaveController& self);
  static Routine HoldStory(CloudSaveController& self);
  static Routine FollowFinger(CloudSaveController& self);
  bool IsInScene() const;
  void Open();
  void FillCard(CloudSaveInfoUIView& card, const GameSaveFile& save, DateTime playedUtc) const;
  void Ask(CloudSaveInfoUIView& card, const std::string& text, void (CloudSaveModel::*answer)());
  void TakeBack();  // the tap on a parcel
  void CloseAll();
  void TellOfNewerGame();

  CloudSaveModel& model_;
  const ILazy<Ref<CloudSavePopupUIView>>& lazyPopup_;
  const ILazy<Ref<CloudSaveConfirmationPopupUIView>>& lazyConfirmation_;
  IPersistence& persistence_;
  const IDateTimeProvider& clock_;
  const IGameSettingsModel& settings_;
  const ILocalizationProvider& texts_;
  IPopupManager& alerts_;
  IFadeToBlackSceneTransition& fade_;
  Scenes& scenes_;
  const Input& input_;
  StandStill& standStill_;
  const QuestDays& days_;
  const IActState* acts_ = nullptr;            // null until there is a map
  IPriorityTriggerManager* popups_ = nullptr;  // null until there is a map
  LocalizedText replaceCloudText_{texts_, "Generic/generic_save_replace_cloud"};
  LocalizedText replaceLocalText_{texts_, "Generic/generic_save_replace_local"};
  LocalizedText levelText_{texts_, "Generic/generic_level_number"};
  LocalizedText dayText_{texts_, "Main/new_day_index"};

  Ref<CloudSavePopupUIView> popup_;  // empty until there is something to choose
  UniqueCoroutine opening_;
  UniqueCoroutine holding_;
  UniqueCoroutine finger_;
  Subscriptions subscriptions_;
};
