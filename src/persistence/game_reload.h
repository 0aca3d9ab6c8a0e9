#pragma once

#include "persistence/save_reloader.h"

// Ends the running game and builds it anew. What asked for it goes with it.
class IGameReload : public ISaveReloader {
 public:
  virtual void Reload() = 0;  // with the save as it is
};
