#pragma once

#include <string>
#include <string_view>

#include "base/geometry.h"

// Tags that texts on the screen understand.
std::string ToBold(std::string_view text);
std::string ToItalic(std::string_view text);
std::string ToSize(std::string_view text, int size);
std::string ToRelativeSize(std::string_view text, int multiplier);
std::string ToColor(std::string_view text, const Color& color);
std::string ToEmojiTag(std::string_view spriteName);  // with a space after it

std::string Truncate(std::string_view text, int limit);  // to so many characters

// "playerLevel" becomes "player Level", "player level", and with a line for each word.
std::string ToTitleCase(std::string_view text);
std::string ToSentenceCase(std::string_view text);
std::string ToLineCase(std::string_view text);

std::string ToSignedNumber(double number);          // "+5", "-5", "0"
std::string SanitizeQuotes(std::string_view text);  // typographic marks become plain ones
