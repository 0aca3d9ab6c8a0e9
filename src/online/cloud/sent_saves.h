#pragma once

#include <memory>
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

  // Whether the cloud has this one, or one in which he has done the same.
  bool IsInCloud(const GameSaveFile& save) const;
  // Whether the player has done anything that the cloud has not. If so, no other game takes the
  // place of his own unasked.
  bool HasNews() const { return hasNews_; }
  void NoteTouch() { SetNews(true); }  // he may have done or got something
  void NoteChoice();  // he prefers his game to the one in the cloud, also where nothing is new
  void NoteNoNews();  // the loaded save is as the cloud has it
  // The cloud has this one. What he has done since is news.
  void NoteInCloud(std::shared_ptr<const GameSaveFile> save);
  // For handlers of OnFlush. A start changes the save by itself, so the first one after it is as
  // good as the cloud's, unless there is news. What comes later may be worth something, and is sent
  // after his next touch.
  void NoteFlush();
  // Whoever has only opened and closed windows has no news. Takes up to three milliseconds.
  void ForgetIdleTouches();

  // Before another save takes the place of the loaded one.
  Task<> Forget();
  int Age() const { return age_; }  // grows with it

 private:
  void SetNews(bool hasNews);
  void Compare();

  struct Sent {
    std::string fingerprint = {};
    long long secondsPlayed = {};
    static constexpr auto fields = Fields(Field{"fingerprint", &Sent::fingerprint},
                                          Field{"secondsPlayed", &Sent::secondsPlayed});
  };

  IPersistence& persistence_;
  std::vector<Sent> sent_;  // the last one last
  int age_ = 0;
  bool hasNews_ = true;
  bool isStarting_ = false;
  std::shared_ptr<const GameSaveFile> saveInCloud_;  // or as good as that; null: unknown
};
