/*
 * Gathers names from the string literals of code and from the values of content, then tells
 * whether a given name may be asked for. Whole words land in one set, and literals with gaps land
 * in another as the pieces around those gaps. Has looks at the words first and then at the
 * patterns, so whatever may ask has to be added before the question is put.
 */
#include "mentions.h"

#include <algorithm>
#include <cctype>

namespace {

constexpr size_t kLeastLetters = 3;  // of a pattern: with fewer it would fit nearly everything

bool IsNamePart(char c) {
  return std::isalnum(static_cast<unsigned char>(c)) || std::string_view("_-/@.").find(c) < 5;
}

size_t EndOfLiteral(std::string_view code, size_t open) {
  size_t end = open + 1;
  while (end < code.size() && code[end] != '"' && code[end] != '\n') {
    // A backslash takes the next character with it, so an escaped quote does not end the literal.
    // This step of two can pass the end of the code, hence the min below.
    end += code[end] == '\\' ? 2 : 1;
  }
  return std::min(end, code.size());
}

}  // namespace

void Mentions::AddCode(std::string_view code) {
  for (size_t open = code.find('"'); open != code.npos;) {
    const size_t end = EndOfLiteral(code, open);
    const std::string text(code.substr(open + 1, end - open - 1));
    AddValue(text);
    if (text.find('{') != text.npos) AddPattern(text);
    // For an empty literal both sides are npos, so "{}" is tried as well; AddPattern drops it for
    // want of letters.
    if (text.find_last_of("-_/") == text.size() - 1) AddPattern(text + "{}");
    if (text.find_first_of("-_") == 0) AddPattern("{}" + text);
    open = code.find('"', end + 1);
  }
}

void Mentions::AddValue(std::string_view value) {
  for (auto start = value.begin(); start != value.end();) {
    const auto end = std::find_if_not(start, value.end(), IsNamePart);
    const std::string word(start, end);
    words_.insert(word.substr(0, word.find('@')));  // the size of a picture
    start = std::find_if(end, value.end(), IsNamePart);
  }
}

void Mentions::AddPattern(std::string_view text) {
  Pieces pieces(1);
  size_t letters = 0;
  for (size_t i = 0; i < text.size(); ++i) {
    if (text[i] == '{') {
      i = text.find('}', i);
      if (i == text.npos) return;
      pieces.emplace_back();
    } else if (IsNamePart(text[i])) {
      pieces.back() += text[i];
      letters += std::isalnum(static_cast<unsigned char>(text[i])) ? 1 : 0;
    } else {
      return;  // a sentence
    }
  }
  if (letters >= kLeastLetters) patterns_.insert(pieces);
}

bool Mentions::Has(std::string_view name) const {
  return words_.contains(name) ||
         std::ranges::any_of(patterns_, [&](const Pieces& each) { return Fits(name, each); });
}

bool Mentions::Fits(std::string_view name, const Pieces& pieces) const {
  if (!name.starts_with(pieces.front()) || !name.ends_with(pieces.back())) return false;
  // Of a whole folder, only those that somebody names.
  if (pieces.size() == 2 && pieces.front().ends_with('/') && pieces.back().empty()) {
    // With "Main/{}" the name "Main/lunch" fits only if "lunch" is a word too.
    return words_.contains(name.substr(pieces.front().size()));
  }
  // The pieces must follow one another without overlap: "ab{}ba" does not fit "aba", though its
  // start and end both match.
  size_t at = 0;
  for (const std::string& piece : pieces) {
    at = name.find(piece, at);
    if (at == name.npos) return false;
    at += piece.size();
  }
  return true;
}
