#pragma once

#include <boost/json.hpp>
#include <string_view>

// Zero, or false, when it is missing on the way.
template <class T>
T ValueAt(const boost::json::value& value, std::string_view pointer) {
  boost::json::error_code error;
  const boost::json::value* member = value.find_pointer(pointer, error);
  return member ? boost::json::value_to<T>(*member) : T();
}
