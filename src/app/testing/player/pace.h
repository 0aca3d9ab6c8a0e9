#pragma once

#include <limits>
#include <map>
#include <string>
#include <vector>

#include "base/event.h"
#include "orders/order_data.h"

class SimulatedPlayer;

// How the game went for one player. Days are real ones and count from 1.
struct Pace {
  struct Moment {
    int day;
    int sitting;
    double secondsPlayed;
  };
  struct Animal {
    int itemId;
    int day;
    bool isGenerator;
  };
  struct Pay {
    int Average() const { return coins / orders; }

    int orders = 0;
    int coins = 0;
  };

  int LongestStoryDay() const;
  int LongestWaitForAnAnimal() const;  // from the first day to that of the last quest
  int QuestsOfTheFirstSitting() const;

  std::vector<Moment> quests;
  std::map<int, int> endOfStoryDay;
  std::vector<Animal> animals;  // as he met them
  std::map<SectionDifficulty, Pay> pay;
  Pay allPay;
  int taps = 0;  // that cost energy
  int merges = 0;
  int sales = 0;
  int level = 1;
  int daysWithoutOrder = 0;
  int fewestEmptyCells = std::numeric_limits<int>::max();  // once the first day's story is over
  int fewestCards = std::numeric_limits<int>::max();       // once the written orders are
  int gemsSpent = 0;                                       // of his own
  int mostEnergyLeft = 0;           // that he could not spend in one of his first sittings
  std::vector<std::string> faults;  // logged errors, each with its step
};

// Looks over a simulated player's shoulder.
class PaceWatcher {
 public:
  explicit PaceWatcher(SimulatedPlayer& player);

  const Pace& Seen() const { return pace_; }

 private:
  void ListenToGame();
  void NoteQuest();
  void NoteOrder(const OrderData& order);
  void NoteBoard();
  void NoteGems();
  void NoteErrors();
  void NoteLeftovers();

  SimulatedPlayer& player_;
  Pace pace_;
  int storyDay_ = 1;
  int gems_ = 0;
  Subscriptions whileRunning_;
  Subscriptions subscriptions_;
};
