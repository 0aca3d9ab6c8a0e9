#pragma once

#include <memory>

#include "base/coroutine_runner.h"
#include "base/event.h"
#include "board/cells/board_entry_model.h"
#include "board/flights/flight_space.h"
#include "options/game_global_settings.h"

class ITimeProvider;

struct FlightShape {
  // Units; on a way to the right it bulges downwards, if negative upwards.
  float arcHeight = GameGlobalSettings::ItemMovement::LINEAR_PATH_ARC_HEIGHT;
  // Reached half way.
  float maxSize = GameGlobalSettings::ItemMovement::NO_SIZE_INCREASE_MULTIPLIER;
  float pauseOnArrival = 0;
};

inline constexpr FlightShape kStraightFlight = {};
inline constexpr FlightShape kCollectibleFlight = {
    .arcHeight = GameGlobalSettings::ItemMovement::DEFAULT_ARC_HEIGHT,
    .maxSize = GameGlobalSettings::ItemMovement::DEFAULT_SIZE_INCREASE_MULTIPLIER};
inline constexpr FlightShape kPaymentFlight = {.arcHeight = -kCollectibleFlight.arcHeight,
                                               .maxSize = kCollectibleFlight.maxSize};
inline constexpr FlightShape kRegionKeyFlight = {.arcHeight = -kCollectibleFlight.arcHeight};
inline constexpr FlightShape kOrderFlight = {.pauseOnArrival =
                                                 GameGlobalSettings::Orders::DELIVERY_DELAY};

// One flight: where its picture is in each frame. What it shows has happened already. The screen
// starts it and follows it.
class ItemMoveInstanceModel : public std::enable_shared_from_this<ItemMoveInstanceModel> {
 public:
  static constexpr float kTimeLeft = -1;

  ItemMoveInstanceModel(ICoroutineRunner& runner, const ITimeProvider& time, FlightShape shape = {})
      : time_(time), routine_(runner), shape_(shape) {}
  virtual ~ItemMoveInstanceModel() = default;

  Vec2 MovePosition() const { return position_; }
  float SizeMultiplier() const { return size_; }
  bool IsMerging() const { return isMerging_; }
  bool IsDestinationChanged() const { return isDestinationChanged_; }
  bool IsMoveStopped() const { return isMoveStopped_; }
  bool IsDisposed() const { return isDisposed_; }

  void SetPoints(Vec2 origin, Vec2 destination);
  void StartMove(float seconds);
  void StartMove(Vec2 origin, FlightAnchor destination, float seconds);
  virtual void ChangeRoute(BoardEntryModel& newDestination, float seconds);  // while it flies
  void FinishMove();  // cuts it short: it ends in the next frame, where it is
  void Dispose();     // ends it without OnMovementFinished

  Event<> OnMovementStarted;  // again after each change of route
  Event<> OnMovementFinished;
  Event<EntryRef> OnRouteChanged;
  Event<> OnMoveStopped;
  Event<> OnDisposed;  // once, however it ends

 protected:
  virtual Routine FollowPath();
  Vec2 Destination() const { return PlaceOf(anchor_, destination_); }

  const ITimeProvider& time_;
  UniqueCoroutine routine_;
  Vec2 origin_;
  Vec2 destination_;
  Vec2 position_;
  float timer_ = 0;
  float duration_ = 0;
  bool isMerging_ = false;

 private:
  Routine Fly();
  void MoveTo(float share);

  const FlightShape shape_;
  FlightAnchor anchor_;
  float size_ = 1;
  bool isDestinationChanged_ = false;
  bool isMoveStopped_ = false;
  bool isDisposed_ = false;
};

using Flight = std::shared_ptr<ItemMoveInstanceModel>;
