#pragma once

#include <cstdlib>
#include <map>
#include <set>
#include <string>
#include <utility>
#include <vector>

#include "app/testing/books/belongings.h"
#include "base/event.h"
#include "board/board_change_notifier.h"
#include "catalog/item_catalog.h"

class CollectionAlbumModel;
class LiveOpsModel;
struct CurrencyRewardSettings;
struct GenericRewardSettings;

// What a player must have, by his deeds and what the settings say that they cost and bring.
struct Account {
  Goods got;
  Goods given;

  void Book(int good, int amount) {
    if (!IsClover(good)) (amount > 0 ? got : given)[good] += std::abs(amount);
  }
  Goods Balance() const;
};

// Hears of each deed in one running game and books it. He never asks a wallet.
class Bookkeeper {
 public:
  Bookkeeper(TestGame& game, Account& account);

  // Books what has come and gone on the board. Moving and keeping things is no deed.
  void EndFrame(const Belongings& before, const Belongings& now);

  Event<std::string> OnPaidFor;  // the name of what must happen only once

 private:
  void HearOfOrders();
  void HearOfTheStory();
  void HearOfMornings();
  void HearOfSurveys();
  void HearOfFinds();
  void HearOfEnergy();
  void HearOfItems();
  void HearOfPurchases();
  void HearOfLiveEvents();
  void HearOfTimedEvents();
  void HearOf(LiveOpsModel& event);
  void HearOf(CollectionAlbumModel& album, int uid);
  void HearOfSales();
  void HearOfEventBoards();
  void NoteChange(const EntryChangeData& change);
  void BookEventBoards(const Belongings& before, const Belongings& now);
  void BookGift(int itemId, int boardId);
  const ItemCatalog& CatalogOf(int boardId);
  void BookPrice(const CurrencyRewardSettings& price, int sign);
  void BookRewards(const std::vector<GenericRewardSettings>& rewards);
  void BookChoice();
  void FollowLoan();

  TestGame& game_;
  Account& account_;
  std::map<int, ItemCatalog> catalogs_;  // of the boards: an event takes its own away at its end
  using Cell = std::pair<int, int>;      // board and place

  std::map<Cell, EntryChangeType> usedUp_;  // in this frame; something else may lie there
  std::set<Cell> filled_;                   // in this frame
  std::set<int> scrolled_;                  // boards whose rows have moved in this frame
  bool hasClimbed_ = false;                 // in this frame
  std::set<int> lentFamilies_;              // of the special order
  bool hasLoanEnded_ = false;
  int energy_ = 0;      // as it was last told
  int energyStep_ = 0;  // by which it came there
  Subscriptions subscriptions_;
};
