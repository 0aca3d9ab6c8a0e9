/*
 * Decides what the panel says about an item by walking a table of rules. Each rule joins a kind
 * with a test and a function that builds the content, and Describe uses the first rule whose test
 * passes. The order therefore carries meaning: an undoable sale comes before everything else, and
 * a locked item is a cobweb whatever else it may be.
 */
#include "board_screen/panel/info_panel_kinds.h"

#include "board/cells/board_item_model.h"
#include "board_screen/panel/offered_item_info.h"
#include "board_screen/panel/sellable_item_info.h"

namespace {

// The two functions are plain pointers, so the lambdas in the table can capture nothing and get
// what they need through their arguments.
struct InfoPanelRule {
  InfoPanelKind kind;
  bool (*applies)(const InfoPanelKinds& all, const BoardItemModel& item);
  InfoPanelContent (*describe)(const InfoPanelKinds& all, BoardItemModel& item);
};

// The first that applies decides.
constexpr InfoPanelRule kInfoPanelRules[] = {
    {InfoPanelKind::UndoSale, [](auto& all, auto&) { return all.sellable.CanUndoSale(); },
     [](auto& all, auto& item) { return all.sellable.Sold(item); }},
    {InfoPanelKind::Cobweb, [](auto&, auto& item) { return item.IsLocked(); },
     [](auto& all, auto& item) { return all.offered.Cobweb(item); }},
    {InfoPanelKind::Bubble, [](auto&, auto& item) { return item.IsBubble(); },
     [](auto& all, auto& item) { return all.offered.Bubble(item); }},
    {InfoPanelKind::Chest, [](auto&, auto& item) { return item.IsChest(); },
     [](auto& all, auto& item) { return all.offered.Chest(item); }},
    {InfoPanelKind::Collectible, [](auto&, auto& item) { return item.IsCollectible(); },
     [](auto& all, auto& item) { return all.offered.Collectible(item); }},
    {InfoPanelKind::Backpack, [](auto&, auto& item) { return item.IsBackpack(); },
     [](auto& all, auto& item) { return all.sellable.Backpack(item); }},
    {InfoPanelKind::Scissor, [](auto&, auto& item) { return item.IsScissor(); },
     [](auto& all, auto& item) { return all.sellable.Scissor(item); }},
    {InfoPanelKind::Mirror, [](auto&, auto& item) { return item.IsMirror(); },
     [](auto& all, auto& item) { return all.sellable.Mirror(item); }},
    {InfoPanelKind::Accelerator, [](auto&, auto& item) { return item.IsAccelerator(); },
     [](auto& all, auto& item) { return all.offered.Accelerator(item); }},
    {InfoPanelKind::Source, [](auto& all, auto& item) { return all.offered.CanBeRefilled(item); },
     [](auto& all, auto& item) { return all.offered.Source(item); }},
    {InfoPanelKind::Rare, [](auto& all, auto& item) { return all.sellable.IsRare(item); },
     [](auto& all, auto& item) { return all.sellable.Rare(item); }},
    {InfoPanelKind::Common, [](auto&, auto&) { return true; },
     [](auto& all, auto& item) { return all.sellable.Common(item); }},
};

}  // namespace

InfoPanelContent InfoPanelKinds::Describe(BoardItemModel& item) const {
  // The loop has no bound of its own. It ends because the test of the last rule, Common, is true
  // for everything, so a new rule has to stand before that one. A locked chest, with no sale to
  // undo, stops at Cobweb and does not reach Chest.
  const InfoPanelRule* rule = kInfoPanelRules;
  while (!rule->applies(*this, item)) ++rule;
  InfoPanelContent content = rule->describe(*this, item);
  // Set here for all rules, over whatever the function left in it; the controller later chooses
  // the clock to follow by this kind.
  content.kind = rule->kind;
  return content;
}
