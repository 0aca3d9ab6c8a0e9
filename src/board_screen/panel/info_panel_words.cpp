/*
 * Builds the pieces that the panel kinds share: icons, a title with the level, and actions for
 * paying or watching an ad. The caller supplies the description or the function to run.
 */
#include "board_screen/panel/info_panel_words.h"

#include <fmt/format.h>

#include <utility>

#include "board/cells/board_item_model.h"
#include "catalog/board_item_database.h"
#include "toolkit/localization_provider.h"
#include "ui/view/currency_database.h"
#include "values/currency_info.h"

std::string InfoPanelWords::IconOf(const CurrencyInfo& currency) const {
  return currencies_.Get(currency.sourceWalletId, currency.type).emojiIcon;
}

std::string InfoPanelWords::NameOf(const BoardItemModel& item) const {
  return texts_.GetTranslation(item.NameTag());
}

InfoPanelContent InfoPanelWords::About(const BoardItemModel& item, std::string description) const {
  return {.icon = pictures_.GetById(item.Id()),
          .title = fmt::format("{} <color=#A07C50><size=29><nobr>{}</nobr></size></color>",
                               NameOf(item), Say("Main/item_info_level", item.Level())),
          .description = std::move(description)};
}

// A price of 0 gives a blue button that does not count as costing, yet still shows its icon and
// the amount 0. A price of 5 gives a green one that costs.
InfoPanelAction InfoPanelWords::Price(const CurrencyInfo& price, std::function<void()> pay) const {
  return {.color = price.value == 0 ? ButtonColors::BlueSmall : ButtonColors::GreenSmall,
          .icon = IconOf(price),
          .amount = std::to_string(price.value),
          .costs = price.value > 0,
          .act = std::move(pay)};
}

// Because of needsAd the panel's controller enables its ad controller for this button.
InfoPanelAction InfoPanelWords::Watch(std::function<void()> watch) const {
  return {.color = ButtonColors::BlueSmall,
          .icon = IconOf(EmojiType::Ad),
          .label = Say("Main/generic_watch_ad"),
          .needsAd = true,
          .act = std::move(watch)};
}
