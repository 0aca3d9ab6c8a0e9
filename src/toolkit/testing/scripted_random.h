#pragma once

#include <initializer_list>
#include <vector>

#include "base/error.h"
#include "toolkit/random.h"

// Gives out the numbers of a list, one a draw, and remembers between which bounds each was drawn.
// A draw too many, or a number outside the bounds, throws.
class ScriptedRandom : public IRandomProvider {
 public:
  struct Draw {
    double from = {};
    double to = {};

    bool operator==(const Draw&) const = default;
  };
  std::vector<Draw> draws;

  ScriptedRandom(std::initializer_list<double> numbers) : numbers_(numbers) {}

  using IRandomProvider::Range;
  float Value() override { return static_cast<float>(Next(0, 1)); }
  float Range(float from, float to) override { return static_cast<float>(Next(from, to)); }
  int Range(int from, int to) override {
    const auto number = static_cast<int>(Next(from, to));
    if (number == to && from != to) throw ArgumentError("The scripted number is the upper bound");
    return number;
  }

 private:
  double Next(double from, double to) {
    if (draws.size() == numbers_.size()) throw InvalidOperationError("No scripted number is left");
    const double number = numbers_[draws.size()];
    if (number < from || number > to) throw ArgumentError("A scripted number is out of bounds");
    draws.push_back({from, to});
    return number;
  }

  std::vector<double> numbers_;
};
