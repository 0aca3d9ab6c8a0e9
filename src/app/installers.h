#pragma once

#include <functional>
#include <vector>

class Scope;
struct Configuration;

// What is registered for each scope of the program. Each lies within the one before. What comes
// later in a list answers instead of what came before.
struct Installers {
  using List = std::vector<std::function<void(Scope&)>>;
  List application;  // the whole life of the program
  List services;     // from one start to the next try
  List session;      // one loaded save
  List context;      // one map that is played
};

Installers AllInstallers(const Configuration& configuration);
