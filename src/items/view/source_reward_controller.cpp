/*
 * Opens a popup for a newly rewarded source as soon as the reward model reports it. Show looks the
 * source up in the catalog, gathers pictures and translated texts, fills the view and opens it
 * last. Nothing is kept between rewards: title, description, icon and examples are set anew by
 * each call.
 */
#include "items/view/source_reward_controller.h"

#include <string>
#include <vector>

#include "catalog/board_item_database.h"
#include "catalog/board_item_settings_provider.h"
#include "items/arrivals/source_reward_model.h"
#include "items/view/source_reward_ui_view.h"
#include "toolkit/localization_provider.h"

SourceRewardController::SourceRewardController(const ILazy<Ref<SourceRewardUIView>>& view,
                                               const SourceRewardModel& model,
                                               const IBoardItemSettingsProvider& catalog,
                                               const BoardItemDatabase& pictures,
                                               const ILocalizationProvider& texts)
    : view_(view), catalog_(catalog), pictures_(pictures), texts_(texts) {
  subscriptions_ += model.OnNewSourceRewarded.Subscribe(
      [this](const SourceRewardSettings& source) { Show(source); });
}

void SourceRewardController::Show(const SourceRewardSettings& source) {
  const ItemRecord item = catalog_.Find(source.sourceId);
  // An unknown id stops here, before the view has been asked for, so no half-filled popup appears.
  if (!item) throw InvalidOperationError("Item not found. Id: " + std::to_string(source.sourceId));
  std::vector<std::string> examples;
  // The order is kept: the first example item becomes the first picture.
  for (const int id : source.exampleItems) examples.push_back(pictures_.GetById(id));

  SourceRewardUIView& view = *view_.Value();
  view.SetTitle(texts_.GetTranslation(item->nameTag));
  view.SetDescription(texts_.GetTranslation(item->DescriptionTag()));
  view.SetItemIcon(pictures_.GetLargeById(item->id));
  view.SetExamples(examples);
  view.Open();
}
