#pragma once

#include <functional>
#include <string>
#include <thread>

class MainThread;

// Who starts the game a second time is brought to the one that is running, through a socket beside
// the saves, and so is his link, if he came by one. Any web page can send a link, so it is one
// short line, and only from this user.
class LinkSocket {
 public:
  static constexpr size_t kLongestLink = 2000;

  // False: no game is running with these saves.
  static bool Send(const std::string& folder, const std::string& link);  // it may be empty

  LinkSocket(const std::string& folder, MainThread& mainThread,
             std::function<void(std::string)> onLink);
  ~LinkSocket();

 private:
  void Listen();
  void Take(int caller);

  MainThread& mainThread_;
  const std::function<void(std::string)> onLink_;
  int socket_ = -1;
  int end_ = -1;  // told to end by it
  std::thread thread_;
};
