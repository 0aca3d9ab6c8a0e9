#pragma once

#include "base/event.h"
#include "base/ref.h"
#include "liveops/kinds/race/race_data.h"

// One who takes part in a race: the player, or a rival.
class LiveOpsCompetitorModel : public Referable {
 public:
  LiveOpsCompetitorModel(LiveOpsCompetitorData& data, int pointsGoal)
      : data_(data), pointsGoal_(pointsGoal) {}
  virtual ~LiveOpsCompetitorModel() = default;

  virtual bool IsPlayer() const { return true; }
  int PointsGoal() const { return pointsGoal_; }
  int PointsEarned() const { return data_.pointsEarned; }  // never above the goal
  int LastDisplayedPoints() const { return data_.lastDisplayedPoints; }
  int Placement() const { return data_.placement; }  // from 1; -1: none yet
  bool HasEarnedPoints() const { return PointsEarned() > 0; }
  bool HasReachedGoal() const { return PointsEarned() >= pointsGoal_; }

  void SetPointsEarned(int points);
  void SetPlacement(int placement);
  void UpdatePoints() { data_.lastDisplayedPoints = PointsEarned(); }  // the screen shows them now

  Event<> OnPointsUpdated;
  Event<> OnPlacementChanged;

 private:
  LiveOpsCompetitorData& data_;
  const int pointsGoal_;
};

// Earns by himself, in steps of random length, also while the game is closed. Where he is follows
// from his record and the time alone: after a crash he has made the same steps.
class LiveOpsAICompetitorModel final : public LiveOpsCompetitorModel {
 public:
  LiveOpsAICompetitorModel(LiveOpsAICompetitorData& data, int pointsGoal)
      : LiveOpsCompetitorModel(data, pointsGoal), data_(data) {}

  bool IsPlayer() const override { return false; }
  const std::string& Name() const { return data_.name; }
  int AvatarId() const { return data_.avatarId; }

  void SetOff(DateTime now);     // nothing when he is on his way already
  bool CatchUpTo(DateTime now);  // false: he has earned nothing since
  DateTime ArrivalTime() const { return data_.lastPointsUpdate; }  // once he has reached the goal

 private:
  DateTime NextUpdateAfter(DateTime step) const;

  LiveOpsAICompetitorData& data_;
};
