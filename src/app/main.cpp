/*
 * Starts the game from the command line, or hands its link to a game that already runs with the
 * same saves. Play settles the folders first, then tries the handover, and only after that opens
 * the log and builds a Program, which runs the shell until it closes. Signals, waiting for the
 * saves and the word that the game is running are all handled by small jobs on the main thread
 * that schedule themselves again. The exit code is 0 if all went well, 1 after a failure and 2 for
 * wrong arguments.
 */
#include <csignal>
#include <cstdio>
#include <filesystem>
#include <functional>

#include "app/app_root.h"
#include "app/configuration.h"
#include "app/first_screen.h"
#include "app/link_socket.h"
#include "app/log_file.h"
#include "app/options.h"
#include "base/log.h"
#include "platform/engine/shell/sdl_window.h"

namespace fs = std::filesystem;

namespace {

// A signal handler may do very little, so it sets this flag only, and CloseWhenAsked looks at it.
volatile std::sig_atomic_t wasAskedToEnd = 0;

// The folder with the assets lies beside the program or above it. Who works on the game reads its
// texts as they are written, a player as they are shipped.
std::vector<std::string> FindAssets() {
  // Begins at the program's real place, not at the current folder, and climbs until the settings
  // file is found or the root has been searched too.
  for (fs::path folder = fs::read_symlink("/proc/self/exe").parent_path();;
       folder = folder.parent_path()) {
    if (fs::exists(folder / "assets/Settings/application.json")) {
      std::vector<std::string> folders = {folder / "assets", folder / "build/assets"};
      if (DUSKWARD_SHIPPED) folders.insert(folders.begin(), folder / "build/shipped");
      return folders;
    }
    if (folder == folder.root_path()) throw Error("the game's assets are not there");
  }
}

// Saves of a new player, for a picture.
class ShortLivedFolder {
 public:
  ShortLivedFolder() : path_((fs::temp_directory_path() / "duskward-XXXXXX").string()) {
    // mkdtemp writes the name it has chosen over the six X in path_ itself.
    if (!mkdtemp(path_.data())) throw Error("there is no room for a folder in /tmp");
  }
  ~ShortLivedFolder() {
    std::error_code ignored;
    fs::remove_all(path_, ignored);
  }
  // A copy would remove the folder while the other still uses it.
  ShortLivedFolder(const ShortLivedFolder&) = delete;
  const std::string& Path() const { return path_; }

 private:
  std::string path_;
};

// A game that is told to end from outside saves like one whose window is closed.
void CloseWhenAsked(Shell& shell) {
  if (wasAskedToEnd) shell.Close();
  // Asks again ten times a second for as long as the main thread runs its jobs.
  shell.GetEngine().mainThread.ScheduleAfter(0.1, [&shell] { CloseWhenAsked(shell); });
}

ShellSettings MakeShellSettings(const Options& options, const Configuration& configuration,
                                std::vector<std::string> assetFolders) {
  using Display = ShellSettings::Display;
  ShellSettings settings;
  settings.assetFolders = std::move(assetFolders);
  settings.device = SystemDevice();
  if (configuration.isReachable) settings.device.isReachable = configuration.isReachable;
  if (!configuration.dataFolder.empty()) settings.device.dataFolder = configuration.dataFolder;
  settings.display = Display::Window;
  settings.hasSound = true;
  if (options.isHeadless || !options.screenshot.empty()) {
    // A picture needs something to draw on, so it gets a hidden window even if the game is
    // headless as well. Headless alone has no display.
    settings.display = options.screenshot.empty() ? Display::None : Display::Hidden;
    settings.size = {1080, 1920};
    settings.hasSound = false;
  }
  return settings;
}

Configuration MakeConfiguration(const Options& options, const std::vector<std::string>& assets) {
  Configuration configuration = Configuration::Load(Resources(assets));
  // An option counts only if it was given, else the loaded value stays. The path is made absolute,
  // so it does not depend on the current folder later on.
  if (!options.dataFolder.empty()) configuration.dataFolder = fs::absolute(options.dataFolder);
  if (!options.backendFolder.empty()) {
    configuration.backendFolder = fs::absolute(options.backendFolder);
  }
  if (options.isDeveloper) configuration.isDeveloper = true;
  if (options.isHeadless || !options.screenshot.empty()) configuration.hasDesktop = false;
  configuration.program = {fs::read_symlink("/proc/self/exe")};
  configuration.program.insert(configuration.program.end(), options.lasting.begin(),
                               options.lasting.end());
  configuration.reminder = options.reminder;
  return configuration;
}

// The game in its shell. Says on the terminal how it fares, and takes the links that are opened.
class Program {
 public:
  Program(const Options& options, const ShellSettings& settings, const Configuration& configuration,
          std::string reason);
  int Run();

 private:
  void TellStuck(InitializationPauseError error);
  void TellWhenThere();
  void HandOver();
  void TakeLinks();

