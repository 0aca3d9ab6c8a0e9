#include "board/cells/board_data.h"

PersistentBoardItemData PersistentBoardItemData::New(int id) {
  return {.id = id,
          .manualSource = SourceItemData::New(),
          .autoSource = SourceItemData::New(),
          .lockedItemData = LockedItemData::New(),
          .currentChestState = ChestState::Invalid};
}

void PersistentBoardItemData::OnDeserialized() { FinishReading(*this); }

// By their texts, because the records of the special kinds are known here by name only.
bool PersistentBoardItemData::operator==(const PersistentBoardItemData& other) const {
  return ToJson(*this) == ToJson(other);
}
