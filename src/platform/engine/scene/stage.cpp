#include "platform/engine/scene/stage.h"

#include <algorithm>

#include "base/log.h"
#include "platform/engine/drawing/painter.h"
#include "platform/engine/layout/layout_queue.h"
#include "platform/engine/scene/component.h"

namespace {

// The evening sky: also what a window that is wider or higher than the screen shows beside it.
constexpr Color kBackdrop = {0.09f, 0.11f, 0.16f, 1};

enum class Order { ParentsFirst, ChildrenFirst };

// Callbacks may hide or destroy what comes next, so who is concerned is collected before.
void CollectComponents(const Object& object, Order order, bool withHidden,
                       std::vector<Ref<Component>>& all) {
  const auto own = [&] {
    for (const auto& component : object.Components()) all.push_back(component.get());
  };
  if (order == Order::ParentsFirst) own();
  for (const auto& child : object.Children()) {
    if (child->IsDestroyed() || (!withHidden && !child->IsActive())) continue;
    CollectComponents(*child, order, withHidden, all);
  }
  if (order == Order::ChildrenFirst) own();
}

template <class Call>
void CallGuarded(Component& component, const char* what, const Call& call) {
  try {
    call(component);
  } catch (...) {
    LogException(std::current_exception(), component.GetObject().name + ": " + what + " failed");
  }
}

}  // namespace

Stage::Stage(const FrameClock& clock, RoutineScheduler& scheduler, Scope& scope)
    : clock_(clock),
      scheduler_(scheduler),
      layouts_(std::make_unique<LayoutQueue>()),
      root_(std::make_unique<Object>(*this, "root")) {
  root_->pivot = {};
  root_->size = kScreenSize;
  root_->isAnnounced_ = true;
  root_->SetScope(&scope);
}

Stage::~Stage() {
  Destroy(*root_);
  FreeDestroyed();
}

void Stage::Announce(Object& object) {
  if (object.isAnnounced_ || object.isDestroyed_) return;
  std::vector<Ref<Component>> created;
  CollectComponents(object, Order::ChildrenFirst, true, created);
  const auto mark = [](const auto& self, Object& marked) -> void {
    marked.isAnnounced_ = true;
    for (const auto& child : marked.children_) self(self, *child);
  };
  mark(mark, object);
  for (const Ref<Component>& component : created) {
    if (!component) continue;
    Component& told = *component;  // lives to the end of the frame, whatever it does now
    told.creation_ = Component::Creation::UnderWay;
    CallGuarded(told, "creation", [](Component& c) { c.OnCreated(); });
    told.creation_ = Component::Creation::Over;
  }
  if (object.IsActiveInHierarchy()) Enable(object);
}

void Stage::Enable(Object& object) {
  std::vector<Ref<Component>> shown;
  CollectComponents(object, Order::ParentsFirst, false, shown);
  for (const Ref<Component>& component : shown) {
    if (!component || component->isEnabled_) continue;
    if (component->creation_ != Component::Creation::Over) continue;
    if (!component->object_.IsActiveInHierarchy()) continue;
    component->isEnabled_ = true;
    if (!component->isStarted_) starting_.push_back(component);
    CallGuarded(*component, "showing", [](Component& c) { c.OnEnabled(); });
  }
}

void Stage::Disable(Object& object) {
  std::vector<Ref<Component>> hidden;
  CollectComponents(object, Order::ChildrenFirst, true, hidden);
  for (const Ref<Component>& component : hidden) {
    if (!component || !component->isEnabled_) continue;
    if (component->object_.IsActiveInHierarchy()) continue;  // shown again meanwhile
    component->isEnabled_ = false;
    const auto ending = std::move(component->runner_);  // whoever shows it again starts others
    CallGuarded(*component, "hiding", [](Component& c) { c.OnDisabled(); });
  }
}

void Stage::Destroy(Object& object) {
  if (object.isDestroyed_) return;
  object.isDestroyed_ = true;  // from now on no callback can show or save it
  Disable(object);

  std::vector<Ref<Component>> told;
  CollectComponents(object, Order::ChildrenFirst, true, told);
  std::vector<Object*> dying;
  const auto mark = [&dying](const auto& self, Object& marked) -> void {
    for (const auto& child : marked.children_) {
      if (!child->isDestroyed_) self(self, *child);
    }
    marked.isDestroyed_ = true;
    dying.push_back(&marked);
  };
  mark(mark, object);
  for (const Ref<Component>& component : told) {
    if (!component || component->creation_ == Component::Creation::Ahead) continue;
    CallGuarded(*component, "destruction", [](Component& c) { c.OnDestroyed(); });
  }
  for (Object* gone : dying) gone->LetGo();

  if (!object.parent_ || object.parent_->isDestroyed_) return;  // freed with its parent
  auto& siblings = object.parent_->children_;
  const auto it = std::ranges::find(siblings, &object, &std::unique_ptr<Object>::get);
  destroyed_.push_back(std::move(*it));
  siblings.erase(it);
  object.parent_->RequestLayout();
}

Rect Stage::Seen() const {
  const float beyond = painter ? painter->SeenBeyond() : 0;
  return {0, -beyond, kScreenSize.x, kScreenSize.y + 2 * beyond};
}

