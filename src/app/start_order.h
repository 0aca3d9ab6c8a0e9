#pragma once

#include <functional>
#include <map>
#include <span>
#include <string_view>

#include "base/scope.h"

// What starts in a fixed order stands in one visible list in this folder, by type: a declaration is
// enough for a row. How a class starts is said where it is registered:
//
//   map.Add<OrderManagerModel>().As<IOrderManagerModel>();
//   map.Get<Starts>().Add<IOrderManagerModel>();       // calls its Initialize() in its turn
//
// A row of which nobody has said so yet is skipped and counted in the log.
class Starts {
 public:
  using Start = std::function<void(Scope&)>;

  template <class T>
  void Add() {
    Add<T>([](Scope& scope) { scope.Get<T>().Initialize(); });
  }
  template <class T>
  void Add(Start start) {
    starts_[KeyOf<T>()] = std::move(start);
  }

 private:
  friend void RunInOrder(std::string_view what, std::span<const struct StartRow> rows,
                         Scope& scope);
  std::map<TypeKey, Start> starts_;
};

struct StartRow {
  TypeKey type;
  std::string_view name;
};

template <class T>
constexpr StartRow Starting() {
  return {KeyOf<T>(), NameOf<T>()};
}

// Starts them one after the other; `what` names the list in the log.
void RunInOrder(std::string_view what, std::span<const StartRow> rows, Scope& scope);
