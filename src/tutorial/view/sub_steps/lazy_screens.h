#pragma once

#include "base/ref.h"
#include "toolkit/lazy.h"

// A lesson never makes a screen by asking about it.
template <class Screen>
bool IsOpen(const ILazy<Ref<Screen>>& screen) {
  return screen.IsValueCreated() && screen.Value() && screen.Value()->IsOpen();
}

template <class Screen>
void CloseIfOpen(const ILazy<Ref<Screen>>& screen) {
  if (IsOpen(screen)) screen.Value()->Close();
}
