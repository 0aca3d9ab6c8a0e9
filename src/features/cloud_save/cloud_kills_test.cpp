/*
 * Plays two devices against one backend folder and kills them at random moments, to see whether
 * progress gets lost. Each round forks a child in which Life plays until SIGKILL ends it; the
 * parent then compares the histories on the disk and in the cloud with those from before. Since a
 * step only appends to a history, a game that has gone on from another starts with its text. What
 * the player gave up is written to the Diary, in memory that both processes share.
 */
#include <gtest/gtest.h>
#include <signal.h>
#include <sys/mman.h>
#include <sys/wait.h>

#include <algorithm>
#include <chrono>
#include <functional>
#include <thread>

#include "base/testing/rounds.h"
#include "base/testing/temporary_folder.h"
#include "features/cloud_save/testing/cloud_player.h"
#include "toolkit/compression.h"
#include "toolkit/random.h"

namespace {

// Each game carries its own history, a letter and a number for each step. It holds another one when
// it has gone on from there.
const std::string& HistoryOf(const GameSaveFile& save) { return save.model.id; }

// A plain buffer, because the heap of the child dies with it and the parent could not follow a
// pointer into it. Longer text is cut to leave room for the final zero.
struct Kept {
  char text[1 << 20];
  void operator=(const std::string& other) { text[other.copy(text, sizeof text - 1)] = 0; }
};

// What a killed device leaves to the test.
struct Diary {
  char cloudFile[256];
  Kept cloud[2];  // given up by each device; it may replace it after a kill, too
  bool gaveUpLocal;
  Kept chosen;  // in its place
  int needlessQuestions, questions, steps, losses;
  size_t sent[1 << 16];  // hashes of all that the cloud has had
  int sentCount;

  void NoteSent(const std::string& history) {
    if (!WasSent(history)) sent[sentCount++] = std::hash<std::string>()(history);
  }
  bool WasSent(const std::string& history) const {
    return std::find(sent, sent + sentCount, std::hash<std::string>()(history)) != sent + sentCount;
  }
};

class Life {
 public:
  Life(CloudPlayer& player, Diary& diary, int device, int seed,
       std::function<std::string()> inCloud)
      : player_(player),
        diary_(diary),
        device_(device),
        random_(seed),
        inCloud_(std::move(inCloud)) {}

  [[noreturn]] void Live() {
    player_.Start();
    while (true) {
      Network();
      NoteCloudFile();
      // Noted in each pass, since the cloud may change several times in one life and the parent
      // sees just the last state.
      diary_.NoteSent(inCloud_());
      if (player_.next) {  // unasked: the cloud must have had this game
        if (!diary_.WasSent(HistoryOf(*player_.persistence.SaveFile()))) ++diary_.losses;
        GoOnWith(HistoryOf(*player_.next));
      } else {
        player_.IsAsked() ? Answer() : Play();
      }
      player_.calendar.Advance(TimeSpan::FromSeconds(random_.Range(1, 400)));
      player_.Pass(random_.Range(0, 12) / 4.0);
    }
  }

 private:
  void Network() {
    constexpr double kDelays[] = {0, 0, 0, 0.5, 3, 40};  // the last is longer than anybody waits
    player_.Backend().isOffline = random_.Range(0, 6) == 0;
    player_.Backend().delay = kDelays[random_.Range(0, 6)];
  }

  void NoteCloudFile() {
    const auto& cloud = player_.device.Account().CloudPersistence();
    if (cloud && cloud->IsOfThisAccount(player_.persistence.SaveFile()->metadata)) {
      player_.CloudFile().copy(diary_.cloudFile, sizeof diary_.cloudFile - 1);
    }
  }

  void Play() {
    player_.model->NotePlay();
    std::string& history = player_.persistence.SaveFile()->model.id;
    // The counter is shared by both devices and all rounds, so no step repeats, as in "a1.b2.a3.".
    // The dot keeps "a1." from being a prefix of "a12.".
    history += (device_ == 0 ? "a" : "b") + std::to_string(++diary_.steps) + ".";
    (void)player_.persistence.Flush(random_.Range(0, 3) == 0);
  }

  void Answer() {
    // A copy, because either answer empties the pending save.
    const std::string cloud = HistoryOf(*player_.model->PendingSave());
    ++diary_.questions;
    // With "a1.b2.a3." here and "a1.b2." in the cloud, this game already contains the other, and
    // there was nothing to ask.
    if (HistoryOf(*player_.persistence.SaveFile()).starts_with(cloud)) ++diary_.needlessQuestions;
    if (random_.Range(0, 2) == 0) {
      // Written before the discard, so that a kill in between cannot hide the player's choice from
      // the test.
      diary_.cloud[device_] = cloud;
      player_.model->DiscardCloudSave();
    } else {
      player_.model->ApplyCloudSave();
      GoOnWith(cloud);
    }
  }

