/*
 * Finds rows of the game's debug panel by name and presses, sets or reads them, with values passed
 * as JSON. Press and Set then run two frames, so that the game can react before the test looks.
 */
#pragma once

#include "app/testing/test_game.h"
#include "devtools/debug_panel.h"

// Uses the rows of the debug panel by their names.
class DebugMoves {
 public:
  explicit DebugMoves(TestGame& game) : game_(game) {}

  void Press(std::string_view name) {
    const auto press = Find(name).press;  // the row may go with the game
    press();
    game_.journey.Frames(2);
  }
  template <class T>
  void Set(std::string_view name, const T& value) {
    const DebugOption option = Find(name);
    option.Set(ToJson(value));
    game_.journey.Frames(2);
  }
  template <class T>
  T Read(std::string_view name) {
    return FromJson<T>(Find(name).read());
  }

  std::vector<DebugPanelModel::Category> Categories() {
    return game_.root->GetScope().Get<DebugPanelModel>().Categories();
  }
  // Categories returns a temporary, but that holds pointers to the options, so the reference
  // doesn't depend on it after the loop. Of two rows with one name the first is used.
  const DebugOption& Find(std::string_view name) {
    for (const DebugPanelModel::Category& category : Categories()) {
      for (const DebugOption* option : category.options) {
        if (option->name == name) return *option;
      }
    }
    throw Error("the debug panel has no row " + std::string(name));
  }

 private:
  TestGame& game_;
};
