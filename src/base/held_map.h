#pragma once

#include <functional>
#include <memory>
#include <utility>

#include "base/ordered_map.h"
#include "base/ref.h"

// What others have put under a key, each for as long as he keeps the hold that he got for it. A
// newer value takes the place of an older one, whose hold then takes nothing away.
template <class K, class V>
class HeldMap : public Referable {
 public:
  using Hold = std::shared_ptr<void>;

  // `onLeft` is called when the hold has taken its value away.
  [[nodiscard]] Hold Put(const K& key, V value, std::function<void()> onLeft) {
    const auto own = std::make_shared<const V>(std::move(value));
    values_[key] = own;
    return Hold(this, [self = Ref<HeldMap>(this), key, own, onLeft = std::move(onLeft)](void*) {
      if (!self || !self->IsHeld(key, own)) return;
      self->values_.Remove(key);
      onLeft();
    });
  }

  bool empty() const { return values_.empty(); }
  std::shared_ptr<const V> Find(const K& key) const {  // null: nothing is there
    const auto* value = values_.Find(key);
    return value ? *value : nullptr;
  }

  // In the order in which the keys came. Who is taken away meanwhile is left out.
  template <class Visit>
  void ForEach(const Visit& visit) const {
    for (const auto& [key, value] : OrderedMap(values_)) {
      if (IsHeld(key, value)) visit(key, *value);
    }
  }

 private:
  bool IsHeld(const K& key, const std::shared_ptr<const V>& value) const {
    return Find(key) == value;
  }

  OrderedMap<K, std::shared_ptr<const V>> values_;
};
