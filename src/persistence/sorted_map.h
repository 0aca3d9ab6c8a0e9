#pragma once

#include <map>

#include "base/description_of.h"

// A dictionary whose entries stand in the order of their keys, whatever the order in the text was.
template <class K, class V>
struct DescriptionFor<std::map<K, V>> final : ContainerDescription<std::map<K, V>, MapDescription> {
  constexpr DescriptionFor()
      : ContainerDescription<std::map<K, V>, MapDescription>(kDescription<K>, kDescription<V>) {}
  void ForEach(const void* map, Lent<const void*, const void*> visit) const override {
    for (const auto& [key, value] : *static_cast<const std::map<K, V>*>(map)) visit(&key, &value);
  }
  void* At(void* map, Lent<void*> readKey) const override {
    K key = {};
    readKey(&key);
    return &(*static_cast<std::map<K, V>*>(map))[key];
  }
};
