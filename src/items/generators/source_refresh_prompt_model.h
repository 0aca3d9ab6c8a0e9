#pragma once

#include "board/cells/board_entry_model.h"
#include "config/settings.h"

class BoardInputManagerModel;
class ItemSelectionModel;
struct SourceRefreshSettings;

// Offers a refill to a player who keeps tapping an empty generator. Who drags it wants to move it.
class ISourceRefreshPromptModel {
 public:
  virtual ~ISourceRefreshPromptModel() = default;
  Event<Ref<BoardItemModel>> OnSourceRefreshPrompt;
};

class SourceRefreshPromptModel final : public ISourceRefreshPromptModel {
 public:
  SourceRefreshPromptModel(const ItemSelectionModel& selection, const BoardInputManagerModel& input,
                           const ISettings<SourceRefreshSettings>& settings);

 private:
  void CountTap(const EntryRef& entry);
  void HandleLifted(const EntryRef& entry);

  const ISettings<SourceRefreshSettings>& settings_;
  EntryRef tapped_;
  int repeats_ = 0;
  Subscriptions subscriptions_;
};