  void GoOnWith(const std::string& cloud) {
    // The text comes before the flag that makes the test look at it, and both come before the
    // reload, which a kill may interrupt.
    diary_.chosen = cloud;
    diary_.gaveUpLocal = true;
    player_.FinishReload();
  }

  CloudPlayer& player_;
  Diary& diary_;
  const int device_;
  RandomProvider random_;
  const std::function<std::string()> inCloud_;
};

class CloudKills : public testing::Test {
 protected:
  void LiveAndDie(int device, int round, int milliseconds) {
    // Read before the fork, when the child cannot have raised it yet. The wait below ends with the
    // first new step, or after 3000 pauses of 10 ms, about 30 seconds.
    const int steps = diary.steps;
    const pid_t process = fork();
    if (process == 0) {
      ManualDateTimeProvider calendar;
      calendar.Advance(TimeSpan::FromDays(round));
      CloudPlayer player(Folder(device), root.Path("backend"), calendar, {1, 30, 0}, true);
      Life(player, diary, device, round, [this] { return InCloud(); }).Live();
    }
    // Every third one dies while it starts; the others play first, however slow the machine is.
    for (int waits = 0; round % 3 != 0 && diary.steps == steps && waits < 3000; ++waits) {
      std::this_thread::sleep_for(std::chrono::milliseconds(10));
    }
    std::this_thread::sleep_for(std::chrono::milliseconds(milliseconds));
    kill(process, SIGKILL);
    int end = 0;
    waitpid(process, &end, 0);
    // A crash or an early exit of the child shows up only here, as its own test failures do not
    // reach the parent.
    EXPECT_TRUE(WIFSIGNALED(end) && WTERMSIG(end) == SIGKILL) << "the device has ended by itself";
  }

  std::string Folder(int device) const { return root.Path("device" + std::to_string(device)); }

  std::string OnDisk(int device) const {
    // An empty history is a prefix of any other, so a device that has never saved passes as the
    // state before a round.
    if (!std::filesystem::exists(Folder(device) + "/GameSaves/ActiveSave.json")) return {};
    SaveMachine machine(Folder(device) + "/GameSaves");
    machine.Start();
    return HistoryOf(*machine.persistence.SaveFile());
  }
  std::string InCloud() const {
    if (!diary.cloudFile[0]) return {};  // nobody has got that far
    const std::string bytes = root.Read("backend/storage/" + std::string(diary.cloudFile));
    if (bytes.empty()) return {};
    return FromJson<GameSaveData>(Decompress(bytes)).id;
  }

  const TemporaryFolder root;
  // Shared memory stays common to both processes after the fork. It starts out filled with zeros,
  // so the counters, flags and texts need no constructor.
  Diary& diary = *static_cast<Diary*>(
      mmap(nullptr, sizeof(Diary), PROT_READ | PROT_WRITE, MAP_SHARED | MAP_ANONYMOUS, -1, 0));
};

}  // namespace

TEST_F(CloudKills, LoseNothingThatThePlayerDidNotGiveUp) {
  RandomProvider random(1);
  int uploads = 0;
  for (int round = 0; round < Rounds(12, 500); ++round) {
    SCOPED_TRACE(round);
    const int device = random.Range(0, 2);
    const std::string cloudBefore = InCloud();
    const std::string diskBefore = OnDisk(device);
    diary.gaveUpLocal = false;
    LiveAndDie(device, round, random.Range(20, 900));

    const std::string cloud = InCloud();
    // The child may have died after an upload but before noting it, so the parent notes it as
    // well.
    diary.NoteSent(cloud);
    const bool isCloudGivenUp = diary.cloud[device].text == cloudBefore;
    // After "a1.b2." the cloud may hold "a1.b2.a3."; "a1.a4." passes only if this device's player
    // gave up exactly "a1.b2.".
    ASSERT_TRUE(cloud.starts_with(cloudBefore) || isCloudGivenUp) << cloudBefore << "\n" << cloud;
    const std::string disk = OnDisk(device);
    const bool isChosen = diary.gaveUpLocal && disk.starts_with(diary.chosen.text);
    ASSERT_TRUE(disk.starts_with(diskBefore) || isChosen) << diskBefore << "\n" << disk;
    ASSERT_EQ(diary.needlessQuestions, 0);
    ASSERT_EQ(diary.losses, 0);
    if (cloud != cloudBefore) ++uploads;
  }
  std::printf("%d questions, the cloud has changed in %d rounds\n", diary.questions, uploads);
  // Without a single upload the checks above would pass and prove nothing.
  EXPECT_GT(uploads, 0);
}
