#pragma once

#include "app/application_session_model.h"
#include "app/installers.h"
#include "base/scope.h"

class Engine;

// The whole game on an engine. It begins with the splash screen and ends with this object.
class AppRoot {
 public:
  AppRoot(Engine& engine, Installers installers);
  ~AppRoot();

  ApplicationSession& Session() { return *session_; }
  Scope& GetScope() { return application_; }

 private:
  void PrepareSplashScreen();

  Engine& engine_;
  const Installers installers_;
  Scope application_;
  std::unique_ptr<ApplicationSession> session_;
};
