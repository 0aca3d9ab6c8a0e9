/*
 * Declares the one switch for the buttons that stay on the screen, and the way to the bottom bar
 * and the badges. Other code needs only the interface; the model behind it adds Initialize, which
 * ties it to the current map.
 */
#pragma once

#include "base/event.h"

class IActState;
class IBadgeManagerModel;
class IBottomBarModel;
class ICloseableUIManager;
class IConnectionVerifier;
class ITutorialStepStateProvider;

// Switches all buttons of the bars, the badges and the back key together; one for the game session.
class IPersistentUIModel {
 public:
  virtual ~IPersistentUIModel() = default;

  virtual IBottomBarModel& BottomBar() const = 0;
  virtual IBadgeManagerModel& BadgesManager() const = 0;

  // OnButtonsInteractableChanged follows every call, even one that repeats the current state.
  virtual void SetAllButtonsInteractableState(bool isInteractable) = 0;
  // This one does not raise OnButtonsInteractableChanged.
  virtual void SetBoardInteractableState(bool isInteractable) = 0;  // the board's button alone

  Event<bool> OnButtonsInteractableChanged;
};

class PersistentUIModel : public IPersistentUIModel {
 public:
  PersistentUIModel(IBottomBarModel& bottomBar, IBadgeManagerModel& badges,
                    ICloseableUIManager& stack, const IConnectionVerifier& connection);

  IBottomBarModel& BottomBar() const override { return bottomBar_; }
  IBadgeManagerModel& BadgesManager() const override { return badges_; }

  // The lessons are kept by reference in a subscription, so they must live until the next call or
  // the model's end.
  void Initialize(const IActState& acts, const ITutorialStepStateProvider& lessons);  // each map
  void SetAllButtonsInteractableState(bool isInteractable) override;
  void SetBoardInteractableState(bool isInteractable) override;

 private:
  IBottomBarModel& bottomBar_;
  IBadgeManagerModel& badges_;
  ICloseableUIManager& stack_;
  const IConnectionVerifier& connection_;
  Subscriptions subscriptions_;
};
