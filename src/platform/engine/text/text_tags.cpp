/*
 * Splits a tagged text into plain letters and runs that say which bytes of them a tag covers. The
 * reader goes through the text once: letters up to the next '<' are copied, then what stands
 * before the next '>' is tried as a tag. Runs are appended when their tag opens, so outer ones
 * come first, and a list of indices remembers which still wait for their end. A reader serves one
 * text, since its result is moved out at the end.
 */
#include "platform/engine/text/text_tags.h"

#include <algorithm>
#include <array>
#include <optional>
#include <utility>

#include "platform/engine/drawing/painter_values.h"

namespace {

using TagKind = TaggedText::Kind;

constexpr std::string_view kSpritePlace = "\uFFFC";

constexpr std::array<std::pair<std::string_view, TagKind>, 6> kPairedTags{{
    {"b", TagKind::Bold},
    {"i", TagKind::Italic},
    {"size", TagKind::Size},
    {"color", TagKind::Color},
    {"nobr", TagKind::NoBreak},
    {"link", TagKind::Link},
}};

std::optional<TagKind> PairedTag(std::string_view name) {
  for (const auto& [known, kind] : kPairedTags) {
    if (known == name) return kind;
  }
  return {};
}

// Takes off one pair of equal quotes. A single quote character is too short to be a pair and
// stays.
std::string_view WithoutQuotes(std::string_view value) {
  if (value.size() < 2 || value.front() != value.back()) return value;
  if (value.front() != '"' && value.front() != '\'') return value;
  return value.substr(1, value.size() - 2);
}

class TagReader {
 public:
  explicit TagReader(float size) : size_(size) {}

  TaggedText Read(std::string_view text) {
    while (!text.empty()) {
      const std::size_t start = std::min(text.find('<'), text.size());
      AddLetters(text.substr(0, start));
      text.remove_prefix(start);
      if (text.empty()) break;
      const std::size_t end = text.find('>');
      // When the tag is refused only the '<' is used up, so a tag behind it is still found:
      // "<<b>x" first tries "<b", keeps one '<' as a letter and then tries "b".
      if (end != text.npos && TakeTag(text.substr(1, end - 1))) {
        text.remove_prefix(end + 1);
      } else {
        result_.plain += '<';
        text.remove_prefix(1);
      }
    }
    for (const std::size_t open : open_) result_.runs[open].to = result_.plain.size();
    // Empty runs may go only now. Erasing earlier would shift the runs that open_ points to by
    // index.
    std::erase_if(result_.runs, [](const TaggedText::Run& run) { return run.from == run.to; });
    return std::move(result_);
  }

 private:
  // The rare kinds of line break become the usual one: where none may be, they abort the setter.
  void AddLetters(std::string_view letters) {
    // Two bytes in UTF-8, so it is compared as a whole; other letters are copied byte by byte.
    constexpr std::string_view kNextLine = "\u0085";
    while (!letters.empty()) {
      const bool isNextLine = letters.starts_with(kNextLine);
      const bool isBreak = isNextLine || letters[0] == '\v' || letters[0] == '\f';
      result_.plain += isBreak ? '\n' : letters[0];
      letters.remove_prefix(isNextLine ? kNextLine.size() : 1);
    }
  }

  bool TakeTag(std::string_view tag) {
    if (tag.starts_with('/')) return Close(tag.substr(1));
    constexpr std::string_view kSprite = "sprite name=";
    if (tag.starts_with(kSprite)) return AddSprite(WithoutQuotes(tag.substr(kSprite.size())));
    const std::size_t equals = std::min(tag.find('='), tag.size());
    const auto kind = PairedTag(tag.substr(0, equals));
    if (!kind) return false;
    // The value keeps its '=', so "b" passes on nothing and "b=1" passes "=1".
    return Open(*kind, tag.substr(equals));
  }

  bool Open(TagKind kind, std::string_view value) {
    const bool needsValue =
        kind == TagKind::Size || kind == TagKind::Color || kind == TagKind::Link;
    // Refuses a missing value as well as one that does not belong: "<link>" and "<b=1>" both stay
    // as text.
    if (needsValue == value.empty()) return false;
    if (needsValue) value = WithoutQuotes(value.substr(1));

    TaggedText::Run run{kind, result_.plain.size()};
    if (kind == TagKind::Link) run.name = value;
    if (kind == TagKind::Size) {
      const auto size = ReadSize(value);
      if (!size) return false;
      run.size = *size;
    }
    if (kind == TagKind::Color) {
      const auto color = ReadColor(value);
      if (!color) return false;
      run.color = *color;
    }
    // An index and not a pointer, because the vector may move its runs as it grows.
    open_.push_back(result_.runs.size());
    result_.runs.push_back(std::move(run));
    return true;
  }

  // Closes the innermost tag of its kind. One that closes nothing is left out.
  bool Close(std::string_view name) {
    const auto kind = PairedTag(name);
    if (!kind) return false;
    const auto open = std::find_if(open_.rbegin(), open_.rend(), [&](std::size_t run) {
      return result_.runs[run].kind == *kind;
    });
    if (open == open_.rend()) return true;
    result_.runs[*open].to = result_.plain.size();
    // The base of a reverse iterator lies one place behind its element, hence the step before
    // erasing. Tags opened later stay open, so runs may overlap.
    open_.erase(std::next(open).base());
    return true;
  }

  bool AddSprite(std::string_view name) {
    if (name.empty()) return false;
    TaggedText::Run run{TagKind::Sprite, result_.plain.size()};
    run.to = run.from + kSpritePlace.size();
    // Taken while the tags around the sprite are still open; later their sizes could not be told
    // from closed ones.
    run.size = CurrentSize();
    run.name = name;
    result_.plain += kSpritePlace;
    result_.runs.push_back(std::move(run));
    return true;
  }

  std::optional<float> ReadSize(std::string_view value) const {
    const bool isShare = value.ends_with('%');
    if (isShare) value.remove_suffix(1);
    const auto number = ReadNumber(value);
    if (!number) return {};
    // A share is of the size outside all tags, not of the enclosing one: with 40 outside, "50%" is
    // 20 even within "80%".
    const float size = isShare ? size_ * *number / 100 : *number;
    constexpr float kLargest = 500;
    return size > 0 && size <= kLargest ? std::optional(size) : std::nullopt;
  }

  float CurrentSize() const {
    for (auto open = open_.rbegin(); open != open_.rend(); ++open) {
      if (result_.runs[*open].kind == TagKind::Size) return result_.runs[*open].size;
    }
    return size_;
  }

  float size_;
  TaggedText result_;
  std::vector<std::size_t> open_;  // runs that wait for their end
};

}  // namespace

TaggedText ReadTags(std::string_view text, float size) { return TagReader(size).Read(text); }
