#pragma once

#include <algorithm>
#include <map>
#include <string>
#include <utility>
#include <vector>

#include "app/testing/books/bookkeeper.h"

// What a player has at the end of a frame, and how he came to it.
struct BookPage {
  Belongings has;
  Account account;
  int lastPayment = -1;
};

// What the devices of one player have in common: all that was ever paid to him, and the pages that
// may lie in the cloud. Each save bears the number of its frame, by which they are found again.
class BookShelf {
 public:
  int NextFrame() { return ++frames_; }

  // A start writes under a number of its own, for it may change something.
  int FrameOfStart(int loadedFrame) {
    loadedFrames_[++frames_] = loadedFrame;
    return frames_;
  }
  int FrameLoadedBy(int startsFrame) const {  // 0: that was no start
    const auto loaded = loadedFrames_.find(startsFrame);
    return loaded == loadedFrames_.end() ? 0 : loaded->second;
  }

  // A payment knows the one before it: whoever goes on with an old save has got no other.
  bool IsPaid(const std::string& what, int lastPayment) const {
    while (lastPayment >= 0 && payments_[lastPayment].what != what) {
      lastPayment = payments_[lastPayment].before;
    }
    return lastPayment >= 0;
  }
  int Pay(std::string what, int lastPayment) {
    payments_.push_back({std::move(what), lastPayment});
    return static_cast<int>(payments_.size()) - 1;
  }

  void Keep(int frame, const BookPage& page) {
    pages_[frame] = page;
    if (pages_.size() > kMostPages) pages_.erase(pages_.begin());
  }
  const BookPage* Find(int frame) const {
    const auto page = pages_.find(frame);
    return page == pages_.end() ? nullptr : &page->second;
  }

 private:
  static constexpr size_t kMostPages = 1000;
  struct Payment {
    std::string what;
    int before;
  };

  int frames_ = 0;
  std::map<int, int> loadedFrames_;
  std::vector<Payment> payments_;
  std::map<int, BookPage> pages_;
};
