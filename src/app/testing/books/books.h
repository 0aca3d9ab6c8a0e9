#pragma once

#include <atomic>
#include <deque>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "app/testing/books/book_shelf.h"
#include "base/log.h"
#include "base/task.h"

class SimulatedPlayer;

// The books of a simulated player, kept outside the game over all its starts. After each frame he
// must have what his deeds add up to. After a restart he must have what he had in the last frame,
// or, if the game was killed, in the one before: a write takes a frame, an action at least two.
// Where the disk was full it is what was written last, and where the game in the cloud has taken
// the place of his it is what he had when that was sent; his devices share a shelf. Make them
// before whoever kills the game.
class Books {
 public:
  explicit Books(SimulatedPlayer& player,
                 std::shared_ptr<BookShelf> shelf = std::make_shared<BookShelf>());

  const std::vector<std::string>& Faults() const { return faults_; }  // with day and step
  const Account& Totals() const { return account_; }
  bool IsPaid(const std::string& what) const { return shelf_->IsPaid(what, lastPayment_); }
  int FramesChecked() const { return framesChecked_; }
  int LastFramesLost() const { return lastFramesLost_; }  // in which something had changed
  int TimesSetBack() const { return timesSetBack_; }      // by a full disk
  int GamesTakenOver() const { return gamesTakenOver_; }  // from the cloud

 private:
  struct Flush {
    int frame;
    Task<bool> writing;
    BookPage page;
  };

  void Open();
  void GoBackToWhatWasSaved(const Belongings& found);
  const BookPage* PageInTheCloud() const;
  const BookPage* LastPageWritten() const;
  const Flush* FlushOfLoadedFrame() const;
  void HearOfFlush(bool isForced);
  void FollowWrites();
  void CheckFrame();
  void NotePaidFor(const std::string& what);
  void Fault(const std::string& what);

  SimulatedPlayer& player_;
  const std::shared_ptr<BookShelf> shelf_;
  Account account_;
  int lastPayment_ = -1;
  BookPage page_;                       // at the end of the last frame
  std::optional<BookPage> pageBefore_;  // none: the game has closed in order
  std::optional<Bookkeeper> keeper_;    // of the running game

  int loadedFrame_ = 0;                    // of the save with which the game has started
  std::deque<Flush> flushes_;              // under way; the first one is what was written last
  bool isDiskBehind_ = false;              // the last write has failed
  std::atomic<bool> isGameTaken_ = false;  // from the cloud, since the last start

  std::vector<std::string> faults_;
  int framesChecked_ = 0;
  int lastFramesLost_ = 0;
  int timesSetBack_ = 0;
  int gamesTakenOver_ = 0;
  LogListener log_;
  Subscription payments_;
  Subscription writes_;
  Subscriptions subscriptions_;
};
