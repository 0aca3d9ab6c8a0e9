#pragma once

#include <string>
#include <utility>

#include "base/fields.h"
#include "base/json_kinds.h"
#include "base/scope.h"

// A record that names its type in the save, as those do that stand where others could.
template <class T>
struct Named : T {
  std::string typeName = std::string(NameOf<T>()) + kJsonTypeModule;

  Named() = default;
  Named(T record) : T(std::move(record)) {}

  // A save from before it had a name gets it with the next write.
  void OnDeserialized() {
    if constexpr (requires(T& record) { record.OnDeserialized(); }) T::OnDeserialized();
    typeName = std::string(NameOf<T>()) + kJsonTypeModule;
  }

  static constexpr auto fields = Fields(Field{"$type", &Named::typeName}, T::fields);
};
