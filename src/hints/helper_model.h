#pragma once

#include <optional>

#include "board/cells/board_entry_model.h"

// One thing that the player could do next.
struct Hint {
  EntryRef entry = {};  // that it points at; none for a button and for a merge
};

// One kind of hint. It is asked whenever one is due, and looks at the game as it is then.
class IHelperModel {
 public:
  virtual ~IHelperModel() = default;
  virtual std::optional<Hint> Evaluate() = 0;  // none: it does not apply

 protected:
  static std::optional<Hint> HintAt(BoardEntryModel* entry) {
    return entry ? std::optional(Hint{entry}) : std::nullopt;
  }
  static std::optional<Hint> HintIf(bool applies) {
    return applies ? std::optional(Hint{}) : std::nullopt;
  }
};
