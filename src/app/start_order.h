#pragma once

#include <span>
#include <string_view>

#include "base/starts.h"

// What starts in a fixed order stands in one visible list in this folder, by type: a declaration is
// enough for a row. A row whose class nobody has registered, or of which nobody has said how it
// starts, is named in the log and skipped.
struct StartRow {
  TypeKey type;
  std::string_view name;
  bool (*build)(Scope&) = nullptr;  // false: nobody has registered it
};

template <class T>
bool BuildNow(Scope& scope) {
  if (!scope.Has<T>()) return false;
  static_cast<void>(scope.Get<T>());
  return true;
}

template <class T>
constexpr StartRow Starting() {
  return {KeyOf<T>(), NameOf<T>(), BuildNow<T>};
}

void RunInOrder(std::span<const StartRow> rows, Scope& scope);

// Only makes them, for those who are to be there, and to listen, before the first one starts. Whom
// a constructor needs is made before it, wherever his own row stands: a development build says so.
void BuildInOrder(std::span<const StartRow> rows, Scope& scope);

// Names in the log who has said how it starts and stands in none of these lists.
void ReportForgotten(std::initializer_list<std::span<const StartRow>> lists, Scope& scope);
