#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "base/ref.h"
#include "platform/engine/scene/object.h"

// Keeps fingers from reaching the game while it lives.
class InputHold {
 public:
  InputHold() = default;
  InputHold(InputHold&&) = default;
  InputHold& operator=(InputHold&&) = default;

 private:
  friend class Blockers;
  struct Block {
    std::string reason;
    std::function<bool(const Object&)> isBlocked;
  };
  explicit InputHold(std::shared_ptr<const Block> block) : block_(std::move(block)) {}

  std::shared_ptr<const Block> block_;
};

// Everybody who wants the game untouched holds a block of his own; a finger reaches what all of
// them let through. Keys are not blocked.
class Blockers {
 public:
  [[nodiscard]] InputHold Block(std::string reason);
  [[nodiscard]] InputHold BlockWhere(std::function<bool(const Object&)> isBlocked,
                                     std::string reason);

  bool LetThrough(const Object& object) const;
  bool IsBlocking() const { return !Reasons().empty(); }
  std::vector<std::string> Reasons() const;  // of those who block now, for messages

 private:
  std::vector<std::weak_ptr<const InputHold::Block>> blocks_;
};
