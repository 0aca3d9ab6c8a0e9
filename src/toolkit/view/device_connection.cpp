/*
 * Keeps one flag for whether there is a network and raises an event only when it turns. After
 * Initialize a coroutine compares the flag with the device once a second; the debug switch, once
 * enabled, has it compared at once. The switch itself is stored in the preferences and copied into
 * forceConnectionDrop when it changes.
 */
#include "toolkit/view/device_connection.h"

#include "platform/engine/shell/device.h"
#include "toolkit/debug_options.h"

bool ConnectionDebugOptions::ForceConnectionDrop() const {
  return preferences_.GetInt(FORCE_CONNECTION_DROP_KEY) == 1;
}

void ConnectionDebugOptions::SetForceConnectionDrop(bool isForced) {
  // Stored before the event is raised, because the listener reads the value back from the
  // preferences.
  preferences_.SetInt(FORCE_CONNECTION_DROP_KEY, isForced ? 1 : 0);
  OnForceDropChanged.Raise();
}

ConnectionVerifier::ConnectionVerifier(ICoroutineRunner& coroutineRunner, const Device& device,
                                       Preferences& preferences, IDebugOptionRegistry& debugPanel)
    : device_(device),
      debugPanel_(debugPanel),
      preferences_(preferences),
      connectionVerifierRoutine_(coroutineRunner) {}

void ConnectionVerifier::Initialize() {
  // Set directly, so the first look of the routine finds no difference and raises nothing.
  // Listeners have to ask HasConnection for the state at the start.
  hasConnection_ = EngineHasConnection();
  connectionVerifierRoutine_.Start(Poll(*this));
}

Routine ConnectionVerifier::Poll(ConnectionVerifier& self) {
  while (true) {
    self.EvaluateConnection();
    co_await Seconds(1);
  }
}

void ConnectionVerifier::EnableConnectionOptions() {
  // A second call would show the switch twice and replace the options that the first subscription
  // belongs to.
  if (connectionOptions_) return;
  connectionOptions_ = std::make_unique<ConnectionDebugOptions>(preferences_);
  const auto followSwitch = [this] {
    forceConnectionDrop = connectionOptions_->ForceConnectionDrop();
    EvaluateConnection();
  };
  subscriptions_ += connectionOptions_->OnForceDropChanged.Subscribe(followSwitch);
  DebugOptions shown(ConnectionDebugOptions::CATEGORY_NAME);
  shown.AddValue<bool>(
      "ForceConnectionDrop", [this] { return connectionOptions_->ForceConnectionDrop(); },
      [this](bool isForced) { connectionOptions_->SetForceConnectionDrop(isForced); });
  shownOptions_ = debugPanel_.Add(std::move(shown));
  // Brings in a switch left on by an earlier run, which may raise the event before this returns.
  followSwitch();
}

bool ConnectionVerifier::EngineHasConnection() const {
  return device_.IsReachable() && !forceConnectionDrop;
}

void ConnectionVerifier::EvaluateConnection() {
  const bool hasConnection = EngineHasConnection();
  if (hasConnection == hasConnection_) return;
  hasConnection_ = hasConnection;
  OnConnectionStatusChanged.Raise(hasConnection);
}
