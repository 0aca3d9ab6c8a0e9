/*
 * Builds the panel for items that can be sold or thrown away, and for one that was just sold.
 * Common items sell on the press; rare ones and the tools open a question first, and its
 * confirmation leads to the same Sell call. Offer decides between a sell button, a trash button
 * and none, so the public methods differ mainly in their description and in whether they ask.
 */
#include "board_screen/panel/sellable_item_info.h"

#include <fmt/format.h>

#include <utility>

#include "board/cells/board_item_model.h"
#include "board/sale/item_sale_manager_model.h"
#include "board/sale/sale_rules.h"
#include "board_screen/panel/item_uses.h"
#include "catalog/board_item_database.h"
#include "catalog/board_item_settings_provider.h"
#include "items/generators/manual_source_item_model.h"
#include "items/generators/source_item_manager_model.h"
#include "items/tools/backpack_item_model.h"
#include "items/tools/scissor_item_model.h"
#include "items/view/item_question_ui_view.h"
#include "toolkit/rich_text.h"
#include "ui/view/persistent_ui_view.h"
#include "values/currency_info.h"

// Used just to find the icon of the sale currency; its amount of 0 is not displayed.
static constexpr CurrencyInfo kSaleCurrency = {0, CurrencyType::Soft, MapId::Map0};

// The question is created once and subscribed to once, so showing many panels does not add further
// sales per confirmation. The subscription captures this, so the object must stay at its address.
SellableItemInfo::SellableItemInfo(const InfoPanelWords& words, const ItemUses& uses,
                                   const SaleRules& rules, const ISourceItemManagerModel& sources,
                                   ItemSaleManagerModel& sale,
                                   const IBoardItemSettingsProvider& catalog,
                                   const BoardItemDatabase& pictures, const PersistentUIView& ui)
    : words_(words),
      uses_(uses),
      rules_(rules),
      sources_(sources),
      sale_(sale),
      catalog_(catalog),
      pictures_(pictures),
      question_("Board/ItemSaleConfirmationUIView", ui.PopupsBehindTopbarContainer()),
      confirmation_(question_.OnConfirmed.Subscribe([this] { (void)sale_.Sell(); })) {}

bool SellableItemInfo::CanUndoSale() const { return sale_.CanUndoSale(); }

bool SellableItemInfo::IsRare(const BoardItemModel& item) const { return rules_.IsRareItem(item); }

InfoPanelContent SellableItemInfo::Sold(const BoardItemModel& item) {
  // A reward of 0 means the item was thrown away: the title uses Main/infobox_removed and the text
  // Main/infobox_removed_remark.
  const int price = sale_.SaleReward();
  const std::string term = price > 0 ? "Main/infobox_sold" : "Main/infobox_removed";
  InfoPanelContent content = words_.About(item, words_.Say(term + "_remark"));
  content.title = words_.Say(term);
  // Throwing away can be undone too, so the button stays and just its amount is left blank when
  // the price is 0.
  content.primary = {.color = ButtonColors::RedSmall,
                     .label = words_.Say("Main/infobox_undo"),
                     .amount = price > 0 ? std::to_string(price) : "",
                     .currency = words_.IconOf(kSaleCurrency),
                     .act = [this] { (void)sale_.UndoSale(); }};
  return content;
}

InfoPanelContent SellableItemInfo::Common(const BoardItemModel& item) {
  // Sell is given no item, so it acts on whatever the sale model holds as its item at the time of
  // the press.
  return Offer(item, Describe(item), [this] { (void)sale_.Sell(); });
}

InfoPanelContent SellableItemInfo::Rare(const BoardItemModel& item) {
  return OfferWithQuestion(item, Describe(item));
}

