/*
 * Turns events of the board and its items into sounds, and only while the board is open. Changes
 * to cells are looked up in two tables, one pointing into the current map's audio and one holding
 * names, and the other events have a sound of their own. The subscriptions last as long as this
 * object, so whether the board is open is asked anew each time a sound is due.
 */
#include "board_screen/board_sounds.h"

#include <utility>

#include "board/board.h"
#include "board/board_change_notifier.h"
#include "board/input/board_input_manager_model.h"
#include "board/input/item_selection_model.h"
#include "items/arrivals/source_reward_model.h"
#include "items/collectibles/infinite_energy.h"
#include "items/collectibles/time_booster_model.h"
#include "sound/sound_effects_model.h"

namespace {

// Those that each map has of its own, and those that are the same everywhere.
constexpr std::pair<EntryChangeType, ISoundEffectsModel::Effect> kSoundsOfTheMap[] = {
    {EntryChangeType::HiddenDiscovered, &MapAudioDatabase::hiddenDiscovered},
    {EntryChangeType::Unlocked, &MapAudioDatabase::hiddenDiscovered},
    {EntryChangeType::MoveToInventory, &MapAudioDatabase::woodPuff},
    {EntryChangeType::RetrieveFromInventory, &MapAudioDatabase::boardDrop},
    {EntryChangeType::BackpackAddItem, &MapAudioDatabase::woodPuff},
    {EntryChangeType::BackpackItemRetrieval, &MapAudioDatabase::boardDrop},
    {EntryChangeType::ScissorCut, &MapAudioDatabase::cut},
};
// A change type found in neither table is silent, and one entered in both would play two sounds.
constexpr std::pair<EntryChangeType, const char*> kSounds[] = {
    {EntryChangeType::Move, "put-down"},
    {EntryChangeType::Push, "put-down"},
    {EntryChangeType::BubbleExpired, "bubble-pop"},
    {EntryChangeType::BubblePurchased, "bubble-pop"},
    {EntryChangeType::MirrorEvolved, "lights-on"},
};

}  // namespace

// Only the board and the sounds are kept as members. The selection is captured by reference in the
// click handler and has to live as long as the subscriptions, while the other parameters are used
// just to subscribe.
BoardSounds::BoardSounds(const IBoardModel& board, const IBoardChangeNotifierModel& changes,
                         const BoardInputManagerModel& input, const ItemSelectionModel& selection,
                         const ITimeBoosterModel& timeBooster,
                         const IInfiniteEnergyItemManagerModel& tea,
                         const SourceRewardModel& newGenerators, ISoundEffectsModel& sounds)
    : board_(board), sounds_(sounds) {
  subscriptions_ += changes.OnEntriesChanged.Subscribe([this](const EntryChanges& batch) {
    // Each change in a batch plays for itself, so a batch with a Move and a Push asks for
    // "put-down" twice.
    for (const EntryChangeData& change : batch) {
      for (const auto& [type, sound] : kSoundsOfTheMap) {
        // This sound bypasses Play(), so it needs its own check that the board is open.
        if (type == change.changeType && board_.IsOpen()) sounds_.Play(sound);
      }
      for (const auto& [type, sound] : kSounds) {
        if (type == change.changeType) Play(sound);
      }
    }
  });
  // A second tap uses the item, which has its own sound.
  subscriptions_ += input.OnClick.Subscribe([this, &selection](const EntryRef& entry) {
    const BoardEntryModel* selected = selection.SelectedEntry();
    // The first tap on a cell finds it selected with a different one before it, and plays. A
    // second tap finds the same cell as both selected and previous, and is silent, as is a tap
    // that leaves another cell selected.
    if (selected == entry.Get() && selected != selection.PreviousSelectedEntry()) Play("select");
  });
  subscriptions_ += timeBooster.OnTimeBoostActivated.Subscribe([this] {
    if (board_.IsOpen()) sounds_.PlayTimeBoost();
  });
  subscriptions_ += tea.OnItemUsed.Subscribe([this] {
    if (board_.IsOpen()) sounds_.PlayMaximumEnergyBoost();
  });
  subscriptions_ +=
      newGenerators.OnNewSourceRewarded.Subscribe([this](const auto&) { Play("found"); });
}

void BoardSounds::Play(const std::string& sound) {
  // Named sounds go through here so that none of their callers has to ask whether the board is
  // open.
  if (board_.IsOpen()) sounds_.PlayNamed(sound);
}
