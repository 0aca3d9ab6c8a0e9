/*
 * Parses a JSON text into one flat vector of nodes, each container directly before what it holds,
 * so that walking needs no pointers between nodes. Boost's parser calls NodeBuilder for each
 * piece; names and contents are views into the source or, for texts with escapes, into one buffer
 * beside it. JsonNode::Find searches the finished nodes. LineOf parses the text again and follows
 * a fault's place down to a line number.
 */
#include "base/json_document.h"

#include <algorithm>
#include <boost/json/basic_parser_impl.hpp>

#include "base/json.h"
#include "base/parse.h"

namespace {
namespace json = boost::json;

constexpr size_t kDeepestNesting = 100;

// Collects the nodes while the parser walks through the text.
class NodeBuilder {
 public:
  // basic_parser requires these limits of its handler; -1 turns into the largest size_t, so only
  // the length check in JsonDocument bounds them.
  static constexpr size_t max_object_size = -1;
  static constexpr size_t max_array_size = -1;
  static constexpr size_t max_key_size = -1;
  static constexpr size_t max_string_size = -1;

  NodeBuilder(std::string_view source, std::vector<JsonNode>& nodes, std::string& unescaped)
      : source_(source), nodes_(nodes), unescaped_(unescaped) {}

  using Code = json::error_code;
  bool on_document_begin(Code&) { return true; }
  bool on_document_end(Code&) { return true; }
  bool on_object_begin(Code&) { return Open(JsonNode::Object); }
  bool on_object_end(size_t count, Code&) { return Close(count); }
  bool on_array_begin(Code&) { return Open(JsonNode::List); }
  bool on_array_end(size_t count, Code&) { return Close(count); }
  bool on_key_part(json::string_view part, size_t, Code&) { return Collect(part); }
  bool on_key(json::string_view part, size_t, Code&) {
    // Kept until the member's value begins, when Add stores the name and clears it; elements of a
    // list therefore have a null name.
    name_ = Finish(part);
    return true;
  }
  bool on_string_part(json::string_view part, size_t, Code&) { return Collect(part); }
  bool on_string(json::string_view part, size_t, Code&) {
    return Add(JsonNode::Text, Finish(part));
  }
  bool on_number_part(json::string_view, Code&) { return true; }
  // The parsed number is dropped and its text kept, so that the reader can convert it to the
  // field's own type.
  bool on_int64(int64_t, json::string_view text, Code&) { return Add(JsonNode::Number, text); }
  bool on_uint64(uint64_t, json::string_view text, Code&) { return Add(JsonNode::Number, text); }
  bool on_double(double, json::string_view text, Code&) { return Add(JsonNode::Number, text); }
  bool on_bool(bool value, Code&) { return Add(JsonNode::Bool, value ? "true" : "false"); }
  bool on_null(Code&) { return Add(JsonNode::Null, ""); }
  bool on_comment_part(json::string_view, Code&) { return true; }
  bool on_comment(json::string_view, Code&) { return true; }

 private:
  bool Add(JsonNode::Kind kind, std::string_view text) {
    nodes_.push_back({name_.data(), text.data(), static_cast<uint32_t>(name_.size()),
                      static_cast<uint32_t>(text.size()), 1, kind});
    name_ = {};
    return true;
  }
  bool Open(JsonNode::Kind kind) {
    Add(kind, {});
    // While a container is open, its length holds the index of the one around it, so no stack is
    // needed. For [1,[2]] the inner list is node 2 and remembers 0; Close gives it extent 4 - 2 =
    // 2 and length 1, and makes node 0 innermost again.
    nodes_.back().length = std::exchange(innermost_, static_cast<uint32_t>(nodes_.size() - 1));
    return true;
  }
  bool Close(size_t count) {
    JsonNode& node = nodes_[innermost_];
    node.extent = static_cast<uint32_t>(nodes_.size() - innermost_);
    innermost_ = std::exchange(node.length, static_cast<uint32_t>(count));
    return true;
  }

