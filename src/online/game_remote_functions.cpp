/*
 * Wraps the backend's named functions in typed calls for the server time and the lists of save
 * files. Each request goes through Call(), and listings are then cut down to bare file names.
 */
#include "online/game_remote_functions.h"

#include "base/error.h"

namespace {
// A null answer is an error, but one that is not text merely means that there are no files.
std::vector<std::string> NamesIn(const JsonValue& listing) {
  if (listing.IsNull()) throw FormatError("the backend listed nothing");
  if (!listing.AsText()) return {};
  return GameRemoteFunctions::FilterFileName(*listing.AsText());
}
}  // namespace

Task<JsonValue> GameRemoteFunctions::Call(std::string name, JsonValue data) {
  if (!functions_) throw InvalidOperationError("there are no functions yet");
  return functions_->CallAsync(std::move(name), std::move(data));
}

Task<DateTime> GameRemoteFunctions::GetNetworkTimeUtcAsync() {
  const JsonValue milliseconds = co_await Call("getServerDateTimeUnix", {});
  if (milliseconds.IsNull()) throw FormatError("the backend gave no time");
  // Whole seconds: 1999 milliseconds become 1.
  co_return FromUnixTimestamp(milliseconds.As<int64_t>() / 1000);
}

Task<std::vector<std::string>> GameRemoteFunctions::GetSaveFiles(std::string firebaseId) {
  JsonValue data;
  data["firebase_user_id"] = std::move(firebaseId);
  co_return NamesIn(co_await Call("listFilesAtPath", std::move(data)));
}

Task<std::vector<std::string>> GameRemoteFunctions::GetPublicSaveFiles() {
  co_return NamesIn(co_await Call("listFilesAtPath", ""));
}

// A name runs from a slash to the last ending before the next slash.
std::vector<std::string> GameRemoteFunctions::FilterFileName(std::string_view rawData) {
  constexpr std::string_view kEnding = ".json.gzip";
  std::vector<std::string> names;
  for (size_t slash = rawData.find('/'); slash != std::string_view::npos;) {
    const size_t next = rawData.find('/', slash + 1);
    // Behind the last slash next is npos, which makes the count huge; substr() then stops at the
    // end of the text.
    const std::string_view segment = rawData.substr(slash + 1, next - slash - 1);
    const size_t end = segment.rfind(kEnding);
    // In "/saves/one.json.gzip" the segment "saves" has no ending and is skipped, while the next
    // has it at 3 and gives "one". An ending at 0 would leave an empty name.
    if (end != std::string_view::npos && end > 0) names.emplace_back(segment.substr(0, end));
    slash = next;
  }
  return names;
}
