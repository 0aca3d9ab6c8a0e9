#pragma once

#include <functional>
#include <map>
#include <string_view>
#include <utility>
#include <vector>

#include "base/scope.h"

// How the classes of a scope start. Whose turn it is stands in one visible list; how a class starts
// is said where it is registered:
//
//   map.Add<OrderManagerModel>().As<IOrderManagerModel>();
//   map.Get<Starts>().Add<IOrderManagerModel>();       // calls its Initialize() in its turn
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
    Add(KeyOf<T>(), NameOf<T>(), std::move(start));
  }

  const Start* Find(TypeKey type) const;
  // The names of those that will never start, for `hasRow` does not know them.
  std::vector<std::string_view> Forgotten(const std::function<bool(TypeKey)>& hasRow) const;

 private:
  struct Entry {
    std::string_view name;
    Start start;
  };

  void Add(TypeKey type, std::string_view name, Start start);

  std::map<TypeKey, Entry> starts_;
};
