/*
 * Checks the evaluator on tables of cases: each comparison type near its threshold, groups read
 * from JSON, and conditions that are missing, empty or invalid. A log listener records what the
 * missing and empty ones report.
 */
#include "toolkit/comparisons.h"

#include <gtest/gtest.h>

#include <cmath>

#include "base/error.h"
#include "base/json.h"
#include "base/log.h"

TEST(Comparisons, EveryTypeComparesInItsWay) {
  // 0.3f - 0.2f is not exactly 0.1f, and 1000.001f is not 1000, yet both lie within the tolerance
  // of a millionth; 1000.01f lies outside. NaN is close to nothing, so NotEqual holds for it.
  const struct {
    ComparisonType type;
    float threshold;
    float value;
    bool holds;
  } cases[] = {
      {ComparisonType::GreaterThan, 3, 3, false},
      {ComparisonType::GreaterThan, 3, 3.5f, true},
      {ComparisonType::GreaterOrEqual, 3, 3, true},
      {ComparisonType::LessThan, 3, 3, false},
      {ComparisonType::LessOrEqual, 3, 3, true},
      {ComparisonType::Equal, 0.1f, 0.3f - 0.2f, true},
      {ComparisonType::Equal, 1000, 1000.001f, true},
      {ComparisonType::Equal, 1000, 1000.01f, false},
      {ComparisonType::Equal, 0, 0, true},
      {ComparisonType::NotEqual, 1000, 1000.001f, false},
      {ComparisonType::NotEqual, 1, NAN, true},
  };
  for (const auto& each : cases) {
    const ComparisonSettings settings = {each.threshold, each.type};
    EXPECT_EQ(ComparisonEvaluator().Evaluate(&settings, each.value), each.holds)
        << NameOf(each.type) << ' ' << each.threshold << ' ' << each.value;
  }
}

TEST(Comparisons, GroupsJoinThem) {
  // The first two groups mean from 10 to below 20, the second with its operator left out, so 10
  // passes and 20 fails. The others mean below 1 or above 100, where a missing type stands for
  // GreaterThan: 50 meets neither, 0.5 the first and 101 the second.
  const struct {
    const char* json;
    float value;
    bool holds;
  } cases[] = {
      {R"({"comparisons":[{"value":10,"type":1},{"value":20,"type":2}],"logicalOperator":0})", 10,
       true},
      {R"({"comparisons":[{"value":10,"type":1},{"value":20,"type":"lessthan"}]})", 20, false},
      {R"({"comparisons":[{"value":1,"type":2},{"value":100}],"logicalOperator":"or"})", 50, false},
      {R"({"comparisons":[{"value":1,"type":2},{"value":100}],"logicalOperator":1})", 0.5f, true},
      {R"({"comparisons":[{"value":1,"type":2},{"value":100}],"logicalOperator":1})", 101, true},
  };
  for (const auto& each : cases) {
    const auto group = FromJson<ComparisonGroupSettings>(each.json);
    EXPECT_EQ(ComparisonEvaluator().EvaluateGroup(&group, each.value), each.holds) << each.json;
    // A group must survive being written and read again.
    EXPECT_EQ(FromJson<ComparisonGroupSettings>(ToJson(group)), group);
  }
}

TEST(Comparisons, BrokenConditionsHoldForNobody) {
  std::vector<std::string> log;
  const LogListener listener([&](const LogEntry& entry) { log.push_back(entry.text); });
  const ComparisonEvaluator evaluator;
  const ComparisonGroupSettings empty;
  EXPECT_FALSE(evaluator.Evaluate(nullptr, 1));
  EXPECT_FALSE(evaluator.EvaluateGroup(nullptr, 1));
  EXPECT_FALSE(evaluator.EvaluateGroup(&empty, 1));
  // Comparing the whole list also shows that each call logs once and nothing else.
  EXPECT_EQ(log, (std::vector<std::string>{
                     "ComparisonEvaluator received null settings.",
                     "ComparisonEvaluator received null group settings.",
                     "ComparisonEvaluator received null or empty comparisons settings."}));

  // Has a valid comparison, so evaluation gets past the check for an empty list and reaches the
  // operator.
  const ComparisonGroupSettings noOperator = {{{1, ComparisonType::Equal}},
                                              LogicalOperator::Invalid};
  const ComparisonSettings noType = {1, ComparisonType::Invalid};
  EXPECT_THROW(evaluator.EvaluateGroup(&noOperator, 1), ArgumentError);
  EXPECT_THROW(evaluator.Evaluate(&noType, 1), InvalidOperationError);
}
