/*
 * Connects the reward box to the album while the event runs. Start subscribes to collected packs,
 * and each pack id is looked up in the settings and opened through the album; Stop ends this.
 * Listeners hear of progress after a pack is opened and after a page has been seen.
 */
#include "liveops/kinds/collection/card_collection_progression.h"

#include <algorithm>

#include "board/reward_box/reward_inventory_model.h"
#include "liveops/kind_rows.h"

void LiveOpsCardCollectionProgressionModel::Start() {
  subscriptions_.Drop();
  subscriptions_ += album_.OnPageSeen.Subscribe([this] { OnProgressionUpdated.Raise(); });
  subscriptions_ += rewardBox_.OnPackCollected.Subscribe([this](int packId) { OpenPack(packId); });
  rewardBox_.TellPacksChanged();
}

void LiveOpsCardCollectionProgressionModel::Stop() {
  subscriptions_.Cancel();
  rewardBox_.TellPacksChanged();
}

void LiveOpsCardCollectionProgressionModel::OpenPack(int packId) {
  const auto& packs = settings_.packCatalogSettings.packs;
  const auto pack = std::ranges::find(packs, packId, &CardPackSettings::packId);
  if (pack == packs.end()) {
    // An unknown id is only logged: no cards are drawn and neither event is raised.
    return LogLiveOpsFault("Pack with id {} does not exist on PackCatalogSettings", packId);
  }
  // The cards are drawn, counted and paid for while the argument is evaluated, before any listener
  // is called.
  OnPackOpened.Raise(packId, album_.GenerateCardsFromPackage(*pack));
  OnProgressionUpdated.Raise();
}

void LiveOpsCardCollectionProgressionModel::ForceComplete() {
  if (IsCompleted()) return;
  // Stops first, so that no pack is opened while the completion is under way.
  Stop();
  Complete();
  OnProgressionEnded.Raise();
}

AnalyticsParameters LiveOpsCardCollectionProgressionModel::GetLiveOpsEndedAnalyticsParams() const {
  const auto seconds = [](TimeSpan time) { return fmt::format("{}", time.TotalSeconds()); };
  // The total counts the cards in the settings, while max_cards below counts those with at least
  // one copy.
  return {{"total_cards", static_cast<int>(settings_.cardCatalogSettings.cards.size())},
          {"total_pages", static_cast<int>(settings_.pageCatalogSettings.pages.size())},
          {"time_after_start", seconds(schedule_.GetTimeSince(schedule_.StartDate()))},
          {"time_remaining", seconds(schedule_.TimeToEnd())},
          {"max_cards", album_.CurrentProgress()},
          {"max_pages", static_cast<int>(data_.completedPages.size())}};
}
