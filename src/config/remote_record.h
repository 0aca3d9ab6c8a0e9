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
  std::shared_ptr<const void> (*read)(std::string_view text);  // throws when it does not fit
  bool (*areEqual)(const void* a, const void* b);
};

// "null" would read as a record of zeros, and hardly a feature can live with that.
void RefuseNull(std::string_view text);

template <class T>
std::shared_ptr<const T> ReadRemoteRecord(std::string_view text) {
  if constexpr (std::is_same_v<T, std::string>) {
    return std::make_shared<const T>(text);  // texts stand there without quotes
  } else {
    RefuseNull(text);
    return std::make_shared<const T>(FromJson<T>(text));
  }
}

template <class T>
inline constexpr RemoteRecord kRemoteRecord = {
    NameOf<T>(),
    [](std::string_view text) -> std::shared_ptr<const void> { return ReadRemoteRecord<T>(text); },
    [](const void* a, const void* b) {
      return *static_cast<const T*>(a) == *static_cast<const T*>(b);
    }};

// A remote text on its way to becoming a record.
struct RemoteText {
  const RemoteRecord* record;
  std::string key;
  std::string text;
};

// Null for an empty text, and for one that holds no such record: that is logged.
std::shared_ptr<const void> ReadRemoteText(const RemoteText& remote);
