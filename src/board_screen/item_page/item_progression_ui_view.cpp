/*
 * Lays out the item page, with one grid for each section. Cell views are pooled: Fill tops the
 * pool up, gives the first ones the new entries and hides the rest, so the same cells serve page
 * after page. Their taps leave through one event of the page.
 */
#include "board_screen/item_page/item_progression_ui_view.h"

#include <algorithm>

#include "platform/engine/layout/layout.h"
#include "platform/engine/motion/clip_player.h"
#include "platform/engine/scene/templates.h"

static constexpr int kLongestTrayRow = 4;

// A family that needs two rows is shared out between them, the upper one the longer.
static int TrayColumns(int members) {
  // Up to 4 members stay in one row. 5 give 3 columns, so rows of 3 and 2; 7 or 8 give 4; beyond
  // that the width stays at 4.
  return members <= kLongestTrayRow ? members : std::min((members + 1) / 2, kLongestTrayRow);
}

void ItemProgressionUIView::SetItem(std::string_view name, std::string_view sprite,
                                    std::string_view level) {
  name_->SetText(name);
  icon_->SetSprite(sprite);
  level_->SetText(level);
  if (IsOpen()) icon_->GetObject().Get<ClipPlayer>()->Play();
}

void ItemProgressionUIView::SetDescription(std::string_view text) {
  description_->SetText(text);
  description_->GetObject().SetActive(!text.empty());
}

void ItemProgressionUIView::Fill(Section section, std::span<const ItemProgressionEntry> entries) {
  // The section's number is its index in grids_, so the enum and that array must keep the same
  // order.
  Grid& grid = grids_[static_cast<int>(section)];
  grid.section->SetActive(!entries.empty());
  CreateMissingViews(grid, entries.size());

  const bool isTray = section == Section::Category;
  const int count = static_cast<int>(entries.size());
  if (isTray) grid.cells->Get<LayoutGroup>()->columns = TrayColumns(count);
  for (int index = 0; index < std::ssize(grid.views); ++index) {
    grid.views[index]->GetObject().SetActive(index < count);
    if (index >= count) continue;
    grid.views[index]->Show(entries[index], isTray, isTray && index + 1 < count);
  }
  grid.cells->RequestLayout();
}

void ItemProgressionUIView::CreateMissingViews(Grid& grid, size_t count) {
  while (grid.views.size() < count) {
    auto& view = Service<Templates>().Create<ItemProgressionEntryView>(
        "Board/ItemProgressionEntryView", *grid.cells);
    // Subscribed to where the view is made and not in Fill, or a reused cell would report one tap
    // several times.
    Listen(view.OnInfoButtonClick.Subscribe([this](int id) { OnInfoButtonClick.Raise(id); }));
    grid.views.push_back(view);
  }
}
