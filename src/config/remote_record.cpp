/*
 * Turns a remote text into a record through the read function that comes with it; what goes wrong
 * while reading ends as a log entry and a null result.
 */
#include "config/remote_record.h"

#include <fmt/ranges.h>

#include "base/log.h"

void RefuseNull(std::string_view text) {
  const size_t start = text.find_first_not_of(" \t\r\n");
  // Of all JSON values only null begins with n, so one letter decides: " null" is refused and "{}"
  // passes.
  if (start != text.npos && text[start] == 'n') throw FormatError("there is no value");
}

std::shared_ptr<const void> ReadRemoteText(const RemoteText& remote) {
  if (remote.text.empty()) return nullptr;
  try {
    JsonSlips slips;
    auto value = remote.record->read(remote.text, &slips);
    // All faults go into one message. The value is dropped even though it was read, so a record
    // with a wrong field is never half used.
    if (!slips.wrong.empty()) throw FormatError(fmt::to_string(fmt::join(slips.wrong, "; ")));
    // Newer settings may have members that this version does not know.
    for (const std::string& member : slips.unknown) {
      LogWarning("{}: {} has no meaning; is it misspelt?", remote.key, member);
    }
    return value;
  } catch (...) {
    LogError("Failed to parse remote value. Key={} Value={} TargetType={}", remote.key, remote.text,
             remote.record->name);
    LogException(std::current_exception(), "reading the remote value " + remote.key);
    return nullptr;
  }
}
