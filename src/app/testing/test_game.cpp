/*
 * Runs the whole program for a test, in a temporary folder and with time, chance and backend under
 * the test's control. The constructor queues installers and writes stub lessons and fixed numbers;
 * each start then runs the installers again and MakeGame points root and backend at the new run.
 * Lesson and opening choices must be made before Start, because the installers and asset folders
 * are read as a game is built. Calendar, folder and errors go on over restarts, while root and
 * backend belong to one run.
 */
#include "app/testing/test_game.h"

#include <boost/json.hpp>
#include <cstdlib>
#include <filesystem>
#include <fstream>

#include "app/testing/greetings.h"
#include "app/testing/text_places.h"
#include "platform/services/backend.h"
#include "story/acts/act_data.h"
#include "story/acts/act_manager_utils.h"
#include "toolkit/testing/seeded_random.h"
#include "tutorial/tutorial_manager_data.h"

static constexpr char kLessonsFile[] = "Settings/Remote/tutorial-catalog-settings.json";
static constexpr char kLessonTriggersFile[] = "Settings/Remote/tutorial-trigger-settings.json";

// Journeys count with these numbers, whatever the shipped game asks and gives.
static constexpr char kBalanceFile[] = "src/app/testing/balance.json";

static const char* ShotsFolder() { return std::getenv("DUSKWARD_SHOTS"); }

// DUSKWARD_WINDOW=1080x2400
static Vec2Int WindowSize(Vec2Int usual) {
  const char* wanted = std::getenv("DUSKWARD_WINDOW");
  Vec2Int size;
  // Both numbers are needed: "1080" alone fills one field, so the usual size stays.
  return wanted && std::sscanf(wanted, "%dx%d", &size.x, &size.y) == 2 ? size : usual;
}

static boost::json::value ParseFile(const std::string& name) {
  std::ifstream file(name);
  if (!file) {
    throw Error(name + " is missing. Run this in the project's root, after tools/make_assets.sh.");
  }
  return boost::json::parse(file);
}

// The log listener may be called as soon as it exists, so the flag, mutex and list it uses are
// declared before it. The journey comes last, since Settings() needs the folder.
TestGame::TestGame(uint64_t seed)
    : log_([this](const LogEntry& entry) {
        // The second says only that the exception before it is reported.
        if (entry.level < LogLevel::Error || entry.text.starts_with("LogException Type")) return;
        if (isDying_) return;
        const std::scoped_lock lock(errorsMutex_);
        errors_.push_back(entry.text);
      }),
      journey(Settings(), [this](::Engine& engine) { return MakeGame(engine); }) {
  // Journeys read English, whatever the machine speaks. For pictures, DUSKWARD_LANGUAGE=pt_BR.
  for (const char* variable : {"LANG", "LANGUAGE"}) unsetenv(variable);
  if (const char* wanted = std::getenv("DUSKWARD_LANGUAGE")) setenv("LANG", wanted, 1);
  // Counts the start; the services installer below reuses the number and so has to run after this
  // one. Seed 1 gives 1001 on the first start and 1002 on the second, so a restart does not repeat
  // the chances of the run before.
  installers.application.push_back([this, seed](Scope& application) {
    HandInTimeAndChance(application, seed * 1000 + ++starts_);
  });
  // The flags and the backend folder are looked up when a game starts, not here, so a test can
  // still set them after construction.
  installers.services.push_back([this, seed](Scope& services) {
    HandInBackend(services, seed * 1000 + starts_);
    if (hasNetworkClock) return;
    services.Remove<IRemoteDateTimeProvider>();
    services.AddExisting<IRemoteDateTimeProvider>(clock);
  });
  installers.map.models.push_back([this](Scope& models) {
    NoteLessonsAsLearnt(models.Get<TutorialManagerData>());
    if (playsOpening) return;
    models.Get<ActManagerData>().completedActs.Add(ActManagerUtils::kMainTutorialActId);
  });
  if (std::getenv("DUSKWARD_GREETED")) AddGreeting(installers);
  WriteBalance();
  WriteAsset(kLessonTriggersFile, "{}");
  WriteAsset(kLessonsFile, R"({"steps": [{"id": 0}, {"id": 100}, {"id": 101}]})");
}

