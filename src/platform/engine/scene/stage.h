#pragma once

#include <map>
#include <memory>
#include <vector>

#include "base/event.h"
#include "base/frame_clock.h"
#include "base/routine.h"
#include "platform/engine/scene/object.h"

class Component;
class DrawnPicture;
class LayoutQueue;
class Painter;
class TextSetter;

inline constexpr Vec2 kScreenSize = {1080, 1920};

// An object as it is seen in this frame, with everything that it inherits.
struct Shown {
  Object* object;
  Pose pose;  // of its top left corner on the screen
  Vec2 size;
  Rect clip;  // of the screen
  float opacity;
  int layer;
  bool isInteractable;
};

// The scene tree of one game and the order in which its components are called.
class Stage {
 public:
  Stage(const FrameClock& clock, RoutineScheduler& scheduler, Scope& scope);
  ~Stage();

  Object& Root() { return *root_; }  // as large as the screen
  const FrameClock& Clock() const { return clock_; }
  RoutineScheduler& Scheduler() { return scheduler_; }

  // Absent in a game without a window; texts are measured there too.
  Painter* painter = nullptr;
  TextSetter* texts = nullptr;

  // What the window shows: the screen, and in a taller one some of what lies above and below it.
  Rect Seen() const;
  Event<> OnSeenChanged;

  // Tells the components of a finished subtree that they were created, and enables them.
  void Announce(Object& object);

  void Update();  // components
  void LateUpdate();
  void Layout();
  void Draw();                                                         // nothing without a painter
  void DrawInto(DrawnPicture& picture, Object& object, Color ground);  // by itself
  Event<> OnDrawn;  // what is drawn now lies over everything; the last moment for a screenshot
  void FreeDestroyed();

  // The last picture of a subtree that has just been hidden goes on being drawn, ever paler. It
  // takes no touches, and ends when the subtree is shown again or destroyed.
  void FadeAway(Object& hidden, float seconds);
  void ForgetFading(const Object& object);

  // All active objects with components, back to front: what is drawn last is touched first.
  const std::vector<Shown>& CollectShown();
  const std::vector<Shown>& LastShown() const { return shown_; }  // as it was last collected

  LayoutQueue& Layouts() { return *layouts_; }

 private:
  friend class Component;
  friend class Object;

  struct Fading {
    Ref<Object> object;
    std::vector<std::pair<Ref<Object>, Shown>> picture;  // a part of it may die sooner
    double start;
    float seconds;
  };
  const std::vector<Shown>& CollectDrawn();  // with what fades

  void Enable(Object& object);
  void Disable(Object& object);
  void Destroy(Object& object);
  void CallUpdating(const char* what, void (*call)(Component&));
  void DrawAll(const std::vector<Shown>& all, const Rect& whole);
  void Collect(Object& top, const Shown& around, std::vector<Shown>& all);
  void CollectShown(Object& object, const Shown& parent, std::vector<Shown>* layer);

  const FrameClock& clock_;
  RoutineScheduler& scheduler_;
  std::unique_ptr<LayoutQueue> layouts_;
  std::vector<Ref<Component>> starting_;
  std::vector<Ref<Component>> updating_;
  std::vector<Ref<Object>> dying_;                  // destroyed at the end of the frame
  std::vector<std::unique_ptr<Object>> destroyed_;  // freed at the end of the frame
  Rect lastSeen_ = {0, 0, kScreenSize.x, kScreenSize.y};
  std::vector<Shown> shown_;
  std::vector<Shown> drawn_;
  std::vector<Fading> fading_;
  std::map<int, std::vector<Shown>> shownLayers_;  // the same by layers; kept for their memory
  std::unique_ptr<Object> root_;                   // goes first: what dies may use all the others
};
