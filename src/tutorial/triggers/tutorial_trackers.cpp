/*
 * Watches the game for the events that tutorial requirements depend on and announces them by id
 * through OnTrackerEventTriggered. One table in KindOf says for an id which Track method
 * subscribes to the game, which condition is checked and how long its result counts. TrackOnly
 * keeps subscriptions for just the ids in demand, and Create turns a setting into a requirement
 * whose condition can be asked repeatedly. An announcement carries only the id, so the listener
 * has to ask the requirement whether it holds.
 */
#include "tutorial/triggers/tutorial_trackers.h"

#include <algorithm>
#include <string>
#include <utility>

#include "base/error.h"
#include "board/active_board.h"
#include "board/board.h"
#include "board/flights/collectible_item_move_model.h"
#include "board/reward_box/reward_inventory_model.h"
#include "economy/energy/energy.h"
#include "economy/level/level.h"
#include "economy/unlocks/feature_unlocks.h"
#include "events/almanac/almanac_model.h"
#include "items/generators/source_item_manager_model.h"
#include "items/storage/storage_inventory_model.h"
#include "tutorial/tutorial_board_locator.h"

struct TutorialTrackers::Kind {
  enum Memory {
    Latched,  // once it has held at an announcement, for good
    Last,     // as it was at the last announcement
    Live,     // as it is now
  };

  Id id;
  // Subscribes to whatever may change the condition. The handlers go into the given Subscriptions,
  // whose lifetime decides how long they listen.
  void (TutorialTrackers::*track)(Id, Subscriptions&);
  Memory memory;
  // The value comes from the settings: an item id or a level, depending on the row. The other rows
  // ignore it.
  bool (*holds)(const TutorialTrackers& game, int value);
};

// The answer refers into a static table and stays valid, which lets Create keep it inside a
// requirement.
const TutorialTrackers::Kind& TutorialTrackers::KindOf(Id id) {
  using Self = TutorialTrackers;
  // For events that leave nothing behind to check: the announcement is the proof. It holds at the
  // very first question, so ask only after the id has been announced.
  static constexpr auto always = [](const Self&, int) { return true; };
  static constexpr auto liesOnBoard = [](const Self& game, int itemId) {
    return game.locator_.GetUnlockedEntryById(itemId) != nullptr;
  };
  static constexpr Kind kinds[] = {
      {Id::FullBoard, &Self::TrackUpdatesAndOpenings, Kind::Live,
       [](const Self& game, int) { return !game.locator_.HasAvailableEntry(); }},
      {Id::Bubble, &Self::TrackUpdates, Kind::Latched,
       [](const Self& game, int) { return game.locator_.GetBubbleItem() != nullptr; }},
      {Id::Chest, &Self::TrackUpdates, Kind::Latched,
       [](const Self& game, int) { return game.locator_.GetChestItem() != nullptr; }},
      {Id::ItemRewarded, &Self::TrackUpdatesAndOpenings, Kind::Last,
       [](const Self& game, int itemId) {
         // An empty box answers with a default WaitingReward, whose id is then compared like any
         // other.
         return game.rewardBox_.TryPeek().value_or(WaitingReward()).id == itemId;
       }},
      {Id::RewardReceived, &Self::TrackRetrievals, Kind::Last, liesOnBoard},
      {Id::ItemOnBoard, &Self::TrackUpdates, Kind::Live, liesOnBoard},
      {Id::SomethingToStore, &Self::TrackUpdates, Kind::Live,
       [](const Self& game, int) {
         return !game.storage_.IsFull() && game.locator_.FindLowestAvailableItemToStore();
       }},
      {Id::BoardOpen, &Self::TrackOpenings, Kind::Live,
       [](const Self& game, int) { return game.board_.IsOpen(); }},
      {Id::SourceDepleted, &Self::TrackDrops, Kind::Latched, always},
      {Id::ShopUnlocked, &Self::TrackUnlocks, Kind::Live,
       [](const Self& game, int) { return game.IsDailySaleEnabled(); }},
      {Id::InventoryTutorialUnlocked, &Self::TrackStorage, Kind::Live,
       [](const Self& game, int) { return game.unlocks_.IsInventoryTutorialEnabled(); }},
      {Id::EnergyDepleted, &Self::TrackEnergy, Kind::Latched, always},
      {Id::LevelUp, &Self::TrackLevel, Kind::Last,
       [](const Self& game, int level) { return game.level_.Level() >= level; }},
      {Id::RestorationTutorialUnlocked, &Self::TrackUnlocks, Kind::Live,
       [](const Self& game, int) { return game.unlocks_.IsRestorationCustomizationEnabled(); }},
      {Id::ZidezadePassStart, &Self::TrackAlmanac, Kind::Latched, always},
  };
  const Kind* kind = std::ranges::find(kinds, id, &Kind::id);
  if (kind != std::end(kinds)) return *kind;
  // An id without a row ends here, whether it comes from Create or from TrackOnly.
  throw InvalidOperationError("Invalid Requirement Id. Id: " +
                              std::to_string(static_cast<int>(id)));
}

