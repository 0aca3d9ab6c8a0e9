#pragma once

#include <stdexcept>
#include <string>
#include <vector>

// What our code throws. It remembers where it was thrown; other exceptions carry no trace.
class Error : public std::runtime_error {
 public:
  explicit Error(const std::string& message);

  std::string StackTrace() const;

 private:
  std::vector<void*> addresses_;
};

// The call does not fit the state of the object.
class InvalidOperationError : public Error {
 public:
  using Error::Error;
};

// The call's arguments make no sense, whatever the state.
class ArgumentError : public Error {
 public:
  using Error::Error;
};

// Text that does not have the form it should have.
class FormatError : public Error {
 public:
  using Error::Error;
};

// For a value that is asked for and absent.
[[noreturn]] void ThrowAbsent();

// The text of any exception; "unknown exception" for what is none.
std::string Describe(const std::exception_ptr& error);
