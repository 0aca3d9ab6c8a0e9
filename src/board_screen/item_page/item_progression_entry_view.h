#pragma once

#include <string>

#include "platform/engine/drawing/image.h"
#include "platform/engine/input/button.h"
#include "platform/engine/scene/view.h"
#include "platform/engine/text/text.h"

// What one cell of the item page shows.
struct ItemProgressionEntry {
  enum class State { Locked, Discovered, Highlight };

  State state = {};
  int itemId = {};
  std::string sprite = {};
  std::string level = {};  // empty: none is shown
};

class ItemProgressionEntryView : public View {
 public:
  using View::View;

  // On the family's tray cells are larger, and an arrow may lead to the next one.
  void Show(const ItemProgressionEntry& entry, bool isOnTray, bool hasArrow);

  Event<int> OnInfoButtonClick;  // of a discovered one: its item

  void OnCreated() override;

 private:
  Part<Panel> ground_{*this, "ground"};
  Part<Object> unknown_{*this, "unknown"};
  Part<Image> icon_{*this, "icon"};
  Part<Object> highlight_{*this, "highlight"};
  Part<Text> level_{*this, "level"};
  Part<Object> arrow_{*this, "arrow"};
  Part<Button> button_{*this, "ground"};
  int itemId_ = 0;
};
