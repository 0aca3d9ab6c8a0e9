/*
 * Turns trips into toys on an event's board and raises the ladder they come from. The trips and
 * the level live in the event's data; the source on the screen is created from them in Start and
 * kept in step afterwards. A touch on the source leads to Climb, which has the generator lay the
 * items of the present level and then takes one trip. Raise lifts the level and finishes the
 * upgrade once the collected item has landed.
 */
#include "liveops/kinds/new_board/event_board_ladder.h"

#include <algorithm>

#include "base/log.h"
#include "board/flights/collectible_item_move_model.h"
#include "items/event_boards/alternative_source.h"
#include "liveops/kinds/new_board/board_event_item_generator.h"
#include "liveops/kinds/new_board/event_boards.h"
#include "liveops/kinds/new_board/new_board_participation.h"

EventBoardLadder::EventBoardLadder(const LiveOpsNewBoardParticipationSettings& settings,
                                   LiveOpsNewBoardParticipationData& data,
                                   const LiveOpsGeneralSettings& event, const EventBoards& boards,
                                   AlternativeSourceManagerModel& sources,
                                   BoardEventItemGeneratorHelperModel& generator,
                                   CollectibleItemMoveModel& collectedFlights)
    : settings_(settings),
      data_(data),
      boardId_(event.visualsId),
      boards_(boards),
      sources_(sources),
      generator_(generator),
      collectedFlights_(collectedFlights) {}

void EventBoardLadder::Start() {
  if (!settings_.alternativeSourceSettings) return;
  sources_.CreateAlternativeSource(boardId_, data_.itemGenerationCurrency,
                                   data_.alternativeSourceLevel);
  subscriptions_ +=
      sources_.OnSourceInteracted.Subscribe([this](const Ref<AlternativeSourceModel>& source) {
        // The manager reports touches for the sources of other boards too.
        if (source->BoardId() == boardId_) Climb();
      });
  subscriptions_ += sources_.OnSourceChargesUpdated.Subscribe([this] { OnTripsUpdated.Raise(); });
}

void EventBoardLadder::Stop() {
  subscriptions_.Cancel();
  // Drops an upgrade still waiting for its flight, whose callback would otherwise reach this
  // ladder after it stopped.
  raising_ = {};
  sources_.RemoveAlternativeSource(boardId_);
}

bool EventBoardLadder::HasTrips() const { return sources_.HasCharges(boardId_); }

void EventBoardLadder::EarnTrips(int amount) {
  data_.itemGenerationCurrency += amount;
  // The data is counted up even when there is no source to show it.
  if (AlternativeSourceModel* source = sources_.RequestAlternativeSource(boardId_)) {
    source->AddCharges(amount);
  }
}

void EventBoardLadder::Climb() {
  if (!settings_.alternativeSourceSettings || data_.itemGenerationCurrency == 0) return;
  const auto* level = settings_.alternativeSourceSettings->EntryOf(data_.alternativeSourceLevel);
  if (!level || !boards_.IsShown(boardId_)) return;
  // Laying items raises events whose listeners may do away with this ladder, so it is checked
  // again before its data is touched.
  const Ref<EventBoardLadder> self = this;
  if (!generator_.TryGenerateAlternativeSourceItem(*level) || !self) return;
  // Paid only now, so a full board or an unknown item costs no trip.
  EarnTrips(-1);
  LogInfo("Item alternativos gerados, moedas restantes: {}", data_.itemGenerationCurrency);
}

void EventBoardLadder::Raise(int levels) {
  if (!settings_.alternativeSourceSettings) return;
  const int highest = settings_.alternativeSourceSettings->HighestLevel();
  if (data_.alternativeSourceLevel >= highest) return;
  // At level 3 of 5, a raise by 4 gives 5, not 7.
  data_.alternativeSourceLevel = std::min(highest, data_.alternativeSourceLevel + levels);
  AlternativeSourceModel* source = sources_.RequestAlternativeSource(boardId_);
  if (!source) return;
  // A second raise before the landing replaces this subscription, so the upgrade is finished once.
  raising_ = collectedFlights_.OnMovementStopped.Subscribe(
      [this, upgraded = Ref<AlternativeSourceModel>(source)] {
        // Moved to a local so that it lasts until the callback returns and then ends. This also
        // frees raising_ for a new raise that FinishLevelUpgrade may set off.
        const Subscription once = std::move(raising_);
        if (upgraded) upgraded->FinishLevelUpgrade();
      });
  source->SetLevel(data_.alternativeSourceLevel);
  LogInfo("Item coletado! Level atual: {}", data_.alternativeSourceLevel);
}
