/*
 * Declares the presenter between the choices model and its popup. It owns no model or view, just a
 * running feedback and its subscriptions, so everything passed to the constructor has to outlive
 * it.
 */
#pragma once

#include "base/coroutine_runner.h"
#include "toolkit/lazy.h"

class CharacterReactionsDatabase;
class CharactersSpriteDatabase;
class ChoicesPopupUIView;
class CollectAnnouncer;
class CollectibleItemMoveModel;
class IChoicesManagerModel;
class ILocalizationProvider;
class ItemProgressionModel;
class RewardUtils;
struct ChoiceDecisionSettings;
struct ChoiceSettings;

// Asks the active choice and shows its outcome. A tap then lets what it has brought fly, and the
// popup closes when that has arrived.
class ChoicesPopupUIController {
 public:
  ChoicesPopupUIController(IChoicesManagerModel& model, const ILazy<Ref<ChoicesPopupUIView>>& view,
                           const CharactersSpriteDatabase& portraits,
                           const CharacterReactionsDatabase& reactions,
                           const ILocalizationProvider& texts, const RewardUtils& rewardRows,
                           ItemProgressionModel& itemPage, CollectAnnouncer& collected,
                           const CollectibleItemMoveModel& flights, ICoroutineRunner& runner);

  // Call it once: the model's events are subscribed here, and a second call would handle each of
  // them twice.
  void Initialize();

 private:
  // Use this rather than view_, since it also connects the clicks when the popup is first created.
  ChoicesPopupUIView& View();
  void Enable();
  void Disable();
  void ShowDecisions(const ChoiceSettings& choice);
  void ShowOutcome(const ChoiceDecisionSettings& decision);
  void HandleAttemptClose();
  Routine PlayFeedback(ChoiceDecisionSettings decision);

  IChoicesManagerModel& model_;
  const ILazy<Ref<ChoicesPopupUIView>>& view_;
  const CharactersSpriteDatabase& portraits_;
  const CharacterReactionsDatabase& reactions_;
  const ILocalizationProvider& texts_;
  const RewardUtils& rewardRows_;
  ItemProgressionModel& itemPage_;
  CollectAnnouncer& collected_;
  const CollectibleItemMoveModel& flights_;
  // Doubles as the guard against a second tap while rewards are flying.
  UniqueCoroutine feedback_;
  // Declared last, so destroyed first: the callbacks, which capture this, go before the other
  // members do.
  Subscriptions subscriptions_;
};
