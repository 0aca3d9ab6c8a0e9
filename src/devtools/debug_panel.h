#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "base/event.h"
#include "toolkit/debug_options.h"

class IPlayerPrefs;

// The panel in which developers change the running game. It is there without a window, too; then
// nobody sees it.
class DebugPanelModel : public IDebugOptionRegistry {
 public:
  explicit DebugPanelModel(IPlayerPrefs& playerPrefs);  // which know who plays here

  // Whether F1, or a third finger on the screen, opens it.
  bool IsTriggerEnabled() const { return isTriggerEnabled_; }
  void SetTriggerEnabled(bool isEnabled) { isTriggerEnabled_ = isEnabled; }

  bool IsOpen() const { return isOpen_; }
  void Open() { isOpen_ = true; }
  void Close() { isOpen_ = false; }

  // For windows beside the panel: drawn with it, and what is to be done comes when all is drawn.
  using Acts = std::vector<std::function<void()>>;
  Event<Acts&> OnDrawn;

  Hold Add(DebugOptions options, DebugPlace place = DebugPlace::Last) override;

  // In the order in which they are shown. The options live until somebody gives up a hold: use them
  // before anything in the game moves on.
  struct Category {
    std::string name;
    std::vector<const DebugOption*> options;
  };
  std::vector<Category> Categories() const;

 private:
  bool isTriggerEnabled_;
  bool isOpen_ = false;
  std::vector<std::weak_ptr<const DebugOptions>> containers_;
};
