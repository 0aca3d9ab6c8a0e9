#pragma once

// A button, or the model of one, that can be switched off.
class IInteractable {
 public:
  virtual ~IInteractable() = default;

  virtual bool IsInteractable() const = 0;
  virtual void SetInteractable(bool isInteractable) = 0;
};
