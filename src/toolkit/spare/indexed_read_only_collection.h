#pragma once

#include <functional>
#include <utility>
#include <vector>

#include "base/error.h"
#include "base/ordered_map.h"

// A catalogue: a list of records that are also found by their keys. Two catalogues are equal when
// their lists are.
template <class Key, class Value>
class IndexedReadOnlyCollection {
 public:
  // Throws when two items have the same key.
  template <class Selector>
  IndexedReadOnlyCollection(std::vector<Value> items, Selector keySelector)
      : items_(std::move(items)) {
    for (const Value& item : items_) {
      if (!indexedItems_.Add(std::invoke(keySelector, item), item)) {
        throw ArgumentError("An item with the same key has already been added");
      }
    }
  }

  const Value* TryGetByKey(const Key& key) const { return indexedItems_.Find(key); }
  const Value& At(const Key& key) const { return indexedItems_.At(key); }  // throws when missing
  bool ContainsKey(const Key& key) const { return indexedItems_.Contains(key); }
  void Set(const Key& key, Value value) { indexedItems_[key] = std::move(value); }  // not the list

  const std::vector<Value>& Values() const { return items_; }
  size_t size() const { return items_.size(); }

  // Pairs of key and record.
  auto begin() const { return indexedItems_.begin(); }
  auto end() const { return indexedItems_.end(); }

  bool operator==(const IndexedReadOnlyCollection& other) const { return items_ == other.items_; }

 private:
  std::vector<Value> items_;
  OrderedMap<Key, Value> indexedItems_;
};
