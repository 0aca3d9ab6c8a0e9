/*
 * Hands a game's coming notices to a separate process by way of a JSON file, and takes them back.
 * Start writes the file and spawns the program; Run, in that process, shows the notices over the
 * session bus as they fall due; TakeOver reads and removes the file. The file is also the signal
 * between the two: a keeper remembers its write time, and once that differs it closes what it has
 * shown and ends. Inside the keeper all events meet in one GLib loop, so its state needs no lock.
 */
#include "platform/services/notice_keeper.h"

#include <fcntl.h>
#include <gio/gio.h>
#include <spawn.h>
#include <unistd.h>

#include <algorithm>
#include <chrono>
#include <filesystem>
#include <fstream>
#include <utility>

#include "base/fields.h"
#include "base/files.h"
#include "base/json.h"
#include "base/log.h"
#include "platform/services/session_bus.h"

namespace {

// One entry of the file: the time, which is the key in a NoticePlan, stands beside the fields of
// its notice. The plan is thus a plain list, and two notices of the same time both survive it.
struct PlannedNotice {
  DateTime time = {};
  int id = {};
  std::string title = {};
  std::string body = {};

  static constexpr auto fields =
      Fields(Field{"time", &PlannedNotice::time}, Field{"id", &PlannedNotice::id},
             Field{"title", &PlannedNotice::title}, Field{"body", &PlannedNotice::body});
};

void WritePlan(const std::string& file, const NoticePlan& plan) {
  std::vector<PlannedNotice> notices;
  for (const auto& [time, notice] : plan) {
    notices.push_back({time, notice.id, notice.title, notice.body});
  }
  std::ofstream(file) << ToJson(notices);
}

NoticePlan ReadPlan(const std::string& file) {
  NoticePlan plan;
  const std::optional<std::string> text = ReadFile(file);
  if (!text) return plan;
  for (const PlannedNotice& notice : FromJson<std::vector<PlannedNotice>>(*text)) {
    plan.emplace(notice.time, DesktopNotice{notice.id, notice.title, notice.body});
  }
  return plan;
}

void RemovePlan(const std::string& file) {
  std::error_code ignored;
  std::filesystem::remove(file, ignored);
}

DateTime Now() {
  return FromUnixTimestamp(std::chrono::system_clock::to_time_t(std::chrono::system_clock::now()));
}

// In a session of its own, so that it outlives the terminal; it speaks to nobody.
bool StartProgram(const std::vector<std::string>& words) {
  // The pointers borrow from `words`, which outlives the call, and the null pointer ends the list
  // as posix_spawn demands.
  std::vector<char*> arguments;
  for (const std::string& word : words) arguments.push_back(const_cast<char*>(word.c_str()));
  arguments.push_back(nullptr);
  posix_spawnattr_t manner;
  posix_spawnattr_init(&manner);
  posix_spawnattr_setflags(&manner, POSIX_SPAWN_SETSID);
  posix_spawn_file_actions_t files;
  posix_spawn_file_actions_init(&files);
  for (const int stream : {0, 1, 2}) {
    posix_spawn_file_actions_addopen(&files, stream, "/dev/null", O_RDWR, 0);
  }
  // Else it would keep the game's saves locked.
  posix_spawn_file_actions_addclosefrom_np(&files, 3);
  // No PATH is searched, so the first word must be a path. The error is the return value, not
  // errno.
  const int error = posix_spawn(nullptr, arguments[0], &files, &manner, arguments.data(), environ);
  posix_spawn_file_actions_destroy(&files);
  posix_spawnattr_destroy(&manner);
  return error == 0;
}

class KeptNotices {
 public:
  explicit KeptNotices(const NoticeKeeperStart& start)
      : start_(start),
        written_(LastChange()),
        plan_(ReadPlan(start.planFile)),
        loop_(g_main_loop_new(nullptr, FALSE)) {}
  ~KeptNotices() { g_main_loop_unref(loop_); }

  void Run() {
    // Without a bus the file stays where it is, so the game still finds its notices in TakeOver.
    if (!bus_.IsOpen() || plan_.empty()) return;
    g_dbus_connection_set_exit_on_close(bus_.Connection(), TRUE);
    // Subscribed before the first notice is shown, so that no click on it is missed. No member is
    // named: clicks and closings both arrive in HandleSignal.
    const guint signals = g_dbus_connection_signal_subscribe(
        bus_.Connection(), nullptr, SessionBus::kNotifications, nullptr, nullptr, nullptr,
        G_DBUS_SIGNAL_FLAGS_NONE, HandleSignal, this, nullptr);
    GFile* file = g_file_new_for_path(start_.planFile.c_str());
    GFileMonitor* monitor = g_file_monitor_file(file, G_FILE_MONITOR_NONE, nullptr, nullptr);
    // Without a monitor a change is still noticed, only later: Continue compares the write time
    // whenever the timer runs out.
    if (monitor) g_signal_connect_swapped(monitor, "changed", G_CALLBACK(HandleChange), this);
    Continue();
    // Continue may have ended everything already, and quitting a loop that does not run yet has no
    // effect: hence the flag.
    if (!isOver_) g_main_loop_run(loop_);
    if (timer_) g_source_remove(timer_);
    if (monitor) g_object_unref(monitor);
    g_object_unref(file);
    g_dbus_connection_signal_unsubscribe(bus_.Connection(), signals);
  }

