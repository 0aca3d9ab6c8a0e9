/*
 * Builds the panel for items that offer an action: refilling a source, opening or hurrying a
 * chest, buying out a bubble, clearing a cobweb, starting an accelerator or collecting. The
 * methods read the item's state, pick a description and fill at most two buttons. Nothing is paid
 * or changed while the panel is built; a press later runs a stored callback that calls the model.
 * The content is a snapshot, so it has to be built again when the item's state changes.
 */
#include "board_screen/panel/offered_item_info.h"

#include <utility>

#include "board/cells/board_item_model.h"
#include "board_screen/panel/item_uses.h"
#include "items/accelerators/source_accelerator_item_model.h"
#include "items/bubbles/bubble_item_manager_model.h"
#include "items/bubbles/bubble_item_model.h"
#include "items/chests/chest_manager_model.h"
#include "items/chests/chest_model.h"
#include "items/chests/chest_speed_up_model.h"
#include "items/cobwebs/cobweb_unlock_model.h"
#include "items/generators/source_item_manager_model.h"
#include "items/generators/source_item_model.h"
#include "items/generators/source_refresh_model.h"
#include "progress/tutorial_step_state_provider.h"
#include "toolkit/time_formatter.h"

// A model's deed for a button, with the price that stands there. The item may be gone by the time
// it is pressed.
template <class Model, class Answer, class... Price>
static std::function<void()> Deed(Model& model, Answer (Model::*deed)(BoardItemModel&, Price...),
                                  BoardItemModel& item, Price... price) {
  // The item is held through a Ref and tested on the press, so a vanished item makes the button do
  // nothing. The model is held by plain reference and must outlive the button. Prices are copied,
  // so the model receives the figure that was shown even if the current price has moved since.
  return [&model, deed, item = Ref(item), price...] {
    if (item) (model.*deed)(*item, price...);
  };
}

bool OfferedItemInfo::CanBeRefilled(const BoardItemModel& item) const {
  // SourceOf comes first, so the refill model is not asked about items that are no source. One way
  // to refill is enough.
  return SourceOf(item) &&
         (refills_.IsAdRechargeEnabled(item) || refills_.IsCurrencyRechargeEnabled(item));
}

std::string OfferedItemInfo::TapForMore(const BoardItemModel& item) const {
  // Promises more items just while there is room for them; otherwise the same place explains the
  // full board.
  return words_.Say(sources_.HasRoom(item) ? "Main/infobox_double_tap_spawn"
                                           : "Main/illegal_action_full_board");
}

// A price that a lesson has set beats the ad.
InfoPanelContent OfferedItemInfo::Source(BoardItemModel& item) const {
  // The item must be a source, since SourceOf is dereferenced here; CanBeRefilled checks that.
  const bool isEmpty = !SourceOf(item)->HasChargesAvailable();
  std::string description = isEmpty ? words_.Say("Main/infobox_skip_waiting") : TapForMore(item);
  // Else she is hurried, and nothing comes.
  if (item.IsAutoSource() && !sources_.HasRoom(item)) {
    // Replaces either text above, so an empty automatic source on a full board asks for room
    // instead of offering to skip the wait.
    description = words_.Say("Main/infobox_needs_room");
  }
  InfoPanelContent content = words_.About(item, std::move(description));
  // A set override turns the ad off, so the code below goes on to the currency button even if
  // currency recharge is disabled for the item.
  const bool takesAd = !refills_.RechargeCostOverride() && refills_.IsAdRechargeEnabled(item);
  const InfoPanelAction watch =
      words_.Watch(Deed(refills_, &ISourceRefreshModel::RechargeByAd, item));
  // The ad takes the first button when it is the sole way. With both ways the currency button
  // comes first and the ad second.
  if (takesAd && !refills_.IsCurrencyRechargeEnabled(item)) {
    content.primary = watch;
    return content;
  }
  content.primary = RefillForGems(item);
  if (takesAd) content.secondary = watch;
  return content;
}

InfoPanelContent OfferedItemInfo::Chest(BoardItemModel& item) const {
  // Needs an item with a chest part. An open chest gives items, an opening one can be hurried, and
  // a closed one can be opened.
  const ChestModel& chest = *item.Part<ChestModel>();
  if (chest.IsOpen()) return words_.About(item, TapForMore(item));
  if (chest.IsOpening()) {
    InfoPanelContent content = words_.About(item, words_.Say("Main/infobox_waiting"));
    // The price is asked for after HasPrice agrees; without one the panel just says to wait.
    if (!speedUp_.HasPrice(item)) return content;
    const CurrencyInfo price = speedUp_.GetSpeedUpPrice(item).Info();
    content.primary =
        words_.Price(price, Deed(speedUp_, &IChestSpeedUpModel::SpeedUpChestOpening, item, price));
    return content;
  }
  InfoPanelContent content = words_.About(item, words_.Say("Main/infobox_double_tap_unlock"));
  // The amount on this button is the opening time, not a price, so TryOpen gets the item alone.
  content.primary = {.color = ButtonColors::GreenSmall,
                     .label = words_.Say("Main/infobox_open"),
                     .amount = words_.Times().Format(chest.OpenTimer()),
                     .act = Deed(chests_, &IChestManagerModel::TryOpen, item)};
  return content;
}

