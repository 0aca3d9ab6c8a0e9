/*
 * Declares the go-between of the item page's model and its view: the model says which page to
 * open, and the view's taps and closing are handed back to it.
 */
#pragma once

#include "board/discovery/item_progression_model.h"
#include "board_screen/item_page/item_progression_ui_view.h"
#include "toolkit/lazy.h"
#include "toolkit/localized_text.h"

class BoardItemDatabase;
class IBoardItemSettingsProvider;
class ItemUses;

// Opens the page of an item, and leads from it to the pages of others.
class ItemProgressionController {
 public:
  ItemProgressionController(ItemProgressionModel& model,
                            const ILazy<Ref<ItemProgressionUIView>>& view,
                            const IBoardItemSettingsProvider& catalog, const ItemUses& uses,
                            const BoardItemDatabase& pictures, const ILocalizationProvider& texts);

  // Has to run before the model opens a page, as the constructor subscribes to nothing. A second
  // call would draw each page twice.
  void Initialize();

 private:
  using Section = ItemProgressionUIView::Section;

  ItemProgressionUIView& View();
  void Show(const ItemProgressionSettings& page);
  void Fill(Section section, const ProgressionItems& items, int selectedItemId);
  std::string LevelOf(int itemId) const;

  ItemProgressionModel& model_;
  // Refers to the lazy itself, which must outlive this controller, as must the other references
  // here.
  const ILazy<Ref<ItemProgressionUIView>>& view_;
  const IBoardItemSettingsProvider& catalog_;
  const ItemUses& uses_;
  const BoardItemDatabase& pictures_;
  const ILocalizationProvider& texts_;
  LocalizedText itemLevelText_;
  Subscriptions subscriptions_;
};