TutorialTrackers::TutorialTrackers(
    const IBoardModel& board, const IBoardChangeNotifierModel& changes,
    const ActiveBoardChangeNotifier& activeBoard, const TutorialBoardLocator& locator,
    const RewardInventoryModel& rewardBox, const ISourceItemManagerModel& sources,
    const IEnergyModel& energy, const ILevelModel& level, const CollectibleItemMoveModel& flights,
    const IFeatureUnlockModel& unlocks, const IStorageInventoryModel& storage,
    ZidezadePassEventModel& almanac)
    : board_(board),
      changes_(changes),
      activeBoard_(activeBoard),
      locator_(locator),
      rewardBox_(rewardBox),
      sources_(sources),
      energy_(energy),
      level_(level),
      flights_(flights),
      unlocks_(unlocks),
      storage_(storage),
      almanac_(almanac) {}

TutorialRequirement TutorialTrackers::Create(const TutorialTrackerEventSettings& settings) const {
  const Kind& kind = KindOf(settings.trackerEventId);
  // The memory lives inside the callable, so two requirements with the same id remember
  // separately. It also holds this, so the trackers must outlive the requirement.
  auto holds = [this, &kind, value = settings.value, hasHeld = false]() mutable {
    // Bubble is latched: once seen, it stays true after the bubble has gone, and the game is not
    // asked again. BoardOpen is not: it turns false at the next question after the board has
    // closed.
    hasHeld = (hasHeld && kind.memory == Kind::Latched) || kind.holds(*this, value);
    return hasHeld;
  };
  // Last and Live are computed alike above; this flag is what tells them apart for the holder of
  // the requirement.
  return {.id = kind.id, .holds = holds, .isLive = kind.memory == Kind::Live};
}

void TutorialTrackers::TrackOnly(const std::set<Id>& ids) {
  // Dropping an entry drops its subscriptions. Ids that stay keep theirs, so a second call with
  // the same set subscribes nothing twice.
  std::erase_if(tracked_, [&](const auto& each) { return !ids.contains(each.first); });
  for (const Id id : ids) {
    // KindOf runs before tracked_[id] makes the entry, so an unknown id throws without being
    // marked as tracked.
    if (!tracked_.contains(id)) (this->*KindOf(id).track)(id, tracked_[id]);
  }
}

// TrackAlmanac listens to the same model, so call this after TrackOnly, or an event that is raised
// here goes unheard.
void TutorialTrackers::AnnounceWhatWaits() { almanac_.TryCallEventReadyToBeDisplayed(); }

void TutorialTrackers::TrackUpdates(Id id, Subscriptions& heard) {
  heard += changes_.OnBoardUpdated.Subscribe([this, id] { AnnounceOnMainBoard(id); });
}

