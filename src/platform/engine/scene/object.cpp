/*
 * Keeps the tree of scene objects: places them relative to their parents, moves them between
 * parents and reports to the stage when they become shown or hidden. Each parent owns its
 * children, and world poses are worked out anew up the tree on each call, so nothing has to be
 * refreshed after a change of place. Whether an object is shown depends on all its ancestors,
 * which is why SetParent and SetActive compare the state before and after.
 */
#include "platform/engine/scene/object.h"

#include <algorithm>

#include "base/error.h"
#include "platform/engine/layout/layout_queue.h"
#include "platform/engine/scene/component.h"
#include "platform/engine/scene/stage.h"

Object::Object(Stage& stage, std::string objectName) : name(std::move(objectName)), stage_(stage) {}

Object::~Object() = default;

Vec2 Object::Size() const {
  if (!parent_ || anchorMin == anchorMax) return size;
  // Between spread anchors `size` is what is added to the parent's share: -40 in a parent 1000
  // wide, with anchors 0 and 1, gives 960. An axis whose anchors coincide gets nothing added.
  return size + parent_->Size() * (anchorMax - anchorMin);
}

Pose Object::LocalPose() const {
  Vec2 anchor = {};
  if (parent_ && (anchorMin != Vec2() || anchorMax != Vec2())) {
    anchor = parent_->Size() * (anchorMin + (anchorMax - anchorMin) * pivot);
  }
  const Pose aroundPivot{anchor + at, scale, angle};
  // A pose starts at the corner, while scale and angle work around the pivot, so the corner is
  // sought from there. With size 100, pivot 0.5, scale 2 and the pivot at 300 it lies at 300 - 50
  // * 2 = 200.
  return {aroundPivot.Apply(-(Size() * pivot)), scale, angle};
}

Pose Object::World() const { return parent_ ? parent_->World() * LocalPose() : LocalPose(); }

// The upright box around all four corners, since turning or mirroring can make any of them the
// outermost.
Rect Object::WorldRect() const {
  const Pose pose = World();
  const Vec2 extent = Size();
  const Vec2 corners[] = {pose.Apply({}), pose.Apply({extent.x, 0}), pose.Apply({0, extent.y}),
                          pose.Apply(extent)};
  Vec2 low = corners[0];
  Vec2 high = corners[0];
  for (const Vec2 corner : corners) {
    low = {std::min(low.x, corner.x), std::min(low.y, corner.y)};
    high = {std::max(high.x, corner.x), std::max(high.y, corner.y)};
  }
  return {low.x, low.y, high.x - low.x, high.y - low.y};
}

Vec2 Object::WorldCenter() const { return World().Apply(Size() / 2); }

void Object::SetWorldCenter(Vec2 center) {
  const Pose outer = parent_ ? parent_->World() : Pose();
  // Both points are taken into the parent's space and only their difference is added, so anchors
  // and pivot need no account.
  at += outer.Inverse(center) - outer.Inverse(WorldCenter());
}

Object& Object::AddChild(std::string childName) {
  Object& child = AddUnfinished(std::move(childName));
  // Decides whether Attach tells new components of their creation at once or leaves that to the
  // stage.
  child.isAnnounced_ = isAnnounced_;
  return child;
}

Object& Object::AddUnfinished(std::string childName) {
  children_.push_back(std::make_unique<Object>(stage_, std::move(childName)));
  children_.back()->parent_ = this;
  children_.back()->isDestroyed_ = isDestroyed_;
  return *children_.back();
}

