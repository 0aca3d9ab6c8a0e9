#pragma once

#include <string>

#include "devtools/debug_panel.h"

class Device;
class SaveStatesUIController;

// The window with the snapshots, beside the debug panel and open with it.
class SaveStatesView {
 public:
  SaveStatesView(SaveStatesUIController& controller, DebugPanelModel& panel, Device& device);

 private:
  using Acts = DebugPanelModel::Acts;

  void Draw(Acts& acts);
  void DrawSections(Acts& acts);
  void DrawNewSave(Acts& acts);
  void DrawEntries(Acts& acts);
  void DrawPages(Acts& acts);

  SaveStatesUIController& controller_;
  Device& device_;
  std::string newName_;
  Subscription frames_;
};
