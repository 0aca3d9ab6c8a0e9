#pragma once

#include <memory>
#include <string>

#include "base/coroutine_runner.h"
#include "base/event.h"
#include "base/scope.h"
#include "platform/engine/scene/object.h"

class Attributes;
class Painter;
struct Shown;

// Gives a scene object a meaning. It may run routines: they end when it is hidden or destroyed.
class Component : public ICoroutineRunner {
 public:
  explicit Component(Object& object) : object_(object) {}
  ~Component() override;

  Object& GetObject() const { return object_; }
  Stage& GetStage() const { return object_.GetStage(); }
  template <class T>
  T& Service() const {  // from the scope that the tree hangs on
    return object_.GetScope().template Get<T>();
  }

  bool IsEnabled() const { return isEnabled_; }  // shown, in a shown parent

  RunHandle StartCoroutine(Routine routine) override;  // only while it is enabled
  void StopCoroutine(const RunHandle& run) override { run.Stop(); }
  void StopAllCoroutines() override;
  std::string Name() const override { return object_.name; }

  // What stands in the template.
  virtual void Read(const Attributes& attributes) {}

  // Called by the stage. Created: the whole template stands, children are told first. Enabled:
  // parents first. Disabled and destroyed: children first. What is made while others are still told
  // of their creation is created and enabled at once.
  virtual void OnCreated() {}
  virtual void OnEnabled() {}
  virtual void OnStarted() {}  // before its first update
  virtual void OnDisabled() {}
  virtual void OnDestroyed() {}
  virtual void Update() {}      // only after SetUpdating(true)
  virtual void LateUpdate() {}  // after motions; only after SetUpdating(true)

  virtual void Draw(Painter& painter, const Shown& shown) {}

 protected:
  void SetUpdating(bool isUpdating);
  void Listen(Subscription subscription) { subscriptions_ += std::move(subscription); }

  // Dropped by the engine before any destructor runs.
  Subscriptions subscriptions_;

 private:
  friend class Object;
  friend class Stage;

  enum class Creation { Ahead, UnderWay, Over };

  Object& object_;
  std::unique_ptr<CoroutineRunner> runner_;
  Creation creation_ = Creation::Ahead;
  bool isEnabled_ = false;
  bool isStarted_ = false;
  bool isUpdating_ = false;
  bool isListed_ = false;  // among those that the stage updates
};
