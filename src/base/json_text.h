#pragma once

#include <string>
#include <string_view>

// A type that stands in JSON as one text (large numbers, versions, dates) specialises this beside
// its own declaration:
//   template <> struct JsonText<Number> {
//     static std::string Write(const Number& value);
//     static Number Read(std::string_view text);       // throws FormatError
//     static constexpr bool readsNumbers = true;       // a JSON number is read through its text
//   };
// A value equal to T{} is left out when written; a missing member and a JSON null read as T{}.
template <class T>
struct JsonText;
