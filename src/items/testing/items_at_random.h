/*
 * Picks cells and numbers at random from a given seed, so that a run can be repeated, and holds
 * the game they are used on.
 */
#pragma once

#include <gtest/gtest.h>

#include <memory>

#include "items/testing/test_items.h"
#include "toolkit/random.h"

// For tests that touch anything at all.
class ItemsAtRandom : public testing::Test, public Items {
 protected:
  explicit ItemsAtRandom(int seed) : chance(seed) {}

  int Below(int end) { return chance.Range(0, end); }
  Vec2Int AnyCell() { return {Below(9), Below(7)}; }
  Vec2Int TwinOf(Vec2Int cell) {
    for (const BoardEntryModel& other : game->Get<BoardGrid>()) {
      const Vec2Int at = other.Position();
      if (at != cell && game->IdAt(at) == game->IdAt(cell)) return at;
    }
    // Without a twin this may return the given cell itself.
    return AnyCell();
  }

  std::unique_ptr<TestItems> game = std::make_unique<TestItems>();
  RandomProvider chance;
};
