#pragma once

#include <optional>
#include <string>
#include <vector>

#include "app/testing/books/bookkeeper.h"

class SimulatedPlayer;

// The books of a simulated player, kept outside the game over all its starts. After each frame he
// must have what his deeds add up to. After a restart he must have what he had in the last frame,
// or, if the game was killed, in the one before: a write takes a frame, an action at least two.
// Make them before whoever kills the game.
class Books {
 public:
  explicit Books(SimulatedPlayer& player);

  const std::vector<std::string>& Faults() const { return faults_; }  // with day and step
  const Account& Totals() const { return account_; }
  int FramesChecked() const { return framesChecked_; }
  int LastFramesLost() const { return lastFramesLost_; }  // in which something had changed

 private:
  struct Page {
    Belongings has;
    Account account;
    size_t paidFor = 0;  // how many
  };

  void Open();
  void GoBackToWhatWasSaved(const Belongings& found);
  void CheckFrame();
  void NotePaidFor(const std::string& what);
  void Fault(const std::string& what);

  SimulatedPlayer& player_;
  Account account_;
  Page page_;                       // at the end of the last frame
  std::optional<Page> pageBefore_;  // none: the game has closed in order
  std::vector<std::string> paidFor_;
  std::optional<Bookkeeper> keeper_;  // of the running game
  std::vector<std::string> faults_;
  int framesChecked_ = 0;
  int lastFramesLost_ = 0;
  Subscription payments_;
  Subscriptions subscriptions_;
};
