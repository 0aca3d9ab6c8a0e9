#pragma once

#include <vector>

#include "base/error.h"
#include "ui/hud_button_model.h"

enum class BadgeId {
  IAPRaffleBundle = 1,
  SpecialOrders,
  IAPProgressionBundle,
  IAPUserCategorizationBundle,
  IAPOrderBundle,
  ZidezadePassEvent,
  BoardZidezadePassEvent,
  UserFeedback,
  DashEvent,
  IAPDailyBundle,
  FindingsEvent,
  IAPLiveOpsBundle,
};

enum class BadgeLocation { World = 1, Board };

// A small button at the edge of the screen. It is shown while its side of the game is, and there is
// something behind it.
class IBadgeModel : public BaseHUDButtonModel {
 public:
  explicit IBadgeModel(BadgeId id, BadgeLocation location = BadgeLocation::World)
      : id_(id), location_(location) {}

  BadgeId Id() const { return id_; }
  BadgeLocation Location() const { return location_; }
  virtual void Initialize() { Update(); }
  void SetActive(bool isSideShown) final {
    isSideShown_ = isSideShown;
    Update();
  }

 protected:
  virtual bool HasSomething() const = 0;
  void Update() { BaseHUDButtonModel::SetActive(isSideShown_ && HasSomething()); }

 private:
  const BadgeId id_;
  const BadgeLocation location_;
  bool isSideShown_ = location_ == BadgeLocation::World;  // every map begins there
};

// All badges; one for the game session. A badge leaves it when it ends with its map.
class IBadgeManagerModel : public IInteractable {
 public:
  virtual std::vector<IBadgeModel*> Badges() const = 0;  // in the order in which they came
  virtual bool IsAnyActive(BadgeLocation location) const = 0;
  virtual IBadgeModel& GetBadge(BadgeId id) const = 0;  // throws when there is none

  virtual void RegisterBadge(IBadgeModel& badge) = 0;  // throws when its id is taken
  virtual void Initialize() = 0;
  virtual void ShowAll(BadgeLocation location) = 0;
  virtual void HideAll(BadgeLocation location) = 0;
};

class BadgeManagerModel : public IBadgeManagerModel {
 public:
  std::vector<IBadgeModel*> Badges() const override;
  bool IsAnyActive(BadgeLocation location) const override;
  IBadgeModel& GetBadge(BadgeId id) const override;
  bool IsInteractable() const override;  // all are
  void SetInteractable(bool isInteractable) override;

  void RegisterBadge(IBadgeModel& badge) override;
  void Initialize() override;
  void ShowAll(BadgeLocation location) override { SetActive(location, true); }
  void HideAll(BadgeLocation location) override { SetActive(location, false); }

 private:
  IBadgeModel* Find(BadgeId id) const;
  void SetActive(BadgeLocation location, bool isActive);

  std::vector<Ref<IBadgeModel>> badges_;
};
