#pragma once

#include <fmt/core.h>

#include <algorithm>
#include <cmath>
#include <functional>
#include <iterator>
#include <span>
#include <type_traits>
#include <vector>

#include "base/error.h"
#include "base/log.h"

// Questions to lists and other sequences that <algorithm> answers differently or not at all.
// Selectors and predicates may be members: MaxBy(orders, &Order::level). An item of a named
// sequence comes back as a reference, one of a temporary sequence as a copy.
template <class Items>
using ItemOf = std::remove_cvref_t<decltype(*std::begin(std::declval<Items&>()))>;
template <class Items>
using FoundIn = std::conditional_t<std::is_lvalue_reference_v<Items>,
                                   decltype(*std::begin(std::declval<Items&>())), ItemOf<Items>>;

// Not-a-number lies below every number.
template <class Key>
bool IsBelow(const Key& a, const Key& b) {
  if constexpr (std::is_floating_point_v<Key>) {
    if (std::isnan(a)) return !std::isnan(b);
  }
  return a < b;
}

// The first item whose key no other key beats. Asks for each key once.
template <class Items, class Selector, class Beats>
auto FindExtreme(Items& items, Selector selector, Beats beats) {
  auto best = std::begin(items);
  if (best == std::end(items)) return best;
  auto bestKey = std::invoke(selector, *best);
  for (auto item = std::next(best); item != std::end(items); ++item) {
    auto key = std::invoke(selector, *item);
    if (!beats(key, bestKey)) continue;
    best = item;
    bestKey = std::move(key);
  }
  return best;
}
template <class Items, class Selector>
auto FindMax(Items& items, Selector selector) {
  return FindExtreme(items, selector, [](const auto& a, const auto& b) { return IsBelow(b, a); });
}
template <class Items, class Selector>
auto FindMin(Items& items, Selector selector) {
  return FindExtreme(items, selector, [](const auto& a, const auto& b) { return IsBelow(a, b); });
}

// The item with the largest or smallest key, the first one if there are several.
template <class Items, class Selector>
FoundIn<Items> MaxBy(Items&& items, Selector selector) {
  const auto best = FindMax(items, selector);
  if (best == std::end(items)) throw InvalidOperationError("The source sequence is empty.");
  return *best;
}
template <class Items, class Selector>
FoundIn<Items> MinBy(Items&& items, Selector selector) {
  const auto best = FindMin(items, selector);
  if (best == std::end(items)) throw InvalidOperationError("The source sequence is empty.");
  return *best;
}

// The same, or an empty value when there are no items.
template <class Items, class Selector = std::identity>
ItemOf<Items> MaxOrDefault(const Items& items, Selector selector = {}) {
  const auto best = FindMax(items, selector);
  return best == std::end(items) ? ItemOf<Items>() : *best;
}
template <class Items, class Selector = std::identity>
ItemOf<Items> MinOrDefault(const Items& items, Selector selector = {}) {
  const auto best = FindMin(items, selector);
  return best == std::end(items) ? ItemOf<Items>() : *best;
}

// Its place, or -1 when there are no items.
template <class Items, class Selector>
int MaxIndexBy(const Items& items, Selector selector) {
  const auto best = FindMax(items, selector);
  return best == std::end(items) ? -1 : static_cast<int>(std::distance(std::begin(items), best));
}
template <class Items, class Selector>
int MinIndexBy(const Items& items, Selector selector) {
  const auto best = FindMin(items, selector);
  return best == std::end(items) ? -1 : static_cast<int>(std::distance(std::begin(items), best));
}

// The place of the last item that fits, -1 when none does. Every item is asked, from the front.
template <class Items, class Predicate>
int FindLastIndex(const Items& items, Predicate predicate) {
  int last = -1;
  int index = 0;
  for (const auto& item : items) {
    if (std::invoke(predicate, item)) last = index;
    ++index;
  }
  return last;
}

template <class Items>
FoundIn<Items> ElementAtOrLast(Items&& items, int index) {
  if (index < 0) throw ArgumentError("index is negative");
  auto found = std::begin(items);
  if (found == std::end(items)) throw InvalidOperationError("The source sequence is empty.");
  for (auto next = std::next(found); index > 0 && next != std::end(items); --index) found = next++;
  return *found;
}

// The first item that fits; when there is none, the log says what was looked for and it throws.
template <class Items, class Predicate, class Wanted>
FoundIn<Items> First(Items&& items, Predicate predicate, const Wanted& wanted) {
  const auto found = std::find_if(std::begin(items), std::end(items),
                                  [&](const auto& item) { return std::invoke(predicate, item); });
  if (found != std::end(items)) return *found;
  LogError("Exception caused when using First! Log Info: {}", wanted);
  throw InvalidOperationError(fmt::format("The sequence holds no {}", wanted));
}

// Whether everything in `b` is also in `a`; order and repetitions do not matter.
template <class A, class B>
bool ContainsAll(const A& a, const B& b) {
  return std::all_of(std::begin(b), std::end(b), [&](const auto& item) {
    return std::find(std::begin(a), std::end(a), item) != std::end(a);
  });
}

// The first item of each key, in their order.
template <class Items, class Selector = std::identity>
std::vector<ItemOf<Items>> DistinctBy(const Items& items, Selector selector = {}) {
  std::vector<ItemOf<Items>> distinct;
  for (const auto& item : items) {
    const auto hasKey = [&, key = std::invoke(selector, item)](const auto& other) {
      return std::invoke(selector, other) == key;
    };
    if (std::none_of(distinct.begin(), distinct.end(), hasKey)) distinct.push_back(item);
  }
  return distinct;
}

// A view of the last items of a list: all when there are fewer, none for a count below 1.
template <class List>
auto TakeLast(const List& list, int count) {
  const std::span items(list);
  return items.last(std::clamp<ptrdiff_t>(count, 0, std::ssize(items)));
}

// Each item of `second` takes the place of the first one with its key that `items` held at the
// start, or is appended.
template <class T, class Selector>
void Replace(std::vector<T>& items, const std::vector<T>& second, Selector selector) {
  const auto count = std::ssize(items);
  for (const T& item : second) {
    const auto end = items.begin() + count;
    const auto old = std::find_if(items.begin(), end, [&](const T& each) {
      return std::invoke(selector, each) == std::invoke(selector, item);
    });
    if (old != end) {
      *old = item;
    } else {
      items.push_back(item);
    }
  }
}
