#pragma once

class Scope;

// What a feature adds to which scope; each lies within the one before. The install.cpp of the
// folder tip_jar/ defines `Feature TipJarDoor()`, and the build finds it: see docs/feature.md.
struct Feature {
  using Install = void (*)(Scope&);

  Install application = nullptr;  // the whole life of the program: components of templates, tables
  Install services = nullptr;     // from one start to the next try: settings
  Install session = nullptr;      // one loaded save
  Install mapViews = nullptr;
  Install mapModels = nullptr;
  Install mapControllers = nullptr;    // of what happens in the world
  Install mapUiControllers = nullptr;  // of screens
};
