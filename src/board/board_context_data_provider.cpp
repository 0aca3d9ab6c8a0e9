/*
 * Reaches the saved data of each board by its number and keeps nothing of its own but the
 * reference to the map.
 */
#include "board/board_context_data_provider.h"

#include "persistence/game_context_data.h"

BoardContextData* BoardContextDataProvider::GetBoardContextData(int boardId) const {
  return map_.indexedBoardContextDatas.Find(boardId);
}

BoardContextData& BoardContextDataProvider::CreateBoardContextData(int boardId) {
  return map_.indexedBoardContextDatas[boardId] = BoardContextData::New();
}

BoardContextData& BoardContextDataProvider::GetOrCreateBoardContextData(int boardId) {
  BoardContextData* existing = GetBoardContextData(boardId);
  // Only a board without an entry gets a new one, so a later visit finds what the first one left.
  return existing ? *existing : CreateBoardContextData(boardId);
}

bool BoardContextDataProvider::RemoveBoardContextData(int boardId) {
  return map_.indexedBoardContextDatas.Remove(boardId);
}
