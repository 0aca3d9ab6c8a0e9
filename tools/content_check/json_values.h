/*
 * Reads JSON without throwing when a member is missing or has another type: it then counts as
 * null, 0, an empty list or an empty text. Calls can therefore be nested, and the checks need no
 * tests in between.
 */
#pragma once

#include <boost/json.hpp>
#include <string>
#include <string_view>

// Reading content that may have any shape.

// Null when it is missing on the way.
inline const boost::json::value& Member(const boost::json::value& value, std::string_view name) {
  static const boost::json::value kNull;
  const boost::json::value* member =
      value.is_object() ? value.get_object().if_contains(name) : nullptr;
  return member ? *member : kNull;
}
inline double Number(const boost::json::value& value) {
  return value.is_number() ? value.to_number<double>() : 0;
}
// Returns a copy, so a loop may run over a list taken from a temporary value.
inline boost::json::array List(const boost::json::value& value) {
  return value.is_array() ? value.get_array() : boost::json::array();
}
inline std::string TextOf(const boost::json::value& value) {
  return value.is_string() ? std::string(value.get_string()) : std::string();
}

// Cuts off decimals, so 2.9 becomes 2.
inline int IntIn(const boost::json::value& value, std::string_view name) {
  return static_cast<int>(Number(Member(value, name)));
}
inline std::string TextIn(const boost::json::value& value, std::string_view name) {
  return TextOf(Member(value, name));
}
