#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "base/geometry.h"
#include "base/ref.h"
#include "platform/engine/scene/pose.h"

class Component;
class Scope;
class Stage;

// A node of the scene tree: a rectangle with children, and components that give it a meaning.
class Object final : public Referable {
 public:
  Object(Stage& stage, std::string name);
  ~Object();

  std::string name;

  // Its place: the pivot stands `at` pixels from the anchor, a point of the parent's rectangle
  // (0 to 1). With two different anchors the object stretches with its parent by `size`.
  Vec2 anchorMin = {};
  Vec2 anchorMax = {};
  Vec2 pivot = {0.5f, 0.5f};
  Vec2 at = {};
  Vec2 size = {};
  Vec2 scale = {1, 1};
  float angle = 0;  // degrees, clockwise, around the pivot

  // These hold for everything below too.
  float opacity = 1;
  bool isInteractable = true;
  bool clips = false;  // what stands outside its rectangle is neither seen nor touched

  double newSince = 0;  // it and everything below, for fingers: see Input::MarkNew

  Vec2 Size() const;       // with what the anchors add
  Pose LocalPose() const;  // of the top left corner, within the parent's rectangle
  Pose World() const;      // the same on the screen
  Rect WorldRect() const;  // the upright rectangle around its corners
  Vec2 WorldCenter() const;
  void SetWorldCenter(Vec2 center);

  // The tree.
  Object* Parent() const { return parent_; }
  const std::vector<std::unique_ptr<Object>>& Children() const { return children_; }
  Object& AddChild(std::string childName);  // empty; components are added by hand, each complete
  Object& AddUnfinished(std::string childName);  // told of its creation by Stage::Announce
  void SetParent(Object& parent, bool keepsPlace = false);
  int SiblingIndex() const;
  void SetSiblingIndex(int index);
  Object* Find(std::string_view childName) const;  // at any depth, hidden ones too
  bool IsBelow(const Object& other) const;         // or the same

  void SetActive(bool isActive);
  bool IsActive() const { return isActive_; }
  bool IsActiveInHierarchy() const;

  // Draws and touches the whole subtree at this height; nothing: that of the parent.
  void SetLayer(std::optional<int> layer) { layer_ = layer; }
  std::optional<int> Layer() const { return layer_; }

  // Runs the callbacks and empties all Refs at once; the memory lives to the end of the frame, so
  // a button may destroy its own popup. What a callback wants to save from it has to hang elsewhere
  // when it was hidden; what is added to it later dies with it and is told nothing.
  void Destroy();
  void DestroyAtEndOfFrame();
  bool IsDestroyed() const { return isDestroyed_; }

  // Components.
  template <class T, class... A>
  T& Add(A&&... arguments) {
    auto component = std::make_unique<T>(*this, std::forward<A>(arguments)...);
    T& added = *component;
    Attach(std::move(component));
    return added;
  }
  void Attach(std::unique_ptr<Component> component);
  const std::vector<std::unique_ptr<Component>>& Components() const { return components_; }
  template <class T>
  T* Get() const {
    for (const auto& component : components_) {
      if (T* found = dynamic_cast<T*>(component.get())) return found;
    }
    return nullptr;
  }
  template <class T>
  T* InParents() const {  // the nearest, itself first
    for (const Object* object = this; object; object = object->parent_) {
      if (T* found = object->Get<T>()) return found;
    }
    return nullptr;
  }
  template <class T>
  T* InChildren(bool withHidden = true) const {  // the first, itself first
    if (!withHidden && !isActive_) return nullptr;
    if (T* found = Get<T>()) return found;
    for (const auto& child : children_) {
      if (T* found = child->InChildren<T>(withHidden)) return found;
    }
    return nullptr;
  }
  template <class T>
  std::vector<T*> Collect(bool withHidden = true) const {  // in the order of the tree
    std::vector<T*> all;
    CollectInto(all, withHidden);
    return all;
  }

  Stage& GetStage() const { return stage_; }
  Scope& GetScope() const;  // the nearest that the tree hangs on
  void SetScope(Scope* scope) { scope_ = scope; }

  // Its layout, and those around it, are arranged again before the next drawing.
  void RequestLayout();

 private:
  friend class Stage;

  template <class T>
  void CollectInto(std::vector<T*>& all, bool withHidden) const {
    if (!withHidden && !isActive_) return;
    for (const auto& component : components_) {
      if (T* found = dynamic_cast<T*>(component.get())) all.push_back(found);
    }
    for (const auto& child : children_) child->CollectInto(all, withHidden);
  }
  void LetGo();  // of all who listen, wait or point here

  Stage& stage_;
  Object* parent_ = nullptr;
  Scope* scope_ = nullptr;
  std::vector<std::unique_ptr<Object>> children_;
  std::vector<std::unique_ptr<Component>> components_;
  std::optional<int> layer_;
  bool isActive_ = true;
  bool isAnnounced_ = false;  // its components know that they were created
  bool isDestroyed_ = false;
};
