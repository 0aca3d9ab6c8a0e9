/*
 * Fetches a custom login token through a backend function and turns exceptions on the way into a
 * logged failure with an empty result.
 */
#include "online/auth_remote_functions.h"

#include "base/error.h"
#include "base/log.h"

Task<std::string> AuthRemoteFunctions::GetCustomAuthenticationLoginToken(std::string uId) {
  constexpr const char* kFailed = "Failed to get login token";
  try {
    if (!functions_) throw InvalidOperationError("there are no functions yet");
    const JsonValue answer = co_await functions_->CallAsync("getCustomAuthToken", uId);
    const JsonValue* token = answer.Find("token");
    if (!token) throw FormatError("the answer has no token");
    // A token that is not text also gives an empty result, but without a log entry.
    co_return token->AsText() ? *token->AsText() : "";
  } catch (...) {
    LogError(kFailed);
    LogException(std::current_exception(), kFailed);
  }
  co_return "";
}
