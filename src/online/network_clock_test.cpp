/*
 * Runs the clock against two UDP servers on the loopback interface, in time that moves only when a
 * test passes it. The fixture chains client, sources and clock, and each pass of time lets the
 * servers answer before the delays go on. Two stopwatches are set by hand: one measures an
 * exchange with a server, the other what has passed since the synchronisation. The tests at the
 * end need no fixture and check how answers, backend calls and file listings are read.
 */
#include <arpa/inet.h>
#include <gmock/gmock.h>
#include <sys/socket.h>
#include <unistd.h>

#include "base/log.h"
#include "base/testing/temporary_folder.h"
#include "online/firebase_manager.h"
#include "online/game_remote_functions.h"
#include "online/ntp_client.h"
#include "online/remote_date_time_provider.h"
#include "online/testing/test_device.h"

using testing::ElementsAre;

namespace {

// A time server on this machine. It answers when the test lets it.
class TimeServer {
 public:
  TimeServer() {
    sockaddr_in address = {};
    address.sin_family = AF_INET;
    address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
    socklen_t size = sizeof(address);
    // The port is still 0 here, so the system picks a free one and getsockname writes it back into
    // address. Two servers can therefore run side by side.
    if (bind(socket_, reinterpret_cast<sockaddr*>(&address), size) != 0 ||
        getsockname(socket_, reinterpret_cast<sockaddr*>(&address), &size) != 0) {
      throw Error("no local server");
    }
    port_ = ntohs(address.sin_port);
  }
  ~TimeServer() { close(socket_); }

  NtpServer Address() const { return {"127.0.0.1", port_}; }
  uint32_t seconds = 0;  // since 1900; 0: silent
  uint32_t fraction = 0;
  std::vector<std::string> requests;

  void Serve() {
    char request[64];
    sockaddr_storage client = {};
    socklen_t size = sizeof(client);
    // Takes one waiting datagram at most and returns at once when there is none, since the same
    // thread has to move the time on.
    const ssize_t length = recvfrom(socket_, request, sizeof(request), MSG_DONTWAIT,
                                    reinterpret_cast<sockaddr*>(&client), &size);
    if (length < 0) return;
    requests.emplace_back(request, length);
    // A silent server still notes the request, so a test can see that it was asked.
    if (seconds == 0) return;
    std::string answer(48, '\0');
    // Most significant byte first, seconds in bytes 40 to 43 and the fraction in 44 to 47: a
    // fraction of 0x80000000 puts 0x80 into byte 44 and zeros behind it.
    for (int i = 0; i < 4; ++i) {
      answer[40 + i] = static_cast<char>(seconds >> (24 - 8 * i));
      answer[44 + i] = static_cast<char>(fraction >> (24 - 8 * i));
    }
    sendto(socket_, answer.data(), answer.size(), 0, reinterpret_cast<sockaddr*>(&client), size);
  }

 private:
  // Opened before the constructor's body runs, which binds it.
  int socket_ = socket(AF_INET, SOCK_DGRAM, 0);
  int port_ = 0;
};

class TestStopwatch : public IStopwatch {
 public:
  TimeSpan elapsed;
  TimeSpan Elapsed() const override { return elapsed; }
  bool IsRunning() const override { return true; }
  void Start() override {}
  void Stop() override {}
  void Reset() override { elapsed = {}; }
};

class TestTimeSource : public INetworkTimeProvider {
 public:
  std::optional<DateTime> time;
  int calls = 0;
  Task<DateTime> GetNetworkTimeUtcAsync() override {
    ++calls;
    if (!time) throw Error("no time");
    co_return *time;
  }
};

// 70 years with 17 leap days are 25,567 days of 86,400 seconds.
constexpr int64_t kSecondsFrom1900To1970 = 2'208'988'800;
DateTime Moment(int year, int second = 0) {
  return DateTime(year, 1, 1, 0, 0, second, DateTimeKind::Utc);
}

class NetworkClockTest : public testing::Test {
 protected:
  void Pass(double seconds) {
    // An eighth is exact in binary, so the sum does not drift: Pass(1) makes eight rounds. Each is
    // longer than the client's pause of 0.1 seconds between two looks at its socket.
    for (double passed = 0; passed < seconds; passed += 0.125) {
      for (TimeServer* server : {&first, &second}) server->Serve();
      time.Pass(0.125);
    }
  }
  void Answer(TimeServer& server, DateTime moment) {
    // The sum has to fit into 32 bits, which it does until early 2036: the start of 2032 gives
    // 4,165,516,800 of at most 4,294,967,295.
    server.seconds = static_cast<uint32_t>(ToUnixTimestamp(moment) + kSecondsFrom1900To1970);
  }

