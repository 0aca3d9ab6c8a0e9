#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <set>
#include <string>
#include <vector>

#include "base/coroutine_runner.h"
#include "base/event.h"

class DebugOverlay;
class DebugPanelModel;
class Engine;
class Shell;
struct DebugOption;
struct WindowEvent;

// Draws the open debug panel over the game, which then gets neither fingers nor keys. In a game
// without a picture it does nothing.
class DebugPanelView {
 public:
  DebugPanelView(Shell& shell, DebugPanelModel& panel);
  ~DebugPanelView();

 private:
  using Act = std::function<void()>;

  bool Takes(const WindowEvent& event);  // false: it is meant for the game
  void ConnectClipboard();

  static Routine Run(DebugPanelView& self);
  void BuildFrame();
  void BuildCategories();
  void BuildLine(const DebugOption& option);
  void BuildControl(const DebugOption& option, const std::string& json);
  void BuildChoice(const DebugOption& option, const std::string& json);
  void BuildSlider(const DebugOption& option, const std::string& json);
  void BuildField(const DebugOption& option, const std::string& json);
  void Change(const DebugOption& option, std::string json);

  Engine& engine_;
  DebugPanelModel& panel_;
  std::unique_ptr<DebugOverlay> overlay_;
  std::set<int> fingers_;  // put down on the panel
  std::string clipboard_;
  bool isBuilt_ = false;   // there is a frame to draw
  std::vector<Act> acts_;  // what the developer does in this frame
  std::string search_;
  unsigned editedField_ = 0;
  std::string editedText_;  // reaches the game when the developer leaves the field
  std::optional<CoroutineRunner> runner_;
  Subscriptions subscriptions_;
};
