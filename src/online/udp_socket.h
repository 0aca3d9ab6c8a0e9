#pragma once

#include <optional>
#include <string>

// A socket that talks to one server. Only its making may block.
class UdpSocket {
 public:
  enum class Family { IPv4, IPv6 };  // IPv6 reaches IPv4 servers too
  UdpSocket(const std::string& host, int port, Family family);
  ~UdpSocket();
  UdpSocket(const UdpSocket&) = delete;
  UdpSocket& operator=(const UdpSocket&) = delete;

  void Send(const std::string& datagram);
  std::optional<std::string> TryReceive();  // absent: nothing has come yet

 private:
  int socket_ = -1;
};
