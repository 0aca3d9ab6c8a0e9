#pragma once

#include <atomic>
#include <cstddef>
#include <memory>
#include <string>

#include "base/task.h"

class ITaskRunner;

struct HttpResponse {
  long status = 0;    // of the server's answer; 0: there was none
  std::string body;   // of a success only
  std::string error;  // empty: a success

  bool IsSuccess() const { return error.empty(); }
};

struct HttpLimits {
  double seconds = 30;       // for the whole download
  size_t bytes = 64u << 20;  // a longer answer is an error
};

// How far a download is; any thread may look.
struct HttpProgress {
  std::atomic<size_t> loadedBytes = 0;
  std::atomic<size_t> totalBytes = 0;  // 0: not known yet
};

// Fetches files from https addresses; plain http only from this machine. It never throws: what goes
// wrong stands in the response. Dropping the task ends the download.
class Http {
 public:
  explicit Http(ITaskRunner& workers) : workers_(workers) {}

  Task<HttpResponse> Get(std::string url, HttpLimits limits = {},
                         std::shared_ptr<HttpProgress> progress = {}) const;

 private:
  ITaskRunner& workers_;
};
