#pragma once

#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "board_screen/item_page/item_progression_entry_view.h"
#include "ui/view/popup_ui.h"

// The item page: an item's family, where it comes from and what it gives.
class ItemProgressionUIView : public OverlayedCloseableUI {
 public:
  enum class Section { Category, GeneratedBy, Produces, ProducesNextLevel };

  using OverlayedCloseableUI::OverlayedCloseableUI;

  std::string UIId() const override { return "item-progression"; }

  void SetItem(std::string_view name, std::string_view sprite, std::string_view level);
  void SetDescription(std::string_view text);
  void Fill(Section section, std::span<const ItemProgressionEntry> entries);  // none: it is hidden

  Event<int> OnInfoButtonClick;  // an item on the page was tapped

 private:
  // Its cells are made as needed, and hidden when they are not.
  struct Grid {
    Part<Object> section;
    Part<Object> cells;
    std::vector<Ref<ItemProgressionEntryView>> views = {};
  };

  void CreateMissingViews(Grid& grid, size_t count);

  Part<Text> name_{*this, "title"};
  Part<Image> icon_{*this, "icon"};
  Part<Text> level_{*this, "level"};
  Part<Text> description_{*this, "description"};
  Grid grids_[4] = {
      {{*this, "category"}, {*this, "category"}},
      {{*this, "generatedBy"}, {*this, "generatedByGrid"}},
      {{*this, "produces"}, {*this, "producesGrid"}},
      {{*this, "nextLevel"}, {*this, "nextLevelGrid"}},
  };
};
