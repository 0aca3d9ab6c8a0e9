/*
 * A string id that compares by value and lists its field for generic code, and a test for board 0.
 */
#pragma once

#include <string>

#include "base/fields.h"

struct SerializableId {
  std::string id = {};

  bool operator==(const SerializableId&) const = default;
  static constexpr auto fields = Fields(Field{"id", &SerializableId::id});
};

constexpr bool IsMainBoard(int boardId) { return boardId == 0; }
