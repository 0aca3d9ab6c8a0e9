#pragma once

#include "base/ordered_map.h"

// A set that keeps its elements in the order in which they came and finds them quickly. Two sets
// are equal when they hold equal elements in the same order. Elements need std::hash.
template <class T>
class OrderedSet {
  struct Nothing {
    bool operator==(const Nothing&) const = default;
  };
  using Elements = OrderedMap<T, Nothing>;

 public:
  using value_type = T;
  using ElementView = typename Elements::KeyView;
  class const_iterator;
  using iterator = const_iterator;

  OrderedSet() = default;
  OrderedSet(std::initializer_list<T> elements) {
    for (const T& element : elements) Add(element);
  }

  bool Contains(ElementView element) const { return elements_.Contains(element); }
  bool Add(T element) { return elements_.Add(std::move(element), {}); }   // false: was there
  bool Remove(ElementView element) { return elements_.Remove(element); }  // false: there was none

  const_iterator begin() const { return const_iterator(elements_.begin()); }
  const_iterator end() const { return const_iterator(elements_.end()); }
  size_t size() const { return elements_.size(); }
  bool empty() const { return elements_.empty(); }
  void clear() { elements_.clear(); }

  bool operator==(const OrderedSet&) const = default;

 private:
  Elements elements_;
};

template <class T>
class OrderedSet<T>::const_iterator {
 public:
  using iterator_category = std::forward_iterator_tag;
  using value_type = T;
  using difference_type = std::ptrdiff_t;
  using pointer = const T*;
  using reference = const T&;

  const_iterator() = default;
  explicit const_iterator(typename Elements::const_iterator place) : place_(place) {}

  const T& operator*() const { return place_->first; }
  const T* operator->() const { return &place_->first; }
  const_iterator& operator++() {
    ++place_;
    return *this;
  }
  const_iterator operator++(int) { return const_iterator(place_++); }
  bool operator==(const const_iterator&) const = default;

 private:
  typename Elements::const_iterator place_;
};
