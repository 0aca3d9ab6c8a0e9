#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <type_traits>

#include "base/json.h"
#include "base/scope.h"

// Reads and compares values whose type only their key knows. Any thread may use it.
struct RemoteRecord {
  std::string_view name;
  // Throws when the text does not fit. Notes what fits and is hardly meant.
  std::shared_ptr<const void> (*read)(std::string_view text, JsonSlips* slips);
  bool (*areEqual)(const void* a, const void* b);
};

// "null" reads as a record of zeros, and hardly a feature can live with that. One that can says
// `static constexpr bool mayBeNull = true;`.
void RefuseNull(std::string_view text);

template <class T>
std::shared_ptr<const T> ReadRemoteRecord(std::string_view text, JsonSlips* slips) {
  if constexpr (std::is_same_v<T, std::string>) {
    return std::make_shared<const T>(text);  // texts stand there without quotes
  } else {
    if constexpr (!requires { T::mayBeNull; }) RefuseNull(text);
    auto record = std::make_shared<T>();
    FromJson(DescriptionOf<T>(), text, record.get(), slips);
    return record;
  }
}

template <class T>
inline constexpr RemoteRecord kRemoteRecord = {
    NameOf<T>(),
    [](std::string_view text, JsonSlips* slips) -> std::shared_ptr<const void> {
      return ReadRemoteRecord<T>(text, slips);
    },
    [](const void* a, const void* b) {
      return *static_cast<const T*>(a) == *static_cast<const T*>(b);
    }};

// A remote text on its way to becoming a record.
struct RemoteText {
  const RemoteRecord* record;
  std::string key;
  std::string text;
};

// Null for an empty text, for one that holds no such record, and for one that breaks a rule of its
// fields (FieldRules in base/fields.h): the last two are logged. So are members that nobody reads.
std::shared_ptr<const void> ReadRemoteText(const RemoteText& remote);