void TutorialTrackers::TrackUpdatesAndOpenings(Id id, Subscriptions& heard) {
  TrackUpdates(id, heard);
  TrackOpenings(id, heard);
}

void TutorialTrackers::TrackOpenings(Id id, Subscriptions& heard) {
  heard += board_.OnOpened.Subscribe([this, id] { AnnounceOnMainBoard(id); });
}

void TutorialTrackers::TrackRetrievals(Id id, Subscriptions& heard) {
  heard += changes_.OnEntriesChanged.Subscribe([this, id](const EntryChanges& changes) {
    // A retrieval whose entry is missing or holds no item does not count.
    const auto isRetrieval = [](const EntryChangeData& change) {
      return change.changeType == EntryChangeType::RetrieveFromRewardInventory && change.entry &&
             change.entry->HasItem();
    };
    // One announcement for the whole batch, however many rewards it brings.
    if (std::ranges::any_of(changes, isRetrieval)) AnnounceOnMainBoard(id);
  });
}

void TutorialTrackers::TrackDrops(Id id, Subscriptions& heard) {
  heard += sources_.OnEntryGenerated.Subscribe([this, id](const GeneratedEntry& drop) {
    // The first check matters when no source is depleted: a drop without an origin would otherwise
    // match the null.
    if (drop.origin && drop.origin.Get() == locator_.GetDepletedSource()) Announce(id);
  });
}

void TutorialTrackers::TrackEnergy(Id id, Subscriptions& heard) {
  heard += energy_.OnEnergyDepleted.Subscribe([this, id] {
    if (energy_.IsEnergyBuyEnabled()) Announce(id);  // else nothing would answer the tap
  });
}

// Once the level has been celebrated, and what it has paid has landed.
void TutorialTrackers::TrackLevel(Id id, Subscriptions& heard) {
  // The two handlers work together through this flag: movements that stop before the feedback has
  // ended are passed over.
  heard += level_.OnFeedbackEnded.Subscribe([this] { wasLevelCelebrated_ = true; });
  heard += flights_.OnMovementStopped.Subscribe([this, id] {
    if (wasLevelCelebrated_) Announce(id);
  });
}

void TutorialTrackers::TrackUnlocks(Id id, Subscriptions& heard) {
  // Fires at a change of whichever feature; the rows that use it check their own feature in their
  // condition.
  heard += unlocks_.OnFeatureUnlockChanged.Subscribe([this, id] { Announce(id); });
}

void TutorialTrackers::TrackStorage(Id id, Subscriptions& heard) {
  // Only notes that the lesson is due. The announcement waits until the board is opened.
  heard += unlocks_.OnFeatureUnlockChanged.Subscribe(
      [this] { isStorageDue_ = unlocks_.IsInventoryTutorialEnabled(); });
  heard += board_.OnOpened.Subscribe([this, id] {
    // Stands before the exchange, so that an opening without the storage feature leaves the note
    // in place for a later one.
    if (!unlocks_.IsBoardFeatureEnabled(BoardFeature::StorageInventory)) return;
    // Clears the note while reading it, so further openings stay silent until the unlocks change
    // again.
    if (std::exchange(isStorageDue_, false)) Announce(id);
  });
}

void TutorialTrackers::TrackAlmanac(Id id, Subscriptions& heard) {
  heard += almanac_.OnEventReadyToBeDisplayed.Subscribe([this, id] { Announce(id); });
}

void TutorialTrackers::Announce(Id id) const { OnTrackerEventTriggered.Raise(id); }

// For updates, openings and retrievals, which are passed over while the alternative board is
// active. The other trackers call Announce directly.
void TutorialTrackers::AnnounceOnMainBoard(Id id) const {
  if (!activeBoard_.IsAlt()) Announce(id);
}

bool TutorialTrackers::IsDailySaleEnabled() const {
  return unlocks_.IsShopSectionEnabled(ShopSection::DailySale);
}
