#pragma once

#include <functional>
#include <vector>

#include "app/map_scopes.h"
#include "base/feature.h"

struct Configuration;

// What is registered for each scope of the program. Each lies within the one before.
struct Installers {
  using List = std::vector<std::function<void(Scope&)>>;
  List application;  // the whole life of the program
  List services;     // from one start to the next try
  List session;      // one loaded save
  List context;      // one map that is played
  MapInstallers map;

  void Add(const Feature& feature);
};

Installers AllInstallers(const Configuration& configuration);
