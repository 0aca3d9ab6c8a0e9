/*
 * Points the descriptor of standard error at a temporary file while the work runs, then reads the
 * file back; without such a file the work runs uncaptured.
 */
#include "platform/engine/sound/standard_error.h"

#include <unistd.h>

#include <cstdio>
#include <memory>

namespace {

class DivertedStandardError {
 public:
  explicit DivertedStandardError(std::FILE* to) {
    // Flushed at both switches, so that buffered text lands where it was meant to go.
    std::fflush(stderr);
    if (terminal_ >= 0) dup2(fileno(to), STDERR_FILENO);
  }
  ~DivertedStandardError() {
    if (terminal_ < 0) return;
    std::fflush(stderr);
    dup2(terminal_, STDERR_FILENO);
    close(terminal_);
  }
  DivertedStandardError(const DivertedStandardError&) = delete;

 private:
  // Copied before the constructor body redirects the descriptor.
  const int terminal_ = dup(STDERR_FILENO);
};

}  // namespace

std::string CaptureStandardError(const std::function<void()>& work) {
  const std::unique_ptr<std::FILE, int (*)(std::FILE*)> file(std::tmpfile(), std::fclose);
  if (!file) {
    work();
    return {};
  }
  {
    const DivertedStandardError diverted(file.get());
    work();
  }
  std::rewind(file.get());
  std::string text;
  for (int letter; (letter = std::fgetc(file.get())) != EOF;) text += static_cast<char>(letter);
  if (text.ends_with('\n')) text.pop_back();
  return text;
}
