/*
 * Prepares a game once and then plays it in forked children, each with other settings. The
 * constructor brings the game to the chosen moment and copies its data folder; each trial puts
 * that copy back before it forks. The child plays and writes what was seen as JSON into a file,
 * and the parent polls until the child has ended or must be killed. Result joins that file with
 * the way the child died. One trial runs at a time, as they share the folder.
 */
#include "app/testing/broken_settings/game_trial.h"

#include <signal.h>
#include <sys/resource.h>
#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <cstring>
#include <filesystem>
#include <fstream>

#include "app/testing/broken_settings/game_watcher.h"
#include "app/testing/player/simulated_player.h"
#include "base/json.h"
#include "config/remote_config_provider.h"

namespace fs = std::filesystem;

namespace {

constexpr fs::copy_options kWhole = fs::copy_options::recursive;
constexpr const char* kResult = "played.json";

constexpr double kSecondsBefore = 5;  // of play, until settings come; he has not been shopping yet

constexpr rlim_t kMostSeconds = 60;     // of a processor
constexpr unsigned kLongestWait = 200;  // seconds, on a busy machine
constexpr double kMostMemory = 3e9;

// The second number in statm is the resident memory in pages. If the file cannot be read, the
// answer is 0 and the process counts as small.
double MemoryOf(pid_t process) {
  std::ifstream file("/proc/" + std::to_string(process) + "/statm");
  double all = 0, resident = 0;
  file >> all >> resident;
  return resident * static_cast<double>(sysconf(_SC_PAGESIZE));
}

void LimitThisProcess() {
  // The soft limit sends SIGXCPU, which DeathOf knows as freezing; the hard one, a second later,
  // kills.
  const rlimit processor = {kMostSeconds, kMostSeconds + 1};
  setrlimit(RLIMIT_CPU, &processor);
  const rlimit noCore = {0, 0};
  setrlimit(RLIMIT_CORE, &noCore);
  // A process that merely waits uses no processor time and would never reach the limit above. An
  // alarm is not inherited through fork, so the child has to set its own.
  alarm(kLongestWait);
}

std::string DeathOf(int status) {
  if (!WIFSIGNALED(status)) return status == 0 ? "" : "it has crashed";
  const int signal = WTERMSIG(status);
  if (signal == SIGXCPU || signal == SIGALRM) return "it has frozen";
  return std::string("it has crashed: ") + strsignal(signal);
}

}  // namespace

RemoteTexts AllEventsAtOnce() {
  RemoteTexts all;
  // Eight events, 1300 to 2000. The first gets the uid 130099 and the balanceId 13001.
  for (int id = 1300; id <= 2000; id += 100) {
    all[fmt::format("liveOpsScheduleCatalogSettings{}", id)] =
        fmt::format(R"({{"entries":[{{"uid":{}99,"balanceId":{}1,"dateSettings":{{"startingDay":)"
                    R"("2025-06-20T18:00:00Z","endingDay":"2025-07-05T18:00:00Z"}}}}]}})",
                    id, id);
  }
  return all;
}

void Offer(TestGame& game, const RemoteTexts& settings) {
  RemoteTexts all = AllEventsAtOnce();
  // The given settings come second, so they replace an event's text under the same key.
  for (const auto& [key, text] : settings) all[key] = text;
  std::string config;
  for (const auto& [key, text] : all) {
    // The text goes in without quotes, as a JSON value. There are always events, so the opening
    // brace is never missing.
    config += fmt::format("{}\"{}\":{}", config.empty() ? "{" : ",", key, text);
  }
  game.folder.Write("data/Backend/config.json", config + "}");
}

GameTrial::GameTrial(const TrialPlan& plan) : plan_(plan) {
  game_.BeginAsStranger();
  // Day 1 adds just the five minutes, day 3 two days more. The clock and the data must be set
  // before the game starts.
  game_.clock.Advance(TimeSpan::FromDays(plan.day - 1) + TimeSpan::FromMinutes(5));
  if (!plan.data.empty()) fs::copy(plan.data, Data(), kWhole);
  if (plan.isLive) {
    Offer(game_, {});
    Start();
    SimulatedPlayer player(game_, plan.kind);
    while (player.SecondsPlayed() < kSecondsBefore) player.Step();
  }
  // Taken last, so for a live plan it includes what the first seconds of play have saved.
  if (fs::exists(Data())) fs::copy(Data(), before_.Path("data"), kWhole);
}

