#pragma once

#include <cstdint>
#include <string>
#include <string_view>

std::string EscapeURL(std::string_view text);

bool IsWebPage(std::string_view address);  // http or https

// A link that opens a new mail.
std::string GetEmailString(std::string_view to, std::string_view subject, std::string_view body);

// What the header "Content-Length" of an answer says; 0 without one. Throws FormatError.
std::uint64_t GetIncomingBytesLength(std::string_view contentLength);
