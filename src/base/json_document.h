#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

// One value of a parsed text. Its members or elements follow it directly; `extent` counts it and
// all that it contains, so the next value beside it is `this + extent`.
struct JsonNode {
  enum Kind : uint8_t { Null, Bool, Number, Text, List, Object };

  std::string_view Name() const { return {name, nameLength}; }  // of a member
  // Of a text, a number or a bool, just as it was written.
  std::string_view Content() const { return {text, kind < List ? length : 0}; }
  size_t Count() const { return kind < List ? 0 : length; }  // members or elements
  bool IsTrue() const { return *text == 't'; }
  const JsonNode* Find(std::string_view member) const;  // the last one of that name, or null

  // Small, because a large text has very many of them.
  const char* name;
  const char* text;
  uint32_t nameLength;
  uint32_t length;
  uint32_t extent;
  Kind kind;
};

// The members of an object or the elements of a list, in their order.
class JsonChildren {
 public:
  class Walk {
   public:
    explicit Walk(const JsonNode* node) : node_(node) {}
    const JsonNode& operator*() const { return *node_; }
    void operator++() { node_ += node_->extent; }
    bool operator==(const Walk&) const = default;

   private:
    const JsonNode* node_;
  };

  explicit JsonChildren(const JsonNode& parent) : parent_(parent) {}
  Walk begin() const { return Walk(&parent_ + 1); }
  Walk end() const { return Walk(&parent_ + parent_.extent); }

 private:
  const JsonNode& parent_;
};

// A parsed text, which must outlive it.
class JsonDocument {
 public:
  explicit JsonDocument(std::string_view text);  // throws JsonSyntaxError
  const JsonNode& Root() const { return nodes_.front(); }

 private:
  std::vector<JsonNode> nodes_;
  std::string unescaped_;  // texts that are written with escapes
};

// Of a fault in the text as JsonSlips and JsonError name it: "root.costs[0].amount is 3". What is
// missing counts as standing where the first of its neighbours does.
int LineOf(std::string_view fault, std::string_view text);