 private:
  // The calendar may jump, as it does when the machine has slept: it is looked at once a minute.
  void Continue() {
    if (LastChange() != written_) {  // the game is there
      TakeAway();
      return End();
    }
    // A notice due this very second counts as due. With notices for 11:00, 12:00 and 13:00, at
    // 12:00 the first two are shown and the third stays in the plan.
    const auto due = plan_.upper_bound(Now());
    for (auto next = plan_.begin(); next != due; next = plan_.erase(next)) {
      // A notice for which the desktop gives no number is erased all the same, and not tried
      // again.
      if (const auto number = bus_.Show(next->second)) shown_[*number] = next->second.id;
    }
    if (plan_.empty() && shown_.empty()) return End();
    constexpr double kLongestWait = 60;  // seconds
    // With 3600 seconds left it waits 60, with 25 it waits 25. The clock moves on between the two
    // calls of Now, so `left` may be zero or less: the lower bound keeps the cast valid and the
    // loop from spinning.
    const double left =
        plan_.empty() ? kLongestWait : (plan_.begin()->first - Now()).TotalSeconds();
    const auto wait = static_cast<guint>(std::clamp(left, 1.0, kLongestWait));
    // HandleChange also comes here, while a timer is still pending; there must be only one.
    if (timer_) g_source_remove(timer_);
    timer_ = g_timeout_add_seconds(wait, HandleTime, this);
  }

  void HandleClosed(guint32 number) {
    // Signals about the notices of other programs come too; their numbers erase nothing and so
    // cannot end the keeper.
    if (shown_.erase(number) && shown_.empty() && plan_.empty()) End();
  }

  void HandleClick(guint32 number) {
    const auto found = shown_.find(number);
    if (found == shown_.end()) return;  // another program's
    // The id is read before TakeAway, which empties shown_ and leaves `found` dangling. A click on
    // a notice with id 5 adds the words "--reminder" and "5".
    std::vector<std::string> game = start_.game;
    game.insert(game.end(), {NoticeKeeper::kClicked, std::to_string(found->second)});
    TakeAway();
    StartProgram(game);
    if (plan_.empty()) End();  // else the game takes over what is still to come
  }

  void TakeAway() {
    // The map is empty before the first Close, so the closing signals that follow find no number
    // in HandleClosed.
    for (const auto& [number, id] : std::exchange(shown_, {})) bus_.Close(number);
  }

  void End() {
    // A file with another write time is a newer plan, which belongs to another keeper and must
    // stay.
    if (LastChange() == written_) RemovePlan(start_.planFile);
    isOver_ = true;
    g_main_loop_quit(loop_);
  }

  // The least of all times: the plan is not there.
  std::filesystem::file_time_type LastChange() const {
    std::error_code ignored;
    return std::filesystem::last_write_time(start_.planFile, ignored);
  }

  static gboolean HandleTime(gpointer self) {
    // The return value below removes the source, so its number is forgotten first; else Run would
    // remove it again after Continue has ended the loop.
    static_cast<KeptNotices*>(self)->timer_ = 0;
    static_cast<KeptNotices*>(self)->Continue();
    return G_SOURCE_REMOVE;
  }
  static void HandleChange(gpointer self) { static_cast<KeptNotices*>(self)->Continue(); }
  static void HandleSignal(GDBusConnection*, const char*, const char*, const char*,
                           const char* signal, GVariant* arguments, gpointer self) {
    auto& notices = *static_cast<KeptNotices*>(self);
    guint32 number = 0;
    if (g_variant_is_of_type(arguments, G_VARIANT_TYPE("(us)"))) {
      g_variant_get(arguments, "(u&s)", &number, nullptr);
      if (std::string_view(signal) == "ActionInvoked") notices.HandleClick(number);
    } else if (g_variant_is_of_type(arguments, G_VARIANT_TYPE("(uu)"))) {
      g_variant_get(arguments, "(uu)", &number, nullptr);
      if (std::string_view(signal) == "NotificationClosed") notices.HandleClosed(number);
    }
  }

  const NoticeKeeperStart& start_;
  // Must stay declared before plan_, as members are initialised in this order: a file replaced
  // between the two steps then counts as a change.
  const std::filesystem::file_time_type written_;
  NoticePlan plan_;
  SessionBus bus_;
  std::map<uint32_t, int> shown_;  // the desktop's number of each, and its id
  GMainLoop* loop_;
  guint timer_ = 0;
  bool isOver_ = false;
};

}  // namespace

void NoticeKeeper::Start(const NoticeKeeperStart& start, const NoticePlan& plan) {
  // Written before the program starts, since that reads it at once.
  WritePlan(start.planFile, plan);
  const std::string program =
      (std::filesystem::path(start.game.front()).parent_path() / kProgram).string();
  std::vector<std::string> words = {program, start.planFile};
  words.insert(words.end(), start.game.begin(), start.game.end());
  if (!StartProgram(words)) LogInfo("Nobody shows the reminders: {} does not start.", program);
}

NoticePlan NoticeKeeper::TakeOver(const std::string& planFile) {
  NoticePlan plan;
  try {
    plan = ReadPlan(planFile);
  } catch (...) {
    LogException(std::current_exception(), "the reminders that were kept");
  }
  // Also after a failed reading, so that a broken plan is met only once. For a keeper that still
  // runs, this is the sign to take its notices away.
  RemovePlan(planFile);
  plan.erase(plan.begin(), plan.upper_bound(Now()));  // they were shown
  return plan;
}

void NoticeKeeper::Run(const NoticeKeeperStart& start) { KeptNotices(start).Run(); }