// With a button to burst it there is room for one way to buy it, and that is the ad.
InfoPanelContent OfferedItemInfo::Bubble(BoardItemModel& item) const {
  using Bubbles = IBubbleItemManagerModel;
  const BubbleItemModel& bubble = *item.Part<BubbleItemModel>();
  const DynamicCostType cost = bubble.CostType();
  const bool takesBoth = cost == DynamicCostType::CurrencyOrAd;
  const bool isKnown = lessons_.IsStepComplete(TutorialStepId::Bubble);
  const InfoPanelAction watch = words_.Watch(Deed(bubbles_, &Bubbles::PurchaseByAds, item));

  InfoPanelContent content = words_.About(item, words_.Say("Main/infobox_burst_or_wait"));
  content.cover = "bubble";
  // Takes the ad as first button for pure ad bubbles, or for CurrencyOrAd once the lesson is done
  // and the bubble can be deleted. Before the lesson is done a deletable CurrencyOrAd bubble shows
  // the currency price and the burst button, without the ad.
  if (cost == DynamicCostType::Ad || (takesBoth && isKnown && bubbles_.CanDelete())) {
    content.primary = watch;
  } else {
    CurrencyInfo price = bubble.Cost().Info();
    // A free bubble still goes through PurchaseByCurrency; its button just shows 0 in the currency
    // of the cost.
    if (cost == DynamicCostType::Free) price.value = 0;
    content.primary = words_.Price(price, Deed(bubbles_, &Bubbles::PurchaseByCurrency, item));
  }
  // Bursting claims the second button. When it is not possible, a CurrencyOrAd bubble has its
  // price first and the ad here.
  if (bubbles_.CanDelete()) {
    content.secondary = {.color = ButtonColors::RedSmall,
                         .icon = words_.IconOf(EmojiType::TrashBin),
                         .costs = true,
                         .act = Deed(bubbles_, &Bubbles::ForceExpireBubble, item)};
  } else if (takesBoth) {
    content.secondary = watch;
  }
  return content;
}

InfoPanelContent OfferedItemInfo::Cobweb(BoardItemModel& item) const {
  InfoPanelContent content = words_.About(item, words_.Say("Main/infobox_merge_next_level"));
  content.cover = "cobweb";
  const CobwebCostType cost = cobwebs_.GetUnlockCostType(item);
  if (TakesCurrency(cost)) {
    const CurrencyInfo price = cobwebs_.GetUnlockCost(item);
    content.primary =
        words_.Price(price, Deed(cobwebs_, &ICobwebUnlockModel::UnlockByCurrency, item, price));
  }
  // The ad moves to the second button when currency has taken the first: CurrencyOrAd fills both,
  // Ad fills the first alone. Currency must therefore be handled before this.
  if (cost == CobwebCostType::Ad || cost == CobwebCostType::CurrencyOrAd) {
    (content.primary ? content.secondary : content.primary) =
        words_.Watch(Deed(cobwebs_, &ICobwebUnlockModel::UnlockByAd, item));
  }
  return content;
}

InfoPanelContent OfferedItemInfo::Accelerator(BoardItemModel& item) const {
  const Ref<SourceAcceleratorItemModel> music = item.Part<SourceAcceleratorItemModel>();
  // While it is running the panel shows the time left and no button, so it cannot be started again
  // from here.
  if (music->IsActive()) {
    return words_.About(item, words_.Say("Main/item_description_pocket_watch_activated",
                                         words_.Times().FormatLeft(music->EffectTimeLeft())));
  }
  InfoPanelContent content = words_.About(item, uses_.Of(item.Settings()));
  if (!music->CanPlay()) return content;
  content.primary = {.color = ButtonColors::GreenSmall,
                     .label = words_.Say("Main/infobox_activate"),
                     .costs = true,
                     .act = [music] {
                       // The Ref is tested on the press because the accelerator may be gone by
                       // then.
                       if (music) music->Activate();
                     }};
  return content;
}

InfoPanelContent OfferedItemInfo::Collectible(const BoardItemModel& item) const {
  return words_.About(item, uses_.Of(item.Settings()));
}

InfoPanelAction OfferedItemInfo::RefillForGems(BoardItemModel& item) const {
  // Read once, so the price on the button and the one handed to the model are the same.
  const CurrencyInfo price = refills_.GetCurrencyRefreshPrice(item).Info();
  InfoPanelAction refill =
      words_.Price(price, Deed(refills_, &ISourceRefreshModel::RechargeByCurrency, item, price));
  // An override of 0 shows the word for free instead of a number. The press still runs the
  // currency recharge with the price read above.
  if (refills_.RechargeCostOverride() == 0) refill.amount = words_.Say("Main/infobox_free");
  return refill;
}