  // The order matters: later members hold references to earlier ones and are destroyed before
  // them.
  TestTime time;
  TimeServer first;
  TimeServer second;
  TestStopwatch exchange;
  TestStopwatch sinceSync;
  TestTimeSource fallback;
  NtpClient client{{first.Address(), second.Address()}, time.workers, exchange};
  NetworkTimeProviderManager sources{time.workers, fallback, {&client}};
  RemoteDateTimeProvider clock{sources, sinceSync, time.workers};
};

}  // namespace

TEST_F(NetworkClockTest, ATimeServerSetsTheClockAndTheMachineDoesNot) {
  EXPECT_THROW(clock.UtcNow(), InvalidOperationError);
  Answer(first, Moment(2031));
  first.fraction = 0x80000000;
  int ends = 0;
  const Subscription end = clock.OnSyncEnd.Subscribe([&] { ++ends; });
  const Task<> sync = clock.Synchronize();
  Pass(1);
  EXPECT_EQ(clock.Status(), SyncStatus::Success);
  EXPECT_EQ(ends, 1);
  EXPECT_THAT(first.requests, ElementsAre("\x23" + std::string(47, '\0')));

  const DateTime start = Moment(2031) + TimeSpan::FromMilliseconds(500);
  EXPECT_EQ(clock.UtcNow(), start);  // whatever year the machine's own clock shows
  sinceSync.elapsed = TimeSpan::FromHours(30);
  EXPECT_EQ(clock.UtcNow(), start + TimeSpan::FromHours(30));

  // The stopwatch still shows 30 hours. They are taken off the new answer when it is stored and
  // added again when the clock is read, so the server's time comes out unchanged.
  Answer(first, Moment(2032));
  const Task<> again = clock.Synchronize();
  EXPECT_EQ(clock.UtcNow(), start + TimeSpan::FromHours(30));  // goes on meanwhile
  Pass(1);
  EXPECT_EQ(clock.UtcNow(), Moment(2032) + TimeSpan::FromMilliseconds(500));
}

TEST_F(NetworkClockTest, TheNextServerIsAskedAfterFiveSeconds) {
  Answer(second, Moment(2031));
  const Task<DateTime> asked = client.GetNetworkTimeUtcAsync();
  // Just short of the five seconds that the client waits for an answer, so the second server must
  // not have been asked yet.
  Pass(4.5);
  EXPECT_EQ(first.requests.size(), 1u);
  EXPECT_TRUE(second.requests.empty());
  // Asking the second server has to restart the stopwatch; if these five seconds stayed on it, 2.5
  // seconds would be added to the result.
  exchange.elapsed = TimeSpan::FromSeconds(5);
  Pass(1);
  EXPECT_EQ(asked.Get(), Moment(2031));

  // Half of the time that the exchange took is added.
  Answer(first, Moment(2031));
  const Task<DateTime> slow = client.GetNetworkTimeUtcAsync();
  // Set after the call, because asking restarts the stopwatch.
  exchange.elapsed = TimeSpan::FromSeconds(3);
  Pass(1);
  EXPECT_EQ(slow.Get(), Moment(2031) + TimeSpan::FromMilliseconds(1500));

  NtpClient nobody({}, time.workers, exchange);
  EXPECT_THROW(nobody.GetNetworkTimeUtcAsync().Get(), Error);
}

TEST_F(NetworkClockTest, ImpossibleTimesAreRefusedAndTheNextSourceIsAsked) {
  Answer(first, Moment(1999));
  fallback.time = Moment(2031);
  const Task<> sync = clock.Synchronize();
  // The fallback is the last source, and the manager pauses for half a second after it even when
  // it has answered.
  Pass(2);
  EXPECT_EQ(clock.UtcNow(), Moment(2031));
}

TEST_F(NetworkClockTest, AWrongClockIsLoggedOnceWhileItTicks) {
  int complaints = 0;
  const LogListener log(
      [&](const LogEntry& entry) { complaints += entry.text.starts_with("It cannot be"); });
  const Task<> sync = clock.Synchronize();
  // Both servers are silent, so a pass takes a little over ten seconds and the minute holds
  // several refusals. The seconds differ but the year does not, so the text of the problem stays
  // the same.
  for (int second = 0; second < 60; ++second) {
    fallback.time = Moment(1999) + TimeSpan::FromSeconds(second);
    Pass(1);
  }
  EXPECT_EQ(complaints, 1);
}

