/*
 * Fetches the time over UDP from a list of NTP servers, in the order given. For each one a worker
 * looks up the name and opens the socket, then a fixed request is sent and the socket is polled
 * until an answer comes or the time is up. A failure at any step leads to the next server, and the
 * caller sees an error only after the last. The stopwatch and the pending connection are shared by
 * all calls, so two must not overlap.
 */
#include "online/ntp_client.h"

#include "base/error.h"
#include "base/log.h"
#include "online/udp_socket.h"
#include "toolkit/clocks.h"

namespace {
constexpr double kSendTimeout = 5;  // the name's look-up included
constexpr double kReceiveTimeout = 5;
constexpr double kPollPause = 0.1;
constexpr size_t kDatagramBytes = 48;
constexpr char kClientRequest = 0x23;  // version 4, mode 3
constexpr size_t kTransmitTime = 40;   // its place in the answer

uint64_t ReadBigEndian(const std::string& bytes, size_t start) {
  uint64_t value = 0;
  for (size_t i = start; i < start + 4; ++i) {
    // Without the cast a byte from 0x80 up could be extended with its sign and overwrite the
    // higher bytes.
    value = value << 8 | static_cast<unsigned char>(bytes[i]);
  }
  return value;
}
}  // namespace

std::vector<NtpServer> PublicTimeServers() {
  return {{"time.cloudflare.com"},
          {"time.google.com"},
          {"time.nist.gov"},
          {"0.pool.ntp.org"},
          {"1.pool.ntp.org"}};
}

NtpClient::NtpClient(std::vector<NtpServer> serverAddresses, ITaskRunner& taskRunner,
                     IStopwatch& stopwatch)
    : serverAddresses_(std::move(serverAddresses)),
      taskRunner_(taskRunner),
      stopwatch_(stopwatch) {}

NtpClient::~NtpClient() = default;

Task<DateTime> NtpClient::GetNetworkTimeUtcAsync() {
  for (const NtpServer& server : serverAddresses_) {
    LogInfo("Trying to connect to {}.", server.host);
    try {
      const DateTime time = co_await Ask(server);
      LogInfo("Connected to {}. DateTime {}.", server.host, time.ToString());
      co_return time;
    } catch (...) {
      LogInfo("Failed to connect to {}. Exception: {}", server.host,
              Describe(std::current_exception()));
    }
  }
  throw Error("Could not connect to any NTP server.");
}

Task<DateTime> NtpClient::Ask(NtpServer server) {
  stopwatch_.Restart();
  const std::shared_ptr<UdpSocket> socket = co_await Connect(server);
  std::string request(kDatagramBytes, '\0');
  request[0] = kClientRequest;
  socket->Send(request);

  std::optional<std::string> answer;
  // Returns only once answer is filled and throws otherwise, so answer can be dereferenced below.
  co_await WaitForTaskCompletion([&] { return (answer = socket->TryReceive()).has_value(); },
                                 taskRunner_.Delay(kReceiveTimeout));
  const int64_t elapsed = stopwatch_.ElapsedTicks();
  const DateTime epoch(1900, 1, 1, 0, 0, 0, DateTimeKind::Utc);
  co_return epoch + TimeSpan::FromTicks(ParseResultTicks(*answer) + elapsed / 2);
}

NtpClient::SocketTask NtpClient::Connect(NtpServer server) {
  // Shared by both waits: time spent on an earlier server's look-up is missing for this one.
  const Task<> timeout = taskRunner_.Delay(kSendTimeout);
  const auto isFree = [this] { return !connecting_.IsSet() || connecting_.IsDone(); };
  // Only one worker is ever held up by a name server that does not answer.
  co_await WaitForTaskCompletion(isFree, timeout);
  // The job has its own copy of server and touches no member, because it may go on after the wait
  // for it has ended.
  connecting_ = taskRunner_.Run([server] {
    try {
      return std::make_shared<UdpSocket>(server.host, server.port, UdpSocket::Family::IPv6);
    } catch (const Error&) {
      LogInfo("Could not connect to {} using IPv6. Trying IPv4.", server.host);
    }
    return std::make_shared<UdpSocket>(server.host, server.port, UdpSocket::Family::IPv4);
  });
  co_await WaitForTaskCompletion(isFree, timeout);
  // Empties connecting_ for the next call and passes on the job's failure. After a timeout this
  // line is not reached, and the next server first waits for the old job.
  co_return co_await std::exchange(connecting_, {});
}

Task<> NtpClient::WaitForTaskCompletion(std::function<bool()> isComplete, Task<> timeout) {
  // Completion is checked before the timeout, so an answer that arrives together with it still
  // counts.
  while (!isComplete()) {
    if (timeout.IsDone()) throw Error("Socket timeout.");
    co_await taskRunner_.Delay(kPollPause);
  }
}

int64_t NtpClient::ParseResultTicks(const std::string& datagram) {
  if (datagram.size() < kDatagramBytes) throw FormatError("The answer has no transmit time.");
  const uint64_t seconds = ReadBigEndian(datagram, kTransmitTime);
  const uint64_t fraction = ReadBigEndian(datagram, kTransmitTime + 4);
  // The fraction counts in units of 1/2^32 second, which the shift divides out: 0x80000000 gives
  // 5,000,000 ticks. Both products stay below 2^56 and fit into 64 bits.
  return static_cast<int64_t>(seconds * TimeSpan::kTicksPerSecond +
                              (fraction * TimeSpan::kTicksPerSecond >> 32));
}