  // Only a reference, so the options must outlive the program.
  const Options& options_;
  const std::string reason_;  // where to read why something failed
  // The order of these members matters. The game uses the engine of the shell and is built after
  // it. On the way out the subscriptions go first, then the socket with its thread, and only then
  // the game and the shell whose main thread that socket schedules on.
  Shell shell_;
  AppRoot game_;
  std::optional<LinkSocket> links_;  // once the saves are this game's
  std::optional<FirstScreen> picture_;
  Subscriptions subscriptions_;
};

Program::Program(const Options& options, const ShellSettings& settings,
                 const Configuration& configuration, std::string reason)
    : options_(options),
      reason_(std::move(reason)),
      shell_(settings),
      game_(shell_.GetEngine(), AllInstallers(configuration)) {
  subscriptions_ += game_.Session().OnInitializationPaused.Subscribe(
      [this](InitializationPauseError error) { TellStuck(error); });
  subscriptions_ += game_.Session().OnComponentsInitialized.Subscribe([this] { TakeLinks(); });
  if (options.screenshot.empty()) {
    TellWhenThere();
  } else {
    picture_.emplace(shell_, game_.Session(), options.screenshot);
  }
  CloseWhenAsked(shell_);
}

int Program::Run() {
  shell_.Run();
  // Unsaved progress makes the run a failure, even if its picture was kept.
  if (game_.Session().HasUnsavedProgress()) {
    fmt::print(stderr, "Duskward has ended without saving. {}\n", reason_);
    return 1;
  }
  return picture_ && !picture_->IsKept() ? 1 : 0;
}

void Program::TellStuck(InitializationPauseError error) {
  // Play has already tried to send the link once, but the game that holds the saves may not have
  // listened yet.
  if (!options_.link.empty()) HandOver();
  fmt::print(stderr, "Duskward cannot start yet. {}\n", reason_);
  // Relies on the order of the enum: Exception and what follows it wait for a player, while the
  // errors before it leave the shell open.
  const bool needsPlayer = error >= InitializationPauseError::Exception;
  if (needsPlayer && !options_.screenshot.empty()) shell_.Close();  // nobody is there to try again
}

void Program::TellWhenThere() {
  Engine& engine = shell_.GetEngine();
  if (game_.Session().GameSession() && !game_.Session().isLoadingSceneLoading) {
    fmt::print("Duskward is running. Its saves are in {}\n", engine.device.DataFolder());
    // Into a pipe or a file the line would stay in the buffer, and whoever waits for it would not
    // see it.
    std::fflush(stdout);
    return;
  }
  engine.mainThread.ScheduleAfter(0.01, [this] { TellWhenThere(); });
}

// Another game may have the saves that is only just starting, too.
void Program::HandOver() {
  // Ends the tries once this game has its own socket. It then holds the saves, and a link sent
  // there would come back to itself.
  if (links_) return;
  Engine& engine = shell_.GetEngine();
  if (LinkSocket::Send(engine.device.DataFolder(), options_.link)) return shell_.Close();
  // Tries twice a second until the link is taken, which closes this game, or until this game gets
  // the saves.
  engine.mainThread.ScheduleAfter(0.5, [this] { HandOver(); });
}

void Program::TakeLinks() {
  Engine& engine = shell_.GetEngine();
  // If the event comes again, emplace first destroys the old socket and joins its thread, then
  // makes a new one. The handler runs on the main thread, so it may touch the shell. An empty link
  // only brings the window to the front.
  links_.emplace(engine.device.DataFolder(), engine.mainThread, [this](const std::string& link) {
    shell_.ComeToFront();
    if (!link.empty()) shell_.GetEngine().device.OnLinkOpened.Raise(link);
  });
}

int Play(const Options& options) {
  std::vector<std::string> assetFolders = FindAssets();
  Configuration configuration = MakeConfiguration(options, assetFolders);
  // Declared before the log and the program, so the folder is removed only after both are done
  // with it.
  std::optional<ShortLivedFolder> newPlayer;
  if (!options.screenshot.empty() && options.dataFolder.empty()) {
    // Must come before MakeShellSettings, which copies the folder into the device.
    configuration.dataFolder = newPlayer.emplace().Path();
  }
  ShellSettings settings = MakeShellSettings(options, configuration, std::move(assetFolders));
  settings.device.launchUrl = options.link;
  const bool wantsToPlay = settings.display == ShellSettings::Display::Window;
  // Comes before the log is opened, since LogFile renames the logs in that folder and would move
  // the one the running game writes to. A headless start or a picture without a link does not look
  // for another game.
  if ((wantsToPlay || !options.link.empty()) &&
      LinkSocket::Send(settings.device.dataFolder, options.link)) {
    fmt::print("Duskward was open already. Here it is.\n");
    return 0;
  }

  const LogFile log(settings.device.dataFolder + "/Logs");
  ShowLogOnTerminal(options.isVerbose);
  // The folder of a picture's player goes with him, and its log.
  const bool leavesNoLog = newPlayer || !log.IsWritten();
  const LogListener faults([&](const LogEntry& entry) {
    // Errors are printed here only if no log will be left to read and the terminal does not show
    // the log already. The reason below points to the place that results from this.
    if (options.isVerbose || !leavesNoLog || entry.level < LogLevel::Error) return;
    fmt::print(stderr, "{}\n", entry.text);
  });
  const std::string reason = leavesNoLog ? "The reason stands above." : log.Path() + " says why.";
  return Program(options, settings, configuration, reason).Run();
}

}  // namespace

int main(int argumentCount, char** arguments) {
  std::signal(SIGTERM, [](int) { wasAskedToEnd = 1; });
  std::signal(SIGINT, [](int) { wasAskedToEnd = 1; });
  // Outside the try block, so the last handler can still ask whether a window was wanted.
  Options options;
  try {
    options = Options::Parse({arguments + 1, arguments + argumentCount});
    if (options.wantsHelp) {
      std::fputs(Options::kHelp, stdout);
      return 0;
    }
    return Play(options);
  } catch (const ArgumentError& error) {
    std::fprintf(stderr, "duskward: %s\n%s", error.what(), Options::kHelp);
    return 2;
  } catch (const std::exception& error) {
    std::fprintf(stderr, "duskward: %s\n", error.what());
    // Started by a click, nobody sees that line.
    const bool wantedWindow = !options.isHeadless && options.screenshot.empty();
    // Headless runs and pictures get no box, since it would wait for somebody to close it.
    if (wantedWindow) ShowMessageBox("Duskward cannot start", error.what());
    return 1;
  }
}
