/*
 * Checks the sequence helpers where their results are easiest to get wrong: ties, NaN, empty
 * input, indexes past the end and repeated keys. Vectors serve for most cases, and lists stand in
 * where random access must not be needed. Ranked is the common sample item, whose members are
 * handed over as selectors. Each test builds its own data, so their order does not matter.
 */
#include "toolkit/sequences.h"

#include <gmock/gmock.h>

#include <list>
#include <string>

using testing::ElementsAre;

namespace {

struct Ranked {
  std::string name;
  float rank = {};

  // Compares name and rank, so the tests can tell apart items whose ranks tie.
  bool operator==(const Ranked&) const = default;
};

}  // namespace

TEST(Sequences, TheFirstOfEqualExtremesWins) {
  const std::vector<Ranked> items = {{"a", 3}, {"b", 5}, {"c", 5}, {"d", 1}, {"e", 1}};
  // Comparing addresses proves that a reference into the vector comes back, not a copy.
  EXPECT_EQ(&MaxBy(items, &Ranked::rank), &items[1]);
  EXPECT_EQ(MinBy(items, &Ranked::rank).name, "d");
  EXPECT_EQ(MaxIndexBy(items, &Ranked::rank), 1);
  EXPECT_EQ(MinIndexBy(items, &Ranked::rank), 3);
  // NaN loses wherever it stands: here it comes after the greatest number, in the next line before
  // any number.
  EXPECT_EQ(MaxBy(std::list<float>{1, NAN, 0.5f}, std::identity()), 1);
  EXPECT_EQ(MaxBy(std::list<float>{NAN, 0.5f}, std::identity()), 0.5f);
  // Both numbers are negative, so a default of 0 that took part in the comparison would show up as
  // the result.
  EXPECT_EQ(MaxOrDefault(std::vector<int>{-4, -2}), -2);

  const std::vector<Ranked> none;
  EXPECT_THROW(MaxBy(none, &Ranked::rank), InvalidOperationError);
  EXPECT_EQ(MinIndexBy(none, &Ranked::rank), -1);
  EXPECT_EQ(MaxOrDefault(none, &Ranked::rank), Ranked());
}

TEST(Sequences, FindsPlaces) {
  const std::list<std::string> letters = {"a", "b", "c"};
  EXPECT_EQ(ElementAtOrLast(letters, 1), "b");
  EXPECT_EQ(ElementAtOrLast(letters, 3), "c");
  EXPECT_EQ(ElementAtOrLast(std::vector<int>{1, 2, 3}, 7), 3);
  EXPECT_THROW(ElementAtOrLast(letters, -1), ArgumentError);
  EXPECT_THROW(ElementAtOrLast(std::list<int>(), 0), InvalidOperationError);

  const std::vector<int> numbers = {1, 2, 3, 4, 5};
  EXPECT_EQ(FindLastIndex(numbers, [](int number) { return number < 4; }), 2);
  EXPECT_EQ(FindLastIndex(numbers, [](int number) { return number > 5; }), -1);
  EXPECT_THAT(TakeLast(numbers, 2), ElementsAre(4, 5));
  EXPECT_THAT(TakeLast(numbers, 9), ElementsAre(1, 2, 3, 4, 5));
  EXPECT_TRUE(TakeLast(numbers, -1).empty());
}

TEST(Sequences, ComparesContents) {
  // Repeats are not counted: a single 2 on the left covers both on the right.
  EXPECT_TRUE(ContainsAll(std::vector<int>{1, 2}, std::vector<int>{2, 2}));
  EXPECT_TRUE(ContainsAll(std::vector<int>(), std::vector<int>()));
  EXPECT_FALSE(ContainsAll(std::vector<int>(), std::vector<int>{1}));
  const std::vector<Ranked> items = {{"a", 1}, {"b", 2}, {"c", 1}};
  EXPECT_THAT(DistinctBy(items, &Ranked::rank), ElementsAre(items[0], items[1]));
}

TEST(Sequences, ReplaceOverwritesWhatWasThereAndAppendsTheRest) {
  std::vector<Ranked> items = {{"y", 1}};
  // "y" is in the list beforehand, so 3 and then 5 overwrite it in place. "x" is not, so both of
  // its items are appended, and 4 does not overwrite 2.
  Replace(items, {{"x", 2}, {"y", 3}, {"x", 4}, {"y", 5}}, &Ranked::name);
  EXPECT_THAT(items, ElementsAre(Ranked{"y", 5}, Ranked{"x", 2}, Ranked{"x", 4}));
}

TEST(Sequences, FirstLogsWhatIsMissing) {
  std::vector<std::string> errors;
  const LogListener listener([&](const LogEntry& entry) { errors.push_back(entry.text); });
  const std::vector<Ranked> items = {{"a", 1}, {"b", 2}};
  EXPECT_EQ(&First(
                items, [](const Ranked& item) { return item.rank > 1; }, "b"),
            &items[1]);
  EXPECT_THROW(First(
                   items, [](const Ranked&) { return false; }, 804000),
               InvalidOperationError);
  // What the predicate throws comes through unchanged and adds no log entry, which is why one
  // error is expected at the end.
  const auto broken = [](const Ranked&) -> bool { throw ArgumentError("broken"); };
  EXPECT_THROW(First(items, broken, 1), ArgumentError);
  EXPECT_THAT(errors, ElementsAre("Exception caused when using First! Log Info: 804000"));
}
