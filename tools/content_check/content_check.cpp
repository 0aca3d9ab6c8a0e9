// Finds content that would break the game: content_check ASSETS MADE
#include <cstdio>
#include <exception>

#include "checks.h"

int main(int count, char** arguments) {
  if (count != 3) {
    std::fprintf(stderr, "usage: content_check ASSETS MADE\n");
    return 2;
  }
  try {
    Content content(arguments[1], arguments[2]);
    // The later checks run only when the syntax check finds no fault; its own problems are still
    // printed below.
    if (CheckSyntax(content)) {
      CheckAll(content);
      CheckAttributes(content, std::filesystem::path(arguments[1]) / "../src");
      CheckUse(content, std::filesystem::path(arguments[1]) / "..");
    }
    const std::vector<std::string>& problems = content.Problems();
    for (const std::string& problem : problems) std::printf("%s\n", problem.c_str());
    // The exit code is 0 without problems, 1 with problems or after an exception, and 2 for a
    // wrong number of arguments.
    return problems.empty() ? 0 : 1;
  } catch (const std::exception& error) {
    std::fprintf(stderr, "content_check: %s\n", error.what());
    return 1;
  }
}
