#include "platform/engine/input/blockers.h"

#include <algorithm>

InputHold Blockers::Block(std::string reason) { return Add({std::move(reason), {}}); }

InputHold Blockers::BlockAllBut(Object& subtree, std::string reason) {
  return Add({std::move(reason), Ref<Object>(subtree)});
}

InputHold Blockers::Add(InputHold::Block block) {
  std::erase_if(blocks_, [](const auto& old) { return old.expired(); });
  auto added = std::make_shared<const InputHold::Block>(std::move(block));
  blocks_.push_back(added);
  return InputHold(std::move(added));
}

bool Blockers::LetThrough(const Object& object) const {
  return std::ranges::all_of(blocks_, [&](const auto& held) {
    const auto block = held.lock();
    if (!block) return true;
    return block->allowed && *block->allowed && object.IsBelow(**block->allowed);
  });
}

std::vector<std::string> Blockers::Reasons() const {
  std::vector<std::string> reasons;
  for (const auto& held : blocks_) {
    if (const auto block = held.lock()) reasons.push_back(block->reason);
  }
  return reasons;
}
