/*
 * Counts charges directly in the caller's ResourceData and keeps one such counter for each board,
 * whose interactions the manager passes on.
 */
#include "board/event_boards/resource_manager_model.h"

void ResourceInterfaceModel::Earn(int amount) {
  // A listener may remove this interface; the Ref then turns null and no member may be touched.
  const Ref<ResourceInterfaceModel> self = this;
  const bool wasEmpty = data_.charges == 0;
  data_.charges += amount;
  OnChargesUpdated.Raise();
  if (wasEmpty && self) OnStatusUpdated.Raise();
}

bool ResourceInterfaceModel::Spend(int amount) {
  if (data_.charges < amount) return false;
  const Ref<ResourceInterfaceModel> self = this;
  data_.charges -= amount;
  OnChargesUpdated.Raise();
  if (self && data_.charges < 1) OnStatusUpdated.Raise();
  return true;
}

void ResourceManagerModel::CreateInterface(int boardId, ResourceData& data) {
  const auto [place, isNew] = boards_.try_emplace(boardId, boardId, data);
  if (!isNew) return;
  Board& board = place->second;
  // Capturing the board by reference works because a std::map never moves its nodes.
  board.interactions = board.resource.OnInterfaceInteracted.Subscribe(
      [this, &board] { OnInterfaceInteracted.Raise(board.resource); });
}

ResourceInterfaceModel* ResourceManagerModel::RequestInterface(int boardId) {
  const auto board = boards_.find(boardId);
  return board == boards_.end() ? nullptr : &board->second.resource;
}
