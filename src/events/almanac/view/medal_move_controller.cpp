/*
 * Turns each medal flight that the model announces into a burst of sprites, and disposes of the
 * flight when the last one has arrived.
 */
#include "events/almanac/view/medal_move_controller.h"

#include "board/flights/screen_flights.h"
#include "events/almanac/view/reward_track_ui_controller.h"
#include "hud/view/sprite_particle_controller_provider.h"
#include "platform/engine/scene/object.h"

void ZidezadePassMedalMoveController::Initialize() {
  medals_ = model_.OnInstanceModelCreated.Subscribe([this](Vec2 origin, const Flight& flight) {
    // With the book closed the target is an empty Ref. The callback copies the flight, since the
    // reference may not outlast this call.
    bursts_.Play({.sprite = "medal",
                  .origin = origin,
                  .target = book_.IsViewActive() ? Ref(book_.CurrentPointsEntry()) : Ref<Object>(),
                  .count = 3,
                  .size = Vec2{140, 140},
                  .onLastArrived = [flight] { flight->Dispose(); }});
  });
}
