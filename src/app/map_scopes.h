#pragma once

#include <functional>
#include <vector>

#include "base/scope.h"

// What the features register for each scope of a map.
struct MapInstallers {
  using Installers = std::vector<std::function<void(Scope&)>>;
  Installers views;
  Installers models;
  Installers controllers;
  Installers uiControllers;
};

// What the models of all features may ask for.
void InstallMapGround(Scope& models);

// The scopes of one map, each within the one before: controllers see the models, and no model sees
// a controller. A feature that keeps something in the save hands its record to its models itself:
//
//   map.AddExisting(map.Get<GameContextData>().shopData.OrNew());
struct MapScopes {
  explicit MapScopes(Scope& context)
      : views("MapUIViewScope", &context),
        models("MapModelScope", &views),
        controllers("MapControllerScope", &models),
        uiControllers("MapUIControllerScope", &controllers) {}

  Scope views;
  Scope models;
  Scope controllers;
  Scope uiControllers;
};