InfoPanelContent SellableItemInfo::Backpack(const BoardItemModel& item) {
  const BackpackItemModel& bag = *item.Part<BackpackItemModel>();
  // The key joins state and level: a full bag at maximum level reads
  // Main/item_description_backpack_full_max.
  const auto term = [&item](const std::string& state) {
    return "Main/item_description_backpack_" + state + (item.IsMaxLevel() ? "_max" : "");
  };
  // An empty bag has no content to name, so it gets the general text from the settings.
  if (!bag.HasItem()) return OfferWithQuestion(item, uses_.Of(item.Settings()));
  const ItemRecord inside = catalog_.Find(bag.ItemIdInside());
  // An id that the catalog does not know shows as a question mark, and the panel still works.
  const std::string name = inside ? words_.Say(inside->nameTag) : "?";
  // A full bag names its content and limit. A bag with 3 of 5 places taken passes "3 × name" and
  // 5.
  return OfferWithQuestion(
      item, bag.IsFull()
                ? words_.Say(term("full"), name, bag.EntriesLimit())
                : words_.Say(term("occupied"), fmt::format("{} × {}", bag.OccupiedEntries(), name),
                             bag.EntriesLimit()));
}

InfoPanelContent SellableItemInfo::Scissor(const BoardItemModel& item) {
  // Reads the charges left on this very item, whereas ItemUses would give the number from the
  // settings.
  return OfferWithQuestion(
      item, words_.Say("Main/item_description_scissor", item.Part<ScissorItemModel>()->Charges()));
}

InfoPanelContent SellableItemInfo::Mirror(const BoardItemModel& item) {
  return OfferWithQuestion(item, uses_.Of(item.Settings()));
}

std::string SellableItemInfo::Describe(const BoardItemModel& item) const {
  const auto* source = item.Part<ManualSourceItemModel>();
  // The order sets what is reported first: a manual source with a full board and no energy speaks
  // of the board. These hints replace the normal description.
  if (source && !sources_.HasRoom(item)) return words_.Say("Main/illegal_action_full_board");
  if (source && source->OffersEnergy()) return words_.Say("Main/infobox_no_energy");
  if (item.IsAutoSource() && !sources_.HasRoom(item)) return words_.Say("Main/infobox_needs_room");
  const std::string general =
      item.IsMaxLevel() ? "Main/infobox_max_level" : "Main/infobox_merge_next_level";
  // A custom description wins over both general texts. A manual source gets the tapping hint on a
  // second line in either case.
  std::string text =
      words_.Say(item.HasCustomDescription() ? item.Settings().DescriptionTag() : general);
  if (item.IsManualSource()) text += "\n" + words_.Say("Main/infobox_double_tap_spawn");
  return text;
}

// What would bring nothing can only be thrown away.
InfoPanelContent SellableItemInfo::Offer(const BoardItemModel& item, std::string description,
                                         std::function<void()> sell) const {
  InfoPanelContent content = words_.About(item, std::move(description));
  // An item that may not be sold keeps its description but gets no button.
  if (!rules_.CanSell(item)) return content;
  // Both buttons run the same callback. A price of 25 shows "+25" with the currency icon, while 0
  // turns the button into a red trash bin without an amount.
  if (const int price = rules_.GetSaleReward(item); price > 0) {
    content.primary = {.color = ButtonColors::BlueSmall,
                       .label = words_.Say("Main/infobox_sell"),
                       .amount = "+" + std::to_string(price),
                       .currency = words_.IconOf(kSaleCurrency),
                       .act = std::move(sell)};
  } else {
    content.primary = {.color = ButtonColors::RedSmall,
                       .icon = words_.IconOf(EmojiType::TrashBin),
                       .act = std::move(sell)};
  }
  return content;
}

std::string SellableItemInfo::SellFor(int price) const {
  const std::string sell = words_.Say("Main/infobox_sell");
  // For 0 the button carries the plain sell word. For 25 a second line with "+25" and the currency
  // icon follows, and both lines are set at 74% size.
  if (price == 0) return sell;
  return fmt::format("<size=74%>{}\n+{} {}</size>", sell, price,
                     ToEmojiTag(words_.IconOf(kSaleCurrency)));
}

InfoPanelContent SellableItemInfo::OfferWithQuestion(const BoardItemModel& item,
                                                     std::string description) {
  // Id and price are copied, so the callback does not depend on the item still being there. The
  // press just opens the question; selling waits for the confirmation subscribed in the
  // constructor.
  return Offer(item, std::move(description),
               [this, id = item.Id(), price = rules_.GetSaleReward(item)] {
                 question_.Ask(pictures_.GetLargeById(id)).SetConfirmText(SellFor(price));
               });
}
