/*
 * Keeps weak references to blocks that are owned by the InputHolds handed out, so dropping a hold
 * ends its block without a call to Blockers. Readers skip the expired ones.
 */
#include "platform/engine/input/blockers.h"

#include <algorithm>

InputHold Blockers::Block(std::string reason) {
  return BlockWhere([](const Object&) { return true; }, std::move(reason));
}

InputHold Blockers::BlockWhere(std::function<bool(const Object&)> isBlocked, std::string reason) {
  InputHold::Block block = {std::move(reason), std::move(isBlocked)};
  // Ended blocks are swept out here, when the next one comes.
  std::erase_if(blocks_, [](const auto& old) { return old.expired(); });
  auto added = std::make_shared<const InputHold::Block>(std::move(block));
  blocks_.push_back(added);
  return InputHold(std::move(added));
}

bool Blockers::LetThrough(const Object& object) const {
  return std::ranges::all_of(blocks_, [&](const auto& held) {
    const auto block = held.lock();
    return !block || !block->isBlocked(object);
  });
}

std::vector<std::string> Blockers::Reasons() const {
  std::vector<std::string> reasons;
  for (const auto& held : blocks_) {
    if (const auto block = held.lock()) reasons.push_back(block->reason);
  }
  return reasons;
}
