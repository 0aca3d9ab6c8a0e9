/*
 * Turns the model's page for an item into texts, pictures and cell entries for the view. The
 * model's OnOpened starts the drawing; a tap on a cell or a close goes back to the model, so
 * moving to another item takes the same path as the first opening. The view is made lazily and has
 * to be reached through View(), which hooks up its events.
 */
#include "board_screen/item_page/item_progression_controller.h"

#include <vector>

#include "board_screen/panel/item_uses.h"
#include "catalog/board_item_database.h"
#include "catalog/board_item_settings_provider.h"
#include "toolkit/localization_provider.h"

ItemProgressionController::ItemProgressionController(ItemProgressionModel& model,
                                                     const ILazy<Ref<ItemProgressionUIView>>& view,
                                                     const IBoardItemSettingsProvider& catalog,
                                                     const ItemUses& uses,
                                                     const BoardItemDatabase& pictures,
                                                     const ILocalizationProvider& texts)
    : model_(model),
      view_(view),
      catalog_(catalog),
      uses_(uses),
      pictures_(pictures),
      texts_(texts),
      itemLevelText_(texts, "Main/item_info_level") {}

void ItemProgressionController::Initialize() {
  subscriptions_ += model_.OnOpened.Subscribe([this](const auto& page) { Show(page); });
}

ItemProgressionUIView& ItemProgressionController::View() {
  // Read before Value(), which creates the view, so that the events are subscribed to once,
  // however many pages are opened. This relies on no one else having asked the lazy for its value
  // earlier.
  const bool isNew = !view_.IsValueCreated();
  ItemProgressionUIView& view = *view_.Value();
  if (isNew) {
    subscriptions_ += view.OnInfoButtonClick.Subscribe([this](int id) { model_.Open(id); });
    subscriptions_ += view.OnClose.Subscribe([this] { model_.Close(); });
  }
  return view;
}

void ItemProgressionController::Show(const ItemProgressionSettings& page) {
  const int itemId = page.selectedItemId;
  const ItemRecord item = catalog_.Get(itemId);
  View().SetItem(texts_.GetTranslation(item->nameTag), pictures_.GetLargeById(itemId),
                 LevelOf(itemId));
  // A text from uses_ wins. The item's own description is looked up only when that is empty, and
  // without either the view hides the line.
  const std::string use = uses_.Of(*item);
  const bool hasOwnWords = use.empty() && item->hasCustomDescription;
  View().SetDescription(hasOwnWords ? texts_.GetTranslation(item->DescriptionTag()) : use);
  Fill(Section::Category, page.itemProgression, itemId);
  Fill(Section::GeneratedBy, page.generatedBy, itemId);
  Fill(Section::Produces, page.dropItems, itemId);
  // An empty list hides its section, so a next level that drops just the same is not listed twice.
  const bool addsNothing = page.nextLevelDropItems == page.dropItems;
  Fill(Section::ProducesNextLevel, addsNothing ? ProgressionItems() : page.nextLevelDropItems,
       itemId);
  // Comes last, so SetItem plays its icon clip only when the page was open already, as on the way
  // from one item to another.
  View().Open();
}

void ItemProgressionController::Fill(Section section, const ProgressionItems& items,
                                     int selectedItemId) {
  using enum ItemProgressionEntry::State;
  std::vector<ItemProgressionEntry> entries;
  for (const auto& [id, isKnown] : items) {
    ItemProgressionEntry& entry = entries.emplace_back(ItemProgressionEntry{Locked, id});
    // An unknown item stays Locked, with neither picture nor level, even if it is the selected
    // one.
    if (!isKnown) continue;
    entry.state = id == selectedItemId ? Highlight : Discovered;
    entry.sprite = pictures_.GetById(id);
    // With item 7 selected, a known 9 among the drops gets a picture but no level; in the family
    // it gets both.
    if (section == Section::Category || entry.state == Highlight) entry.level = LevelOf(id);
  }
  View().Fill(section, entries);
}

std::string ItemProgressionController::LevelOf(int itemId) const {
  return itemLevelText_.Format(catalog_.Get(itemId)->level);
}