// Replaces single members and keeps the rest of each settings file. {"shop": {"price": 5}} would
// change only price in shop.json. The result goes to the balance folder, which Settings() lists
// before the shipped assets.
void TestGame::WriteBalance() const {
  const boost::json::value balance = ParseFile(kBalanceFile);
  for (const auto& [name, numbers] : balance.as_object()) {
    const std::string file = fmt::format("/Settings/Remote/{}.json", std::string(name));
    const bool isMade = !std::filesystem::exists("assets" + file);
    boost::json::value settings = ParseFile((isMade ? "build/assets" : "assets") + file);
    for (const auto& [member, value] : numbers.as_object()) settings.as_object()[member] = value;
    folder.Write("balance" + file, boost::json::serialize(settings));
  }
}

void TestGame::HandInTimeAndChance(Scope& application, uint64_t seed) {
  application.Remove<DateTimeProvider>();
  application.Remove<IDateTimeProvider>();
  application.AddExisting<IDateTimeProvider>(clock);
  application.Remove<RandomProvider>();
  application.Remove<IRandomProvider>();
  InstallSeededRandom(application, seed);
  application.Remove<SystemEntropy>();
  application.Remove<IEntropy>();
  application.AddMadeBy<IEntropy>([seed] { return std::make_unique<SeededEntropy>(seed); });
}

// Its accounts and the times of its files come into the save.
void TestGame::HandInBackend(Scope& services, uint64_t seed) {
  // The swap comes before Get below, so that the pointer kept is to the backend that this run
  // uses.
  if (!backendFolder.empty()) {
    services.Remove<IBackend>();
    services.Remove<LocalBackend>();
    services.Add<LocalBackend>().As<IBackend>().With(BackendOptions{"production", backendFolder});
  }
  backend = &services.Get<IBackend>().DefaultApp();
  if (!hasNetworkClock) backend->clock = [this] { return clock.UtcNow(); };
  // Copies of this function share one generator through the pointer, so a copy does not begin the
  // sequence of ids again.
  backend->makeId = [ids = std::make_shared<SeededEntropy>(seed)](int bytes) {
    return ids->Digits(bytes);
  };
}

// LeaveToLearn is called for removing the trigger stub; its catalog and its set of lessons are
// undone right after, so the order matters. With no set at all, NoteLessonsAsLearnt marks nothing.
void TestGame::BeginAsStranger() {
  LeaveToLearn({});
  playsOpening = wantsGreetings = true;
  unlearnt_.reset();
  std::filesystem::remove(folder.Path(std::string("assets/") + kLessonsFile));
  std::filesystem::remove_all(folder.Path("balance"));
}

void TestGame::LeaveToLearn(std::set<TutorialStepId> lessons) {
  unlearnt_ = std::move(lessons);
  std::filesystem::remove(folder.Path(std::string("assets/") + kLessonTriggersFile));
  // Read from the shipped assets and not from the test's folder, so a second call does not shift
  // ids twice. Lesson 0 becomes 1000, 100 becomes 1100, 7 stays 7; bare entries then take the ids
  // 0, 100 and 101.
  boost::json::value catalog = ParseFile(std::string("assets/") + kLessonsFile);
  for (boost::json::value& lesson : catalog.at("steps").as_array()) {
    // The opening stands in acts that play anyway. Under other numbers it can still be started.
    const int id = lesson.at("id").to_number<int>();
    if (id == 0 || id >= 100) lesson.at("id") = kOpeningLessonsShift + id;
  }
  for (const int id : {0, 100, 101}) catalog.at("steps").as_array().push_back({{"id", id}});
  WriteAsset(kLessonsFile, boost::json::serialize(catalog));
}

