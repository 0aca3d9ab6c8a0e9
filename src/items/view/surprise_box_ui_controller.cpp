/*
 * Lets the player pick one option of a surprise box and hands the pick to the model. An opened box
 * leads to Open, which fills the view and subscribes to it. An option click goes to the model and
 * then back to the view as the marked choice; confirming uses the box and closes the popup.
 * Collected rewards take a separate path: the constructor passes them from the model to the
 * announcer, whether or not the popup is open.
 */
#include "items/view/surprise_box_ui_controller.h"

#include <string>
#include <vector>

#include "board/flights/flight_space.h"
#include "catalog/board_item_database.h"
#include "catalog/board_item_settings_provider.h"
#include "economy/collect_announcer.h"
#include "economy/rewards/reward_sprite_id.h"
#include "items/surprise_box/surprise_box_manager_model.h"
#include "items/view/collectible_durations.h"
#include "items/view/surprise_box_ui_view.h"
#include "platform/engine/scene/stage.h"
#include "toolkit/localization_provider.h"
#include "toolkit/localized_text.h"

SurpriseBoxUIController::SurpriseBoxUIController(
    const ILazy<Ref<SurpriseBoxUIView>>& view, SurpriseBoxManagerModel& model,
    CollectAnnouncer& announcer, const BoardItemDatabase& pictures, const CardPackDatabase& packs,
    const IBoardItemSettingsProvider& items, const ILocalizationProvider& texts,
    const TimeFormatter& times)
    : view_(view),
      model_(model),
      pictures_(pictures),
      packs_(packs),
      items_(items),
      texts_(texts),
      times_(times) {
  subscriptions_ += model.OnSurpriseBoxOpened.Subscribe([this](const EntryRef&) { Open(); });
  // The announcer is captured by reference and not kept as a member, so it has to outlive this
  // subscription.
  subscriptions_ +=
      model.OnRewardCollected.Subscribe([&announcer](const GenericRewardSettings& reward) {
        // Halving the screen size gives its middle, which is converted to flight space and from
        // there to ground space.
        announcer.Collect(FlightToGround(ScreenToFlight(kScreenSize / 2)), reward,
                          RewardType::SurpriseBox);
      });
}

void SurpriseBoxUIController::Open() {
  const Ref<SurpriseBoxUIView> view = view_.Value();
  Fill(*view);
  // Subscriptions from the last opening are still held here, since closing does not drop them;
  // kept on, they would handle each click twice.
  whileOpen_.Drop();
  whileOpen_ += view->OnOptionClick.Subscribe([this, view](int option) {
    model_.Choose(option);
    view->ShowChoice(option);
  });
  whileOpen_ += view->OnConfirm.Subscribe([this, view] {
    (void)model_.UseSurpriseBox();
    // Closed only after the box has been used, because OnClose clears the model's selection.
    view->Close();
  });
  whileOpen_ += view->OnClose.Subscribe([this] { model_.ClearSelectionOfActualSurpriseBox(); });
  view->Open();
}

// One thing alone needs no number, but for the hour in an hourglass.
std::string SurpriseBoxUIController::AmountShownOf(const GenericRewardSettings& reward) const {
  // A reward that is no item, or 3 of an item, shows its quantity string. A single item that skips
  // an hour shows that hour formatted, and other single items show an empty text.
  if (!reward.itemReward || reward.itemReward->amount > 1) return reward.GetQuantityString();
  const ItemRecord item = items_.Find(reward.itemReward->id);
  const bool skipsTime = item && item->collectible && item->collectible->timeSkip;
  return skipsTime ? FormatTimeSkip(times_, *item->collectible->timeSkip) : "";
}

void SurpriseBoxUIController::Fill(SurpriseBoxUIView& view) const {
  const std::vector<GenericRewardSettings> rewards = model_.Rewards();
  // Runs over the view's options and not over the rewards, so that spare ones are hidden: with 3
  // options and 2 rewards, the third goes.
  for (int i = 0; i < view.MaxOptionsSize(); ++i) {
    SurpriseBoxOptionUIView& option = view.GetOption(i);
    option.GetObject().SetActive(i < std::ssize(rewards));
    if (i >= std::ssize(rewards)) continue;
    option.Setup(GetLargeRewardIcon(rewards[i], pictures_, packs_), AmountShownOf(rewards[i]));
  }
  const BoardItemModel& box = *model_.SurpriseBoxItem();
  view.SetSurpriseBoxIcon(pictures_.GetLargeById(box.Id()));
  view.SetHeaderText(LocalizedText(texts_, "Main/surprise_box_popup_header")
                         .Format(texts_.GetTranslation(box.NameTag())));
  // An empty choice clears the mark left from the last box and brings the hint back.
  view.ShowChoice({});
}
