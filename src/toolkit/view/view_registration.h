#pragma once

#include <memory>
#include <string>
#include <utility>

#include "base/scope.h"
#include "platform/engine/scene/templates.h"
#include "toolkit/lazy.h"

// Screens for scopes. Most are needed only when the player first opens them, so a controller asks
// for the lazy view and reads it when that happens:
//
//   RegisterComponentInResourcesLazy<ShopView>(map, "ShopView", canvas);
//   ShopController(const ILazy<Ref<ShopView>>& view);

void HideNewView(Component& view);  // a screen closes in its own way
void DestroyView(Component* view);  // null: it is gone already

// A new view from the template of that name, hidden.
template <class T>
T& ResourceInstantiate(const std::string& viewName, Object& parent) {
  T& view = parent.GetScope().Get<Templates>().Create<T>(viewName, parent, false);
  HideNewView(view);
  return view;
}

template <class T>
LazyWrapper<Ref<T>> LazyInstantiate(std::string viewName, Ref<Object> parent) {
  return LazyWrapper<Ref<T>>([viewName = std::move(viewName), parent = std::move(parent)] {
    return Ref<T>(ResourceInstantiate<T>(viewName, *parent));
  });
}

// These views end with their parent or with the scope, whichever is first: keep a Ref to them.
template <class T>
ScopeRegistration<T> RegisterComponentInResources(Scope& scope, std::string viewName,
                                                  Ref<Object> parent) {
  return scope.AddMadeBy<T>([viewName = std::move(viewName), parent = std::move(parent)] {
    const Ref<T> view = ResourceInstantiate<T>(viewName, *parent);
    return std::shared_ptr<T>(view.Get(), [view](T*) { DestroyView(view.Get()); });
  });
}

// Below what `parentIn(scope)` answers when somebody first asks for it.
template <class T, class F>
ScopeRegistration<LazyWrapper<Ref<T>>> AddLazyView(Scope& scope, std::string viewName, F parentIn) {
  using Lazy = LazyWrapper<Ref<T>>;
  const auto make = [viewName = std::move(viewName), parentIn](Scope& own) {
    return std::shared_ptr<Lazy>(new Lazy(LazyInstantiate<T>(viewName, parentIn(own))),
                                 [](Lazy* lazy) {
                                   if (lazy->IsValueCreated()) DestroyView(lazy->Value().Get());
                                   delete lazy;
                                 });
  };
  return scope.AddMadeBy<Lazy>(make).template As<ILazy<Ref<T>>>();
}

template <class T>
ScopeRegistration<LazyWrapper<Ref<T>>> RegisterComponentInResourcesLazy(Scope& scope,
                                                                        std::string viewName,
                                                                        Ref<Object> parent) {
  return AddLazyView<T>(scope, std::move(viewName), [parent](Scope&) { return parent; });
}

// One that is shown from its first use on, below what `parentIn(scope)` answers then.
template <class T, class F>
ScopeRegistration<T> AddShownView(Scope& scope, std::string viewName, F parentIn) {
  return scope.AddMadeBy<T>([viewName = std::move(viewName), parentIn](Scope& own) {
    const Ref<T> view = own.Get<Templates>().Create<T>(viewName, parentIn(own));
    return std::shared_ptr<T>(view.Get(), [view](T*) { DestroyView(view.Get()); });
  });
}