void TestGame::NoteLessonsAsLearnt(TutorialManagerData& data) const {
  // Only a save without finished lessons is filled, so later starts keep what the player has
  // learnt. By default every lesson but Storage and Invalid is marked.
  if (!unlearnt_ || !data.completedTutorials.empty()) return;
  for (const EnumName& lesson : EnumNames<TutorialStepId>::all) {
    const auto step = static_cast<TutorialStepId>(lesson.value);
    const bool isOpening = playsOpening && step == TutorialStepId::MainTutorial;
    if (step == TutorialStepId::Invalid || isOpening || unlearnt_->contains(step)) continue;
    data.completedTutorials.push_back(step);
  }
}

ShellSettings TestGame::Settings() const {
  ShellSettings settings;
  settings.assetFolders = {folder.Path("assets"), folder.Path("balance"), "assets", "build/assets"};
  settings.device.dataFolder = folder.Path() + "/data";
  if (ShotsFolder()) settings.display = ShellSettings::Display::Hidden;
  settings.size = WindowSize(settings.size);
  return settings;
}

std::shared_ptr<void> TestGame::MakeGame(::Engine& engine) {
  // Members end in reverse order: the game goes before the calendar that moves its time.
  struct Running {
    Running(::Engine& engine, const Installers& installers)
        : calendar(engine.routines, "calendar"), game(engine, installers) {}
    CoroutineRunner calendar;
    AppRoot game;
  };
  // Cleared until the services installer sets it again, so Kill cannot reach the backend of a
  // former run.
  backend = nullptr;
  auto running = std::make_shared<Running>(engine, installers);
  running->calendar.StartCoroutine(TestClock::Follow(clock, engine.clock));
  running->calendar.StartCoroutine(FullDisk::Follow(fullDisk));
  root = &running->game;
  return running;
}

void TestGame::Start() {
  journey.Start();
  // The condition is asked again and again, so the consent is given whenever its window turns up
  // during the wait.
  const auto goOn = [this] {
    if (journey.IsShown("PrivacyConsentUI")) journey.Press("agree");
    return IsPlaying();
  };
  if (!WaitUntil(goOn)) throw Error("the game does not start");
  TakeGreetings(*this);
}

// What a killed game goes on to do until it has ended reaches neither the disk nor the network.
void TestGame::Kill() {
  // Set before anything is torn down, so that errors of the dying game are not recorded, and
  // cleared afterwards for the next start.
  isDying_ = true;
  if (backend) backend->isOffline = true;
  journey.Kill();
  isDying_ = false;
}

bool TestGame::WaitForReload() {
  // The old game may still be playing when this is called. Waiting only for IsPlaying would then
  // succeed at once, before any reload.
  if (!WaitUntil([this] { return !IsPlaying(); }, 5)) return false;
  if (!WaitUntil([this] { return IsPlaying(); })) return false;
  TakeGreetings(*this);
  return true;
}

void TestGame::SaveNow() {
  // Held in a variable so that the task lives until the workers are done.
  const Task<bool> saving = Save().Flush(false);
  journey.WaitForWorkers();
}

std::string TestGame::SaveOnDisk() const { return folder.Read("data/GameSaves/ActiveSave.json"); }

std::vector<std::string> TestGame::Errors() const {
  const std::scoped_lock lock(errorsMutex_);
  return errors_;
}

void TestGame::Shot(const std::string& name) {
  if (!ShotsFolder()) return journey.Frames();
  std::filesystem::create_directories(ShotsFolder());
  journey.Screenshot(fmt::format("{}/{}.png", ShotsFolder(), name));
  // Opened for appending, so the findings of all shots gather in one list.
  std::ofstream texts(fmt::format("{}/texts.txt", ShotsFolder()), std::ios::app);
  for (const std::string& line : TextsBeyondTheirPlace(journey.GetEngine().stage.Root())) {
    texts << name << ": " << line << "\n";
  }
}

void TestGame::Film(const std::string& name, int pictures, int framesApart) {
  for (int i = 0; i < pictures; ++i) {
    Shot(fmt::format("{}-{:03}", name, i));
    // The shot counts as one frame of the gap: framesApart 10 runs 9 more.
    journey.Frames(framesApart - 1);
  }
}
