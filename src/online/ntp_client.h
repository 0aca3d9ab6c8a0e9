#pragma once

#include <memory>
#include <string>
#include <vector>

#include "base/task_runner.h"
#include "online/network_time.h"

class IStopwatch;
class UdpSocket;

struct NtpServer {
  std::string host;
  int port = 123;
};
std::vector<NtpServer> PublicTimeServers();

// Asks time servers, one after the other, until one answers. One call at a time.
class NtpClient : public INetworkTimeProvider {
 public:
  NtpClient(std::vector<NtpServer> serverAddresses, ITaskRunner& taskRunner, IStopwatch& stopwatch);
  ~NtpClient() override;

  Task<DateTime> GetNetworkTimeUtcAsync() override;  // fails when none answers

  // Ticks since 1900 in a server's answer; throws when it is too short.
  static int64_t ParseResultTicks(const std::string& datagram);

 private:
  using SocketTask = Task<std::shared_ptr<UdpSocket>>;

  Task<DateTime> Ask(NtpServer server);
  SocketTask Connect(NtpServer server);
  Task<> WaitForTaskCompletion(std::function<bool()> isComplete, Task<> timeout);

  const std::vector<NtpServer> serverAddresses_;
  ITaskRunner& taskRunner_;
  IStopwatch& stopwatch_;
  SocketTask connecting_;  // a name may take longer to look up than anybody waits for it
};
