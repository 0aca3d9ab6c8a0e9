/*
 * Runs a small HTTP server on the loopback address, on a port the system picks. The constructor is
 * already listening when it starts the thread, so a client may connect at once. The thread takes
 * one connection at a time: it reads the request head, asks the function for an answer, sends it
 * and closes. Connections that are to hang are kept open until the destructor.
 */
#pragma once

#include <arpa/inet.h>
#include <fmt/core.h>
#include <sys/socket.h>
#include <unistd.h>

#include <functional>
#include <string>
#include <thread>
#include <vector>

// Serves files to this machine only. The function is asked on the server's own thread.
class LoopbackServer {
 public:
  struct Answer {
    int status = 200;
    std::string body;
    std::string headers;    // further ones, each with its line end
    bool isSilent = false;  // the connection stays open and nothing ever comes
    // Content-Length still states the whole body, so the client waits for the rest. Must not
    // exceed the length of the whole response.
    size_t missing = 0;     // the same with the end of the body
  };

  explicit LoopbackServer(std::function<Answer(const std::string& path)> answer)
      : answer_(std::move(answer)), listener_(socket(AF_INET, SOCK_STREAM, 0)) {
    sockaddr_in address{};
    address.sin_family = AF_INET;
    address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
    socklen_t length = sizeof(address);
    auto* plain = reinterpret_cast<sockaddr*>(&address);
    if (bind(listener_, plain, length) != 0 || listen(listener_, 16) != 0) std::abort();
    // The address was bound with port 0; this fetches the port really assigned.
    getsockname(listener_, plain, &length);
    port_ = ntohs(address.sin_port);
    thread_ = std::thread([this] { Serve(); });
  }
  ~LoopbackServer() {
    // Shutting down makes the waiting accept fail, which ends Serve. Only after the join may the
    // listener be closed and silent_ be read without a lock.
    shutdown(listener_, SHUT_RDWR);
    thread_.join();
    close(listener_);
    for (const int connection : silent_) close(connection);
  }

  std::string Url(const std::string& path) const {
    return fmt::format("http://127.0.0.1:{}{}", port_, path);
  }

 private:
  void Serve() {
    for (int connection; (connection = accept(listener_, nullptr, nullptr)) >= 0;) {
      const Answer answer = answer_(ReadPath(connection));
      if (answer.isSilent) {
        silent_.push_back(connection);
        continue;
      }
      std::string text =
          fmt::format("HTTP/1.1 {} -\r\nContent-Length: {}\r\nConnection: close\r\n{}\r\n{}",
                      answer.status, answer.body.size(), answer.headers, answer.body);
      text.resize(text.size() - answer.missing);
      for (size_t sent = 0; sent < text.size();) {
        const ssize_t count =
            send(connection, text.data() + sent, text.size() - sent, MSG_NOSIGNAL);
        if (count <= 0) break;
        sent += static_cast<size_t>(count);
      }
      answer.missing ? silent_.push_back(connection) : void(close(connection));
    }
  }

  static std::string ReadPath(int connection) {
    std::string request;
    char buffer[1024];
    while (request.find("\r\n\r\n") == request.npos) {
      const ssize_t count = recv(connection, buffer, sizeof(buffer), 0);
      // The function is still asked, with an empty path.
      if (count <= 0) return "";
      request.append(buffer, static_cast<size_t>(count));
    }
    // The path stands between the first two spaces: "GET /a HTTP/1.1" gives "/a".
    const size_t start = request.find(' ') + 1;
    return request.substr(start, request.find(' ', start) - start);
  }

  std::function<Answer(const std::string& path)> answer_;
  int listener_;
  int port_ = 0;
  std::vector<int> silent_;
  std::thread thread_;
};
