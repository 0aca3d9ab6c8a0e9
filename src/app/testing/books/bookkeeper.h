#pragma once

#include <cstdlib>
#include <map>
#include <set>
#include <string>
#include <vector>

#include "app/testing/books/belongings.h"
#include "base/event.h"
#include "board/board_change_notifier.h"

class CollectionAlbumModel;
class LiveOpsModel;
struct CurrencyRewardSettings;
struct GenericRewardSettings;

// What a player must have, by his deeds and what the settings say that they cost and bring.
struct Account {
  Goods got;
  Goods given;

  void Book(int good, int amount) { (amount > 0 ? got : given)[good] += std::abs(amount); }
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
  void HearOf(LiveOpsModel& event);
  void HearOf(CollectionAlbumModel& album, int uid);
  void HearOfSales();
  void NoteChange(const EntryChangeData& change);
  void BookPrice(const CurrencyRewardSettings& price, int sign);
  void BookRewards(const std::vector<GenericRewardSettings>& rewards);
  void BookChoice();
  void FollowLoan();

  TestGame& game_;
  Account& account_;
  std::map<int, EntryChangeType> usedUp_;  // in this frame, by cell; something else may lie there
  std::set<int> filled_;                   // likewise
  std::set<int> lentFamilies_;             // of the special order
  bool hasLoanEnded_ = false;
  int energy_ = 0;      // as it was last told
  int energyStep_ = 0;  // by which it came there
  Subscriptions subscriptions_;
};
