#pragma once

#include <functional>
#include <list>
#include <optional>
#include <string>

#include "base/coroutine_runner.h"
#include "base/geometry.h"
#include "toolkit/view/object_pool.h"
#include "ui/canvas_id.h"
#include "ui/ui_hold.h"

class PersistentUIView;
class SpriteParticleUIView;
class TopBarRaiser;

// Sprites that burst out of one place and are pulled to a target. What is absent is as the
// template has it.
struct SpriteBurst {
  std::string sprite;
  Vec2 origin;  // on the screen
  Ref<Object> target;
  std::optional<int> count = {};
  std::optional<int> itemLevel = {};  // instead of a count: some sprites for each level
  std::optional<Vec2> size = {};
  std::optional<double> lifetime = {};  // seconds that each sprite flies
  std::optional<CanvasId> canvas = {};

  // With the seconds of the burst from and until which a counter may roll.
  std::function<void(float startTime, float endTime)> onFirstArrived = {};
  std::function<void()> onEachArrived = {};
  std::function<void()> onLastArrived = {};  // once; without a target, in the next frame
};

// Plays bursts on pooled views, and keeps the top bar in sight for them. One for the map.
class SpriteParticleControllerProvider : public Referable {
 public:
  SpriteParticleControllerProvider(const PersistentUIView& ui, TopBarRaiser& topBar,
                                   ICoroutineRunner& runner);
  ~SpriteParticleControllerProvider();

  void Play(SpriteBurst burst);

 private:
  struct ActiveBurst {
    Ref<SpriteParticleUIView> view;
    UIHold topBar;
    Subscriptions subscriptions = {};
  };

  SpriteParticleUIView& TakeView(const SpriteBurst& burst);

  TopBarRaiser& topBar_;
  ICoroutineRunner& runner_;
  Ref<Object> container_;
  ObjectPool pool_;
  std::list<ActiveBurst> bursts_;
};
