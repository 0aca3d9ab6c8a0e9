#pragma once

#include "toolkit/random.h"
#include "toolkit/sequences.h"

// Chance among items. A single item is picked without drawing a number; how many numbers each
// function draws never changes, so that a scripted source tells what happens.

// Any item, each as likely.
template <class Items>
FoundIn<Items> Random(Items&& items, IRandomProvider& random) {
  const auto count = static_cast<int>(std::distance(std::begin(items), std::end(items)));
  if (count == 0) throw ArgumentError("List needs at least one entry to call Random()");
  return *std::next(std::begin(items), count == 1 ? 0 : random.Range(0, count));
}

// Any item that fits.
template <class Items, class Predicate>
FoundIn<Items> Random(Items&& items, Predicate predicate, IRandomProvider& random) {
  std::vector<decltype(std::begin(items))> fitting;
  for (auto item = std::begin(items); item != std::end(items); ++item) {
    if (std::invoke(predicate, *item)) fitting.push_back(item);
  }
  if (fitting.empty()) {
    throw ArgumentError("Collection needs at least one entry to call Random()");
  }
  return *Random(fitting, random);
}

template <class Items>
ItemOf<Items> RandomOrDefault(const Items& items, IRandomProvider& random) {
  return std::begin(items) == std::end(items) ? ItemOf<Items>() : Random(items, random);
}

// Takes an item out; the last one moves into its place.
template <class T>
T SwapRemove(std::vector<T>& list, int index) {
  if (index < 0 || index >= std::ssize(list)) throw ArgumentError("index is outside the list");
  std::swap(list[index], list.back());
  T item = std::move(list.back());
  list.pop_back();
  return item;
}

template <class T>
T Pop(std::vector<T>& list) {
  return SwapRemove(list, static_cast<int>(list.size()) - 1);
}

// Takes any item out, and draws a number also for a single one.
template <class T>
T RemoveRandom(std::vector<T>& list, IRandomProvider& random) {
  return SwapRemove(list, random.Range(0, static_cast<int>(list.size())));
}
template <class T>
T RemoveRandomKeepOrder(std::vector<T>& list, IRandomProvider& random) {
  if (list.empty()) throw ArgumentError("The list is empty");
  const auto place = list.begin() + random.Range(0, static_cast<int>(list.size()));
  T item = std::move(*place);
  list.erase(place);
  return item;
}

// So many different items, or all when there are fewer, in the order in which they were drawn.
template <class Items>
std::vector<ItemOf<Items>> TakeRandomUnique(const Items& items, int maxUniqueElements,
                                            IRandomProvider& random) {
  if (maxUniqueElements < 0) throw ArgumentError("maxUniqueElements is negative");
  std::vector<ItemOf<Items>> left = DistinctBy(items);
  std::vector<ItemOf<Items>> taken;
  while (!left.empty() && std::ssize(taken) < maxUniqueElements) {
    taken.push_back(left.size() == 1 ? Pop(left) : RemoveRandomKeepOrder(left, random));
  }
  return taken;
}

template <class List>
void Shuffle(List& list, IRandomProvider& random) {
  for (auto last = static_cast<int>(std::size(list)) - 1; last > 0; --last) {
    std::swap(list[random.Range(0, last + 1)], list[last]);
  }
}
