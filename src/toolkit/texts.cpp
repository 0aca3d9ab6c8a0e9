/*
 * Counts the places in a text and compares them with an expected number, and rewrites numbers and
 * names. MatchesArguments builds on CountArguments and logs a mismatch instead of throwing, while
 * ToRoman throws for a number outside its range.
 */
#include "toolkit/texts.h"

#include <fmt/core.h>

#include "base/error.h"
#include "base/log.h"

int CountArguments(std::string_view term) {
  int count = 0;
  size_t open = term.find('{');
  // In "{{0}}" the first opening brace pairs with the first closing one and the search goes on
  // from there, so the count is 1.
  while (open != term.npos) {
    const size_t end = term.find_first_of("}\n", open);  // a place does not span lines
    if (end == term.npos) break;
    if (term[end] == '}') ++count;
    open = term.find('{', end);
  }
  return count;
}

bool MatchesArguments(std::string_view term, int expectedArguments) {
  if (term.empty()) {
    LogError("Term: {} is null or empty.", term);
    return expectedArguments == 0;
  }
  if (CountArguments(term) == expectedArguments) return true;
  LogError("Term: {} doesn't contain expected number of arguments: {}.", term, expectedArguments);
  return false;
}

std::string ToRoman(int number) {
  if (number < 0 || number > 3999) throw ArgumentError("insert value between 1 and 3999");
  constexpr struct {
    int value;
    std::string_view letters;
  } kNumerals[] = {{1000, "M"}, {900, "CM"}, {500, "D"}, {400, "CD"}, {100, "C"},
                   {90, "XC"},  {50, "L"},   {40, "XL"}, {10, "X"},   {9, "IX"},
                   {5, "V"},    {4, "IV"},   {1, "I"}};
  std::string text;
  // The values must fall from large to small: 1994 takes M, CM, XC and IV, leaving 994, 94, 4 and
  // 0.
  for (const auto& [value, letters] : kNumerals) {
    for (; number >= value; number -= value) text += letters;
  }
  return text;
}

std::string ToCamelCase(std::string_view text) {
  std::string result(text);
  if (!result.empty() && result[0] >= 'A' && result[0] <= 'Z') result[0] += 'a' - 'A';
  return result;
}
