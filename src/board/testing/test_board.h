#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "base/feature.h"
#include "base/log.h"
#include "base/scope.h"
#include "board/board.h"
#include "board/cells/board_item_generator.h"
#include "board/cells/first_board_settings.h"
#include "board/changes/board_actions.h"
#include "board/testing/scripted_pointer.h"
#include "economy/testing/test_purse.h"
#include "persistence/game_context_data.h"
#include "progress/testing/fake_order_needs.h"
#include "sound/testing/recorded_sounds.h"
#include "toolkit/haptics.h"
#include "toolkit/random.h"

// What a TestBoard starts from: nothing, or what another one has left with Close().
struct BoardSave {
  PurseSave purse = {};
  GameContextData map = GameContextData::New(MapId::Map0);
};

inline constexpr LockedItemData kCobweb = {.isLocked = true, .hiddenItemId = -1};
inline constexpr LockedItemData kHidden = {.isHidden = true, .hiddenItemId = 990000};

// The real board with the real items, purse and reward box, without a screen, 9 rows of 7 and
// empty. A room above adds itself to `map` before Start():
//
//   TestBoard board;
//   ItemsDoor().mapModels(board.map);
//   board.Start();
//   board.Put({0, 0}, 101000);
//   board.Pointer().Drag({0, 0}, {3, 3});
class TestBoard {
 public:
  explicit TestBoard(BoardSave from = {});
  ~TestBoard();

  // Before Start(): a setting of the game, from its file ("bubble-settings") or from the test.
  template <class T>
  FixedSettings<T>& AddSettings(T value) {
    map.Add<FixedSettings<T>>().template As<ISettings<T>>().With(std::move(value));
    return Settings<T>();
  }
  template <class T>
  FixedSettings<T>& AddBuiltInSettings(const std::string& name) {
    return AddSettings(BuiltInSettings<T>("Remote/" + name));
  }
  template <class T>
  FixedSettings<T>& Settings() {
    return map.Get<FixedSettings<T>>();
  }
  void UseFirstLayout();  // that of a new player
  void AddEventBoard(int boardId, Vec2Int size, FirstBoardCatalogSettings layout = {},
                     const BoardItemsCatalogSettings& items = TestCatalog::MainBoard());

  void Start();                         // loads the main board and opens it
  BoardSave Close(TimeSpan away = {});  // through the text of a save

  template <class T>
  T& Get() {
    return map.Get<T>();
  }
  ScriptedPointer& Pointer() { return *pointer_; }
  void Frames(int count = 1);  // of a sixtieth of a second, on the calendar too
  void Wait(double seconds) { Frames(static_cast<int>(seconds * 60 + 0.5)); }

  // Cells are {row, column}.
  BoardEntryModel& At(Vec2Int cell) { return Get<BoardGrid>().At(cell); }
  int IdAt(Vec2Int cell) { return At(cell).HasItem() ? At(cell).Item()->Id() : 0; }
  std::vector<int> Ids();  // row by row; 0: empty
  int Count(int itemId);
  BoardItemModel& Put(Vec2Int cell, int itemId, LockedItemData lock = LockedItemData::New());
  void Clear(Vec2Int cell);
  void Fill(int itemId);  // all empty cells
  void Drop(Vec2Int from, Vec2Int to) { Get<IBoardModel>().Move(At(from), At(to)); }

  std::vector<std::string> errors;  // that were logged
  TestPurse purse;
  GameContextData save;
  FakeOrderNeeds orders;
  RecordedSounds sounds;
  SilentHapticsDevice hapticsDevice;
  RandomProvider random{1};

 private:
  void AddGround();
  void PlaceCells();

  LogListener log_;

 public:
  Scope map{"test board"};

 private:
  std::unique_ptr<ScriptedPointer> pointer_;
  Subscription loads_;
};
