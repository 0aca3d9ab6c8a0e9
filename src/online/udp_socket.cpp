/*
 * Opens a UDP socket that is tied to one host, so that sending needs no address and only that
 * host's datagrams arrive. The constructor may block while it looks up the name and belongs on a
 * worker, whereas receiving returns at once.
 */
#include "online/udp_socket.h"

#include <netdb.h>
#include <resolv.h>
#include <sys/socket.h>
#include <unistd.h>

#include <cerrno>
#include <cstring>
#include <memory>

#include "base/error.h"

namespace {
// Else a name server that does not answer holds up this thread, and with it the end of the game,
// for 20 seconds a name.
void LimitLookUps() {
  // Loads the system's settings into _res, so it has to come before the changes to them.
  res_init();
  _res.retrans = 2;  // seconds
  _res.retry = 1;
}
}  // namespace

UdpSocket::UdpSocket(const std::string& host, int port, Family family) {
  addrinfo wanted = {};
  wanted.ai_family = family == Family::IPv6 ? AF_INET6 : AF_INET;
  // A host that has only IPv4 is then still found, as an address like ::ffff:127.0.0.1.
  wanted.ai_flags = family == Family::IPv6 ? AI_V4MAPPED : 0;
  wanted.ai_socktype = SOCK_DGRAM;
  LimitLookUps();
  addrinfo* list = nullptr;
  const int problem = getaddrinfo(host.c_str(), std::to_string(port).c_str(), &wanted, &list);
  if (problem != 0) throw Error(gai_strerror(problem));
  const std::unique_ptr<addrinfo, decltype(&freeaddrinfo)> addresses(list, &freeaddrinfo);

  int error = EADDRNOTAVAIL;
  for (const addrinfo* each = list; each; each = each->ai_next) {
    socket_ = socket(each->ai_family, SOCK_DGRAM | SOCK_CLOEXEC | SOCK_NONBLOCK, 0);
    if (socket_ >= 0 && connect(socket_, each->ai_addr, each->ai_addrlen) == 0) return;
    // Saved before close, which may change errno.
    error = errno;
    if (socket_ >= 0) close(socket_);
  }
  throw Error(std::strerror(error));
}

UdpSocket::~UdpSocket() { close(socket_); }

void UdpSocket::Send(const std::string& datagram) {
  if (send(socket_, datagram.data(), datagram.size(), 0) < 0) throw Error(std::strerror(errno));
}

std::optional<std::string> UdpSocket::TryReceive() {
  std::string datagram(512, '\0');
  const ssize_t size = recv(socket_, datagram.data(), datagram.size(), 0);
  // Nothing has arrived yet, which is no failure: the caller asks again later.
  if (size < 0 && (errno == EAGAIN || errno == EINTR)) return {};
  if (size < 0) throw Error(std::strerror(errno));
  datagram.resize(size);
  return datagram;
}
