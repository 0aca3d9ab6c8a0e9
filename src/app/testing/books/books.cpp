#include "app/testing/books/books.h"

#include <fmt/format.h>

#include <algorithm>
#include <utility>

#include "app/testing/player/simulated_player.h"
#include "app/testing/test_game.h"
#include "online/cloud/cloud_persistence.h"
#include "online/user.h"

// What there is more in `now`, without the zeros.
static Goods Surplus(Goods now, const Goods& before) {
  for (const auto& [good, amount] : before) now[good] -= amount;
  std::erase_if(now, [](const auto& entry) { return entry.second == 0; });
  return now;
}

Books::Books(SimulatedPlayer& player, std::shared_ptr<BookShelf> shelf)
    : player_(player), shelf_(std::move(shelf)), log_([this](const LogEntry& entry) {
        if (entry.text == "Sending event cloud_save_load") isGameTaken_ = true;
      }) {
  player.game.installers.map.models.push_back([this](Scope&) {
    int& frame = player_.game.Karma();
    loadedFrame_ = frame;
    frame = shelf_->FrameOfStart(loadedFrame_);
  });
  subscriptions_ += player.OnStarted.Subscribe([this] { Open(); });
  subscriptions_ += player.OnFrame.Subscribe([this] { CheckFrame(); });
  subscriptions_ += player.OnLeaving.Subscribe([this] {
    pageBefore_.reset();
    shelf_->Keep(player_.game.Karma(), page_);  // the last save of all may be sent, too
  });
}

void Books::Open() {
  TestGame& game = player_.game;
  const Belongings found = Belongings::Of(game);
  const bool isFirst = !keeper_;
  if (!isFirst) GoBackToWhatWasSaved(found);
  // What this start has changed is not written yet. If the last one has begun with the same save,
  // neither were its changes.
  if (isFirst || flushes_.front().frame != loadedFrame_) {
    flushes_.push_front({loadedFrame_, {}, isFirst ? BookPage{found} : page_});
  }
  flushes_.resize(1);
  isDiskBehind_ = game.fullDisk.IsFull();
  isGameTaken_ = false;

  for (const auto& [transaction, gems] : found.PurchasesSince(page_.has)) {
    account_.Book(kGems, gems);
    NotePaidFor("transaction " + transaction);
  }
  // What he begins with, or what time has done. Gems come in neither way later on, but from the
  // end of an event.
  Goods change = Surplus(found.Count(), account_.Balance());
  if (!isFirst && !found.IsPaidOffSince(page_.has)) change.erase(kGems);
  for (const auto& [good, amount] : change) account_.Book(good, amount);
  page_ = {found, account_, lastPayment_};
  pageBefore_ = page_;

  shelf_->Keep(game.Karma(), page_);
  writes_ = game.Save().OnFlush.Subscribe([this](bool isForced) { HearOfFlush(isForced); });

  keeper_.emplace(game, account_);
  payments_ = keeper_->OnPaidFor.Subscribe([this](const std::string& what) { NotePaidFor(what); });
}

void Books::GoBackToWhatWasSaved(const Belongings& found) {
  const auto isFound = [&](const BookPage* page) {
    return page && found.DifferencesFrom(page->has).empty();
  };
  if (const BookPage* chosen = PageInTheCloud(); isFound(chosen)) {
    page_ = *chosen;
    ++gamesTakenOver_;
  } else if (!isFound(&page_)) {
    if (pageBefore_ && isFound(&*pageBefore_)) {
      page_ = *pageBefore_;
      ++lastFramesLost_;
    } else if (const BookPage* written = LastPageWritten(); isFound(written)) {
      page_ = *written;
      ++timesSetBack_;
    } else {
      Fault(fmt::format("after a restart {}", fmt::join(found.DifferencesFrom(page_.has), "; ")));
      page_.has = found;
    }
  }
  account_ = page_.account;
  lastPayment_ = page_.lastPayment;
  // Items are booked at the end of a frame, and a save may be older than that.
  for (const auto& [good, amount] : Surplus(page_.has.Count(), account_.Balance())) {
    if (good != kGems || !page_.has.mayHoldLentGems) account_.Book(good, amount);
  }
}

// None: the game of this device goes on.
const BookPage* Books::PageInTheCloud() const {
  if (!isGameTaken_ || FlushOfLoadedFrame()) return nullptr;
  const BookPage* page = nullptr;
  for (int frame = loadedFrame_; frame > 0 && !page; frame = shelf_->FrameLoadedBy(frame)) {
    page = shelf_->Find(frame);
  }
  return page;
}

// None: the disk had room for everything. A save at rest, of which nobody is told, holds the same.
const BookPage* Books::LastPageWritten() const {
  return isDiskBehind_ ? &flushes_.front().page : nullptr;
}

// Starts that were cut off may have written it once more.
const Books::Flush* Books::FlushOfLoadedFrame() const {
  for (int frame = loadedFrame_; frame > 0; frame = shelf_->FrameLoadedBy(frame)) {
    const auto flush = std::ranges::find(flushes_, frame, &Flush::frame);
    if (flush != flushes_.end()) return &*flush;
  }
  return nullptr;
}

void Books::CheckFrame() {
  TestGame& game = player_.game;
  Belongings now = Belongings::Of(game);
  keeper_->EndFrame(page_.has, now);
  for (const auto& [good, amount] : Surplus(now.Count(), account_.Balance())) {
    if (good == kGems && now.mayHoldLentGems) continue;
    Fault(fmt::format("{:+} {} that no deed explains", amount, NameOfGood(good)));
    account_.Book(good, amount);  // told once
  }
  pageBefore_ = std::exchange(page_, {std::move(now), account_, lastPayment_});
  ++framesChecked_;
  FollowWrites();
  game.Karma() = shelf_->NextFrame();
}

// The rest of the frame may still change something, which goes into the next write.
void Books::HearOfFlush(bool isForced) {
  TestGame& game = player_.game;
  if (!game.IsPlaying()) return;
  const int frame = game.Karma();
  flushes_.push_back(
      {frame, game.Save().FlushUnderWay(), {Belongings::Of(game), account_, lastPayment_}});
  // Whoever sends it may hear of it before or after this.
  const auto& cloud = game.Get<User>().CloudPersistence();
  const bool maySendIt = game.Get<CloudSaveStart>().transfers->IsTaken() ||
                         (cloud && cloud->CanUpload({.ignoreCooldown = isForced}));
  if (maySendIt) shelf_->Keep(frame, flushes_.back().page);
}

void Books::FollowWrites() {
  while (flushes_.size() > 1 && flushes_[1].writing.IsDone()) {
    isDiskBehind_ = !flushes_[1].writing.Get();
    flushes_.erase(flushes_.begin() + (isDiskBehind_ ? 1 : 0));
  }
}

void Books::NotePaidFor(const std::string& what) {
  if (shelf_->IsPaid(what, lastPayment_)) Fault(what + " is paid twice");
  lastPayment_ = shelf_->Pay(what, lastPayment_);
}

void Books::Fault(const std::string& what) {
  faults_.push_back(fmt::format("day {}, step {}: {}", player_.Days() + 1, player_.Steps(), what));
}
