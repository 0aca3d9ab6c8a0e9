/*
 * Records the return addresses of the call stack when an Error is built and turns them into text
 * when StackTrace is asked for, so a throw pays for no symbol lookup.
 */
#include "base/error.h"

#include <execinfo.h>

#include <cstdlib>
#include <memory>

Error::Error(const std::string& message) : std::runtime_error(message), addresses_(24) {
  addresses_.resize(backtrace(addresses_.data(), static_cast<int>(addresses_.size())));
}

std::string Error::StackTrace() const {
  const std::unique_ptr<char*, decltype(&std::free)> names(
      backtrace_symbols(addresses_.data(), static_cast<int>(addresses_.size())), &std::free);
  std::string trace;
  // Place 0 is the constructor itself and is left out; a null from backtrace_symbols gives an
  // empty trace.
  for (size_t i = 1; names && i < addresses_.size(); ++i) {
    trace += names.get()[i];
    trace += '\n';
  }
  return trace;
}

void ThrowAbsent() { throw InvalidOperationError("there is no value here"); }

std::string Describe(const std::exception_ptr& error) {
  if (!error) return "";
  try {
    std::rethrow_exception(error);
  } catch (const std::exception& e) {
    return e.what();
  } catch (...) {
    return "unknown exception";
  }
}