void Stage::Update() {
  if (const Rect seen = Seen(); seen != lastSeen_) {
    lastSeen_ = seen;
    OnSeenChanged.Raise();
  }
  // Whoever appears during these calls starts in the next frame.
  for (const Ref<Component>& component : std::exchange(starting_, {})) {
    if (!component || component->isStarted_ || !component->isEnabled_) continue;
    component->isStarted_ = true;
    CallGuarded(*component, "start", [](Component& c) { c.OnStarted(); });
  }
  CallUpdating("update", [](Component& c) { c.Update(); });
}

// Whoever joins during these calls waits for the next ones.
void Stage::CallUpdating(const char* what, void (*call)(Component&)) {
  const size_t count = updating_.size();
  for (size_t i = 0; i < count; ++i) {
    Component* component = updating_[i].Get();
    if (!component || !component->isUpdating_ || !component->isStarted_ || !component->isEnabled_) {
      continue;
    }
    CallGuarded(*component, what, call);
  }
}

void Stage::LateUpdate() {
  CallUpdating("late update", [](Component& c) { c.LateUpdate(); });
  std::erase_if(updating_, [](const Ref<Component>& component) {
    if (component && component->isUpdating_) return false;
    if (component) component->isListed_ = false;
    return true;
  });
}

void Stage::Layout() { layouts_->Run(); }

void Stage::FadeAway(Object& hidden, float seconds) {
  if (!painter) return;
  ForgetFading(hidden);
  Fading fading{hidden, {}, clock_.RealTime(), seconds};
  for (const Shown& shown : shown_) {
    if (shown.object->IsBelow(hidden)) fading.picture.emplace_back(shown.object, shown);
  }
  if (!fading.picture.empty()) fading_.push_back(std::move(fading));
}

void Stage::ForgetFading(const Object& object) {
  std::erase_if(fading_, [&](const Fading& each) { return each.object.Get() == &object; });
}

const std::vector<Shown>& Stage::CollectDrawn() {
  std::erase_if(fading_, [&](const Fading& each) {
    return !each.object || clock_.RealTime() >= each.start + each.seconds;
  });
  if (fading_.empty()) return CollectShown();
  drawn_ = CollectShown();
  for (const Fading& each : fading_) {
    const auto passed = static_cast<float>((clock_.RealTime() - each.start) / each.seconds);
    for (auto [alive, shown] : each.picture) {
      if (!alive) continue;
      shown.opacity *= 1 - passed;
      drawn_.insert(std::ranges::upper_bound(drawn_, shown.layer, {}, &Shown::layer), shown);
    }
  }
  return drawn_;
}

void Stage::Draw() {
  if (!painter) return;
  painter->BeginFrame(kBackdrop);
  DrawAll(CollectDrawn(), Seen());
  OnDrawn.Raise();
  painter->EndFrame();
}

void Stage::DrawInto(DrawnPicture& picture, Object& object, Color ground) {
  const Vec2 size = picture.Shown()->Size();
  const Rect whole{0, 0, size.x, size.y};
  std::vector<Shown> all;
  Collect(object, {nullptr, {}, size, whole, 1, 0, false}, all);
  painter->BeginPicture(picture, ground);
  DrawAll(all, whole);
  painter->EndPicture();
}

void Stage::DrawAll(const std::vector<Shown>& all, const Rect& whole) {
  Rect clip = whole;
  for (const Shown& shown : all) {
    if (shown.opacity <= 0) continue;
    if (shown.clip != clip) {
      if (clip != whole) painter->PopClip();
      clip = shown.clip;
      if (clip != whole) painter->PushClip(clip);
    }
    for (const auto& component : shown.object->Components()) {
      CallGuarded(*component, "drawing", [&](Component& c) { c.Draw(*painter, shown); });
    }
  }
  if (clip != whole) painter->PopClip();
}

void Stage::FreeDestroyed() {
  for (const Ref<Object>& object : std::exchange(dying_, {})) {
    if (object) object->Destroy();
  }
  const auto freed = std::exchange(destroyed_, {});  // their destructors may destroy others
  if (freed.empty()) return;
  // Whoever is hidden before the next drawing fades as he was last seen.
  std::erase_if(shown_, [](const Shown& shown) { return shown.object->IsDestroyed(); });
}

const std::vector<Shown>& Stage::CollectShown() {
  Collect(*root_, {nullptr, {}, kScreenSize, Seen(), 1, 0, true}, shown_);
  return shown_;
}

void Stage::Collect(Object& top, const Shown& around, std::vector<Shown>& all) {
  for (auto& [number, layer] : shownLayers_) layer.clear();
  CollectShown(top, around, &shownLayers_[0]);
  all.clear();
  for (const auto& [number, layer] : shownLayers_) {
    all.insert(all.end(), layer.begin(), layer.end());
  }
}

void Stage::CollectShown(Object& object, const Shown& parent, std::vector<Shown>* layer) {
  if (!object.isActive_) return;
  Shown shown;
  shown.object = &object;
  shown.pose = parent.pose * object.LocalPose();
  shown.size = object.Size();
  shown.clip = parent.clip;
  shown.opacity = parent.opacity * object.opacity;
  shown.layer = object.layer_.value_or(parent.layer);
  shown.isInteractable = parent.isInteractable && object.isInteractable;
  if (object.clips) shown.clip = Intersection(parent.clip, object.WorldRect());
  if (shown.layer != parent.layer) layer = &shownLayers_[shown.layer];
  if (!object.components_.empty()) layer->push_back(shown);
  for (const auto& child : object.children_) CollectShown(*child, shown, layer);
}
