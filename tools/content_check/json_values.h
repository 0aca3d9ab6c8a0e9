#pragma once

#include <boost/json.hpp>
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
inline boost::json::array List(const boost::json::value& value) {
  return value.is_array() ? value.get_array() : boost::json::array();
}
