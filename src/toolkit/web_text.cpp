/*
 * Small helpers for web addresses, mail links and response headers, which work on plain text and
 * keep no state.
 */
#include "toolkit/web_text.h"

#include <fmt/format.h>

#include <charconv>

#include "base/error.h"

std::string EscapeURL(std::string_view text) {
  constexpr std::string_view kPlain =
      "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789-_.~";
  std::string escaped;
  for (const char c : text) {
    if (kPlain.find(c) != kPlain.npos) {
      escaped += c;
    } else {
      // Goes byte by byte, so a letter of two bytes in UTF-8 gives two escapes. The cast keeps a
      // negative char from being written with a minus sign.
      escaped += fmt::format("%{:02X}", static_cast<unsigned char>(c));
    }
  }
  return escaped;
}

bool IsWebPage(std::string_view address) {
  return address.starts_with("https://") || address.starts_with("http://");
}

std::string GetEmailString(std::string_view to, std::string_view subject, std::string_view body) {
  return fmt::format("mailto:{}?subject={}&body={}", to, EscapeURL(subject), EscapeURL(body));
}

std::uint64_t GetIncomingBytesLength(std::string_view contentLength) {
  if (contentLength.empty()) return 0;
  std::uint64_t length = 0;
  const char* end = contentLength.data() + contentLength.size();
  const auto read = std::from_chars(contentLength.data(), end, length);
  // For 12x the reading succeeds but stops at the x, so only the comparison with end rejects it.
  // An overflow shows in ec.
  if (read.ec != std::errc() || read.ptr != end) {
    throw FormatError(fmt::format("no length: {}", contentLength));
  }
  return length;
}
