#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "base/fields.h"
#include "base/task.h"

class IPersistence;
struct GameSaveFile;

// Remembers the last texts that this device has sent to the cloud. When a kill, a reload or a slow
// network swallows the answer, the game knows its own file again and asks nobody about it. Also
// knows whether the player has done anything since, or only time has passed.
class SentSaves {
 public:
  explicit SentSaves(IPersistence& persistence) : persistence_(persistence) {}

  // After the save was loaded. A save that has been played less than what was sent is a backup, and
  // one of a newer game was stripped: what was sent is worth more, and the player will be asked.
  Task<> Load();

  // Before a text is sent, and after the save it belongs to is on the disk. False: do not send it.
  // `age` is that of the save.
  Task<bool> Note(std::string fingerprint, long long secondsPlayed, int age);
  bool Knows(const std::string& fingerprint) const;

  void NotePlay();                      // he does or gets something
  int Deeds() const { return deeds_; }  // so many
  // And the cloud has these, with a save that is on the disk.
  void NoteInCloud(int deeds, std::shared_ptr<const GameSaveFile> save);
  // He prefers his game to the one that the cloud has, so it is news, also where nothing is new.
  void NoteChoice();
  void NoteWhatIsNewSince(const GameSaveFile& inCloud, const GameSaveFile& save);
  // A save without news is as good as the cloud's. Only the first of a start counts: what comes by
  // itself later may be worth something, and is sent after his next touch.
  void NoteUnplayed(std::shared_ptr<const GameSaveFile> save);
  // The rest of the start will change it, so the next one without news counts instead.
  void ExpectLaterSave() { isSaveEarly_ = true; }
  // If he has only opened and closed windows, the save is as the cloud has it.
  void ForgetIdleDeeds(const GameSaveFile& save);
  bool IsInCloud(const GameSaveFile& save) const;  // but for what time has changed
  bool HasNews() const { return deedsInCloud_ != deeds_; }

  // Before another save takes the place of the loaded one.
  Task<> Forget();
  int Age() const { return age_; }  // grows with it

 private:
  struct Sent {
    std::string fingerprint = {};
    long long secondsPlayed = {};
    static constexpr auto fields = Fields(Field{"fingerprint", &Sent::fingerprint},
                                          Field{"secondsPlayed", &Sent::secondsPlayed});
  };

  IPersistence& persistence_;
  std::vector<Sent> sent_;  // the last one last
  int age_ = 0;
  int deeds_ = 0;
  std::optional<int> deedsInCloud_;
  bool isSaveEarly_ = false;
  std::shared_ptr<const GameSaveFile> saveInCloud_;  // or as good as that; null: unknown
};