void Object::SetParent(Object& parent, bool keepsPlace) {
  if (isDestroyed_ || parent.isDestroyed_ || &parent == parent_) return;
  // IsBelow counts the object itself, so hanging it on itself is refused too.
  if (parent.IsBelow(*this)) throw ArgumentError(name + " cannot hang on its own child");
  const Vec2 center = WorldCenter();
  const Pose before = World();
  const bool wasShown = IsActiveInHierarchy();

  auto& siblings = parent_->children_;
  const auto it = std::ranges::find(siblings, this, &std::unique_ptr<Object>::get);
  // Ownership is taken out before the erase, which would otherwise destroy this very object.
  std::unique_ptr<Object> self = std::move(*it);
  siblings.erase(it);
  parent.children_.push_back(std::move(self));
  parent_ = &parent;

  if (keepsPlace) {
    const Pose outer = parent.World();
    const bool isMirrored = outer.scale.x * outer.scale.y < 0;
    // A parent scaled to zero cannot be made up for; the old scale stays.
    if (outer.scale.x != 0) scale.x = before.scale.x / outer.scale.x;
    if (outer.scale.y != 0) scale.y = before.scale.y / outer.scale.y;
    // A mirrored parent reverses turns: with the parent at 30 and the object at 10 it needs 20,
    // since 30 - 20 = 10.
    angle = isMirrored ? outer.angle - before.angle : before.angle - outer.angle;
    // Comes last, because the centre depends on the scale and angle just set.
    SetWorldCenter(center);
  }
  const bool isShown = IsActiveInHierarchy();
  if (isShown && !wasShown) stage_.Enable(*this);
  if (!isShown && wasShown) stage_.Disable(*this);
}

int Object::SiblingIndex() const {
  if (!parent_) return 0;
  const auto& siblings = parent_->children_;
  return static_cast<int>(std::ranges::find(siblings, this, &std::unique_ptr<Object>::get) -
                          siblings.begin());
}

void Object::SetSiblingIndex(int index) {
  if (!parent_ || isDestroyed_) return;
  auto& siblings = parent_->children_;
  const int from = SiblingIndex();
  const int to = std::clamp(index, 0, static_cast<int>(siblings.size()) - 1);
  const auto begin = siblings.begin();
  // Those in between move up by one and keep their order: a, b, c, d with a sent to 2 becomes b,
  // c, a, d.
  if (from < to) std::rotate(begin + from, begin + from + 1, begin + to + 1);
  if (to < from) std::rotate(begin + to, begin + from, begin + from + 1);
}

// Goes depth first: a match deep below the first child wins over the second child itself.
Object* Object::Find(std::string_view childName) const {
  for (const auto& child : children_) {
    if (child->name == childName) return child.get();
    if (Object* found = child->Find(childName)) return found;
  }
  return nullptr;
}

bool Object::IsBelow(const Object& other) const {
  for (const Object* object = this; object; object = object->parent_) {
    if (object == &other) return true;
  }
  return false;
}

void Object::SetActive(bool isActive) {
  if (isActive_ == isActive) return;
  const bool wasShown = IsActiveInHierarchy();
  isActive_ = isActive;
  // At most one of these two calls happens. Under a hidden parent neither does, and the flag takes
  // effect once the parent is shown.
  if (wasShown) stage_.Disable(*this);
  if (IsActiveInHierarchy()) stage_.Enable(*this);
  RequestLayout();
}

bool Object::IsActiveInHierarchy() const {
  for (const Object* object = this; object; object = object->parent_) {
    if (!object->isActive_ || object->isDestroyed_) return false;
  }
  return true;
}

void Object::Destroy() { stage_.Destroy(*this); }

void Object::DestroyAtEndOfFrame() { stage_.dying_.push_back(this); }

void Object::Attach(std::unique_ptr<Component> component) {
  Component& added = *component;
  // Stored before OnCreated, so that the component can already be found on its object there.
  components_.push_back(std::move(component));
  if (!isAnnounced_ || isDestroyed_) return;  // the stage will tell it with the others, or never
  added.creation_ = Component::Creation::UnderWay;
  added.OnCreated();
  added.creation_ = Component::Creation::Over;
  if (IsActiveInHierarchy()) stage_.Enable(*this);
}

Scope& Object::GetScope() const {
  for (const Object* object = this; object; object = object->parent_) {
    if (object->scope_) return *object->scope_;
  }
  throw InvalidOperationError(name + " hangs on no scope");
}

void Object::RequestLayout() { stage_.Layouts().Request(*this); }

// Gives up subscriptions, routines and references while all the components still exist, so that
// nothing calls into a half-destroyed object.
void Object::LetGo() {
  // What routines hold may do anything when it is given back, even add a component here.
  for (size_t i = 0; i < components_.size(); ++i) {
    // The reference outlives a growth of components_, which moves only the pointers. An iterator
    // would not, and as size() is read each round, a component added meanwhile gets its turn too.
    Component& component = *components_[i];
    component.subscriptions_.Drop();
    component.StopAllCoroutines();
    component.EmptyRefs();
  }
  EmptyRefs();
}
