#pragma once

#include "app/start_order.h"

// What the program calls and nobody has built yet. Each feature that comes takes its line away.
void InstallStandIns(Scope& application);
void InstallMapStandIns(Scope& models);

template <class Silent, class I>
void AddStandIn(Scope& scope) {
  MissingParts::Add(scope, NameOf<I>());
  scope.Add<Silent>().template As<I>();
}
