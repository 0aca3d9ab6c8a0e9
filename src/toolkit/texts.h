#pragma once

#include <fmt/core.h>

#include <optional>
#include <string>
#include <string_view>

// How many places a text leaves open for values: "Win {0} of {1}" has 2.
int CountArguments(std::string_view term);

// Whether there are as many as expected; logs an error when not, or when the text is empty.
bool MatchesArguments(std::string_view term, int expectedArguments);

std::string ToRoman(int number);                 // from 0, which is empty, to 3999
std::string ToCamelCase(std::string_view text);  // PlayerLevel becomes playerLevel

// The amounts of a dictionary as one parameter of an event: wood#10/stone#3.
template <class Dictionary>
std::string DictionaryWithAmountToString(const Dictionary& amounts, char keyValueSeparator = '#',
                                         char valuesSeparator = '/') {
  std::string text;
  for (const auto& [key, amount] : amounts) {
    if (!text.empty()) text += valuesSeparator;
    text += key;
    text += keyValueSeparator;
    text += std::to_string(amount);
  }
  return text;
}

// A dictionary for the log: {1 = 10}, {2 = 20}. An absent value is written as nothing.
template <class T>
std::string TextOf(const T& value) {
  return fmt::format("{}", value);
}
template <class T>
std::string TextOf(const std::optional<T>& value) {
  return value ? TextOf(*value) : "";
}
template <class Dictionary>
std::string ToFormattedString(const Dictionary& dictionary) {
  std::string text;
  for (const auto& [key, value] : dictionary) {
    text += fmt::format("{}{{{} = {}}}", text.empty() ? "" : ", ", TextOf(key), TextOf(value));
  }
  return text;
}
