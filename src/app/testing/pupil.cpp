/*
 * Prepares a game in which chosen lessons are still to be learnt, and keeps a table that says for
 * each lesson how to bring about its moment and how to tell that it has been done. A test builds a
 * Pupil with the lesson and the quest count of a row, calls bringAbout, lets the lesson be played,
 * and then asks hasBeenDone. The functions in the table capture nothing, so all they share goes
 * through the Pupil.
 */
#include "app/testing/pupil.h"

#include <algorithm>
#include <iterator>
#include <utility>

#include "app/testing/town_moves.h"
#include "board/board.h"
#include "board/cells/board_item_model.h"
#include "board/reward_box/reward_inventory_model.h"
#include "economy/energy/energy.h"
#include "economy/level/level.h"
#include "economy/wallets/wallets.h"
#include "events/almanac/almanac_model.h"
#include "items/chests/chest_model.h"
#include "items/generators/source_item_model.h"
#include "items/storage/storage_inventory_model.h"
#include "quests/quest_manager.h"
#include "shop/sales/daily_sale_model.h"
#include "ui/closeable_ui_manager.h"

Pupil::Pupil(std::set<TutorialStepId> unlearnt, int questsDone, uint64_t seed) : game(seed) {
  // The game must know which lessons to leave open before StartAfter starts it.
  game.LeaveToLearn(std::move(unlearnt));
  TownMoves(game).StartAfter(questsDone);
}

int Pupil::Gems() { return game.Get<IWalletsProvider>().CurrentHC(); }

bool Pupil::Knows(TutorialStepId lesson) {
  return game.Get<ITutorialStepStateProvider>().IsStepComplete(lesson);
}

void Pupil::GetSecond(int itemId) {
  RewardInventoryModel& box = game.Get<RewardInventoryModel>();
  for (const int waiting : box.Items()) box.DeleteItem(waiting);
  box.Add(itemId, true, RewardSource::Quests);
  // With its twin in the reward box, this one can be merged into the next item. The table looks
  // for that result as the id plus one: two of 100002 give 100003.
  board.Put(kCell, itemId);
}

void Pupil::FillBoard() {
  for (const BoardEntryModel& entry : game.Get<BoardGrid>()) {
    // Cells that already hold something keep it, so afterwards no cell is empty.
    if (!entry.HasItem()) board.Put(entry.Position(), kHammer);
  }
}

static constexpr LessonMoment kLessonMoments[] = {
    {TutorialStepId::SourceUpgrade, 3, [](Pupil& he) { he.GetSecond(Pupil::kToolbox); },
     [](Pupil& he) { return he.board.FreeCellsWith(Pupil::kToolbox + 1).size() == 1; }},
    {TutorialStepId::Energy, 3,
     [](Pupil& he) {
       // The rows that use an item open the board first; those that only put something down do
       // not.
       he.board.Open();
       he.board.Put(Pupil::kCell, Pupil::kToolbox);
       (void)he.game.Get<IEnergyModel>().Consume(he.game.Get<IEnergyModel>().CurrentEnergy());
       // The energy is gone by now, so this use finds none. The check below divides whole numbers,
       // so it accepts any energy from 100 to 109.
       he.board.Use(Pupil::kCell);
     },
     [](Pupil& he) { return he.game.Get<IEnergyModel>().CurrentEnergy() / 10 == 10; }},
    {TutorialStepId::SourceRecharge, 3,
     [](Pupil& he) {
       he.board.Open();
       // With a single charge left, the use that follows empties the toolbox. The lesson is done
       // when it has charges again.
       SourceOf(he.board.Put(Pupil::kCell, Pupil::kToolbox))->OverrideCharges(1);
       he.board.Use(Pupil::kCell);
     },
     [](Pupil& he) { return SourceOf(*he.board.At(Pupil::kCell).Item())->HasChargesAvailable(); }},
    {TutorialStepId::InfoButton, 0,
     [](Pupil& he) {
       constexpr int kGemsOfTheLevel = 3;
       he.game.Get<ILevelModel>().AddExperience(15 + 25);
       (void)he.game.Get<IWalletsProvider>().GetHardCurrencyWallet().SpendSilent(kGemsOfTheLevel);
     },
     [](Pupil& he) { return he.game.Get<ICloseableUIManager>().OpenCloseableCount() <= 1; }},
    {TutorialStepId::Storage, 8, [](Pupil& he) { he.FillBoard(); },
     [](Pupil& he) {
       const IStorageInventoryModel& storage = he.game.Get<IStorageInventoryModel>();
       // Both must hold: one item lies in the storage, and six slots are enabled.
       return storage.Items().size() == 1 && storage.EnabledSlotsAmount() == 6;
     }},
    {TutorialStepId::Bubble, 7,
     [](Pupil& he) { he.board.PutBubble(Pupil::kCell, Pupil::kHammer, 7); },
     [](Pupil& he) { return he.board.FreeCellsWith(Pupil::kHammer).size() == 1; }},
    {TutorialStepId::Shop, 5,
     [](Pupil& he) {
       // The coins come before the quest is completed, here and in the other rows that complete
       // one.
       TownMoves(he.game).EarnCoins(950);
       he.game.Get<IQuestManagerModel>().CompleteActiveQuest();
     },
     [](Pupil& he) {
       const auto& stock = he.game.Get<DailySaleModel>().SaleItemStock();
       const bool isStillThere = he.game.Get<ICloseableUIManager>().OpenCloseableCount() == 1;
       // Exactly one offer must be sold out, and one closeable window must still be open.
       return std::ranges::count(stock, 0, &ItemPurchaseData::amount) == 1 && isStillThere;
     }},
    {TutorialStepId::Chest, 3, [](Pupil& he) { he.board.Put(Pupil::kCell, Pupil::kHandbag); },
     [](Pupil& he) { return he.board.At(Pupil::kCell).Item()->Part<ChestModel>()->IsOpen(); }},
    {TutorialStepId::SecondSourceUpgrade, 8, [](Pupil& he) { he.GetSecond(Pupil::kBasket); },
     [](Pupil& he) { return he.board.FreeCellsWith(Pupil::kBasket + 1).size() == 1; }},
    {TutorialStepId::RestorationCustomization, 8,
     [](Pupil& he) {
       TownMoves(he.game).EarnCoins(1700);
       he.game.Get<IQuestManagerModel>().CompleteActiveQuest();
     },
     [](Pupil& he) {
       // This check acts on the game: it waits a second and opens the board. Call it only when the
       // lesson is over.
       he.game.journey.Wait(1);
       he.board.Open();  // the bars are back
       return he.game.Get<IBoardModel>().IsOpen();
     }},
    {TutorialStepId::ZidezadePassStart, 9,
     [](Pupil& he) {
       TownMoves(he.game).EarnCoins(9000);
       he.game.Get<IQuestManagerModel>().CompleteActiveQuest();
     },
     [](Pupil& he) {
       return he.game.Get<ZidezadePassEventModel>().TrackData()->IsClaimed(
           EventRewardClaimType::CommonReward, 1);
     }},
};

std::vector<LessonMoment> LessonMoments() {
  return {std::begin(kLessonMoments), std::end(kLessonMoments)};
}

const LessonMoment& MomentOf(TutorialStepId lesson) {
  // The lesson must have a row in the table, since the result of the search is dereferenced at
  // once. The reference points into the static table and stays valid.
  return *std::ranges::find(kLessonMoments, lesson, &LessonMoment::lesson);
}
