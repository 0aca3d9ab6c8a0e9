/*
 * Keeps two due times in seconds played, one for the disk and one for the network, and looks at
 * both after each frame. Each change alters the running game directly and draws the next due time
 * itself, so the two go on independently. IsToBeExpected tells the errors that such trouble brings
 * to the log from others.
 */
#include "app/testing/books/hardships.h"

#include <algorithm>
#include <string_view>

#include "app/testing/player/simulated_player.h"
#include "app/testing/test_game.h"
#include "platform/services/backend_app.h"

Hardships::Hardships(SimulatedPlayer& player, uint64_t seed)
    : player_(player),
      lot_(seed),
      nextDisk_(lot_.Range(100, 1500)),
      nextNetwork_(lot_.Range(0, 600)) {
  frames_ = player.OnFrame.Subscribe([this] { EndFrame(); });
}

void Hardships::EndFrame() {
  const double now = player_.SecondsPlayed();
  if (now >= nextDisk_) ChangeDisk();
  if (now >= nextNetwork_) ChangeNetwork();
}

void Hardships::ChangeDisk() {
  FullDisk& disk = player_.game.fullDisk;
  if (disk.IsFull()) {
    disk.MakeRoom();
    nextDisk_ = player_.SecondsPlayed() + lot_.Range(60, 3000);
  } else {
    disk.Fill();
    ++fullDisks_;
    // A full disk lasts less than 200 seconds played, a disk with room from 60 up to nearly 3000.
    nextDisk_ = player_.SecondsPlayed() + lot_.Range(1, 200);
  }
}

// A game that is started anew begins with a sound one.
void Hardships::ChangeNetwork() {
  constexpr double kDelays[] = {0, 0, 0.3, 3, 40};  // the last is longer than anybody waits
  BackendApp& backend = *player_.game.backend;
  // Range leaves out its upper end: 0 is offline, 1 is failing, 2 and 3 are neither. The delay is
  // drawn apart from that.
  const int kind = lot_.Range(0, 4);
  backend.isOffline = kind == 0;
  backend.isFailing = kind == 1;
  backend.delay = kDelays[lot_.Range(0, 5)];
  if (kind < 2) ++outages_;
  nextNetwork_ = player_.SecondsPlayed() + lot_.Range(10, 600);
}

bool Hardships::IsToBeExpected(const std::string& error) {
  constexpr std::string_view kBeginnings[] = {
      "Disk full. Error", "Failed to upload cloud save", "StorageException when downloading",
      "Failed to download cloud save", "Cloud save backup upload timed out"};
  constexpr std::string_view kDiskFull = "No space left on device";
  return error.find(kDiskFull) != std::string::npos ||
         std::ranges::any_of(kBeginnings,
                             [&](std::string_view each) { return error.starts_with(each); });
}
