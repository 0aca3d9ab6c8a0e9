/*
 * Tells whether the game can count on a network, from the device's own report and a debug switch
 * that can overrule it. The verifier makes and owns the switch when the options are enabled.
 * Device, panel and preferences are only referred to and must outlive it.
 */
#pragma once

#include <memory>

#include "base/coroutine_runner.h"
#include "toolkit/connection_verifier.h"

class DebugOptions;
class Device;
class IDebugOptionRegistry;
class Preferences;

// The switch that lets a connected device play without a network. It outlives the game.
class ConnectionDebugOptions {
 public:
  static constexpr const char* CATEGORY_NAME = "Connection";
  // With another key, a switch stored by an earlier run would not be found.
  static constexpr const char* FORCE_CONNECTION_DROP_KEY = "forceConnectionDrop";

  explicit ConnectionDebugOptions(Preferences& preferences) : preferences_(preferences) {}
  bool ForceConnectionDrop() const;
  void SetForceConnectionDrop(bool isForced);

  Event<> OnForceDropChanged;

 private:
  Preferences& preferences_;
};

// Looks once a second whether the device has any network.
class ConnectionVerifier : public IConnectionVerifier {
 public:
  ConnectionVerifier(ICoroutineRunner& coroutineRunner, const Device& device,
                     Preferences& preferences, IDebugOptionRegistry& debugPanel);

  bool HasConnection() const override { return hasConnection_; }
  void Initialize() override;
  void EnableConnectionOptions() override;

  // Follows the stored switch once the options are enabled. Setting it by hand is noticed at the
  // next look.
  bool forceConnectionDrop = false;

 private:
  bool EngineHasConnection() const;
  void EvaluateConnection();
  static Routine Poll(ConnectionVerifier& self);

  const Device& device_;
  IDebugOptionRegistry& debugPanel_;
  bool hasConnection_ = false;
  std::unique_ptr<ConnectionDebugOptions> connectionOptions_;
  std::shared_ptr<const DebugOptions> shownOptions_;
  Preferences& preferences_;
  // Declared after the fields its routine reads, so it is destroyed before them.
  UniqueCoroutine connectionVerifierRoutine_;
  Subscriptions subscriptions_;
};