  // A text with escapes comes in pieces, of which some lie in a buffer of the parser. It is never
  // longer than it was in the source, so with this room the collected texts do not move.
  bool Collect(std::string_view part) {
    if (unescaped_.capacity() < source_.size()) unescaped_.reserve(source_.size());
    unescaped_.append(part);
    return true;
  }
  std::string_view Finish(std::string_view part) {
    // Only a text that came in one piece and lies in the source can be used in place; anything
    // else is copied, because the parser's buffer does not last.
    const bool isWhole = started_ == unescaped_.size();
    if (isWhole && part.data() >= source_.data() &&
        part.data() <= source_.data() + source_.size()) {
      return part;
    }
    Collect(part);
    return std::string_view(unescaped_).substr(std::exchange(started_, unescaped_.size()));
  }

  std::string_view source_;
  std::vector<JsonNode>& nodes_;
  std::string& unescaped_;
  size_t started_ = 0;  // where the text that is being collected begins
  std::string_view name_;
  uint32_t innermost_ = 0;  // the open object or list; its `length` is the one around it
};
}  // namespace

const JsonNode* JsonNode::Find(std::string_view member) const {
  const JsonNode* found = nullptr;
  if (kind != Object) return found;
  for (const JsonNode& each : JsonChildren(*this)) {
    if (each.Name() == member) found = &each;
  }
  return found;
}

JsonDocument::JsonDocument(std::string_view text) {
  constexpr std::string_view kByteOrderMark = "\xEF\xBB\xBF";
  if (text.starts_with(kByteOrderMark)) text.remove_prefix(kByteOrderMark.size());
  if (text.size() > UINT32_MAX) throw JsonSyntaxError("the text is too long to be read as JSON");

  nodes_.reserve(text.size() / 8 + 1);  // memory that stays untouched costs nothing
  json::parse_options options;
  options.max_depth = kDeepestNesting;
  json::basic_parser<NodeBuilder> parser(options, text, nodes_, unescaped_);
  json::error_code error;
  // The false says that no more text follows, so a text that breaks off is an error and not a
  // pause.
  const size_t read = parser.write_some(false, text.data(), text.size(), error);
  if (!error && read < text.size()) error = json::error::extra_data;
  if (error) {
    // In the first line rfind gives npos, and subtracting that adds one by wrapping round: read 4
    // is column 5. After a line break at 2 it is column 2.
    const std::string_view before = text.substr(0, read);
    throw JsonSyntaxError("not JSON, in line " +
                          std::to_string(1 + std::ranges::count(before, '\n')) + ", column " +
                          std::to_string(read - before.rfind('\n')) + ": " + error.message());
  }
}

// One step of a place, ".amount" or "[0]". Null where nothing stands there.
static const JsonNode* ChildAt(const JsonNode& node, std::string_view step) {
  if (step.front() == '.') return node.Find(step.substr(1));
  int index = ParseInt(step.substr(1, step.size() - 2)).value_or(0);
  for (const JsonNode& each : JsonChildren(node)) {
    if (index-- == 0) return &each;
  }
  return nullptr;
}

int LineOf(std::string_view fault, std::string_view text) {
  const JsonDocument document(text);
  const JsonNode* node = &document.Root();
  const char* at = text.data();
  std::string_view place = fault.substr(0, fault.find_first_of(" :"));
  while (node) {
    // Elements have no name, but what they hold has one. Unescaped names stand elsewhere.
    const char* name = node->name || node->Count() == 0 ? node->name : node[1].name;
    if (name >= text.data() && name < text.data() + text.size()) at = name;
    // Drops the step just reached; searching from 1 skips its own dot or bracket. "root.costs[0]"
    // becomes ".costs[0]", then "[0]", then nothing.
    place.remove_prefix(std::min(place.find_first_of(".[", 1), place.size()));
    if (place.empty()) break;
    node = ChildAt(*node, place.substr(0, place.find_first_of(".[", 1)));
  }
  return 1 + static_cast<int>(std::count(text.data(), at, '\n'));
}
