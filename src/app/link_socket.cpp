/*
 * Passes one line from a second start of the game to the first through a Unix socket in the folder
 * of the saves. Send connects, writes the line and is done. On the other side a thread waits in
 * Listen, Take reads and checks each caller's line, and what passes is scheduled on the main
 * thread, where the handler runs. The destructor wakes that thread through an eventfd and joins it
 * before the descriptors are closed.
 */
#include "app/link_socket.h"

#include <fcntl.h>
#include <poll.h>
#include <sys/eventfd.h>
#include <sys/socket.h>
#include <sys/un.h>
#include <unistd.h>

#include <fmt/core.h>

#include <algorithm>
#include <filesystem>

#include "base/log.h"
#include "base/main_thread.h"

namespace {

constexpr char kName[] = "links.socket";
constexpr timeval kPatience = {.tv_sec = 1, .tv_usec = 0};

class File {
 public:
  explicit File(int number) : number_(number) {}
  ~File() {
    if (number_ >= 0) close(number_);
  }
  File(const File&) = delete;
  File& operator=(const File&) = delete;
  operator int() const { return number_; }  // NOLINT: meant to convert

 private:
  const int number_;
};

int NewSocket() { return socket(AF_UNIX, SOCK_STREAM | SOCK_CLOEXEC, 0); }

// The system takes short names only, so the folder is named by its number.
sockaddr_un AddressIn(int folder) {
  // All zero at first, and the copy leaves out the last byte, so the path always ends with a zero.
  // The path goes through the descriptor, so the folder must stay open until bind or connect has
  // returned.
  sockaddr_un address = {};
  address.sun_family = AF_UNIX;
  const std::string path = fmt::format("/proc/self/fd/{}/{}", folder, kName);
  path.copy(address.sun_path, sizeof address.sun_path - 1);
  return address;
}

int Open(const std::string& folder) {
  return open(folder.c_str(), O_PATH | O_DIRECTORY | O_CLOEXEC);
}

bool IsLink(const std::string& text) {
  // The letters are compared as unsigned, or the bytes of UTF-8 above 127 could be negative and
  // count as control characters.
  return text.size() <= LinkSocket::kLongestLink && text.find("://") != std::string::npos &&
         std::ranges::none_of(text, [](unsigned char letter) { return letter < ' '; });
}

}  // namespace

bool LinkSocket::Send(const std::string& folder, const std::string& link) {
  const File place(Open(folder));
  const File game(NewSocket());
  if (place < 0 || game < 0) return false;
  const sockaddr_un address = AddressIn(place);
  // A socket file left by a dead game is still there, but nobody listens on it, so connect fails
  // and the answer is false.
  if (connect(game, reinterpret_cast<const sockaddr*>(&address), sizeof address) != 0) return false;
  const std::string line = link + "\n";
  // True means that the line was sent, not that it was accepted. Without MSG_NOSIGNAL a listener
  // that hangs up could end this program with SIGPIPE.
  return send(game, line.data(), line.size(), MSG_NOSIGNAL) == static_cast<ssize_t>(line.size());
}

LinkSocket::LinkSocket(const std::string& folder, MainThread& mainThread,
                       std::function<void(std::string)> onLink)
    : mainThread_(mainThread), onLink_(std::move(onLink)) {
  const File place(Open(folder));
  std::error_code ignored;
  // bind fails on a name that exists. Removing it would also cut off a running game, so the caller
  // must already hold these saves.
  std::filesystem::remove(folder + "/" + kName, ignored);  // of a game that was killed
  const sockaddr_un address = AddressIn(place);
  socket_ = NewSocket();
  end_ = eventfd(0, EFD_CLOEXEC);
  if (bind(socket_, reinterpret_cast<const sockaddr*>(&address), sizeof address) != 0 ||
      listen(socket_, 4) != 0) {
    LogWarning("A second start cannot reach this game while it is running");
    return;
  }
  thread_ = std::thread([this] { Listen(); });
}

LinkSocket::~LinkSocket() {
  const uint64_t one = 1;
  if (thread_.joinable() && write(end_, &one, sizeof one) == sizeof one) thread_.join();
  for (const int file : {socket_, end_}) {
    if (file >= 0) close(file);
  }
}

void LinkSocket::Listen() {
  pollfd waiting[] = {{socket_, POLLIN, 0}, {end_, POLLIN, 0}};
  while (true) {
    const int ready = poll(waiting, std::size(waiting), -1);
    if (ready < 0 && errno == EINTR) continue;  // a signal: nobody has called
    // The end is looked at before the callers, so those still waiting do not delay it.
    if (ready < 0 || waiting[1].revents) return;
    const File caller(accept4(socket_, nullptr, nullptr, SOCK_CLOEXEC));
    if (caller >= 0) Take(caller);
  }
}

void LinkSocket::Take(int caller) {
  ucred who = {};
  socklen_t size = sizeof who;
  if (getsockopt(caller, SOL_SOCKET, SO_PEERCRED, &who, &size) != 0 || who.uid != getuid()) return;
  setsockopt(caller, SOL_SOCKET, SO_RCVTIMEO, &kPatience, sizeof kPatience);
  // Room for the longest link and its line end: 2000 letters and the end fill 2001 bytes. With
  // 2001 letters the buffer is full without a line end, and the line is refused.
  std::string text(kLongestLink + 1, '\0');
  size_t length = 0;
  while (length < text.size() && text.find('\n') == std::string::npos) {
    const ssize_t more = recv(caller, text.data() + length, text.size() - length, 0);
    if (more <= 0) return;
    length += more;
  }
  const size_t end = text.find('\n');
  if (end == std::string::npos) return;
  // Whatever came after the first line is dropped.
  text.resize(end);
  if (!text.empty() && !IsLink(text)) return;
  // The job takes copies of the handler and the text, so it needs nothing of this object when it
  // runs.
  mainThread_.Schedule([onLink = onLink_, text = std::move(text)] { onLink(text); });
}
