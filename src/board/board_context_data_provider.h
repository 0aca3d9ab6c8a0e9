#pragma once

struct BoardContextData;
struct GameContextData;

// What the save holds of each board of the map.
class BoardContextDataProvider {
 public:
  explicit BoardContextDataProvider(GameContextData& map) : map_(map) {}

  BoardContextData* GetBoardContextData(int boardId) const;  // null: never visited
  BoardContextData& CreateBoardContextData(int boardId);     // in place of what was there
  BoardContextData& GetOrCreateBoardContextData(int boardId);
  bool RemoveBoardContextData(int boardId);  // leave that board first

 private:
  GameContextData& map_;
};
