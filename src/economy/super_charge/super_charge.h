#pragma once

#include "base/event.h"
#include "base/ref.h"

enum class BoardItemType;
enum class ToastNotificationType;

// Elbow grease: while it is on, a tap on a generator takes more energy and drops a higher level.
class ISuperChargeModel : public Referable {
 public:
  static constexpr int kNoLevel = -1;

  virtual ~ISuperChargeModel() = default;

  virtual bool IsEnabled() const = 0;  // a level is unlocked
  virtual bool IsActive() const = 0;   // switched on
  virtual int CurrentLevelId() const = 0;
  virtual int CurrentEnergyCost() const = 0;
  virtual int CurrentDropLevels() const = 0;     // by which drops rise at most
  virtual int CurrentMaxLevel() const = 0;       // the highest that is unlocked
  virtual int CurrentMaxEnergyCost() const = 0;  // of the highest that is unlocked
  virtual int CurrentMaxDropLevels() const = 0;
  virtual bool IsCurrentMaxLevelFirst() const = 0;        // there is no lower one
  virtual bool IsCurrentLevelAtMaxAvailable() const = 0;  // it is the last one there is
  virtual bool IsCurrentMaxLevelAtMaxAvailable() const = 0;
  virtual bool IsPopupLevelChoiceAvailable() const = 0;

  virtual void IncrementActiveBuff() = 0;  // off, through the unlocked levels, and off again
  virtual void HandleInfiniteEnergyActivationRequest() = 0;  // switches off

  // For a tap on a generator of that type.
  virtual bool IsItemForbidden(BoardItemType source) const = 0;
  virtual int GetEnergyBuffForCurrentSource(BoardItemType source) const = 0;  // its whole cost
  // What to add to the id of the drop.
  virtual int GetDropBuffForCurrentSource(int dropItemId, BoardItemType source) const = 0;
  virtual void HandleSuccessfulSourceTap(BoardItemType source) = 0;
  virtual void HandleNoEnergySourceTap(BoardItemType source) = 0;

  void HandleSelectedLevelChanged() const { OnLevelChanged.Raise(CurrentLevelId()); }
  void RaiseInvalidInputTriggered(ToastNotificationType why) const {
    OnInvalidInputTriggered.Raise(why);
  }

  Event<> OnUpdated;          // stepped or switched off
  Event<int> OnLevelEnabled;  // the id of a level that has just been unlocked
  Event<int> OnLevelChanged;  // the id that the player is to be told of, or kNoLevel
  Event<ToastNotificationType> OnInvalidInputTriggered;
};
