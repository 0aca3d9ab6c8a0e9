/*
 * Describes conditions on a number as plain settings and evaluates them. The settings name their
 * members in fields, by which JSON reads and writes them, and a group joins several comparisons
 * with one operator. The evaluator takes both by pointer and keeps no state.
 */
#pragma once

#include <optional>
#include <vector>

#include "base/enum_names.h"
#include "base/fields.h"

// Conditions on a number that stand in settings: more than 3; from 10 to below 20.
enum class ComparisonType {
  // The numbers stand in the settings, as in "type":1, so they must not shift; names are read too,
  // in lower case as well.
  Invalid = -1,
  GreaterThan = 0,
  GreaterOrEqual = 1,
  LessThan = 2,
  LessOrEqual = 3,
  Equal = 4,
  NotEqual = 5
};
template <>
struct EnumNames<ComparisonType> {
  // A value without an entry here appears in error texts as its number.
  static constexpr EnumName all[] = {{"Invalid", ComparisonType::Invalid},
                                     {"GreaterThan", ComparisonType::GreaterThan},
                                     {"GreaterOrEqual", ComparisonType::GreaterOrEqual},
                                     {"LessThan", ComparisonType::LessThan},
                                     {"LessOrEqual", ComparisonType::LessOrEqual},
                                     {"Equal", ComparisonType::Equal},
                                     {"NotEqual", ComparisonType::NotEqual}};
};

enum class LogicalOperator { Invalid = -1, And = 0, Or = 1 };
template <>
struct EnumNames<LogicalOperator> {
  static constexpr EnumName all[] = {{"Invalid", LogicalOperator::Invalid},
                                     {"And", LogicalOperator::And},
                                     {"Or", LogicalOperator::Or}};
};

struct ComparisonSettings {
  float value = {};  // the threshold
  // Starts as 0, GreaterThan: {"value":100} alone means more than 100.
  ComparisonType type = {};

  bool operator==(const ComparisonSettings& other) const;  // thresholds only have to be close
  static constexpr auto fields =
      Fields(Field{"value", &ComparisonSettings::value}, Field{"type", &ComparisonSettings::type});
};

struct ComparisonGroupSettings {
  std::vector<ComparisonSettings> comparisons = {};
  // An absent operator compares unequal to an explicit And, although both evaluate alike.
  std::optional<LogicalOperator> logicalOperator = {};  // absent: And

  // Compares the conditions in order; their thresholds stay tolerant through ComparisonSettings.
  bool operator==(const ComparisonGroupSettings&) const = default;
  static constexpr auto fields =
      Fields(Field{"comparisons", &ComparisonGroupSettings::comparisons},
             Field{"logicalOperator", &ComparisonGroupSettings::logicalOperator});
};

// A missing or empty condition is logged and holds for nobody; an invalid type or operator throws.
class IComparisonEvaluator {
 public:
  virtual ~IComparisonEvaluator() = default;
  virtual bool Evaluate(const ComparisonSettings* settings, float value) const = 0;
  virtual bool EvaluateGroup(const ComparisonGroupSettings* group, float value) const = 0;
};

class ComparisonEvaluator final : public IComparisonEvaluator {
 public:
  bool Evaluate(const ComparisonSettings* settings, float value) const override;
  bool EvaluateGroup(const ComparisonGroupSettings* group, float value) const override;
};
