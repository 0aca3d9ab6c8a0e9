#pragma once

#include "base/event.h"
#include "base/ref.h"
#include "ui/interactable.h"

// A button of the bars, or a badge: whether it is shown and can be pressed. The feature that owns
// the screen behind it listens to the three interactions.
class BaseHUDButtonModel : public IInteractable, public Referable {
 public:
  bool IsActive() const { return isActive_; }
  virtual void SetActive(bool isActive);
  bool IsInteractable() const override { return isInteractable_; }
  void SetInteractable(bool isInteractable) override;

  virtual void Toggle() { OnToggleInteraction.Raise(); }
  virtual void Open() { OnOpenInteraction.Raise(); }
  virtual void Close() { OnCloseInteraction.Raise(); }

  Event<> OnActiveStateChanged;
  Event<> OnInteractableStateChanged;
  Event<> OnToggleInteraction;
  Event<> OnOpenInteraction;
  Event<> OnCloseInteraction;

 private:
  bool isActive_ = false;
  bool isInteractable_ = true;
};

inline void BaseHUDButtonModel::SetActive(bool isActive) {
  if (isActive_ == isActive) return;
  isActive_ = isActive;
  OnActiveStateChanged.Raise();
}

inline void BaseHUDButtonModel::SetInteractable(bool isInteractable) {
  if (isInteractable_ == isInteractable) return;
  isInteractable_ = isInteractable;
  OnInteractableStateChanged.Raise();
}

// These three live as long as the game session.

class OpenBoardModel : public BaseHUDButtonModel {};

class OpenStorageInventoryModel : public BaseHUDButtonModel {};

enum class OpenQuestsButtonLocation { World, Board };

class OpenQuestsModel : public BaseHUDButtonModel {
 public:
  OpenQuestsButtonLocation CurrentLocation() const { return location_; }  // of the last press
  void SetCurrentLocation(OpenQuestsButtonLocation location) { location_ = location; }

 private:
  OpenQuestsButtonLocation location_ = OpenQuestsButtonLocation::World;
};