GameTrial::~GameTrial() {
  if (process_ == 0) return;
  // The wait after it collects the dead child, which would otherwise stay as a zombie.
  kill(process_, SIGKILL);
  waitpid(process_, nullptr, 0);
}

// The trial before must be over, for process_ is overwritten and its child could no longer be
// stopped.
void GameTrial::Begin(const RemoteTexts& settings) {
  fs::remove_all(Data());
  if (fs::exists(before_.Path("data"))) fs::copy(before_.Path("data"), Data(), kWhole);
  // Emptied, so that a child that dies early does not leave the result of the one before.
  game_.folder.Write(kResult, "");
  end_ = "";
  // The child gets a copy of the whole game in memory, for a live plan one that is already
  // running. The parent's game stays at the same moment for the next trial.
  process_ = fork();
  if (process_ != 0) return;
  LimitThisProcess();
  game_.folder.Write(kResult, ToJson(Play(settings)));
  // Leaves without running destructors, since the game and its folders belong to the parent, too.
  _exit(0);
}

bool GameTrial::IsOver() {
  if (process_ == 0) return true;
  int status = 0;
  // WNOHANG gives 0 while the child runs, so this returns at once. Once collected, the id is
  // forgotten, as the system may give it to another process.
  if (waitpid(process_, &status, WNOHANG) == process_) {
    end_ = DeathOf(status);
    process_ = 0;
  } else if (MemoryOf(process_) > kMostMemory) {
    kill(process_, SIGKILL);
    waitpid(process_, nullptr, 0);
    end_ = "it has eaten all memory";
    process_ = 0;
  }
  return process_ == 0;
}

PlayedGame GameTrial::Result() const {
  const std::string text = game_.folder.Read(kResult);
  PlayedGame played = text.empty() ? PlayedGame() : FromJson<PlayedGame>(text);
  // The way it died outweighs an end that the child wrote itself.
  if (!end_.empty()) played.end = end_;
  return played;
}

void GameTrial::Start() {
  game_.journey.Start();
  const bool isDecided = game_.WaitUntil([this] {
    // The consent screen blocks a new player's start and is agreed to whenever the condition finds
    // it.
    if (game_.journey.IsShown("PrivacyConsentUI")) game_.journey.Press("agree");
    return game_.IsPlaying() || game_.journey.IsShown("retryButton");
  });
  if (!isDecided) throw Error("the game never starts");
  if (!game_.IsPlaying()) throw Error("the map cannot be built");
}

// He begins anew, and so visits the shop with these settings, too.
PlayedGame GameTrial::Play(const RemoteTexts& settings) {
  SimulatedPlayer player(game_, plan_.kind);
  GameWatcher watcher(player);
  PlayedGame seen;
  try {
    Offer(game_, settings);
    if (plan_.isLive) {
      game_.Get<IRemoteConfigProvider>().LoadRemoteConfig();
    } else {
      Start();
    }
    watcher.LookAtStart();
    double lastBusy = player.SecondsPlayed();
    double longestPause = 0;
    while (player.SecondsPlayed() < plan_.seconds) {
      // The pause runs from the last step that did something: busy at 40 s and idle until 52 s
      // make 12.
      if (player.Step()) lastBusy = player.SecondsPlayed();
      longestPause = std::max(longestPause, player.SecondsPlayed() - lastBusy);
    }
    game_.journey.Wait(2);  // cards on their way arrive
    watcher.LookAtEnd();
    seen = watcher.Seen();
    seen.longestPause = static_cast<float>(longestPause);
    // The threads of a game that was running before are not in this process; closing waits for
    // them.
    if (!plan_.isLive) game_.Close();
  } catch (const std::exception& error) {
    // Steps are filled in at the end of play. If they are 0, what the watcher has so far is taken;
    // if only closing failed, the complete record is kept.
    if (seen.steps == 0) seen = watcher.Seen();
    seen.end = error.what();
  }
  return seen;
}
