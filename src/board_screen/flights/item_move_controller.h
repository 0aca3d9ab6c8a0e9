#pragma once

#include <functional>
#include <list>
#include <optional>
#include <string>
#include <string_view>

#include "board/flights/item_move_instance_model.h"
#include "board_screen/flights/item_move_view.h"
#include "ui/canvas_id.h"

// One picture that flies to a place of the screen, and follows that place.
struct TargetFlight {
  std::string sprite;
  Vec2 origin;  // on the screen
  Ref<Object> target;
  float seconds = 0.5f;
  CanvasId canvas = CanvasId::UIParticles;
  std::optional<float> size = {};         // of the picture; absent: that of an item on the board
  std::optional<float> arrivalSize = {};  // which it takes on the way
  std::string_view farewell = {};  // a clip of BoardEntryView that it plays where it has landed

  // Each is called once, however the flight ends; without a target, in the next frame.
  std::function<void()> onArrived = {};
  std::function<void()> onGone = {};  // after the farewell
};

// Shows the flights that do not end on a cell. Whoever owns the target hands them in:
//
//   flights.Fly(payment.instance, {.sprite = "coin", .origin = purse, .target = button,
//                                  .onArrived = [this] { model_.RaiseAnimationFinished(); }});
class ItemMoveController : public Referable {
 public:
  ItemMoveController(ItemMoveViewPool& pool, ICoroutineRunner& runner)
      : pool_(pool), runner_(runner) {}

  void Fly(const Flight& instance, TargetFlight flight);  // starts the instance too

 private:
  struct Shown {
    FlyingView view;
    TargetFlight flight;
    Subscription end = {};
  };
  using Place = std::list<Shown>::iterator;

  void Drop(const Flight& instance, TargetFlight flight);
  void HandleArrival(Place shown);
  void Release(Place shown);

  ItemMoveViewPool& pool_;
  ICoroutineRunner& runner_;
  std::list<Shown> shown_;
};
