#pragma once

#include <functional>
#include <map>
#include <set>
#include <span>
#include <string_view>

#include "base/scope.h"

// What starts in a fixed order stands in one visible list in this folder, by type: a declaration is
// enough for a row. How a class starts is said where it is registered:
//
//   map.Add<OrderManagerModel>().As<IOrderManagerModel>();
//   map.Get<Starts>().Add<IOrderManagerModel>();       // calls its Initialize() in its turn
//
// A row of which nobody has said so yet is skipped.
//
// Some classes have more than one turn, each with a row and a way of its own:
//
//   map.Get<Starts>().Add<Late<IActManagerModel>>(
//       [](Scope& map) { map.Get<IActManagerModel>().RestoreSchedule(); });
template <class T>
struct Joined;  // before all starts: gets those who could not be given to its constructor
template <class T>
struct Late;  // after all starts
template <class T>
struct Ended;  // before anything is destroyed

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
  friend void RunInOrder(std::span<const struct StartRow> rows, Scope& scope);
  std::map<TypeKey, Start> starts_;
};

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

// Only makes them, for those who are to be there, and to listen, before the first one starts.
void BuildInOrder(std::span<const StartRow> rows, Scope& scope);

// Counts what is called for and not built yet, for one line in the log. A program without it does
// not count.
class MissingParts {
 public:
  static void Add(Scope& scope, std::string_view name);
  static void Tell(Scope& scope);

 private:
  std::set<std::string_view> names_;
  size_t told_ = 0;
};
