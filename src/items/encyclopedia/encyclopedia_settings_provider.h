#pragma once

#include <map>
#include <utility>

#include "items/encyclopedia/encyclopedia_settings.h"

// The lists of all boards; one for the game session. Events bring theirs.
class EncyclopediaSettingsProvider {
 public:
  explicit EncyclopediaSettingsProvider(const ISettings<EncyclopediaSettings>& mainBoard)
      : mainBoard_(mainBoard) {}

  // The first list of a board stays.
  void SubscribeEncyclopediaSettings(int boardId, EncyclopediaSettings settings) {
    if (boardId != 0) eventBoards_.emplace(boardId, std::move(settings));
  }
  void UnsubscribeEncyclopediaSettings(int boardId) {
    if (eventBoards_.erase(boardId) > 0 && boardId == activeBoardId_) OnActiveEnded.Raise();
  }
  // For a board without a list the last one stays.
  void SwitchSettings(int boardId) {
    if (boardId == 0 || eventBoards_.contains(boardId)) activeBoardId_ = boardId;
  }

  int ActiveBoardId() const { return activeBoardId_; }
  EncyclopediaSettings Active() const {
    if (activeBoardId_ == 0) return *mainBoard_.Value();
    const auto found = eventBoards_.find(activeBoardId_);
    return found == eventBoards_.end() ? EncyclopediaSettings() : found->second;
  }

  Event<> OnActiveEnded;

 private:
  const ISettings<EncyclopediaSettings>& mainBoard_;
  std::map<int, EncyclopediaSettings> eventBoards_;
  int activeBoardId_ = 0;
};
