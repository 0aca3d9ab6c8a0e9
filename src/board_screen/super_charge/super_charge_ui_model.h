#pragma once

#include "economy/super_charge/super_charge.h"
#include "ui/priority_trigger.h"

class IBoardModel;
class IEnergyModel;
class IPriorityTriggerManager;

// When the button and the popup of Elbow grease show, and what a press does.
class SuperChargeUIModel {
 public:
  SuperChargeUIModel(const IEnergyModel& energy, ISuperChargeModel& superCharge,
                     const IBoardModel& board, IPriorityTriggerManager& popupQueue);

  void Initialize();

  const ISuperChargeModel& SuperCharge() const { return superCharge_; }
  bool IsButtonActive() const { return isButtonActive_; }
  bool IsPopupActive() const { return isPopupActive_; }
  bool AnyLevelUnlocked() const { return anyLevelUnlocked_; }  // and the popup has yet to tell it

  void TryEnable();  // the board opens
  void Disable();    // it closes

  void HandleButtonInteraction();
  void HandlePopupLevelChoiceInteraction();
  void HandlePopupClosed();

  Event<> OnButtonActiveStateChanged;
  Event<> OnPopupActiveStateChanged;
  Event<int> OnLevelEnabled;  // AnyLevelUnlocked holds by now

 private:
  bool ValidateInteraction() const;
  void HandleLevelEnabled(int levelId);
  void HandlePriorityTriggered(PriorityTurn turn);
  void SetButtonActive(bool isActive);
  void SetPopupActive(bool isActive);

  const IEnergyModel& energy_;
  ISuperChargeModel& superCharge_;
  const IBoardModel& board_;
  IPriorityTriggerManager& popupQueue_;
  bool isButtonActive_ = false;
  bool isPopupActive_ = false;
  bool anyLevelUnlocked_ = false;
  PriorityTrigger trigger_{PriorityTriggerType::SuperCharge};
  PriorityTurn turn_;
  Subscriptions subscriptions_;
};
