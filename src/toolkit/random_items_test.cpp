/*
 * Checks which items the random helpers pick and how many draws they spend on it. A scripted
 * source hands out fixed results and records the bounds it was asked for, so a test can compare
 * both the outcome and the draws.
 */
#include "toolkit/random_items.h"

#include <gmock/gmock.h>

#include <list>
#include <string>

#include "toolkit/testing/scripted_random.h"

using testing::ElementsAre;
using Draws = std::vector<ScriptedRandom::Draw>;

TEST(RandomItems, PicksWithOneDrawAndASingleItemWithNone) {
  ScriptedRandom random{1, 1};
  const std::vector<std::string> two = {"a", "b"};
  // Comparing addresses shows that a named list gives back a reference to its own item.
  EXPECT_EQ(&Random(two, random), &two[1]);
  EXPECT_EQ(Random(std::list<int>{7}, random), 7);
  EXPECT_EQ(RandomOrDefault(std::vector<int>(), random), 0);
  const auto isOdd = [](int number) { return number % 2 != 0; };
  EXPECT_EQ(Random(std::vector<int>{1, 2, 3, 4}, isOdd, random), 3);
  // Two draws in all: the single item and the empty default took none, and the predicate left 1
  // and 3 to choose from.
  EXPECT_THAT(random.draws, (Draws{{0, 2}, {0, 2}}));

  EXPECT_THROW(Random(std::vector<int>(), random), ArgumentError);
  EXPECT_THROW(Random(std::vector<int>{2}, isOdd, random), ArgumentError);
}

TEST(RandomItems, ShufflesFromTheBack) {
  ScriptedRandom random{0, 0};
  std::vector<char> letters = {'a', 'b', 'c'};
  Shuffle(letters, random);
  // First 'a' and 'c' change places, giving c, b, a, then 'c' and 'b'.
  EXPECT_THAT(letters, ElementsAre('b', 'c', 'a'));
  EXPECT_THAT(random.draws, (Draws{{0, 3}, {0, 2}}));
  std::vector<char> one = {'a'};
  Shuffle(one, random);
}

TEST(RandomItems, RemovesWithOrWithoutOrder) {
  const std::vector<std::string> letters = {"a", "b", "c", "d"};
  ScriptedRandom random{1, 1, 0};
  auto swapped = letters;
  EXPECT_EQ(RemoveRandom(swapped, random), "b");
  EXPECT_THAT(swapped, ElementsAre("a", "d", "c"));
  auto ordered = letters;
  EXPECT_EQ(RemoveRandomKeepOrder(ordered, random), "b");
  EXPECT_THAT(ordered, ElementsAre("a", "c", "d"));
  EXPECT_EQ(Pop(ordered), "d");

  std::vector<std::string> single = {"a"};
  EXPECT_EQ(RemoveRandom(single, random), "a");
  EXPECT_EQ(random.draws.back(), (ScriptedRandom::Draw{0, 1}));
  EXPECT_THROW(Pop(single), ArgumentError);
  EXPECT_THROW(RemoveRandomKeepOrder(single, random), ArgumentError);
}

TEST(RandomItems, TakesDifferentOnes) {
  ScriptedRandom random{1};
  // Repetitions go first, leaving 1 and 2. The draw takes 2, and the last one needs no draw.
  EXPECT_THAT(TakeRandomUnique(std::vector<int>{1, 1, 2}, 5, random), ElementsAre(2, 1));
  EXPECT_TRUE(TakeRandomUnique(std::vector<int>{1, 2}, 0, random).empty());
}
