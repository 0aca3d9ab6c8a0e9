#pragma once

class BackendApp;

// A part of the backend's client. The manager initialises all of them, in their order, once it
// knows which backend the game talks to.
class IFirebaseModule {
 public:
  virtual ~IFirebaseModule() = default;
  virtual void Initialize(BackendApp& app) = 0;
};