TEST_F(NetworkClockTest, TellsAfterFifteenSecondsThatItFailsAndGoesOnTrying) {
  const Task<> sync = clock.Synchronize();
  Pass(14);
  EXPECT_EQ(clock.Status(), SyncStatus::Pending);
  Pass(2);
  EXPECT_EQ(clock.Status(), SyncStatus::Failure);
  EXPECT_GE(fallback.calls, 1);
  fallback.time = Moment(2031);
  // A pass spends about ten seconds on the silent servers before it reaches the fallback, so
  // twelve are enough for the next try.
  Pass(12);
  EXPECT_EQ(clock.Status(), SyncStatus::Success);
  EXPECT_EQ(clock.UtcNow(), Moment(2031));
}

// The first four bytes are whole seconds, the last four a fraction of 2^32. Seconds of 0x80000000
// are 2^31, which lands in 1968 and would lie before 1900 if read with a sign. The largest
// fraction is rounded down to 9,999,999 ticks and does not reach the next second.
TEST(TimeServerAnswer, CountsFrom1900WithoutASign) {
  struct {
    std::string time;
    DateTime expected;
  } const cases[] = {{std::string("\0\0\0\0\x80\0\0\0", 8),
                      DateTime(1900, 1, 1) + TimeSpan::FromMilliseconds(500)},
                     {std::string("\x80\0\0\0\0\0\0\0", 8), DateTime(1968, 1, 20, 3, 14, 8)},
                     {std::string("\0\0\0\0\xff\xff\xff\xff", 8),
                      DateTime(1900, 1, 1) + TimeSpan::FromTicks(9'999'999)}};
  for (const auto& each : cases) {
    const int64_t ticks = NtpClient::ParseResultTicks(std::string(40, '\0') + each.time);
    EXPECT_EQ(DateTime(1900, 1, 1) + TimeSpan::FromTicks(ticks), each.expected);
  }
  EXPECT_THROW(NtpClient::ParseResultTicks(std::string(47, '\0')), FormatError);
}

TEST(GameRemoteFunctions, AskTheBackendForTheTimeAndForSnapshots) {
  const TemporaryFolder folder;
  TestTime time;
  BackendApp app("test", folder.Path(), time.workers);
  // The 999 milliseconds must be dropped and not rounded up: second 7 is expected below.
  app.clock = [] { return Moment(2031, 7) + TimeSpan::FromMilliseconds(999); };
  app.Write("storage/dev/cloudSaves/abc/Late game.json.gzip", "");
  FirebaseFunctions functions;
  GameRemoteFunctions game;
  functions.SetupRemoteFunctions(game);
  EXPECT_THROW(game.GetNetworkTimeUtcAsync().Get(), Error);  // nobody to ask yet
  functions.Initialize(app);
  const auto now = game.GetNetworkTimeUtcAsync();
  const auto saves = game.GetSaveFiles("abc");
  const auto shared = game.GetPublicSaveFiles();
  // All three calls are under way by now and finish in this one pass.
  time.Pass();
  EXPECT_EQ(now.Get(), Moment(2031, 7));
  EXPECT_THAT(saves.Get(), ElementsAre("Late game"));
  EXPECT_TRUE(shared.Get().empty());
}

TEST(GameRemoteFunctions, FindNamesInAListing) {
  using Names = std::vector<std::string>;
  // A name lies between a slash and the last ".json.gzip" of its entry, so a doubled ending loses
  // only one. Entries without a slash, with an empty name or with another ending give nothing.
  const std::pair<const char*, Names> cases[] = {
      {"user/abc/CloudSave_1.json.gzip,user/abc/Backup_2.json.gzip", {"CloudSave_1", "Backup_2"}},
      {"/a.json.gzip.json.gzip", {"a.json.gzip"}},
      {"a.json.gzip", {}},
      {"user/.json.gzip", {}},
      {"user/abc/notes.txt", {}},
      {"", {}}};
  for (const auto& [listing, names] : cases) {
    EXPECT_EQ(GameRemoteFunctions::FilterFileName(listing), names) << listing;
  }
}
