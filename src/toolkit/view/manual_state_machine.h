#pragma once

#include <functional>
#include <typeindex>
#include <vector>

#include "base/error.h"
#include "base/ref.h"
#include "platform/engine/scene/component.h"

// Shows one of the looks that are laid out below a view, each a component of its own type on an
// object of its own. They are known by their exact type.
template <class TBase>
class ManualStateMachine {
 public:
  ManualStateMachine() = default;
  explicit ManualStateMachine(const Component& parent) { Setup(parent.GetObject()); }
  explicit ManualStateMachine(const Object& parent) { Setup(parent); }

  // Finds the states, hidden ones too, and hides them all. ActiveState stays what it was.
  void Setup(const Object& parent) {
    states_.clear();
    parentName_ = parent.name;
    isSetUp_ = true;
    for (TBase* state : parent.Collect<TBase>()) {
      const std::type_index type = typeid(*state);
      if (Find(type)) throw ArgumentError(parentName_ + " has two states of one type");
      states_.push_back({type, state});
      state->GetObject().SetActive(false);
    }
    isInitialized_ = true;
  }

  // A state that is active already is left as it is, also when somebody has hidden it.
  TBase& ChangeState(std::type_index type) {
    const Ref<TBase> next = Get(type);
    if (next == activeState_ && next) return *next;
    if (activeState_) activeState_->GetObject().SetActive(false);
    activeState_ = next;
    next->GetObject().SetActive(true);
    return *next;
  }
  template <class T>
  T& ChangeState() {
    return dynamic_cast<T&>(ChangeState(typeid(T)));
  }
  // To the first state that is accepted; null, and nothing changes, when none is.
  TBase* ChangeState(const std::function<bool(const TBase&)>& selector) {
    for (const State& state : CheckedStates()) {
      if (selector(*state.component)) return &ChangeState(state.type);
    }
    return nullptr;
  }

  template <class T>
  T& GetState() const {
    return dynamic_cast<T&>(*Get(typeid(T)));
  }
  void DisableAll() {
    for (const State& state : CheckedStates()) state.component->GetObject().SetActive(false);
  }

  TBase* ActiveState() const { return activeState_.Get(); }
  bool Initialized() const { return isInitialized_; }
  std::vector<TBase*> States() const {
    std::vector<TBase*> all;
    for (const State& state : CheckedStates()) all.push_back(state.component.Get());
    return all;
  }

 private:
  struct State {
    std::type_index type;
    Ref<TBase> component;
  };

  const std::vector<State>& CheckedStates() const {
    if (!isSetUp_) throw InvalidOperationError("the state machine was not set up");
    return states_;
  }
  const State* Find(std::type_index type) const {
    for (const State& state : CheckedStates()) {
      if (state.type == type) return &state;
    }
    return nullptr;
  }
  Ref<TBase> Get(std::type_index type) const {
    const State* found = Find(type);
    if (!found) throw ArgumentError(parentName_ + " has no state of this type");
    return found->component;
  }

  std::vector<State> states_;
  Ref<TBase> activeState_;
  std::string parentName_;
  bool isSetUp_ = false;
  bool isInitialized_ = false;
};
