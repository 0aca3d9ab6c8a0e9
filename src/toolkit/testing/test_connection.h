#pragma once

#include "toolkit/connection_verifier.h"

// A network that the test switches on and off.
class TestConnection : public IConnectionVerifier {
 public:
  bool HasConnection() const override { return hasConnection_; }
  void Initialize() override {}
  void EnableConnectionOptions() override {}
  void Set(bool hasConnection) {
    hasConnection_ = hasConnection;
    OnConnectionStatusChanged.Raise(hasConnection);
  }

 private:
  bool hasConnection_ = true;
};
