#pragma once

#include "base/ref.h"
#include "ui/ui_hold.h"

// All that has to do with real money, for one game session.
class IIAPManager : public Referable {
 public:
  virtual ~IIAPManager() = default;

  // While another save may take over, nothing is paid, and the store is told nothing: whichever
  // save the game goes on with gets what is still open.
  virtual UIHold HoldPayments() = 0;
};
